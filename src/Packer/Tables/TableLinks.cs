using Vimra.Game;

namespace Vimra.Packer;

/// <summary>Finds rows that name others which don't exist.</summary>
public sealed partial class TableLinks
{
    // What the record id beside a kind of reward names.
    static readonly Dictionary<RewardType, string> rewards = new()
    {
        [RewardType.Item] = "ItemData.Id",
        [RewardType.Ship] = "ShipData.id",
        [RewardType.BoostCard] = "BoostCardData.Id",
        [RewardType.Thumbnail] = "ThumbnailData.Id",
        [RewardType.RewardData] = "RewardData.GroupId",
        [RewardType.LevelPackData] = "LevelPackData.GroupId",
        [RewardType.MemberShip] = "MemberShipPackData.Id",
        [RewardType.Subscribe] = "SubscribeData.GroupId",
    };

    readonly Dictionary<string, string[][]> tables;
    readonly IReadOnlyDictionary<string, Func<string, bool>> things;
    readonly Dictionary<string, HashSet<string>> columns = [];
    readonly List<string> missing = [];

    // The grades of a ship, for one, all name the same rows.
    readonly HashSet<(string Table, int Column, string Id, string Target)> told = [];

    /// <param name="texts">The tables by name.</param>
    /// <param name="things">Whether there is a file or picture of some name, by its kind.</param>
    public TableLinks(IReadOnlyDictionary<string, string> texts, IReadOnlyDictionary<string, Func<string, bool>> things)
    {
        this.things = things;
        tables = texts.ToDictionary(
            it => it.Key,
            it =>
                it.Value.Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries)
                    .Select(line => line.Split(','))
                    .ToArray(),
            StringComparer.OrdinalIgnoreCase
        );
    }

    /// <summary>One line for each row that is named and doesn't exist.</summary>
    public IReadOnlyList<string> FindMissing()
    {
        foreach (var (table, names, target) in Known.Split('\n').Select(Parts))
        foreach (string column in names.Split(' '))
            CheckColumn(table, column, target);
        foreach (var (table, names, target) in Coded.Split('\n').Select(Parts))
        foreach (var (name, rows) in tables)
            if (table == name || table == "*" || table == "Wave" && rows[0].Contains("enemy_data"))
                CheckCoded(name, names, target);
        foreach (string table in tables.Keys)
            CheckRewards(table);
        return missing;
    }

    /// <summary>"Table.Columns > Target"</summary>
    static (string Table, string Columns, string Target) Parts(string link)
    {
        string[] sides = link.Split(" > ");
        int dot = sides[0].IndexOf('.');
        return (sides[0][..dot].Trim(), sides[0][(dot + 1)..], sides[1].Trim());
    }

    void CheckColumn(string table, string column, string target)
    {
        if (!tables.TryGetValue(table, out var rows))
            return;
        int at = Array.IndexOf(rows[0], column);
        if (at < 0)
            missing.Add($"{table} has no column {column}.");
        else
            foreach (var row in rows.Skip(1))
                Check(table, row, at, target);
    }

    /// <summary>"Code=Member Value": the values beside that member.</summary>
    void CheckCoded(string table, string names, string target)
    {
        var rows = tables[table];
        string[] parts = names.Split('=', ' ');
        for (int code = 0; code < rows[0].Length; code++)
        {
            string column = rows[0][code];
            string number = column.StartsWith(parts[0]) ? column[parts[0].Length..] : "?";
            int value = number.All(char.IsDigit) ? Array.IndexOf(rows[0], parts[2] + number) : -1;
            if (value >= 0)
                foreach (var row in rows.Skip(1).Where(row => code < row.Length && row[code] == parts[1]))
                    Check(table, row, value, target);
        }
    }

    /// <summary>"RewardType2" and "RecordId2" stand side by side in many tables.</summary>
    void CheckRewards(string table)
    {
        var rows = tables[table];
        for (int type = 0; type < rows[0].Length - 1; type++)
        {
            string next = rows[0][type + 1];
            if (!rows[0][type].Contains("RewardType") || !next.Contains("RecordId") && next != "Value")
                continue;
            foreach (var row in rows.Skip(1))
                if (
                    type + 1 < row.Length
                    && Enum.TryParse<RewardType>(row[type], out var kind)
                    && rewards.TryGetValue(kind, out string? target)
                )
                    Check(table, row, type + 1, target);
        }
    }

    void Check(string table, string[] row, int at, string target)
    {
        if (at >= row.Length || Existing(target) is not { } isThere)
            return;
        foreach (string id in isThere(row[at]) || things.ContainsKey(target) ? [row[at]] : row[at].Split('_'))
            if (id is not ("" or "0") && !isThere(id) && told.Add((table, at, id, target)))
                missing.Add($"{table} {row[0]}: {tables[table][0][at]} names {id}, which is not in {target}.");
    }

    /// <summary>Asks for a thing or for a cell of a column; null while nobody has written its table.</summary>
    Func<string, bool>? Existing(string target)
    {
        if (things.TryGetValue(target, out var isThere))
            return isThere;
        if (!columns.TryGetValue(target, out var known))
        {
            string[] parts = target.Split('.');
            if (!tables.TryGetValue(parts[0], out var rows))
                return null;
            int at = Array.FindIndex(rows[0], it => it.Equals(parts[1], StringComparison.OrdinalIgnoreCase));
            known = [.. rows.Skip(1).Where(row => at >= 0 && at < row.Length).Select(row => row[at])];
            columns[target] = known;
        }
        return known.Contains;
    }
}
