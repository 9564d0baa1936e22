using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A curved road through several places: bright up to <see cref="Reached"/>, a row of dots behind that.</summary>
public sealed class RoadLine : Graphic
{
    public RoadLine() => TakesPresses = false;

    /// <summary>The children that the road leads through. Other children only lie on it.</summary>
    public Node[] places = [];

    /// <summary>The number of the place up to which the road is bright, counted from 0; below 0 nothing is.</summary>
    [field: Copied]
    public float Reached
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    } = -1;

    protected override void Paint(Brush brush)
    {
        for (int i = 0; i + 1 < places.Length; i++)
        for (int step = 0; step < Steps; step++)
        {
            float from = (float)step / Steps;
            if (i + from < Reached)
                brush.Line(At(i, from), At(i, from + 1f / Steps), LitWidth, Color);
            else if (step % 2 == 0)
                brush.Line(At(i, from), At(i, from + DotShare / Steps), DotWidth, Faint);
        }
    }

    // The straight pieces from one place to the next. Before the player has come there, every second one is a dot.
    const int Steps = 24;
    const float LitWidth = 3,
        DotWidth = 2.5f;

    // The share of its piece that a dot takes.
    const float DotShare = 0.4f;
    static readonly Color Faint = Color.White.WithAlpha(0.4f);

    /// <summary>A point between a place and the next, on a Catmull-Rom curve.</summary>
    /// <param name="t">The share of the way between them, 0 to 1.</param>
    Vector2 At(int place, float t)
    {
        Vector2 start = Of(place),
            end = Of(place + 1),
            startTangent = (end - Of(place - 1)) / 2,
            endTangent = (Of(place + 2) - start) / 2;
        float blend = t * t * (3 - 2 * t);
        return start * (1 - blend) + end * blend + t * (1 - t) * ((1 - t) * startTangent - t * endTangent);
    }

    /// <summary>A place of the road. Before the first one and behind the last one these stand in for others.</summary>
    Vector2 Of(int place)
    {
        var at = places[Math.Clamp(place, 0, places.Length - 1)].LocalPosition;
        return new Vector2(at.X, at.Y);
    }
}
