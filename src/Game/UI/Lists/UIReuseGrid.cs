using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A list of any length, drawn with as many cells as can be seen: one that leaves at an end comes in at the other. It is the content of
/// a scroll view, runs the way that the view scrolls, and has its cell as a template in it.
/// </summary>
public sealed class UIReuseGrid : Component
{
    /// <summary>The template. It stays hidden.</summary>
    public UIReuseScrollViewCell cell;

    /// <summary>Cells side by side.</summary>
    public int m_Column = 1;

    /// <summary>Between cells.</summary>
    public Vector2 m_Space = new(8, 8);

    /// <summary>Before the first line and after the last one.</summary>
    public Vector2 m_Gap;

    /// <summary>Shown while there are no rows.</summary>
    public Node? objEmpty;

    /// <summary>Told once for each cell that is made, for its buttons.</summary>
    public Action<UIReuseScrollViewCell>? Made;

    public int MaxCellData => rows.Count;

    /// <summary>The cells that there are, in no order; some may be hidden.</summary>
    public IReadOnlyList<UIReuseScrollViewCell> CellListData => ring;

    public object GetCellData(int index) => rows[index];

    /// <summary>The cell that shows a row; none while it is out of sight.</summary>
    public UIReuseScrollViewCell? GetScrollViewCell(object data) =>
        ring.Find(it => it.Node.IsActive && Equals(it.m_CellData, data));

    /// <summary>Shows other rows, from the start.</summary>
    public void ChangeItem(IEnumerable<object> list)
    {
        rows.Clear();
        rows.AddRange(list);
        UpdateAllCellData();
        SetPosition(0);
    }

    public void AddItem(object data) => InsertItem(rows.Count, data);

    public void InsertItem(int index, object data)
    {
        rows.Insert(index, data);
        UpdateAllCellData();
    }

    public void RemoveItem(object data)
    {
        if (rows.Remove(data))
            UpdateAllCellData();
    }

    public void ClearItem() => ChangeItem([]);

    /// <summary>Measures and draws the list anew where it stands, after rows have changed.</summary>
    public void UpdateAllCellData()
    {
        Prepare();
        Measure();
        objEmpty.OrNull()?.SetActive(rows.Count == 0);
        isStale = true;
        Refresh();
    }

    /// <summary>Draws the rows in sight again.</summary>
    public void VisibleCellAllUpdate()
    {
        foreach (var it in ring)
            if (it.Node.IsActive)
                it.ResetData();
    }

    /// <summary>Scrolls a row to the start, as far as the list goes.</summary>
    /// <param name="seconds">The time that it takes; 0 for at once.</param>
    public void SetPosition(int index, float seconds = 0)
    {
        Prepare();
        view.StopMovement();
        float room = Math.Max(0, Length - Along(view.Viewport!.Rect.Size));
        float to = index <= 0 ? 0 : Math.Min(StartOf(Math.Min(index, rows.Count) / m_Column), room);
        way?.Cancel();
        if (seconds > 0)
            way = Tween.Value(Node, Scrolled, to, seconds, it => Scrolled = it, Ease.OutCubic);
        else
            Scrolled = to;
        Refresh();
    }

    /// <summary>The rows in sight come in one after the other.</summary>
    public void PlayIntro()
    {
        int order = 0;
        foreach (var it in ring.Where(static it => it.Node.IsActive).OrderBy(static it => it.Index))
        {
            var group = it.Get<Group>() ?? it.Node.Add<Group>();
            group.Alpha = 0;
            Tween.Cancel(it.Node);
            Tween.Alpha(group, 1, 0.22f, Ease.OutCubic, order++ * 0.035f);
        }
    }

    /// <summary>The list has been hidden and the view may have another size.</summary>
    protected override void OnEnabled()
    {
        if (view != null && rows.Count > 0)
            Refresh();
    }

    readonly List<object> rows = [];
    readonly List<UIReuseScrollViewCell> ring = [];

    /// <summary>Where each line begins, and behind them where the last one ends.</summary>
    readonly List<float> starts = [];
    ScrollView view = null!;
    Tween? way;
    Vector2 size;
    bool isStale;

    bool IsSideways => view.Horizontal && !view.Vertical;

    float Length => starts[^1] + m_Gap.Y;

    float Scrolled
    {
        get => Along(view.Offset);
        set => view.Offset = IsSideways ? new Vector2(value, 0) : new Vector2(0, value);
    }

    float Along(Vector2 it) => IsSideways ? it.X : it.Y;

    float Across(Vector2 it) => IsSideways ? it.Y : it.X;

    float StartOf(int line) => starts[Math.Min(line, starts.Count - 1)];

    void Prepare()
    {
        if (view != null)
            return;
        view = GetAbove<ScrollView>() ?? throw new InvalidOperationException($"{this} lies in no scroll view.");
        view.Change.Add(_ => Refresh());
        size = cell.Rect.Size;
        cell.SetActive(false);
    }

    void Measure()
    {
        starts.Clear();
        float at = m_Gap.X;
        for (int i = 0; i < rows.Count; i += m_Column)
        {
            starts.Add(at);
            at += ((rows[i] as ISizedRow)?.CellSize ?? Along(size)) + Along(m_Space);
        }
        starts.Add(rows.Count == 0 ? at : at - Along(m_Space));
        if (IsSideways)
            Rect.Width = Length;
        else
            Rect.Height = Length;
    }

    /// <summary>Gives every row in sight a cell.</summary>
    void Refresh()
    {
        if (starts.Count == 0)
            return;
        float from = Scrolled;
        int first = Math.Max(0, LineAt(from)) * m_Column;
        int end = Math.Min(rows.Count, (LineAt(from + Along(view.Viewport!.Rect.Size)) + 1) * m_Column);
        while (ring.Count < end - first)
            AddCell();
        foreach (var it in ring)
            if (it.Index < first || it.Index >= end)
                it.SetActive(false);
        for (int i = first; i < end; i++)
            Bind(ring[i % ring.Count], i);
        isStale = false;
    }

    /// <summary>The line that a point of the list lies in.</summary>
    int LineAt(float point)
    {
        int at = starts.BinarySearch(point);
        return Math.Min(at >= 0 ? at : ~at - 1, starts.Count - 2);
    }

    void AddCell()
    {
        var made = Node.Copy(cell, Node);
        made.Name = $"{cell.Name} {ring.Count}";
        ring.Add(made);
        Made?.Invoke(made);
        // Rows change their cells with the number of these.
        isStale = true;
    }

    void Bind(UIReuseScrollViewCell it, int index)
    {
        if (!isStale && it.Index == index && it.Node.IsActive)
            return;
        it.Index = index;
        int line = index / m_Column;
        float along = starts[line],
            across = index % m_Column * (Across(size) + Across(m_Space)),
            length = starts[line + 1] - along - (line + 2 < starts.Count ? Along(m_Space) : 0);
        Place(it.Rect, IsSideways ? new Vector2(along, across) : new Vector2(across, along), length);
        it.SetActive(true);
        it.UpdateData(rows[index]);
    }

    /// <param name="at">From the upper left corner, downwards.</param>
    void Place(Rect it, Vector2 at, float length)
    {
        it.AnchorMin = it.AnchorMax = new Vector2(0, 1);
        it.Size = IsSideways ? size with { X = length } : size with { Y = length };
        it.Anchored = new Vector2(at.X, -at.Y) + (it.Pivot - new Vector2(0, 1)) * it.Size;
    }
}
