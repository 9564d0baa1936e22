namespace Vimra.Game;

/// <summary>
/// A table for editors, which keeps every cell as it is written. Cells that aren't changed are saved as they were.
/// </summary>
public sealed class TableSheet
{
    public List<string> Columns { get; }

    /// <summary>A row can have fewer cells than there are columns, or more.</summary>
    public List<List<string>> Rows { get; }

    readonly string lineEnd;
    readonly string fileEnd;

    public TableSheet(string text)
    {
        text = text.TrimStart('\uFEFF');
        lineEnd = text.Contains("\r\n") ? "\r\n" : "\n";
        string body = text.TrimEnd('\r', '\n');
        fileEnd = text[body.Length..];
        // Some tools leave both kinds of line ends in a file.
        Rows = [.. body.Replace("\r\n", "\n").Split('\n').Select(line => line.Split(',').ToList())];
        Columns = Rows[0];
        Rows.RemoveAt(0);
    }

    /// <summary>The text of the table. A cell can't hold a comma or a line break: they become blanks.</summary>
    public override string ToString() => string.Join(lineEnd, Rows.Prepend(Columns).Select(Line)) + fileEnd;

    /// <summary>Turns typed text into the text of a cell.</summary>
    public static string Plain(string cell) => cell.Replace(',', ' ').ReplaceLineEndings(" ");

    static string Line(List<string> cells) => string.Join(',', cells.Select(Plain));
}
