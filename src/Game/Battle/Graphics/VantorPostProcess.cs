using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Lets the bright parts of its camera's finished picture glow. Cameras with a film have a glow of their own, from real light;
/// this one is for those that draw plain colours.
/// </summary>
public sealed class VantorPostProcess : PostProcess
{
    const int k_MaxPyramidSize = 16;

    /// <summary>The brightness above which a part glows, as seen on the screen.</summary>
    public float threshold = 1;

    /// <summary>How softly the glow begins, as a share of the threshold.</summary>
    public float softKnee = 0.5f;

    /// <summary>The highest brightness that counts.</summary>
    public float clamp = 65472;

    /// <summary>How far the glow spreads, up to 10.</summary>
    public float diffusion = 7;
    public float intensity = 1;

    /// <summary>The number of halvings that the glow goes through, and how far the samples of each lie apart.</summary>
    internal static (int Levels, float SampleScale) Plan(int width, int height, float diffusion)
    {
        float log = MathF.Log2(Math.Max(width, height)) + MathF.Min(diffusion, 10) - 10;
        int whole = (int)MathF.Floor(log);
        return (Math.Clamp(whole, 1, k_MaxPyramidSize), log + 0.5f - whole);
    }

    protected override bool Draw(Texture picture, RenderTarget to)
    {
        (int count, float sampleScale) = Plan(picture.Width, picture.Height, diffusion);
        SetValues(sampleScale);
        var last = picture;
        for (int i = 0; i < count; i++)
        {
            down[i] = RenderTarget.Borrow(picture.Width >> (i + 1), picture.Height >> (i + 1));
            down[i].Paint(last, i == 0 ? bright : smaller);
            last = down[i].Texture;
        }
        for (int i = count - 2; i >= 0; i--)
        {
            larger.Values.Set("_BloomTex", down[i].Texture);
            var joined = RenderTarget.Borrow(down[i].Width, down[i].Height);
            joined.Paint(last, larger);
            down[i + 1].Return();
            down[i].Return();
            down[i] = joined;
            last = joined.Texture;
        }
        final.Values.Set("_BloomTex", last);
        to.Paint(picture, final);
        down[0].Return();
        return true;
    }

    readonly Material bright = new() { Fragment = "bloom-bright.frag" };
    readonly Material smaller = new() { Fragment = "bloom-smaller.frag" };
    readonly Material larger = new() { Fragment = "bloom-larger.frag" };
    readonly Material final = new() { Fragment = "bloom-final.frag" };

    // The halvings of the picture, from the largest on. They are borrowed and returned within one drawing.
    readonly RenderTarget[] down = new RenderTarget[k_MaxPyramidSize];

    void SetValues(float sampleScale)
    {
        float t = Linear(threshold);
        float knee = t * softKnee + 0.00001f;
        bright.Values.Set("_Threshold", new Vector4(t, t - knee, knee * 2, 0.25f / knee));
        bright.Values.Set("_Params", Linear(clamp));
        smaller.Values.Set("_SampleScale", sampleScale);
        larger.Values.Set("_SampleScale", sampleScale);
        final.Values.Set("_Intensity", intensity);
    }

    static float Linear(float shown) => shown <= 0.04045f ? shown / 12.92f : MathF.Pow((shown + 0.055f) / 1.055f, 2.4f);
}
