using System.Globalization;
using System.Reflection;

namespace Vimra.Game;

/// <summary>Fills an array of small records. The number of a column tells which record it belongs to.</summary>
sealed class RecordsPlan(FieldInfo field, NumberedAttribute mark)
{
    readonly Type kind = field.FieldType.GetElementType()!;

    public FieldPlan? Find(string column) =>
        column.StartsWith(mark.Prefix, StringComparison.Ordinal)
            ? RowPlan.Of(kind).Bind([column[mark.Prefix.Length..]])[0]?.Field
            : null;

    /// <summary>The record of a row by its index, from 0; it is made if there is none.</summary>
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
/// One column of a text: the field that it fills, and the index if that is an array. For a field of <see cref="Records"/>, the
/// index is that of the record.
/// </summary>
sealed record ColumnPlan(string Header, FieldPlan Field, int Slot, RecordsPlan? Records = null)
{
    /// <summary>Describes the cells that the column takes, for messages.</summary>
    public string Wants => Field.ValueType.IsEnum ? $"a {Field.ValueType.Name}" : "a number that fits";

    /// <summary>Puts a cell into the row. False if it makes no sense there; the field stays then.</summary>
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
