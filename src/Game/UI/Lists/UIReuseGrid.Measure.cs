using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Where the rows of a list lie, and how far it scrolls for them.
public sealed partial class UIReuseGrid
{
    bool IsSideways => view.Horizontal && !view.Vertical;

    /// <summary>The length of the view.</summary>
    float ViewLength => Along(view.Viewport!.Rect.Size);

    /// <summary>The length of the list with the room before its first row and behind its last one.</summary>
    float Length => lineStarts[^1] + (m_IsCenter ? BesideMiddle(rows.Count - 1) : RoomBehind);

    /// <summary>
    /// The room behind the last row. A part of it is for the button that leads back to the top, but not if that alone would make
    /// the list scroll.
    /// </summary>
    float RoomBehind
    {
        get
        {
            float least = m_Gap.Y - (toTop.OrNull()?.Room ?? 0);
            return lineStarts[^1] + least <= ViewLength ? least : m_Gap.Y;
        }
    }

    /// <summary>How far the list can scroll.</summary>
    float MaxScroll => Math.Max(0, Length - ViewLength);

    /// <summary>How far it has scrolled from its first row.</summary>
    float Scrolled
    {
        get => m_IsReverse ? Rect.Height - ViewLength - view.Offset.Y : Along(view.Offset);
        set =>
            view.Offset =
                IsSideways ? new Vector2(value, 0)
                : m_IsReverse ? new Vector2(0, Rect.Height - ViewLength - value)
                : new Vector2(0, value);
    }

    /// <summary>The part of a distance that runs the way that the list scrolls.</summary>
    float Along(Vector2 it) => IsSideways ? it.X : it.Y;

    /// <summary>The part of a distance that runs across that way.</summary>
    float Across(Vector2 it) => IsSideways ? it.Y : it.X;

    /// <summary>Finds out where all lines begin.</summary>
    void Measure()
    {
        measuredFor = ViewLength;
        lineStarts.Clear();
        lineStarts.Add(m_IsCenter ? BesideMiddle(0) : m_Gap.X);
        for (int i = 0; i < rows.Count; i += m_Column)
            AddLine(i);
    }

    void AddLine(int firstRow)
    {
        if (firstRow > 0)
            lineStarts[^1] += Along(m_Space);
        lineStarts.Add(lineStarts[^1] + LengthOf(firstRow) + (firstRow / m_Column == roomLine ? room : 0));
    }

    /// <summary>Where the cells of a line end: before its room, and the gap to the next line.</summary>
    float EndOf(int line) =>
        lineStarts[line + 1] - (line + 2 < lineStarts.Count ? Along(m_Space) : 0) - (line == roomLine ? room : 0);

    /// <summary>The length of a row along the list.</summary>
    float LengthOf(int row) => m_Column == 1 && rows[row] is ISizedRow own ? own.CellSize : Along(size);

    /// <summary>Makes the content as long as its rows. The list stands where it stood, but never beyond its end.</summary>
    /// <param name="moved">How far the rows in sight have moved in it.</param>
    void Stretch(float moved = 0)
    {
        float at = Scrolled + moved;
        // How far a finger holds the list beyond its end.
        float pulledOver = view.IsDragging ? Math.Max(0, Scrolled - Math.Max(0, Along(Rect.Size) - ViewLength)) : 0;
        if (IsSideways)
            Rect.Width = Length;
        else
            Rect.Height = m_IsReverse ? Math.Max(Length, ViewLength) : Length;
        var before = shift;
        shift = m_IsMiddle ? RoomBeforeMiddle() : Vector2.Zero;
        isStale |= shift != before;
        // A list that fits into the view can't be pulled.
        view.IsElastic = isElastic && MaxScroll > 0;
        if (m_IsReverse || moved != 0 || at > MaxScroll + pulledOver)
            Scrolled = Math.Min(at, MaxScroll + pulledOver);
    }

    /// <summary>The room along the list and across it that puts few rows into the middle of the view.</summary>
    Vector2 RoomBeforeMiddle()
    {
        float along = ViewLength - Length,
            across = (m_Column - rows.Count) * (Across(size) + Across(m_Space));
        return Vector2.Max(Vector2.Zero, new Vector2(along, across) / 2);
    }

    /// <summary>
    /// How far the rows in sight have moved, as rows before them have come or gone. The one that has moved least counts.
    /// </summary>
    float Moved()
    {
        float? least = null;
        foreach (var it in cells)
            if (it.Index >= 0 && PlaceOf(it.m_CellData, it.Index) is var now and >= 0)
            {
                float moved = lineStarts[now / m_Column] - it.Start;
                if (least is null || MathF.Abs(moved) < MathF.Abs(least.Value))
                    least = moved;
            }
        return least ?? 0;
    }

    /// <summary>The index that a row has now, searched from its old index on; -1 if it is gone.</summary>
    int PlaceOf(object row, int was)
    {
        for (int away = 0; away <= Math.Max(was, rows.Count); away++)
        {
            if (was - away >= 0 && was - away < rows.Count && Equals(rows[was - away], row))
                return was - away;
            if (was + away < rows.Count && Equals(rows[was + away], row))
                return was + away;
        }
        return -1;
    }
}
