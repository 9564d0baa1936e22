using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

public class TableContentTests
{
    /// <summary>Whoever wrote a cell that the game can't read finds it here, by file, line and column.</summary>
    [Fact]
    public void Every_cell_of_the_game_can_be_read()
    {
        var computed = ComputedTable.All().ToDictionary(it => it.Name, it => it.Text, StringComparer.OrdinalIgnoreCase);
        string Folder(string name) =>
            Path.Combine(Home.Content, "tables", name + (name.EndsWith(".json") ? "" : ".csv"));
        World.Reset();
        TableText.Package = name =>
            computed.GetValueOrDefault(name) ?? (File.Exists(Folder(name)) ? File.ReadAllText(Folder(name)) : null);
        try
        {
            var before = TableReader.Issues.Count;
            var data = new Node("registry").Add<PLAY_DATA>();
            data.LoadTables();
            data.GameDataInit();
            Assert.Equal("", string.Join("\n", TableReader.Issues.Skip(before)));
            Assert.Equal(0, Log.ErrorCount);
        }
        finally
        {
            TableText.Package = null;
            World.Reset();
        }
    }
}
