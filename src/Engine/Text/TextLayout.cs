using System.Text;

namespace Vimra.Engine;

/// <summary>One placed character.</summary>
/// <param name="X">The distance from the left edge.</param>
/// <param name="After">The length of the text up to the end of the character; <see cref="TextLayout.CutOff"/> for the "…" of a
/// cut text.</param>
internal readonly record struct PlacedGlyph(
    FontGlyph Glyph,
    float X,
    float Size,
    int Line,
    int After,
    Color? Color,
    bool Slants
)
{
    public float Right => X + Glyph.Advance * Size;
}

/// <summary>
/// Breaks a text into lines and places its characters, in canvas units. Lines break the same at every scale of the screen.
/// </summary>
internal sealed class TextLayout
{
    public readonly List<PlacedGlyph> Glyphs = [];

    /// <summary>The width of each line.</summary>
    public readonly List<float> Lines = [];

    public float Width { get; private set; }

    /// <summary>Whether the text has letters of the system's fonts, whose lines stand further apart.</summary>
    public bool IsTall { get; private set; }

    /// <summary>Whether the text is a single word or number, with no place where a line may break.</summary>
    public bool IsOneWord => now.NextStart == 0 && Lines.Count == 1;

    /// <summary>Whether a line has ended in the middle of a phrase, and maybe of a word.</summary>
    public bool PartsPhrases => now.PartsPhrases;

    /// <summary>Whether the text did not fit and ends with "…".</summary>
    public bool IsCut => Glyphs.Count > 0 && Glyphs[^1].After == CutOff;

    /// <summary>Marks the "…" of a cut text, which stands for all the rest.</summary>
    public const int CutOff = int.MaxValue;

    /// <summary>The state while a text is filled in, character by character. Each filling begins with a new one.</summary>
    struct Filling()
    {
        /// <summary>Where the next character is placed.</summary>
        public float X;

        /// <summary>The index in <see cref="Glyphs"/> of the first character of this line.</summary>
        public int LineStart;

        /// <summary>The index in <see cref="Glyphs"/> of the last space in this line; -1 for none.</summary>
        public int LastSpace = -1;

        /// <summary>The index in <see cref="Glyphs"/> of the latest character that may begin a line.</summary>
        public int NextStart;

        /// <summary>
        /// The index in <see cref="Glyphs"/> of the latest character that begins a phrase, and should rather begin a line.
        /// </summary>
        public int NextPhrase;

        /// <summary>Whether a line has ended in the middle of a phrase.</summary>
        public bool PartsPhrases;

        /// <summary>The first line since the text's own last break.</summary>
        public int Paragraph;

        /// <summary>The character that was placed last.</summary>
        public int Previous;

        /// <summary>The length of the text up to the end of the present character.</summary>
        public int TextLength;
    }

    /// <summary>Lays out a text, in place of the one before.</summary>
    /// <param name="limit">The longest line, or infinity.</param>
    /// <param name="spacing">Additional room between the letters.</param>
    /// <param name="evenDigits">Whether all digits take the same room, so that a running number stands still.</param>
    /// <param name="mostLines">Longer texts are cut off.</param>
    public void Set(
        ReadOnlySpan<char> text,
        float size,
        FontWeight weight,
        bool hasMarks,
        float limit = float.PositiveInfinity,
        float spacing = 0,
        bool evenDigits = false,
        int mostLines = int.MaxValue
    )
    {
        if (hasMarks)
            text = Markup.Read(text, size, weight, spans);
        else
        {
            spans.Clear();
            spans.Add(new TextSpan(text.Length, size, weight, null, false));
        }
        this.spacing = spacing;
        this.evenDigits = evenDigits;
        Fill(text, limit);
        if (Lines.Count > mostLines)
            Cut(mostLines, limit, size, weight);
        else if (Lines.Count > 1)
            Refine(text, limit);
        Measure();
    }

    /// <summary>The place of a cursor with this many characters before it.</summary>
    public (int Line, float X) PlaceOf(int before)
    {
        int line = Lines.Count - 1;
        while (line > 0 && starts[line] > before)
            line--;
        float edge = 0;
        foreach (var it in Glyphs)
            if (it.Line == line && it.After <= before)
                edge = it.Right;
        return (line, edge);
    }

    /// <summary>The number of characters before a place on a line.</summary>
    public int CharactersBefore(int line, float x)
    {
        line = Math.Clamp(line, 0, Lines.Count - 1);
        int found = starts[line];
        foreach (var it in Glyphs)
            if (it.Line == line && it.X + it.Glyph.Advance * it.Size / 2 < x)
                found = it.After;
        return found;
    }

    void Fill(ReadOnlySpan<char> text, float limit)
    {
        Glyphs.Clear();
        Lines.Clear();
        starts.Clear();
        starts.Add(0);
        now = new Filling();
        IsTall = false;
        int span = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            while (span < spans.Count - 1 && now.TextLength >= spans[span].End)
                span++;
            now.TextLength += rune.Utf16SequenceLength;
            Add(rune, spans[span], limit);
        }
        EndLine();
    }

    /// <summary>
    /// Lays the text out again, so that phrases stay together and no short word stands alone on the last line. If that takes a
    /// further line, all stays as it was.
    /// </summary>
    void Refine(ReadOnlySpan<char> text, float limit)
    {
        int lines = Lines.Count;
        bool endsAlone = lines - now.Paragraph > 1 && Lines[^1] < limit * ShortLine;
        if (!endsAlone && !now.PartsPhrases)
            return;
        keepsPhrases = true;
        foreach (var (share, isStrict) in endsAlone ? balanced : whole)
        {
            Fill(text, limit * share);
            if (Lines.Count <= lines && !(isStrict && now.PartsPhrases))
                break;
        }
        keepsPhrases = false;
        if (Lines.Count > lines)
            Fill(text, limit);
    }

    // A last line that takes less than this share of the room looks left alone.
    const float ShortLine = 0.2f;

    // A line that takes this share of the room may end early, so that the next phrase stays whole.
    const float LongEnough = 0.4f;

    // Ways to lay a text out again, the best first: a share of the room, and whether it has to keep all phrases together.
    static readonly (float Share, bool IsStrict)[] balanced = [(0.8f, true), (1, true), (0.8f, false), (1, false)];
    static readonly (float Share, bool IsStrict)[] whole = [(1, false)];

    readonly List<TextSpan> spans = [];

    // The number of characters before each line.
    readonly List<int> starts = [];

    // How far the text has been filled in.
    Filling now = new();

    // Whether lines end early for the sake of phrases.
    bool keepsPhrases;

    float spacing;
    bool evenDigits;

    void Add(Rune rune, in TextSpan look, float limit)
    {
        if (rune.Value == '\n')
        {
            EndLine();
            starts.Add(now.TextLength);
            now.Paragraph = Lines.Count;
            return;
        }
        if (rune.IsBmp && Markup.IsInvisible((char)rune.Value))
            return;
        var glyph = Fonts.Find(rune.Value, look.Weight);
        IsTall |= glyph.Shrink < 1;
        float advance = glyph.Advance * look.Size,
            inset = 0;
        if (Glyphs.Count > now.LineStart && !evenDigits)
            now.X += Fonts.Between(Glyphs[^1].Glyph, glyph) * look.Size;
        if (evenDigits && rune.Value is >= '0' and <= '9')
        {
            float cell = DigitCell(look.Weight) * look.Size;
            inset = (cell - advance) / 2;
            advance = cell;
        }
        bool isSpace = LineBreaks.IsSpace(rune.Value);
        if (!isSpace && LineBreaks.MayPart(now.Previous, rune.Value))
        {
            now.NextStart = Glyphs.Count;
            if (LineBreaks.BeginsPhrase(now.Previous, rune.Value))
                now.NextPhrase = now.NextStart;
        }
        if (now.X + advance - limit > RoundingSlack && !isSpace && Glyphs.Count > now.LineStart)
            Break(limit);
        if (isSpace)
            now.LastSpace = Glyphs.Count;
        now.Previous = rune.Value;
        Glyphs.Add(
            new PlacedGlyph(glyph, now.X + inset, look.Size, Lines.Count, now.TextLength, look.Color, look.Slants)
        );
        now.X += advance + spacing;
    }

    // A text with exactly the room that it needs must not break because of rounding.
    const float RoundingSlack = 0.01f;

    /// <summary>The room for each digit, as a share of the size. Bold ones are wider.</summary>
    static float DigitCell(FontWeight weight) =>
        weight <= FontWeight.Regular ? 0.63f
        : weight == FontWeight.Medium ? 0.65f
        : 0.67f;

    /// <summary>
    /// Ends the line at the last place where it may break, and takes the rest to the next one. Breaks within a word only if there
    /// is no such place.
    /// </summary>
    void Break(float limit)
    {
        int next = now.NextStart > now.LineStart ? now.NextStart : Glyphs.Count;
        if (keepsPhrases && now.NextPhrase > now.LineStart && StartOf(now.NextPhrase) > limit * LongEnough)
            next = now.NextPhrase;
        now.PartsPhrases |= next != now.NextPhrase;
        float shift = StartOf(next);
        int end = next;
        while (end > now.LineStart && end - 1 == now.LastSpace)
            end--;
        Lines.Add(end > now.LineStart ? Glyphs[end - 1].Right : 0);
        starts.Add(Glyphs[next - 1].After);
        now.LineStart = next;
        now.LastSpace = -1;
        for (int i = next; i < Glyphs.Count; i++)
            Glyphs[i] = Glyphs[i] with { X = Glyphs[i].X - shift, Line = Lines.Count };
        now.X -= shift;
    }

    float StartOf(int glyph) => glyph < Glyphs.Count ? Glyphs[glyph].X : now.X;

    void EndLine()
    {
        Lines.Add(Glyphs.Count > now.LineStart ? Math.Max(now.X, 0) : 0);
        now.X = 0;
        now.LineStart = Glyphs.Count;
        now.LastSpace = -1;
    }

    /// <summary>Keeps this many lines and ends the last one with "…".</summary>
    public void Cut(int lines, float limit, float size, FontWeight weight)
    {
        var dots = Fonts.Find('…', weight);
        float room = limit - dots.Advance * size;
        int last = Glyphs.Count - 1;
        while (last >= 0 && (Glyphs[last].Line >= lines || Glyphs[last].Line == lines - 1 && Glyphs[last].Right > room))
            last--;
        bool isEmpty = last < 0 || Glyphs[last].Line < lines - 1;
        float end = isEmpty ? 0 : Glyphs[last].Right;
        Glyphs.RemoveRange(last + 1, Glyphs.Count - last - 1);
        Glyphs.Add(new PlacedGlyph(dots, end, size, lines - 1, CutOff, Color: null, Slants: false));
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
