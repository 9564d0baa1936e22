using System.Numerics;

namespace Vimra.Engine;

/// <summary>The cursor in a text that is being typed into, and the other end of the selection.</summary>
internal sealed class TextSelection
{
    public int Cursor;
    public int Anchor;
    public bool ShowsCursor;

    /// <summary>The number of letters before the cursor that an input method hasn't finished.</summary>
    public int Unfinished;

    /// <summary>How far a long line is moved to the left, so that the cursor stays in sight.</summary>
    public float Shift;
}

// A text that is being typed: it stays in its box and keeps the cursor in sight.
public sealed partial class Text
{
    /// <summary>The cursor and the selection; null if the text isn't being typed into.</summary>
    internal TextSelection? Selection
    {
        get => selection;
        set
        {
            selection = value;
            Renew();
        }
    }

    /// <summary>The number of characters before a place in the space of the node.</summary>
    internal int LettersBefore(Vector2 local)
    {
        var area = Rect.Area;
        LayOut(new Vector2(area.Width, area.Height));
        float top = LineStart(area, 0).Y + LineHeight / 2;
        int line = Math.Clamp((int)((top - local.Y) / LineHeight), 0, layout.Lines.Count - 1);
        return layout.CharactersBefore(line, local.X - StartOf(area, line));
    }

    /// <summary>The place of the cursor before a character, in the space of the node.</summary>
    internal Area PlaceOf(int character)
    {
        var area = Rect.Area;
        LayOut(new Vector2(area.Width, area.Height));
        var (line, x) = layout.PlaceOf(character);
        return Bar(area, line, x, x + CursorWidth);
    }

    /// <summary>Call it when the cursor or the selection has changed.</summary>
    internal void Repaint() => Changed();

    const float CursorWidth = 2;
    const float LineWidth = 1.5f;
    const float SelectionAlpha = 0.35f;

    TextSelection? selection;

    /// <summary>The left end of a line, moved so that the cursor stays in sight.</summary>
    float StartOf(Area area, int line)
    {
        // A line that is longer than the box runs from its left edge, wherever it would stand otherwise.
        float start = layout.Lines[line] > area.Width ? area.X : LineStart(area, line).X;
        return start - (selection?.Shift ?? 0);
    }

    void PaintSelection(Brush brush, Area area, TextSelection it)
    {
        var (line, x) = layout.PlaceOf(it.Cursor);
        KeepInSight(it, x, layout.Lines[line], area.Width);
        var clip = brush.Clip;
        Vector2 a = brush.Place(area.Min - new Vector2(CursorWidth, 0)),
            b = brush.Place(area.Max + new Vector2(CursorWidth, 0)),
            min = Vector2.Min(a, b),
            size = Vector2.Abs(b - a);
        brush.Clip = clip.Within(new Area(min.X, min.Y, size.X, size.Y));
        if (it.Anchor != it.Cursor)
            PaintParts(brush, area, it.Anchor, it.Cursor, Color.Accent.WithAlpha(SelectionAlpha));
        if (it.Unfinished > 0)
            PaintParts(brush, area, it.Cursor - it.Unfinished, it.Cursor, Color, LineWidth);
        var moved = area with { X = area.X + StartOf(area, line) - LineStart(area, line).X };
        PaintLetters(brush, moved, only: null, edge: 0);
        if (it.ShowsCursor)
            brush.Fill(Bar(area, line, x, x + CursorWidth), Color);
        brush.Clip = clip;
    }

    void KeepInSight(TextSelection it, float x, float length, float width)
    {
        if (Wraps || length <= width)
            it.Shift = 0;
        else
            it.Shift = Math.Clamp(Math.Clamp(it.Shift, x - width, x), 0, length - width);
    }

    /// <summary>Fills the text between two characters, or draws a line of that height below it.</summary>
    void PaintParts(Brush brush, Area area, int one, int other, Color color, float height = float.MaxValue)
    {
        var (firstLine, from) = layout.PlaceOf(Math.Min(one, other));
        var (lastLine, to) = layout.PlaceOf(Math.Max(one, other));
        for (int line = firstLine; line <= lastLine; line++)
        {
            var bar = Bar(area, line, line == firstLine ? from : 0, line == lastLine ? to : layout.Lines[line]);
            brush.Fill(bar with { Height = MathF.Min(bar.Height, height) }, color);
        }
    }

    /// <summary>A part of a line, as high as its letters.</summary>
    Area Bar(Area area, int line, float from, float to)
    {
        float high = size * 1.2f,
            start = StartOf(area, line);
        return new Area(start + from, LineStart(area, line).Y - high / 2, to - from, high);
    }
}
