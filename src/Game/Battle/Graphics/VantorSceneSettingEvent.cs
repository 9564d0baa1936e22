using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Gives a whole place another light while this is on, such as the glow of embers: the light from all sides, what things mirror
/// of it, and the colour of the haze. Afterwards everything is as it was. Switch it on only when the place stands, because it
/// collects the lights once, and those of the enemies are made with the place: the map begins with this off.
/// </summary>
public sealed class VantorSceneSettingEvent : Component
{
    /// <summary>The colour of the other light from above, as in <see cref="SceneLight.Sky"/>.</summary>
    public Vector3 ambientSkyColorEdit;

    /// <summary>The colour of the other light from the sides.</summary>
    public Vector3 ambientEquatorColorEdit;

    /// <summary>The colour of the other light from below.</summary>
    public Vector3 ambientGroundColorEdit;

    /// <summary>How strongly things mirror the scene meanwhile; 1 is the usual strength.</summary>
    public float reflectionIntensityEdit = 1;

    /// <summary>The colour of the haze meanwhile. Its thickness stays.</summary>
    public Vector3 fogColorEdit;

    /// <summary>Seconds from one light to the other.</summary>
    public float seconds = 2;

    public void SetCustomSettings()
    {
        // Enemies and what passes by have lights of their own, which change by as much.
        lights ??=
        [
            .. (GetAbove<BackgroundSpace>()?.Node.GetAllBelow<SceneLight>() ?? []).Select(static it => (it, Of(it))),
        ];
        FadeTo(1);
    }

    public void RestoreSceneSettings() => FadeTo(0);

    protected override void OnEnabled() => SetCustomSettings();

    protected override void OnDisabled() => RestoreSceneSettings();

    readonly record struct Settings(Vector3 Sky, Vector3 Side, Vector3 Ground, float Mirrored, Vector3 Haze);

    // The lights, and their values before the change. The first light is that of the place itself.
    (SceneLight Light, Settings Saved)[]? lights;

    // The share of the other light, from 0 to 1.
    float share;
    Action<float>? mix;

    static Settings Of(SceneLight it) =>
        new(it.Sky, it.Side, it.Ground, it.Mirrored, new(it.Haze.X, it.Haze.Y, it.Haze.Z));

    /// <summary>Fades to the usual light with 0, or to the other one with 1.</summary>
    void FadeTo(float to)
    {
        if (lights is not [var (place, _), ..] || place == null)
            return;
        Tween.Cancel(place.Node);
        Tween.Value(place.Node, share, to, seconds, mix ??= Mix, Ease.InOutSine);
    }

    void Mix(float value)
    {
        share = value;
        var usual = lights![0].Saved;
        foreach (var (light, saved) in lights)
        {
            light.Sky = saved.Sky + (ambientSkyColorEdit - usual.Sky) * share;
            light.Side = saved.Side + (ambientEquatorColorEdit - usual.Side) * share;
            light.Ground = saved.Ground + (ambientGroundColorEdit - usual.Ground) * share;
            light.Mirrored = saved.Mirrored + (reflectionIntensityEdit - usual.Mirrored) * share;
            light.Haze = new(saved.Haze + (fogColorEdit - usual.Haze) * share, light.Haze.W);
        }
    }
}
