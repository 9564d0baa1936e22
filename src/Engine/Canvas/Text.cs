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

/// <summary>How a text behaves if its box is too small.</summary>
public enum TooLong
{
    /// <summary>
    /// Shrinks a little, then takes a second line where there is room, then ends with "…". A single word or number shrinks
    /// further instead of being parted.
    /// </summary>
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

    /// <summary>
    /// The language as two small letters, such as "ja". Korean, Japanese and Chinese write some characters differently.
    /// </summary>
    public static string Language
    {
        get => Fonts.Language;
        set => Fonts.Language = value;
    }

    /// <summary>Whether the game or this machine has a font with all letters of a text.</summary>
    public static bool CanShow(string text) =>
        text.EnumerateRunes().All(static it => Fonts.Find(it.Value, FontWeight.Regular).Id != 0);

    public Text() => TakesPresses = false;

    [XmlName("text")]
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

    /// <summary>Sets the text as <see cref="Value"/> does, but leaves no garbage: for running times and numbers.</summary>
    public void Write(ref DefaultInterpolatedStringHandler text)
    {
        Write(text.Text);
        text.Clear();
    }

    /// <summary>Shows a number, also without garbage.</summary>
    /// <param name="format">Such as "#,0".</param>
    public void Write(long number, ReadOnlySpan<char> format = default)
    {
        Span<char> digits = stackalloc char[32];
        number.TryFormat(digits, out int length, format);
        Write(digits[..length]);
    }

    /// <summary>Shows what another text shows, also without garbage.</summary>
    public void Write(Text other) => Write(other.Letters);

    /// <summary>The key of a stored text. Setting it shows that text in the player's language.</summary>
    public string String
    {
        get => key;
        set
        {
            key = value;
            Value = Strings(value);
        }
    }

    /// <summary>The name of the text's style. Setting it also sets size, weight, line step, colour and outline.</summary>
    public string Style
    {
        get => style.Name;
        set => ApplyStyle(TextStyle.Find(value) ?? throw new FormatException($"There is no text style \"{value}\"."));
    }

    /// <summary>The size of the letters in canvas units, before the text is shrunk to fit.</summary>
    public float FontSize
    {
        get => size;
        set => SetAndLayOut(ref size, value);
    }

    /// <summary>How thick the letters are.</summary>
    public FontWeight Weight
    {
        get => weight;
        set => SetAndLayOut(ref weight, value);
    }

    [field: Copied]
    public AlignX AlignX
    {
        get;
        set => SetAndLayOut(ref field, value);
    }

    [field: Copied]
    public AlignY AlignY
    {
        get;
        set => SetAndLayOut(ref field, value);
    } = AlignY.Middle;

    [field: Copied]
    public TooLong TooLong
    {
        get;
        set => SetAndLayOut(ref field, value);
    }

    /// <summary>The least size with <see cref="TooLong.Shrinks"/>, and of a single word.</summary>
    [field: Copied]
    public float LeastSize
    {
        get;
        set => SetAndLayOut(ref field, value);
    } = 15;

    /// <summary>The distance from line to line, as a share of the size.</summary>
    public float LineStep
    {
        get => lineStep;
        set => SetAndLayOut(ref lineStep, value);
    }

    /// <summary>Room between the letters, in canvas units.</summary>
    [field: Copied]
    public float Spacing
    {
        get;
        set => SetAndLayOut(ref field, value);
    }

    /// <summary>The width of the line around the letters.</summary>
    public float Outline
    {
        get => outline;
        set => SetAndLayOut(ref outline, value);
    }

    public Color OutlineColor
    {
        get => outlineColor;
        set => Set(ref outlineColor, value);
    }

    /// <summary>
    /// Whether marks such as &lt;color=#RRGGBB&gt; are read. Off by default, because names and messages are other people's text.
    /// </summary>
    [field: Copied]
    public bool HasMarks
    {
        get;
        set => SetAndLayOut(ref field, value);
    }

    /// <summary>Gives each digit the same width, so that a running number doesn't tremble.</summary>
    [field: Copied]
    public bool HasEvenDigits
    {
        get;
        set => SetAndLayOut(ref field, value);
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

    /// <summary>The number of letters that are shown, for texts that appear letter by letter; -1 for all.</summary>
    [field: Copied]
    public int Shown
    {
        get;
        set => SetAndLayOut(ref field, value);
    } = -1;

    // For lengths that are only asked for. Shared, because they are worked out one after the other.
    static readonly TextLayout measure = new();

    // Null while the text stands only in "written".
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

    // The preferred width; below 0 if it has to be worked out anew.
    float preferredWidth = -1;

    // The preferred height in the width of "preferredIn".
    float preferredHeight;

    // NaN if the height has to be worked out anew.
    float preferredIn = float.NaN;

    /// <summary>The letters as they are placed in the present box.</summary>
    internal readonly TextLayout layout = new();

    // The size of the box that the layout was made for; NaN if it has to be made anew.
    Vector2 layoutBox = new(float.NaN);

    /// <summary>The factor by which the text is shrunk now; 1 if it isn't.</summary>
    internal float fitScale = 1;

    // The factor by which the lines stand closer together to fit into the box.
    float lineScale = 1;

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

    /// <summary>Sets a field; if its value changes, the text is laid out anew.</summary>
    void SetAndLayOut<T>(ref T field, T now)
    {
        if (EqualityComparer<T>.Default.Equals(field, now))
            return;
        field = now;
        Renew();
    }

    void ApplyStyle(TextStyle it)
    {
        style = it;
        (size, weight, lineStep) = (it.Size, it.Weight, it.LineStep);
        (outline, outlineColor) = (it.Outline, it.OutlineColor);
        Color = it.Color;
        Renew();
    }

    /// <summary>Has the text measured, laid out and painted anew when that is next needed.</summary>
    void Renew()
    {
        preferredWidth = -1;
        preferredIn = float.NaN;
        layoutBox = new Vector2(float.NaN);
        Changed();
    }
}
