namespace Vimra.Game;

/// <summary>A table as editors have it: every cell as it is written. What nobody changes goes back as it was.</summary>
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

    /// <summary>What stands in the file for what somebody has typed.</summary>
    public static string Plain(string cell) => cell.Replace(',', ' ').ReplaceLineEndings(" ");

    static string Line(List<string> cells) => string.Join(',', cells.Select(Plain));
}
