using Vimra.Engine;
using PLAYMODE = Vimra.Game.PLAY_DATA.PLAYMODE;

namespace Vimra.Game.Tests;

/// <summary>The flight with which new players begin.</summary>
public sealed class TutorialFlightTests : BattleRig
{
    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(98, false)]
    public void The_first_flight_ends_with_its_film_or_without_it(int film, bool isSkipped)
    {
        ExpectedErrors = film == 98 ? 1 : 0;
        Tables["CutSceneData"] += "\n98,Missing,NoSuchScene";
        PLAY_DATA.ins.dataCutScene.Reload();
        Script(OneEnemy, $"CutScenePlay,{film},,0");
        Tables["Wave_Tutorial"] = Tables["Wave_Story"];
        PLAY_DATA.ins.Begin(new Flight { Mode = PLAYMODE.FIRST_TUTORIAL });
        bool isOver = false;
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
            Battle.mgrUI.popup.ClickOK();
            Assert.False(Battle.mgrUI.popup.IsOpen);
        }
        else
            Battle.mgrUI.change.idx_auto = 2;
        Until(() => isOver, "It never ends.", 60);
        Assert.Equal(-1, Preferences.GetInt("FIRST_TUTORIAL_KEY"));
    }

    /// <summary>The flight is left before its first frame, right before the last film, and while that loads and plays.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(7)]
    public void The_first_flight_can_be_left_at_any_second(double second)
    {
        Script(OneEnemy, "CutScenePlay,1,,2500");
        Tables["Wave_Tutorial"] = Tables["Wave_Story"];
        PLAY_DATA.ins.Begin(new Flight { Mode = PLAYMODE.FIRST_TUTORIAL });
        bool isOver = false;
        CutSceneManager.Instance.m_TutorialCallBack = () => isOver = true;
        App.TellPaused(second == 0);
        Open();
        Pass(second);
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
            Assert.InRange(frames, 0, 4000);
            if (lesson.IsShown)
                lesson.btn.Click.Emit();
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            World.Step(Time.LongestFrame);
        }
        Battle.mgrIntro.m_SkipBtn.btn.Click.Emit();
        ui.popup.ClickOK();
        Until(() => isOver, "It never ends.", 10);

        bool IsNow() =>
            when switch
            {
                "in a lesson" => lesson.IsShown,
                "while the boss falls" => Battle.mgrIntro.endAni.IsPlayAni(),
                _ => Battle.mgrWave.IsAtEnd,
            };
    }
}
