/*
 * Shows films and changes of place during a battle, and checks that the battle goes on, ends or is
 * left properly around them. StartFilm halts the battle, SkipFilm cancels the film after some
 * frames, and AwaitBattle waits until the fight runs again. The number of frames decides whether a
 * film is stopped while it loads or while it plays. Stages that open with a film are written by
 * OpenWithFilm, which swaps the table and the script before the battle opens.
 */
using Vimra.Engine;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;
using INTROY_TYPE = Vimra.Game.IntroManager.INTROY_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Films and changes of the place in the midst of a battle.</summary>
public sealed class FilmTests : BattleRig
{
    const string Bridge = "CutSolaceBridge";
    const string Missing = "NoSuchScene";

    // Frames after which a film still loads, and after which it plays.
    const int StillLoads = 20;
    const int Plays = 300;

    static CutSceneManager Films => CutSceneManager.Instance;

    static void StartFilm(string name = Bridge)
    {
        Films.StartCutScene(name, CUTSCNEN_MODE.MIDDLE);
        // The battle must stand still at once, before the scene is loaded, and even if there is no
        // such scene.
        Assert.False(Battle.is_play);
    }

    static void SkipFilm(int after)
    {
        Step(after);
        Films.CancelCutScene();
    }

    /// <summary>
    /// Both flags count: the battle has to be in play and must not be paused.
    /// </summary>
    static void AwaitBattle() =>
        Until(static () => Battle.is_play && !Battle.is_Pause, "The battle never goes on.", 30);

    static void ChangePlace() => Battle.mgrIntro.ShowMapChangeStart(Places.Saltglass);

    [Theory]
    [InlineData(INTROY_TYPE.INTRO)]
    [InlineData(INTROY_TYPE.NONE)]
    public void A_press_while_the_place_changes_skips_nothing(INTROY_TYPE before)
    {
        Begin();
        Pass(1);
        // The change of place is tried from both states, as the intro may have been left in either
        // when it starts.
        Battle.mgrIntro.introType = before;
        ChangePlace();
        Step(10);
        // The button and the back key are both tried. The key has to report that it was used, yet
        // neither the front display nor the result may appear.
        Battle.mgrIntro.btnSkipBg.OnClickFun();
        Assert.True(BackKey.Press());
        Step(10);
        Assert.False(Battle.mgrUI.status.statusModeFront.objFront.IsShown);
        Assert.False(Battle.mgrUI.uiresult.is_show);
        Until(static () => Battle.is_play, "The battle never goes on.", 3);
    }

    [Fact]
    public void The_battle_goes_on_after_a_film() => AssertGoesOn(static () => StartFilm());

    [Theory]
    [InlineData(StillLoads)]
    [InlineData(Plays)]
    public void The_battle_goes_on_after_a_film_that_is_skipped(int after) =>
        AssertGoesOn(() =>
        {
            StartFilm();
            SkipFilm(after);
        });

    [Fact]
    public void The_battle_goes_on_without_a_film_that_is_missing()
    {
        ExpectErrors($"There is no scene \"{Missing}\"");
        AssertGoesOn(static () => StartFilm(Missing));
    }

    static void AssertGoesOn(Action showFilm)
    {
        Begin();
        Pass(1);
        List<string> told = [];
        Films.listActPlay.Add(() => told.Add("plays"));
        Films.listActEnd.Add(() => told.Add("has ended"));
        showFilm();
        AwaitBattle();
        // Each callback is told once and in this order, also if the film is skipped while it loads
        // or is missing. Code that waits for the end of a film relies on that.
        Assert.Equal(["plays", "has ended"], told);
        Assert.True(Battle.mgrCam.camStage.Enabled);
        // The film must hand back the camera of the stage and the normal pace of time.
        Assert.Equal(1, Battle.mgrTime.m_BaseTime.m_Scale);
        Until(static () => !Battle.mgrIntro.obj.IsActive, "The frame stays.", 3);
    }

    [Fact]
    public void A_victory_can_be_skipped_after_a_film()
    {
        Begin();
        StartFilm();
        SkipFilm(StillLoads);
        AwaitBattle();
        // The frame of the film has to be gone first; the next test covers a victory without this
        // wait.
        Until(static () => !Battle.mgrIntro.obj.IsActive, "The frame stays.", 3);
        Pass(0.5);
        Battle.mgrWave.GameClear();
        Battle.mgrIntro.ClickSkip();
        Assert.True(Battle.mgrUI.uiresult.is_show);
    }

    [Fact]
    public void A_victory_can_be_skipped_if_the_place_changed_right_after_a_film()
    {
        Begin();
        StartFilm();
        SkipFilm(StillLoads);
        AwaitBattle();
        // The place changes as soon as the battle runs, without waiting for the frame of the film
        // to go. The victory must be skippable nevertheless.
        ChangePlace();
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
            // The films share one battle, so each is cancelled and the battle awaited before the
            // next can start.
            StartFilm(film.SceneName);
            Until(
                static () => Scenes.FindAnywhere<CutSceneObject>()?.m_Animator.StateOf() is not null,
                $"{film.SceneName} is missing."
            );
            var stage = Scenes.FindAnywhere<CutSceneObject>()!.m_Animator;
            // The animator names its state, and the clip of the same name holds the events that
            // are checked.
            var clip = stage.Clips.Clips.First(it => it.Name == stage.StateOf());
            Assert.True(stage.Get<SoundAnimatorEvent>() is not null, $"{film.SceneName} can't play sounds.");
            Assert.Contains(clip.Events, static it => it.Method == nameof(SoundAnimatorEvent.SoundPlay2D));
            // The argument of an event is the id of a sound as text. One that is no number, or
            // that the table of sounds lacks, fails here.
            Assert.All(clip.Events, it => Assert.Contains(int.Parse(it.Argument!), sounds.Keys));
            Films.CancelCutScene();
            AwaitBattle();
        }
    }

    [Fact]
    public void A_film_that_follows_at_once_is_covered_until_it_is_loaded()
    {
        Begin();
        StartFilm();
        SkipFilm(StillLoads);
        AwaitBattle();
        Step(10);
        StartFilm();
        // Long enough for a frame left from the first film to fade, if the second film did not
        // keep it.
        Pass(1.3);
        Assert.False(Battle.is_play);
        Assert.True(Battle.mgrIntro.obj.IsActive);
    }

    [Fact]
    public void A_battle_that_is_won_during_a_film_stays_won()
    {
        Begin();
        StartFilm();
        // The victory has to fall into the film itself, so its scene is awaited first.
        Until(static () => Scenes.FindAnywhere<CutSceneObject>() != null, "The scene doesn't come.");
        Battle.mgrWave.GameClear();
        Films.CancelCutScene();
        Pass(2);
        Assert.Equal(INTROY_TYPE.OUTRO_SUCCESS, Battle.mgrIntro.introType);
        // The end of the film would normally set the battle in play again, which must not happen
        // once it is won.
        Assert.False(Battle.is_play);
    }

    [Fact]
    public void A_film_that_still_loads_when_its_battle_is_left_never_plays()
    {
        LeaveDuringLoad();
        Assert.Null(Scenes.FindAnywhere<CutSceneObject>());
    }

    [Fact]
    public void The_next_battle_shows_a_film_whose_load_the_last_one_has_left()
    {
        LeaveDuringLoad();
        Begin();
        StartFilm();
        Until(static () => Scenes.FindAnywhere<CutSceneObject>() is not null, "The film doesn't come.", 10);
        // The film runs for a moment, so a callback left over from the battle before would be
        // called and fail the test.
        Pass(1);
    }

    /// <summary>Leaves a battle whose film still loads, and waits until it would play.</summary>
    static void LeaveDuringLoad()
    {
        Begin();
        Pass(1);
        // Fails the test if the film is played after all, even after the battle is gone.
        Films.listActPlay.Add(static () => Assert.Fail("It is played."));
        StartFilm();
        Step(StillLoads);
        Scenes.Open("ShowClips");
        // Time enough for the load to finish, so that a film that is not dropped would show
        // itself.
        Pass(5);
    }

    [Fact]
    public void A_stage_can_open_with_a_film()
    {
        OpenWithFilm(Bridge);
        AwaitFight();
    }

    [Fact]
    public void A_film_with_which_a_stage_opens_can_be_skipped()
    {
        OpenWithFilm(Bridge);
        Step(Plays);
        Battle.mgrIntro.ClickSkip();
        AwaitFight();
    }

    [Fact]
    public void A_stage_begins_without_the_film_with_which_it_would_open()
    {
        ExpectErrors($"There is no scene \"{Missing}\"");
        OpenWithFilm(Missing);
        AwaitFight();
    }

    void OpenWithFilm(string scene)
    {
        // The id ties the row of the table to the act in the script.
        const int Film = 11;
        Tables["CutSceneData"] = $"id,SceneName\n{Film},{scene}";
        PLAY_DATA.ins.dataCutScene.Reload();
        // One enemy follows the film, so that AwaitFight can tell that the waves have begun.
        Script($"CutScenePlay,{Film},,0", OneEnemy);
        Open();
        Assert.True(Films.m_IsCutSnenePlay);
    }

    static void AwaitFight()
    {
        // The intro must be over as well as the film. Only then are an enemy and the end of the
        // frame awaited.
        Until(static () => Battle.is_play && !Battle.is_Pause && !Battle.mgrIntro.is_intro, "The fight never begins.");
        Until(static () => Battle.mgrEnemy.list.Exists(static it => it.IsShown), "Nobody comes.");
        Until(static () => !Battle.mgrIntro.obj.IsActive, "The frame stays.", 3);
    }
}
