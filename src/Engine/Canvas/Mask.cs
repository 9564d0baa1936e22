using System.Numerics;

namespace Vimra.Engine;

/// <summary>Cuts everything below its node, presses too, at the node's rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>Whether the mask cuts. If not, all below it is seen and pressed as if there were none.</summary>
    [field: Copied]
    public bool Clips
    {
        get;
        set
        {
            field = value;
            Node.Watcher?.Changed(Node, TreeChange.Look);
        }
    } = true;

    /// <summary>The widths in which things fade at the left, top, right and bottom edge, in units of the node.</summary>
    [field: Copied]
    public Vector4 Soft
    {
        get;
        set
        {
            field = value;
            Node.Watcher?.Changed(Node, TreeChange.Look);
        }
    }

    /// <summary>The upright box around the mask, in the space that all canvases share.</summary>
    internal Area AreaOnCanvas => Canvas.AreaOf(Rect);

    /// <summary>The part within the soft edges, on the canvas.</summary>
    internal Area Inner
    {
        get
        {
            var all = AreaOnCanvas;
            var edge = Soft * (all.Width / MathF.Max(1, Rect.Width));
            return new(all.X + edge.X, all.Y + edge.W, all.Width - edge.X - edge.Z, all.Height - edge.Y - edge.W);
        }
    }

    /// <summary>Limits the brush to the mask, for all that is painted below the node.</summary>
    internal void Cut(Brush brush)
    {
        var all = AreaOnCanvas;
        brush.Clip = brush.Clip.Within(all);
        if (Soft != Vector4.Zero)
            brush.Edge = new SoftEdge(all, Inner);
    }
}

/// <summary>
/// Where things fade at the edge of a mask: fully seen in the inner area, and not at all outside the outer one.
/// </summary>
internal readonly record struct SoftEdge(Area Outer, Area Inner)
{
    /// <summary>Whether a rectangle reaches into the part where things fade.</summary>
    public bool Touches(Vector2 min, Vector2 max) =>
        Outer.Width > 0 && (min.X < Inner.X || min.Y < Inner.Y || max.X > Inner.Right || max.Y > Inner.Top);

    /// <summary>The opacity that the edge leaves to a place, 0 to 1.</summary>
    public float Alpha(Vector2 at) =>
        Outer.Width <= 0
            ? 1
            : Ramp(at.X - Outer.X, Inner.X - Outer.X)
                * Ramp(Outer.Right - at.X, Outer.Right - Inner.Right)
                * Ramp(at.Y - Outer.Y, Inner.Y - Outer.Y)
                * Ramp(Outer.Top - at.Y, Outer.Top - Inner.Top);

    static float Ramp(float way, float width) => width <= 0 ? 1 : Math.Clamp(way / width, 0, 1);
}
