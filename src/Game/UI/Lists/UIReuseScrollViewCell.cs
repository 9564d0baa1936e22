using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Draws a row of a list. It is used again for other rows as the list scrolls, so it draws everything anew each time.</summary>
public abstract class UIReuseScrollViewCell : Component
{
    /// <summary>The place of the row in the list.</summary>
    public int Index { get; internal set; } = -1;

    /// <summary>The row that it shows.</summary>
    public object m_CellData { get; private set; } = null!;

    public void UpdateData(object cellData)
    {
        m_CellData = cellData;
        ResetData();
    }

    /// <summary>Draws the same row again, after a change in it.</summary>
    public abstract void ResetData();
}

/// <summary>A cell for rows of one kind.</summary>
public abstract class UIReuseScrollViewCell<TRow> : UIReuseScrollViewCell
{
    public TRow m_Data => (TRow)m_CellData;
}

/// <summary>A row that is higher or lower than its cell.</summary>
public interface ISizedRow
{
    /// <summary>Along the list.</summary>
    float CellSize { get; }
}
