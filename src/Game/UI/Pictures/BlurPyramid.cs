using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Blurs a picture by halving it a few times and joining the steps on the way back. How many steps depends on its height and the
/// radius, so that it looks the same at any size.
/// </summary>
static class BlurPyramid
{
    // The most times that a picture is halved.
    const int kMaxIterations = 16;

    // Below this radius the picture isn't halved any further.
    const float LeastRadius = 0.2f;

    // A picture of this height is halved as often as the radius says; one of twice the height once more.
    const int UsualHeight = 256;

    /// <summary>The number of times that the picture is halved, and the distance between the samples.</summary>
    public static (int Steps, float SampleScale) Plan(int height, float radius)
    {
        float halvings = MathF.Log2((float)height / UsualHeight) + radius;
        int whole = (int)halvings;
        return (radius < LeastRadius ? 0 : Math.Clamp(whole, 1, kMaxIterations), 0.5f + halvings - whole);
    }

    /// <summary>
    /// Blurs a picture. The result is half as large as the given size, or as large with less than <see cref="LeastRadius"/>. Give
    /// it back with <see cref="RenderTarget.Return"/>.
    /// </summary>
    public static RenderTarget Blur(Texture picture, int width, int height, float radius)
    {
        (int steps, float sampleScale) = Plan(height, radius);
        down.Values.Set("_SampleScale", sampleScale);
        up.Values.Set("_SampleScale", sampleScale);
        var first = Make(picture, width, height, down);
        if (steps == 0)
            return first;
        var last = first;
        for (int i = 0; i < steps; i++)
            last = levels[i] = Make(last.Texture, last.Width / 2, last.Height / 2, down);
        first.Return();
        for (int i = steps - 1; i >= 0; i--)
        {
            up.Values.Set("_BlurTex", levels[i].Texture);
            var joined = Make(last.Texture, levels[i].Width, levels[i].Height, up);
            if (last != levels[i])
                last.Return();
            levels[i].Return();
            last = joined;
        }
        up.Values.Remove("_BlurTex");
        return last;
    }

    static readonly Material down = new() { Fragment = "blur-down.frag" };
    static readonly Material up = new() { Fragment = "blur-up.frag" };

    // The halved pictures, kept until they are joined on the way back.
    static readonly RenderTarget[] levels = new RenderTarget[kMaxIterations];

    static RenderTarget Make(Texture from, int width, int height, Material by)
    {
        var to = RenderTarget.Borrow(width, height);
        to.Paint(from, by);
        return to;
    }
}
