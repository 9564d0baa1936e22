using System.Globalization;
using static Vimra.Game.ENEMY_AI_DATA_LIST;

namespace Vimra.Game;

/// <summary>The rules of enemies for the editor: the rows of their table, and the rules that an enemy's cell names.</summary>
/// <param name="text">The table of rules.</param>
public sealed class EnemyRules(string text)
{
    public const string File = "EnemyAIData.csv";

    public CellTable Table { get; } = new(text);

    /// <summary>A condition of a rule, as it is written.</summary>
    public readonly record struct Condition(string Code, string Value);

    public List<string>? Find(int id) => Table.FindRow($"{id}") is >= 0 and var row ? Table.Rows[row] : null;

    /// <summary>Adds a rule, which always holds and does nothing.</summary>
    public List<string> Add(int id)
    {
        List<string> row = [.. Enumerable.Repeat("", Table.Columns.Count)];
        Table.Rows.Add(row);
        Set(row, "Id", $"{id}");
        Set(row, "ConditionCode_1", nameof(CONDITION.None));
        Set(row, "ActionCode", nameof(ACTION.None));
        return row;
    }

    /// <summary>Puts a rule behind another one. Those of a group count in the order of the table.</summary>
    public void Put(List<string> row, List<string> behind)
    {
        Table.Rows.Remove(row);
        Table.Rows.Insert(Table.Rows.IndexOf(behind) + 1, row);
    }

    public string Get(List<string> row, string column) => EditedSheet.Get(row, Table.Find(column));

    public void Set(List<string> row, string column, string value)
    {
        if (value.Length > 0 || Table.Find(column) >= 0)
            Table.Set(row, Table.FindOrAdd(column), value);
    }

    /// <summary>
    /// The conditions of a rule. The first one always counts, the others up to the first that is <see cref="CONDITION.None"/>.
    /// </summary>
    public List<Condition> Conditions(List<string> row)
    {
        var all = new List<Condition>();
        for (int i = 1; i <= COUNT; i++)
        {
            string code = Get(row, $"ConditionCode_{i}");
            if (i > 1 && code is "" or nameof(CONDITION.None) && all.Count > 0)
                break;
            all.Add(new Condition(code.Length > 0 ? code : nameof(CONDITION.None), Get(row, $"Value_{i}")));
        }
        return all;
    }

    public void SetConditions(List<string> row, IReadOnlyList<Condition> all)
    {
        for (int i = 0; i < COUNT; i++)
        {
            bool isThere = i < all.Count;
            // Cells behind the last condition stay empty if they were empty.
            if (!isThere && Get(row, $"ConditionCode_{i + 1}").Length == 0)
                continue;
            Set(row, $"ConditionCode_{i + 1}", isThere ? all[i].Code : nameof(CONDITION.None));
            Set(row, $"Value_{i + 1}", isThere ? all[i].Value : "0");
        }
    }

    /// <summary>Whether a text can be a value: one number, two joined by "_", or nothing.</summary>
    public static bool IsValue(string text) =>
        text.Length == 0
        || text.Split('_') is { Length: <= 2 } parts
            && parts.All(static it =>
                int.TryParse(it, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _)
            );

    /// <summary>The ids in a text, such as those of the rules that an enemy's cell names.</summary>
    public static List<int> Ids(string text, char separator = '_') =>
        [
            .. text.Split(separator, StringSplitOptions.RemoveEmptyEntries)
                .Select(static it => int.TryParse(it, CultureInfo.InvariantCulture, out int id) ? id : 0)
                .Where(static it => it != 0),
        ];
}
