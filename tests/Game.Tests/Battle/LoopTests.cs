/*
 * Drives a battle by hand and checks what moves, what stops and which page is on screen. A test
 * starts with Open, which leaves the battle in its opening, or with Begin for one that is ready to
 * fight. It then lets time go by with Step, Pass or Until, and reads the shared Battle, Lead and
 * Time. A pause is reached by the back key, the option button, the page itself or the app being
 * minimised. None of these stops time at once, so most tests wait until Time.Scale is 0 before
 * they go on.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Movement and the back key while the battle is played, is paused or shows something.</summary>
public sealed class LoopTests : BattleRig
{
    [Fact]
    public void A_pause_holds_ships_and_shots()
    {
        BeginShooting();
        Battle.is_Pause = true;
        Assert.False(DoesLeadFly());
        Assert.False(DoShotsFly());
    }

    [Fact]
    public void An_event_holds_the_ships_while_shots_fly_on()
    {
        BeginShooting();
        Battle.is_EventPause = true;
        Assert.False(DoesLeadFly());
        Assert.True(DoShotsFly());
    }

    [Fact]
    public void Without_a_pause_ships_and_shots_fly()
    {
        BeginShooting();
        Assert.True(DoesLeadFly());
        Assert.True(DoShotsFly());
    }

    [Fact]
    public void Time_stands_still_in_the_pause_and_goes_on_after_it()
    {
        Begin();
        var pause = Battle.mgrUI.pause;
        pause.Show();
        // The pause needs some frames to open, so the clock is read only after 60 of them. Read
        // earlier, it might still advance and the comparison below would fail.
        Step(60);
        double now = Battle.mgrTime.GetTime();
        Step(30);
        Assert.True(Battle.is_Pause);
        Assert.Equal(0f, Time.Scale);
        Assert.Equal(now, Battle.mgrTime.GetTime());
        pause.OnClickContinue();
        Step(30);
        Assert.False(Battle.is_Pause);
        Assert.True(Battle.mgrTime.GetTime() > now);
    }

    /// <summary>
    /// Makes sure that there is movement to hold. Without a shot in sight the sum in DoShotsFly
    /// would be 0 both times, and without a new target for the lead DoesLeadFly could find it
    /// resting, pause or not.
    /// </summary>
    static void BeginShooting()
    {
        Begin();
        Until(static () => ShotsInSight.Any(), "Nobody shoots.");
        Lead.dirPosition.X = 50;
    }

    static bool DoesLeadFly()
    {
        float before = Lead.tran.Position.X;
        Step(3);
        return Lead.tran.Position.X != before;
    }

    /// <summary>
    /// Adds up the Z of the shots in sight and compares the sum after three frames. A shot that
    /// appears or vanishes in between changes the sum as well, so false means that nothing flew and
    /// nothing was fired.
    /// </summary>
    static bool DoShotsFly()
    {
        float before = Places();
        Step(3);
        return Places() != before;

        static float Places() => ShotsInSight.Sum(static it => it.Node.Position.Z);
    }

    [Fact]
    public void The_back_key_pauses_the_battle_and_goes_on_with_it()
    {
        Begin();
        Pass(1);
        Assert.True(BackKey.Press());
        // The key only begins the pause. The second press has to wait for the standstill, as a
        // press while the page still opens is ignored.
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        Assert.True(Battle.mgrUI.pause.obj.IsShown);
        Assert.True(BackKey.Press());
        Until(static () => !Battle.mgrUI.pause.obj.IsShown, "It never goes on.", 3);
        Assert.True(Time.Scale > 0);
    }

    /// <summary>
    /// The error alone must not end the scene: a second later the battle is still there, behind its
    /// message. Only the click on OK starts the change. The test stops at the scene in between and
    /// doesn't wait for the lobby itself.
    /// </summary>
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
        // The page is shown by now, but time may still run. A press in this gap must neither close
        // the page nor keep time from stopping; only the third press, after the standstill, goes
        // on with the battle.
        BackKey.Press();
        Until(static () => Time.Scale == 0, "Time goes on.", 3);
        // The finger has been down since before the pause. Lifting it must not set time going
        // again.
        Battle.mgrCon.Press(false);
        Assert.Equal(0, Time.Scale);
        BackKey.Press();
        Pass(1);
        Assert.False(pause.obj.IsShown);
        Assert.False(Battle.is_Pause);
    }

    /// <summary>
    /// The victory comes first here, and the option button is clicked 0.2 seconds later, so the
    /// result has begun to show when time stops. The next test has the opposite order, where the
    /// result may only show after the pause.
    /// </summary>
    [Fact]
    public void A_pause_right_after_the_victory_leads_on_to_the_result_alone()
    {
        Begin();
        Pass(1);
        Battle.mgrWave.GameClear();
        Pass(0.2);
        Battle.mgrUI.ClickOption();
        Pass(0.2);
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        // The word of victory stands behind the pause already.
        Assert.True(Battle.mgrUI.uiresult.obj.IsShown);
        AssertOnlyResultFollows();
    }

    [Fact]
    public void A_pause_right_before_the_defeat_leads_on_to_the_result_alone()
    {
        Begin();
        Pass(1);
        Battle.mgrUI.ClickOption();
        Pass(0.2);
        // Without a delay the defeat falls into the moments in which the pause opens, before time
        // stands still.
        Battle.mgrWave.NextWaveGameEnd(WaveManager.GameResult.Fail, delay: 0);
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        Assert.False(Battle.mgrUI.uiresult.obj.IsShown);
        AssertOnlyResultFollows();
    }

    /// <summary>
    /// Leaves the pause and waits for is_show, which is a later state than the shown object that
    /// the callers check. The half second after it gives the display time to fade in again, if the
    /// end of the pause wrongly brought it back over the result.
    /// </summary>
    static void AssertOnlyResultFollows()
    {
        BackKey.Press();
        Until(static () => Battle.mgrUI.uiresult.is_show, "There is no result.");
        Pass(0.5);
        Assert.Equal(0, AlphaOfDisplay);
    }

    /// <summary>
    /// The display is hidden by its alpha, so 0 means out of sight even though its object may still
    /// be active.
    /// </summary>
    static float AlphaOfDisplay => Battle.mgrUI.status.objLayout.Get<Group>()!.Alpha;

    [Fact]
    public void A_pause_that_still_opens_when_the_result_comes_does_not_cover_it()
    {
        Begin();
        Pass(1);
        Battle.mgrUI.ClickOption();
        // No frame passes between the click and the result, so the pause has been asked for but
        // hasn't opened. The 60 frames after it would be enough for it to appear.
        Battle.mgrUI.uiresult.Show(false);
        Step(60);
        Assert.False(Battle.mgrUI.pause.obj.IsShown);
    }

    [Fact]
    public void A_pause_brings_back_no_display_that_was_hidden_before()
    {
        Begin();
        Pass(1);
        Battle.mgrUI.status.Hide();
        Pass(1);
        PauseShortly();
        Assert.Equal(0, AlphaOfDisplay);
    }

    /// <summary>
    /// Unlike Hide in the test before, the lock takes away both the display and the bar of the
    /// boss. The pause has to leave both at alpha 0.
    /// </summary>
    [Fact]
    public void A_pause_brings_back_no_display_that_a_show_has_hidden()
    {
        Begin();
        Pass(1);
        Battle.mgrUI.status.SetControlLock();
        Pass(1);
        PauseShortly();
        Assert.Equal(0, AlphaOfDisplay);
        Assert.Equal(0, Battle.mgrUI.uiBoss.Get<Group>()!.Alpha);
    }

    [Fact]
    public void After_a_pause_while_the_place_changes_the_buttons_for_other_leads_come_back()
    {
        Begin();
        Battle.mgrUI.BeginFight();
        Pass(1);
        // The place is noted a second after the fight begins, when the button has come to rest.
        // The pause then interrupts the change of maps, and the button must end at exactly this X
        // again.
        float place = PlaceOfButton;
        Battle.mgrIntro.ShowMapChangeStart(Places.Saltglass);
        PauseShortly();
        Until(static () => Battle.is_play, "The battle never goes on.", 3);
        Pass(1);
        Assert.Equal(place, PlaceOfButton);
    }

    static float PlaceOfButton => Battle.mgrUI.btnChange[1].tran.Rect.Anchored.X;

    /// <summary>
    /// Continues only after time has stopped, so the pause has opened fully. The second at the end
    /// lets whatever the pause brings back come into view, before the callers check for it.
    /// </summary>
    static void PauseShortly()
    {
        Battle.mgrUI.ClickOption();
        Until(static () => Time.Scale == 0, "Nothing pauses.", 3);
        Battle.mgrUI.pause.OnClickContinue();
        Pass(1);
    }

    [Fact]
    public void A_battle_that_is_minimised_while_it_loads_waits_for_its_pilot()
    {
        // The app is told before the scene opens, so the battle has to remember the news until it
        // has loaded.
        App.TellPaused(true);
        Open();
        AssertWaitsWhenMinimised();
    }

    [Fact]
    public void A_battle_that_is_minimised_in_its_intro_waits_for_its_pilot()
    {
        Open();
        Pass(1);
        AssertWaitsWhenMinimised();
    }

    [Fact]
    public void A_battle_that_is_minimised_in_its_briefing_waits_for_its_pilot()
    {
        Open();
        Until(static () => Battle.mgrUI.status.statusModeFront.objFront.IsShown, "There is no briefing.");
        Pass(1);
        AssertWaitsWhenMinimised();
    }

    [Fact]
    public void A_battle_that_is_minimised_in_the_fight_waits_for_its_pilot()
    {
        Begin();
        Pass(1);
        AssertWaitsWhenMinimised();
    }

    [Fact]
    public void A_battle_that_is_minimised_in_a_film_waits_for_its_pilot()
    {
        Begin();
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CutSceneManager.CUTSCNEN_MODE.MIDDLE);
        Pass(1);
        AssertWaitsWhenMinimised();
    }

    [Fact]
    public void A_battle_that_is_minimised_while_a_boss_is_presented_waits_for_its_pilot()
    {
        Begin();
        // The foe is made only to get a valid ID for the presentation.
        Battle.mgrIntro.endAni.ShowBossEnemy(0, Foes.Make(0, 300).ENEMY_ID, 0);
        Until(static () => Battle.mgrUI.status.bossIntro.btnSkip.IsShown, "Nobody is presented.");
        Pass(1);
        AssertWaitsWhenMinimised();
    }

    /// <summary>
    /// Coming back to the app must not continue the battle by itself: 30 frames later the page is
    /// still there, and it takes the back key to leave it. The limit is 60 seconds, since an intro,
    /// briefing or film may have to finish before is_play is true.
    /// </summary>
    static void AssertWaitsWhenMinimised()
    {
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
        // The key counts as handled, with the same answer as when it pauses, though nothing opens.
        Assert.True(BackKey.Press());
        Step(30);
        Assert.False(Battle.mgrUI.pause.obj.IsShown);
    }

    /// <summary>
    /// Just one of the two listeners may be on at a time. The one at the lead follows it 50 units
    /// behind on Z, and gets a frame to take its place before it is measured.
    /// </summary>
    [Fact]
    public void A_battle_is_heard_from_the_camera_or_from_behind_the_lead()
    {
        Begin();
        var eye = Battle.mgrCam.camStage.Get<AudioListener>()!;
        Assert.True(eye.Enabled);
        Battle.SetActiveAudioListener(true);
        Step();
        var ear = Battle.m_AudioListener;
        Assert.False(eye.Enabled);
        Assert.True(ear.m_Listener.Enabled);
        Assert.Equal(Lead.tran.Position.Z - 50, ear.Node.Position.Z, 0.1f);
        Battle.SetActiveAudioListener(false);
        Assert.True(eye.Enabled);
        Assert.False(ear.IsShown);
    }

    [Fact]
    public void The_server_gets_a_ping_every_minute_also_during_a_pause()
    {
        var hub = NetworkManager.ins;
        var account = hub.userData;
        int signs = 0;
        // Counts the pings and answers them at once. Other requests stay pending for good, so they
        // bring neither data nor errors into the test.
        NetworkConnector.ins!.Post = (url, _) =>
        {
            signs += url.EndsWith("/ping") ? 1 : 0;
            return new Silence { IsDone = url.EndsWith("/ping") };
        };
        hub.SendAuth(new Nobody(), "me", "http://here");
        // The battle needs the account from before the login, so it is put back before the scene
        // opens.
        hub.userData = account;
        Open();
        Assert.Equal(1, signs);
        Time.Scale = 0;
        // At 60 frames a second this makes 59 seconds, too few for a second ping. The 120 frames
        // below lead to second 61, past the minute. Time.Scale is 0 throughout, so the interval
        // can't depend on the time of the game.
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
        /// <summary>
        /// The login would lead to the lobby here. Doing nothing leaves it to the test to open the
        /// battle.
        /// </summary>
        public void GoLobby() { }
    }
}
