using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>In the league one stage follows the other in the same battle.</summary>
public sealed class LeagueTests : BattleRig
{
    static PLAY_DATA Data => PLAY_DATA.ins;

    static CHALLENGE_BATTLE_LIST_DATA StageAt(int place) => Data.dataChallengeBattleListData.m_Dic.GetAt(place).Value;

    /// <summary>Begins a run in the league, and returns its server.</summary>
    static ScriptedServer BeginRun()
    {
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.CHALLENGE, StageAt(0));
        var server = Connect();
        Open();
        Until(static () => Battle.is_play, "The intro never ends.");
        return server;
    }

    /// <summary>Wins the first stage, and goes on to the second one.</summary>
    static void ClearStage(ScriptedServer server)
    {
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        UntilTold(server);
        server.Agree(new S2C_ChallengeUpdate { NextStage = StageAt(1).Id, StepLevel = 1 });
        Until(static () => Battle.is_play && Data.COMMON_STAGE_DATA == StageAt(1), "The next stage never begins.");
    }

    [Fact]
    public void The_briefing_names_the_stage()
    {
        BeginRun();
        Assert.Equal("Harbour round", Battle.mgrUI.status.statusModeFront.txtDefenceShip.Value);
    }

    [Fact]
    public void A_cleared_stage_leads_to_the_next_one()
    {
        ClearStage(BeginRun());
        Assert.Equal(StageAt(1).MapId, Battle.mgrLand.m_MapData!.Id);
        Until(static () => Battle.mgrEnemy.list.Any(static it => it.IsShown), "Nobody comes.");
        Assert.False(Battle.mgrUI.m_UIChallengeNextStage!.m_Obj.IsActive);
    }

    [Fact]
    public void The_next_stage_counts_anew()
    {
        var server = BeginRun();
        Battle.m_DestroyTotalCount = 7;
        // As after a boss.
        Battle.mgrBoss.id_mission = 7;
        Battle.mgrBoss.id_point = 3;
        ClearStage(server);
        Assert.Equal(0, Battle.m_DestroyTotalCount);
        Assert.Equal(-1, Battle.mgrBoss.id_mission);
        Assert.Equal(-1, Battle.mgrBoss.id_point);
    }

    [Fact]
    public void The_same_ships_fly_the_next_stage_as_they_are()
    {
        var server = BeginRun();
        var squad = Battle.list_player;
        Lead.data.hp = Lead.data.hpmax * 0.08f;
        ClearStage(server);
        Assert.Same(squad, Battle.list_player);
        Assert.True(Battle.mgrUI.panelEffect.IS_SHOW_WARNING, "Nobody sees that the hull is still low.");
    }

    [Fact]
    public void A_carrier_looks_like_another_enemy_has_a_sign_and_drops_an_item()
    {
        BeginRun();
        GoToWave(static it => it.act_type == ACT_TYPE.ChallengeEnemyCall_2);
        Until(static () => Carrier() is { actType: Enemy.ACT.BATTLE }, "No carrier comes.");
        var carrier = Carrier()!;
        var dress = Data.groupEnemy[Data.CHALLENGE_DATA_STAGE!.ChangeEnemy[1]];
        Assert.Equal(dress.model, carrier.shipModel!.Node.Name);
        Assert.Equal(dress.size, carrier.tranBody.LocalScale.X);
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
        BeginRun();
        Assert.Equal(0, Data.STAGE_STATE);
        Assert.Equal(0, Data.STAGE_AP_HP);
    }

    [Fact]
    public void The_sound_returns_when_a_run_ends_between_two_stages()
    {
        var server = BeginRun();
        UIOption.SetVolumes();
        float chosen = SoundManager.m_SoundVal;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        UntilTold(server);
        Assert.Equal(0, SoundManager.m_SoundVal);
        Assert.Equal(0, SoundManager.m_BGMVal);
        server.Agree(new S2C_ChallengeUpdate { NextStage = -1 });
        Until(() => SoundManager.m_SoundVal == chosen && SoundManager.m_BGMVal > 0, "It stays silent.");
    }

    [Fact]
    public void A_run_that_is_continued_begins_with_a_ship_that_is_left()
    {
        Continue(new() { ShipList = WithHulls(0, 50, 100) });
        BeginRun();
        Assert.Equal(Battle.list_player[1], Lead);
        Assert.Equal(50, Lead.data.hp);
        Assert.Equal([false, true, false], Battle.list_player.Select(static it => it!.IsShown));
    }

    [Fact]
    public void A_run_that_is_continued_has_its_fuel_shuttle_and_gauge()
    {
        // With a full gauge the pilots have something to say before the display stands.
        Data.dataSystem.dic["WingManSpeechCallPer"] = new() { Value = 100 };
        Continue(
            new()
            {
                Vimra = 300,
                ChallengeTime = 33,
                ChallengeShuttleGage = 21,
                ShipList = WithHulls(100, 100, 100),
            }
        );
        BeginRun();
        var display = Battle.mgrUI.status;
        Assert.Equal(33, display.m_ChallengeTime);
        Assert.Equal(21, display.m_ChallengeShuttleCount);
        Assert.Equal($"{(int)(21 / display.m_ChallengeShuttleMax * 100)}%", display.m_ChallengeShuttleGageText.Value);
        Assert.Equal(300, Battle.m_PlayerSpecialSkill.m_Vimra);
    }

    /// <summary>Gives the account a run that was left after its first stage.</summary>
    static void Continue(P_ChallengeData.ChallengeTemp run)
    {
        run.Stage = 1;
        NetworkManager.ins.userData.ChallengeData = new() { IngData = run };
    }

    /// <summary>The hulls of the leads, as the account keeps them.</summary>
    static OrderedDictionary<string, C2S_ShipData> WithHulls(params int[] hulls) =>
        new(Data.PLAY_SHIP.Select((id, i) => KeyValuePair.Create($"{id}", new C2S_ShipData { hp = hulls[i] })));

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
        BeginRun();
        Assert.Equal(Day + Run, Battle.mgrUI.status.dirScore - Battle.mgrUI.status.m_StageScore);
        Assert.Equal(Day, Battle.m_ChallengeStartScore);
    }

    [Fact]
    public void A_stage_is_reported_again_when_a_lost_server_answers()
    {
        var server = BeginRun();
        var next = StageAt(1);
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        UntilTold(server);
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
        var server = BeginRun();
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
        Assert.Equal(left, Battle.mgrUI.status.curTime);
        Assert.Equal(0, Time.Scale);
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
        var server = BeginRun();
        Battle.mgrIntro.ChallengeStageEnd(isEnd: false);
        UntilTold(server);
        server.Refuse(nameof(Result.SE_PacketError));
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't told why.");
        Battle.mgrUI.popup.ClickOK();
        Until(static () => Battle.mgrUI.uiresult.btnRewardOk[0].Node.IsShown, "There is no way out.");
    }

    static UIChallengeResult Page => Battle.mgrUI.uiresult.m_UIChallengeResult;

    /// <summary>Ends a run over three stages, which has beaten the best score of the day.</summary>
    static void EndBestRun()
    {
        Data.dataSystem.dic["ComboScoreBonusPerGrade4"] = new() { Value = 35 };
        NetworkManager.ins.userData.ChallengeData = new() { LightBattle = new() { CurScore = 50000 } };
        var server = BeginRun();
        Battle.mgrIntro.ChallengeStageEnd(isEnd: false);
        UntilTold(server);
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
                // Each stage with the grade of its combo
                ComboList =
                [
                    [StageAt(0).Id, 4],
                    [StageAt(1).Id, 1],
                    [StageAt(0).Id, 4],
                ],
                Point = new()
                {
                    Stack = 48,
                    Orig = new() { Stack = 30 },
                },
            }
        );
    }

    static LeagueStageFlown[] StagesInSight =>
        [
            .. Enumerable
                .Range(0, Page.m_Grid.MaxCellData)
                .Select(static it => (LeagueStageFlown)Page.m_Grid.GetCellData(it)),
        ];

    [Fact]
    public void The_stages_of_a_run_are_counted_from_the_last_one()
    {
        EndBestRun();
        Until(static () => StagesInSight.Length == 1, "No stage comes.");
        Assert.True(StagesInSight[0].IsLast);
        Until(static () => StagesInSight.Length == 2, "One stage is all.");
        Assert.Equal(StageAt(1).Id, StagesInSight[0].Stage);
        Assert.DoesNotContain(Battle.mgrUI.uiresult.btnRewardOk, static it => it.Node.IsShown);
    }

    [Fact]
    public void A_press_shows_all_stages_of_a_run()
    {
        EndBestRun();
        Until(static () => StagesInSight.Length > 0, "No stage comes.");
        Page.CountSkip();
        Assert.Equal([0, 1, 2], StagesInSight.Select(static it => it.Place));
        Until(static () => Battle.mgrUI.uiresult.btnRewardOk.Any(static it => it.Node.IsShown), "There is no way on.");
    }

    [Fact]
    public void The_result_of_a_run_counts_its_great_combos()
    {
        EndBestRun();
        Until(static () => StagesInSight.Length > 0, "No stage comes.");
        Page.CountSkip();
        Assert.Equal(["x2", "x0", "x0"], Page.m_ComboBonusCountText.Select(static it => it.Value));
        Assert.Equal(["70%", "0%", "0%"], Page.m_ComboBonusPerText.Select(static it => it.Value));
    }

    [Fact]
    public void The_result_of_a_run_tells_its_scores_and_points()
    {
        EndBestRun();
        Until(static () => StagesInSight.Length > 0, "No stage comes.");
        Page.CountSkip();
        // What the run has added to the day's score
        Assert.Equal("Second flight 4,321", Page.m_ChallengeRoundScoreText.Value);
        Assert.Equal("54,321", Page.m_ResultScoreTxt.Value);
        Assert.Equal(Data.setUI.GetUIString(50310), Page.m_BestScoreObj.txt.Value);
        Assert.Equal("30", Page.m_ResultPointTxt.Value);
        Assert.Equal("+18", Page.m_ResultBonucePointTxt.Value);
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
        var server = BeginRun();
        Battle.mgrIntro.ChallengeStageEnd(isEnd: false);
        UntilTold(server);
        server.Agree(
            new S2C_ChallengeEnd
            {
                Side = SideType.LightSide,
                ChallengeData = new() { LightSeason = new() { DailyPlayCount = after } },
                ComboList =
                [
                    [StageAt(0).Id, 1],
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
        BeginRun();
        var display = Battle.mgrUI.status;
        display.m_ChallengeTimeMax = 100;
        display.m_ChallengeTimeDir = fuel;
        display.m_ChallengeShuttleMax = 200;
        display.m_ChallengeShuttleCount = kills;
        display.SetChallengeTime();
        display.ShuttleGageSet();
        Assert.Equal(left, display.m_ChallengeTimeGageText.Value);
        Assert.Equal(shuttle, display.m_ChallengeShuttleGageText.Value);
        Assert.Equal(needle, display.m_ChallengeTimeNeedle.Node.LocalEuler.Z, 0.01f);
        Assert.Equal(fuel < 20, display.m_ChallengeTimeNeedle.Color == Color.Named("danger"));
    }

    /// <summary>No fuel is used while more flows in.</summary>
    [Fact]
    public void New_fuel_flows_in_as_quickly_on_slow_screens()
    {
        BeginRun();
        Assert.Equal(SecondsToFlow(UsualFrame), SecondsToFlow(SlowFrame), 0.11);

        static double SecondsToFlow(float frame)
        {
            var display = Battle.mgrUI.status;
            display.m_ChallengeTime = display.m_ChallengeTimeDir = display.m_ChallengeTimeGreenDir = 10;
            display.AddChallengeTime(10);
            display.StartChallengeTimeAni();
            return SecondsUntil(() => !display.m_ChallengeTimeAni, frame);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shuttle_comes_with_each_stage_until_its_fuel_is_taken_or_missed(bool isTaken)
    {
        BeginRun();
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
        BeginRun();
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
