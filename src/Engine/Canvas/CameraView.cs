namespace Vimra.Engine;

/// <summary>
/// Shows a camera's picture among the widgets, as large as the node's rectangle. The camera may be off: the view makes it draw
/// once a frame. With a transparent background only the things that it sees are shown.
/// </summary>
public class CameraView : Graphic
{
    public CameraView() => TakesPresses = false;

    /// <summary>The camera whose picture is shown; null shows nothing.</summary>
    public Camera? Source;

    // The camera's picture, in the pixels that the widget covers on the screen; null while there is none.
    RenderTarget? picture;

    protected internal override void OnDisabled() => Forget();

    protected internal override void OnLateUpdate()
    {
        if (!Gpu.IsOpen || !Gpu.IsDrawing)
            return;
        if (Source.OrNull() is not { } camera)
        {
            Forget();
            return;
        }
        var area = Canvas.AreaOf(Rect);
        int width = (int)MathF.Ceiling(area.Width * Canvas.Scale),
            height = (int)MathF.Ceiling(area.Height * Canvas.Scale);
        if (width < 1 || height < 1)
            return;
        if (picture is null || (picture.Width, picture.Height) != (width, height))
        {
            picture?.Dispose();
            picture = new RenderTarget(width, height);
            Changed();
        }
        Aim(camera, area);
        camera.DrawInto(picture);
    }

    protected internal override void Paint(Brush brush)
    {
        if (picture is null)
            return;
        // The rows of the picture begin at the bottom.
        var area = Rect.Area;
        brush.Quad(
            area.Min,
            area.Max,
            new AtlasRegion(Page: 0, U0: 0, V0: 1, U1: 1, V1: 0, picture.Texture),
            Color,
            Below ?? Color
        );
    }

    /// <summary>Frees the picture.</summary>
    void Forget()
    {
        if (picture is null)
            return;
        picture.Dispose();
        picture = null;
        Changed();
    }

    /// <summary>Places the camera before each picture.</summary>
    /// <param name="area">The rectangle on the canvas.</param>
    private protected virtual void Aim(Camera camera, Area area) { }
}
