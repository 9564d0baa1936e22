/*
 * Checks that films, changes of place and the tasks of epic battles hand control back to the
 * battle, whether they end, are skipped, are missing or are left. Most tests begin a battle, start
 * a film through CutSceneManager and wait until is_play is set and is_Pause is not. BeginTask
 * leads straight into a task of an epic battle, and Script writes a small table of waves for tests
 * in which the film belongs to the stage. Tables and the choice of stage must be set before the
 * battle is opened, since it is built from them.
 */
using Vimra.Engine;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;
using PLAYMODE = Vimra.Game.PLAY_DATA.PLAYMODE;

namespace Vimra.Game.Tests;

/// <summary>Scenes of the story and other places, in the midst of a battle.</summary>
public sealed class StoryTests : BattleRig
{
    [Theory]
    [InlineData(IntroManager.INTROY_TYPE.INTRO)]
    [InlineData(IntroManager.INTROY_TYPE.NONE)]
    public void A_press_while_the_place_changes_skips_nothing(IntroManager.INTROY_TYPE before)
    {
        Begin();
        Pass(1);
        Battle.mgrIntro.introType = before;
        Battle.mgrIntro.ShowMapChangeStart(PLAY_DATA.ins.dataMap.dic.Keys.First(static it => it > 11));
        Step(10);
        Battle.mgrIntro.btnSkipBg.OnClickFun();
        // The key is taken, so it does nothing else, but like the button it may open neither the
        // menu in front nor the result.
        Assert.True(BackKey.Press());
        Step(10);
        Assert.False(Battle.mgrUI.status.statusModeFront.objFront.IsShown);
        Assert.False(Battle.mgrUI.uiresult.is_show);
        Until(static () => Battle.is_play, "The battle never goes on.", 3);
    }

    /// <summary>A scene that plays to its end, is skipped while it loads or plays, or is missing.</summary>
    [Theory]
    [InlineData("CutSolaceBridge", 0)]
    [InlineData("CutSolaceBridge", 20)]
    [InlineData("CutSolaceBridge", 300)]
    [InlineData("NoSuchScene", 0)]
    public void The_battle_goes_on_after_a_film_that_ends_is_skipped_or_is_missing(string name, int skippedAfter)
    {
        // A scene that is missing is reported as one error, which the rig has to be told of
        // beforehand.
        ExpectedErrors = name == "NoSuchScene" ? 1 : 0;
        Begin();
        Pass(1);
        string told = "";
        var films = CutSceneManager.Instance;
        // Both listeners write to the same text, so it proves that each ran once and in this
        // order. That holds for the missing scene as well: whoever waits for the end of a film is
        // always told.
        films.listActPlay.Add(() => told += "plays ");
        films.listActEnd.Add(() => told += "ended");
        films.StartCutScene(name, CUTSCNEN_MODE.MIDDLE);
        // The battle stops within the call, not only when the scene is loaded.
        Assert.False(Battle.is_play);
        if (skippedAfter > 0)
        {
            Step(skippedAfter);
            films.CancelCutScene();
        }
        Until(static () => Battle.is_play && !Battle.is_Pause, "The battle never goes on.", 30);
        Assert.Equal("plays ended", told);
        // The film must give back the camera of the stage and the normal speed of time.
        Assert.Equal((true, 1f), (Battle.mgrCam.camStage.Enabled, Battle.mgrTime.m_BaseTime.m_Scale));
        Until(static () => !Battle.mgrIntro.obj.IsActive, "The frame stays.", 3);
        Pass(0.5);
        // Anything that the film left behind in the intro would show here, as the skip of the
        // victory goes through the same object.
        Battle.mgrWave.GameClear();
        Battle.mgrIntro.ClickSkip();
        Assert.True(Battle.mgrUI.uiresult.is_show, "The victory can't be skipped.");
    }

    [Fact]
    public void A_victory_can_be_skipped_if_the_place_changed_right_after_a_film()
    {
        Begin();
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Step(20);
        CutSceneManager.Instance.CancelCutScene();
        Until(static () => Battle.is_play, "The battle doesn't go on.");
        // The place changes in the moment in which the battle goes on, without waiting for the
        // film's frame to go away.
        Battle.mgrIntro.ShowMapChangeStart(PLAY_DATA.ins.dataMap.dic.Keys.First(static it => it > 11));
        Until(static () => Battle.is_play, "The place doesn't come.");
        Battle.mgrWave.GameClear();
        Battle.mgrIntro.ClickSkip();
        Assert.True(Battle.mgrUI.uiresult.is_show);
    }

    /// <summary>A film is far from the battle's own sounds, so its clip plays those of what it shows.</summary>
    [Fact]
    public void Each_film_is_heard()
    {
        Begin();
        var sounds = PLAY_DATA.ins.dataSound.m_Dic;
        foreach (var film in PLAY_DATA.ins.dataCutScene.m_Dic.Values)
        {
            CutSceneManager.Instance.StartCutScene(film.SceneName, CUTSCNEN_MODE.MIDDLE);
            Until(
                static () => Scenes.FindAnywhere<CutSceneObject>()?.m_Animator.StateOf() is not null,
                "It is missing."
            );
            var stage = Scenes.FindAnywhere<CutSceneObject>()!.m_Animator;
            // The clip is found by the name of the state that plays, so the events tested are
            // those of the film itself.
            var clip = stage.Clips.Clips.First(it => it.Name == stage.StateOf());
            Assert.True(stage.Get<SoundAnimatorEvent>() is not null, $"{film.SceneName} can't play sounds.");
            Assert.Contains(clip.Events, static it => it.Method == nameof(SoundAnimatorEvent.SoundPlay2D));
            // Each event of the clip carries the key of a sound as text. One without a number, or
            // with a key that the table lacks, fails.
            Assert.All(clip.Events, it => Assert.Contains(int.Parse(it.Argument!), sounds.Keys));
            CutSceneManager.Instance.CancelCutScene();
            // The next film may start only when the battle has taken over again.
            Until(static () => Battle.is_play && !Battle.is_Pause, "The battle doesn't go on.");
        }
    }

    [Fact]
    public void A_film_that_follows_at_once_is_covered_until_it_is_loaded()
    {
        Begin();
        var films = CutSceneManager.Instance;
        films.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Step(20);
        films.CancelCutScene();
        Until(static () => Battle.is_play, "The battle doesn't go on.");
        Step(10);
        films.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        // Long enough for the frame of the first film to have gone if the second one didn't hold
        // it.
        Pass(1.3);
        Assert.Equal((false, true), (Battle.is_play, Battle.mgrIntro.obj.IsActive));
    }

    [Fact]
    public void A_battle_that_is_won_during_a_film_stays_won()
    {
        Begin();
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Until(static () => Scenes.FindAnywhere<CutSceneObject>() != null, "The scene doesn't come.");
        Battle.mgrWave.GameClear();
        // The end of a film usually lets the battle go on. After a victory it must not, or the won
        // battle would be played further.
        CutSceneManager.Instance.CancelCutScene();
        Pass(2);
        Assert.Equal((IntroManager.INTROY_TYPE.OUTRO_SUCCESS, false), (Battle.mgrIntro.introType, Battle.is_play));
    }

    [Fact]
    public void A_film_that_still_loads_when_its_battle_is_left_never_plays()
    {
        Begin();
        Pass(1);
        // Fails the test if the film is played after all. It is added before the start, so it
        // can't miss it.
        CutSceneManager.Instance.listActPlay.Add(static () => Assert.Fail("It is played."));
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Step(20);
        Scenes.Open("ShowClips");
        Pass(5);
        Assert.Null(Scenes.FindAnywhere<CutSceneObject>());
        // The broken off film must not block the next one, and the listener that fails must not
        // have come along into the new battle.
        Begin();
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Until(static () => Scenes.FindAnywhere<CutSceneObject>() is not null, "The next one doesn't come.", 10);
        Pass(1);
    }

    [Fact]
    public void The_ship_of_a_story_takes_over_from_any_lead()
    {
        SampleBattle.Choose(PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        Begin();
        var display = Battle.mgrUI;
        // Another ship leads first, so that the index 0 at the end shows a real change.
        Until(() => display.change.ClickChange(1), "Nobody takes over.");
        Until(static () => !Lead.is_intro, "It doesn't arrive.");
        display.status.Hide();
        // The ship is changed when the film begins, and the display, hidden above, comes back when
        // it ends. Without the second listener it would stay away.
        CutSceneManager.Instance.listActPlay.Add(static () => Battle.mgrEpic.ChangeShip());
        CutSceneManager.Instance.listActEnd.Add(display.status.Show);
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Until(static () => Battle.is_play && !Battle.is_Pause, "The battle doesn't go on.");
        Pass(1);
        Assert.Equal((0, false), (display.change.cur_idx, display.status.IsAway));
        Assert.True(Lead.uiUserHP is { obj.IsShown: true, group.Alpha: 1 }, "It has no bars.");
    }

    /// <summary>Begins the last task of an epic battle at once.</summary>
    /// <param name="films">Rows of the table of cut scenes.</param>
    void BeginTask(int task, string films = "")
    {
        // Replaces the whole table. Each row in films brings its own line break in front, and
        // without rows no film exists. The table has to be read again before the battle begins.
        Tables["CutSceneData"] = "id,SceneName" + films;
        PLAY_DATA.ins.dataCutScene.Reload();
        SampleBattle.Choose(PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        Begin();
        // The stage is set before the task that belongs to it.
        Battle.mgrEpic.SetEpicStage();
        Battle.mgrEpic.SetEpicEvent(task);
    }

    /// <summary>The scenes of an epic battle come without a pause, however often, and so does the ship that they bring.</summary>
    [Fact]
    public void The_films_and_the_guest_of_an_epic_battle_are_ready_before_it_begins()
    {
        SampleBattle.Choose(PLAYMODE.EPIC, PLAY_DATA.ins.dataEpicStage.dic.GetAt(0).Value);
        Begin();
        Assert.All(
            ["CutSolaceBridge", "CutSolaceBridgeHolds", "CutSolaceBridgeFails"],
            static it => Assert.True(Scenes.IsReady(it))
        );
        // Fetched before any film, to prove at the end that the same object takes over and isn't
        // made anew.
        var guest = Battle.GetPlayer(PLAY_DATA.ins.PLAY_EVENT_SHIP);
        var seen = new List<CutSceneObject?>();
        for (int i = 0; i < 2; i++)
        {
            Pass(1);
            CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
            Until(
                static () => Scenes.FindAnywhere<CutSceneObject>() is { m_Animator.IsLive: true },
                "It doesn't come.",
                5
            );
            // Near its start both times: the scene is kept and used again, but plays from the
            // beginning.
            Assert.True(Scenes.FindAnywhere<CutSceneObject>()!.m_Animator.ShareNow() < 0.1f);
            seen.Add(Scenes.FindAnywhere<CutSceneObject>());
            Until(static () => Battle.is_play && !Battle.is_Pause, "The battle never goes on.", 20);
            Assert.Null(Scenes.FindAnywhere<CutSceneObject>());
        }
        // The same object twice means that the second film wasn't loaded again.
        Assert.Same(seen[0], seen[1]);
        // Half the health on the old lead makes the bar show 0.5. When it shows 1 after the
        // change, it follows the guest and no longer the ship before it.
        Lead.data.hp = Lead.data.hpmax / 2;
        var display = Battle.mgrUI.status;
        display.UpdateHP(Lead.data, true);
        Assert.Equal(0.5f, display.user.sliderHP.Value, 0.01f);
        Battle.mgrEpic.ChangeShip();
        Assert.Equal(1, display.user.sliderHP.Value);
        Assert.Same(guest, Lead);
        Assert.Equal((true, PLAY_DATA.ins.PLAY_EVENT_SHIP), (Lead.IsShown, Lead.data_ship.id));
        Assert.Equal(Lead, Lead.uiUserHP!.player);
    }

    /// <summary>The film that follows the task is there, or missing like the one before it.</summary>
    [Theory]
    [InlineData(true, "CutSolaceBridgeHolds")]
    [InlineData(false, "CutSolaceBridgeFails")]
    [InlineData(true, "NoSuchScene")]
    [InlineData(false, "NoSuchScene")]
    public void An_epic_battle_can_be_played_to_its_end_and_left_with_the_back_key(bool isWon, string film)
    {
        // The film before the task is missing in each case, which makes one error. The one after
        // it adds a second if it is missing too.
        ExpectedErrors = film == "NoSuchScene" ? 2 : 1;
        var server = Connect();
        // Rows 12 and 13 name the same film, so that film follows whichever of the two rows the
        // outcome picks.
        BeginTask(1, $"\n11,NoSuchScene\n12,{film}\n13,{film}");
        var task = Battle.mgrUI.status.epicEvent;
        Until(() => task.startTime > 0 && Battle.is_play, "Its task never begins.", 10);
        if (isWon)
            task.GameClear();
        else
            task.Fail();
        Until(() => server.Got.Count > 0, "It never ends.");
        // The end of the battle is sent to the server, which refuses it here. The player must be
        // told and still find the way out.
        server.Refuse(nameof(Result.SE_PacketError));
        Until(static () => Battle.mgrUI.popup.IsOpen, "The player isn't told why.");
        Battle.mgrUI.popup.ClickOK();
        var result = Battle.mgrUI.uiresult;
        Assert.Equal(isWon, result.is_clear);
        // Victory and defeat show different buttons. The key is pressed only once the right one is
        // there.
        var way = isWon ? result.btnReuslt : result.btnRewardOk[0];
        Until(() => way.Node.IsShown, "There is no way out.");
        BackKey.Press();
        Until(static () => Scenes.Current.Name != PLAY_DATA.SCENE_PLAY, "The key doesn't lead out.", 3);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_lead_is_seen_during_the_task_of_an_epic_battle(int task)
    {
        BeginTask(task);
        Pass(2);
        Assert.True(Battle.mgrCam.camStage.ToCanvas(Lead.tran.Position, out var place));
        // Places on the canvas are measured from its middle, so the lead is in view between minus
        // and plus half of its height.
        var half = Battle.mgrUI.canvasFrontTran.Size / 2;
        Assert.InRange(place.Y, -half.Y, half.Y);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_squad_that_does_not_fire_loses_the_task_of_an_epic_battle(int task)
    {
        BeginTask(task);
        Battle.mgrUI.change.idx_auto = 0;
        // Guns of the squad can hit the enemies of the second task, too.
        Battle.m_ShipNoramlSkillsStop = true;
        Until(static () => Battle.mgrUI.status.epicEvent.CheckEnd(), "The task never ends.", 120);
        var screen = Battle.mgrUI.status.epicEvent;
        // The first task counts down on the light screen, the second on the dark one. With 00
        // shown there, the task was lost because its time ran out.
        var secondsLeft = task == 1 ? screen.light01.txtCount : screen.dark01.txtCount;
        Assert.Equal((true, "00"), (screen.isFail, secondsLeft.Value));
    }

    /// <summary>
    /// Only a shot that has locked on takes all that is left of the enemy. The ring locks on while the lead stays behind the
    /// enemy, again and again.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void Only_a_shot_that_has_locked_on_brings_the_next_enemy(bool isBehind, int order)
    {
        BeginTask(2);
        Battle.mgrUI.change.idx_auto = 0;
        Battle.m_ShipNoramlSkillsStop = true;
        var task = Battle.mgrUI.status.epicEvent;
        Until(() => task.dark01.enemy != null && Battle.is_play, "Nobody comes.", 20);
        // Waits for the ring to lock, let go and lock again, so the shot is fired from the second
        // lock. In the other case the lead doesn't follow the enemy, and three seconds pass before
        // the shot.
        if (isBehind)
            foreach (bool isLocked in (bool[])[true, false, true])
                Until(() => IsLocked() == isLocked, $"The ring never {(isLocked ? "locks on" : "lets go")}.", 20);
        else
            Pass(3);
        task.dark01.ClickShot();
        Pass(4);
        // The order goes from 1 to 2 when the next enemy comes. A shot without a lock leaves the
        // first one there.
        Assert.Equal(order, task.EnemyOrder);

        bool IsLocked()
        {
            // Asking also moves the lead behind the enemy. This has to happen at each poll,
            // because the ring holds only while the lead stays there.
            Lead.tran.Position = Lead.tran.Position with { X = task.dark01.enemy!.tran.Position.X };
            return task.dark01.is_lock;
        }
    }

    /// <summary>A film before the fight, seen to its end, skipped while it plays, or missing.</summary>
    [Theory]
    [InlineData(11, 0)]
    [InlineData(11, 200)]
    [InlineData(98, 0)]
    public void A_stage_can_open_with_a_film(int film, int skippedAfter)
    {
        ExpectedErrors = film == 98 ? 1 : 0;
        Tables["CutSceneData"] = "id,SceneName\n11,CutSolaceBridge\n98,NoSuchScene";
        PLAY_DATA.ins.dataCutScene.Reload();
        // The film is the first wave and the enemy the second, so the enemy comes only if the
        // script goes on after the film, however that ended.
        Script($"CutScenePlay,{film},,0", Enemy);
        Open();
        // Already set when the battle is opened, before a frame has passed.
        Assert.True(CutSceneManager.Instance.m_IsCutSnenePlay);
        if (skippedAfter > 0)
        {
            Step(skippedAfter);
            // Skipped as a player would, through the intro, and not by cancelling the film
            // directly.
            Battle.mgrIntro.ClickSkip();
        }
        Until(static () => Battle.is_play && !Battle.is_Pause && !Battle.mgrIntro.is_intro, "The fight never begins.");
        Until(static () => Battle.mgrEnemy.list.Exists(static it => it.IsShown), "Nobody comes.");
        Until(static () => !Battle.mgrIntro.obj.IsActive, "The frame stays.", 3);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(98, false)]
    public void The_first_flight_ends_with_its_film_or_without_it(int film, bool isSkipped)
    {
        ExpectedErrors = film == 98 ? 1 : 0;
        // Added to the table instead of replacing it, so film 1 stays available beside the missing
        // one.
        Tables["CutSceneData"] += "\n98,Missing,NoSuchScene";
        PLAY_DATA.ins.dataCutScene.Reload();
        Script(Enemy, $"CutScenePlay,{film},,0");
        // The tutorial reads its own table, so it is given the script just written. This must come
        // after Script and before the battle is opened.
        Tables["Wave_Tutorial"] = Tables["Wave_Story"];
        PLAY_DATA.ins.Begin(new Flight { Mode = PLAYMODE.FIRST_TUTORIAL });
        bool isOver = false;
        // The first flight reports its end through this callback, as nothing follows it here. The
        // tests wait for it instead of looking for a result.
        CutSceneManager.Instance.m_TutorialCallBack = () => isOver = true;
        Open();
        Until(static () => Battle.is_play, "It never begins.");
        Pass(1);
        if (isSkipped)
        {
            Assert.True(BackKey.Press());
            // A minimised window doesn't ask a second time.
            App.TellPaused(true);
            App.TellPaused(false);
            // One confirmation must be enough. If the pause had opened a second question, the
            // popup would still be open after it.
            Battle.mgrUI.popup.ClickOK();
            Assert.False(Battle.mgrUI.popup.IsOpen);
        }
        else
            Battle.mgrUI.change.idx_auto = 2;
        Until(() => isOver, "It never ends.", 60);
        Assert.Equal(-1, Preferences.GetInt("FIRST_TUTORIAL_KEY"));
    }

    /// <summary>It is left before its first frame, right before the last scene, and while that loads and plays.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(7)]
    public void The_first_flight_can_be_left_at_any_second(double second)
    {
        // The film waits 2500 milliseconds in its wave, which spreads its phases over the seconds
        // that the cases use.
        Script(Enemy, "CutScenePlay,1,,2500");
        Tables["Wave_Tutorial"] = Tables["Wave_Story"];
        PLAY_DATA.ins.Begin(new Flight { Mode = PLAYMODE.FIRST_TUTORIAL });
        bool isOver = false;
        CutSceneManager.Instance.m_TutorialCallBack = () => isOver = true;
        // For second 0 the game is paused before the battle opens, so the question has to come up
        // without a single frame played.
        App.TellPaused(second == 0);
        Open();
        Pass(second);
        // Pausing and coming back is what asks whether to leave, and the OK below confirms it.
        App.TellPaused(true);
        App.TellPaused(false);
        Battle.mgrUI.popup.ClickOK();
        Until(() => isOver, "It never ends.");
    }

    /// <summary>The flight that new players get, skipped with its button.</summary>
    [Theory]
    [InlineData("in a lesson")]
    [InlineData("while the boss falls")]
    [InlineData("before the last film")]
    public void The_first_flight_of_new_players_can_be_skipped(string when)
    {
        PLAY_DATA.ins.Begin(new Flight { Mode = PLAYMODE.FIRST_TUTORIAL });
        bool isOver = false;
        CutSceneManager.Instance.m_TutorialCallBack = () => isOver = true;
        Open();
        var ui = Battle.mgrUI;
        ui.change.idx_auto = 2;
        var lesson = ui.m_UIInGameBattleTutorial!.m_Btn;
        // Long frames, because the boss comes late.
        for (int frames = 0; !IsNow(); frames++)
        {
            // Sets a bound to the loop, so that a moment that never comes fails the test instead
            // of hanging it.
            Assert.InRange(frames, 0, 4000);
            // Lessons stop the flight until they are pressed away. For the case of the lesson the
            // loop has ended before this.
            if (lesson.IsShown)
                lesson.btn.Click.Emit();
            // Loading is awaited in each frame. Otherwise the number of frames needed would depend
            // on the speed of the machine.
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            World.Step(Time.LongestFrame);
        }
        // Sent through the button itself, so the test also covers that it is wired up.
        Battle.mgrIntro.m_SkipBtn.btn.Click.Emit();
        ui.popup.ClickOK();
        Until(() => isOver, "It never ends.", 10);

        // The last case, before the film, is met when the waves have reached their end.
        bool IsNow() =>
            when switch
            {
                "in a lesson" => lesson.IsShown,
                "while the boss falls" => Battle.mgrIntro.endAni.IsPlayAni(),
                _ => Battle.mgrWave.IsAtEnd,
            };
    }

    /// <summary>
    /// A row from the column Type on: enemy 111, no value, no delay, no direction, move 0 and intro
    /// 1.
    /// </summary>
    const string Enemy = "EnemyCall,111,,0,0,0,0,0,1";

    /// <summary>Plays a script with a wave for each row, two seconds apart.</summary>
    void Script(params string[] rows)
    {
        var lines = new List<string>
        {
            "id,name,enemy_data,wave_index,wave_wait_time,Type,enemy_index,Value,enemy_show_delay,"
                + "enemy_dir_x,enemy_dir_y,enemy_dir_z,move_index,intro_index",
            "0,Story,EnemyData01.csv",
        };
        // Each row becomes two lines, one that opens the wave and one with its content. The first
        // row gets the ids 1 and 2 and wave 0, the second 3 and 4 and wave 1. The five commas skip
        // the columns before Type.
        for (int i = 0; i < rows.Length; i++)
            lines.AddRange([$"{i * 2 + 1},,,{i},2000", $"{i * 2 + 2},,,,,{rows[i]}"]);
        Tables["Wave_Story"] = string.Join('\n', lines);
        SampleBattle.Choose("Wave_Story");
    }
}
