using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>What a flight tells that has been flown.</summary>
public class RealFlightTests : ServerTest
{
    // Flown before the server's own tables are read.
    readonly C2S_StageEnd flown = TrialFlight.Fly("111001").Report;

    [Fact]
    public void A_real_flight_is_paid_whole_and_an_invented_one_by_its_script()
    {
        var stage = Tables.dataStage.dic[111001];
        string told = Json.Write(flown);
        Assert.True(flown.Clear);
        BattleLimits.Of(stage).Hold(flown, isWon: true);
        Assert.Equal(told, Json.Write(flown));

        var invented = Json.Read<C2S_StageEnd>(told)!;
        invented.DestroyList = new() { ["103"] = 9000, ["77"] = 5 };
        invented.DropItemList = new() { ["2_2"] = 9000, ["99_2"] = 9000 };
        invented.Score = int.MaxValue;
        BattleLimits.Of(stage).Hold(invented, isWon: true);
        Assert.InRange(invented.DestroyList.Values.Sum(), flown.DestroyList.Values.Sum(), 200);
        Assert.Equal(0, invented.DestroyList["77"]);
        Assert.Equal(["2_2"], invented.DropItemList.Keys);
        Assert.InRange(invented.Score, flown.Score, 500_000);
    }
}
