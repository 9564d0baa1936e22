using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Fades its camera's picture to black; a clip or a scene sets how far.</summary>
public sealed class FadeOut : PostProcess
{
    /// <summary>0 leaves the picture as it is, 1 is black.</summary>
    public float fadeout;

    protected override bool Draw(Texture picture, RenderTarget to)
    {
        if (fadeout <= 0)
            return false;
        fademat.Values.Set("_Fade", fadeout);
        to.Paint(picture, fademat);
        return true;
    }

    readonly Material fademat = new() { Fragment = "fade.frag" };
}
