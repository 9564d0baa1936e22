using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Draws its camera's picture out from a point, as if it rushed past.</summary>
public sealed class VantorRadialBlur : PostProcess
{
    /// <summary>The distance from the middle up to which the picture stays sharp, in shares of its size.</summary>
    public float radialBlurDistance = 0.25f;

    /// <summary>How long the streaks are; 1 draws the picture out by up to an eighth of the way to the middle.</summary>
    public float radialBlurStrength = 2;

    /// <summary>The middle of the blur, as a share of the picture's width from the left.</summary>
    public float radialBlurPositionX = UsualX;

    /// <summary>The middle of the blur, as a share of the picture's height from the foot.</summary>
    public float radialBlurPositionY = UsualY;

    /// <summary>Puts the middle back to where the lead is seen. A show may have moved it.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        radialBlurPositionX = UsualX;
        radialBlurPositionY = UsualY;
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

    const float UsualX = 0.5f;
    const float UsualY = 0.75f;

    readonly Material near = new() { Fragment = "radial-near.frag" };
    readonly Material far = new() { Fragment = "radial-far.frag" };
    readonly Material joined = new() { Fragment = "radial-joined.frag" };
}
