namespace Vimra.Game;

/// <summary>Walks the cells of a table's text.</summary>
sealed class CellReader(string table, string text)
{
    public string Table => table;

    /// <summary>The line of the cell, from 1.</summary>
    public int Line { get; private set; } = 1;

    public ReadOnlySpan<char> Cell => text.AsSpan(start, length);

    // Some editors leave a byte order mark at the start.
    int next = text.StartsWith('\uFEFF') ? 1 : 0;
    int start;
    int length;
    bool isLineOver;

    public bool NextCell()
    {
        if (isLineOver)
            return false;
        start = next;
        length = text.AsSpan(start).IndexOfAny(',', '\n', '\r');
        if (length < 0)
            length = text.Length - start;
        next = start + length;
        if (next < text.Length && text[next] == ',')
            next++;
        else
            isLineOver = true;
        return true;
    }

    public bool NextLine()
    {
        while (NextCell()) { }
        if (next < text.Length)
            next += text.AsSpan(next).StartsWith("\r\n") ? 2 : 1;
        Line++;
        isLineOver = next >= text.Length;
        return !isLineOver;
    }
}
