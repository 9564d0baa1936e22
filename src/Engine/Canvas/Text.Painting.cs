using System.Numerics;

namespace Vimra.Engine;

// How the letters of a text are painted.
public sealed partial class Text
{
    // How far the line's foot stands below its middle, as a share of the size.
    const float Foot = 0.364f;

    // Letters of this size in pixels, or larger, stand on whole pixels.
    const int Coarse = 40;

    // The least size in pixels in which letters are made. Smaller ones are shrunk.
    const int SmallestMade = 4;

    // The greatest size in pixels in which letters are made. Larger ones are stretched.
    const int LargestMade = 400;

    // Letters in motion are made only in sizes that are multiples of this many pixels.
    const int MovingStep = 4;

    // How far the top of a slanted letter leans to the right, as a share of its height.
    const float Slant = 0.2f;

    protected internal override void Paint(Brush brush)
    {
        if (Letters.Length == 0 && selection is null)
            return;
        var area = Rect.Area;
        LayOut(new Vector2(area.Width, area.Height));
        if (selection is not null)
        {
            PaintSelection(brush, area, selection);
            return;
        }
        if (!brush.Sees(Reach(area)))
            return;
        if (outline > 0)
            PaintLetters(brush, area, only: outlineColor, edge: (int)MathF.Round(outline / 2 * brush.Pixels));
        PaintLetters(brush, area, only: null, edge: 0);
    }

    /// <summary>The area that the letters can touch, also outside the box.</summary>
    Area Reach(Area area)
    {
        float wide = size + MathF.Max(0, layout.Width - area.Width),
            high = size + MathF.Max(0, LineHeight * fitScale * layout.Lines.Count - area.Height);
        return new Area(area.X - wide, area.Y - high, area.Width + wide * 2, area.Height + high * 2);
    }

    /// <summary>The left end of a line, at half of its height.</summary>
    Vector2 LineStart(Area area, int line)
    {
        float step = LineHeight * fitScale,
            whole = step * layout.Lines.Count,
            free = area.Width - layout.Lines[line];
        float top = AlignY switch
        {
            AlignY.Top => area.Top,
            AlignY.Middle => area.Middle.Y + whole / 2,
            _ => area.Y + whole,
        };
        float start = AlignX switch
        {
            AlignX.Left => area.X,
            AlignX.Middle => area.X + free / 2,
            _ => area.X + free,
        };
        return new Vector2(start, top - step * (line + 0.5f));
    }

    /// <param name="only">The colour of all letters; null if each has its own.</param>
    /// <param name="edge">The pixels by which the letters are made wider on each side, for an outline.</param>
    void PaintLetters(Brush brush, Area area, Color? only, int edge)
    {
        int left = Shown < 0 ? int.MaxValue : Shown,
            line = -1;
        Vector2 start = default;
        foreach (var it in layout.Glyphs)
        {
            if (left-- <= 0)
                return;
            if (it.Line != line)
            {
                line = it.Line;
                start = LineStart(area, line) - new Vector2(0, Foot * size * fitScale);
            }
            var color = only ?? it.Color ?? Color;
            if (only is not null || it.Color is not null)
                color = color.WithAlpha(color.A * Color.A);
            if (!PaintLetter(brush, it, start + new Vector2(it.X, 0), color, edge))
                return;
        }
    }

    /// <summary>Paints a letter; false if the atlas has begun anew.</summary>
    bool PaintLetter(Brush brush, in PlacedGlyph it, Vector2 pen, Color color, int edge)
    {
        float wanted = it.Size * it.Glyph.Shrink * brush.Pixels;
        // Letters are made for whole sizes. Scaled ones are mostly in motion, so every fourth size will do for them and is
        // stretched.
        int pixels = Math.Clamp((int)MathF.Round(wanted), SmallestMade, LargestMade),
            part = 0;
        bool isStretched = brush.IsScaled || pixels is SmallestMade or LargestMade;
        if (brush.IsScaled)
            pixels = Math.Clamp((pixels + MovingStep - 1) / MovingStep * MovingStep, 2 * MovingStep, LargestMade);
        else if (brush.IsStraight)
            pen = brush.Snap(pen, pixels < Coarse ? Glyphs.Parts : 1, out part);
        if (Glyphs.Get(it.Glyph.Face, it.Glyph.Id, pixels, edge, part) is not { } letter)
            return false;
        if (letter.IsEmpty)
            return true;
        float unit = 1 / brush.Pixels;
        if (isStretched)
            unit *= wanted / pixels;
        Vector2 min = pen + letter.Min * unit,
            max = pen + letter.Max * unit;
        if (it.Slants)
        {
            float lean = (max.Y - min.Y) * Slant;
            brush.Stretch(
                min,
                new(max.X, min.Y),
                max + new Vector2(lean, 0),
                new(min.X + lean, max.Y),
                letter.Place,
                color
            );
        }
        else
            brush.Quad(min, max, letter.Place, color, Below is { } low && edge == 0 ? low : color);
        return true;
    }
}
