using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>Reads all tables that the game comes with.</summary>
public sealed class StarterTablesTests : IDisposable
{
    static readonly Dictionary<string, string> texts = Directory
        .EnumerateFiles(Path.Combine(Home.Content, "tables"))
        .Select(file => (Name: Path.GetFileName(file).Replace(".csv", ""), Text: File.ReadAllText(file)))
        .Concat(ComputedTable.All().Select(table => (table.Name, table.Text)))
        .ToDictionary(it => it.Name, it => it.Text, StringComparer.OrdinalIgnoreCase);

    readonly PLAY_DATA data;
    readonly string[] issues;

    public StarterTablesTests()
    {
        World.Reset();
        TableText.Package = texts.GetValueOrDefault;
        int before = TableReader.Issues.Count;
        data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        issues = [.. TableReader.Issues.Skip(before)];
    }

    public void Dispose()
    {
        TableText.Package = null;
        World.Reset();
    }

    [Fact]
    public void Every_cell_can_be_read() => AssertNone(issues);

    [Fact]
    public void Rows_name_only_rows_that_exist() => AssertNone(new TableLinks(texts).FindMissing());

    static void AssertNone(IReadOnlyList<string> faults) => Assert.True(faults.Count == 0, string.Join('\n', faults));
}
