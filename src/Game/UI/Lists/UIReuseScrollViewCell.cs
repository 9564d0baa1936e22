using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Draws a row of a list. It is used again for other rows as the list scrolls, so it draws everything anew each time.
/// </summary>
public abstract class UIReuseScrollViewCell : Component
{
    /// <summary>The place of the row in the list; -1 while it shows none.</summary>
    public int Index { get; private set; } = -1;

    /// <summary>The distance of the row from the start of the list.</summary>
    internal float Start { get; set; }

    /// <summary>The row that it shows.</summary>
    public object m_CellData { get; private set; }

    /// <summary>Draws a row. If that fails, its place stays empty, and the other rows are drawn all the same.</summary>
    public void UpdateData(object cellData)
    {
        m_CellData = cellData;
        Node.SetActive(Safely.Step(this, static it => it.ResetData()));
    }

    /// <summary>Draws the same row again, after a change in it.</summary>
    public abstract void ResetData();

    /// <summary>In a wheel: whether its row is the chosen one.</summary>
    public virtual void SetSelect(bool select) { }

    /// <summary>In a wheel: 1 in the middle, less towards the ends.</summary>
    public virtual void SetScale(float scale) => Node.LocalScale = new Vector3(scale, scale, 1);

    /// <summary>In a wheel: how far it stands from its place, in its own heights or widths.</summary>
    /// <param name="isUp">Upwards, or to the right.</param>
    public virtual void SetPosScale(float scale, bool isvertical, bool isUp)
    {
        var by = Rect.Size * (isUp ? scale : -scale);
        Aside = isvertical ? Aside with { Y = by.Y } : Aside with { X = by.X };
    }

    /// <summary>How far it stands from its place in a list that spreads or bows.</summary>
    internal Vector2 Aside
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Settle();
        }
    }

    /// <summary>Lets the chosen row stand a little higher than the others. Call it whenever the row is drawn.</summary>
    protected void Raise(bool isChosen)
    {
        float to = isChosen ? Raised : 0;
        bool isSeen = Equals(raisedFor, m_CellData);
        raisedFor = m_CellData;
        raising.Cancel();
        if (up != to)
            raising = Tween.Value(Node, up, to, isSeen ? RaiseSeconds : 0, this, standHigher, Ease.OutQuart);
    }

    /// <summary>Draws a row that the cell hasn't shown before, or that has changed.</summary>
    internal void Show(object data, int index)
    {
        // A press that began on the row before doesn't count for this one.
        if (!Equals(m_CellData, data))
            Presses.Renew(Node);
        Index = index;
        // The node is active first, because a row may start something that only runs in an active node.
        Node.SetActive(true);
        UpdateData(data);
    }

    /// <summary>Frees the cell, whose row has left the view. It stays shown until another row takes it.</summary>
    internal void Unbind() => Index = -1;

    internal void UnbindAndHide()
    {
        Unbind();
        Node.SetActive(false);
    }

    /// <param name="at">From the upper left corner of the list downwards, or from its lower left upwards.</param>
    internal void PlaceAt(Vector2 at, bool isFromBelow)
    {
        var corner = new Vector2(0, isFromBelow ? 0 : 1);
        Rect.AnchorMin = Rect.AnchorMax = corner;
        place = (isFromBelow ? at : at with { Y = -at.Y }) + (Rect.Pivot - corner) * Rect.Size;
        Settle();
    }

    /// <summary>Lets the cell rise to its place and fade in. Presses count once half of that is over.</summary>
    internal void ComeIn(float delay)
    {
        var group = Get<Group>() ?? Node.Add<Group>();
        if (coming.IsRunning)
            coming.Cancel();
        else
            alpha = group.Alpha;
        group.Alpha = 0;
        group.TakesPresses = false;
        coming = Tween.Value(
            Node,
            1,
            0,
            RiseSeconds,
            it =>
            {
                group.Alpha = alpha * (1 - it);
                group.TakesPresses = it < 0.5f;
                StandAway(new Vector2(0, -RiseBy * it));
            },
            Ease.OutCubic,
            delay
        );
    }

    /// <summary>Moves the cell to its place from this distance away.</summary>
    internal void MoveIn(Vector2 from, float seconds)
    {
        moving.Cancel();
        StandAway(from);
        moving = Tween.Value(Node, 1, 0, seconds, it => StandAway(from * it), Ease.OutCubic);
    }

    // How far below its place a cell begins to come in, and the seconds that it takes.
    const float RiseBy = 16;
    const float RiseSeconds = 0.25f;

    // How much higher the cell of the chosen row stands, and the seconds in which it is raised.
    const float Raised = 10;
    const float RaiseSeconds = 0.33f;

    // The cell stands at the sum of place, away, up and Aside, each of which changes for reasons of its own.

    /// <summary>The place of the row in the list.</summary>
    Vector2 place;

    /// <summary>How far the cell still is from there while it comes in or makes room for another row.</summary>
    Vector2 away;

    /// <summary>How much higher the cell stands, because its row is chosen.</summary>
    float up;

    /// <summary>The opacity of the cell once it has come in.</summary>
    float alpha;
    Tween coming;
    Tween moving;
    Tween raising;

    /// <summary>The row for which the cell was last raised or lowered. Only the same row is seen moving.</summary>
    object? raisedFor;

    void StandAway(Vector2 by)
    {
        away = by;
        Settle();
    }

    static readonly Action<UIReuseScrollViewCell, float> standHigher = static (it, by) =>
    {
        it.up = by;
        it.Settle();
    };

    void Settle() => Rect.Anchored = place + away + Aside + new Vector2(0, up);
}

/// <summary>A cell for rows of one kind.</summary>
public abstract class UIReuseScrollViewCell<TRow> : UIReuseScrollViewCell
{
    public TRow m_Data => (TRow)m_CellData;
}

/// <summary>A row that is higher or lower than its cell.</summary>
public interface ISizedRow
{
    /// <summary>The length of the row along the list, in canvas units.</summary>
    float CellSize { get; }
}
