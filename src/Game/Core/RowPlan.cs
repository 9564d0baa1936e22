using System.Collections.Concurrent;
using System.Globalization;
using System.Linq.Expressions;
using System.Reflection;

namespace Vimra.Game;

/// <summary>How the columns of a table get into one kind of rows. It is made and compiled once a kind.</summary>
sealed class RowPlan
{
    public static RowPlan Of(Type type) => known.GetOrAdd(type, static t => new RowPlan(t));

    static readonly ConcurrentDictionary<Type, RowPlan> known = new();

    /// <summary>Puts the reader's cell into the row.</summary>
    public Action<object, CellReader> Fill { get; }

    readonly Dictionary<string, (FieldPlan Field, int Slot)> columns = new(StringComparer.Ordinal);

    // "Stack" for the columns "Stack1", "Stack2" …
    readonly Dictionary<string, FieldPlan> numbered = new(StringComparer.Ordinal);

    readonly List<RecordsPlan> records = [];

    RowPlan(Type type)
    {
        var fields = new List<FieldPlan>();
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (field.GetCustomAttribute<NumberedAttribute>() is { } many)
                records.Add(new RecordsPlan(field, many));
            if (field.IsInitOnly || !FieldPlan.CanRead(field))
                continue;
            var marks = Attribute.GetCustomAttributes(field);
            if (marks.Any(it => it is NoColumnAttribute))
                continue;
            var plan = new FieldPlan(this, fields.Count, field, marks);
            fields.Add(plan);
            ColumnAttribute[] named = [.. marks.OfType<ColumnAttribute>()];
            if (named.All(it => it.Slot > 0))
                Add(field.Name, plan, 0);
            foreach (var column in named)
            foreach (string name in column.Names)
                Add(name, plan, column.Slot);
        }
        foreach (var scale in type.GetCustomAttributes<ScaleAttribute>())
        foreach (string name in scale.Fields)
            fields.Single(it => it.Name == name).Scale(scale);
        Fill = Compile(type, fields);
    }

    void Add(string name, FieldPlan field, int slot)
    {
        if (slot == 0 && field.IsNumbered)
            numbered.TryAdd(name, field);
        else
            columns.TryAdd(name, (field, slot - 1));
    }

    /// <summary>The plan of each column; null for one that no field takes.</summary>
    public ColumnPlan?[] Bind(IReadOnlyList<string> header, string language)
    {
        var bound = new ColumnPlan?[header.Count];
        for (int i = 0; i < bound.Length; i++)
            if (NameIn(language, header[i].Replace(" ", "")) is { Length: > 0 } name)
                bound[i] = Find(name);
        return bound;
    }

    static string NameIn(string language, string column)
    {
        if (language.Length == 0 || column is "id" or "Id" or "ID" or "Code")
            return column;
        int end = column.IndexOf(language, StringComparison.Ordinal);
        return end < 0 ? "" : column[..end];
    }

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

    /// <summary>Called when all cells of a row have been read.</summary>
    public void Finish(object row)
    {
        foreach (var many in records)
            many.DropEmpty(row);
    }

    /// <summary>One switch over all fields: <c>case 3: row.Size = cell.Value(row.Size)</c>.</summary>
    static Action<object, CellReader> Compile(Type type, List<FieldPlan> fields)
    {
        var row = Expression.Parameter(typeof(object), "row");
        var cell = Expression.Parameter(typeof(CellReader), "cell");
        var typed = Expression.Variable(type, "typed");
        var cases = fields.Select(it =>
        {
            var field = Expression.Field(typed, it.Info);
            var read = Expression.Call(cell, it.Reading, [it.ValueType], field);
            return Expression.SwitchCase(
                Expression.Block(typeof(void), Expression.Assign(field, read)),
                Expression.Constant(it.Index)
            );
        });
        var body = Expression.Block(
            [typed],
            Expression.Assign(typed, Expression.Convert(row, type)),
            Expression.Switch(Expression.Property(cell, nameof(CellReader.Field)), [.. cases])
        );
        return Expression.Lambda<Action<object, CellReader>>(body, row, cell).Compile();
    }
}

/// <summary>An array of small records, each filled by the columns of its number.</summary>
sealed class RecordsPlan(FieldInfo field, NumberedAttribute mark)
{
    readonly Type kind = field.FieldType.GetElementType()!;

    public FieldPlan? Find(string column) =>
        column.StartsWith(mark.Prefix, StringComparison.Ordinal)
            ? RowPlan.Of(kind).Bind([column[mark.Prefix.Length..]], "")[0]?.Field
            : null;

    /// <summary>The row's record of that number.</summary>
    public object At(object row, int slot)
    {
        var all = (object?[])field.GetValue(row)!;
        if (all.Length <= slot)
        {
            var larger = (object?[])Array.CreateInstance(kind, slot + 1);
            all.CopyTo(larger, 0);
            field.SetValue(row, all = larger);
        }
        return all[slot] ??= Activator.CreateInstance(kind)!;
    }

    public void DropEmpty(object row)
    {
        var all = (object?[])field.GetValue(row)!;
        object[] given = [.. all.OfType<object>().Where(IsGiven)];
        if (given.Length == all.Length)
            return;
        var fewer = Array.CreateInstance(kind, given.Length);
        given.CopyTo(fewer, 0);
        field.SetValue(row, fewer);
    }

    bool IsGiven(object record) =>
        mark.Key.Length == 0
        || Convert.ToInt32(kind.GetField(mark.Key)!.GetValue(record), CultureInfo.InvariantCulture) > 0;
}

/// <summary>
/// One column of a text: its field, and the place in it when the field is an array. The field may stand in one of several
/// records of the row; then the place is that record's.
/// </summary>
sealed record ColumnPlan(string Header, FieldPlan Field, int Slot, RecordsPlan? Records = null)
{
    /// <summary>What a cell must be, for messages.</summary>
    public string Wants => Field.ValueType.IsEnum ? $"a {Field.ValueType.Name}" : "a number that fits";

    public string Print(object row) =>
        Field.Info.GetValue(row) switch
        {
            Array all when Slot >= 0 => Slot < all.Length ? Field.Print(all.GetValue(Slot)!) : "",
            Array all => string.Join(Field.Separator, all.Cast<object>().Select(Field.Print)),
            { } value => Field.Print(value),
            null => "",
        };
}

/// <summary>What a field wants from its cells.</summary>
sealed class FieldPlan
{
    public static bool CanRead(FieldInfo field)
    {
        var type = field.FieldType.GetElementType() ?? field.FieldType;
        return type.IsEnum || type == typeof(int[]) || Array.IndexOf(simple, type) >= 0;
    }

    static readonly Type[] simple =
    [
        typeof(int),
        typeof(float),
        typeof(string),
        typeof(bool),
        typeof(long),
        typeof(byte),
    ];

    public RowPlan Plan { get; }
    public int Index { get; }
    public FieldInfo Info { get; }
    public string Name => Info.Name;
    public Type ValueType => Info.FieldType.GetElementType() ?? Info.FieldType;

    /// <summary>Each of several columns fills its own entry, which can have parts itself.</summary>
    public bool IsNumbered => Info.FieldType.IsArray && (!isSplit || ValueType.IsArray);

    /// <summary>The operation of <see cref="CellReader"/> that reads this field.</summary>
    public string Reading =>
        IsNumbered ? nameof(CellReader.Entry)
        : isSplit ? nameof(CellReader.Parts)
        : nameof(CellReader.Value);

    public char Separator { get; } = '_';
    public double Factor { get; private set; } = 1;
    public bool KeepsMinusOne { get; private set; }
    public bool IsText { get; }
    public bool ZeroIsNone { get; }
    public bool NotZero { get; }

    /// <summary>The names of an enum.</summary>
    public MemberNames? Members { get; }

    readonly bool isSplit;

    public FieldPlan(RowPlan plan, int index, FieldInfo info, Attribute[] marks)
    {
        (Plan, Index, Info) = (plan, index, info);
        foreach (var mark in marks)
            switch (mark)
            {
                case SplitAttribute split:
                    (isSplit, Separator) = (true, split.Separator);
                    break;
                case ScaleAttribute scale:
                    Scale(scale);
                    break;
                case TextAttribute:
                    IsText = true;
                    break;
                case ZeroIsNoneAttribute:
                    ZeroIsNone = true;
                    break;
                case NotZeroAttribute:
                    NotZero = true;
                    break;
            }
        if (ValueType.IsEnum)
            Members = MemberNames.Of(ValueType);
    }

    public void Scale(ScaleAttribute scale) => (Factor, KeepsMinusOne) = (scale.Factor, scale.KeepsMinusOne);

    /// <summary>A value as a cell: numbers in the table's unit.</summary>
    public string Print(object value) =>
        value switch
        {
            bool flag => flag ? "1" : "0",
            float number when KeepsMinusOne && number == -1 => "-1",
            // The float's own digits, not those that a double would show.
            float number => Convert.ToString((float)Math.Round(number / Factor, 4), CultureInfo.InvariantCulture),
            string text when IsText => text.Replace("\n", "\\n").Replace(",", "&nbsp;"),
            _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
        };
}

/// <summary>The members of an enum by name. The last one, "Max", only counts the others.</summary>
sealed class MemberNames
{
    public static MemberNames Of(Type type) => known.GetOrAdd(type, static t => new MemberNames(t));

    static readonly ConcurrentDictionary<Type, MemberNames> known = new();

    readonly Dictionary<string, int>.AlternateLookup<ReadOnlySpan<char>> numbers;
    readonly HashSet<int> all;

    MemberNames(Type type)
    {
        var names = new Dictionary<string, int>(StringComparer.Ordinal);
        string[] members = Enum.GetNames(type);
        var values = Enum.GetValuesAsUnderlyingType(type);
        for (int i = 0; i < members.Length; i++)
            if (!members[i].Equals("max", StringComparison.OrdinalIgnoreCase))
                names[members[i]] = Convert.ToInt32(values.GetValue(i), CultureInfo.InvariantCulture);
        numbers = names.GetAlternateLookup<ReadOnlySpan<char>>();
        all = [.. names.Values];
    }

    /// <summary>By name, or by number as long as a member has it.</summary>
    public bool TryFind(ReadOnlySpan<char> cell, out int number)
    {
        cell = cell.Trim();
        return numbers.TryGetValue(cell, out number)
            || int.TryParse(cell, CultureInfo.InvariantCulture, out number) && all.Contains(number);
    }
}
