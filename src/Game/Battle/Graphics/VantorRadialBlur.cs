using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Draws its camera's picture out from a point, as if it rushed past.</summary>
public sealed class VantorRadialBlur : PostProcess
{
    public float radialBlurDistance = 0.25f;
    public float radialBlurStrength = 2;

    /// <summary>The middle of the blur, in shares of the picture from its lower left.</summary>
    public float radialBlurPositionX = 0.5f;
    public float radialBlurPositionY = 0.75f;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        radialBlurPositionX = 0.5f;
        radialBlurPositionY = 0.75f;
    }

    protected override bool Draw(Texture picture, RenderTarget to)
    {
        if (radialBlurDistance <= 0 && radialBlurStrength <= 0)
            return false;
        var radialBlurParams = new Vector4(
            radialBlurPositionX,
            radialBlurPositionY,
            radialBlurStrength,
            radialBlurDistance
        );
        near.Values.Set("_RBParams", radialBlurParams);
        far.Values.Set("_RBParams", radialBlurParams);
        joined.Values.Set("_RBParams", radialBlurParams);
        var half = RenderTarget.Borrow(picture.Width / 2, picture.Height / 2);
        var quarter = RenderTarget.Borrow(picture.Width / 4, picture.Height / 4);
        half.Paint(picture, near);
        quarter.Paint(picture, far);
        joined.Values.Set("_RBHalfTexture1", half.Texture);
        joined.Values.Set("_RBHalfTexture2", quarter.Texture);
        to.Paint(picture, joined);
        half.Return();
        quarter.Return();
        return true;
    }

    readonly Material near = new() { Fragment = "radial-near.frag" };
    readonly Material far = new() { Fragment = "radial-far.frag" };
    readonly Material joined = new() { Fragment = "radial-joined.frag" };
}
