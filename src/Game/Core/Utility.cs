using System.Globalization;
using System.Runtime.CompilerServices;

namespace Vimra.Game;

/// <summary>Small services that the whole game shares.</summary>
public static partial class Utility
{
    /// <summary>The server's folder with the packages for this kind of device: all desktops share one.</summary>
    public static string GetPlatformName() => "Windows";

    /// <summary>A short text that comes again and again, such as a key or a count. It is made once, and leaves no garbage later.</summary>
    public static string Kept(ref DefaultInterpolatedStringHandler text)
    {
        if (!kept.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text.Text, out string? known))
            kept.Add(known = text.Text.ToString());
        text.Clear();
        return known;
    }

    /// <summary>The same for a table's text that is filled with the same name again and again.</summary>
    public static string Kept(string text, string name)
    {
        if (!filled.TryGetValue((text, name), out string? known))
            filled.Add((text, name), known = Fill(text, name));
        return known;
    }

    static readonly HashSet<string> kept = new(StringComparer.Ordinal);
    static readonly Dictionary<(string, string), string> filled = [];

    /// <summary>Puts values into a table's text. A text that asks for more than there is, or is no format, does no harm.</summary>
    public static string Fill(string? text, params ReadOnlySpan<object?> values)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, values);
        }
        catch (FormatException)
        {
            for (int i = 0; i < values.Length; i++)
                text = text.Replace($"{{{i}}}", Convert.ToString(values[i], CultureInfo.InvariantCulture));
            return text;
        }
    }

    /// <summary>What a server sends in several languages, in that of the player; else what it has for all others.</summary>
    public static T? InPlayersLanguage<T>(IReadOnlyDictionary<string, T> texts)
        where T : class =>
        texts.GetValueOrDefault(NetworkManager.ins.userData.OptionLanguageCode) ?? texts.GetValueOrDefault("Default");

    /// <summary>
    /// A row id that came as text, from a server or a table; 0 when it is none. Each id has one text: under " 7" or "07" a gift could be
    /// taken once more.
    /// </summary>
    public static int ToId(string? text) =>
        text is [>= '1' and <= '9', ..] or ['-', >= '1' and <= '9', ..]
        // Zero characters behind a number are read over.
        && text[^1] != '\0'
        && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id)
            ? id
            : 0;

    /// <summary>A number that came as text; 0 when it is none.</summary>
    public static float ToNumber(string? text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : 0;

    /// <summary>A number as players read it: with two decimals at most.</summary>
    public static string Shown(float number) => number.ToString("0.##", CultureInfo.InvariantCulture);
}
