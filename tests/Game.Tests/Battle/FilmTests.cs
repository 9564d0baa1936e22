using Vimra.Engine;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;

namespace Vimra.Game.Tests;

/// <summary>Films and changes of the place in the midst of a battle.</summary>
public sealed class FilmTests : BattleRig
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
        ExpectedErrors = name == "NoSuchScene" ? 1 : 0;
        Begin();
        Pass(1);
        string told = "";
        var films = CutSceneManager.Instance;
        films.listActPlay.Add(() => told += "plays ");
        films.listActEnd.Add(() => told += "ended");
        films.StartCutScene(name, CUTSCNEN_MODE.MIDDLE);
        Assert.False(Battle.is_play);
        if (skippedAfter > 0)
        {
            Step(skippedAfter);
            films.CancelCutScene();
        }
        Until(static () => Battle.is_play && !Battle.is_Pause, "The battle never goes on.", 30);
        Assert.Equal("plays ended", told);
        Assert.Equal((true, 1f), (Battle.mgrCam.camStage.Enabled, Battle.mgrTime.m_BaseTime.m_Scale));
        Until(static () => !Battle.mgrIntro.obj.IsActive, "The frame stays.", 3);
        Pass(0.5);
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
            var clip = stage.Clips.Clips.First(it => it.Name == stage.StateOf());
            Assert.True(stage.Get<SoundAnimatorEvent>() is not null, $"{film.SceneName} can't play sounds.");
            Assert.Contains(clip.Events, static it => it.Method == nameof(SoundAnimatorEvent.SoundPlay2D));
            Assert.All(clip.Events, it => Assert.Contains(int.Parse(it.Argument!), sounds.Keys));
            CutSceneManager.Instance.CancelCutScene();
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
        CutSceneManager.Instance.CancelCutScene();
        Pass(2);
        Assert.Equal((IntroManager.INTROY_TYPE.OUTRO_SUCCESS, false), (Battle.mgrIntro.introType, Battle.is_play));
    }

    [Fact]
    public void A_film_that_still_loads_when_its_battle_is_left_never_plays()
    {
        Begin();
        Pass(1);
        CutSceneManager.Instance.listActPlay.Add(static () => Assert.Fail("It is played."));
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Step(20);
        Scenes.Open("ShowClips");
        Pass(5);
        Assert.Null(Scenes.FindAnywhere<CutSceneObject>());
        Begin();
        CutSceneManager.Instance.StartCutScene("CutSolaceBridge", CUTSCNEN_MODE.MIDDLE);
        Until(static () => Scenes.FindAnywhere<CutSceneObject>() is not null, "The next one doesn't come.", 10);
        Pass(1);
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
        Script($"CutScenePlay,{film},,0", OneEnemy);
        Open();
        Assert.True(CutSceneManager.Instance.m_IsCutSnenePlay);
        if (skippedAfter > 0)
        {
            Step(skippedAfter);
            Battle.mgrIntro.ClickSkip();
        }
        Until(static () => Battle.is_play && !Battle.is_Pause && !Battle.mgrIntro.is_intro, "The fight never begins.");
        Until(static () => Battle.mgrEnemy.list.Exists(static it => it.IsShown), "Nobody comes.");
        Until(static () => !Battle.mgrIntro.obj.IsActive, "The frame stays.", 3);
    }
}
