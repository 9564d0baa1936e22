using Vimra.Engine;

namespace Vimra.Game;

// The frame before and after films, as CutSceneManager asks for it.
public sealed partial class IntroManager
{
    /// <summary>Opens a stage with a film.</summary>
    public void StartCutSceneIntro()
    {
        introType = INTROY_TYPE.CUTSCENE_INTRO;
        m_IsCutSceneCancel = true;
        Battle.mgrCam.objCamStageLook.SetActive(true);
        Battle.mgrStage.obj_move_speed.OrNull()?.SetActive(false);
        Lead.SetAim();
        CoverBattle();
        introAni.OrNull()?.obj.SetActive(false);
        SoundManager.Instance.AllSoundFadeIn(1);
        PlaceLead();
    }

    /// <summary>Closes the frame over the battle, because a film is coming.</summary>
    public void StartCutScene()
    {
        introType = INTROY_TYPE.CUTSCENE;
        m_IsCutSceneCancel = true;
        Battle.mgrUI.CutSceneHide();
        Lead.DisableHpWarning();
        Battle.is_play = false;
        btnSkipBg.SetActive(true);
        BlackOutClose(CloseTime);
    }

    /// <summary>Opens the frame over the film.</summary>
    public void CutSceneLoadEnd()
    {
        BlackOutOpen(OpenTime, isShowSkipBtn: false);
        m_IsCutSceneCancel = false;
    }

    /// <summary>Lets the player skip again, because the film doesn't come.</summary>
    public void CutSceneMissing()
    {
        m_IsCutSceneCancel = false;
        ForgetOpening();
    }

    /// <summary>Opens the frame when a film has gone. For scenes that end a film themselves.</summary>
    public void CutSceneUnLoadEnd()
    {
        objPlane.SetActive(true);
        BlackOutOpen(1, isShowSkipBtn: false);
        After(1.1f, this, finishIntro);
    }

    /// <summary>Closes the frame over the film that has opened the stage.</summary>
    public void HideCutSceneIntroEnd(float time)
    {
        introType = INTROY_TYPE.NONE;
        BlackOutClose(time);
    }

    /// <summary>Opens the frame over the battle, after the film that has opened the stage.</summary>
    /// <param name="is_start_now">Whether play begins behind the frame; otherwise when it has opened.</param>
    public void ShowCutSceneIntroEnd(float time, bool is_start_now)
    {
        objPlane.SetActive(true);
        m_SkipBtn.SetActive(false);
        BlackOutOpen(time, BattleRules.Now.CanBeSkipped);
        After(time - AlmostOpen, this, finishIntro);
        if (m_IsChallengeNextStageChagne)
        {
            SetCameraDefault();
            Battle.mgrWave.start_time = -1;
            IntroSquad();
        }
        if (is_start_now)
        {
            AniWingOpen();
            if (m_IsChallengeNextStageChagne)
                ChallengeNextStageStart();
            else
                StartGame(isPlaneHide: false);
            After(time - AlmostOpen, this, finishIntroObj);
            return;
        }
        if (HasWings)
            After(time, AniWingOpen);
        After(time, m_IsChallengeNextStageChagne ? ChallengeNextStageStart : StartGame);
        After(time, EndPoingpong);
    }

    /// <summary>Closes the frame over a film in the middle or at the end of the battle.</summary>
    public void HideCutSceneEnd()
    {
        is_HideEndCutScene = true;
        Battle.is_play = false;
        ForgetOpening();
        BlackOutClose(CloseTime);
    }

    /// <summary>Opens the frame over the battle, after a film in its middle or at its end.</summary>
    public void ShowCutSceneEnd()
    {
        Battle.is_play = !IsOutro;
        m_SkipBtn.SetActive(false);
        if (!IsOutro)
            Battle.mgrUI.CutSceneShow();
        BlackOutOpen(OpenTime, BattleRules.Now.CanBeSkipped);
        ForgetOpening();
        After(OpenTime - AlmostOpen, this, endMapChange);
    }

    /// <summary>Ends the show that is being directed. If the battle has been decided meanwhile, that stays so.</summary>
    void ForgetOpening()
    {
        if (!IsOutro)
            introType = INTROY_TYPE.NONE;
    }
}
