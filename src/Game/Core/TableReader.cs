using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Reads tables into rows. A column fills the field of its name; the field's type tells how:
/// <list type="bullet">
/// <item>numbers and texts as they are; flags are true for 1; enums by name, or by number;</item>
/// <item>an array takes numbered columns ("Stack1", "Stack2" fill <c>Stack</c>), or with <see cref="SplitAttribute"/> the parts
/// of one cell;</item>
/// <item>an empty cell leaves the field as the row was made.</item>
/// </list>
/// A bad cell is reported with file, line and column, and skipped.
/// </summary>
public static class TableReader
{
    /// <summary>Reads all rows of a table, in their order. A missing text is an empty table.</summary>
    public static List<T> Read<T>(string name)
        where T : class, new()
    {
        var rows = new List<T>();
        if (TableText.Find(name) is not { } text)
        {
            Log.Once(LogKind.Info, $"There is no table \"{name}\".");
            return rows;
        }
        var lines = new LineWalk(text);
        if (!lines.Next(out var header))
            return rows;
        var columns = RowPlan.Of(typeof(T)).Bind(name, header.ToString().Split(','));
        while (lines.Next(out var line))
            if (line.Length > 0)
                rows.Add(ReadRow<T>(name, lines.Number, line, columns));
        return rows;
    }

    /// <summary>Reads a table by the key of its rows. The first row of a repeated key stays.</summary>
    public static OrderedDictionary<TKey, T> Read<TKey, T>(string name, Func<T, TKey> key)
        where TKey : notnull
        where T : class, new()
    {
        var all = new OrderedDictionary<TKey, T>();
        foreach (var row in Read<T>(name))
            if (!all.TryAdd(key(row), row))
                Report(name, 0, "", $"There is a second row {key(row)}.");
        return all;
    }

    /// <summary>What has been wrong in tables since the start, for the check of the content.</summary>
    public static IReadOnlyCollection<string> Issues => issues;

    static readonly ConcurrentQueue<string> issues = [];

    internal static void Report(string table, int line, string column, string text)
    {
        string issue = $"{table}.csv:{line}: {(column.Length > 0 ? column + ": " : "")}{text}";
        issues.Enqueue(issue);
        Log.Once(LogKind.Warning, issue);
    }

    static T ReadRow<T>(string name, int number, ReadOnlySpan<char> line, ColumnPlan?[] columns)
        where T : class, new()
    {
        var row = new T();
        int at = 0;
        foreach (var cell in line.Split(','))
        {
            if (at >= columns.Length)
                break;
            if (columns[at++] is { } column && line[cell] is { Length: > 0 } text && !column.TrySet(row, text))
                Report(name, number, column.Header, $"\"{text}\" is not {column.Wants}.");
        }
        return row;
    }
}

/// <summary>Walks the lines of a text, whatever ends them.</summary>
ref struct LineWalk(ReadOnlySpan<char> text)
{
    ReadOnlySpan<char> rest = text;

    /// <summary>The line last given, from 1.</summary>
    public int Number { get; private set; }

    public bool Next(out ReadOnlySpan<char> line)
    {
        line = default;
        if (rest.IsEmpty)
            return false;
        Number++;
        int end = rest.IndexOfAny('\n', '\r');
        if (end < 0)
        {
            line = rest;
            rest = default;
            return true;
        }
        line = rest[..end];
        bool isPair = rest[end] == '\r' && end + 1 < rest.Length && rest[end + 1] == '\n';
        rest = rest[(end + (isPair ? 2 : 1))..];
        return true;
    }
}

/// <summary>The name of a field's column, where it differs. Several names are told apart by '|'.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ColumnAttribute(string names) : Attribute
{
    public string[] Names { get; } = names.Split('|');
}

/// <summary>The field takes one cell with several parts.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SplitAttribute(char separator = '_') : Attribute
{
    public char Separator { get; } = separator;
}

/// <summary>The number in the table is multiplied: 0.01 for percents, 0.001 for milliseconds.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ScaleAttribute(double factor) : Attribute
{
    public double Factor { get; } = factor;
}

/// <summary>"\n" in the cell breaks the line and "&amp;nbsp;" is a comma.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextAttribute : Attribute;

/// <summary>No column fills this field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NoColumnAttribute : Attribute;

/// <summary>The fields of a kind of rows by the columns that fill them.</summary>
sealed class RowPlan
{
    public static RowPlan Of(Type type) => known.GetOrAdd(type, static t => new RowPlan(t));

    static readonly ConcurrentDictionary<Type, RowPlan> known = new();

    readonly Dictionary<string, FieldInfo> fields = new(StringComparer.Ordinal);

    RowPlan(Type type)
    {
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (field.IsInitOnly || field.IsDefined(typeof(NoColumnAttribute)))
                continue;
            foreach (string name in field.GetCustomAttribute<ColumnAttribute>()?.Names ?? [field.Name])
                fields[name] = field;
        }
    }

    /// <summary>The plan of each column; null for one that nobody reads.</summary>
    public ColumnPlan?[] Bind(string table, string[] header)
    {
        var columns = new ColumnPlan?[header.Length];
        for (int i = 0; i < header.Length; i++)
        {
            string name = header[i].Replace(" ", "");
            if (fields.TryGetValue(name, out var field))
                columns[i] = new ColumnPlan(name, field, slot: -1);
            else if (
                Numbered(name) is var (stem, number)
                && fields.TryGetValue(stem, out field)
                && field.FieldType.IsArray
            )
                columns[i] = new ColumnPlan(name, field, number);
        }
        return columns;
    }

    /// <summary>"Stack12" is slot 11 of "Stack".</summary>
    static (string Stem, int Slot)? Numbered(string name)
    {
        int digits = name.Length;
        while (digits > 0 && char.IsAsciiDigit(name[digits - 1]))
            digits--;
        if (digits == name.Length || digits == 0)
            return null;
        int number = int.Parse(name.AsSpan(digits), CultureInfo.InvariantCulture);
        return number > 0 ? (name[..digits].TrimEnd('_'), number - 1) : null;
    }
}

/// <summary>How one column's cells go into their field.</summary>
sealed class ColumnPlan
{
    public string Header { get; }

    /// <summary>What a cell must be, for messages.</summary>
    public string Wants => type.IsEnum ? $"a {type.Name}" : "a number";

    readonly FieldInfo field;
    readonly Type type;
    readonly int slot;
    readonly char separator;
    readonly double factor;
    readonly bool isText;
    readonly bool isList;

    public ColumnPlan(string header, FieldInfo field, int slot)
    {
        (Header, this.field, this.slot) = (header, field, slot);
        separator = field.GetCustomAttribute<SplitAttribute>()?.Separator ?? '\0';
        factor = field.GetCustomAttribute<ScaleAttribute>()?.Factor ?? 1;
        isText = field.IsDefined(typeof(TextAttribute));
        isList = field.FieldType.IsGenericType;
        type =
            field.FieldType.IsArray ? field.FieldType.GetElementType()!
            : isList ? field.FieldType.GetGenericArguments()[0]
            : field.FieldType;
    }

    public bool TrySet(object row, ReadOnlySpan<char> cell)
    {
        if (separator != '\0')
            return TrySplit(row, cell);
        if (!TryRead(cell, out object? value))
            return false;
        if (slot >= 0)
            SetSlot(row, value);
        else
            field.SetValue(row, value);
        return true;
    }

    void SetSlot(object row, object? value)
    {
        var all = (Array?)field.GetValue(row);
        if (all is null || all.Length <= slot)
        {
            var larger = Array.CreateInstance(type, slot + 1);
            if (type == typeof(string))
                Array.Fill((string[])larger, "");
            all?.CopyTo(larger, 0);
            field.SetValue(row, all = larger);
        }
        all.SetValue(value, slot);
    }

    bool TrySplit(object row, ReadOnlySpan<char> cell)
    {
        var parts = new List<object?>();
        foreach (var range in cell.Split(separator))
        {
            if (cell[range].IsEmpty)
                continue;
            if (!TryRead(cell[range], out object? value))
                return false;
            parts.Add(value);
        }
        var all = Array.CreateInstance(type, parts.Count);
        for (int i = 0; i < all.Length; i++)
            all.SetValue(parts[i], i);
        field.SetValue(row, isList ? Activator.CreateInstance(field.FieldType, all) : all);
        return true;
    }

    bool TryRead(ReadOnlySpan<char> cell, out object? value)
    {
        value = null;
        if (type == typeof(string))
        {
            string text = cell.ToString();
            value = isText ? text.Replace("\\n", "\n").Replace("&nbsp;", ",") : text;
            return true;
        }
        if (type == typeof(bool))
        {
            value = cell is "1";
            return cell is "0" or "1" || int.TryParse(cell, CultureInfo.InvariantCulture, out _);
        }
        if (type.IsEnum)
            return TryReadEnum(cell, out value);
        if (!double.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out double number))
            return false;
        if (factor != 1)
            number *= factor;
        return TryFit(number, out value);
    }

    bool TryReadEnum(ReadOnlySpan<char> cell, out object? value)
    {
        if (
            Enum.TryParse(type, cell, ignoreCase: false, out value)
            && (Enum.IsDefined(type, value!) || cell[0] is '-' or < ':')
        )
            return true;
        value = null;
        return false;
    }

    bool TryFit(double number, out object? value)
    {
        value = null;
        if (type == typeof(float))
            value = (float)number;
        else if (type == typeof(double))
            value = number;
        else if (type == typeof(int) && number is >= int.MinValue and <= int.MaxValue)
            value = (int)number;
        else if (type == typeof(long) && Math.Abs(number) < 9e15)
            value = (long)number;
        return value is not null;
    }
}
