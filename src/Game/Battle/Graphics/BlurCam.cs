using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Copies its camera's picture, blurred, to "_BlurTex", which all shaders can read. The picture itself stays as it is.
/// </summary>
public sealed class BlurCam : PostProcess
{
    public const string BlurTex = "_BlurTex";

    /// <summary>How far the blur spreads: with 1 more, twice as far. It looks the same for pictures of any size.</summary>
    public float radius = 2.5f;

    protected override bool Draw(Texture picture, RenderTarget to)
    {
        // The old copy may still be read until the next one is ready.
        var before = last;
        last = BlurPyramid.Blur(picture, picture.Width / 2, picture.Height / 2, radius);
        MaterialValues.Global.Set(BlurTex, last.Texture);
        before?.Return();
        return false;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (last is null)
            return;
        if (MaterialValues.Global.GetTexture(BlurTex) == last.Texture)
            MaterialValues.Global.Remove(BlurTex);
        last.Return();
        last = null;
    }

    RenderTarget? last;
}
