namespace Vimra.Packer;

public sealed partial class TableLinks
{
    // Tables whose rows players meet directly, besides the stages: their first flight, the ships, and what is sold, drawn or
    // taught.
    static readonly string[] entrances =
    [
        "Wave_Tutorial",
        "ShipData",
        "ShopData",
        "SuppliesData",
        "APRewardData",
        "GuildSkillData",
    ];

    /// <summary>
    /// The rows that players meet, by their tables: all stages and other <see cref="entrances"/>, and whatever those name, near
    /// and far.
    /// </summary>
    public ILookup<string, string[]> FindMet()
    {
        var met = new HashSet<(string Table, string[] Row)>();
        var open = new Queue<(string Table, string[] Row)>();
        var links = tables.Keys.ToDictionary(static it => it, it => LinksOf(it).ToArray(), tables.Comparer);
        foreach (var (table, rows) in tables)
            if (entrances.Contains(table) || rows[0].Contains("WaveTable"))
                Meet(table, rows.Skip(1));
        while (open.TryDequeue(out var it))
        {
            foreach (var link in links[it.Table])
                if (link.At < it.Row.Length && link.TargetOf(it.Row) is { } target)
                    Follow(target, it.Row[link.At]);
            if (it.Table == Paths)
                foreach (string step in it.Row.SelectMany(static cell => cell.Split('|')).Where(IsSkill))
                    Follow("SkillData.id", step[3..]);
        }
        return met.ToLookup(static it => it.Table, static it => it.Row, tables.Comparer);

        void Meet(string table, IEnumerable<string[]> rows)
        {
            foreach (string[] row in rows)
                if (met.Add((table, row)))
                    open.Enqueue((table, row));
        }

        void Follow(string target, string cell)
        {
            if (target == "scripts" && tables.TryGetValue(cell, out var script))
                Meet(cell, script.Skip(1));
            else if (RowsOf(target) is { } rows)
                foreach (string id in cell.Split('_').Prepend(cell))
                    Meet(target == "paths" ? Paths : target.Split('.')[0], rows[id]);
        }
    }

    const string Paths = "MoveData";

    static bool IsSkill(string step) => step.StartsWith("SK:");

    readonly Dictionary<string, ILookup<string, string[]>?> rowsOf = [];

    /// <summary>The rows of a column, by what stands there. Those of a called wave stand below its number.</summary>
    ILookup<string, string[]>? RowsOf(string target)
    {
        if (rowsOf.TryGetValue(target, out var found))
            return found;
        string[] parts = target == "paths" ? [Paths, ""] : target.Split('.');
        if (!tables.TryGetValue(parts[0], out var rows) || parts.Length < 2)
            return rowsOf[target] = null;
        int at = Math.Max(0, Array.FindIndex(rows[0], it => it.Equals(parts[1], StringComparison.OrdinalIgnoreCase)));
        string above = "";
        return rowsOf[target] = rows.ToLookup(row =>
            above = row.ElementAtOrDefault(at) is { Length: > 0 } id ? id : above
        );
    }
}
