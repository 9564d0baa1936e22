using System.Numerics;

namespace Vimra.Engine;

/// <summary>How much the graphics chip is asked to do.</summary>
public static class Quality
{
    /// <summary>Pixels of the 3D picture for one on the screen, each way.</summary>
    public static float RenderScale { get; set; } = 1;

    /// <summary>Samples a pixel for smooth edges: 4, 2 or 0.</summary>
    public static int Samples { get; set; } = 4;

    public static bool HasBloom { get; set; } = true;

    /// <summary>Things are mirrored in polished floors.</summary>
    public static bool HasReflections { get; set; } = true;
}

/// <summary>
/// What a camera draws into: bright light is kept, several samples are joined, the brightest parts glow, and a film-like curve
/// brings it all onto the screen.
/// </summary>
internal sealed class Film : IDisposable
{
    const int Levels = 6;

    public int Width { get; }
    public int Height { get; }

    readonly int samples;
    readonly RenderTarget drawn;
    readonly RenderTarget resolved;
    readonly RenderTarget[] levels = new RenderTarget[Levels];

    public Film(int width, int height)
    {
        (Width, Height, samples) = (width, height, Quality.Samples);
        drawn = new RenderTarget(width, height, depth: true, bright: true, samples);
        resolved = samples > 0 ? new RenderTarget(width, height, depth: false, bright: true) : drawn;
        for (int i = 0; i < Levels; i++)
            levels[i] = new RenderTarget(width >> (i + 1), height >> (i + 1), depth: false, bright: true);
    }

    public bool Fits(int width, int height) => (width, height, Quality.Samples) == (Width, Height, samples);

    public void Bind() => drawn.Bind();

    /// <summary>Brings the picture onto what is bound by <paramref name="bindTarget"/>.</summary>
    public void Develop(Camera camera, Action bindTarget)
    {
        if (samples > 0)
            drawn.ResolveTo(resolved);
        bool glows = Quality.HasBloom && camera.Bloom > 0;
        if (glows)
            Glow();
        bindTarget();
        Gpu.Prepare(Blend.None);
        Gpu.Bind(1, Silk.NET.OpenGL.TextureTarget.Texture2D, levels[0].Texture.Id);
        Gpu.Bind(0, Silk.NET.OpenGL.TextureTarget.Texture2D, resolved.Texture.Id);
        Shaders
            .Get("full.vert", "final.frag")
            .Use()
            .Set("source", 0)
            .Set("bloom", 1)
            .Set("bloomStrength", glows ? camera.Bloom : 0f)
            .Set("exposure", camera.Exposure)
            .Set("vignette", camera.Vignette);
        Gpu.DrawTriangle();
    }

    public void Dispose()
    {
        drawn.Dispose();
        if (samples > 0)
            resolved.Dispose();
        foreach (var it in levels)
            it.Dispose();
    }

    /// <summary>The bright parts go down through half sizes and are added up again on the way back.</summary>
    void Glow()
    {
        Gpu.Prepare(Blend.None);
        Pass("bright.frag", resolved, levels[0]);
        for (int i = 1; i < Levels; i++)
            Pass("half.frag", levels[i - 1], levels[i]);
        Gpu.Prepare(Blend.Add);
        for (int i = Levels - 2; i >= 0; i--)
            Pass("double.frag", levels[i + 1], levels[i]);
    }

    static void Pass(string shader, RenderTarget from, RenderTarget to)
    {
        to.Bind();
        Gpu.Bind(0, Silk.NET.OpenGL.TextureTarget.Texture2D, from.Texture.Id);
        Shaders
            .Get("full.vert", shader)
            .Use()
            .Set("source", 0)
            .Set("texel", new Vector2(1f / from.Width, 1f / from.Height));
        Gpu.DrawTriangle();
    }
}

/// <summary>The programs that have been made, by their files.</summary>
internal static class Shaders
{
    public static ShaderProgram Get(string vertex, string fragment) =>
        known.TryGetValue((vertex, fragment), out var program)
            ? program
            : known[(vertex, fragment)] = new ShaderProgram(vertex, fragment);

    static readonly Dictionary<(string, string), ShaderProgram> known = [];

    static Shaders() => Gpu.Opened += known.Clear;
}
