using Vimra.Game;

namespace Vimra.Packer;

/// <summary>Finds rows that name others which don't exist.</summary>
public sealed partial class TableLinks
{
    // The column that the record id beside a kind of reward names.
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

    // Each missing row is told once, as many rows can name it: the grades of a ship, for one.
    readonly HashSet<(string Table, int Column, string Id, string Target)> told = [];

    /// <param name="texts">The tables by name.</param>
    /// <param name="things">Whether there is a file or picture of some name, by its kind.</param>
    public TableLinks(
        IReadOnlyDictionary<string, string> texts,
        IReadOnlyDictionary<string, Func<string, bool>>? things = null
    )
    {
        this.things = things ?? new Dictionary<string, Func<string, bool>>();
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
        foreach (var (table, rows) in tables)
        {
            foreach (var (_, names, _) in known[table])
                missing.AddRange(names.Split(' ').Except(rows[0]).Select(column => $"{table} has no column {column}."));
            foreach (var link in LinksOf(table))
            foreach (string[] row in rows.Skip(1))
                if (link.TargetOf(row) is { } target)
                    Check(table, row, link.At, target);
        }
        return missing;
    }

    /// <summary>Cells that name rows of another table.</summary>
    /// <param name="At">The column of these cells.</param>
    /// <param name="TargetOf">"Table.Column" or a kind of things; null when they name none in this row.</param>
    readonly record struct Link(int At, Func<string[], string?> TargetOf);

    IEnumerable<Link> LinksOf(string table) => [.. PlainLinks(table), .. CodedLinks(table), .. RewardLinks(table)];

    IEnumerable<Link> PlainLinks(string table)
    {
        string[] header = tables[table][0];
        foreach (var (_, names, target) in known[table])
        foreach (string column in names.Split(' '))
            if (Array.IndexOf(header, column) is var at and >= 0)
                yield return new(at, _ => target);
    }

    /// <summary>Values that name something in rows whose code says so.</summary>
    IEnumerable<Link> CodedLinks(string table)
    {
        string[] header = tables[table][0];
        var links = coded[table].Concat(coded["*"]).Concat(IsScript(table) ? coded["Wave"] : []);
        foreach (var link in links.Select(static it => CodedLink.Read(it.Columns, it.Target)))
            for (int i = 0; i < header.Length; i++)
            {
                if (!header[i].StartsWith(link.CodeColumn))
                    continue;
                int codeAt = i;
                // "UnlockValue2" stands beside "UnlockCode2".
                string number = header[i][link.CodeColumn.Length..];
                if (
                    number.All(char.IsDigit) && Array.IndexOf(header, link.ValueColumn + number) is var valueAt and >= 0
                )
                    yield return new(valueAt, row => row.ElementAtOrDefault(codeAt) == link.Code ? link.Target : null);
            }
    }

    /// <summary>A column whose values name something where the column of codes has one code.</summary>
    readonly record struct CodedLink(string CodeColumn, string Code, string ValueColumn, string Target)
    {
        /// <param name="columns">As in "UnlockCode=StageOpen UnlockValue".</param>
        public static CodedLink Read(string columns, string target)
        {
            string[] words = columns.Split('=', ' ');
            return new(words[0], words[1], words[2], target);
        }
    }

    /// <summary>"RewardType2" and "RecordId2" stand side by side in many tables.</summary>
    IEnumerable<Link> RewardLinks(string table)
    {
        string[] header = tables[table][0];
        for (int i = 0; i < header.Length - 1; i++)
        {
            int type = i;
            if (header[i].Contains("RewardType") && (header[i + 1].Contains("RecordId") || header[i + 1] == "Value"))
                yield return new(
                    i + 1,
                    row =>
                        Enum.TryParse<RewardType>(row.ElementAtOrDefault(type), out var kind)
                            ? rewards.GetValueOrDefault(kind)
                            : null
                );
        }
    }

    bool IsScript(string table) => tables[table][0].Contains("enemy_data");

    // The links of each table, by its name.
    static readonly ILookup<string, (string Table, string Columns, string Target)> known = Read(Known),
        coded = Read(Coded);

    /// <summary>Lines such as "Table.Columns > Target", by their tables.</summary>
    static ILookup<string, (string Table, string Columns, string Target)> Read(string links) =>
        links
            .Split('\n')
            .Select(static link =>
            {
                string[] sides = link.Split(" > ");
                int dot = sides[0].IndexOf('.');
                return (Table: sides[0][..dot].Trim(), Columns: sides[0][(dot + 1)..], Target: sides[1].Trim());
            })
            .ToLookup(static it => it.Table, StringComparer.OrdinalIgnoreCase);

    void Check(string table, string[] row, int at, string target)
    {
        if (at >= row.Length || Existing(target) is not { } isThere)
            return;
        foreach (string id in isThere(row[at]) || things.ContainsKey(target) ? [row[at]] : row[at].Split('_'))
            if (id is not ("" or "0") && !isThere(id) && told.Add((table, at, id, target)))
                missing.Add($"{table} {row[0]}: {tables[table][0][at]} names {id}, which is not in {target}.");
    }

    /// <summary>Tells whether a thing, or a cell of a column, exists; null while nobody has written its table.</summary>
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
