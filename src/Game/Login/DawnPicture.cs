using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The picture behind login and loading: the light between day and night. It is painted when it is first shown.</summary>
[Needs(typeof(RawImage))]
public sealed class DawnPicture : Component
{
    protected override void OnEnabled()
    {
        if (picture is not null || !Gpu.IsOpen)
            return;
        picture = new RenderTarget(Screen.Width, Screen.Height, depth: false);
        var paint = new Material { Fragment = "dawn.frag" };
        paint.Values.Set("aspect", picture.Width / (float)picture.Height);
        picture.Paint(paint);
        Get<RawImage>()!.Texture = picture.Texture;
    }

    protected override void OnDestroyed() => picture?.Dispose();

    RenderTarget? picture;
}
