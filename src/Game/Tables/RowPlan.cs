using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Vimra.Game;

/// <summary>
/// Which column gets into which field of one kind of rows. It is worked out once a kind. Compiling it would read a cell
/// faster, but a program that has just started reads its tables sooner this way.
/// </summary>
sealed class RowPlan
{
    public static RowPlan Of(Type type) => known.GetOrAdd(type, static t => new RowPlan(t));

    /// <summary>Reads every table once from nothing, on other threads, so that the first true reading finds its code ready.</summary>
    public static void PrepareAll() =>
        prepared ??= Task.Run(static () =>
            Parallel.ForEach(
                typeof(RowPlan)
                    .Assembly.GetTypes()
                    .Where(static it => !it.IsAbstract && it.IsSubclassOf(typeof(DataClassParent))),
                static it => ((DataClassParent)Activator.CreateInstance(it)!).Rehearse()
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
            bool hasName = false;
            foreach (var mark in marks)
                if (mark is ColumnAttribute column)
                {
                    hasName |= column.Slot == 0;
                    foreach (string name in column.Names)
                        Add(name, plan, column.Slot);
                }
            if (!hasName)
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

    /// <summary>The column is that of a field in some language, such as "Name_KR".</summary>
    public bool IsTranslation(string header) =>
        header.LastIndexOf('_') is > 0 and var end && Find(header[..end]) is not null;

    /// <summary>Nobody has to read a column of this name.</summary>
    public bool IsRemark(string header) => header is "" or "Desc" || remarks.Contains(header);

    /// <summary>Called when all cells of a row have been read.</summary>
    public void Finish(object row)
    {
        foreach (var many in records)
            many.DropEmpty(row);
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
/// One column of a text: its field, and the place in it when the field has several columns. The field may stand in one of
/// several records of the row; then the place is that record's.
/// </summary>
sealed record ColumnPlan(string Header, FieldPlan Field, int Slot, RecordsPlan? Records = null)
{
    /// <summary>What a cell must be, for messages.</summary>
    public string Wants => Field.ValueType.IsEnum ? $"a {Field.ValueType.Name}" : "a number that fits";

    /// <summary>Puts a cell into the row; false when it makes no sense there, and the field stays.</summary>
    public bool TryFill(object row, ReadOnlySpan<char> cell)
    {
        if (Field.Read(cell) is not { } value)
            return false;
        if (Records is not null)
            Field.Info.SetValue(Records.At(row, Slot), value);
        else if (Slot >= 0)
            SetEntry(row, value);
        else
            Field.Info.SetValue(row, value);
        return true;
    }

    public string Print(object row) =>
        Field.Info.GetValue(row) switch
        {
            Array all when Slot >= 0 => Slot < all.Length ? Field.Print(all.GetValue(Slot)!) : "",
            Array all => string.Join(Field.Separator, all.Cast<object>().Select(Field.Print)),
            { } value => Field.Print(value),
            null => "",
        };

    void SetEntry(object row, object value)
    {
        var all = (Array?)Field.Info.GetValue(row);
        if (all is null || all.Length <= Slot)
        {
            var larger = Array.CreateInstance(Field.ValueType, Slot + 1);
            if (larger is string[] texts)
                Array.Fill(texts, "");
            all?.CopyTo(larger, 0);
            Field.Info.SetValue(row, all = larger);
        }
        all.SetValue(value, Slot);
    }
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
        typeof(double),
        typeof(string),
        typeof(bool),
        typeof(long),
        typeof(byte),
    ];

    public FieldInfo Info { get; }
    public Type ValueType { get; }
    public char Separator { get; } = '_';

    /// <summary>Each of several columns fills its own entry, which can have parts itself.</summary>
    public bool IsNumbered { get; }

    readonly bool isSplit;
    readonly double factor = 1;
    readonly bool keepsMinusOne;
    readonly bool isText;
    readonly bool zeroIsNone;
    readonly bool notZero;
    readonly MemberNames? members;
    readonly TypeCode kind;

    public FieldPlan(FieldInfo info, Attribute[] marks, ScaleAttribute? scale)
    {
        Info = info;
        ValueType = info.FieldType.GetElementType() ?? info.FieldType;
        foreach (var mark in marks)
            switch (mark)
            {
                case SplitAttribute split:
                    (isSplit, Separator) = (true, split.Separator);
                    break;
                case ScaleAttribute own:
                    scale ??= own;
                    break;
                case TextAttribute:
                    isText = true;
                    break;
                case ZeroIsNoneAttribute:
                    zeroIsNone = true;
                    break;
                case NotZeroAttribute:
                    notZero = true;
                    break;
            }
        if (scale is not null)
            (factor, keepsMinusOne) = (scale.Factor, scale.KeepsMinusOne);
        IsNumbered = info.FieldType.IsArray && (!isSplit || ValueType.IsArray);
        var part = ValueType.GetElementType() ?? ValueType;
        if (part.IsEnum)
            members = MemberNames.Of(part);
        kind = Type.GetTypeCode(part);
    }

    /// <summary>What a cell says; null when it makes no sense.</summary>
    public object? Read(ReadOnlySpan<char> cell) => isSplit ? ReadParts(cell) : ReadOne(cell);

    Array? ReadParts(ReadOnlySpan<char> cell)
    {
        var type = ValueType.GetElementType() ?? ValueType;
        if (zeroIsNone && cell is "0")
            return Array.CreateInstance(type, 0);
        var values = new List<object>();
        foreach (var part in cell.Split(Separator))
            if (cell[part].IsEmpty)
                continue;
            else if (ReadOne(cell[part]) is { } value)
                values.Add(value);
            else
                return null;
        var all = Array.CreateInstance(type, values.Count);
        for (int i = 0; i < all.Length; i++)
            all.SetValue(values[i], i);
        return all;
    }

    object? ReadOne(ReadOnlySpan<char> cell)
    {
        if (members is not null)
            return members.Find(cell);
        if (kind == TypeCode.String)
            return Text(cell);
        if (kind == TypeCode.Single)
            return TryNumber(cell, out double number) && float.IsFinite((float)number) ? (float)number : null;
        if (kind == TypeCode.Double)
            return TryNumber(cell, out double exact) ? exact : null;
        if (!TryWhole(cell, out long whole))
            return null;
        return kind switch
        {
            TypeCode.Int32 when whole is >= int.MinValue and <= int.MaxValue => (int)whole,
            TypeCode.Boolean => notZero ? whole != 0 : whole == 1,
            TypeCode.Int64 => whole,
            TypeCode.Byte when whole is >= 0 and <= byte.MaxValue => (byte)whole,
            _ => null,
        };
    }

    string Text(ReadOnlySpan<char> cell)
    {
        if (zeroIsNone && cell is "0")
            return "";
        string text = cell.ToString();
        return isText ? text.Replace("\\n", "\n").Replace("&nbsp;", ",") : text;
    }

    bool TryNumber(ReadOnlySpan<char> cell, out double number)
    {
        if (
            !double.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out number)
            || !double.IsFinite(number)
        )
            return false;
        if (!(keepsMinusOne && number == -1))
            number *= factor;
        return true;
    }

    /// <summary>A whole number; what stands behind a point is cut off.</summary>
    bool TryWhole(ReadOnlySpan<char> cell, out long number)
    {
        if (factor == 1 && long.TryParse(cell, CultureInfo.InvariantCulture, out number))
            return true;
        bool isGood = TryNumber(cell, out double exact) && Math.Abs(exact) < 9e15;
        number = isGood ? (long)exact : 0;
        return isGood;
    }

    /// <summary>A value as a cell: numbers in the table's unit.</summary>
    public string Print(object value) =>
        value switch
        {
            bool flag => flag ? "1" : "0",
            float number when keepsMinusOne && number == -1 => "-1",
            // The float's own digits, not those that a double would show.
            float number => ((float)Math.Round(number / factor, 4)).ToString(CultureInfo.InvariantCulture),
            string text when isText => text.Replace("\n", "\\n").Replace(",", "&nbsp;"),
            _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
        };
}

/// <summary>The members of an enum by name. The last one, "Max", only counts the others.</summary>
sealed class MemberNames
{
    public static MemberNames Of(Type type) => known.GetOrAdd(type, static t => new MemberNames(t));

    static readonly ConcurrentDictionary<Type, MemberNames> known = new();

    readonly Dictionary<string, object>.AlternateLookup<ReadOnlySpan<char>> byName;
    readonly Dictionary<int, object> byNumber = [];

    MemberNames(Type type)
    {
        var names = new Dictionary<string, object>(StringComparer.Ordinal);
        var members = Enum.GetValues(type);
        int i = 0;
        foreach (string name in Enum.GetNames(type))
        {
            object member = members.GetValue(i++)!;
            if (name.Equals("max", StringComparison.OrdinalIgnoreCase))
                continue;
            names.Add(name, member);
            byNumber.TryAdd(Convert.ToInt32(member, CultureInfo.InvariantCulture), member);
        }
        byName = names.GetAlternateLookup<ReadOnlySpan<char>>();
    }

    /// <summary>By name, or by number as long as a member has it.</summary>
    public object? Find(ReadOnlySpan<char> cell)
    {
        if (cell.Contains(' '))
            cell = cell.ToString().Replace(" ", "");
        return byName.TryGetValue(cell, out object? member) ? member
            : int.TryParse(cell, CultureInfo.InvariantCulture, out int number) ? byNumber.GetValueOrDefault(number)
            : null;
    }
}
