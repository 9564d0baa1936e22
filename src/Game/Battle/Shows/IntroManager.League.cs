using Vimra.Engine;

namespace Vimra.Game;

// A run in the league: one stage follows the other in the same battle.
public sealed partial class IntroManager
{
    /// <summary>The height at which the frame closes around the ships, which fly below the middle.</summary>
    const float SquadPlace = -260;

    /// <summary>Ends a cleared stage, and goes on to the next one.</summary>
    public void ChalingeNextStage()
    {
        introType = INTROY_TYPE.OUTRO_SUCCESS;
        m_IsChallengeNextStageChagne = true;
        Battle.mgrUI.skillMSG.Cancel();
        FinishBase(isChange: true);
        SetEndDefaultState();
        Battle.mgrUI.status.Hide();
        After(Battle.mgrBoss.emgBoss != null ? 0 : EndPoseTime, ShowChallengeChangeEndAni);
    }

    /// <summary>Closes the frame, and asks the server for the next stage.</summary>
    public void SetChallengeStageLoaing()
    {
        if (PLAY_DATA.ins.PLAY_RETRAY_STAGE == -1)
            Battle.mgrUI.m_UIChallengeNextStage.OrNull()?.Show();
        Battle.is_play = false;
        CancelFrame();
        objPlane.LocalPosition = new(0, SquadPlace, 0);
        CloseFrame(CloseTime);
        obj.SetActive(true);
        objPlane.SetActive(true);
        SoundManager.Instance.AllSoundFadeOut(CloseTime);
        // A little later than the frame has closed.
        After(CloseTime + 0.1f, SendNextStage);
    }

    /// <summary>Tells the server how far the run has come. Its answer brings the next stage.</summary>
    public void SendNextStage()
    {
        Battle.is_play = false;
        endAni.Init();
        Battle.mgrUI.HideInit();
        Battle.m_PlayerSpecialSkill.ResetCoolTime();
        // This is also needed for a run that is flown once more: without an answer nothing would follow.
        if (PLAY_DATA.ins.IsServed)
            NetworkManager.ins.SendChallgengUpdate();
        else
            // Nobody could name the next stage.
            ChallengeStageEnd(isEnd: false);
    }

    /// <summary>Opens the frame over the next stage.</summary>
    public void BlackOpenStage()
    {
        introType = INTROY_TYPE.INTRO;
        CancelFrame();
        OpenFrame(1);
        SetCameraDefault();
        Battle.mgrWave.start_time = -1;
        Battle.mgrEnemy.is_enemy_in_screen = false;
        SoundManager.Instance.AllSoundFadeIn(1);
        PlaceLead();
        IntroSquad();
        is_intro = true;
        After(1, ShowChangeChallengeStage);
    }

    /// <summary>Begins the next stage: with its briefing if the option for that is on, else after a moment.</summary>
    public void ChallengeNextStageStart()
    {
        m_IsChallengeNextStageChagne = false;
        obj.SetActive(false);
        objPlane.SetActive(false);
        objPlane.LocalPosition = default;
        Battle.is_play = false;
        bool hasBriefing =
            PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_CHALLENGE_BRIEFING_SHOW)
            && Battle.mgrUI.status.statusModeFront.SetMode(isStart: false);
        SetBoosters(1);
        ShowField();
        float seconds = Battle.mgrCam.SetNormalCamera(0);
        if (!hasBriefing)
            After(seconds + 1, DelayDontShowBriefingChallengePlay);
        Battle.mgrCam.objCamStageLook.SetActive(true);
        Battle.StartPlay();
    }

    /// <summary>Begins the fight of a stage without a briefing.</summary>
    public void DelayDontShowBriefingChallengePlay()
    {
        BeginPlay();
        is_intro = false;
    }

    /// <summary>Ends the run, because a stage has failed or the player gives up.</summary>
    /// <param name="isEnd">Makes no difference.</param>
    public void ChallengeStageEnd(bool isEnd)
    {
        Battle.is_play = false;
        // Each run ends with the show of a success, although its last stage is lost.
        introType = INTROY_TYPE.OUTRO_SUCCESS;
        // The run may end where the next stage should have come.
        Battle.mgrUI.m_UIChallengeNextStage.OrNull()?.Hide();
        SoundManager.Instance.AllSoundFadeIn(1);
        SoundManager.Instance.CrossToStageEnd(1);
        Battle.mgrUI.skillMSG.Cancel();
        FinishBase(isChange: false);
        SetEndDefaultState();
        After(EndPoseTime, ShowEndAniFail);
        Battle.mgrUI.status.Hide();
        After(endAni.GetAniTime(valueSuccess: true) + EndPoseTime, ShowChallengeEndAni);
        Battle.mgrUI.uiresult.ShowChallengeEnd();
    }

    void ShowChallengeChangeEndAni()
    {
        introType = INTROY_TYPE.NONE;
        SetChallengeStageLoaing();
    }

    // Nothing is created here: the enemies that wait from the beginning have been there since the stage was set up.
    void ShowChangeChallengeStage() => ChallengeNextStageStart();

    /// <summary>Hides the frame, and tells the server that the run is over.</summary>
    void ShowChallengeEndAni()
    {
        objPlane.SetActive(false);
        obj.SetActive(false);
        Battle.mgrUI.uiresult.ReportEnd(isWon: false);
    }
}
