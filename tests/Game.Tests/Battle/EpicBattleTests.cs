/*
 * Plays the first epic stage of the data, and checks its films, its guest, and its two tasks.
 * BeginEpic starts the stage as a player would, while BeginTask replaces the table of cut scenes
 * first and then jumps straight to a task. Tests that end a task with a film go on from there:
 * BeginTaskBefore sets up the films, RefuseReport answers what the game tells the server, and
 * Leave goes out by the back key. Conditions are awaited with Until, whose last number is a limit
 * in seconds, so a test fails with its message instead of hanging.
 */
using Vimra.Engine;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;
using PLAYMODE = Vimra.Game.PLAY_DATA.PLAYMODE;

namespace Vimra.Game.Tests;

/// <summary>Battles of a story, with films, a guest, and tasks of their own.</summary>
public sealed class EpicBattleTests : BattleRig
{
    const string Film = "CutSolaceBridge";

    // The last task of each side: Solace holds the middle of a way that closes, and Vigil catches one enemy after the other.
    const int TaskOfSolace = 1;
    const int TaskOfVigil = 2;

    /// <summary>
    /// Read through the battle at each use, so it belongs to the battle that is running and not to
    /// an earlier one.
    /// </summary>
    static UIGameEpicEvent Task => Battle.mgrUI.status.epicEvent;

    static void BeginEpic()
    {
        // The stage has to be chosen before Begin, which opens whatever is chosen.
        SampleBattle.Choose(PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        Begin();
    }

    /// <summary>
    /// Searches the scenes anew at each use. It is null while no film is shown, even if the scene
    /// of one is kept for later.
    /// </summary>
    static CutSceneObject? FilmInSight => Scenes.FindAnywhere<CutSceneObject>();

    [Fact]
    public void The_films_of_an_epic_battle_are_ready_before_it_begins()
    {
        BeginEpic();
        // Asked without a step in between, so the scenes must have been loaded while the battle
        // opened. The two others are shown after the task, one if it is won and one if it is lost.
        Assert.All(
            [Film, "CutSolaceBridgeHolds", "CutSolaceBridgeFails"],
            static it => Assert.True(Scenes.IsReady(it))
        );
    }

    /// <summary>The scene is kept, so that it comes without a pause each time.</summary>
    [Fact]
    public void A_film_begins_anew_each_time()
    {
        BeginEpic();
        var first = WatchFilm();
        Assert.Same(first, WatchFilm());

        static CutSceneObject WatchFilm()
        {
            Pass(1);
            CutSceneManager.Instance.StartCutScene(Film, CUTSCNEN_MODE.MIDDLE);
            Until(static () => FilmInSight is { m_Animator.IsLive: true }, "It doesn't come.", 5);
            var film = FilmInSight!;
            // A kept scene could come back where it stopped. At most a tenth of the clip may have
            // passed when the film is first seen to be live.
            Assert.InRange(film.m_Animator.ShareNow(), 0, 0.1f);
            Until(static () => Battle.is_play && !Battle.is_Pause, "The battle never goes on.", 20);
            // The film must be out of sight before the next call, or the second search would find
            // the first showing and prove nothing.
            Assert.Null(FilmInSight);
            return film;
        }
    }

    [Fact]
    public void The_guest_of_a_story_takes_over_with_a_whole_hull()
    {
        BeginEpic();
        var guest = Battle.GetPlayer(PLAY_DATA.ins.PLAY_EVENT_SHIP);
        // Half a hull makes the later check count: the bar can only read 1 again if it follows the
        // guest, and not the ship that was damaged.
        Lead.data.hp = Lead.data.hpmax / 2;
        var display = Battle.mgrUI.status;
        display.UpdateHP(Lead.data, true);
        Assert.Equal(0.5f, display.user.sliderHP.Value, 0.01f);
        Battle.mgrEpic.ChangeShip();
        Assert.Same(guest, Lead);
        Assert.True(Lead.IsShown);
        Assert.Equal(PLAY_DATA.ins.PLAY_EVENT_SHIP, Lead.data_ship.id);
        Assert.Equal(1, display.user.sliderHP.Value);
        Assert.Equal(Lead, Lead.uiUserHP!.player);
    }

    [Fact]
    public void The_guest_of_a_story_takes_over_from_any_lead()
    {
        BeginEpic();
        var display = Battle.mgrUI;
        // ClickChange is tried again until it accepts, since it can refuse at first. The new lead
        // must also have finished its arrival before the film starts.
        Until(() => display.change.ClickChange(1), "Nobody takes over.");
        Until(static () => !Lead.is_intro, "It doesn't arrive.");
        display.status.Hide();
        // The guest takes over from within the film's own callbacks, with the display hidden. The
        // display returns through listActEnd, so the bars of the guest have to be complete by
        // then.
        CutSceneManager.Instance.listActPlay.Add(static () => Battle.mgrEpic.ChangeShip());
        CutSceneManager.Instance.listActEnd.Add(display.status.Show);
        CutSceneManager.Instance.StartCutScene(Film, CUTSCNEN_MODE.MIDDLE);
        Until(static () => Battle.is_play && !Battle.is_Pause, "The battle doesn't go on.");
        Pass(1);
        Assert.Equal(0, display.change.cur_idx);
        Assert.False(display.status.IsAway);
        Assert.True(Lead.uiUserHP is { obj.IsShown: true, group.Alpha: 1 }, "It has no bars.");
    }

    [Theory]
    [InlineData("CutSolaceBridgeHolds")]
    [InlineData(Missing)]
    public void An_epic_battle_that_is_won_can_be_left_with_the_back_key(string film)
    {
        var server = BeginTaskBefore(film);
        Task.GameClear();
        RefuseReport(server);
        Assert.True(Battle.mgrUI.uiresult.is_clear);
        Leave(Battle.mgrUI.uiresult.btnReuslt);
    }

    [Theory]
    [InlineData("CutSolaceBridgeFails")]
    [InlineData(Missing)]
    public void An_epic_battle_that_is_lost_can_be_left_with_the_back_key(string film)
    {
        var server = BeginTaskBefore(film);
        Task.Fail();
        RefuseReport(server);
        Assert.False(Battle.mgrUI.uiresult.is_clear);
        Leave(Battle.mgrUI.uiresult.btnRewardOk[0]);
    }

    const string Missing = "NoSuchScene";

    /// <summary>Begins a task whose own film is missing.</summary>
    /// <param name="film">The film that follows the task.</param>
    ScriptedServer BeginTaskBefore(string film)
    {
        string error = $"There is no scene \"{Missing}\"";
        // Row 11 names the missing scene in any case, which gives one error. If the film after the
        // task is missing as well, that is a second one. Rows 12 and 13 share a film, but a task
        // is either won or lost, so just one of them is asked for.
        ExpectErrors(film == Missing ? [error, error] : [error]);
        var server = Connect();
        BeginTask(TaskOfSolace, $"\n11,{Missing}\n12,{film}\n13,{film}");
        // Without its opening film the task must still start, and the tests may end it only once
        // its clock runs.
        Until(static () => Task.startTime > 0 && Battle.is_play, "The task never begins.", 10);
        return server;
    }

    static void RefuseReport(ScriptedServer server)
    {
        // The refusal has to wait for the report it answers. Its popup is closed here, as it would
        // otherwise take the back key that Leave presses.
        UntilTold(server);
        server.Refuse(nameof(Result.SE_PacketError));
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't told why.");
        Battle.mgrUI.popup.ClickOK();
    }

    static void Leave(ButtonObject way)
    {
        // The button is not clicked. That it is shown tells that the result can be left, and the
        // back key must then do the same.
        Until(() => way.Node.IsShown, "There is no way out.");
        BackKey.Press();
        Until(static () => Scenes.Current.Name != PLAY_DATA.SCENE_PLAY, "The key doesn't lead out.", 3);
    }

    /// <summary>The film can't be skipped.</summary>
    [Fact]
    public void Nobody_is_offered_to_skip_the_film_after_the_task()
    {
        BeginTask(TaskOfSolace, "\n12,CutSolaceBridgeHolds");
        Pass(1);
        Task.GameClear();
        Until(static () => FilmInSight != null, "It doesn't come.");
        // Called directly, as a press on the background would do, while the film is already in
        // sight.
        Battle.mgrIntro.BgSkipClick();
        Assert.False(Battle.mgrIntro.m_SkipBtn.Node.IsShown);
    }

    [Fact]
    public void A_task_that_is_done_counts_even_if_the_game_is_closed_during_the_film_after_it()
    {
        Connect();
        BeginTask(TaskOfSolace, "\n12,CutSolaceBridgeHolds");
        Pass(1);
        Task.GameClear();
        Until(static () => FilmInSight != null, "It doesn't come.");
        App.TellQuitting();
        // The report has to be in the local data before the film is over, because the game may not
        // run long enough to send it afterwards.
        Assert.Equal(nameof(C2S_EpicStageEnd), PLAY_DATA.ins.m_LocalData.m_ReportData!.Packet);
    }

    [Theory]
    [InlineData(TaskOfSolace)]
    [InlineData(TaskOfVigil)]
    public void The_lead_is_seen_during_the_task_of_an_epic_battle(int task)
    {
        BeginTask(task);
        Pass(2);
        Assert.True(Battle.mgrCam.camStage.ToCanvas(Lead.tran.Position, out var place));
        // Places on the canvas are measured from its middle, so a canvas 1280 high reaches from
        // -640 to 640.
        var half = Battle.mgrUI.canvasFrontTran.Size / 2;
        Assert.InRange(place.Y, -half.Y, half.Y);
    }

    [Theory]
    [InlineData(TaskOfSolace)]
    [InlineData(TaskOfVigil)]
    public void A_squad_that_does_not_fire_loses_the_task_of_an_epic_battle(int task)
    {
        BeginTask(task);
        Battle.mgrUI.change.idx_auto = 0;
        // Guns of the squad can hit the enemies of the second task, too.
        HoldFire();
        Until(static () => Task.CheckEnd(), "The task never ends.", 120);
        Assert.True(Task.isFail);
        var secondsLeft = task == TaskOfSolace ? Task.light01.txtCount : Task.dark01.txtCount;
        // The counter at zero shows that the task was lost because its time ran out, and not for
        // another reason.
        Assert.Equal("00", secondsLeft.Value);
    }

    /// <summary>The shot could still win a battle that is lost.</summary>
    [Theory]
    [InlineData(TaskOfSolace)]
    [InlineData(TaskOfVigil)]
    public void Nothing_of_the_task_stays_once_its_ship_is_shot_down(int task)
    {
        BeginTask(task);
        Pass(2);
        // Shown by hand, so that the check at the end finds something that had to be hidden.
        Task.btnShot.SetActive(true);
        TakeShieldOfLead(hull: 1);
        Lead.Damage(1000, DAMAGE_ARMOR_TYPE.None, bullet: null, DAMAGE_FONT_TYPE.DamageType);
        Until(static () => Battle.mgrUI.uiresult.obj.IsActive, "There is no result.");
        Assert.False(Task.obj.IsShown);
        Assert.False(Task.btnShot.IsShown);
    }

    /// <param name="rate">The frames in a second.</param>
    /// <param name="frames">The frames in which the finger flicks.</param>
    /// <param name="speed">The speed of the finger, in units of the canvas in a sixtieth of a second.</param>
    [Theory]
    [InlineData(60, 3, 18, false)]
    [InlineData(60, 3, 22, true)]
    [InlineData(144, 8, 18, false)]
    [InlineData(144, 8, 22, true)]
    [InlineData(240, 12, 18, false)]
    [InlineData(240, 12, 22, true)]
    [InlineData(240, 13, 22, true)]
    [InlineData(240, 14, 22, true)]
    [InlineData(240, 15, 22, true)]
    public void An_upward_flick_takes_as_quick_a_finger_on_a_quick_screen(int rate, int frames, float speed, bool fires)
    {
        Screen.Resize(720, 1280);
        BeginTask(TaskOfSolace);
        Battle.mgrUI.change.idx_auto = 0;
        HoldFire();
        Until(static () => Task.btnShot.Node.IsShown, "The way never closes.", 30);
        Input.Push(new(InputKind.Down, new(360, 300)));
        // The press gets a frame of its own, so that the flick starts from a known place.
        Step();
        for (int frame = 1; frame <= frames; frame++)
        {
            // The speed is given for a sixtieth of a second, whatever the rate. At 22 and 60
            // frames a second the finger moves 22 a frame and ends at 366 after 3 frames; at 240
            // it moves 5.5 a frame and is there after 12. At 18 it gets to 354 in both cases,
            // which is too slow.
            float y = 300 + speed * 60 * frame / rate;
            // The last frame lifts the finger at a new place, so a part of the way arrives with
            // the release and without a move before it.
            Input.Push(new(frame < frames ? InputKind.Move : InputKind.Up, new(360, y)));
            World.Step(1f / rate);
        }
        Assert.Equal(fires, Task.isClear);
    }

    /// <summary>The ring locks on while the lead stays behind the enemy, again and again.</summary>
    [Fact]
    public void A_shot_that_has_locked_on_brings_the_next_enemy()
    {
        BeginHunt();
        // Waits for a lock, for its loss, and for a second lock, so the shot below is fired while
        // the ring holds.
        foreach (bool isLocked in (bool[])[true, false, true])
            Until(() => IsLocked() == isLocked, $"The ring never {(isLocked ? "locks on" : "lets go")}.", 20);
        Task.dark01.ClickShot();
        Pass(4);
        Assert.Equal(2, Task.EnemyOrder);

        static bool IsLocked()
        {
            // Asking also steers: whenever Until calls this, the lead is put behind the enemy
            // again. Its height and depth stay as they are.
            Lead.tran.Position = Lead.tran.Position with { X = Task.dark01.enemy!.tran.Position.X };
            return Task.dark01.is_lock;
        }
    }

    [Fact]
    public void A_shot_that_has_not_locked_on_leaves_some_of_the_enemy()
    {
        BeginHunt();
        Pass(3);
        Task.dark01.ClickShot();
        Pass(4);
        // The order still stands at 1, so the first enemy has survived the shot.
        Assert.Equal(1, Task.EnemyOrder);
    }

    /// <summary>Begins the task of Vigil, and waits for its first enemy.</summary>
    void BeginHunt()
    {
        BeginTask(TaskOfVigil);
        Battle.mgrUI.change.idx_auto = 0;
        HoldFire();
        Until(static () => Task.dark01.enemy != null && Battle.is_play, "Nobody comes.", 20);
    }

    /// <summary>Begins the last task of an epic battle at once.</summary>
    /// <param name="films">Rows of the table of cut scenes.</param>
    void BeginTask(int task, string films = "")
    {
        // The whole table is replaced. Rows are appended to the header, so they have to begin with
        // a line break; without rows, no film is known. The table must be reloaded before the
        // battle begins, and the epic stage set before its event.
        Tables["CutSceneData"] = "id,SceneName" + films;
        PLAY_DATA.ins.dataCutScene.Reload();
        BeginEpic();
        Battle.mgrEpic.SetEpicStage();
        Battle.mgrEpic.SetEpicEvent(task);
    }
}
