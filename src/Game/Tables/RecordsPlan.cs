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
