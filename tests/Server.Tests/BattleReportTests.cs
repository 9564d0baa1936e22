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
        var end = new C2S_StageEnd
        {
            RecordID = $"{Ids.FirstStage}",
            Clear = true,
            playTime = 10,
        };
        long credits = Hub.userData.Money;
        Assert.Null(Ask<S2C_StageEnd>(end));
        Assert.Equal(nameof(Result.SE_PacketError), Box.Text);
        // A claimed time that hasn't passed doesn't help either.
        end.playTime = 100;
        Box.Text = "";
        Hub.Send<S2C_StageEnd>(end, static _ => Assert.Fail("It is paid."));
        Settle();
        Assert.Equal(nameof(Result.SE_PacketError), Box.Text);
        Assert.Equal(credits, Hub.userData.Money);
        end.Clear = false;
        end.Score = 1;
        Assert.NotNull(Ask<S2C_StageEnd>(end));
    }

    [Theory]
    // One squad of three, and two: ship 11 leads the first and was lost, 12 leads the second.
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "1", 0, false)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "2", 0, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShipCount, "3", 0, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShip, "own", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.EnterShip, "own_99", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.ShipDestroyCount, "0", 1, true)]
    [InlineData(QUEST_DATA_LIST.CODE.ShipDestroyCount, "0", 2, false)]
    [InlineData(QUEST_DATA_LIST.CODE.SpecialSkillUseCount, "own", 2, true)]
    [InlineData(QUEST_DATA_LIST.CODE.SpecialSkillUseCount, "99", 1, false)]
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
        QUEST_DATA_LIST.CODE code,
        string value,
        int count,
        bool isWon
    )
    {
        int[] ships = [.. Tables.dataShip.dicGroup.Values.Take(3).Select(static it => it.id)];
        Tables.dataStageMission.m_Dic[999] = new()
        {
            ID = 999,
            MissionCode = code,
            MissionValue = value.Replace("own", $"{Tables.dataShip.dic[ships[0]].ShipGroupId}"),
            MissionCount = count,
        };
        var stage = new STAGE_DATA { StageMissionID = "999", TimeLimit = 120 };
        var flown = new P_StageEnd
        {
            playTime = 90,
            DestroyList = { ["101"] = 3, ["102"] = 2 },
            CrashList = { ["101"] = 3 },
            AttackedList = [2, 1],
            DefenceHP = 50,
            ShipList =
            {
                [$"{ships[0]}"] = new()
                {
                    leader = true,
                    useSpecial = 2,
                    useTag = 1,
                },
                [$"{ships[1]}"] = new() { leader = true, hp = 5 },
                [$"{ships[2]}"] = new() { hp = 5 },
            },
        };
        Assert.Equal([isWon], Stars.Judge(stage, flown));
    }

    [Fact]
    public void A_restart_remembers_when_a_flight_began()
    {
        LogIn();
        StartFirstStage();
        RestartServer();
        LogIn();
        var end = FirstStageWon();
        Assert.Null(Ask<S2C_StageEnd>(end));
        Assert.Equal(nameof(Result.SE_PacketError), Box.Text);
        Server.Clock = static () => Now.AddSeconds(100);
        Assert.NotNull(Ask<S2C_StageEnd>(end));
    }

    [Fact]
    public void A_result_outlives_the_server_and_the_login()
    {
        LogIn();
        var battle = FlyFirstStage();
        RestartServer();
        Server.Clock = static () => Now.AddSeconds(100);
        PlayMode.Now.SendStageEnd(true);
        Settle();
        Assert.Equal("SE_ReportNotSent", Box.Text);
        World.Destroy(battle.Node);

        LogIn();
        long credits = Hub.userData.Money;
        Hub.SendLobby();
        Settle();
        Assert.Equal("SM_ReportArrived", Box.Text);
        Assert.InRange(Hub.userData.Money, credits + 1, long.MaxValue);
        var shown = new Node("Rewards").Add<ShownRewards>();
        Box.Next!();
        Assert.Equal(
            [RewardType.Money, RewardType.PlayToken, RewardType.Cash, RewardType.Item],
            shown.List.Select(static it => it.Type).Distinct()
        );
        // The message is shown only once.
        Box.Text = "";
        Hub.SendLobby();
        Settle();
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
        Hub.SendLobby();
        Settle();

        LogIn();
        Hub.SendLobby();
        Settle();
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

    [Theory]
    [InlineData(111008, 115, 120)] // to hold out for two minutes
    [InlineData(221004, 25, 60)] // to destroy ten of a kind, which come again and again
    [InlineData(121004, 25, 60)] // a wave that turns in circles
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
        var stage = Tables.dataStage.dic[111009];
        var limits = BattleLimits.Of(stage);
        var flown = new C2S_StageEnd { playTime = 75, DestroyList = { ["5510"] = 20 } };
        foreach (var wave in Tables.dataWave.BundleModeInit(Tables.dataEnemy, stage.WaveTable)!.wave)
        foreach (var row in wave.enemys.Where(static it => it.act_type == ACT_TYPE.EnemyCall))
            flown.DestroyList[$"{row.enemy_index}"] = flown.DestroyList.GetValueOrDefault($"{row.enemy_index}") + 1;
        string told = Json.Write(flown.DestroyList);
        limits.Apply(flown, isWon: true);
        Assert.Equal(told, Json.Write(flown.DestroyList));
    }

    // The boss of this stage is called after a minute; its script runs on for another quarter.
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
