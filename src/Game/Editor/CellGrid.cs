using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A large table with widgets only for the cells in sight: those that leave on one side come in again on the other. Its heading
/// scrolls along.
/// </summary>
public sealed class CellGrid : Component
{
    public ScrollView scrollCate;
    public Node rectCateContent;
    public UIToolInput header;
    public ScrollView scrollList;
    public Node rectContent;
    public CellRow row;
    public Slider ScrollBar_H;
    public Slider ScrollBar_W;

    /// <summary>The distance from one row to the next, in canvas units.</summary>
    public float pitch = 32;

    /// <summary>The row that is chosen; -1 for none.</summary>
    public int Chosen
    {
        get => chosen;
        set
        {
            chosen = value;
            Refresh();
        }
    }

    /// <summary>The distance that the table has been scrolled.</summary>
    public Vector2 Offset
    {
        get => scrollList.Offset;
        set
        {
            scrollList.Offset = Vector2.Clamp(value, Vector2.Zero, LastOffset);
            Place(isNew: false);
        }
    }

    /// <summary>Called for each row widget when it is made.</summary>
    public Action<CellRow>? Made;

    /// <summary>Called whenever a row widget shows another row.</summary>
    public Action<CellRow>? Filled;

    /// <summary>Called with the row widget, the column and the text that has been typed.</summary>
    public Action<CellRow, int, string>? Edited;

    /// <summary>Whether the cells of a column can hold commas. The file has other signs for them.</summary>
    public Func<int, bool> HasCommas = static _ => false;

    /// <summary>Whether a text makes sense in a column. Cells with other texts are marked.</summary>
    public Func<int, string, bool> IsGood = static (_, _) => true;

    /// <summary>Shows a table from its beginning.</summary>
    /// <param name="widthOf">The width of a column, by its index.</param>
    public void Show(CellTable? value, Func<int, float> widthOf)
    {
        table = value;
        chosen = -1;
        edges = new float[(value?.Columns.Count ?? 0) + 1];
        for (int i = 0; i < edges.Length - 1; i++)
            edges[i + 1] = edges[i] + widthOf(i) + Gap;
        headings = [.. value?.Columns.Select(Heading) ?? []];
        MakeWidgets();
        scrollList.StopMovement();
        Resize();
        scrollList.Offset = default;
        Refresh();
    }

    /// <summary>Draws the table anew. Call it after rows have come, gone or changed.</summary>
    public void Refresh()
    {
        Resize();
        Place(isNew: true);
    }

    /// <summary>Takes a row out of the table. Another one that is chosen stays so.</summary>
    public void Remove(int place)
    {
        table!.Remove(place);
        Chosen =
            chosen == place ? -1
            : chosen > place ? chosen - 1
            : chosen;
    }

    /// <summary>Chooses a row and brings it into sight; none below 0.</summary>
    public void Choose(int place)
    {
        Chosen = place;
        if (place >= 0)
            ScrollTo(place);
    }

    /// <summary>Chooses the row that a widget shows; none if it is chosen already.</summary>
    public void ClickRow(CellRow it) => Chosen = Chosen == it.dataPos ? -1 : it.dataPos;

    /// <summary>Brings a row into sight.</summary>
    public void ScrollTo(int place)
    {
        var seen = scrollList.Rect.Size;
        float least = (place + 1) * pitch - seen.Y,
            most = place * pitch;
        var offset = scrollList.Offset;
        if (offset.Y < least || offset.Y > most)
            scrollList.Offset = offset with
            {
                Y = Math.Clamp(most - seen.Y / 2, 0, Math.Max(0, rectContent.Rect.Height - seen.Y)),
            };
        Place(isNew: false);
    }

    protected override void OnCreated()
    {
        row.SetActive(false);
        header.SetActive(false);
        left = row.rectItem.Rect.OffsetMin.X;
        scrollList.Change.Add(_ => Place(isNew: false));
        ScrollBar_H.Change.Add(share => scrollList.Offset = scrollList.Offset with { Y = share * LastOffset.Y });
        ScrollBar_W.Change.Add(share => scrollList.Offset = scrollList.Offset with { X = share * LastOffset.X });
    }

    protected override void OnUpdate()
    {
        if (Input.WasPressed(Key.Tab) && InputField.Focused.OrNull()?.GetAbove<UIToolInput>().OrNull() is { } cell)
            GoOnFrom(cell);
    }

    const float Gap = 5;
    const float LetterWidth = 8.5f;

    // How files write a comma inside a cell.
    const string CommaInFile = "&nbsp;";

    CellTable? table;
    string[] headings = [];

    // Where each column begins, and behind them where the last one ends.
    float[] edges = [0];
    CellRow[] rows = [];
    UIToolInput[] headers = [];
    int chosen = -1;

    // Where the cells of a row begin.
    float left;

    // The first row and column that have widgets at the present place; -1 before the first drawing.
    int firstRow = -1;
    int firstColumn = -1;

    // The number of columns that have widgets.
    int across;

    /// <summary>The offset with which the last row and the last column are in sight.</summary>
    Vector2 LastOffset => Vector2.Max(rectContent.Rect.Size - scrollList.Rect.Size, Vector2.Zero);

    int ColumnCount => edges.Length - 1;

    /// <summary>Lets a long name go on in a second line.</summary>
    string Heading(string column, int place) =>
        column.Length * LetterWidth > edges[place + 1] - edges[place] ? column.Replace("_", "_ ") : column;

    /// <summary>
    /// Moves the focus to the next cell of the row, and from the last one back to the first; with Shift the other way.
    /// </summary>
    void GoOnFrom(UIToolInput cell)
    {
        if (Array.Find(rows, it => it.cells.Contains(cell)).OrNull() is not { } it)
            return;
        int next = (cell.Column + UIToolInput.TabWay + ColumnCount) % ColumnCount;
        if (left + edges[next + 1] > scrollList.Offset.X + scrollList.Rect.Width || edges[next] < scrollList.Offset.X)
            Offset = scrollList.Offset with { X = edges[next] };
        Array.Find(it.cells, it => it.Column == next && it.IsShown).OrNull()?.input.Focus();
    }

    void Resize()
    {
        var seen = scrollList.Rect.Size;
        rectContent.Rect.Size = new Vector2(
            Math.Max(seen.X, left + edges[^1] + Gap),
            Math.Max(seen.Y, (table?.Rows.Count ?? 0) * pitch + pitch)
        );
        rectCateContent.Rect.Width = rectContent.Rect.Width;
    }

    /// <summary>Makes as many widgets as can be in sight at once.</summary>
    void MakeWidgets()
    {
        var seen = scrollList.Rect.Size;
        across = 0;
        for (int i = 0, end = 0; i < ColumnCount; i++)
        {
            while (end < ColumnCount && edges[end] < edges[i] + seen.X)
                end++;
            across = Math.Max(across, end - i + 1);
        }
        across = Math.Min(across, ColumnCount);
        int high = (int)MathF.Ceiling(seen.Y / pitch) + 1;
        while (rows.Length < high)
        {
            var made = Node.Copy(row, rectContent);
            Made?.Invoke(made);
            rows = [.. rows, made];
        }
        foreach (var it in rows)
        {
            it.dataPos = -1;
            it.cells = Fit(it.cells, across, it.cell);
            foreach (var cell in it.cells)
                cell.fncChange ??= typed => Edit(it, typed);
        }
        headers = Fit(headers, across, header);
        firstRow = firstColumn = -1;
    }

    /// <summary>Stores what has been typed into a cell of a row, and returns whether it makes sense.</summary>
    bool Edit(CellRow it, UIToolInput cell)
    {
        string text = HasCommas(cell.Column) ? cell.Value.Replace(",", CommaInFile) : cell.Value;
        Edited?.Invoke(it, cell.Column, text);
        return IsGood(cell.Column, cell.Value);
    }

    /// <summary>Makes widgets until there are enough, and hides those that are too many.</summary>
    static UIToolInput[] Fit(UIToolInput[] cells, int count, UIToolInput template)
    {
        template.SetActive(false);
        var all = new List<UIToolInput>(cells);
        while (all.Count < count)
            all.Add(Node.Copy(template, template.Node.Parent));
        for (int i = 0; i < all.Count; i++)
        {
            all[i].Column = -1;
            all[i].SetActive(i < count);
        }
        return [.. all];
    }

    /// <summary>Gives each widget the row and the columns that it has to show at the present place of the table.</summary>
    /// <param name="isNew">Whether all cells have to be drawn anew, and not only those that come into sight.</param>
    void Place(bool isNew)
    {
        var offset = scrollList.Offset;
        scrollCate.Offset = new Vector2(offset.X, 0);
        ShowBars(offset);
        int from = Math.Max(0, (int)(offset.Y / pitch)),
            column = 0;
        while (column < ColumnCount && left + edges[column + 1] <= offset.X)
            column++;
        column = Math.Clamp(column, 0, Math.Max(0, ColumnCount - across));
        if (!isNew && from == firstRow && column == firstColumn)
            return;
        firstRow = from;
        firstColumn = column;
        for (int i = 0; i < rows.Length; i++)
            Fill(rows[i], PlaceOf(i, from, rows.Length), column, isNew);
        for (int i = 0; i < across; i++)
        {
            bool isMoved = Move(headers[i], PlaceOf(i, column, across));
            if (isMoved || isNew)
                headers[i].desc.Value = headings[headers[i].Column];
        }
    }

    /// <summary>
    /// The place in a long list that one of its few widgets shows. A widget keeps its place as long as that is in sight.
    /// </summary>
    /// <param name="first">The first place in sight.</param>
    /// <param name="count">The number of widgets.</param>
    public static int PlaceOf(int widget, int first, int count)
    {
        int turn = (widget - first) % count;
        return first + (turn < 0 ? turn + count : turn);
    }

    void Fill(CellRow it, int place, int column, bool isNew)
    {
        bool isThere = table is not null && place < table.Rows.Count;
        it.SetActive(isThere);
        if (!isThere)
        {
            it.dataPos = -1;
            return;
        }
        bool isOther = isNew || it.dataPos != place;
        if (isOther)
        {
            it.dataPos = place;
            it.Rect.AnchorMin = new Vector2(0, 1);
            it.Rect.AnchorMax = new Vector2(0, 1);
            it.Rect.Pivot = new Vector2(0, 1);
            it.Rect.Anchored = new Vector2(0, -place * pitch);
            it.Rect.Width = rectContent.Rect.Width;
            it.ring.OrNull()?.SetActive(place == chosen);
            if (it.txtNo != null)
                it.txtNo.Write(place + 1);
            Filled?.Invoke(it);
        }
        var row = table!.Rows[place];
        for (int i = 0; i < across; i++)
        {
            bool isMoved = Move(it.cells[i], PlaceOf(i, column, across));
            if (isMoved || isOther)
                Fill(it.cells[i], row);
        }
    }

    void Fill(UIToolInput cell, List<string> row)
    {
        string text = EditedSheet.Get(row, cell.Column);
        bool hasCommas = HasCommas(cell.Column);
        if (hasCommas)
            text = text.Replace(CommaInFile, ",");
        cell.input.Content = hasCommas ? InputContent.Any : InputContent.Cell;
        cell.Fill(row, text, table!.IsEdited(row, cell.Column), !IsGood(cell.Column, text));
    }

    /// <summary>Moves a cell to a column; false if it is there already.</summary>
    bool Move(UIToolInput cell, int column)
    {
        if (cell.Column == column)
            return false;
        cell.Column = column;
        var place = cell.Rect;
        place.Width = edges[column + 1] - edges[column] - Gap;
        place.Anchored = place.Anchored with { X = edges[column] + place.Pivot.X * place.Width };
        return true;
    }

    void ShowBars(Vector2 offset)
    {
        ShowBar(ScrollBar_H, offset.Y, LastOffset.Y);
        ShowBar(ScrollBar_W, offset.X, LastOffset.X);

        static void ShowBar(Slider bar, float offset, float last)
        {
            bar.SetActive(last > 0);
            if (last > 0)
                bar.SetQuietly(offset / last);
        }
    }
}
