namespace Vimra.Game;

/// <summary>
/// The name of a field's column, if it differs from the field's. Several possible names are separated by '|'. With
/// <see cref="Slot"/>, the column fills one entry of an array, counted from 1 like the numbered columns.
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
/// Marks an array of small records: the columns "RewardType2" and "Stack2" fill the fields of the second one. A number without
/// any cell makes no record.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NumberedAttribute(string prefix = "") : Attribute
{
    /// <summary>The text before the fields' names in the columns.</summary>
    public string Prefix { get; } = prefix;

    /// <summary>The name of a field of the record. If that is 0, there is no record.</summary>
    public string Key { get; init; } = "";
}

/// <summary>
/// Multiplies the number in the table: by 0.01 for percents, by 0.001 for milliseconds, by 1 for a whole number whose decimals are
/// cut off. On a class, it names the fields that it holds for.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class, AllowMultiple = true)]
public sealed class ScaleAttribute(double factor, params string[] fields) : Attribute
{
    public double Factor { get; } = factor;
    public string[] Fields { get; } = fields;

    /// <summary>Whether -1 stands for "none" and isn't multiplied.</summary>
    public bool KeepsMinusOne { get; init; }
}

/// <summary>Names columns that are only for the people who write the table. "Desc" is one in every table.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RemarksAttribute(params string[] columns) : Attribute
{
    public string[] Columns { get; } = columns;
}

/// <summary>Marks a text in which "\n" breaks the line and "&amp;nbsp;" is a comma.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextAttribute : Attribute;

/// <summary>Marks a field for which a cell of 0 means an empty text or an empty list.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ZeroIsNoneAttribute : Attribute;

/// <summary>Marks a flag that is set by every number but 0, not only by 1.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotZeroAttribute : Attribute;

/// <summary>Marks a field that no column fills.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NoColumnAttribute : Attribute;
