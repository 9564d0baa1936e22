/*
 * Plays league runs against a scripted server, which answers only when a test tells it to. When a
 * stage ends, the battle reports it and waits; the answer names the next stage or ends the run. So
 * a test waits until the server is told before it lets it agree, refuse or break off. A run that
 * is to be continued is put into the account before BeginRun, because the battle takes its ships,
 * fuel and score from there.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Runs in the league from stage to stage: what is kept, what begins anew, and how they are interrupted.</summary>
public sealed class LeagueTests : LeagueRig
{
    /// <summary>Wins the first stage, and goes on to the second one.</summary>
    static void ClearStage(ScriptedServer server)
    {
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        UntilTold(server);
        server.Agree(new S2C_ChallengeUpdate { NextStage = StageAt(1).Id, StepLevel = 1 });
        // The battle may still count as playing in the old stage, so the stage has to be the new
        // one as well.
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
        // The landmarks must know the new place too, since their number and chance come from its
        // data.
        Assert.Equal(StageAt(1).MapId, Battle.mgrLand.m_MapData!.Id);
        Until(static () => Battle.mgrEnemy.list.Any(static it => it.IsShown), "Nobody comes.");
        Assert.False(Battle.mgrUI.m_UIChallengeNextStage!.m_Obj.IsActive);
    }

    [Fact]
    public void The_next_stage_counts_anew()
    {
        var server = BeginRun();
        // These values only have to differ from those of a fresh stage, which are 0 for the count
        // and -1 for both numbers of the boss.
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
        // Eight percent is low enough for the warning, which has to be there in the next stage
        // without a new hit.
        Lead.data.hp = Lead.data.hpmax * 0.08f;
        ClearStage(server);
        // This compares the list itself and not its contents: a new list with equal ships would
        // fail.
        Assert.Same(squad, Battle.list_player);
        Assert.True(Battle.mgrUI.panelEffect.IS_SHOW_WARNING, "Nobody sees that the hull is still low.");
    }

    [Fact]
    public void A_carrier_looks_like_another_enemy_has_a_sign_and_drops_an_item()
    {
        const int Repair = 9001;
        BeginRun();
        GoToWave(static it => it.act_type == ACT_TYPE.ChallengeEnemyCall_2);
        Until(static () => Carrier() is { actType: Enemy.ACT.BATTLE }, "No carrier comes.");
        var carrier = Carrier()!;
        // The look for the second kind of call stands at index 1. Only the model and the size are
        // borrowed, while the carrier's own data still name its real model.
        var dress = Data.groupEnemy[Data.CHALLENGE_DATA_STAGE!.ChangeEnemy[1]];
        Assert.Equal(dress.model, carrier.shipModel!.Node.Name);
        Assert.Equal(dress.size, carrier.tranBody.LocalScale.X);
        Assert.NotEqual(dress.model, carrier.data_enemy!.model);
        Assert.True(carrier.uiHP!.m_ItemHave!.IsActive);
        // The carrier was kept in a variable and is checked before this, as the search finds only
        // active ships.
        carrier.DamageBomb(Lead);
        Until(
            static () => Battle.mgrEnemy.list.Exists(static it => it is { IsShown: true, idx_item_drop: Repair }),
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
        // A campaign battle is opened first to leave its strength behind in the shared data. The
        // next line makes sure that there is something for the run to reset.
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
        // The volume is noted before the stage ends, because the battle is silent while it waits
        // for the server.
        float chosen = SoundManager.m_SoundVal;
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Succese, delay: 0);
        UntilTold(server);
        Assert.Equal(0, SoundManager.m_SoundVal);
        Assert.Equal(0, SoundManager.m_BGMVal);
        // A next stage of -1 ends the run, so no new stage is there to bring the sound back.
        server.Agree(new S2C_ChallengeUpdate { NextStage = -1 });
        Until(() => SoundManager.m_SoundVal == chosen && SoundManager.m_BGMVal > 0, "It stays silent.");
    }

    [Fact]
    public void A_run_that_is_continued_begins_with_a_ship_that_is_left()
    {
        // Hulls belong to the ships by their order, so each ship needs one. The first has none
        // left, so the second leads with its 50, and the third stays hidden although it is whole.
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
        // The percent is cut, not rounded: with a maximum of 200, a count of 21 would be 10.5 and
        // show as 10%.
        Assert.Equal($"{(int)(21 / display.m_ChallengeShuttleMax * 100)}%", display.m_ChallengeShuttleGageText.Value);
        Assert.Equal(300, Battle.m_PlayerSpecialSkill.m_Vimra);
    }

    /// <summary>Gives the account a run that was left after its first stage.</summary>
    static void Continue(P_ChallengeData.ChallengeTemp run)
    {
        // The whole entry of the account is replaced, so nothing of an earlier run remains in it.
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
        // Both sides get the score, so the test doesn't depend on the side for which the player
        // flies.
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
        // Above 16,777,216 a float holds only even numbers, so the sum of 20,001,235 would be off
        // by one. It has to be exact.
        Assert.Equal(Day + Run, Battle.mgrUI.status.dirScore - Battle.mgrUI.status.m_StageScore);
        // The start is the score of the day alone, without the 1234 points that the run already
        // has.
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
        // It takes a while until a broken connection is given up, so this wait has a longer limit.
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't asked.", 60);
        Battle.mgrUI.popup.ClickOK();
        Until(() => server.Got.Count == 2, "It isn't tried again.");
        // The second report has the same number as the first, which shows that it is the same
        // message and not another stage.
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
        // Time has to stand still before the clock is read, or the comparison below would not be
        // exact.
        Until(static () => Time.Scale == 0, "Time goes on.");
        float left = Battle.mgrUI.status.curTime;
        pause.ClickLobby();
        Until(() => server.Got.Count == 1, "The server isn't told.");
        // Here the connection holds and only the answer is bad. The player is still asked, and OK
        // sends the request again.
        server.Answer("Busy.");
        Until(() => popup.IsOpen, "Nothing is said.");
        popup.ClickOK();
        Until(() => server.Got.Count == 2, "It isn't tried again.");
        Assert.Equal(left, Battle.mgrUI.status.curTime);
        // The pause lasts through the second try, so the battle can't go on behind the popup.
        Assert.Equal(0, Time.Scale);
        server.Agree(new S2C_ChallengeStop());
        // There is no lobby until the battle has been left, so a missing one only means that the
        // wait goes on.
        Until(
            static () => LobbyManager.ins.OrNull()?.Find<UILobbyChallenge>()?.IsOpen == true,
            "The league does not come."
        );
        // Time has to run again by now, or the lobby would inherit the pause of the battle.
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
        // The server gave no result to show, yet the button has to appear once the message is
        // closed, or the player would be stuck on the page.
        Until(static () => Battle.mgrUI.uiresult.btnRewardOk[0].Node.IsShown, "There is no way out.");
    }
}
