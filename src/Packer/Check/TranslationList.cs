using System.Text;
using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>The file with the translations of the English texts of all tables.</summary>
/// <param name="tables">All tables by name.</param>
public sealed partial class TranslationList(IReadOnlyDictionary<string, string> tables)
{
    static string PathOfFile => Path.Combine(ProjectFolder.Content, Translations.File);

    // The first row names the languages. The first cell of each other row is the English text.
    readonly string[][] rows = [.. File.ReadLines(PathOfFile).Select(line => line.Split(','))];

    /// <summary>`words`: adds a row to fill in for each new text, and removes rows whose text is gone.</summary>
    public static int Run()
    {
        var list = new TranslationList(TableCheck.Content);
        Console.WriteLine($"{list.Waiting().Count()} texts wait for a translation.");
        Files.Write(PathOfFile, Encoding.UTF8.GetBytes(string.Join('\n', list.Renewed()) + "\n"));
        return 0;
    }

    /// <summary>The lines of the file as the texts of the tables need them.</summary>
    internal IEnumerable<string> Renewed()
    {
        var known = rows.Skip(1).ToLookup(row => row[0]);
        string gaps = new(',', rows[0].Length - 1);
        return Texts()
            .Select(text => known[text].FirstOrDefault() is { } row ? string.Join(',', row) : text + gaps)
            .Prepend(string.Join(',', rows[0]));
    }

    /// <summary>
    /// Rows that stand there twice, as merged changes may bring them, and translations with commas or with other places for
    /// values than the English text.
    /// </summary>
    public IEnumerable<string> FindFaults() =>
        rows.CountBy(row => row[0])
            .Where(it => it.Value > 1)
            .Select(it => $"{Translations.File}: \"{it.Key}\" stands there twice; \"packer words\" keeps the first.")
            .Concat(FindMismatched());

    /// <summary>Translations that have lost or changed something of the English text.</summary>
    IEnumerable<string> FindMismatched() =>
        from row in rows
        where
            row.Length != rows[0].Length
            || row.Any(cell => cell.Length > 0 && !PlacesOf(cell).SetEquals(PlacesOf(row[0])))
        select $"{Translations.File}: \"{row[0]}\" has other places or more commas in another language.";

    /// <summary>Texts that are still English in some language.</summary>
    public IEnumerable<string> Waiting()
    {
        var done = rows.Where(row => row.All(cell => cell.Length > 0)).Select(row => row[0]).ToHashSet();
        return Texts().Where(text => !done.Contains(text));
    }

    /// <summary>All English texts that have words in them, or values whose order is one of the language, each once.</summary>
    IEnumerable<string> Texts() =>
        tables
            .Where(it => it.Key.EndsWith("String") || it.Key.EndsWith("Stirng"))
            .Select(it => it.Value)
            .Append(File.ReadAllText(Path.Combine(ProjectFolder.Content, "csv", "First_UIString.csv")))
            .SelectMany(EnglishCells)
            .Where(text => PlacesOf(text).Count > 1 || NoWord().Replace(text, "").Any(char.IsLetter))
            .Distinct()
            .OrderBy(text => text, StringComparer.OrdinalIgnoreCase)
            .ThenBy(text => text, StringComparer.Ordinal);

    static IEnumerable<string> EnglishCells(string table)
    {
        string[][] lines = [.. table.Split('\n').Select(line => line.Split(','))];
        int[] columns = [.. Enumerable.Range(0, lines[0].Length).Where(i => lines[0][i].EndsWith("_US"))];
        return lines.Skip(1).SelectMany(cells => columns.Where(i => i < cells.Length).Select(i => cells[i]));
    }

    /// <summary>The places of a text where values are filled in, such as "{0".</summary>
    static HashSet<string> PlacesOf(string text) => [.. Place().Matches(text).Select(it => it.Value)];

    [GeneratedRegex(@"{\d")]
    private static partial Regex Place();

    [GeneratedRegex(@"{\d[^}]*}|&nbsp;|\\n")]
    private static partial Regex NoWord();
}
