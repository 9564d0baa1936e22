using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// The light at an engine's nozzle, whose radius is the scale of its node: a flame that points backwards, or the glow around it.
/// </summary>
[Holder]
public sealed class Jet : Component
{
    /// <summary>Whether it is the glow around the nozzle, instead of the flame.</summary>
    public bool IsGlow;

    /// <summary>A factor on the width of the jet.</summary>
    public float StartSize = 1;

    /// <summary>A factor on the length of the jet.</summary>
    public float StartSpeed = 1;

    /// <summary>A factor on the light of the jet.</summary>
    public float Strength = 1;

    /// <summary>Linear light; zero takes that of the model's lamps.</summary>
    public Vector3 Light;

    // Below this size or strength nothing can be seen.
    const float LeastSeen = 0.01f;

    protected internal override void OnStarted()
    {
        if (Light == Vector3.Zero)
            Light = GetAbove<ModelLook>()?.Model.Glow ?? Vector3.One;
    }

    protected internal override void OnLateUpdate()
    {
        // On a canvas there is no light of the world.
        if (!Gpu.IsDrawing || StartSize <= LeastSeen || Strength <= LeastSeen || Node.Watcher is Canvas)
            return;
        if (IsGlow && !Quality.Lights)
            return;
        ref readonly var place = ref Node.Matrix;
        Vector3 nozzle = place.Translation,
            back = -Node.Forward;
        float radius = new Vector3(place.M11, place.M12, place.M13).Length() * StartSize;
        if (IsGlow)
            Billboards.Glow(nozzle + back * radius * 0.3f, radius * 4.2f, Light * 0.5f * Strength, Node.Layer);
        else
            Billboards.Flame(
                nozzle + back * radius * 0.1f,
                back,
                radius * 11 * StartSpeed,
                radius,
                Light * 1.6f * Strength,
                Node.Layer
            );
    }
}

/// <summary>Lights all engines of the models below.</summary>
public sealed class EngineFlames : Component, IPrepared
{
    /// <summary>0 is off, 1 full thrust; more for a boost.</summary>
    public float Thrust = 1;

    /// <summary>Finds the engines of the models below. Call it again when a model has been added.</summary>
    public void Prepare() => Find(Node);

    protected internal override void OnLateUpdate()
    {
        if (jets.Count == 0)
            Prepare();
        foreach (var jet in jets)
            (jet.StartSpeed, jet.Strength) = (Thrust, MathF.Min(Thrust, 1));
    }

    // The points of a model where its flames begin.
    const string FlamePoint = "throttles";

    // The points of a model with a glow around the nozzle.
    const string GlowPoint = "particles";

    readonly List<Jet> jets = [];

    void Find(Node at)
    {
        if (at.Name is FlamePoint or GlowPoint)
        {
            var jet = at.Get<Jet>() ?? at.Add<Jet>();
            jet.IsGlow = at.Name == GlowPoint;
            if (!jets.Contains(jet))
                jets.Add(jet);
        }
        foreach (var child in at.Children)
            Find(child);
    }
}
