/*
 * Splits comma-separated text in a single forward pass and converts each cell to the type of its
 * field. A caller goes through a line with NextCell, gives the current cell to TryFill, and moves
 * on with NextLine; the first line needs no NextLine. TryFill passes this reader to the plan's
 * Fill, for which Value, Entry and Parts convert the cell by way of TryRead. Those three return
 * values, not success, so a failure travels back through isBad.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Vimra.Game;

/// <summary>Walks the cells of a table's text and reads them as what their fields hold.</summary>
sealed class CellReader(string table, string text)
{
    public string Table => table;

    /// <summary>The line of the cell, from 1.</summary>
    public int Line { get; private set; } = 1;

    public ReadOnlySpan<char> Cell => text.AsSpan(start, length);

    /// <summary>The field that the cell goes to, for <see cref="RowPlan.Fill"/>.</summary>
    public int Field => column.Field.Index;

    // Editors leave a mark of the encoding at the start.
    int next = text.StartsWith('\uFEFF') ? 1 : 0;
    int start;
    int length;
    /// <summary>
    /// Set as soon as the last cell of a line is read, so that cell is still current while this is
    /// true.
    /// </summary>
    bool isLineOver;
    /// <summary>
    /// Null until the first TryFill; Field, Value, Entry and Parts depend on it.
    /// </summary>
    ColumnPlan column = null!;
    bool isBad;

    public bool NextCell()
    {
        if (isLineOver)
            return false;
        start = next;
        length = text.AsSpan(start).IndexOfAny(',', '\n', '\r');
        if (length < 0)
            length = text.Length - start;
        next = start + length;
        // Only a comma promises another cell, so "a," gives "a" and then an empty cell.
        if (next < text.Length && text[next] == ',')
            next++;
        else
            isLineOver = true;
        return true;
    }

    public bool NextLine()
    {
        // Skips cells that the caller left unread, so that next stands on the line break or at the
        // end of the text. A break that ends the text starts no further line.
        while (NextCell()) { }
        if (next < text.Length)
            next += text.AsSpan(next).StartsWith("\r\n") ? 2 : 1;
        Line++;
        isLineOver = next >= text.Length;
        return !isLineOver;
    }

    /// <summary>Puts the cell into the row; false when it makes no sense there, and the field stays.</summary>
    public bool TryFill(object row, ColumnPlan column)
    {
        this.column = column;
        isBad = false;
        column.Field.Plan.Fill(column.Records?.At(row, column.Slot) ?? row, this);
        return !isBad;
    }

    /// <summary>The whole cell as one value.</summary>
    public T Value<T>(T old) => TryRead<T>(Cell, out var value) ? value : old;

    /// <summary>The cell as one entry of an array that several columns fill.</summary>
    public T[] Entry<T>(T[]? all)
    {
        all ??= [];
        if (!TryRead<T>(Cell, out var value))
            return all;
        int from = all.Length;
        // With one entry present and Slot 2, the array grows to three. Strings get "" in the gap
        // instead of null; other types keep their default.
        if (from <= column.Slot)
            Array.Resize(ref all, column.Slot + 1);
        if (typeof(T) == typeof(string))
            for (int i = from; i < column.Slot; i++)
                all[i] = (T)(object)"";
        all[column.Slot] = value;
        return all;
    }

    /// <summary>The parts of the cell as an array.</summary>
    public T[] Parts<T>(T[]? old)
    {
        if (column.Field.ZeroIsNone && Cell is "0")
            return [];
        // The separators give the upper limit; empty parts are skipped and the array is cut at the
        // end. With ';' as separator, "1;;3" reserves three places and returns two. One bad part
        // discards all the new values.
        var all = new T[Cell.Count(column.Field.Separator) + 1];
        int count = 0;
        foreach (var part in Cell.Split(column.Field.Separator))
        {
            if (Cell[part].IsEmpty)
                continue;
            if (!TryRead<T>(Cell[part], out all[count++]))
                return old ?? [];
        }
        return count == all.Length ? all : all[..count];
    }

    bool TryRead<T>(ReadOnlySpan<char> cell, out T value)
    {
        value = default!;
        bool isGood;
        if (typeof(T) == typeof(string))
        {
            value = (T)(object)Text(cell);
            return true;
        }
        if (typeof(T) == typeof(int[]))
        {
            // Parts reads the whole current cell, not the argument, and reports failure only
            // through isBad.
            value = (T)(object)Parts<int>(null);
            return !isBad;
        }
        if (typeof(T) == typeof(float))
        {
            isGood = TryNumber(cell, out double number);
            value = (T)(object)(float)number;
        }
        else if (typeof(T) == typeof(bool))
        {
            isGood = TryWhole(cell, out long number);
            // A 2 is true with NotZero and false without it.
            value = (T)(object)(column.Field.NotZero ? number != 0 : number == 1);
        }
        else if (typeof(T) == typeof(long))
        {
            isGood = TryWhole(cell, out long number);
            value = (T)(object)number;
        }
        else if (typeof(T) == typeof(byte))
        {
            isGood = TryWhole(cell, out long number) && number is >= 0 and <= byte.MaxValue;
            value = (T)(object)(byte)number;
        }
        else if (typeof(T) == typeof(int))
        {
            isGood = TryWhole(cell, out long number) && number is >= int.MinValue and <= int.MaxValue;
            value = (T)(object)(int)number;
        }
        else
        {
            isGood = column.Field.Members!.TryFind(cell, out int member);
            // Reinterprets the int's bits without a check, so T must be an enum that is stored as
            // an int.
            value = Unsafe.As<int, T>(ref member);
        }
        if (!isGood)
            isBad = true;
        return isGood;
    }

    string Text(ReadOnlySpan<char> cell)
    {
        if (column.Field.ZeroIsNone && cell is "0")
            return "";
        string text = cell.ToString();
        // A real comma or line break would end the cell, so text spells them as "&nbsp;" and a
        // backslash with n.
        return column.Field.IsText ? text.Replace("\\n", "\n").Replace("&nbsp;", ",") : text;
    }

    bool TryNumber(ReadOnlySpan<char> cell, out double number)
    {
        if (
            !double.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out number)
            || !double.IsFinite(number)
        )
            return false;
        // With a factor of 0.001, 1500 becomes 1.5, while a kept -1 stays -1.
        if (!(column.Field.KeepsMinusOne && number == -1))
            number *= column.Field.Factor;
        return true;
    }

    /// <summary>A whole number; what stands behind a point is cut off.</summary>
    bool TryWhole(ReadOnlySpan<char> cell, out long number)
    {
        // Without a factor, long parsing keeps all digits; a double is exact for whole numbers
        // only up to about 9e15, hence the limit below. "2.7" takes the second way and gives 2.
        if (column.Field.Factor == 1 && long.TryParse(cell, CultureInfo.InvariantCulture, out number))
            return true;
        bool isGood = TryNumber(cell, out double exact) && Math.Abs(exact) < 9e15;
        number = isGood ? (long)exact : 0;
        return isGood;
    }
}
