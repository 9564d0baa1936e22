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
                brush.Line(At(i, from), At(i, from + 0.4f / Steps), DotWidth, Faint);
        }
    }

    const int Steps = 24;
    const float LitWidth = 3,
        DotWidth = 2.5f;
    static readonly Color Faint = Color.White.WithAlpha(0.4f);

    /// <summary>A point between a place and the next, on a Catmull-Rom curve.</summary>
    Vector2 At(int place, float share)
    {
        Vector2 from = Of(place),
            to = Of(place + 1),
            leaves = (to - Of(place - 1)) / 2,
            comes = (Of(place + 2) - from) / 2;
        float near = share * share * (3 - 2 * share),
            left = 1 - share;
        return from * (1 - near) + to * near + share * left * (left * leaves - share * comes);
    }

    Vector2 Of(int place)
    {
        var at = places[Math.Clamp(place, 0, places.Length - 1)].LocalPosition;
        return new Vector2(at.X, at.Y);
    }
}
