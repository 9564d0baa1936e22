using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Reports of flights that have really been flown.</summary>
public sealed class RealFlightTests : ServerTest
{
    // This flight is flown before the server's own tables are read.
    readonly C2S_StageEnd flown = TrialFlight.Fly($"{Ids.FirstStage}").Report;

    // In the league more enemies fall than the script brings, as shuttles come, too.
    readonly C2S_StageEnd league = TrialFlight.Fly($"CHALLENGE:{LeagueStage}", share: 8, style: PlayStyle.Still).Report;

    const int LeagueStage = 7201;
    const string NotInThisStage = "77";

    // Finds by the groups of what drops them.
    const string FindsOfSmallShips = "2_2";
    const string FindsOfBosses = "4_2";
    const string UnknownFinds = "99_2";

    /// <summary>Two flights take some seconds, so that one test looks at both of them and at a report that nobody has flown.</summary>
    [Fact]
    public void Real_flights_are_paid_whole_and_an_invented_one_by_its_script()
    {
        var stage = Tables.dataStage.dic[Ids.FirstStage];
        AssertPaidWhole(flown, stage);
        AssertPaidWhole(league, Tables.dataChallengeBattleListData.m_Dic[LeagueStage]);

        string smallShip = EnemyOf(stage);
        var invented = Json.Read<C2S_StageEnd>(Json.Write(flown));
        invented.DestroyList = new() { [smallShip] = 9000, [NotInThisStage] = 5 };
        invented.DropItemList = new()
        {
            [FindsOfSmallShips] = 9000,
            [FindsOfBosses] = 9000,
            [UnknownFinds] = 9000,
        };
        invented.Score = int.MaxValue;
        BattleLimits.Of(stage).Apply(invented, isWon: true);
        Assert.InRange(invented.DestroyList[smallShip], flown.DestroyList[smallShip], 200);
        Assert.Equal(0, invented.DestroyList[NotInThisStage]);
        Assert.Equal([FindsOfSmallShips], invented.DropItemList.Keys);
        Assert.InRange(invented.Score, flown.Score, 500_000);
    }

    static void AssertPaidWhole(C2S_StageEnd report, COMMON_STAGE_DATA stage)
    {
        string told = Json.Write(report);
        Assert.True(report.Clear);
        BattleLimits.Of(stage).Apply(report, isWon: true);
        Assert.Equal(told, Json.Write(report));
    }
}
