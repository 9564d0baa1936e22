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
        var shown = StageCast.Of(
            data,
            new() { MapId = data.dataTutorialbase.m_Dic[1], WaveTable = "Wave_Tutorial.csv" }
        );
        var fetched = Json.Read<LoadData>(
            File.ReadAllText(Path.Combine(ProjectFolder.Content, "csv", "tutorialstage.json"))
        );
        Assert.NotEmpty(shown.m_Ships);
        Assert.Empty(
            shown.m_Ships.Append(data.dataShip.dic[data.dataTutorialbase.m_Dic[2]].model).Except(fetched.m_Ships)
        );
        Assert.Empty(shown.m_Maps.Except(fetched.m_Maps));
    }
}
