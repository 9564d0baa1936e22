using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Takes still pictures of what its camera sees: popups show the blurred lobby behind them. The blurred one is shared by all and
/// kept until <see cref="ResetTextrue"/>.
/// </summary>
public sealed class BlurRenderTexture : Component
{
    /// <summary>How far the picture is blurred, at any size: 1 more doubles it.</summary>
    public float radius = 2.5f;

    /// <summary>The blurred picture, taken now if there is none yet; null without a camera or a window.</summary>
    public Texture? GetRenderBlurImage()
    {
        if (isCreate || !Gpu.IsOpen || Get<Camera>() is not { } camera)
            return uiBlurTextrue?.Texture;
        var plain = Take(camera);
        var blurred = BlurPyramid.Blur(plain.Texture, plain.Width, plain.Height, radius);
        Keep(ref uiBlurTextrue, blurred.Texture);
        blurred.Return();
        plain.Return();
        isCreate = true;
        taker = this;
        return uiBlurTextrue.Texture;
    }

    /// <summary>The picture without blur. While a blurred one is kept, no new one is taken.</summary>
    public Texture? GetRenderImage()
    {
        if (isCreate || !Gpu.IsOpen || Get<Camera>() is not { } camera)
            return uiTextrue?.Texture;
        var plain = Take(camera);
        Keep(ref uiTextrue, plain.Texture);
        plain.Return();
        return uiTextrue.Texture;
    }

    /// <summary>Lets the next call of <see cref="GetRenderBlurImage"/> take a new picture.</summary>
    public void ResetTextrue() => isCreate = false;

    protected override void OnDestroyed()
    {
        uiTextrue?.Dispose();
        uiTextrue = null;
        // Only the component that has taken the blurred picture frees it: screens may still show it when others are gone.
        if (!ReferenceEquals(taker, this))
            return;
        uiBlurTextrue?.Dispose();
        uiBlurTextrue = null;
        isCreate = false;
        taker = null;
    }

    static readonly Material upright = new() { Fragment = "upright.frag" };

    static RenderTarget? uiBlurTextrue;

    // Whether the blurred picture can still be shown. Without it, the next one who asks takes a new one.
    static bool isCreate;

    // The component that has taken the blurred picture.
    static BlurRenderTexture? taker;

    // The picture without blur.
    RenderTarget? uiTextrue;

    static RenderTarget Take(Camera camera)
    {
        var picture = RenderTarget.Borrow(Screen.Width, Screen.Height, depth: true);
        camera.DrawInto(picture);
        return picture;
    }

    /// <summary>Copies a picture and turns it the way round that picture files have, so that any widget can show it.</summary>
    static void Keep([System.Diagnostics.CodeAnalysis.NotNull] ref RenderTarget? place, Texture picture)
    {
        place?.Dispose();
        place = new RenderTarget(picture.Width, picture.Height, depth: false);
        place.Paint(picture, upright);
    }
}
