using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship lights up for a moment when it is hit: in red once little of it is left.</summary>
public sealed class ArcwingFXSimpleAdditive : Component
{
    public Color color = Color.White;
    public float playTime = 0.2f;

    /// <summary>Flashes, unless it still does.</summary>
    /// <param name="value">The share of hull and shield that is left.</param>
    public void Hit(float value)
    {
        if (doing_hit || !IsShown)
            return;
        renderers ??= FindHull();
        if (renderers.Length == 0)
            return;
        doing_hit = true;
        var setCol = value < RedBelow ? new Color(1, 0, 0) : color;
        foreach (var it in renderers)
            it.Values.Set("_HitColor", setCol);
        flash = Tween.Value(Node, 1, 0, playTime, SetStrength, done: End);
    }

    protected override void OnDisabled()
    {
        if (doing_hit)
            End();
    }

    const float UsualRed = 30;

    static float RedBelow => PLAY_DATA.ins.dataSystem.GetValue("BossPartsWarningPer_Red", UsualRed) * 0.01f;

    MeshRenderer[]? renderers;
    Tween? flash;
    bool doing_hit;

    /// <summary>Parts whose name ends so never flash.</summary>
    MeshRenderer[] FindHull() =>
        [.. (Get<ShipModel>()?.renderers ?? []).Where(static it => !it.Name.EndsWith("_D", StringComparison.Ordinal))];

    void SetStrength(float value)
    {
        foreach (var it in renderers!)
            it.Values.Set("_HIT", value);
    }

    void End()
    {
        flash?.Cancel();
        foreach (var it in renderers!)
        {
            it.Values.Remove("_HIT");
            it.Values.Remove("_HitColor");
        }
        doing_hit = false;
    }
}
