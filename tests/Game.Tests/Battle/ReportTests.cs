using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Reports of battles to the server, which pays and gives stars for them alone.</summary>
public sealed class ReportTests : BattleRig
{
    readonly ScriptedServer server = new();

    void Fly(PLAYMODE mode, COMMON_STAGE_DATA stage)
    {
        SampleBattle.Choose(mode, stage);
        NetworkConnector.ins.Post = server.Post;
        NetworkConnector.ins.IsReachable = static _ => true;
        Begin();
        ClearField();
    }

    /// <summary>Lets a lot happen, everything in a number of its own.</summary>
    static void Count()
    {
        Battle.DestroyList["11"] = 12;
        Battle.CrashList["13"] = 14;
        Battle.ProbList["15"] = 16;
        Battle.DropItemList["17"] = 18;
        Battle.AttackedList = [19, 20];
        Battle.UseSpecial = [1, 2, 3];
        Battle.UseTag = [4, 5, 6];
        for (int i = 0; i < 3; i++)
            (Battle.list_player[i]!.data.hp, Battle.list_player[i]!.data.shield) = (100 + i, 200 + i);
        Battle.mgrUI.status.dirScore = 2345;
        Battle.m_ComboCountMaxs = [10, 20, 30];
        Battle.m_ComboTotalCount = 31;
    }

    static void AssertCounted(P_StageEnd told)
    {
        Assert.Equal(
            ("11", 12, "13", 14, "15", 16, "17", 18),
            (
                told.DestroyList.GetAt(0).Key,
                told.DestroyList["11"],
                told.CrashList.GetAt(0).Key,
                told.CrashList["13"],
                told.ProbeList.GetAt(0).Key,
                told.ProbeList["15"],
                told.DropItemList.GetAt(0).Key,
                told.DropItemList["17"]
            )
        );
        Assert.Equal([19, 20], told.AttackedList);
        Assert.Equal((2345, 2), (told.Score, told.ComboStep));
        Assert.Equal(
            [(0, 100, 200, 1, 4), (1, 101, 201, 2, 5), (2, 102, 202, 3, 6)],
            ins.PLAY_SHIP.Select(it => told.ShipList[$"{it}"])
                .Select(static it => (it.group, it.hp, it.shield, it.useSpecial, it.useTag))
        );
    }

    [Fact]
    public void The_report_of_a_flight_has_everything_that_was_counted()
    {
        Fly(PLAYMODE.CAMPAIGN, ins.dataStage.dic[111004]);
        var guarded = Battle.mgrUI.status.statusMode;
        guarded.SetMode();
        guarded.StarShipPoint = ins.COMMON_STAGE_DATA!.Mode_Value * 3 / 4;
        Battle.mgrUI.status.SetTime(100);
        Step(2);
        Count();
        Battle.mgrWave.GameClear();
        Until(() => server.Got.Count > 0, "The server isn't told.");
        var told = Json.Read<C2S_StageEnd>(server.Last.Body!);
        AssertCounted(told);
        Assert.Equal((true, "111004", 75), (told.Clear, told.RecordID, told.DefenceHP));
        Assert.Equal(ins.COMMON_STAGE_DATA.TimeLimit - 100, told.playTime, 0.5f);
    }

    [Fact]
    public void A_report_to_the_league_also_has_what_is_left_for_the_next_stage()
    {
        var stage = ins.dataChallengeBattleListData.m_Dic.GetAt(0).Value;
        Fly(PLAYMODE.CHALLENGE, stage);
        Count();
        var status = Battle.mgrUI.status;
        status.m_ChallengeTime = 41;
        status.m_ChallengeShuttleCount = 7;
        Battle.m_PlayerSpecialSkill.m_Vimra = 120;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0, false, false);
        Until(() => server.Got.Count > 0, "The server isn't told.");
        var told = Json.Read<C2S_ChallengeUpdate>(server.Last.Body!);
        AssertCounted(told);
        Assert.Equal((41, 7, 120), (told.ChallengeTime, told.ChallengeShuttleGage, told.Vimra));
    }
}
