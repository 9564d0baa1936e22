using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// What the game says in its other languages. Tables write their texts in English; a file of its own, which is there before the
/// first download, tells for each of them what it is in the other languages.
/// </summary>
public static class Translations
{
    public const string File = "csv/Translations.csv";

    /// <summary>The texts of a language by the English ones, as the cells of tables have them. What is missing stays English.</summary>
    /// <param name="language">Its key, such as "KR".</param>
    public static Dictionary<string, string> Read(string language)
    {
        var texts = new Dictionary<string, string>();
        if (Assets.ReadText(File) is not { } file)
            return texts;
        string[][] rows = [.. file.ReplaceLineEndings("\n").Split('\n').Select(line => line.Split(','))];
        int column = Array.IndexOf(rows[0], language);
        if (column > 0)
            foreach (string[] row in rows.Skip(1))
                if (row.Length > column && row[column].Length > 0)
                    texts.TryAdd(row[0], row[column]);
        return texts;
    }
}
