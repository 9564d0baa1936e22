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
