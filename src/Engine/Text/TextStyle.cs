namespace Vimra.Engine;

/// <summary>How a kind of text looks. Styles have names, and texts use them by name.</summary>
public sealed record TextStyle(string Name, float Size, FontWeight Weight = FontWeight.Regular)
{
    public Color Color { get; init; } = Color.White;

    /// <summary>The distance from line to line, as a share of the size.</summary>
    public float LineStep { get; init; } = 1.4f;

    /// <summary>Width of the outline; 0 for none.</summary>
    public float Outline { get; init; }

    public Color OutlineColor { get; init; } = Color.Black;

    public static TextStyle Default { get; } = new("text", 20);

    public static void Set(TextStyle style) => styles[style.Name] = style;

    public static TextStyle? Find(string name) => styles.GetValueOrDefault(name);

    static readonly Dictionary<string, TextStyle> styles = new(StringComparer.Ordinal) { ["text"] = Default };
}
