using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Draws a row of a list. It is used again for other rows as the list scrolls, so it draws everything anew each time.</summary>
public abstract class UIReuseScrollViewCell : Component
{
    /// <summary>The place of the row in the list; -1 while it shows none.</summary>
    public int Index { get; private set; } = -1;

    /// <summary>Where its row begins in the list.</summary>
    internal float Start { get; set; }

    /// <summary>The row that it shows.</summary>
    public object m_CellData { get; private set; } = null!;

    public void UpdateData(object cellData)
    {
        m_CellData = cellData;
        ResetData();
    }

    /// <summary>Draws the same row again, after a change in it.</summary>
    public abstract void ResetData();

    /// <summary>In a wheel: whether its row is the chosen one.</summary>
    public virtual void SetSelect(bool select) { }

    /// <summary>In a wheel: 1 in the middle, less towards the ends.</summary>
    public virtual void SetScale(float scale) => Node.LocalScale = new Vector3(scale, scale, 1);

    internal void Show(object data, int index)
    {
        // Who has pressed the row before means that one.
        if (!Equals(m_CellData, data))
            Presses.Current?.DropClick(Node);
        Index = index;
        Node.SetActive(true);
        UpdateData(data);
    }

    internal void Free()
    {
        Index = -1;
        Node.SetActive(false);
    }

    /// <param name="at">From the upper left corner of the list downwards, or from its lower left upwards.</param>
    internal void PlaceAt(Vector2 at, bool isFromBelow)
    {
        var corner = new Vector2(0, isFromBelow ? 0 : 1);
        Rect.AnchorMin = Rect.AnchorMax = corner;
        place = (isFromBelow ? at : at with { Y = -at.Y }) + (Rect.Pivot - corner) * Rect.Size;
        Lift();
    }

    /// <summary>It rises to its place and fades in.</summary>
    internal void ComeIn(float delay)
    {
        var group = Get<Group>() ?? Node.Add<Group>();
        if (coming is { IsRunning: true })
            coming.Cancel();
        else
            alpha = group.Alpha;
        group.Alpha = 0;
        coming = Tween.Value(
            Node,
            RiseBy,
            0,
            RiseSeconds,
            it =>
            {
                below = it;
                group.Alpha = alpha * (1 - it / RiseBy);
                Lift();
            },
            Ease.OutCubic,
            delay
        );
    }

    const float RiseBy = 16;
    const float RiseSeconds = 0.25f;

    Vector2 place;
    float below;
    float alpha;
    Tween? coming;

    void Lift() => Rect.Anchored = place with { Y = place.Y - below };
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
