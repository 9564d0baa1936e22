using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// Space around the scene: gas, stars, a sun, and a planet if it has a radius. Gas and ground are painted once; a frame only
/// looks them up. Colours are linear.
/// </summary>
public sealed class Space : Component, IPrepared
{
    /// <summary>The axis about which the band of gas runs.</summary>
    public Vector3 Band = new(0.35f, 0.9f, 0.2f);

    /// <summary>The colour of empty space.</summary>
    public Vector3 Deep = new(0.004f, 0.008f, 0.020f);

    /// <summary>The colour of the gas.</summary>
    public Vector3 Gas = new(0.05f, 0.16f, 0.30f);

    /// <summary>The colour of the gas where it is warm.</summary>
    public Vector3 Ember = new(0.55f, 0.20f, 0.16f);

    /// <summary>The direction of the sun; any length does.</summary>
    public Vector3 Sun = new(0.5f, 0.5f, 0.7f);

    /// <summary>The colour of the sun and of its light on the planet.</summary>
    public Vector3 SunLight = new(1, 0.9f, 0.75f);

    /// <summary>Another number gives the gas another form.</summary>
    public float Seed = 3;

    /// <summary>The middle of the planet.</summary>
    public Vector3 Planet = new(900, 700, 3600);

    /// <summary>The radius of the planet; 0 for none.</summary>
    public float PlanetRadius;

    /// <summary>The colour of the planet's lowest ground, mostly water.</summary>
    public Vector3 Sea = new(0.02f, 0.10f, 0.17f);

    /// <summary>The colour of the ground just above the sea.</summary>
    public Vector3 Shore = new(0.30f, 0.26f, 0.16f);

    /// <summary>The colour of most of the ground.</summary>
    public Vector3 Land = new(0.22f, 0.13f, 0.07f);

    /// <summary>The colour of the mountains.</summary>
    public Vector3 Height = new(0.34f, 0.24f, 0.17f);

    /// <summary>The colour of the planet's air, which is seen at its rim.</summary>
    public Vector3 Air = new(0.25f, 0.55f, 1);

    /// <summary>Another number gives the planet other lands.</summary>
    public float PlanetSeed = 4;

    /// <summary>The number of bands, roughly, if the planet is a ball of gas; 0 for firm ground.</summary>
    public float PlanetBands;

    /// <summary>The share of the planet's clouds that is there.</summary>
    public float PlanetClouds = 1;

    /// <summary>How bright the planet's towns are by night.</summary>
    public float PlanetLamps = 1;

    /// <summary>The speed over the planet's ground, in metres a second.</summary>
    public float PlanetFlow;

    /// <summary>
    /// Degrees by which all of space is raised in the direction of z, so that the sun comes up over what hides it from a low
    /// camera.
    /// </summary>
    public float Lift;

    /// <summary>
    /// All of space turns about the eye with this node, for places that turn while the ships keep their course.
    /// </summary>
    public Node? TurnsWith;

    /// <summary>
    /// Whether the last planet and the last gas stay painted for the scenes that follow, and those that most scenes share: for
    /// runs that draw many scenes in a row.
    /// </summary>
    public static bool KeepsPlanets
    {
        get => SharedCubemap.KeepsSome;
        set => SharedCubemap.KeepsSome = value;
    }

    /// <summary>The space that was shown last: a place can bring its own and take it away again.</summary>
    internal static Space? Shown => shown.Count > 0 ? shown[^1] : null;

    /// <summary>The planet's place and its radius, which is 0 if there is none.</summary>
    internal Vector4 Ball => new(Planet, PlanetRadius);

    /// <summary>The picture of the gas, which things mirror.</summary>
    internal uint Surroundings =>
        (gas ??= SharedCubemap.Of("nebula.frag", (Band, Deep, Gas, Ember, Sun, SunLight, Seed), PaintGas)).Picture.Id;

    void IPrepared.Prepare()
    {
        if (!Gpu.IsOpen || !Gpu.IsDrawing)
            return;
        _ = Surroundings;
        if (PlanetRadius > 0)
            _ = Globe;
    }

    protected internal override void OnEnabled() => shown.Add(this);

    protected internal override void OnDisabled() => shown.Remove(this);

    protected internal override void OnUpdate() => flown += PlanetFlow * Node.Clock.Delta / MathF.Max(PlanetRadius, 1);

    protected internal override void OnDestroyed()
    {
        gas?.Leave();
        globe?.Leave();
    }

    /// <summary>Draws space behind everything in the picture.</summary>
    internal void Draw(View view)
    {
        var matrix = Matrix4x4.CreateRotationX(-Lift * MathF.PI / 180, view.Eye) * Turned(view.Eye) * view.Matrix;
        Gpu.Bind(0, TextureTarget.TextureCubeMap, Surroundings);
        Sky(
            Shaders.Get("sky.vert", "sky.frag").Use().Set("sky", 0).Set("brightness", 1f),
            matrix,
            view.Eye,
            Blend.None
        );
        Stars.Draw(view, matrix, Vector3.Normalize(Band), Vector3.Normalize(Sun), Drift);
        if (PlanetRadius > 0)
            DrawPlanet(view, matrix);
    }

    /// <summary>How all of space is turned about the eye.</summary>
    Matrix4x4 Turned(Vector3 eye) =>
        TurnsWith.OrNull() is { } place
            ? Matrix4x4.CreateTranslation(-eye)
                * Matrix4x4.CreateFromQuaternion(place.Rotation)
                * Matrix4x4.CreateTranslation(eye)
            : Matrix4x4.Identity;

    static readonly List<Space> shown = [];

    // The way flown around the planet, in radians.
    float flown;

    // The painted gas; null until it is first seen.
    SharedCubemap? gas;

    // The painted ground of the planet; null until it is first seen.
    SharedCubemap? globe;

    /// <summary>The picture of the planet's ground.</summary>
    uint Globe =>
        (globe ??= SharedCubemap.Of("globe.frag", (Sea, Shore, Land, Height, PlanetSeed, PlanetBands), PaintGlobe))
            .Picture
            .Id;

    /// <summary>Covers the picture with a shader that sees the ray of each pixel.</summary>
    static void Sky(ShaderProgram shader, in Matrix4x4 matrix, Vector3 eye, Blend blend)
    {
        // The depth of a reflection is slanted with the floor. Rays must not be, so they all end at one distance.
        var rays = matrix;
        (rays.M13, rays.M23, rays.M33, rays.M43) = (0, 0, 0, 10000);
        Matrix4x4.Invert(rays, out var fromScreen);
        Gpu.Prepare(blend, depth: true);
        shader.Set("fromScreen", fromScreen).Set("eye", eye);
        Gpu.DrawTriangle();
    }

    Cubemap PaintGas(ShaderProgram shader)
    {
        shader
            .Set("band", Vector3.Normalize(Band))
            .Set("deep", Deep)
            .Set("gas", Gas)
            .Set("ember", Ember)
            .Set("sun", Vector3.Normalize(Sun))
            .Set("sunColour", SunLight)
            .Set("seed", Seed);
        // Gas has no fine lines.
        return Paint(shader, Fineness / 2);
    }

    Cubemap PaintGlobe(ShaderProgram shader)
    {
        shader
            .Set("sea", Sea)
            .Set("shore", Shore)
            .Set("land", Land)
            .Set("height", Height)
            .Set("seed", PlanetSeed)
            .Set("bands", PlanetBands);
        return Paint(shader, Fineness);
    }

    /// <summary>Pixels from one edge of a painted side to the other.</summary>
    static int Fineness =>
        Gpu.IsSeldomSeen || Gpu.IsSoftware
            ? Math.Clamp((int)BitOperations.RoundUpToPowerOf2((uint)Screen.Height / 2), 256, 1024)
            : 1024;

    /// <summary>Paints a picture of all directions with a shader whose values have been set.</summary>
    static Cubemap Paint(ShaderProgram shader, int size)
    {
        var painted = new Cubemap(size);
        painted.Draw(Vector3.Zero, (matrix, eye) => Sky(shader.Use(), matrix, eye, Blend.None));
        return painted;
    }

    /// <summary>
    /// Seconds for stars that twinkle and clouds that drift. They begin anew when both have come full circle, because large
    /// numbers would be too coarse after some days.
    /// </summary>
    static float Drift => (float)(Time.Now % (1000 * Math.PI));

    void DrawPlanet(View view, in Matrix4x4 matrix)
    {
        Gpu.Bind(0, TextureTarget.TextureCubeMap, Globe);
        var shader = Shaders
            .Get("sky.vert", "planet.frag")
            .Use()
            .Set("globe", 0)
            .Set("middle", Planet)
            .Set("radius", PlanetRadius)
            .Set("flown", flown)
            .Set("lampLight", PlanetLamps)
            .Set("cover", PlanetClouds)
            .Set("air", Air)
            .Set("sun", Vector3.Normalize(Sun))
            .Set("sunColour", SunLight * 2.2f)
            .Set("time", Drift);
        Sky(shader, matrix, view.Eye, Blend.Over);
    }
}
