namespace Vimra.Game;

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
        {
            // An empty heading keeps the sheet from taking the first row for one.
            string lineEnd = text.Contains("\r\n") ? "\r\n" : "\n";
            sheet = new TableSheet(lineEnd + text.TrimStart('\uFEFF'));
        }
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
