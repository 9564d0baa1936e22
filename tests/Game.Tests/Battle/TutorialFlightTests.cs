using Vimra.Engine;
using PLAYMODE = Vimra.Game.PLAY_DATA.PLAYMODE;

namespace Vimra.Game.Tests;

/// <summary>The flight with which new players begin. It ends with a film.</summary>
public sealed class TutorialFlightTests : BattleRig
{
    // The ship of all beginners, and that of the wingman who joins them
    const int Tern = 11;
    const int Gannet = 21;

    const int LastFilm = 1;

    // A row of the table of films whose scene doesn't exist.
    const int MissingFilm = 98;

    // The milliseconds after which the last film of the short script comes.
    const int FilmComesAfter = 2500;

    bool isOver;

    /// <summary>Opens the first flight with the game's own script, or with the one that the test has chosen.</summary>
    void OpenFirstFlight()
    {
        PLAY_DATA.ins.Begin(new Flight { Mode = PLAYMODE.FIRST_TUTORIAL });
        CutSceneManager.Instance.m_TutorialCallBack = () => isOver = true;
        Open();
    }

    /// <summary>Replaces the long script of the first flight by a short one.</summary>
    void ShortenFlight(params string[] rows)
    {
        Script(rows);
        Tables["Wave_Tutorial"] = Tables["Wave_Story"];
    }

    [Fact]
    public void Everybody_begins_the_first_flight_alone_with_the_same_ship()
    {
        OpenFirstFlight();
        Assert.Equal([Tern, 0, 0], Battle.list_player.Select(static it => it?.data_ship.id ?? 0));
        Assert.Equal(100, Lead.data.hp);
    }

    [Fact]
    public void A_wingman_joins_the_first_flight()
    {
        ShortenFlight(OneEnemy, $"TutorialWingManCall,{Gannet},,1");
        OpenFirstFlight();
        Until(static () => Battle.list_squad[0]?.IsShown == true, "Nobody joins.");
    }

    [Fact]
    public void The_first_flight_ends_with_its_film()
    {
        ShortenFlight(OneEnemy, $"CutScenePlay,{LastFilm},,0");
        FlyToEnd();
    }

    [Fact]
    public void The_first_flight_ends_without_its_film_if_that_is_missing()
    {
        ExpectErrors("There is no scene \"NoSuchScene\"");
        Tables["CutSceneData"] += $"\n{MissingFilm},Missing,NoSuchScene";
        PLAY_DATA.ins.dataCutScene.Reload();
        ShortenFlight(OneEnemy, $"CutScenePlay,{MissingFilm},,0");
        FlyToEnd();
    }

    void FlyToEnd()
    {
        OpenFirstFlight();
        Until(static () => Battle.is_play, "It never begins.");
        Battle.mgrUI.change.idx_auto = UIChange.FullAuto;
        Until(() => isOver, "It never ends.", 60);
        AssertNotOfferedAgain();
    }

    [Fact]
    public void The_back_key_leaves_the_first_flight_after_a_question()
    {
        ShortenFlight(OneEnemy, $"CutScenePlay,{LastFilm},,0");
        OpenFirstFlight();
        Until(static () => Battle.is_play, "It never begins.");
        Pass(1);
        Assert.True(BackKey.Press());
        // A minimised window doesn't ask a second time.
        MinimiseWindow();
        Battle.mgrUI.popup.ClickOK();
        Assert.False(Battle.mgrUI.popup.IsOpen);
        Until(() => isOver, "It never ends.", 60);
        AssertNotOfferedAgain();
    }

    static void AssertNotOfferedAgain() => Assert.Equal(-1, Preferences.GetInt("FIRST_TUTORIAL_KEY"));

    static void MinimiseWindow()
    {
        App.TellPaused(true);
        App.TellPaused(false);
    }

    [Fact]
    public void The_first_flight_can_be_left_before_its_first_frame()
    {
        ShortenFlight(OneEnemy, $"CutScenePlay,{LastFilm},,{FilmComesAfter}");
        App.TellPaused(true);
        OpenFirstFlight();
        LeaveFirstFlight();
    }

    /// <summary>The flight is left right before the last film, while that loads, and while it plays.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(7)]
    public void The_first_flight_can_be_left_at_any_second(double second)
    {
        ShortenFlight(OneEnemy, $"CutScenePlay,{LastFilm},,{FilmComesAfter}");
        OpenFirstFlight();
        Pass(second);
        LeaveFirstFlight();
    }

    void LeaveFirstFlight()
    {
        MinimiseWindow();
        Battle.mgrUI.popup.ClickOK();
        Until(() => isOver, "It never ends.");
    }

    [Fact]
    public void The_first_flight_can_be_skipped_in_a_lesson()
    {
        SkipWhen(static () => LessonButton.IsShown);
        Assert.False(LessonButton.IsShown);
    }

    [Fact]
    public void The_first_flight_can_be_skipped_while_the_boss_falls() =>
        SkipWhen(static () => Battle.mgrIntro.endAni.IsPlayAni());

    [Fact]
    public void The_first_flight_can_be_skipped_before_the_last_film() => SkipWhen(static () => Battle.mgrWave.IsAtEnd);

    static ButtonObject LessonButton => Battle.mgrUI.m_UIInGameBattleTutorial!.m_Btn;

    /// <summary>Flies with the game's own script until a moment comes, and presses the button that skips the rest.</summary>
    void SkipWhen(Func<bool> isNow)
    {
        OpenFirstFlight();
        Battle.mgrUI.change.idx_auto = UIChange.FullAuto;
        // Long frames, because the boss comes late.
        for (int frames = 0; !isNow(); frames++)
        {
            Assert.InRange(frames, 0, 4000);
            if (LessonButton.IsShown)
                LessonButton.btn.Click.Emit();
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            World.Step(Time.LongestFrame);
        }
        Battle.mgrIntro.m_SkipBtn.btn.Click.Emit();
        Battle.mgrUI.popup.ClickOK();
        Until(() => isOver, "It never ends.", 10);
    }
}
