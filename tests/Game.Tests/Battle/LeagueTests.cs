using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>In the league one stage follows the other in the same battle.</summary>
public sealed class LeagueTests : BattleRig
{
    readonly ScriptedServer server = new();

    static PLAY_DATA Data => PLAY_DATA.ins;

    void OpenLeague()
    {
        var stages = Data.dataChallengeBattleListData.m_Dic;
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.CHALLENGE, stages.GetAt(0).Value);
        NetworkConnector.ins!.Post = server.Post;
        NetworkConnector.ins.IsReachable = static _ => true;
        Open();
        Until(static () => Battle.is_play, "The intro never ends.");
    }

    [Fact]
    public void A_cleared_stage_leads_to_the_next_one_with_the_same_squads()
    {
        OpenLeague();
        var next = Data.dataChallengeBattleListData.m_Dic.GetAt(1).Value;
        var squad = Battle.list_player;
        Assert.Equal("Harbour round", Battle.mgrUI.status.statusModeFront.txtDefenceShip.Value);
        Battle.m_DestroyTotalCount = 7;
        // As after a boss.
        Battle.mgrBoss.id_mission = 7;
        Battle.mgrBoss.id_point = 3;
        Lead.data.hp = Lead.data.hpmax * 0.08f;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0, false, false);
        Until(() => server.Got.Count > 0, "The server hears nothing.");
        server.Agree(new S2C_ChallengeUpdate { NextStage = next.Id, StepLevel = 1 });
        Until(static () => Battle.is_play, "The next stage never begins.");
        Assert.Equal((next, 0), (Data.COMMON_STAGE_DATA, Battle.m_DestroyTotalCount));
        Assert.Equal((-1, -1), (Battle.mgrBoss.id_mission, Battle.mgrBoss.id_point));
        Assert.Same(squad, Battle.list_player);
        Assert.True(Battle.mgrUI.panelEffect.IS_SHOW_WARNING, "Nobody sees that the hull is still low.");
        Assert.Equal(next.MapId, Battle.mgrLand.m_MapData!.Id);
        Until(static () => Battle.mgrEnemy.list.Any(static it => it.IsShown), "Nobody comes.");
        Assert.False(Battle.mgrUI.m_UIChallengeNextStage!.m_Obj.IsActive);
    }

    [Fact]
    public void A_carrier_looks_like_another_enemy_has_a_sign_and_drops_an_item()
    {
        OpenLeague();
        var wave = Data.stage!.wave.FindIndex(static it =>
            it.enemys.Exists(static row => row.act_type == ACT_TYPE.ChallengeEnemyCall_2)
        );
        Battle.mgrWave.GoToWave(wave);
        Until(static () => Carrier() is { actType: Enemy.ACT.BATTLE }, "No carrier comes.");
        var carrier = Carrier()!;
        var dress = Data.groupEnemy[Data.CHALLENGE_DATA_STAGE!.ChangeEnemy[1]];
        Assert.Equal((dress.model, dress.size), (carrier.shipModel!.Node.Name, carrier.tranBody.LocalScale.X));
        Assert.NotEqual(dress.model, carrier.data_enemy!.model);
        Assert.True(carrier.uiHP!.m_ItemHave!.IsActive);
        carrier.DamageBomb(Lead);
        Until(
            static () => Battle.mgrEnemy.list.Exists(static it => it is { IsShown: true, idx_item_drop: 9001 }),
            "Nothing falls."
        );

        static Enemy? Carrier() =>
            Battle.mgrEnemy.list.Find(static it =>
                it is { obj.IsActive: true, show_data.act_type: ACT_TYPE.ChallengeEnemyCall_2 }
            );
    }

    [Fact]
    public void The_flight_before_does_not_change_how_hard_a_run_is()
    {
        // Weak accounts find strong enemies in the campaign.
        Data.DATA_STAGE!.RecommentAP = 1_000_000_000;
        Open();
        Assert.True(Data.STAGE_AP_HP > 0);
        OpenLeague();
        Assert.Equal((0, 0), (Data.STAGE_STATE, Data.STAGE_AP_HP));
    }

    [Fact]
    public void The_sound_returns_when_a_run_ends_between_two_stages()
    {
        OpenLeague();
        UIOption.SetVolumes();
        float chosen = SoundManager.m_SoundVal;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0, false, false);
        Until(() => server.Got.Count > 0, "The server hears nothing.");
        Assert.Equal((0, 0), (SoundManager.m_SoundVal, SoundManager.m_BGMVal));
        server.Agree(new S2C_ChallengeUpdate { NextStage = -1 });
        Until(() => SoundManager.m_SoundVal == chosen && SoundManager.m_BGMVal > 0, "It stays silent.");
    }

    [Fact]
    public void A_run_that_is_continued_begins_with_a_ship_that_is_left()
    {
        // With a full gauge the pilots have something to say before the display stands.
        Data.dataSystem.dic["WingManSpeechCallPer"] = new() { Value = 100 };
        NetworkManager.ins.userData.ChallengeData = new()
        {
            IngData = new()
            {
                Stage = 1,
                Vimra = 300,
                ChallengeTime = 33,
                ChallengeShuttleGage = 21,
                ShipList = new(
                    Data.PLAY_SHIP.Select((id, i) => KeyValuePair.Create($"{id}", new C2S_ShipData { hp = i * 50 }))
                ),
            },
        };
        OpenLeague();
        var display = Battle.mgrUI.status;
        Assert.Equal((33, 21), (display.m_ChallengeTime, display.m_ChallengeShuttleCount));
        Assert.Equal($"{(int)(21 / display.m_ChallengeShuttleMax * 100)}%", display.m_ChallengeShuttleGageText.Value);
        Assert.Equal(300, Battle.m_PlayerSpecialSkill.m_Vimra);
        Assert.Equal((Battle.list_player[1], 50), (Lead, Lead.data.hp));
        Assert.Equal([false, true, false], Battle.list_player.Select(static it => it!.IsShown));
        Assert.Equal((Battle.list_player[1], 50), (Lead, Lead.data.hp));
    }

    [Fact]
    public void A_high_score_of_the_day_does_not_round_the_score_of_the_run()
    {
        // With this score a float can't count single points any more.
        const int Day = 20_000_001,
            Run = 1234;
        NetworkManager.ins.userData.ChallengeData = new()
        {
            LightBattle = new() { CurScore = Day },
            DarkBattle = new() { CurScore = Day },
            IngData = new()
            {
                Stage = 1,
                Score = Run,
                ShipList = new(
                    Data.PLAY_SHIP.Select(static id => KeyValuePair.Create($"{id}", new C2S_ShipData { hp = 100 }))
                ),
            },
        };
        OpenLeague();
        Assert.Equal(Day + Run, Battle.mgrUI.status.dirScore - Battle.mgrUI.status.m_StageScore);
        Assert.Equal(Day, Battle.m_ChallengeStartScore);
    }

    [Fact]
    public void A_stage_is_reported_again_when_a_lost_server_answers()
    {
        OpenLeague();
        var next = Data.dataChallengeBattleListData.m_Dic.GetAt(1).Value;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, 0, false, false);
        Until(() => server.Got.Count > 0, "The server hears nothing.");
        server.Break();
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't asked.", 60);
        Battle.mgrUI.popup.ClickOK();
        Until(() => server.Got.Count == 2, "It isn't tried again.");
        Assert.Equal(server.Got[0].Seq, server.Last.Seq);
        server.Agree(new S2C_ChallengeUpdate { NextStage = next.Id, StepLevel = 1 });
        Until(() => Battle.is_play && Data.COMMON_STAGE_DATA == next, "The next stage never begins.");
    }

    [Fact]
    public void Giving_up_while_the_server_is_busy_can_be_tried_again_and_takes_no_time()
    {
        OpenLeague();
        var (pause, popup) = (Battle.mgrUI.pause, Battle.mgrUI.popup);
        pause.Show();
        Until(static () => Time.Scale == 0, "Time goes on.");
        float left = Battle.mgrUI.status.curTime;
        pause.ClickLobby();
        Until(() => server.Got.Count == 1, "The server isn't told.");
        server.Answer("Busy.");
        Until(() => popup.IsOpen, "Nothing is said.");
        popup.ClickOK();
        Until(() => server.Got.Count == 2, "It isn't tried again.");
        Assert.Equal((left, 0), (Battle.mgrUI.status.curTime, Time.Scale));
        server.Agree(new S2C_ChallengeStop());
        Until(
            static () => LobbyManager.ins.OrNull()?.Find<UILobbyChallenge>()?.IsOpen == true,
            "The league does not come."
        );
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_run_whose_result_is_refused_leaves_a_way_out()
    {
        OpenLeague();
        Battle.mgrIntro.ChallengeStageEnd();
        Until(() => server.Got.Count > 0, "The server hears nothing.");
        server.Refuse(nameof(Result.SE_PacketError));
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't told why.");
        Battle.mgrUI.popup.ClickOK();
        Until(static () => Battle.mgrUI.uiresult.btnRewardOk[0].Node.IsShown, "There is no way out.");
    }

    [Fact]
    public void The_stages_of_a_run_are_counted_from_the_last_one_and_a_press_shows_all_of_them()
    {
        Data.dataSystem.dic["ComboScoreBonusPerGrade4"] = new() { Value = 35 };
        NetworkManager.ins.userData.ChallengeData = new() { LightBattle = new() { CurScore = 50000 } };
        OpenLeague();
        int[] stages = [.. Data.dataChallengeBattleListData.m_Dic.Keys.Take(2)];
        Battle.mgrIntro.ChallengeStageEnd();
        Until(() => server.Got.Count > 0, "The server hears nothing.");
        server.Agree(
            new S2C_ChallengeEnd
            {
                Side = SideType.LightSide,
                IsBest = true,
                ChallengeData = new()
                {
                    LightBattle = new() { CurScore = 54321 },
                    LightSeason = new() { DailyPlayCount = 2 },
                },
                ComboList =
                [
                    [stages[0], 4],
                    [stages[1], 1],
                    [stages[0], 4],
                ],
                Point = new()
                {
                    Stack = 48,
                    Orig = new() { Stack = 30 },
                },
            }
        );
        var end = Battle.mgrUI.uiresult.m_UIChallengeResult;
        Until(() => end.m_Grid.MaxCellData == 1, "No stage comes.");
        Assert.True(((LeagueStageFlown)end.m_Grid.GetCellData(0)).IsLast);
        Until(() => end.m_Grid.MaxCellData == 2, "One stage is all.");
        Assert.Equal(stages[1], ((LeagueStageFlown)end.m_Grid.GetCellData(0)).Stage);
        Assert.DoesNotContain(Battle.mgrUI.uiresult.btnRewardOk, static it => it.Node.IsShown);
        end.CountSkip();
        Assert.Equal(
            [0, 1, 2],
            Enumerable
                .Range(0, end.m_Grid.MaxCellData)
                .Select(it => ((LeagueStageFlown)end.m_Grid.GetCellData(it)).Place)
        );
        Assert.Equal(["x2", "x0", "x0"], end.m_ComboBonusCountText.Select(static it => it.Value));
        Assert.Equal(["70%", "0%", "0%"], end.m_ComboBonusPerText.Select(static it => it.Value));
        Assert.Equal("Second flight 4,321", end.m_ChallengeRoundScoreText.Value);
        Assert.Equal(Data.setUI.GetUIString(50310), end.m_BestScoreObj.txt.Value);
        Assert.Equal(
            ("54,321", "30", "+18"),
            (end.m_ResultScoreTxt.Value, end.m_ResultPointTxt.Value, end.m_ResultBonucePointTxt.Value)
        );
        Until(static () => Battle.mgrUI.uiresult.btnRewardOk.Any(static it => it.Node.IsShown), "There is no way on.");
    }

    /// <summary>The cases give the day's flights that the account counts before the end of the third one, and after it.</summary>
    [Theory]
    [InlineData(2, 3)]
    [InlineData(2, 0)] // a new day has begun since the last stage
    [InlineData(0, 0)] // or before it
    public void A_flight_has_the_number_of_the_day_in_which_it_began(int before, int after)
    {
        NetworkManager.ins.userData.ChallengeData = new()
        {
            LightBattle = new() { ShipData = [new() { Round = 1 }, new() { Round = 2 }] },
            LightSeason = new() { DailyPlayCount = before },
        };
        OpenLeague();
        Battle.mgrIntro.ChallengeStageEnd();
        Until(() => server.Got.Count > 0, "The server hears nothing.");
        server.Agree(
            new S2C_ChallengeEnd
            {
                Side = SideType.LightSide,
                ChallengeData = new() { LightSeason = new() { DailyPlayCount = after } },
                ComboList =
                [
                    [Data.dataChallengeBattleListData.m_Dic.GetAt(0).Key, 1],
                ],
                FinalScore = 4321,
            }
        );
        var end = Battle.mgrUI.uiresult.m_UIChallengeResult;
        Until(() => end.m_Result, "The result doesn't come.");
        end.CountSkip();
        Assert.Equal("Third flight 4,321", end.m_ChallengeRoundScoreText.Value);
    }

    /// <summary>The cases give the seconds that are left of 100, and the points that are reached of 200.</summary>
    [Theory]
    [InlineData(100, 0, "100%", 0, "0%")]
    [InlineData(101, 0, "100%", 199, "99%")] // what was filled in last stays a little longer
    [InlineData(37.5f, 112.5f, "38%", 100, "50%")]
    [InlineData(0.2f, 179.64f, "1%", 1, "0%")]
    [InlineData(0, 180, "0%", 10, "5%")]
    public void Fuel_and_shuttle_are_shown_by_figures_and_a_needle(
        float fuel,
        float needle,
        string left,
        float kills,
        string shuttle
    )
    {
        OpenLeague();
        var display = Battle.mgrUI.status;
        display.m_ChallengeTimeMax = 100;
        display.m_ChallengeTimeDir = fuel;
        display.m_ChallengeShuttleMax = 200;
        display.m_ChallengeShuttleCount = kills;
        display.SetChallengeTime();
        display.ShuttleGageSet();
        Assert.Equal(
            (left, shuttle),
            (display.m_ChallengeTimeGageText.Value, display.m_ChallengeShuttleGageText.Value)
        );
        Assert.Equal(needle, display.m_ChallengeTimeNeedle.Node.LocalEuler.Z, 0.01f);
        Assert.Equal(fuel < 20, display.m_ChallengeTimeNeedle.Color == Color.Named("danger"));
    }

    /// <summary>No fuel is used while more flows in.</summary>
    [Fact]
    public void New_fuel_flows_in_as_quickly_on_slow_screens()
    {
        OpenLeague();
        Assert.Equal(Seconds(1 / 60f), Seconds(1 / 20f), 0.11);

        static double Seconds(float frame)
        {
            var display = Battle.mgrUI.status;
            display.m_ChallengeTime = display.m_ChallengeTimeDir = display.m_ChallengeTimeGreenDir = 10;
            display.AddChallengeTime(10);
            display.StartChallengeTimeAni();
            double began = Time.Now;
            while (display.m_ChallengeTimeAni)
            {
                Assert.True(Time.Now < began + 5, "It never ends.");
                World.Step(frame);
            }
            return Time.Now - began;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shuttle_comes_with_each_stage_until_its_fuel_is_taken_or_missed(bool isTaken)
    {
        OpenLeague();
        var display = Battle.mgrUI.status;
        display.m_ChallengeShuttleCount = display.m_ChallengeShuttleMax;
        display.ShuttleCallCount();
        NextStage();
        Until(static () => Shuttles().Any(static it => it.actType == Enemy.ACT.BATTLE), "It doesn't come again.");
        foreach (var it in Shuttles().ToArray())
            it.DamageBomb(Lead);
        Until(static () => Fuel().Any(), "Nothing falls.");
        foreach (var it in Fuel())
            it.tran.Position = isTaken ? Lead.tran.Position : new(0, 0, -500);
        Until(static () => !Fuel().Any(), "It stays.");
        NextStage();
        Assert.Empty(Shuttles());

        void NextStage()
        {
            Battle.mgrEnemy.AllHide(true);
            display.ChallengeTimeStart();
        }

        static IEnumerable<Enemy> Shuttles() =>
            Battle.mgrEnemy.list.Where(static it => it.obj.IsActive && it.IsShuttle());

        static IEnumerable<Enemy> Fuel() =>
            Battle.mgrEnemy.list.Where(static it => it is { IsShown: true, idx_item_drop: 5001 });
    }

    [Fact]
    public void A_lead_that_is_late_loses_a_share_of_its_hull_again_and_again()
    {
        OpenLeague();
        Pass(2);
        // The enemies' hits would count, too.
        Lead.m_IsInvincible = true;
        float whole = Lead.data.hp + Lead.data.shield;
        Battle.StartClallengePenalty();
        Battle.StartClallengePenalty();
        Pass(4.2);
        float share = Data.dataSystem.GetValue("ChallengePenalty_DamagePer") * 0.001f,
            lost = MathF.Truncate((Lead.data.hpmax + Lead.data.shieldmax) * share);
        Assert.Equal(whole - 2 * lost, Lead.data.hp + Lead.data.shield, 0);
        Battle.StopClallengePenalty();
        Pass(3);
        Assert.Equal(whole - 2 * lost, Lead.data.hp + Lead.data.shield, 0);
    }
}
