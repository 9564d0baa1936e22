using System.Text;

namespace Vimra.Engine;

/// <summary>One placed character: from the left edge, and its line.</summary>
internal readonly record struct PlacedGlyph(FontGlyph Glyph, float X, float Size, int Line, Color? Color, bool Slants);

/// <summary>
/// Breaks a text into lines and places its characters, in canvas units. Lines break the same at every scale of the screen.
/// </summary>
internal sealed class TextLayout
{
    public readonly List<PlacedGlyph> Glyphs = [];

    /// <summary>The width of each line.</summary>
    public readonly List<float> Lines = [];

    public float Width { get; private set; }

    /// <param name="limit">The longest line, or infinity.</param>
    public void Set(
        string text,
        float size,
        FontWeight weight,
        bool hasMarks,
        float limit = float.PositiveInfinity,
        float spacing = 0,
        bool evenDigits = false,
        int mostLines = int.MaxValue
    )
    {
        Glyphs.Clear();
        Lines.Clear();
        x = 0;
        lineStart = 0;
        lastSpace = -1;
        if (hasMarks)
            text = Markup.Read(text, size, weight, spans);
        else
        {
            spans.Clear();
            spans.Add(new TextSpan(text.Length, size, weight, null, false));
        }
        int at = 0,
            span = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            while (span < spans.Count - 1 && at >= spans[span].End)
                span++;
            at += rune.Utf16SequenceLength;
            Add(rune, spans[span], limit, spacing, evenDigits);
        }
        EndLine();
        if (Lines.Count > mostLines)
            Cut(mostLines, limit, size, weight);
        Measure();
    }

    readonly List<TextSpan> spans = [];
    float x;
    int lineStart;
    int lastSpace;

    void Add(Rune rune, in TextSpan look, float limit, float spacing, bool evenDigits)
    {
        if (rune.Value == '\n')
        {
            EndLine();
            return;
        }
        if (rune.IsBmp && Markup.IsInvisible((char)rune.Value))
            return;
        var glyph = Fonts.Find(rune.Value, look.Weight);
        float advance = glyph.Advance * look.Size,
            inset = 0;
        if (evenDigits && rune.Value is >= '0' and <= '9')
        {
            // A running number stands still when each digit has the same room.
            float cell = DigitCell(look.Weight) * look.Size;
            inset = (cell - advance) / 2;
            advance = cell;
        }
        bool isSpace = rune.Value is ' ' or '\t' or 0x3000;
        if (x + advance > limit && !isSpace && Glyphs.Count > lineStart)
            Break(BreaksAnywhere(rune.Value));
        if (isSpace)
            lastSpace = Glyphs.Count;
        Glyphs.Add(new PlacedGlyph(glyph, x + inset, look.Size, Lines.Count, look.Color, look.Slants));
        x += advance + spacing;
    }

    static float DigitCell(FontWeight weight) =>
        weight <= FontWeight.Regular ? 0.63f
        : weight == FontWeight.Medium ? 0.65f
        : 0.67f;

    /// <summary>Chinese and Japanese have no spaces; Korean breaks at them.</summary>
    static bool BreaksAnywhere(int codepoint) => codepoint is >= 0x3040 and < 0xA000;

    /// <summary>Ends the line at its last space and takes what follows along; in mid-word only when there is none.</summary>
    void Break(bool here)
    {
        int at = here || lastSpace < lineStart ? Glyphs.Count : lastSpace + 1;
        float shift = at < Glyphs.Count ? Glyphs[at].X : x;
        int end = at;
        while (end > lineStart && end - 1 == lastSpace)
            end--;
        Lines.Add(end > lineStart ? Right(Glyphs[end - 1]) : 0);
        lineStart = at;
        lastSpace = -1;
        for (int i = at; i < Glyphs.Count; i++)
            Glyphs[i] = Glyphs[i] with { X = Glyphs[i].X - shift, Line = Lines.Count };
        x -= shift;
    }

    void EndLine()
    {
        Lines.Add(Glyphs.Count > lineStart ? Math.Max(x, 0) : 0);
        x = 0;
        lineStart = Glyphs.Count;
        lastSpace = -1;
    }

    static float Right(in PlacedGlyph it) => it.X + it.Glyph.Advance * it.Size;

    /// <summary>Ends the last line that has room with "…".</summary>
    public void Cut(int lines, float limit, float size, FontWeight weight)
    {
        var dots = Fonts.Find('…', weight);
        float room = limit - dots.Advance * size;
        int last = Glyphs.FindLastIndex(it => it.Line < lines);
        while (last >= 0 && Glyphs[last].Line == lines - 1 && Right(Glyphs[last]) > room)
            last--;
        Glyphs.RemoveRange(last + 1, Glyphs.Count - last - 1);
        float end = last >= 0 && Glyphs[last].Line == lines - 1 ? Right(Glyphs[last]) : 0;
        Glyphs.Add(new PlacedGlyph(dots, end, size, lines - 1, null, false));
        Lines.RemoveRange(lines, Lines.Count - lines);
        Lines[^1] = end + dots.Advance * size;
        Measure();
    }

    void Measure()
    {
        Width = 0;
        foreach (float width in Lines)
            Width = Math.Max(Width, width);
    }
}
