namespace Vimra.Packer;

/// <summary>
/// Corrects the numbers of stages outside the campaign. They use scripts of their own or those of campaign stages, so their
/// recommended power and their score have to follow these. The command `stages` writes them into the tables.
/// </summary>
static class BorrowedScripts
{
    static readonly string[] same = ["RecommendAP", "StandardScore"];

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
        string[][] campaign = Cells(texts["StageData"]);
        int script = Array.IndexOf(campaign[0], "WaveTable");
        var stages = campaign.Skip(1).Where(row => row.Length > script).ToDictionary(row => row[script]);
        // Flights over planets take only the score from their scripts: their power grows with the player's missions.
        foreach (var (file, score) in Campaign.ReliefFlights.Scores)
            stages[file] = [.. campaign[0].Select(it => it == "StandardScore" ? $"{score}" : "0")];
        foreach (var (file, power, score) in Campaign.SideFlights.Worth)
            stages[file] =
            [
                .. campaign[0]
                    .Select(it =>
                        it == "RecommendAP" ? $"{power}"
                        : it == "StandardScore" ? $"{score}"
                        : "0"
                    ),
            ];
        return from table in texts
            where table.Key != "StageData"
            let text = Corrected(table.Value, campaign[0], stages)
            where text != table.Value
            select (table.Key, text);
    }

    static string Corrected(string text, string[] columns, Dictionary<string, string[]> stages)
    {
        string[][] rows = Cells(text);
        int script = Array.IndexOf(rows[0], "WaveTable");
        if (script < 0)
            return text;
        foreach (string column in same)
        {
            int from = Array.IndexOf(columns, column),
                to = Array.IndexOf(rows[0], column);
            foreach (string[] row in rows)
                // A 0 stays: there the mode works the number out itself.
                if (
                    to >= 0
                    && row.Length > Math.Max(script, to)
                    && row[to] != "0"
                    && stages.TryGetValue(row[script], out var stage)
                )
                    row[to] = stage[from];
        }
        return string.Join('\n', rows.Select(row => string.Join(',', row)));
    }

    static string[][] Cells(string text) => [.. text.Split('\n').Select(line => line.Split(','))];
}
