using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A curved line from one place to the next, as high as its rectangle: thick and bright once the player has flown it, a row of
/// dots before.
/// </summary>
public sealed class WayLine : Graphic
{
    public WayLine() => TakesPresses = false;

    /// <summary>Whether the way has been flown.</summary>
    [field: Copied]
    public bool IsLit
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    } = true;

    /// <summary>Whether the line leads up to the left corner instead of the right one.</summary>
    [field: Copied]
    public bool IsLeft
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    protected override void Paint(Brush brush)
    {
        if (IsLit)
        {
            for (int i = 0; i < Steps; i++)
                brush.Line(At((float)i / Steps), At((i + 1f) / Steps), LitWidth, Color);
            return;
        }
        var half = new Vector2(0, DotWidth / 2);
        int dots = (int)(Rect.Size.Length() / DotStep);
        for (int i = 1; i < dots; i++)
        {
            var here = At((float)i / dots);
            brush.Line(here - half, here + half, DotWidth, Faint);
        }
    }

    const int Steps = 24;
    const float LitWidth = 3,
        DotWidth = 2.5f,
        DotStep = 11;
    static readonly Color Faint = Color.White.WithAlpha(0.3f);

    /// <summary>A point of the line, which leaves the lower place upwards and comes to the upper one from below.</summary>
    Vector2 At(float way)
    {
        var area = Rect.Area;
        float across = way * way * (3 - 2 * way),
            up = way * (1.5f - 1.5f * way + way * way);
        return new Vector2(area.X + area.Width * (IsLeft ? 1 - across : across), area.Y + area.Height * up);
    }
}
