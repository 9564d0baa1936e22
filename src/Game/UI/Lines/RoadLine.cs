using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A soft way through all that stands on it: lit as far as one has come, a row of dots further on.</summary>
public sealed class RoadLine : Graphic
{
    public RoadLine() => TakesPresses = false;

    /// <summary>The children through which it leads; the others only lie on it.</summary>
    public Node[] places = [];

    /// <summary>It is lit up to the place of this number, counted from 0; below 0 nothing is.</summary>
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

    /// <summary>Between a place and the next, in a curve that has no corner at either.</summary>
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
