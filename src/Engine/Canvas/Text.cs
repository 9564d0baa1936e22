using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vimra.Engine;

public enum AlignX
{
    Left,
    Middle,
    Right,
}

public enum AlignY
{
    Top,
    Middle,
    Bottom,
}

/// <summary>What a text does when its box is too small for it.</summary>
public enum TooLong
{
    /// <summary>Shrinks a little, then takes a second line where there is room, then ends with "…".</summary>
    Fits,

    /// <summary>Goes on in further lines, as many as the box has room for.</summary>
    Wraps,

    /// <summary>Goes on in further lines, also out of the box: for what grows with its text.</summary>
    Grows,

    /// <summary>Shrinks down to its least size, then ends with "…".</summary>
    Shrinks,

    /// <summary>Stands out of the box.</summary>
    Spills,
}

/// <summary>A text on a canvas. Its preferred width and height are right as soon as the text is set, also while hidden.</summary>
public sealed partial class Text : Graphic
{
    /// <summary>Turns the key of a stored text into the text, in the player's language.</summary>
    public static Func<string, string> Strings { get; set; } = static key => key;

    /// <summary>Two small letters, such as "ja". Korean, Japanese and Chinese write some characters each in its own way.</summary>
    public static string Language
    {
        get => Fonts.Language;
        set => Fonts.Language = value;
    }

    /// <summary>The game or this machine has a font with all these letters.</summary>
    public static bool CanShow(string text) =>
        text.EnumerateRunes().All(static it => Fonts.Find(it.Value, FontWeight.Regular).Id != 0);

    public Text() => TakesPresses = false;

    [Written("text")]
    public string Value
    {
        get => value ??= new string(written, 0, writtenLength);
        set
        {
            if (value is not null && this.value == value)
                return;
            this.value = Hangul.Join(value ?? "");
            Renew();
        }
    }

    /// <summary>The same as setting <see cref="Value"/>, but leaves no garbage: for times and numbers that run.</summary>
    public void Write(ref DefaultInterpolatedStringHandler text)
    {
        Write(text.Text);
        text.Clear();
    }

    /// <param name="format">Such as "#,0".</param>
    public void Write(long number, ReadOnlySpan<char> format = default)
    {
        Span<char> digits = stackalloc char[32];
        number.TryFormat(digits, out int length, format);
        Write(digits[..length]);
    }

    /// <summary>The key of a stored text.</summary>
    public string String
    {
        get => key;
        set
        {
            key = value;
            Value = Strings(value);
        }
    }

    /// <summary>The name of its style. Brings size, weight, colour and outline.</summary>
    public string Style
    {
        get => style.Name;
        set => Wear(TextStyle.Find(value) ?? throw new FormatException($"There is no text style \"{value}\"."));
    }

    public float FontSize
    {
        get => size;
        set => Lay(ref size, value);
    }

    public FontWeight Weight
    {
        get => weight;
        set => Lay(ref weight, value);
    }

    [field: Copied]
    public AlignX AlignX
    {
        get;
        set => Lay(ref field, value);
    }

    [field: Copied]
    public AlignY AlignY
    {
        get;
        set => Lay(ref field, value);
    } = AlignY.Middle;

    [field: Copied]
    public TooLong TooLong
    {
        get;
        set => Lay(ref field, value);
    }

    /// <summary>For <see cref="TooLong.Shrinks"/>.</summary>
    [field: Copied]
    public float LeastSize
    {
        get;
        set => Lay(ref field, value);
    } = 15;

    /// <summary>From line to line, as a share of the size.</summary>
    public float LineStep
    {
        get => lineStep;
        set => Lay(ref lineStep, value);
    }

    /// <summary>Room between the letters, in canvas units.</summary>
    [field: Copied]
    public float Spacing
    {
        get;
        set => Lay(ref field, value);
    }

    /// <summary>The width of the line around the letters.</summary>
    public float Outline
    {
        get => outline;
        set => Lay(ref outline, value);
    }

    public Color OutlineColor
    {
        get => outlineColor;
        set => Set(ref outlineColor, value);
    }

    /// <summary>Reads marks such as &lt;color=#RRGGBB&gt;. Off, because names and messages are other people's text.</summary>
    [field: Copied]
    public bool HasMarks
    {
        get;
        set => Lay(ref field, value);
    }

    /// <summary>Each digit takes the same room, so that a running number does not tremble.</summary>
    [field: Copied]
    public bool HasEvenDigits
    {
        get;
        set => Lay(ref field, value);
    }

    /// <summary>The width of the whole text in one go, without any limit.</summary>
    public float PreferredWidth
    {
        get
        {
            if (preferredWidth < 0)
            {
                measure.Set(Letters, size, weight, HasMarks, spacing: Spacing, evenDigits: HasEvenDigits);
                preferredWidth = measure.Width;
            }
            return preferredWidth;
        }
    }

    /// <summary>How many letters there are to show, without marks.</summary>
    public int LetterCount
    {
        get
        {
            measure.Set(Letters, size, weight, HasMarks);
            return measure.Glyphs.Count;
        }
    }

    /// <summary>The height of all lines in the present width.</summary>
    public float PreferredHeight => HeightIn(Rect.Width);

    /// <summary>The height of all lines in another width.</summary>
    public float HeightIn(float width)
    {
        if (preferredIn != width)
        {
            measure.Set(
                Letters,
                size,
                weight,
                HasMarks,
                Wraps ? width : float.PositiveInfinity,
                Spacing,
                HasEvenDigits
            );
            preferredHeight = measure.Lines.Count * Step(measure);
            preferredIn = width;
        }
        return preferredHeight;
    }

    /// <summary>How many letters the layout shows, for texts that are typed; -1 for all.</summary>
    [field: Copied]
    public int Shown
    {
        get;
        set => Lay(ref field, value);
    } = -1;

    // Korean and Japanese lines stand further apart.
    const float TallStep = 1.5f / 1.4f;

    // How far the line's foot stands below its middle, as a share of the size.
    const float Foot = 0.364f;

    // From this size on, in pixels, a letter may stand half a pixel wrong.
    const int Coarse = 40;

    // A text that is a little too long may be this much smaller.
    const float Squeeze = 0.85f;

    static readonly TextLayout measure = new();

    // None while the text stands in "written" only.
    [Copied]
    string? value = "";

    // With room for a number, so that the first one leaves no garbage either.
    [Copied]
    char[] written = new char[16];

    [Copied]
    int writtenLength;

    [Copied]
    string key = "";

    [Copied]
    TextStyle style = TextStyle.Default;

    [Copied]
    float size = TextStyle.Default.Size;

    [Copied]
    FontWeight weight = FontWeight.Regular;

    [Copied]
    float lineStep = TextStyle.Default.LineStep;

    [Copied]
    float outline;

    [Copied]
    Color outlineColor = Color.Black;

    float preferredWidth = -1;
    float preferredHeight;
    float preferredIn = float.NaN;
    internal readonly TextLayout layout = new();
    Vector2 laidOutIn = new(float.NaN);

    /// <summary>How much smaller than its size the text stands now.</summary>
    internal float shrunk = 1;
    float closer = 1;

    ReadOnlySpan<char> Letters => value is null ? written.AsSpan(0, writtenLength) : value;

    bool Wraps => TooLong is TooLong.Wraps or TooLong.Grows;

    void Write(ReadOnlySpan<char> now)
    {
        if (now.SequenceEqual(Letters))
            return;
        if (written.Length < now.Length)
            written = new char[now.Length * 2];
        now.CopyTo(written);
        (value, writtenLength) = (null, now.Length);
        Renew();
    }

    void Lay<T>(ref T field, T now)
    {
        if (EqualityComparer<T>.Default.Equals(field, now))
            return;
        field = now;
        Renew();
    }

    void Wear(TextStyle it)
    {
        style = it;
        (size, weight, lineStep) = (it.Size, it.Weight, it.LineStep);
        (outline, outlineColor) = (it.Outline, it.OutlineColor);
        Color = it.Color;
        Renew();
    }

    void Renew()
    {
        preferredWidth = -1;
        preferredIn = float.NaN;
        laidOutIn = new Vector2(float.NaN);
        Changed();
    }

    float LineHeight => Step(layout) * closer;

    float Step(TextLayout of) => size * lineStep * (of.IsTall ? TallStep : 1);

    void LayOut(Vector2 box)
    {
        if (laidOutIn == box)
            return;
        laidOutIn = box;
        (shrunk, closer) = (1, 1);
        switch (typing is null || Wraps ? TooLong : TooLong.Spills)
        {
            case TooLong.Wraps:
                Lay(1, box.X, int.MaxValue);
                int room = Math.Max(1, (int)((box.Y + 0.5f) / (size * lineStep)));
                if (layout.Lines.Count > room)
                    layout.Cut(room, box.X, size, weight);
                // Boxes are made for Latin lines: taller ones move together rather than lose the last one.
                if (layout.IsTall)
                    closer = Math.Clamp(box.Y / (Step(layout) * layout.Lines.Count), 1 / TallStep, 1);
                break;
            case TooLong.Grows:
                Lay(1, box.X, int.MaxValue);
                break;
            default:
                Lay(1, float.PositiveInfinity, int.MaxValue);
                if (layout.Width > box.X + 0.5f)
                    Squeezed(box);
                break;
        }
    }

    void Squeezed(Vector2 box)
    {
        float needed = box.X / layout.Width;
        if (TooLong == TooLong.Spills)
            return;
        if (TooLong == TooLong.Shrinks)
        {
            float least = LeastSize / size;
            Lay(MathF.Max(needed, least), float.PositiveInfinity, int.MaxValue);
            if (needed < least)
                layout.Cut(layout.Lines.Count, box.X, size * least, weight);
            return;
        }
        if (needed >= Squeeze)
            Lay(needed, float.PositiveInfinity, int.MaxValue);
        else if (layout.Lines.Count == 1 && box.Y >= Step(layout) * Squeeze * 2)
            Lay(Squeeze, box.X, 2);
        else
        {
            Lay(Squeeze, float.PositiveInfinity, int.MaxValue);
            layout.Cut(layout.Lines.Count, box.X, size * Squeeze, weight);
        }
    }

    void Lay(float scale, float limit, int lines)
    {
        shrunk = scale;
        layout.Set(Letters, size * scale, weight, HasMarks, limit, Spacing, HasEvenDigits, lines);
    }

    protected internal override void Paint(Brush brush)
    {
        if (Letters.Length == 0 && typing is null)
            return;
        var area = Rect.Area;
        LayOut(new Vector2(area.Width, area.Height));
        if (typing is not null)
        {
            PaintTyping(brush, area, typing);
            return;
        }
        if (!brush.Sees(Reach(area)))
            return;
        if (outline > 0)
            PaintLetters(brush, area, outlineColor, (int)MathF.Round(outline / 2 * brush.Pixels));
        PaintLetters(brush, area, null, 0);
    }

    /// <summary>All that letters can touch, also those that stand out of the box.</summary>
    Area Reach(Area area)
    {
        float wide = size + MathF.Max(0, layout.Width - area.Width),
            high = size + MathF.Max(0, LineHeight * shrunk * layout.Lines.Count - area.Height);
        return new Area(area.X - wide, area.Y - high, area.Width + wide * 2, area.Height + high * 2);
    }

    /// <summary>The middle of a line, and where it begins.</summary>
    Vector2 LineStart(Area area, int line)
    {
        float step = LineHeight * shrunk,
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
                start = LineStart(area, line) - new Vector2(0, Foot * size * shrunk);
            }
            var color = only ?? it.Color ?? Color;
            if (only is not null || it.Color is not null)
                color = color.WithAlpha(color.A * Color.A);
            if (!PaintLetter(brush, it, start + new Vector2(it.X, 0), color, edge))
                return;
        }
    }

    /// <summary>False when the pages began anew.</summary>
    bool PaintLetter(Brush brush, in PlacedGlyph it, Vector2 pen, Color color, int edge)
    {
        float wanted = it.Size * it.Glyph.Shrink * brush.Pixels;
        // Letters are made for whole sizes. What is scaled is mostly on the move: there a few sizes do, and are stretched.
        int pixels = Math.Clamp((int)MathF.Round(wanted), 4, 400),
            part = 0;
        bool isStretched = brush.IsScaled || pixels is 4 or 400;
        if (brush.IsScaled)
            pixels = Math.Clamp((pixels + 3) / 4 * 4, 8, 400);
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
            float lean = (max.Y - min.Y) * 0.2f;
            brush.Corners(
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
