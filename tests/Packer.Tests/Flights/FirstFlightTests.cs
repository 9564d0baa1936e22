using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer.Tests;

/// <summary>The first flight of a new player, which begins before most packages are there.</summary>
public sealed class FirstFlightTests
{
    [Fact]
    public void All_that_the_first_flight_shows_is_fetched_before_it()
    {
        using var _ = new WorldWithTables(TableCheck.Content.GetValueOrDefault);
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        data.GameDataInit();
        // The rows of the table for the first flight.
        const int Place = 1;
        const int Ship = 2;
        var values = data.dataTutorialbase.m_Dic;
        var shown = StageCast.Of(data, new() { MapId = values[Place], WaveTable = "Wave_Tutorial.csv" });
        var fetched = Json.Read<LoadData>(
            File.ReadAllText(Path.Combine(ProjectFolder.Content, "csv", "tutorialstage.json"))
        );
        Assert.NotEmpty(shown.m_Ships);
        Assert.Empty(shown.m_Ships.Append(data.dataShip.dic[values[Ship]].model).Except(fetched.m_Ships));
        Assert.Empty(shown.m_Maps.Except(fetched.m_Maps));
    }
}
