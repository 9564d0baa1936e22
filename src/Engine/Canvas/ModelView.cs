using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Shows the models below its node among the widgets: where they stand, cut by masks and fading with groups. A metre of theirs is
/// a unit of the canvas, so scale them up. Cameras of the world don't see them.
/// </summary>
public sealed class ModelView : Graphic
{
    public ModelView() => takesPresses = false;

    /// <summary>How far in front of the canvas and behind it things may reach.</summary>
    const float Depth = 2000;

    Camera? camera;
    RenderTarget? picture;

    protected internal override void OnEnabled()
    {
        // Outside the canvas, and hidden: it draws only when it is told to.
        var node = new Node("model view");
        node.SetActive(false);
        camera = node.Add<Camera>();
        camera.Only = this;
        (camera.Clear, camera.Background) = (ClearMode.Color, Color.Clear);
        (camera.Near, camera.Far) = (1, 2 * Depth);
        (camera.Bloom, camera.Vignette) = (0, 0);
    }

    protected internal override void OnDisabled()
    {
        World.Destroy(camera?.Node);
        picture?.Dispose();
        (camera, picture) = (null, null);
    }

    protected internal override void OnLateUpdate()
    {
        if (!Gpu.IsOpen || !Gpu.IsDrawing || camera is null)
            return;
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
        camera.Node.LocalPosition = new Vector3(area.Middle, -Depth);
        camera.Orthographic = area.Height / 2;
        camera.DrawInto(picture);
    }

    protected internal override void Paint(Brush brush)
    {
        if (picture is null)
            return;
        var area = Rect.Area;
        brush.Quad(area.Min, area.Max, new PagePlace(0, 0, 1, 1, 0, picture.Texture), Color, Below ?? Color);
    }
}
