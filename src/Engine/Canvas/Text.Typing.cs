using System.Numerics;

namespace Vimra.Engine;

/// <summary>The cursor in a text that is being typed into, and the other end of the selection.</summary>
internal sealed class Typing
{
    public int Cursor;
    public int Anchor;
    public bool ShowsCursor;

    /// <summary>How far a long line is moved to the left, so that the cursor stays in sight.</summary>
    public float Shift;
}

// A text that is being typed: it stays in its box and keeps the cursor in sight.
public sealed partial class Text
{
    /// <summary>The cursor and the selection; null if the text isn't being typed into.</summary>
    internal Typing? Typing
    {
        get => typing;
        set
        {
            typing = value;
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
        return layout.Find(line, local.X - StartOf(area, line));
    }

    /// <summary>Call it when the cursor or the selection has changed.</summary>
    internal void Repaint() => Changed();

    const float CursorWidth = 2;
    const float SelectionAlpha = 0.35f;

    Typing? typing;

    float StartOf(Area area, int line)
    {
        // A line that is longer than the box runs from its left edge, wherever it would stand otherwise.
        float start = layout.Lines[line] > area.Width ? area.X : LineStart(area, line).X;
        return start - (typing?.Shift ?? 0);
    }

    void PaintTyping(Brush brush, Area area, Typing it)
    {
        var (line, x) = layout.Find(it.Cursor);
        KeepInSight(it, x, layout.Lines[line], area.Width);
        var clip = brush.Clip;
        Vector2 a = brush.Place(area.Min - new Vector2(CursorWidth, 0)),
            b = brush.Place(area.Max + new Vector2(CursorWidth, 0)),
            min = Vector2.Min(a, b),
            size = Vector2.Abs(b - a);
        brush.Clip = clip.Within(new Area(min.X, min.Y, size.X, size.Y));
        if (it.Anchor != it.Cursor)
            PaintSelection(brush, area, it);
        var moved = area with { X = area.X + StartOf(area, line) - LineStart(area, line).X };
        PaintLetters(brush, moved, null, 0);
        if (it.ShowsCursor)
            brush.Fill(Bar(area, line, x, x + CursorWidth), Color);
        brush.Clip = clip;
    }

    void KeepInSight(Typing it, float x, float length, float width)
    {
        if (Wraps || length <= width)
            it.Shift = 0;
        else
            it.Shift = Math.Clamp(Math.Clamp(it.Shift, x - width, x), 0, length - width);
    }

    void PaintSelection(Brush brush, Area area, Typing it)
    {
        var (firstLine, from) = layout.Find(Math.Min(it.Anchor, it.Cursor));
        var (lastLine, to) = layout.Find(Math.Max(it.Anchor, it.Cursor));
        for (int line = firstLine; line <= lastLine; line++)
            brush.Fill(
                Bar(area, line, line == firstLine ? from : 0, line == lastLine ? to : layout.Lines[line]),
                Color.Accent.WithAlpha(SelectionAlpha)
            );
    }

    /// <summary>A part of a line, as high as its letters.</summary>
    Area Bar(Area area, int line, float from, float to)
    {
        float high = size * 1.2f,
            start = StartOf(area, line);
        return new Area(start + from, LineStart(area, line).Y - high / 2, to - from, high);
    }
}
