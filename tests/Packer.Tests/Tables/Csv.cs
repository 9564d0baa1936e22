namespace Vimra.Packer.Tests;

static class Csv
{
    /// <summary>The rows of a table, by the names of their columns. Cells that a short row leaves out are missing.</summary>
    public static IEnumerable<Dictionary<string, string>> Rows(string table)
    {
        string[] lines = table.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        string[] columns = lines[0].Split(',');
        return lines.Skip(1).Select(line => columns.Zip(line.Split(',')).ToDictionary(it => it.First, it => it.Second));
    }
}
