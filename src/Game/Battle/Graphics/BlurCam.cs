using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows all shaders a blurred copy of what its camera has drawn, as "_BlurTex". The picture itself stays as it is.
/// </summary>
public sealed class BlurCam : PostProcess
{
    public const string BlurTex = "_BlurTex";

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
