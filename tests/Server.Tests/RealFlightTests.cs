using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Reports of flights that have really been flown.</summary>
public class RealFlightTests : ServerTest
{
    // This flight is flown before the server's own tables are read.
    readonly C2S_StageEnd flown = TrialFlight.Fly($"{Ids.FirstStage}").Report;

    // In the league more enemies fall than the script brings, as shuttles come, too.
    readonly C2S_StageEnd league = TrialFlight.Fly("CHALLENGE:7201", share: 8, style: PlayStyle.Still).Report;

    [Fact]
    public void Real_flights_are_paid_whole_and_an_invented_one_by_its_script()
    {
        var stage = Tables.dataStage.dic[Ids.FirstStage];
        string told = Json.Write(flown);
        PaidWhole(flown, stage);
        PaidWhole(league, Tables.dataChallengeBattleListData.m_Dic[7201]);

        var invented = Json.Read<C2S_StageEnd>(told)!;
        invented.DestroyList = new() { ["103"] = 9000, ["77"] = 5 };
        invented.DropItemList = new()
        {
            ["2_2"] = 9000,
            ["4_2"] = 9000,
            ["99_2"] = 9000,
        };
        invented.Score = int.MaxValue;
        BattleLimits.Of(stage).Apply(invented, isWon: true);
        Assert.InRange(invented.DestroyList.Values.Sum(), flown.DestroyList.Values.Sum(), 200);
        Assert.Equal(0, invented.DestroyList["77"]);
        // The small ships of this stage don't drop what bosses do.
        Assert.Equal(["2_2"], invented.DropItemList.Keys);
        Assert.InRange(invented.Score, flown.Score, 500_000);
    }

    static void PaidWhole(C2S_StageEnd report, COMMON_STAGE_DATA stage)
    {
        string told = Json.Write(report);
        Assert.True(report.Clear);
        BattleLimits.Of(stage).Apply(report, isWon: true);
        Assert.Equal(told, Json.Write(report));
    }
}
