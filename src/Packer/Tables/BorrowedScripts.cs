namespace Vimra.Packer;

/// <summary>
/// Corrects the numbers of stages outside the campaign. They use scripts of their own or those of campaign stages, so their
/// recommended power and their score have to follow these. The command `stages` writes them into the tables.
/// </summary>
static class BorrowedScripts
{
    const string PowerColumn = "RecommendAP",
        ScoreColumn = "StandardScore";

    /// <summary>The numbers that a script gives to each stage that flies over it.</summary>
    readonly record struct Worth(string Power, string Score);

    public static int Run()
    {
        foreach (var (table, text) in Outdated(TableCheck.Content))
        {
            File.WriteAllText(Path.Combine(ProjectFolder.Content, "tables", table + ".csv"), text);
            Console.WriteLine($"{table}.csv has new numbers.");
        }
        return 0;
    }

    public static IEnumerable<string> FindFaults(IReadOnlyDictionary<string, string> texts) =>
        Outdated(texts)
            .Select(it => $"{it.Table} has other numbers than the campaign's stages: \"packer stages\" corrects them.");

    /// <summary>Tables whose numbers differ from those of the scripts, with their corrected texts.</summary>
    static IEnumerable<(string Table, string Text)> Outdated(IReadOnlyDictionary<string, string> texts)
    {
        var scripts = WorthOfScripts(texts["StageData"]);
        return from table in texts
            where table.Key != "StageData"
            let text = Corrected(table.Value, scripts)
            where text != table.Value
            select (table.Key, text);
    }

    /// <param name="campaign">The table of the campaign's stages.</param>
    static Dictionary<string, Worth> WorthOfScripts(string campaign)
    {
        string[][] rows = Cells(campaign);
        int script = Array.IndexOf(rows[0], "WaveTable"),
            power = Array.IndexOf(rows[0], PowerColumn),
            score = Array.IndexOf(rows[0], ScoreColumn);
        var scripts = rows.Skip(1)
            .Where(row => row.Length > script)
            .ToDictionary(row => row[script], row => new Worth(row[power], row[score]));
        // Flights over planets take only the score from their scripts: their power grows with the player's missions.
        foreach (var (file, points) in Campaign.ReliefFlights.Scores)
            scripts[file] = new("0", $"{points}");
        foreach (var (file, recommended, points) in Campaign.SideFlights.Worth)
            scripts[file] = new($"{recommended}", $"{points}");
        return scripts;
    }

    static string Corrected(string text, Dictionary<string, Worth> scripts)
    {
        string[][] rows = Cells(text);
        int script = Array.IndexOf(rows[0], "WaveTable");
        if (script < 0)
            return text;
        foreach (string[] row in rows)
            if (row.Length > script && scripts.TryGetValue(row[script], out var worth))
            {
                Correct(row, Array.IndexOf(rows[0], PowerColumn), worth.Power);
                Correct(row, Array.IndexOf(rows[0], ScoreColumn), worth.Score);
            }
        return string.Join('\n', rows.Select(row => string.Join(',', row)));
    }

    /// <summary>Writes a number into a row. A 0 stays: there the mode works the number out itself.</summary>
    /// <param name="column">The place of the column; -1 if the table doesn't have it.</param>
    static void Correct(string[] row, int column, string number)
    {
        if (column >= 0 && column < row.Length && row[column] != "0")
            row[column] = number;
    }

    static string[][] Cells(string text) => [.. text.Split('\n').Select(line => line.Split(','))];
}
