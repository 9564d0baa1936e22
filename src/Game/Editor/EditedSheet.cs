namespace Vimra.Game;

/// <summary>A table that is being edited: it knows which cells have changed since the last save.</summary>
public abstract class EditedSheet(string text)
{
    /// <summary>The text of the file when it was last read or saved.</summary>
    public string Source { get; private set; } = text;

    /// <summary>Whether there are changes that aren't saved.</summary>
    public bool IsChanged => hasOtherRows || edited.Count > 0;

    /// <summary>The text of a cell; empty if the row is shorter.</summary>
    public static string Get(List<string> row, int column) => column >= 0 && column < row.Count ? row[column] : "";

    /// <summary>Writes a cell. A text that doesn't change makes no row longer.</summary>
    public void Set(List<string> row, int column, string text)
    {
        text = TableSheet.Plain(text);
        string was = Get(row, column);
        if (column < 0 || was == text)
            return;
        if (!edited.TryGetValue(row, out var old))
            edited.Add(row, old = (row.Count, []));
        while (row.Count <= column)
            row.Add("");
        row[column] = text;
        // A cell that has its old text again isn't changed.
        if (!old.Cells.TryAdd(column, was) && old.Cells[column] == text)
            old.Cells.Remove(column);
        if (old.Cells.Count > 0)
            return;
        edited.Remove(row);
        row.RemoveRange(old.Length, row.Count - old.Length);
    }

    public bool IsEdited(List<string> row, int column) =>
        edited.TryGetValue(row, out var old) && old.Cells.ContainsKey(column);

    /// <summary>Notes that all changes are in the file now.</summary>
    public virtual void Saved()
    {
        edited.Clear();
        hasOtherRows = false;
        Source = ToString();
    }

    /// <summary>The text of the file.</summary>
    public abstract override string ToString();

    /// <summary>Whether rows have come or gone since the last save.</summary>
    protected bool hasOtherRows;

    // The old lengths of changed rows, and the old texts of their changed cells by column. Rows are compared by reference, because
    // several can hold the same.
    readonly Dictionary<List<string>, (int Length, Dictionary<int, string> Cells)> edited = new(
        ReferenceEqualityComparer.Instance
    );
}

/// <summary>Any table, cell by cell. Some have no heading: their first cell is a number.</summary>
public sealed class CellTable : EditedSheet
{
    public bool HasHeader { get; }

    /// <summary>The names of the columns; empty ones where the table has no heading.</summary>
    public IReadOnlyList<string> Columns { get; }

    public List<List<string>> Rows => sheet.Rows;

    /// <summary>
    /// Whether each row has a number of its own in the first cell. In tables of groups, several rows have the same number.
    /// </summary>
    public bool HasKey { get; }

    /// <summary>The first row whose number an earlier row has already; -1 if there is none.</summary>
    public int Repeated
    {
        get
        {
            var seen = new HashSet<string>();
            return Rows.FindIndex(it => !seen.Add(Get(it, 0)));
        }
    }

    public CellTable(string text)
        : base(text)
    {
        string first = text.TrimStart('\uFEFF').Split(',', '\r', '\n')[0];
        HasHeader = !double.TryParse(first, out _);
        if (HasHeader)
            sheet = new TableSheet(text);
        else
            sheet = new TableSheet((text.Contains("\r\n") ? "\r\n" : "\n") + text.TrimStart('\uFEFF'));
        Columns = HasHeader
            ? sheet.Columns
            : [.. Enumerable.Repeat("", Math.Max(FreeColumns, sheet.Rows.Max(static it => it.Count)))];
        HasKey = Repeated < 0;
    }

    /// <summary>Adds a copy of the last row, or an empty one to an empty table.</summary>
    public void Add()
    {
        Rows.Add([.. Rows.LastOrDefault() ?? Enumerable.Repeat("", Columns.Count)]);
        hasOtherRows = true;
    }

    public void Remove(int row)
    {
        Rows.RemoveAt(row);
        hasOtherRows = true;
    }

    /// <summary>The place of a column; -1 when there is none of this name.</summary>
    public int Find(string column)
    {
        for (int i = 0; i < Columns.Count; i++)
            if (Columns[i] == column)
                return i;
        return -1;
    }

    /// <summary>The place of a column, which is added if the table doesn't have it yet.</summary>
    public int FindOrAdd(string column)
    {
        if (Find(column) < 0)
            sheet.Columns.Add(column);
        return Find(column);
    }

    /// <summary>The number of letters in the longest cell of a column, without its name.</summary>
    public int LongestIn(int column) => Rows.Count == 0 ? 0 : Rows.Max(row => Get(row, column).Length);

    /// <summary>The first row whose first cell reads so; -1 when there is none.</summary>
    public int FindRow(string id) => Rows.FindIndex(it => Get(it, 0) == id);

    public override string ToString() => HasHeader ? sheet.ToString() : sheet.ToString().TrimStart('\r', '\n');

    // The number of columns to type into if no heading tells how many there are.
    const int FreeColumns = 20;

    readonly TableSheet sheet;
}
