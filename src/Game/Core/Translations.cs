using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The translations of the game's texts. Tables contain English texts; one file, which is there before the first download, has
/// the other languages for each of them.
/// </summary>
public static class Translations
{
    public const string File = "csv/Translations.csv";

    /// <summary>
    /// The texts of a language, by the English texts as they are written in the tables. Missing ones stay English.
    /// </summary>
    /// <param name="language">The key of the language, such as "KR".</param>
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
