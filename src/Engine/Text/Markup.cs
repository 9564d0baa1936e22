using System.Globalization;
using System.Text;

namespace Vimra.Engine;

/// <summary>A stretch of text with one look.</summary>
/// <param name="End">The number of characters up to its end. It begins where the one before ends.</param>
internal readonly record struct TextSpan(int End, float Size, FontWeight Weight, Color? Color, bool Slants);

/// <summary>
/// The marks that a label may ask for: &lt;b&gt;, &lt;i&gt;, &lt;size=20&gt;, &lt;color=#RRGGBB&gt;, &lt;color=accent&gt;. What
/// is no known mark stays text.
/// </summary>
public static class Markup
{
    // An invisible character. A '<' in front of it begins no mark.
    const char Guard = '\u200B';

    const float LargestSize = 200;

    /// <summary>Lets other people's text stand inside a marked-up one without having marks of its own.</summary>
    public static string Plain(string text) => text.Contains('<') ? text.Replace("<", "<" + Guard) : text;

    internal static bool IsInvisible(char letter) => letter is Guard or '\r' or '\u2060' or '\uFEFF';

    /// <summary>The text without its marks, and how its stretches look.</summary>
    internal static ReadOnlySpan<char> Read(
        ReadOnlySpan<char> text,
        float size,
        FontWeight weight,
        List<TextSpan> spans
    )
    {
        spans.Clear();
        if (!text.Contains('<'))
        {
            spans.Add(new TextSpan(text.Length, size, weight, null, false));
            return text;
        }
        var plain = new StringBuilder(text.Length);
        var open = new Stack<(string Name, TextSpan Before)>();
        var now = new TextSpan(0, size, weight, null, false);
        for (int at = 0; at < text.Length; )
        {
            if (text[at] != '<' || !TryMark(text, at, open, now, out int next, out var then))
            {
                plain.Append(text[at++]);
                continue;
            }
            if (plain.Length > (spans.Count == 0 ? 0 : spans[^1].End))
                spans.Add(now with { End = plain.Length });
            now = then;
            at = next;
        }
        if (spans.Count == 0 || plain.Length > spans[^1].End)
            spans.Add(now with { End = plain.Length });
        return plain.ToString();
    }

    /// <summary>Reads the mark that begins at a '&lt;'; false if it is plain text.</summary>
    /// <param name="next">Where the text goes on behind the mark.</param>
    /// <param name="then">The look from there on.</param>
    static bool TryMark(
        ReadOnlySpan<char> text,
        int at,
        Stack<(string Name, TextSpan Before)> open,
        TextSpan now,
        out int next,
        out TextSpan then
    )
    {
        then = now;
        int end = text[at..].IndexOf('>');
        next = at + end + 1;
        if (end < 0)
            return false;
        string mark = text[(at + 1)..(next - 1)].ToString();
        if (mark.StartsWith('/'))
        {
            if (open.Count == 0 || !open.Peek().Name.Equals(mark[1..], StringComparison.OrdinalIgnoreCase))
                return mark == "/" + Material;
            then = open.Pop().Before;
            return true;
        }
        int equals = mark.IndexOf('=');
        string name = (equals < 0 ? mark : mark[..equals]).ToLowerInvariant(),
            value = equals < 0 ? "" : mark[(equals + 1)..].Trim('"');
        switch (name)
        {
            case "b":
                then = now with { Weight = FontWeight.SemiBold };
                break;
            case "i":
                then = now with { Slants = true };
                break;
            case "size" when float.TryParse(value, CultureInfo.InvariantCulture, out float size) && size > 0:
                then = now with { Size = Math.Min(size, LargestSize) };
                break;
            case "color" when ColorOf(value) is { } color:
                then = now with { Color = color };
                break;
            case Material:
                return true;
            default:
                return false;
        }
        open.Push((name, now));
        return true;
    }

    // A mark that texts may have, but that changes nothing here. It isn't kept among the open ones.
    const string Material = "material";

    /// <summary>A colour of the style by its name, or one such as "#RRGGBB"; null for anything else.</summary>
    static Color? ColorOf(string value) =>
        ValueParser.FindColor(value) ?? (Color.TryParse(value, out var color) ? color : null);
}
