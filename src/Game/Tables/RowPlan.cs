using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Vimra.Game;

/// <summary>
/// Tells which column fills which field, for one kind of rows. It is worked out once for each kind. Compiled code would read a
/// cell faster, but a program that has just started reads its tables sooner this way.
/// </summary>
sealed class RowPlan
{
    public static RowPlan Of(Type type) => known.GetOrAdd(type, static t => new RowPlan(t));

    /// <summary>
    /// Reads every table once from an empty text, on other threads, so that the code is compiled before the first real reading.
    /// </summary>
    public static void PrepareAll() =>
        prepared ??= Task.Run(static () =>
            Parallel.ForEach(
                typeof(RowPlan)
                    .Assembly.GetTypes()
                    .Where(static it => !it.IsAbstract && it.IsSubclassOf(typeof(DataClassParent))),
                static it => ((DataClassParent)Activator.CreateInstance(it)!).WarmUp()
            )
        );

    static Task? prepared;

    static readonly ConcurrentDictionary<Type, RowPlan> known = new();

    readonly Dictionary<string, (FieldPlan Field, int Slot)> columns = new(StringComparer.Ordinal);

    // "Stack" for the columns "Stack1", "Stack2" …
    readonly Dictionary<string, FieldPlan> numbered = new(StringComparer.Ordinal);

    readonly List<RecordsPlan> records = [];
    readonly string[] remarks;

    RowPlan(Type type)
    {
        remarks = type.GetCustomAttribute<RemarksAttribute>()?.Columns ?? [];
        var scales = Attribute.GetCustomAttributes(type, typeof(ScaleAttribute)).Cast<ScaleAttribute>().ToArray();
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (field.IsInitOnly)
                continue;
            var marks = Attribute.GetCustomAttributes(field);
            if (Array.Find(marks, it => it is NumberedAttribute) is NumberedAttribute many)
                records.Add(new RecordsPlan(field, many));
            if (!FieldPlan.CanRead(field) || Array.Exists(marks, it => it is NoColumnAttribute))
                continue;
            var plan = new FieldPlan(field, marks, Array.Find(scales, it => it.Fields.Contains(field.Name)));
            ColumnAttribute[] columnMarks = [.. marks.OfType<ColumnAttribute>()];
            foreach (var column in columnMarks)
            foreach (string name in column.Names)
                Add(name, plan, column.Slot);
            // A mark with a slot only adds a column to the usual ones.
            if (!Array.Exists(columnMarks, static it => it.Slot == 0))
                Add(field.Name, plan, 0);
        }
    }

    void Add(string name, FieldPlan field, int slot)
    {
        if (slot == 0 && field.IsNumbered)
            numbered.TryAdd(name, field);
        else
            columns.TryAdd(name, (field, slot - 1));
    }

    /// <summary>The plan of each column; null for one that no field takes.</summary>
    public ColumnPlan?[] Bind(IReadOnlyList<string> header) => [.. header.Select(it => Find(it.Replace(" ", "")))];

    ColumnPlan? Find(string name)
    {
        if (columns.TryGetValue(name, out var exact))
            return new ColumnPlan(name, exact.Field, exact.Slot);
        // "Stack12" and "Stack_12" are the twelfth entry of "Stack".
        string stem = name.TrimEnd("0123456789".ToCharArray());
        if (!int.TryParse(name.AsSpan(stem.Length), CultureInfo.InvariantCulture, out int number) || number < 1)
            return null;
        if (numbered.TryGetValue(stem.TrimEnd('_'), out var field))
            return new ColumnPlan(name, field, number - 1);
        foreach (var many in records)
            if (many.Find(stem) is { } part)
                return new ColumnPlan(name, part, number - 1, many);
        return null;
    }

    /// <summary>Whether a column of this name is a remark, which no field has to take.</summary>
    public bool IsRemark(string header) => header is "" or "Desc" || remarks.Contains(header);

    /// <summary>Called when all cells of a row have been read.</summary>
    public void Finish(object row)
    {
        foreach (var many in records)
            many.DropEmpty(row);
    }
}
