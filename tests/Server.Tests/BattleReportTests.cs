using System.Text;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>A battle pays for what it held, and for no more.</summary>
public class BattleReportTests : ServerTest
{
    [Fact]
    public void A_victory_before_the_enemies_have_come_is_refused()
    {
        LogIn();
        StartFirstStage();
        long credits = Hub.userData.Money;
        var end = FirstStageWon();
        end.playTime = 10;
        AssertRefused(end, Result.SE_PacketError);
        Assert.Equal(credits, AccountOnServer().Money);
    }

    [Fact]
    public void A_claimed_time_that_has_not_passed_is_refused()
    {
        LogIn();
        StartFirstStage();
        // Sent at once. The usual way to ask lets the time of the flight pass before.
        Hub.Send<S2C_StageEnd>(FirstStageWon(), static _ => Assert.Fail("The victory is paid."));
        Settle();
        Assert.Equal(nameof(Result.SE_PacketError), Box.Text);
    }

    [Fact]
    public void A_flight_whose_victory_was_refused_can_still_end_as_a_defeat()
    {
        LogIn();
        StartFirstStage();
        var end = FirstStageWon();
        end.playTime = 10;
        AssertRefused(end, Result.SE_PacketError);
        end.Clear = false;
        AssertAccepted(end);
    }

    // The groups of the ship that leads the first squad, and of one that doesn't fly.
    const string FirstLead = "1";
    const string Absent = "99";

    [Theory]
    // One squad of three, and two. The lead of the first one was lost.
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "1", 0, false)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "2", 0, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "3", 0, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShip, FirstLead, 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShip, FirstLead + "_" + Absent, 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.ShipDestroyCount, "0", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.ShipDestroyCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.SpecialSkillUseCount, FirstLead, 2, true)]
    [InlineData(QUEST_DATA_LIST.CODE.SpecialSkillUseCount, Absent, 1, false)]
    [InlineData(QUEST_DATA_LIST.CODE.TagSkillUseCount, "0", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.TagSkillUseCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.SurviveShipCount, "1", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.SurviveShipCount, "2", 1, false)]
    // The squads have destroyed five enemies, rammed three of them and taken three hits; half a minute was left.
    [InlineData(QUEST_DATA_LIST.CODE.EnemyKill, "0", 5, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnemyKill, "0", 6, false)]
    [InlineData(QUEST_DATA_LIST.CODE.CrashCount, "0", 3, true)]
    [InlineData(QUEST_DATA_LIST.CODE.CrashCount, "0", 4, false)]
    [InlineData(QUEST_DATA_LIST.CODE.UnderCrashCount, "0", 3, true)]
    [InlineData(QUEST_DATA_LIST.CODE.UnderCrashCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.UnderAttackByCount, "0", 3, true)]
    [InlineData(QUEST_DATA_LIST.CODE.UnderAttackByCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.LeftHPCount, "0", 50, true)]
    [InlineData(QUEST_DATA_LIST.CODE.LeftHPCount, "0", 51, false)]
    [InlineData(QUEST_DATA_LIST.CODE.StageTimeCheck, "0_30", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.StageTimeCheck, "0_31", 1, false)]
    public void Stars_are_judged_as_the_battle_shows_them(
        QUEST_DATA_LIST.CODE task,
        string value,
        int count,
        bool hasStar
    )
    {
        const int Mission = 999;
        Tables.dataStageMission.m_Dic[Mission] = new()
        {
            ID = Mission,
            MissionCode = task,
            MissionValue = value,
            MissionCount = count,
        };
        var stage = new STAGE_DATA { StageMissionID = $"{Mission}", TimeLimit = 120 };
        var flown = new P_StageEnd
        {
            playTime = 90,
            DestroyList = { ["101"] = 3, ["102"] = 2 },
            CrashList = { ["101"] = 3 },
            AttackedList = [2, 1],
            DefenceHP = 50,
            ShipList =
            {
                ["11"] = new()
                {
                    leader = true,
                    useSpecial = 2,
                    useTag = 1,
                },
                ["21"] = new() { leader = true, hp = 5 },
                ["31"] = new() { hp = 5 },
            },
        };
        Assert.Equal([hasStar], Stars.Judge(stage, flown));
    }

    [Fact]
    public void A_restart_remembers_when_a_flight_began()
    {
        LogIn();
        StartFirstStage();
        RestartServer();
        LogIn();
        var end = FirstStageWon();
        AssertRefused(end, Result.SE_PacketError);
        SetClock(Now.AddSeconds(100));
        AssertAccepted(end);
    }

    /// <summary>Wins the first stage, but the server ends before it gets the report. The player logs in again.</summary>
    void WinWhileTheServerEnds()
    {
        LogIn();
        var battle = FlyFirstStage();
        RestartServer();
        SetClock(Now.AddSeconds(100));
        PlayMode.Now.SendStageEnd(true);
        Settle();
        Assert.Equal("SE_ReportNotSent", Box.Text);
        World.Destroy(battle.Node);
        LogIn();
    }

    [Fact]
    public void A_result_outlives_the_server_and_the_login()
    {
        WinWhileTheServerEnds();
        long credits = Hub.userData.Money;
        FetchLobby();
        Assert.Equal("SM_ReportArrived", Box.Text);
        Assert.True(Hub.userData.Money > credits);
        var shown = new Node("Rewards").Add<ShownRewards>();
        Box.Next!();
        Assert.Equal(
            [RewardType.Money, RewardType.PlayToken, RewardType.Cash, RewardType.Item],
            shown.List.Select(static it => it.Type).Distinct()
        );
    }

    [Fact]
    public void The_message_about_a_late_result_comes_once()
    {
        WinWhileTheServerEnds();
        FetchLobby();
        Box.Text = "";
        FetchLobby();
        Assert.Equal("", Box.Text);
    }

    [Fact]
    public void A_result_outlives_a_session_that_another_login_has_ended()
    {
        LogIn();
        var battle = FlyFirstStage();
        var login = new RequestPacket { Protocol = nameof(C2S_Auth), Body = """{"Type":"Quillon","UserID":"me"}""" };
        Http.Post(Server.Address, Encoding.UTF8.GetBytes(Json.Write(login)));
        Settle();
        Fly(100);
        PlayMode.Now.SendStageEnd(true);
        Settle();
        Assert.Equal("SE_TokenError", Box.Text);
        World.Destroy(battle.Node);
        FetchLobby();

        LogIn();
        FetchLobby();
        Assert.Equal("SM_ReportArrived", Box.Text);
    }

    [Fact]
    public void A_result_that_was_refused_is_paid_before_the_next_flight_begins()
    {
        LogIn();
        var battle = FlyFirstStage();
        Fly(100);
        Server.IsRefusing = true;
        PlayMode.Now.SendStageEnd(true);
        Settle();
        Server.IsRefusing = false;
        World.Destroy(battle.Node);
        PlayMode.Now.SendStageStart(Tables.Flight);
        Settle();
        Assert.Equal("SM_ReportArrived", Box.Text);
    }

    const int HoldOutForTwoMinutes = 111008;
    const int DestroyTenThatComeAgainAndAgain = 221004;
    const int WaveThatTurnsInCircles = 121004;

    [Theory]
    [InlineData(HoldOutForTwoMinutes, 115, 120)]
    [InlineData(DestroyTenThatComeAgainAndAgain, 25, 60)]
    [InlineData(WaveThatTurnsInCircles, 25, 60)]
    public void A_task_or_a_repeat_takes_its_time_too(int stage, int tooSoon, int enough)
    {
        var limits = BattleLimits.Of(Tables.dataStage.dic[stage]);
        limits.Apply(new C2S_StageEnd { playTime = enough }, isWon: true);
        Assert.Throws<Refusal>(() => limits.Apply(new C2S_StageEnd { playTime = tooSoon }, isWon: true));
    }

    [Theory]
    // The combo's steps ask for 12, 27, 45, 65, 83 and 100 percent of the stage's usual score.
    [InlineData(0, 6, 0)]
    [InlineData(0.1, 6, 0)]
    [InlineData(0.5, 6, 3)]
    [InlineData(1, 6, 6)]
    [InlineData(1, 2, 2)]
    [InlineData(1, -1, 0)]
    public void A_combo_takes_its_share_of_the_stages_score(float scored, int told, int counted)
    {
        const int earlier = 50_000;
        var stage = Tables.dataChallengeBattleListData.m_Dic.GetAt(0).Value;
        var report = new C2S_ChallengeUpdate
        {
            DestroyList = new() { ["103"] = 50 },
            Score = earlier + (int)MathF.Ceiling(scored * stage.StandardScore),
            ComboStep = told,
        };
        BattleLimits.Of(stage).Apply(report, isWon: false, earlier: earlier);
        Assert.Equal(counted, report.ComboStep);
    }

    /// <summary>The guns of a place are in no script, and all the others in it may fall too.</summary>
    [Fact]
    public void Guns_on_the_ground_count_beside_the_whole_script()
    {
        const int StageWithGuns = 111009;
        const string Gun = "5510";
        var stage = Tables.dataStage.dic[StageWithGuns];
        var script = Tables.dataWave.BundleModeInit(Tables.dataEnemy, stage.WaveTable)!;
        var called = script
            .wave.SelectMany(static it => it.enemys)
            .Where(static it => it.act_type == ACT_TYPE.EnemyCall)
            .CountBy(static it => $"{it.enemy_index}");
        var flown = new C2S_StageEnd { playTime = 75, DestroyList = new(called) };
        flown.DestroyList[Gun] = 20;
        string told = Json.Write(flown.DestroyList);
        BattleLimits.Of(stage).Apply(flown, isWon: true);
        Assert.Equal(told, Json.Write(flown.DestroyList));
    }

    // The boss of this stage is called after a minute, and its script runs on for another quarter of a minute.
    [Fact]
    public void A_boss_that_is_destroyed_early_wins_the_battle()
    {
        var limits = BattleLimits.Of(Tables.dataEpicStage.dic[1]);
        limits.Apply(new C2S_StageEnd { playTime = 68 }, isWon: true);
        Assert.Throws<Refusal>(() => limits.Apply(new C2S_StageEnd { playTime = 30 }, isWon: true));
    }

    /// <summary>Begins the first stage, and gives its battle, which has just ended.</summary>
    LongBattle FlyFirstStage()
    {
        Tables.Begin(
            new Flight
            {
                Mode = PLAY_DATA.PLAYMODE.CAMPAIGN,
                Stage = Tables.dataStage.dic[Ids.FirstStage],
                Leaders = [11, -1, -1],
            }
        );
        PlayMode.Now.SendStageStart(Tables.Flight);
        Settle();
        return new Node("Battle").Add<LongBattle>();
    }
}
