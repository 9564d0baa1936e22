using Vimra.Engine;

namespace Vimra.Game;

// Skipping: what the player can leave out, and when.
public sealed partial class IntroManager
{
    /// <summary>Skips the intro, the film or the outro that plays.</summary>
    public void ClickSkip()
    {
        PLAY_DATA.ins.IS_CODE_WING = true;
        if (m_IsCutSceneCancel || m_IsLock || Battle.mgrUI.status.epicEvent.CheckEnd())
            return;
        if (introType is INTROY_TYPE.CUTSCENE_INTRO or INTROY_TYPE.CUTSCENE)
        {
            m_IsCutSceneCancel = true;
            m_SkipBtn.SetActive(false);
            CutSceneManager.Instance.CancelCutScene();
            return;
        }
        // The frame also covers other things, which can't be skipped.
        bool isIntro = is_intro && introType == INTROY_TYPE.INTRO;
        if (m_IsChallengeNextStageChagne || !isIntro && !IsOutro)
            return;
        m_SkipBtn.SetActive(false);
        m_IsCutSceneCancel = true;
        PLAY_DATA.ins.SetTimeScaleOne();
        CancelSteps();
        if (isIntro)
            SkipIntro();
        else
            SkipOutroReuslt();
    }

    /// <summary>Handles a press beside the button. In a film it only brings the button up.</summary>
    public void BgSkipClick()
    {
        if (m_FirstTutorialSkip)
            return;
        if (!CutSceneManager.Instance.m_IsCutSnenePlay)
        {
            ClickSkip();
            return;
        }
        // The film at the end of an epic battle can't be skipped.
        if (m_SkipBtn.Node.IsActive || m_IsCutSceneCancel || Battle.mgrUI.status.epicEvent.CheckEnd())
            return;
        m_SkipBtn.SetActive(true);
        RestartCall(2, SkipBtnHide);
    }

    public void SkipBtnHide() => m_SkipBtn.SetActive(false);

    /// <summary>Offers to leave the first flight, while the rest of the screen steers.</summary>
    public void EnableTutorialSkipBtn()
    {
        m_SkipBtn.SetActive(true);
        obj.SetActive(true);
        btnSkipBg.SetActive(false);
    }

    /// <summary>Asks whether to leave the first flight. A film is skipped without a question.</summary>
    public void OnClickTutorialSkip()
    {
        if (CutSceneManager.Instance.m_IsCutSnenePlay)
        {
            ClickSkip();
            return;
        }
        AskTutorialSkip();
    }

    public void AskTutorialSkip()
    {
        Battle.mgrUI.popup.ShowSkip(Text.Strings(SkipFlight), TutorialSkip, TutorialSkipCencel, Skip, FlyOn);
        // Without a text there is no question, and time would never go on.
        if (Battle.mgrUI.popup.IsOpen)
            Time.Scale = 0;
    }

    /// <summary>Leaves the first flight: ends all that goes on in it, and plays its last film.</summary>
    public void TutorialSkip()
    {
        TutorialSkipCencel();
        m_FirstTutorialSkip = true;
        m_SkipBtn.SetActive(false);
        obj.SetActive(false);
        btnSkipBg.SetActive(true);
        Battle.mgrUI.TutorialSkipFrontCanvasHide();
        Battle.mgrUI.m_TutorialMoveGuide.OrNull()?.SetActive(false);
        if (Battle.mgrTime.m_BaseTime.m_TimeScale)
            Battle.mgrTime.m_BaseTime.EndTimeScale();
        Battle.mgrUI.uiShortDialogue.AllSpeechHide();
        Battle.mgrUI.m_UIInGameBattleTutorial.OrNull()?.Hide();
        Battle.mgrEnemy.Reset();
        var mode = Battle.mgrUI.status.statusMode;
        if (mode.obj.IsShown && PLAY_DATA.ins.COMMON_STAGE_DATA is { } stage)
        {
            mode.StarShipPoint = stage.Mode_Value;
            mode.UpdatePrint();
        }
        endAni.m_EndSpeechId = 0;
        endAni.EndBossEnemy();
        Battle.is_play = false;
        Battle.is_Pause = true;
        Battle.mgrWave.next_start = 0;
        if (!CutSceneManager.Instance.m_IsCutSnenePlay)
            SoundManager.Instance.PlayIntroSound();
        GoToLastScene();
        Battle.mgrWave.wave_start_time = Battle.mgrTime.GetTime();
        Battle.mgrUI.wingmanEngage.EngageClearAll();
        Battle.mgrUI.HideUI();
    }

    /// <summary>Flies on, after the question whether to leave.</summary>
    public void TutorialSkipCencel() => PLAY_DATA.ins.SetTimeScaleOne();

    /// <summary>Opens the result now.</summary>
    public void SkipOutroReuslt()
    {
        CancelCall(showResult);
        if (IsPending(showEnd))
            ShowSuccessTitle();
        ShowResult();
    }

    /// <summary>See <see cref="SkipOutroReuslt"/>, under the name that buttons call.</summary>
    public void ClickSkipOutro() => SkipOutroReuslt();

    /// <summary>Folds the wings of the lead at once.</summary>
    public void SkipOut()
    {
        CancelCall(AniWingClose);
        AniWingClose();
    }

    // Texts by their numbers.
    const string SkipFlight = "60001";
    const string Skip = "60002";
    const string FlyOn = "60003";

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Cancels all that intro or outro had still planned.</summary>
    void CancelSteps()
    {
        CancelCall(EndPoingpong);
        CancelCall(AniWingOpen);
        CancelCall(finishIntro);
        CancelCall(StartGame);
        CancelCall(Intro);
        CancelCall(EndOutro);
        CancelCall(HideOutro);
        CancelCall(BoosterOn);
        leaving.Stop();
        CancelFrame();
        Tween.Cancel(Battle.mgrCam.objCamStageLook);
        Tween.Cancel(Battle.mgrCam.objCamStage);
        SoundManager.Instance.StopFadeInOut();
    }

    /// <summary>Brings ships and cameras to where the intro would have left them, and begins.</summary>
    void SkipIntro()
    {
        AniWingOpen();
        SetCameraDefault();
        Battle.mgrCam.SetNormalCamera(0);
        EndPoingpong();
        introAni.OrNull()?.ResetCamera(vec_base_pos02, vec_base_rot);
        StartGame(isPlaneHide: true);
    }

    /// <summary>Goes to the end of the first flight. Only its last film is left.</summary>
    void GoToLastScene()
    {
        var films = CutSceneManager.Instance;
        // Its wave may run already, but only a film that has begun comes by itself.
        if (films.m_IsCutSnenePlay && films.m_Mode == CutSceneManager.CUTSCNEN_MODE.END)
            return;
        Battle.mgrWave.cur = WaveManager.BattleWaves - 1;
        if (Battle.mgrWave.TutorialEndCutSceneShow())
            films.CancelCutScene();
        else
            films.m_IsSkip = true;
    }
}
