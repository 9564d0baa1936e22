using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// The light of a scene: a key light, a rim light, ambient light of three colours, and haze. Colours are linear and may be
/// brighter than white; directions point towards the light. If several light the same layer, the one with the fewest layers
/// counts; among equals it is the one that was shown last, so that a place can bring a light of its own and take it away again.
/// </summary>
public sealed class SceneLight : Component
{
    /// <summary>Towards the key light, such as the sun; any length does.</summary>
    public Vector3 KeyDirection = new(0.5f, 0.8f, -0.4f);

    /// <summary>The colour of the key light, which lights up what is turned to it.</summary>
    public Vector3 Key = new(1.75f, 1.65f, 1.5f);

    /// <summary>Towards the rim light; any length does.</summary>
    public Vector3 RimDirection = new(-0.6f, 0.2f, 0.8f);

    /// <summary>The colour of the rim light, which sets the edges of things off from what lies behind.</summary>
    public Vector3 Rim = new(0.35f, 0.6f, 1.0f);

    /// <summary>The colour of the ambient light from above.</summary>
    public Vector3 Sky = new(0.20f, 0.24f, 0.30f);

    /// <summary>The colour of the ambient light from all sides.</summary>
    public Vector3 Side = new(0.13f, 0.14f, 0.18f);

    /// <summary>The colour of the ambient light from below.</summary>
    public Vector3 Ground = new(0.10f, 0.08f, 0.07f);

    /// <summary>How strongly things mirror the scene around them.</summary>
    public float Mirrored = 1;

    /// <summary>Middle and radius of the place that the key light reaches; without a radius it is everywhere.</summary>
    public Vector4 Pool;

    /// <summary>The haze's colour and its thickness a metre.</summary>
    public Vector4 Haze;

    /// <summary>The distances at which things begin to fade and at which they are gone; 0 if they never fade.</summary>
    public Vector2 Edge;

    /// <summary>The layers that it lights.</summary>
    public int Mask = Layers.All;

    /// <summary>The lights that are shown, those with the fewest layers first.</summary>
    internal static readonly List<SceneLight> Shown = [];

    protected internal override void OnEnabled()
    {
        int at = 0;
        while (at < Shown.Count && BitOperations.PopCount((uint)Shown[at].Mask) < BitOperations.PopCount((uint)Mask))
            at++;
        Shown.Insert(at, this);
    }

    protected internal override void OnDisabled() => Shown.Remove(this);

    /// <summary>The light for layers that no light of the scene reaches.</summary>
    internal static readonly SceneLight Usual = new();

    /// <summary>The light that counts for a layer.</summary>
    internal static SceneLight For(int layer)
    {
        foreach (var it in Shown)
            if ((it.Mask & 1 << layer) != 0)
                return it;
        return Usual;
    }

    /// <summary>Gives all values to the shader in use.</summary>
    internal void Apply(ShaderProgram shader) =>
        shader
            .Set("keyDirection", Vector3.Normalize(KeyDirection))
            .Set("keyColour", Key)
            .Set("rimDirection", Vector3.Normalize(RimDirection))
            .Set("rimColour", Rim)
            .Set("skyColour", Sky)
            .Set("sideColour", Side)
            .Set("groundColour", Ground)
            .Set("mirrored", Mirrored)
            .Set("pool", Pool)
            .Set("haze", Haze)
            .Set("edge", Edge);
}
