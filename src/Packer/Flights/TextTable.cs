namespace Vimra.Packer;

/// <summary>
/// A column of a <see cref="TextTable{T}"/>. Blanks before its heading make room for numbers that are longer.
/// </summary>
/// <param name="TextWidth">The width of texts, which begin below the beginning of the heading; 0 for numbers, which end below its
/// end.</param>
sealed record Column<T>(string Heading, Func<T, string> Cell, int TextWidth = 0)
{
    public string Pad(string text) =>
        TextWidth > 0 ? text.PadRight(Math.Max(TextWidth, Heading.Length)) : text.PadLeft(Heading.Length);
}

/// <summary>Lines of text whose cells stand below the headings of their columns.</summary>
sealed class TextTable<T>(params Column<T>[] columns)
{
    public string Head => Line(static it => it.Heading);

    public string LineOf(T row) => Line(it => it.Cell(row));

    string Line(Func<Column<T>, string> textOf) =>
        string.Join("  ", columns.Select(it => it.Pad(textOf(it)))).TrimEnd();
}
