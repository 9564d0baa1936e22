using System.Globalization;

namespace Vimra.Packer;

/// <summary>A table whose rows follow a rule, written as the text that the game reads.</summary>
public sealed class ComputedTable(string name, string columns = "")
{
    public string Name => name;

    public string Text => string.Join('\n', [string.Join(',', header), .. lines]) + "\n";

    /// <summary>Every computed table, except those that somebody has written as a file, as the stage editor does.</summary>
    public static IEnumerable<ComputedTable> All() =>
        Known().Where(static it => !File.Exists(Path.Combine(ProjectFolder.Content, "tables", it.Name + ".csv")));

    static IEnumerable<ComputedTable> Known() =>
        [
            .. ShipTables.All(),
            .. ShipSkillTables.All(),
            .. ShipMissionTables.All(),
            .. BuffTables.All(),
            .. BoostCards.Tables(),
            .. LevelTables.All(),
            .. ShipPartTables.All(),
            .. CampaignTables.Tables(),
            .. WaveTables.All(),
            .. SpeechTables.All(),
            .. EnemyTables.All(),
            .. EnemyScalingTables.All(),
        ];

    public void Row(params object[] cells) => lines.Add(string.Join(',', cells.Select(Written)));

    /// <summary>A cell as the file has it. Commas part the cells, so those inside a text are written in another way.</summary>
    static string Written(object cell) => Convert.ToString(cell, CultureInfo.InvariantCulture)!.Replace(",", "&nbsp;");

    /// <summary>
    /// Adds a row of a wide table, with the name of each column. New columns join the table, and those that a row leaves out stay
    /// empty.
    /// </summary>
    public void Row(params (string Column, object Value)[] cells)
    {
        var row = cells.ToDictionary(static it => it.Column, static it => it.Value);
        header.AddRange(row.Keys.Except(header));
        Row([.. header.Select(column => row.GetValueOrDefault(column, ""))]);
    }

    /// <summary>Adds a row of which only some columns are filled. It ends with its last cell.</summary>
    public void ShortRow(params (string Column, object Value)[] cells)
    {
        object[] all = [.. Enumerable.Repeat("", 1 + cells.Max(it => header.IndexOf(it.Column)))];
        foreach (var (column, value) in cells)
            all[header.IndexOf(column)] = value;
        Row(all);
    }

    readonly List<string> header = [.. columns.Split(',', StringSplitOptions.RemoveEmptyEntries)];
    readonly List<string> lines = [];
}
