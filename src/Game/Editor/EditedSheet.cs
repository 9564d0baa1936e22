using System.Globalization;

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

    /// <summary>The whole number in a cell; 0 if there is none.</summary>
    public static int GetNumber(List<string> row, int column) =>
        int.TryParse(Get(row, column), CultureInfo.InvariantCulture, out int number) ? number : 0;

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
