using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// A polished floor in the plane of its node, with a lit landing place. Things on it are reflected at half the resolution. Ships
/// cast a soft shadow straight below and a long one away from the rim light. Colours are linear.
/// </summary>
public sealed class Deck : Component
{
    /// <summary>x and z of two opposite corners.</summary>
    public Vector4 Area = new(-20, -45, 20, 75);

    /// <summary>The colour of the floor.</summary>
    public Vector3 Paint = new(0.022f, 0.027f, 0.034f);

    /// <summary>The colour of the markings.</summary>
    public Vector3 Mark = new(0.30f, 0.13f, 0.035f);

    /// <summary>The light of the lamps in the floor and of the doorway.</summary>
    public Vector3 Glow = new(0.35f, 0.75f, 1);

    /// <summary>
    /// How much the deck reflects where it is seen edge-on. An open floor passes into the sky at 1, a landing place, which is
    /// matt, at 1.5.
    /// </summary>
    public float Polish = 0.45f;

    /// <summary>x and z of the landing place.</summary>
    public Vector2 Pad;

    /// <summary>The radius of the landing place in metres.</summary>
    public float PadRadius = 10;

    /// <summary>The radius of the ring of light, as a share of <see cref="PadRadius"/>: more for large ships.</summary>
    public float RingRadius = 1;

    /// <summary>How bright the lamps around the landing place are; 0 when they are off.</summary>
    public float PadLight = 1;

    /// <summary>How far from the landing place shadows fall, in metres.</summary>
    public float ShadowReach = 16;

    /// <summary>
    /// Half the width and the z of the opening through which the rim light falls in; without a width it stays outside.
    /// </summary>
    public Vector2 Doorway;

    internal static readonly List<Deck> Shown = [];

    protected internal override void OnEnabled() => Shown.Add(this);

    protected internal override void OnDisabled()
    {
        Shown.Remove(this);
        // Several halls stay loaded, but only one of them is seen.
        shadows.Rest();
    }

    protected internal override void OnDestroyed()
    {
        foreach (var it in reflections)
            it.Dispose();
        shadows.Dispose();
    }

    readonly DeckShadows shadows = new();

    // One for each camera that has seen the deck.
    readonly List<DeckReflection> reflections = [];

    /// <summary>Gives a shader the shadows that parked ships cast on themselves.</summary>
    /// <param name="unit">The texture unit for the picture of the shadows.</param>
    internal static void ShadeHulls(ShaderProgram shader, View view, int unit)
    {
        shader.Set("keyShadowArea", Vector4.Zero);
        if (!Quality.ShadesHulls || view.ModelView is not null)
            return;
        foreach (var deck in Shown)
            if (view.Sees(deck.Node.Layer))
                deck.shadows.ShadeHulls(shader, unit);
    }

    /// <summary>
    /// Brings the shadows and the reflection for a camera up to date. Call it before the scene itself is drawn.
    /// </summary>
    internal void Prepare(Camera camera, View view)
    {
        if (!view.Sees(Node.Layer))
            return;
        float height = Node.Position.Y;
        shadows.Update(new Vector3(Pad.X, height, Pad.Y), ShadowReach, SceneLight.For(Node.Layer));
        (ReflectionFor(camera) ?? AddReflection(camera)).Update(view, height);
    }

    /// <summary>Draws the floor into the picture of a camera for which it was prepared.</summary>
    internal void Draw(Camera camera, View view)
    {
        if (
            !view.Sees(Node.Layer)
            || shadows.Picture is not { } shadow
            || ReflectionFor(camera)?.Picture is not { } reflection
        )
            return;
        Gpu.Prepare(Blend.None, depth: true, writesDepth: true);
        var shader = Shaders.Get("floor.vert", "floor.frag").Use();
        FrameDrawer.SetCommon(shader, view);
        shader
            .Set("viewProjection", Matrix4x4.CreateTranslation(0, Node.Position.Y, 0) * view.Matrix)
            .Set("area", Area)
            .Set("reflection", 0)
            .Set("shadow", 1)
            .Set("shadowArea", new Vector4(Pad, ShadowReach, Quality.Shadows ? ShadowStrength : 0))
            .Set("paint", Paint)
            .Set("polish", Polish)
            .Set("mark", Mark)
            .Set("glow", Glow)
            .Set("pad", new Vector4(Pad, PadRadius * RingRadius, PadLight))
            // The rails of light beside the landing place lie outside the ring, however large it is.
            .Set("rails", PadRadius * MathF.Max(1.35f, RingRadius * 1.1f))
            .Set("doorway", Doorway);
        SceneLight.For(Node.Layer).Apply(shader);
        Gpu.Bind(0, TextureTarget.Texture2D, reflection.Id);
        Gpu.Bind(1, TextureTarget.Texture2D, shadow.Id);
        Gpu.DrawStrip(4);
    }

    const float ShadowStrength = 0.95f;

    DeckReflection? ReflectionFor(Camera camera)
    {
        foreach (var it in reflections)
            if (ReferenceEquals(it.Camera, camera))
                return it;
        return null;
    }

    /// <summary>Adds the reflection for a camera, and removes those of cameras that are gone.</summary>
    DeckReflection AddReflection(Camera camera)
    {
        foreach (var it in reflections)
            if (it.Camera.IsDestroyed)
                it.Dispose();
        reflections.RemoveAll(static it => it.Camera.IsDestroyed);
        reflections.Add(new DeckReflection(camera));
        return reflections[^1];
    }
}
