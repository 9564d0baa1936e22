namespace Vimra.Game;

/// <summary>One column of a text, and the field that it fills.</summary>
/// <param name="Slot">The index in a field that is an array; -1 for one that isn't. With <paramref name="Records"/>, the index of
/// the record.</param>
/// <param name="Records">The array of records whose field it is; null for a field of the row itself.</param>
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
