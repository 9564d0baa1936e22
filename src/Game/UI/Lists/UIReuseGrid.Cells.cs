using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The few cells that show the rows of a list.
public sealed partial class UIReuseGrid
{
    // The names of the first rows end with their number, so that driven runs find them. Names for all rows would cost memory
    // while the list scrolls.
    readonly string?[] names = new string?[100];

    /// <summary>Gives every row in sight a cell.</summary>
    void Refresh()
    {
        if (lineStarts.Count == 0)
            return;
        float from = Scrolled;
        int first = Math.Max(0, LineAt(from)) * m_Column;
        int end = Math.Min(rows.Count, (LineAt(from + ViewLength + leaving) + 1) * m_Column);
        foreach (var it in cells)
            if (it.Index >= 0 && (it.Index < first || it.Index >= end))
                it.Unbind();
        // One line more than is seen, so that no cell has to be made while the list scrolls.
        while (cells.Count < Math.Min(rows.Count, end - first + m_Column))
            AddCell();
        bool hasChanged = false;
        for (int i = first; i < end; i++)
            hasChanged |= Bind(CellOf(i).OrNull() ?? FreeCell(), i);
        if (hasChanged)
            SortByRow(first, end);
        // Only cells that no other row has taken are hidden: to hide and show a cell costs more than to draw it.
        foreach (var it in cells)
            if (it.Index < 0)
                it.UnbindAndHide();
        isStale = false;
        ShowMiddle();
    }

    /// <summary>The line that a point of the list lies in.</summary>
    int LineAt(float point)
    {
        int at = lineStarts.BinarySearch(point);
        return Math.Min(at >= 0 ? at : ~at - 1, lineStarts.Count - 2);
    }

    /// <summary>The cell that shows a row; null while the row is out of sight.</summary>
    UIReuseScrollViewCell? CellOf(int index)
    {
        foreach (var it in cells)
            if (it.Index == index)
                return it;
        return null;
    }

    /// <summary>A cell that shows no row. <see cref="Refresh"/> has made enough of them.</summary>
    UIReuseScrollViewCell FreeCell() => cells.Find(static it => it.Index < 0)!;

    void AddCell()
    {
        var made = Node.Copy(cell, Node);
        cells.Add(made);
        Made?.Invoke(made);
    }

    /// <summary>Draws each row in front of the one before it: some overlap, or are joined by lines.</summary>
    void SortByRow(int first, int end)
    {
        int last = -1;
        for (int i = first; i < end; i++)
        {
            var it = CellOf(i)!.Node;
            if (it.Order < last)
                it.Order = last;
            last = it.Order;
        }
    }

    /// <summary>Places a cell where a row stands, and draws the row.</summary>
    /// <returns>False if the cell shows the row already.</returns>
    bool Bind(UIReuseScrollViewCell it, int index)
    {
        if (!isStale && it.Index == index)
            return false;
        int line = index / m_Column;
        float along = lineStarts[line],
            across = inset + shift.Y + index % m_Column * (Across(size) + Across(m_Space)),
            length = EndOf(line) - along;
        it.Rect.Size = IsSideways ? size with { X = length } : size with { Y = length };
        it.PlaceAt(
            IsSideways ? new Vector2(along + shift.X, across) : new Vector2(across, along + shift.X),
            m_IsReverse
        );
        it.Start = along;
        it.Name = index < names.Length ? names[index] ??= $"{cell.Name}{index}" : cell.Name;
        it.Show(rows[index], index);
        if (m_IsCenter)
            it.SetSelect(index == GetCenterSelect());
        return true;
    }
}
