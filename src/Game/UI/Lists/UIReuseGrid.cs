using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A list of any length, drawn with as many cells as can be seen: one that leaves at an end comes in at the other. It is the
/// content of a scroll view, runs the way that the view scrolls, and has its cell as a template in it.
/// </summary>
public sealed partial class UIReuseGrid : Component
{
    /// <summary>The template. It stays hidden.</summary>
    public UIReuseScrollViewCell cell;

    /// <summary>The file of the template, for lists that change it with <see cref="SetCell"/>.</summary>
    public string m_CellFile = "";

    /// <summary>Cells side by side.</summary>
    public int m_Column = 1;

    /// <summary>The gaps between cells.</summary>
    public Vector2 m_Space = new(8, 8);

    /// <summary>The room before the first line (X) and after the last one (Y).</summary>
    public Vector2 m_Gap;

    /// <summary>The first row stands at the lower end, and the others above it, as in a chat.</summary>
    public bool m_IsReverse;

    /// <summary>
    /// Rows that don't fill the view stand in its middle, and so does a line that isn't full when it is the only one.
    /// </summary>
    public bool m_IsMiddle;

    /// <summary>Shown while there are no rows.</summary>
    public Node? objEmpty;

    /// <summary>Called once for each cell that is made, to connect its buttons.</summary>
    public Action<UIReuseScrollViewCell>? Made;

    /// <summary>
    /// The distance from one line to the next, in canvas units. Only for lists that run downwards and whose rows are all as high
    /// as the template.
    /// </summary>
    public float RowStep => cell.Rect.Height + m_Space.Y;

    public int MaxCellData => rows.Count;

    /// <summary>The cells that there are, in no order; some may be hidden.</summary>
    public IReadOnlyList<UIReuseScrollViewCell> CellListData => cells;

    public object GetCellData(int index) => rows[index];

    /// <summary>The cell that shows a row; null while the row is out of sight.</summary>
    public UIReuseScrollViewCell? GetScrollViewCell(object data) =>
        cells.Find(it => it.Index >= 0 && Equals(it.m_CellData, data));

    /// <summary>Replaces all rows.</summary>
    /// <param name="keepsPlace">Whether the list stays where the player has scrolled it, for the same rows anew, such as after a
    /// reply.</param>
    public void ChangeItem(IEnumerable<object> list, bool keepsPlace = false)
    {
        object[] next = [.. list];
        rows.Clear();
        rows.AddRange(next);
        Prepare();
        if (!keepsPlace)
        {
            JumpTo(0);
            chosen = null;
        }
        UpdateAllCellData();
    }

    /// <summary>Adds a row behind the others.</summary>
    public void AddItem(object data)
    {
        if (rows.Count == 0)
        {
            InsertItem(0, data);
            return;
        }
        rows.Add(data);
        if ((rows.Count - 1) % m_Column == 0)
            AddLine(rows.Count - 1);
        Stretch();
        Refresh();
    }

    /// <summary>Adds a row at a place in the list.</summary>
    /// <param name="seconds">The time in which the rows behind it make room; 0 for at once.</param>
    public void InsertItem(int index, object data, float seconds = 0)
    {
        Prepare();
        rows.Insert(index, data);
        // Cells side by side also change their lines, which can't be shown as one movement.
        bool isGradual = seconds > 0 && m_Column == 1;
        if (isGradual)
        {
            leaving += LengthOf(index);
            RestartCall(seconds, HaveLeft);
        }
        UpdateAllCellData();
        if (!isGradual || CellOf(index) == null)
            return;
        float length = lineStarts[index + 1] - lineStarts[index];
        var from = IsSideways ? new Vector2(-length, 0) : new Vector2(0, m_IsReverse ? -length : length);
        foreach (var it in cells)
            if (it.Index > index)
                it.MoveIn(from, seconds);
    }

    /// <summary>Moves a row to another place in the list. Without such a row or place, nothing happens.</summary>
    public void ChangeItemIndex(int index, int changeIndex)
    {
        if ((uint)index >= (uint)rows.Count || (uint)changeIndex >= (uint)rows.Count)
            return;
        object row = rows[index];
        rows.RemoveAt(index);
        rows.Insert(changeIndex, row);
        UpdateAllCellData();
    }

    public void RemoveItem(object data)
    {
        if (rows.Remove(data))
            UpdateAllCellData();
    }

    public void ClearItem() => ChangeItem([]);

    /// <summary>
    /// Uses cells of another file, which must have the same size, for the rows that come next. The cells of each file are kept.
    /// </summary>
    public void SetCell(string file)
    {
        Prepare();
        if (file == m_CellFile)
            return;
        foreach (var it in cells)
            it.UnbindAndHide();
        kinds[m_CellFile] = (cell, cells);
        if (!kinds.TryGetValue(file, out var next))
        {
            next = (Template.Make<UIReuseScrollViewCell>(file, Node), []);
            next.Cell.Name = cell.Name;
            next.Cell.SetActive(false);
        }
        (cell, cells) = next;
        m_CellFile = file;
    }

    /// <summary>Leaves room behind the line of a row, for another child of the list that belongs to the row.</summary>
    /// <param name="index">-1 for no room at all.</param>
    /// <returns>The distance of the room from the start of the list.</returns>
    public float OpenRoom(int index, float length)
    {
        Prepare();
        var next = index < 0 ? (-1, 0) : (index / m_Column, length);
        if (next != (roomLine, room))
        {
            (roomLine, room) = next;
            UpdateAllCellData();
        }
        return index < 0 ? 0 : EndOf(roomLine);
    }

    /// <summary>Measures and draws the list anew where it stands, after rows have changed.</summary>
    public void UpdateAllCellData()
    {
        Prepare();
        Measure();
        // At its start the list shows new rows; elsewhere the rows in sight stay where they are.
        Stretch(Scrolled > 1 ? Moved() : 0);
        objEmpty.OrNull()?.SetActive(rows.Count == 0);
        isStale = true;
        Refresh();
    }

    /// <summary>Draws the rows in sight again.</summary>
    public void VisibleCellAllUpdate()
    {
        foreach (var it in cells)
            if (it.Index >= 0)
                it.UpdateData(it.m_CellData);
    }

    /// <summary>
    /// The distance that the list has scrolled. A screen that notes it can open there again: set it when the list has its rows.
    /// </summary>
    public float Place
    {
        // Before its first rows the list has no place yet.
        get => view == null ? 0 : Scrolled;
        set
        {
            JumpTo(Math.Clamp(value, 0, MaxScroll));
            Refresh();
        }
    }

    /// <summary>Scrolls a row to the start of the view, or to its middle, as far as the list goes.</summary>
    /// <param name="seconds">The time that it takes; 0 for at once.</param>
    /// <param name="isMiddle">Whether the row comes to the middle. In a wheel it always does.</param>
    public void SetPosition(int index, float seconds = 0, bool isMiddle = false)
    {
        if (rows.Count == 0)
            return;
        index = Math.Clamp(index, 0, rows.Count - 1);
        float to =
            m_IsCenter || isMiddle ? Math.Max(0, MiddleOf(index))
            : index == 0 ? 0
            : lineStarts[index / m_Column];
        if (seconds > 0)
        {
            sentTo = index;
            Glide(Math.Min(to, MaxScroll), seconds);
        }
        else
        {
            JumpTo(Math.Min(to, MaxScroll));
            Refresh();
        }
    }

    /// <summary>Scrolls no further than it takes to see all of a row, with the room behind it.</summary>
    /// <returns>Whether it has to scroll for that.</returns>
    public bool BringIntoSight(int index, float seconds)
    {
        if ((uint)index >= (uint)rows.Count)
            return false;
        int line = index / m_Column;
        float highest = lineStarts[line] - m_Gap.X,
            lowest = EndOf(line) + (line == roomLine ? room : 0) + m_Gap.Y - ViewLength,
            to = Math.Clamp(Math.Min(Math.Max(Scrolled, lowest), highest), 0, MaxScroll);
        if (to == Scrolled)
            return false;
        Glide(to, seconds);
        return true;
    }

    /// <summary>Lets the rows in sight come in one after the other.</summary>
    public void PlayIntro()
    {
        int first = int.MaxValue;
        foreach (var it in cells)
            if (it.Index >= 0)
                first = Math.Min(first, it.Index);
        foreach (var it in cells)
            if (it.Index >= 0)
                it.ComeIn(Math.Min((it.Index - first) / m_Column + it.Index % m_Column, LastInIntro) * IntroStep);
    }

    /// <summary>Prevents scrolling and presses for some seconds, such as while the rows come in.</summary>
    public void SetAniLock(float time)
    {
        Prepare();
        view.Enabled = false;
        (Get<Group>() ?? Node.Add<Group>()).TakesPresses = false;
        RestartCall(time, CancelAniLock);
    }

    public void CancelAniLock()
    {
        CancelCall(CancelAniLock);
        if (view == null || view.Enabled)
            return;
        view.Enabled = true;
        Get<Group>()!.TakesPresses = true;
        Refresh();
    }

    // Until the first rows come, neither the template nor the sign of an empty list is shown.
    protected override void OnCreated()
    {
        cell.OrNull()?.SetActive(false);
        objEmpty.OrNull()?.SetActive(false);
    }

    // A hidden list isn't told when it is scrolled.
    protected override void OnEnabled()
    {
        if (view != null)
            Refresh();
    }

    protected override void OnLateUpdate()
    {
        if (lineStarts.Count == 0)
            return;
        if (ViewLength != measuredFor)
            UpdateAllCellData();
        if (m_IsCenter)
            ComeToRest();
    }

    // Seconds from one row to the next when they come in, and the number of the first one that doesn't wait any longer.
    const float IntroStep = 0.03f;
    const int LastInIntro = 6;

    readonly List<object> rows = [];
    List<UIReuseScrollViewCell> cells = [];

    /// <summary>Templates of other files, with the cells that each has.</summary>
    readonly Dictionary<string, (UIReuseScrollViewCell Cell, List<UIReuseScrollViewCell> Cells)> kinds = [];

    /// <summary>
    /// Where each line begins, and at the end where the last one ends. Empty until the list is filled for the first time.
    /// </summary>
    readonly List<float> lineStarts = [];

    /// <summary>The view that scrolls the list; null until <see cref="Prepare"/> has found it.</summary>
    ScrollView view;

    /// <summary>The button behind the last row; null for none.</summary>
    UIMoveUpListButton? toTop;

    /// <summary>Scrolls the list to a row.</summary>
    Tween gliding;

    /// <summary>The size of the cell in the screen's file.</summary>
    Vector2 size;

    /// <summary>Whether the view can be pulled beyond its ends, in the screen's file.</summary>
    bool isElastic;

    /// <summary>The line that has room behind it, see <see cref="OpenRoom"/>; -1 for none.</summary>
    int roomLine = -1;

    /// <summary>The length of that room.</summary>
    float room;

    /// <summary>The distance of the cell from the side of the list, as in the screen's file.</summary>
    float inset;

    /// <summary>
    /// The room before rows that stand in the middle because they don't fill the view: along the list, and across it.
    /// </summary>
    Vector2 shift;

    /// <summary>The length that the view had when the list was measured.</summary>
    float measuredFor;

    /// <summary>The length behind the view that needs cells, too, while rows that make room are seen leaving it.</summary>
    float leaving;

    /// <summary>Whether the rows have changed, so that even a cell that keeps its number must be drawn again.</summary>
    bool isStale;

    /// <summary>Finds the view and measures the template, when the list is first used.</summary>
    void Prepare()
    {
        if (view != null)
            return;
        view = GetAbove<ScrollView>() ?? throw new InvalidOperationException($"{this} lies in no scroll view.");
        isElastic = view.IsElastic;
        toTop = GetBelow<UIMoveUpListButton>();
        view.Change.Add(_ => Refresh());
        view.DragStart.Add(_ => StartDrag());
        size = cell.Rect.Size;
        var corner = cell.Node.LocalPosition + new Vector3(cell.Rect.Area.Min.X, cell.Rect.Area.Max.Y, 0);
        inset = IsSideways ? Rect.Area.Max.Y - corner.Y : corner.X - Rect.Area.Min.X;
        // A wheel scales its cells about their middle.
        if (m_IsCenter)
            cell.Rect.Pivot = new Vector2(0.5f);
        // A copy of a list that was in use also has copies of its cells.
        foreach (var child in (Node[])[.. Node.Children])
            if (child != cell.Node && child.Get<UIReuseScrollViewCell>() is not null)
                World.Destroy(child);
    }

    void JumpTo(float place)
    {
        gliding.Cancel();
        view.StopMovement();
        Scrolled = place;
    }

    void HaveLeft() => leaving = 0;

    /// <summary>Scrolls to a place gradually, unless the player scrolls meanwhile.</summary>
    void Glide(float to, float seconds)
    {
        JumpTo(Scrolled);
        // Other rows come below the finger, and the second press of a double click is meant for none of them.
        if (to != Scrolled && Presses.Current is null)
            Presses.Renew(Node);
        float last = Scrolled;
        gliding = Tween.Value(
            Node,
            last,
            to,
            seconds,
            it =>
            {
                // A finger or the mouse wheel has moved the list meanwhile.
                if (MathF.Abs(Scrolled - last) > 1)
                    gliding.Cancel();
                else
                {
                    Scrolled = last = Math.Min(it, MaxScroll);
                    // A locked view doesn't tell that it has moved.
                    Refresh();
                }
            },
            Ease.OutCubic
        );
    }
}
