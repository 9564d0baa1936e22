using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A town on a horizon: a light for each member of a guild, and a dark window for each free place.</summary>
public sealed class HorizonLights : Graphic
{
    public HorizonLights() => TakesPresses = false;

    /// <summary>The number of members.</summary>
    [field: Copied]
    public int Lit
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    /// <summary>The highest number of members.</summary>
    [field: Copied]
    public int Room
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
        for (int i = 0; i < Steps; i++)
            brush.Line(At((float)i / Steps), At((i + 1f) / Steps), LineWidth, Color.WithAlpha(Color.A * 0.5f));
        // A larger guild has all windows, of which the same share is lit.
        int windows = Math.Clamp(Room, 0, Most),
            lit = Room > Most ? (int)MathF.Ceiling((float)Most * Lit / Room) : Lit;
        for (int i = 0; i < windows; i++)
        {
            var at = At((i + 0.5f) / windows) + new Vector2(0, Height);
            if (i < lit)
            {
                Spot(brush, at, GlowRadius, Color.WithAlpha(Color.A * 0.26f));
                Spot(brush, at, LitRadius, Warm.WithAlpha(Color.A));
            }
            else
                Spot(brush, at, DarkRadius, Color.White.WithAlpha(Color.A * 0.24f));
        }
    }

    const int Steps = 24;
    const float LineWidth = 1.5f;

    // The height of the windows above the horizon, and their radii.
    const float Height = 6;
    const float GlowRadius = 10;
    const float LitRadius = 3.6f;
    const float DarkRadius = 2;

    // The most windows. More couldn't be told apart.
    const int Most = 30;
    const int Corners = 16;
    static readonly Color Warm = new(1, 0.95f, 0.9f);

    /// <summary>A point of the horizon, which is a bow as high as the rectangle.</summary>
    Vector2 At(float share)
    {
        var area = Rect.Area;
        float far = 2 * share - 1;
        return new(area.X + area.Width * share, area.Y + area.Height * (1 - far * far));
    }

    static void Spot(Brush brush, Vector2 at, float radius, Color color)
    {
        Span<Vector2> corners = stackalloc Vector2[Corners];
        for (int i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Corners);
            corners[i] = at + new Vector2(sin, cos) * radius;
        }
        brush.Shape(corners, at, color, color);
    }
}
