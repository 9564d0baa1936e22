namespace Vimra.Packer;

/// <summary>
/// Stages of other modes fly over scripts of their own, or over that of a campaign stage. What a script is made for and worth is told by
/// whoever writes it, and `stages` puts its numbers into their tables.
/// </summary>
static class BorrowedScripts
{
    static readonly string[] same = ["RecommendAP", "StandardScore"];

    public static int Run()
    {
        foreach (var (table, text) in Outdated(TableCheck.Content))
        {
            File.WriteAllText(Path.Combine(Home.Content, "tables", table + ".csv"), text);
            Console.WriteLine($"{table}.csv has new numbers.");
        }
        return 0;
    }

    public static IEnumerable<string> FindFaults(IReadOnlyDictionary<string, string> texts) =>
        Outdated(texts)
            .Select(it => $"{it.Table} has other numbers than the campaign's stages: \"packer stages\" corrects them.");

    /// <summary>The tables whose numbers are not those of the scripts, as they should be.</summary>
    static IEnumerable<(string Table, string Text)> Outdated(IReadOnlyDictionary<string, string> texts)
    {
        string[][] campaign = Cells(texts["StageData"]);
        int script = Array.IndexOf(campaign[0], "WaveTable");
        var stages = campaign.Skip(1).Where(row => row.Length > script).ToDictionary(row => row[script]);
        // Flights over planets are worth what comes there; their power grows with the player's missions.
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
                // Where it is 0, the mode reckons for itself.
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
