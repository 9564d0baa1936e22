/*
 * Loads the delivered tables into the game's own classes and looks for cells that can't be read
 * and effects without a name. The constructor resets the World, sets TableText.Package as the
 * source of the texts, and only then loads. That source is static, so Dispose clears it again.
 * xUnit makes a new instance for each test, so both run around each one.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>The game's own tables, as they are delivered.</summary>
public sealed class TableContentTests : IDisposable
{
    /// <summary>
    /// The list of issues is static and may hold some from before. Field initializers run ahead of
    /// the constructor's body, so this counts them before the tables are loaded.
    /// </summary>
    readonly int before = TableReader.Issues.Count;
    readonly PLAY_DATA data;

    public TableContentTests()
    {
        var computed = ComputedTable.All().ToDictionary(it => it.Name, it => it.Text, StringComparer.OrdinalIgnoreCase);
        string Folder(string name) =>
            Path.Combine(Home.Content, "tables", name + (name.EndsWith(".json") ? "" : ".csv"));
        World.Reset();
        TableText.Package = name =>
            computed.GetValueOrDefault(name) ?? (File.Exists(Folder(name)) ? File.ReadAllText(Folder(name)) : null);
        data = new Node("registry").Add<PLAY_DATA>();
        data.LoadTables();
        data.GameDataInit();
    }

    public void Dispose()
    {
        TableText.Package = null;
        World.Reset();
    }

    /// <summary>Whoever wrote a cell that the game can't read finds it here, by file, line and column.</summary>
    [Fact]
    public void Every_cell_of_the_game_can_be_read()
    {
        Assert.Equal("", string.Join("\n", TableReader.Issues.Skip(before)));
        Assert.Equal(0, Log.ErrorCount);
    }

    [Fact]
    public void Every_effect_that_battles_call_has_a_name()
    {
        var called = Enum.GetValues<Bullet.EFFECT_TYPE>().Except([Bullet.EFFECT_TYPE.None]);
        Assert.All(called, it => Assert.NotEqual("", Utility.GetEffectTypeToString(it)));
        foreach (int id in new[] { 1, 2 })
            Assert.DoesNotContain(
                "",
                new[]
                {
                    Utility.GetFrontShield(id),
                    Utility.GetExplosionGroup(id),
                    Utility.GetExplosionGroupLoop(id),
                    Utility.GetExplosionGroupEnd(id),
                }
            );
    }
}
