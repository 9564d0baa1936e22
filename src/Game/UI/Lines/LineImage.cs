using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A straight line between two places, such as the way from one stage to the next.</summary>
public sealed class LineImage : Graphic
{
    /// <summary>The start of the line, in the node's own coordinates.</summary>
    public Vector2 pointA;

    /// <summary>The end of the line, in the node's own coordinates.</summary>
    public Vector2 pointB;
    public float lineWidth = 1;

    /// <summary>The length by which the line goes on behind <see cref="pointB"/>.</summary>
    public float linePlus;

    public LineImage() => TakesPresses = false;

    /// <summary>Draws the line anew. Call it after a change of these fields.</summary>
    public void DrawLine() => Changed();

    protected override void Paint(Brush brush)
    {
        var way = pointB - pointA;
        if (way != Vector2.Zero)
            brush.Line(pointA, pointB + Vector2.Normalize(way) * linePlus, lineWidth, Color);
    }
}
