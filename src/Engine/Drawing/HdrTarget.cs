using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// The picture that cameras draw into, in high dynamic range and with several samples for each pixel. The brightest parts glow,
/// and tone mapping brings all light onto the screen.
/// </summary>
internal sealed class HdrTarget : IDisposable
{
    // The number of steps in which bright parts are halved: each doubles the width of the glow.
    const int Levels = 6;

    public int Width { get; }
    public int Height { get; }

    public HdrTarget(int width, int height)
    {
        (Width, Height, samples) = (width, height, Quality.Samples);
        drawn = new RenderTarget(width, height, depth: true, bright: true, samples);
        resolved = samples > 0 ? new RenderTarget(width, height, depth: false, bright: true) : drawn;
        for (int i = 0; i < Levels; i++)
            levels[i] = new RenderTarget(width >> (i + 1), height >> (i + 1), depth: false, bright: true);
    }

    /// <summary>Whether the target has this size and the samples that are wanted now.</summary>
    public bool Fits(int width, int height) => (width, height, Quality.Samples) == (Width, Height, samples);

    public void Bind() => drawn.Bind();

    /// <summary>The picture as it has been drawn so far.</summary>
    public Texture Resolve()
    {
        if (samples > 0)
            drawn.ResolveTo(resolved);
        return resolved.Texture;
    }

    /// <summary>Joins the samples and lets bright parts glow. Then bind the place for <see cref="ToneMap"/>.</summary>
    public void ApplyBloom(Camera camera)
    {
        Resolve();
        glows = Quality.HasBloom && camera.Bloom > 0;
        if (glows)
            Glow();
    }

    /// <summary>Draws the finished picture onto the bound target.</summary>
    public void ToneMap(Camera camera, Blend blend)
    {
        Gpu.Prepare(blend);
        Gpu.Bind(1, TextureTarget.Texture2D, levels[0].Texture.Id);
        Gpu.Bind(0, TextureTarget.Texture2D, resolved.Texture.Id);
        Shaders
            .Get("full.vert", "final.frag")
            .Use()
            .Set("source", 0)
            .Set("bloom", 1)
            .Set("texel", new Vector2(1f / Width, 1f / Height))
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

    readonly int samples;

    // The picture that cameras draw into.
    readonly RenderTarget drawn;

    // The picture with a single sample for each pixel: the same one if there are no more.
    readonly RenderTarget resolved;

    // The glow in all its widths. In the end the first one holds them all.
    readonly RenderTarget[] levels = new RenderTarget[Levels];

    // Whether the present picture has a glow.
    bool glows;

    /// <summary>Lets bright parts glow: they are halved step by step, and the steps are added up again on the way back.</summary>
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
        Gpu.Bind(0, TextureTarget.Texture2D, from.Texture.Id);
        Shaders
            .Get("full.vert", shader)
            .Use()
            .Set("source", 0)
            .Set("texel", new Vector2(1f / from.Width, 1f / from.Height));
        Gpu.DrawTriangle();
    }
}
