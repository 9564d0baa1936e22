namespace Vimra.Game;

/// <summary>
/// The name of a field's column, where it differs. Several names are told apart by '|'. An array takes one more column
/// into the place <see cref="Slot"/>, counted from 1 like the numbered ones.
/// </summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class ColumnAttribute(string names) : Attribute
{
    public string[] Names { get; } = names.Split('|');
    public int Slot { get; init; }
}

/// <summary>The field takes one cell with several parts.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SplitAttribute(char separator = '_') : Attribute
{
    public char Separator { get; } = separator;
}

/// <summary>
/// An array of small records: the columns "RewardType2" and "Stack2" fill the second one's fields. A number without any cell
/// makes no record.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NumberedAttribute(string prefix = "") : Attribute
{
    /// <summary>What stands before the fields' names in the columns.</summary>
    public string Prefix { get; } = prefix;

    /// <summary>A field of the record. Where it is 0, there is no record.</summary>
    public string Key { get; init; } = "";
}

/// <summary>
/// The number in the table is multiplied: 0.01 for percents, 0.001 for milliseconds. On a class it names the inherited
/// fields that it holds for.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class, AllowMultiple = true)]
public sealed class ScaleAttribute(double factor, params string[] fields) : Attribute
{
    public double Factor { get; } = factor;
    public string[] Fields { get; } = fields;

    /// <summary>-1 stands for "none" and stays as it is.</summary>
    public bool KeepsMinusOne { get; init; }
}

/// <summary>Columns that are only for whoever writes the table, as "Desc" is in every one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RemarksAttribute(params string[] columns) : Attribute
{
    public string[] Columns { get; } = columns;
}

/// <summary>"\n" in the cell breaks the line and "&amp;nbsp;" is a comma.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextAttribute : Attribute;

/// <summary>A cell of 0 stands for nothing: an empty text, an empty list.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ZeroIsNoneAttribute : Attribute;

/// <summary>A flag that every number but 0 sets, not only 1.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotZeroAttribute : Attribute;

/// <summary>No column fills this field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NoColumnAttribute : Attribute;
