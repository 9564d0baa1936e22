using System.Globalization;
using System.Runtime.CompilerServices;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Small services that the whole game shares.</summary>
public static partial class Utility
{
    /// <summary>The server's folder for the packages of this platform. All desktops share one.</summary>
    public static string GetPlatformName() => "Windows";

    /// <summary>
    /// Whether something is meant for the platform of this game, as notices and banners name it. There is only one.
    /// </summary>
    public static bool IsPlatform(PlatformType platform) => platform is PlatformType.Google or PlatformType.Max;

    /// <summary>Whether something from the server is meant for the platform and the version of this game.</summary>
    public static bool IsPlatform(PlatformType platform, float minVersion, float maxVersion)
    {
        // "1.4.2" counts as 1.4. The server's limits are numbers, too, so 1.10 would be the same as 1.1.
        float version = ToNumber(string.Join('.', App.Version.Split('.').Take(2)));
        return IsPlatform(platform) && minVersion <= version && version <= maxVersion;
    }

    /// <summary>
    /// Returns a stored copy of a short text that is needed often, such as a key or a count, so that it causes garbage only once.
    /// </summary>
    public static string Interned(ref DefaultInterpolatedStringHandler text)
    {
        if (!kept.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text.Text, out string? known))
            kept.Add(known = text.Text.ToString());
        text.Clear();
        return known;
    }

    /// <summary>
    /// Fills a name into a table's text as <see cref="Fill"/> does, and stores the result for the next time. For texts that are
    /// often filled with the same name.
    /// </summary>
    public static string FillOnce(string text, string name)
    {
        if (!filled.TryGetValue((text, name), out string? known))
            filled.Add((text, name), known = Fill(text, name));
        return known;
    }

    static readonly HashSet<string> kept = new(StringComparer.Ordinal);
    static readonly Dictionary<(string, string), string> filled = [];

    /// <summary>Fills values into a table's text. A text with too many places or a wrong format causes no error.</summary>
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

    /// <summary>The entry for the player's language, among those that a server sends; else the one named "Default".</summary>
    public static T? InPlayersLanguage<T>(IReadOnlyDictionary<string, T> texts)
        where T : class =>
        texts.GetValueOrDefault(NetworkManager.ins.userData.OptionLanguageCode) ?? texts.GetValueOrDefault("Default");

    /// <summary>
    /// Converts a text from a server or a table to a row id; 0 if it isn't one. Only one text is valid for each id: with " 7" or
    /// "07" a gift could be taken twice.
    /// </summary>
    public static int ToId(string? text) =>
        text is [>= '1' and <= '9', ..] or ['-', >= '1' and <= '9', ..]
        // TryParse ignores zero characters after a number.
        && text[^1] != '\0'
        && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id)
            ? id
            : 0;

    /// <summary>Converts a text to a number; 0 if it isn't one.</summary>
    public static float ToNumber(string? text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : 0;

    /// <summary>Writes a number for players, with two decimals at most.</summary>
    public static string Shown(float number) => number.ToString("0.##", CultureInfo.InvariantCulture);
}
