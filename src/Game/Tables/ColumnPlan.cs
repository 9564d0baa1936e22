namespace Vimra.Game;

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
