using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A straight line between two places, such as the way from one stage to the next.</summary>
public sealed class LineImage : Graphic
{
    // Places on it.
    public Vector2 pointA;
    public Vector2 pointB;
    public float lineWidth = 1;

    /// <summary>So much further than to the second place.</summary>
    public float linePlus;

    public LineImage() => TakesPresses = false;

    /// <summary>Shows a change of these.</summary>
    public void DrawLine() => Changed();

    protected override void Paint(Brush brush)
    {
        var way = pointB - pointA;
        if (way != Vector2.Zero)
            brush.Line(pointA, pointB + Vector2.Normalize(way) * linePlus, lineWidth, Color);
    }
}
