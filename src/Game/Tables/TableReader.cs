using System.Collections.Concurrent;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Reads tables into rows. A column fills the field of its name; the field's type tells how:
/// <list type="bullet">
/// <item>numbers and texts as they are; flags are true for 1; enums by name, or by number;</item>
/// <item>an array takes numbered columns ("Stack1", "Stack2" fill <c>Stack</c>), or with <see cref="SplitAttribute"/> the parts
/// of one cell;</item>
/// <item>an empty cell leaves the field as the row was made, a line without any cell makes no row.</item>
/// </list>
/// A bad cell is reported with file, line and column, and skipped.
/// </summary>
public static class TableReader
{
    /// <summary>Reads all rows of a table, in their order. A missing text is an empty table.</summary>
    /// <param name="name">The table's name, without folder.</param>
    public static List<T> Read<T>(string name)
        where T : class, new() => TableText.Find(name) is { } text ? [.. Rows<T>(new CellReader(name, text))] : [];

    /// <summary>Reads a table by the key of its rows. The first row of a repeated key stays.</summary>
    public static OrderedDictionary<TKey, T> Read<TKey, T>(string name, Func<T, TKey> key)
        where TKey : notnull
        where T : class, new() => TableText.Find(name) is { } text ? Parse(name, text, key) : [];

    /// <summary>Reads a table from a text that is already at hand.</summary>
    public static OrderedDictionary<TKey, T> Parse<TKey, T>(string name, string text, Func<T, TKey> key)
        where TKey : notnull
        where T : class, new()
    {
        var all = new OrderedDictionary<TKey, T>();
        var cells = new CellReader(name, text);
        foreach (var row in Rows<T>(cells))
            if (!all.TryAdd(key(row), row))
                Report(name, cells.Line, "", $"There is a second row {key(row)}.");
        return all;
    }

    /// <summary>
    /// Puts one cell into a row, as if it stood in a table. False if the row has no such column or the text makes no sense.
    /// </summary>
    public static bool Set(object row, string column, string text) =>
        RowPlan.Of(row.GetType()).Bind([column])[0]?.TryFill(row, text) == true;

    /// <summary>All faults in tables since the start, for the check of the content.</summary>
    public static IReadOnlyCollection<string> Issues => issues;

    static readonly ConcurrentQueue<string> issues = [];

    internal static void Report(string table, int line, string column, string text)
    {
        if (TableText.IsWarmUp)
            return;
        string issue = $"{table}.csv:{line}: {(column.Length > 0 ? column + ": " : "")}{text}";
        issues.Enqueue(issue);
        Log.Once(LogKind.Warning, issue);
    }

    static IEnumerable<T> Rows<T>(CellReader cells)
        where T : class, new()
    {
        var header = new List<string>();
        while (cells.NextCell())
            header.Add(cells.Cell.ToString());
        var plan = RowPlan.Of(typeof(T));
        var columns = plan.Bind(header);
        for (int i = 0; i < columns.Length; i++)
            if (columns[i] is null && !plan.IsRemark(header[i]))
                Report(cells.Table, 1, header[i], "Nobody reads this column.");
        while (cells.NextLine())
        {
            T? row = null;
            for (int i = 0; cells.NextCell(); i++)
            {
                if (cells.Cell.IsEmpty || i >= columns.Length)
                    continue;
                row ??= new T();
                if (columns[i] is { } column && !column.TryFill(row, cells.Cell))
                    Report(cells.Table, cells.Line, column.Header, $"\"{cells.Cell}\" is not {column.Wants}.");
            }
            if (row is null)
                continue;
            plan.Finish(row);
            yield return row;
        }
    }
}
