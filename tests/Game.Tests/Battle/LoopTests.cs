using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Movement and the back key while the battle is played, is paused or shows something.</summary>
public sealed class LoopTests : BattleRig
{
    [Theory]
    [InlineData(false, false, true, true)]
    [InlineData(true, false, false, false)]
    [InlineData(false, true, false, true)]
    public void Pauses_hold_ships_and_shots(bool isPaused, bool isEventPaused, bool shipsFly, bool shotsFly)
    {
        Begin();
        Until(static () => Shots() > 0, "Nobody shoots.");
        Lead.dirPosition.X = 50;
        Battle.is_Pause = isPaused;
        Battle.is_EventPause = isEventPaused;
        float x = Lead.tran.Position.X,
            shots = Shots();
        Step(3);
        Assert.Equal((shipsFly, shotsFly), (Lead.tran.Position.X != x, Shots() != shots));

        static float Shots() =>
            Battle.Node.GetAllBelow<Bullet>().Where(static it => it.IsShown).Sum(static it => it.Node.Position.Z);
    }

    /// <summary>
    /// The combo's steps are given in percent of the usual score. With a score of 1, 250 and 350 percent make 2 and 4 hits.
    /// </summary>
    [Fact]
    public void Steps_of_a_combo_round_to_the_even_neighbour()
    {
        Tables["ComboData"] = "Id,Condition1,Condition2,BonusScore1,BonusScore2\n5,250,350,1,2";
        PLAY_DATA.ins.dataCombo.Reload();
        var stage = PLAY_DATA.ins.COMMON_STAGE_DATA!;
        stage.ComboID = 5;
        stage.StandardScore = 1;
        Open();
        Assert.Equal([2, 4], Battle.m_ComboCountMaxs.Take(2));
        stage.ComboID = 6;
        Battle.ComboInit();
        Assert.Equal((null, 0), (Battle.m_ComboData, Battle.m_ComboTotalCountMax));
    }

    [Fact]
    public void The_back_key_pauses_the_battle_and_goes_on_with_it()
    {
        Begin();
        Pass(1);
        Assert.True(BackKey.Press());
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        Assert.True(Battle.mgrUI.pause.obj.IsShown);
        Assert.True(BackKey.Press());
        Until(static () => !Battle.mgrUI.pause.obj.IsShown, "It never goes on.", 3);
        Assert.True(Time.Scale > 0);
    }

    [Fact]
    public void A_flight_that_the_server_cancels_leads_back_to_the_lobby_after_its_message()
    {
        Begin();
        NetworkConnector.ins.NetworkError(nameof(Result.SE_NotChallengeOpened), ResponseException.ChallengeLobby);
        Pass(1);
        Assert.Equal(PLAY_DATA.SCENE_PLAY, Scenes.Current.Name);
        Battle.mgrUI.popup.ClickOK();
        Until(static () => Scenes.Current.Name == PLAY_DATA.SCENE_CHANGE, "The battle goes on.", 3);
    }

    [Fact]
    public void Further_presses_do_not_disturb_a_pause_that_opens()
    {
        Begin();
        Pass(1);
        Battle.mgrCon.Press(true);
        var pause = Battle.mgrUI.pause;
        BackKey.Press();
        Until(() => pause.obj.IsShown, "Nothing pauses.", 3);
        BackKey.Press();
        Until(static () => Time.Scale == 0, "Time goes on.", 3);
        Battle.mgrCon.Press(false);
        Assert.Equal(0, Time.Scale);
        BackKey.Press();
        Pass(1);
        Assert.Equal((false, false), (pause.obj.IsShown, Battle.is_Pause));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pause_just_before_the_end_leads_on_to_the_result_alone(bool isWon)
    {
        Begin();
        Pass(1);
        var ui = Battle.mgrUI;
        if (isWon)
        {
            Battle.mgrWave.GameClear();
            Pass(0.2);
        }
        ui.ClickOption();
        Pass(0.2);
        if (!isWon)
            Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, 0, isDesyoty: true, isGamePlay: false);
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        // The word of victory may stand behind the pause already.
        Assert.Equal(isWon, ui.uiresult.obj.IsShown);
        BackKey.Press();
        Until(() => ui.uiresult.is_show, "There is no result.");
        Pass(0.5);
        Assert.Equal(0, ui.status.objLayout.Get<Group>()!.Alpha);
    }

    [Fact]
    public void A_pause_that_still_opens_when_the_result_comes_does_not_cover_it()
    {
        Begin();
        Pass(1);
        Battle.mgrUI.ClickOption();
        Battle.mgrUI.uiresult.Show(false);
        Step(60);
        Assert.False(Battle.mgrUI.pause.obj.IsShown);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pause_brings_back_no_display_that_was_hidden_before(bool isShow)
    {
        Begin();
        Pass(1);
        var ui = Battle.mgrUI;
        if (isShow)
            ui.status.SetControlLock();
        else
            ui.status.Hide();
        Pass(1);
        ui.ClickOption();
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        ui.pause.OnClickContinue();
        Pass(1);
        Assert.Equal(0, ui.status.objLayout.Get<Group>()!.Alpha);
        if (isShow)
            Assert.Equal(0, ui.uiBoss.Get<Group>()!.Alpha);
    }

    [Theory]
    [InlineData("while it loads")]
    [InlineData("in its intro")]
    [InlineData("in the fight")]
    [InlineData("in a film")]
    [InlineData("in its briefing")]
    [InlineData("while a boss is presented")]
    public void A_minimised_battle_waits_for_its_pilot(string when)
    {
        App.TellPaused(when == "while it loads");
        if (when is "while it loads" or "in its intro" or "in its briefing")
            Open();
        else
            Begin();
        if (when == "in its briefing")
            Until(static () => Battle.mgrUI.status.statusModeFront.objFront.IsShown, "There is no briefing.");
        if (when == "in a film")
            CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CutSceneManager.CUTSCNEN_MODE.MIDDLE);
        if (when == "while a boss is presented")
        {
            Battle.mgrIntro.endAni.ShowBossEnemy(0, Foes.Make(0, 300).ENEMY_ID, 0);
            Until(static () => Battle.mgrUI.status.bossIntro.btnSkip.IsShown, "Nobody is presented.");
        }
        if (when != "while it loads")
            Pass(1);
        App.TellPaused(true);
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        App.TellPaused(false);
        Step(30);
        Assert.True(Battle.mgrUI.pause.obj.IsShown);
        BackKey.Press();
        Until(static () => Battle.is_play && !Battle.is_Pause, "It never goes on.", 60);
    }

    [Fact]
    public void The_back_key_does_nothing_during_a_film()
    {
        Begin();
        CutSceneManager.Instance.m_IsCutSnenePlay = true;
        Assert.True(BackKey.Press());
        Step(30);
        Assert.False(Battle.mgrUI.pause.obj.IsShown);
    }

    [Fact]
    public void A_battle_is_heard_from_the_camera_or_from_behind_the_lead()
    {
        Begin();
        var eye = Battle.mgrCam.camStage.Get<AudioListener>()!;
        Assert.True(eye.Enabled);
        Battle.SetActiveAudioListener(true);
        Step();
        var ear = Battle.m_AudioListener;
        Assert.Equal((false, true), (eye.Enabled, ear.m_Listener.Enabled));
        Assert.Equal(Lead.tran.Position.Z - 50, ear.Node.Position.Z, 0.1f);
        Battle.SetActiveAudioListener(false);
        Assert.Equal((true, false), (eye.Enabled, ear.IsShown));
    }

    [Fact]
    public void The_server_gets_a_ping_every_minute_also_during_a_pause()
    {
        var hub = NetworkManager.ins;
        var account = hub.userData;
        int signs = 0;
        NetworkConnector.ins!.Post = (url, _) =>
        {
            signs += url.EndsWith("/ping") ? 1 : 0;
            return new Silence { IsDone = url.EndsWith("/ping") };
        };
        hub.SendAuth(new Nobody(), "me", "http://here");
        hub.userData = account;
        Open();
        Assert.Equal(1, signs);
        Time.Scale = 0;
        Step(59 * 60);
        Assert.Equal(1, signs);
        Step(2 * 60);
        Assert.Equal(2, signs);
    }

    /// <summary>A server that hears and says nothing.</summary>
    sealed class Silence : IExchange
    {
        public bool IsDone { get; init; }
        public bool IsBroken => false;
        public bool IsGood => IsDone;
        public string Error => "";
        public string Text => "";

        public void Abort() { }
    }

    sealed class Nobody : ILoginScene
    {
        public void GoLobby() { }
    }
}
