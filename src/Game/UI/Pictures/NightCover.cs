using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Darkens its rectangle except for some windows, so that a guide is about one thing.</summary>
public sealed class NightCover : Graphic
{
    /// <summary>The areas that stay bright while they are shown. They lie anywhere on the same canvas.</summary>
    public Rect[] windows = [];

    public NightCover() => TakesPresses = false;

    protected override void Paint(Brush brush)
    {
        var all = Rect.Area;
        var toOwn = all.Middle - Canvas.AreaOf(Rect).Middle;
        Span<Area> open = stackalloc Area[windows.Length];
        int count = 0;
        foreach (var window in windows)
            if (window.Node.IsShown)
            {
                var area = Canvas.AreaOf(window);
                open[count++] = (area with { X = area.X + toOwn.X, Y = area.Y + toOwn.Y }).Within(all);
            }
        open = open[..count];
        open.Sort(static (a, b) => a.X.CompareTo(b.X));

        // Painted in strips from one edge of a window to the next, each with its gaps.
        Span<float> edges = stackalloc float[2 * count + 2];
        edges[0] = all.Y;
        edges[1] = all.Top;
        for (int i = 0; i < count; i++)
            (edges[2 * i + 2], edges[2 * i + 3]) = (open[i].Y, open[i].Top);
        edges.Sort();
        for (int i = 1; i < edges.Length; i++)
            if (edges[i] > edges[i - 1])
                PaintStrip(brush, all, open, edges[i - 1], edges[i]);
    }

    void PaintStrip(Brush brush, Area all, ReadOnlySpan<Area> open, float foot, float top)
    {
        float x = all.X;
        foreach (var window in open)
        {
            if (window.Y > foot || window.Top < top)
                continue;
            if (window.X > x)
                brush.Fill(new(x, foot, window.X - x, top - foot), Color);
            x = MathF.Max(x, window.Right);
        }
        if (all.Right > x)
            brush.Fill(new(x, foot, all.Right - x, top - foot), Color);
    }
}
