namespace Vimra.Engine;

/// <summary>
/// The picture in high dynamic range that is being drawn. Cameras that fill the same place one after the other share it, so that
/// a second one costs no second glow and no second tone mapping.
/// </summary>
internal static class HdrPicture
{
    /// <summary>The target that is drawn into; null if there is no such picture under way.</summary>
    public static HdrTarget? Target { get; private set; }

    /// <summary>Goes on with the picture, or begins another one. Its first camera keeps the target for the next frame.</summary>
    /// <returns>Whether earlier cameras have drawn into it.</returns>
    public static bool Join(Camera camera, int width, int height)
    {
        bool isShared = Target is not null;
        if (!isShared)
        {
            if (camera.Hdr is null || !camera.Hdr.Fits(width, height))
            {
                camera.Hdr?.Dispose();
                camera.Hdr = new HdrTarget(width, height);
            }
            (Target, first) = (camera.Hdr, camera);
        }
        last = camera;
        Target!.Bind();
        return isShared;
    }

    /// <summary>Finishes the picture, unless the next camera can draw into it too.</summary>
    public static void FinishBefore(Camera next)
    {
        bool canShare =
            next is { IsHdr: true, IsOverlay: true }
            && next.View == last?.View
            && ReferenceEquals(next.Target, last.Target);
        if (!canShare)
            Finish();
    }

    /// <summary>Draws the finished picture to where the cameras show it, through the passes of its last camera.</summary>
    public static void Finish()
    {
        if (Target is null || first is null || last is null)
            return;
        Target.ApplyBloom(last);
        var blend = first.IsOverlay ? Blend.Over : Blend.None;
        var pixels = last.PixelArea;
        bool hasPasses = PostProcess.IsOn(last);
        // Tone mapping takes its time for each pixel, so a smaller picture is enlarged only after that.
        if (hasPasses || Target.Width < (int)pixels.Width)
        {
            var picture = hasPasses
                ? RenderTarget.Borrow((int)pixels.Width, (int)pixels.Height)
                : RenderTarget.Borrow(Target.Width, Target.Height);
            picture.Bind();
            Target.ToneMap(last, Blend.None);
            if (hasPasses)
                picture = PostProcess.Run(last, picture);
            last.BindTarget();
            RenderTarget.PaintHere(picture.Texture, null, blend);
            picture.Return();
        }
        else
        {
            last.BindTarget();
            Target.ToneMap(last, blend);
        }
        Forget();
    }

    /// <summary>Drops the picture without showing it.</summary>
    public static void Forget() => (Target, first, last) = (null, null, null);

    // The first and the last camera that have drawn into the picture.
    static Camera? first;
    static Camera? last;
}
