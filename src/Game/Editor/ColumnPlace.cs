namespace Vimra.Game;

/// <summary>The place of a column among the cells of an entry, in canvas units.</summary>
/// <param name="Column">The place of the column in the file.</param>
/// <param name="Name">The last part of the column's name, for a heading.</param>
public readonly record struct ColumnPlace(int Column, string Name, float Left, float Width)
{
    public const float Gap = 6;

    /// <summary>Puts columns of a script side by side.</summary>
    /// <param name="room">The width that all of them may take together.</param>
    /// <param name="widest">The most that a usual column takes.</param>
    public static IEnumerable<ColumnPlace> SideBySide(WaveFile file, int[] columns, float room, float widest)
    {
        float shares = columns.Sum(it => ShareOf(file.Columns[it])),
            usual = Math.Min((room - columns.Length * Gap) / shares, widest),
            left = 0;
        foreach (int column in columns)
        {
            string name = file.Columns[column].Replace("_index", "");
            float width = usual * ShareOf(file.Columns[column]);
            yield return new(column, name[(name.LastIndexOf('_') + 1)..], left, width);
            left += width + Gap;
        }
    }

    /// <summary>The width of a column compared with usual ones: names of acts and some numbers are long.</summary>
    static float ShareOf(string column) =>
        column switch
        {
            "Type" => 2,
            "Value" or "enemy_show_delay" => 1.25f,
            _ => 1,
        };
}
