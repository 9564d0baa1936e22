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
        // Several halls stay loaded, but only one of them is seen. Its next shadow is drawn anew.
        onHulls.Dispose();
        shadowsSeen = 0;
    }

    protected internal override void OnDestroyed()
    {
        foreach (var it in mirrors)
            it.Picture?.Dispose();
        shadow?.Dispose();
    }

    /// <summary>Gives a shader the shadows that parked ships cast on themselves.</summary>
    /// <param name="unit">The texture unit for the picture of the shadows.</param>
    internal static void ShadeHulls(ShaderProgram shader, View view, int unit)
    {
        shader.Set("keyShadowArea", Vector4.Zero);
        if (!Quality.ShadesHulls || view.Only is not null)
            return;
        foreach (var deck in Shown)
            if (view.Sees(deck.Node.Layer))
                deck.onHulls.Apply(shader, unit);
    }

    /// <summary>The reflection in the floor for one camera.</summary>
    sealed class Mirror(Camera camera)
    {
        public readonly Camera Camera = camera;

        /// <summary>The reflected room; null until it is first drawn.</summary>
        public RenderTarget? Picture;

        /// <summary>The frame in which the picture was drawn.</summary>
        public long DrawnIn;

        /// <summary>The place of the camera then.</summary>
        public Vector3 Eye;

        /// <summary>The direction of the camera then.</summary>
        public Vector3 Ahead;

        /// <summary>A hash of everything that was in the picture.</summary>
        public int Seen;
    }

    // Frames after which a reflection is drawn again although nothing moves, because lamps in it pulsate.
    const int LongestStill = 20;

    // Metres, and the cosine of an angle. A camera that moves or turns further between two reflections has cut to another shot.
    const float LongestStep = 3;
    const float WidestTurn = 0.97f;

    // Metres above the floor. Feet and other parts that are nearer darken it.
    const float Contact = 0.6f;

    // The width of the picture of the shadows in pixels. They are soft, so few will do.
    const int ShadowSize = 512;

    // The height of the rim light's direction from which on its shadows get no longer.
    const float LowestRim = 0.1f;

    static readonly View below = new();

    readonly List<Mirror> mirrors = [];
    readonly ShadowMap onHulls = new();

    // The shadows on the floor, one in each colour: red straight below the ships, green away from the rim light, blue where
    // something touches the floor.
    RenderTarget? shadow;

    // A hash of everything that cast a shadow when they were drawn.
    int shadowsSeen;

    /// <summary>Draws the upside-down room and the shadow, before the scene itself.</summary>
    internal void Prepare(Camera camera, View view)
    {
        if (!view.Sees(Node.Layer))
            return;
        CastShadows();
        int width = Math.Max(1, view.Width / 2),
            height = Math.Max(1, view.Height / 2);
        var mirror = MirrorOf(camera) ?? AddMirror(camera);
        long age = Time.Frame - mirror.DrawnIn;
        if (mirror.Picture is null || (mirror.Picture.Width, mirror.Picture.Height) != (width, height))
        {
            mirror.Picture?.Dispose();
            mirror.Picture = new RenderTarget(width, height, depth: true, bright: true, mipmaps: true);
            mirror.Seen = 0;
        }
        // A negative age means that the frames have been counted anew.
        else if (age >= 0 && age < Quality.MirrorEvery && !HasCut(mirror))
            return;
        var flip = Matrix4x4.CreateScale(1, -1, 1, new Vector3(0, Node.Position.Y, 0));
        var mirrored = CutAt(Node.Position.Y, flip * view.Matrix);
        below.Look(mirrored, Vector3.Transform(view.Eye, flip), width, height, view.Mask, ViewKind.Mirror);
        DrawQueue.Collect(below);
        int seen = HashCode.Combine(below.Matrix, DrawQueue.PlacesSeen);
        if (seen == mirror.Seen && age < LongestStill)
        {
            DrawQueue.Clear();
            return;
        }
        (mirror.Seen, mirror.DrawnIn) = (seen, Time.Frame);
        (mirror.Eye, mirror.Ahead) = (camera.Node.Position, camera.Node.Forward);
        Draw(mirror.Picture);
    }

    /// <summary>Makes the floor the near plane of a reflection, so that things below it aren't seen there.</summary>
    static Matrix4x4 CutAt(float height, Matrix4x4 look)
    {
        if (!Matrix4x4.Invert(look, out var back))
            return look;
        var floor = new Vector4(0, 1, 0, -height);
        // The corner that lies farthest above the floor stays as far away as it was.
        var seen = Vector4.Transform(floor, Matrix4x4.Transpose(back));
        float farthest = MathF.Abs(seen.X) + MathF.Abs(seen.Y) + seen.Z + seen.W;
        if (farthest <= 0)
            return look;
        var depth = floor * (2 / farthest) - new Vector4(look.M14, look.M24, look.M34, look.M44);
        (look.M13, look.M23, look.M33, look.M43) = (depth.X, depth.Y, depth.Z, depth.W);
        return look;
    }

    /// <summary>Whether the camera has cut to another shot, which must not show the reflection of the last one.</summary>
    static bool HasCut(Mirror mirror) =>
        Vector3.DistanceSquared(mirror.Eye, mirror.Camera.Node.Position) > LongestStep * LongestStep
        || Vector3.Dot(mirror.Ahead, mirror.Camera.Node.Forward) < WidestTurn;

    static void Draw(RenderTarget picture)
    {
        picture.Bind();
        var gl = Gpu.Gl;
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        FrameDrawer.DrawCollectedSolidScene(below);
        picture.MakeMipmaps();
    }

    Mirror? MirrorOf(Camera camera)
    {
        foreach (var it in mirrors)
            if (ReferenceEquals(it.Camera, camera))
                return it;
        return null;
    }

    /// <summary>Adds a mirror for a camera, and removes those of cameras that are gone.</summary>
    Mirror AddMirror(Camera camera)
    {
        foreach (var it in mirrors)
            if (it.Camera.IsDestroyed)
                it.Picture?.Dispose();
        mirrors.RemoveAll(static it => it.Camera.IsDestroyed);
        mirrors.Add(new Mirror(camera));
        return mirrors[^1];
    }

    /// <summary>Brings the shadows up to date.</summary>
    void CastShadows()
    {
        DrawQueue.CollectShadows();
        // Parked ships stand still: their shadow is drawn when something has moved.
        int now = HashCode.Combine(DrawQueue.PlacesSeen, Quality.ShadesHulls);
        if (shadow is null || now != shadowsSeen)
            DrawShadows();
        shadowsSeen = now;
        DrawQueue.Clear();
    }

    /// <summary>Draws all shadows of the ships in the queue.</summary>
    void DrawShadows()
    {
        shadow ??= new RenderTarget(ShadowSize, ShadowSize, depth: false, mipmaps: true);
        shadow.Bind();
        Gpu.Gl.ClearColor(0, 0, 0, 1);
        Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit);
        Gpu.Prepare(Blend.None);
        var light = SceneLight.For(Node.Layer);
        var rim = light.RimDirection;
        Gpu.Gl.ColorMask(red: true, green: false, blue: false, alpha: false);
        DrawForms(lean: Vector2.Zero);
        Gpu.Gl.ColorMask(red: false, green: true, blue: false, alpha: false);
        DrawForms(lean: new Vector2(rim.X, rim.Z) / MathF.Max(rim.Y, LowestRim));
        Gpu.Gl.ColorMask(red: false, green: false, blue: true, alpha: false);
        DrawForms(lean: Vector2.Zero, height: Contact);
        Gpu.Gl.ColorMask(true, true, true, true);
        shadow.MakeMipmaps();
        if (Quality.ShadesHulls)
            onHulls.Draw(new Vector3(Pad.X, Node.Position.Y, Pad.Y), ShadowReach, light.KeyDirection);
    }

    /// <summary>Draws the outlines of all ships onto the floor, into the colour that is switched on.</summary>
    /// <param name="lean">Metres that the shadow moves sideways for each metre of height.</param>
    /// <param name="height">Only parts below this height cast the shadow, in metres.</param>
    void DrawForms(Vector2 lean, float height = float.PositiveInfinity)
    {
        // Looks down: x stays x, z becomes the picture's y, and what lies too high is cut off as too far away.
        var down = new Matrix4x4(1, 0, 0, 0, -lean.X, -lean.Y, ShadowReach / height, 0, 0, 1, 0, 0, 0, 0, 0, 1);
        var place =
            Matrix4x4.CreateTranslation(-Pad.X, -Node.Position.Y, -Pad.Y)
            * down
            * Matrix4x4.CreateScale(1 / ShadowReach);
        place.M44 = 1;
        Shaders.Get("mesh.vert", "flat.frag").Use().Set("viewProjection", place);
        DrawQueue.DrawForms();
    }

    /// <summary>Draws the floor into the picture of a camera for which it was prepared.</summary>
    internal void Draw(Camera camera, View view)
    {
        if (shadow is null || !view.Sees(Node.Layer) || MirrorOf(camera)?.Picture is not { } reflection)
            return;
        Gpu.Prepare(Blend.None, depth: true, writesDepth: true);
        var shader = Shaders.Get("floor.vert", "floor.frag").Use();
        FrameDrawer.SetCommon(shader, view);
        shader
            .Set("viewProjection", Matrix4x4.CreateTranslation(0, Node.Position.Y, 0) * view.Matrix)
            .Set("area", Area)
            .Set("reflection", 0)
            .Set("shadow", 1)
            .Set("shadowArea", new Vector4(Pad, ShadowReach, Quality.Shadows ? 0.95f : 0))
            .Set("paint", Paint)
            .Set("polish", Polish)
            .Set("mark", Mark)
            .Set("glow", Glow)
            .Set("pad", new Vector4(Pad, PadRadius * RingRadius, PadLight))
            // The rails of light beside the landing place lie outside the ring, however large it is.
            .Set("rails", PadRadius * MathF.Max(1.35f, RingRadius * 1.1f))
            .Set("doorway", Doorway);
        SceneLight.For(Node.Layer).Apply(shader);
        Gpu.Bind(0, TextureTarget.Texture2D, reflection.Texture.Id);
        Gpu.Bind(1, TextureTarget.Texture2D, shadow.Texture.Id);
        Gpu.DrawStrip(4);
    }
}
