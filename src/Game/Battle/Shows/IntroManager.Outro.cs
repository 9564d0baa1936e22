using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The end of a stage.
public sealed partial class IntroManager
{
    /// <summary>The seconds before the end is played.</summary>
    public const float EndPoseTime = 0.5f;

    /// <summary>Shows the end of a won stage, and the result after it. A league run goes on with its next stage.</summary>
    /// <param name="mission">The mission that has cleared the stage; null for none.</param>
    public void StartOutroSuccess(STAGE_CLEAR_MISSION_DATA? mission)
    {
        if (introType == INTROY_TYPE.OUTRO_FAIL)
            return;
        HideDangers();
        if (BattleRules.Now.IsRun)
        {
            Battle.mgrUI.status.distancePoint.Init();
            ChalingeNextStage();
            return;
        }
        introType = INTROY_TYPE.OUTRO_SUCCESS;
        FinishBase(isChange: false);
        PlaySuccessResult(mission);
    }

    /// <summary>Shows the end of a lost stage, and the result after it. A league run ends with that.</summary>
    /// <param name="isDestroy">Whether the ship was shot down.</param>
    public void StartOutroFail(bool isDestroy)
    {
        Battle.mgrUI.status.SetStageClearTime(isClearTime: false);
        if (introType == INTROY_TYPE.OUTRO_SUCCESS)
            return;
        HideDangers();
        if (BattleRules.Now.IsRun)
        {
            Battle.mgrUI.status.distancePoint.Init();
            ChallengeStageEnd(isEnd: false);
            return;
        }
        Battle.is_play = false;
        introType = INTROY_TYPE.OUTRO_FAIL;
        FinishBase(isChange: false);
        if (Battle.mgrEpic.IS_EPIC && !Battle.mgrUI.status.epicEvent.CheckEnd())
            LetLeadDrift();
        SetEndDefaultState();
        After(EndPoseTime, ShowEndAniFail);
        Battle.mgrUI.status.Hide();
        float seconds = endAni.GetAniTime(valueSuccess: false);
        CancelCall(EndMotionBlur);
        if (seconds > 0)
            After(seconds + EndPoseTime, EndMotionBlur);
        After(EndPoseTime, ShowResultFail);
        if (isDestroy)
            Battle.mgrEffect.ShowEffectBundle(Utility.GetEffectName(Player.LostEffect), Lead.tran.Position, null, null);
        PlayEndMusic(PLAY_DATA.ins.DATA_STAGE?.DefeatSoundID ?? 0);
    }

    /// <summary>Clears away what belongs to the fight.</summary>
    /// <param name="isChange">Whether another stage follows.</param>
    public void FinishBase(bool isChange)
    {
        endAni.BreakOff();
        Battle.mgrBoss.stage.OrNull()?.BreakOff();
        Battle.mgrStage.bgSpace.OrNull()?.BreakOff();
        obj.SetActive(true);
        Battle.mgrCon.SetActiveBtn(isChange);
        HideDisplay();
        Lead.HideArcwingFXFresnel();
        if (isChange)
            Battle.mgrStage.ResetClearObject();
        else
            Battle.mgrEffect.AllHideEffect();
        Battle.mgrCam.DisableCamShake();
        Battle.mgrObject.SetAllObjectHide();
        Battle.mgrUI.m_UIMissionTargets.OrNull()?.AllObjectHide();
        Battle.mgrLand.Reset();
        Battle.mgrStage.obj_move_speed.OrNull()?.SetActive(false);
        Battle.mgrCam.SetNormalCamera(CameraManager.SecondsOfView);
        Lead.HideSkillFunction(isChange);
        Tween.Rotate(Lead.tranBody, Vector3.Zero, 1);
        Battle.mgrEnemy.SetResult();
        if (!isChange)
            Battle.mgrBullet.SetResult();
    }

    /// <summary>Moves the ship and the cameras to where the end is played.</summary>
    public void SetEndDefaultState()
    {
        if (PLAY_DATA.ins.PLAY_RETRAY_STAGE == -1)
            Tween.Move(Lead.tran, LeadPlace, EndPoseTime, Ease.InOutQuart);
        Tween.Move(Battle.mgrCam.objCamStageLook, vec_base_pos02, EndPoseTime, Ease.InOutQuart);
        Tween.Rotate(Battle.mgrCam.objCamStageLook, vec_base_rot, EndPoseTime, Ease.InOutQuart);
        Tween.Move(Battle.mgrCam.objCamStage, vec_base_pos01, EndPoseTime, Ease.InOutQuart);
    }

    /// <summary>Shows the word of success over the end of the battle.</summary>
    [ClipEvent]
    public void ShowSuccessTitle()
    {
        var result = Battle.mgrUI.uiresult;
        result.ShowInitObject();
        result.SetSuccessText();
        result.SetTitleText();
        result.objBlure.SetActive(false);
        result.objResult.SetActive(true);
        result.objVictory.SetActive(true);
        result.objSuccess.SetActive(true);
        result.animSuccess.Play(MessageClips.BarOpens);
        SoundManager.Instance.UIPlaySound(VictorySound);
    }

    /// <summary>Opens the result, unless a boss still has its own end to play.</summary>
    public void ShowResult()
    {
        if (introType != INTROY_TYPE.OUTRO_SUCCESS || Battle.mgrBoss.emgBoss == null)
            Battle.mgrUI.uiresult.Show(introType == INTROY_TYPE.OUTRO_SUCCESS);
    }

    /// <summary>Seconds for which the word of success is seen alone.</summary>
    const float TitleTime = 0.9f;
    const int VictorySound = 90039;
    const int DefeatSound = 90040;

    static readonly Action<IntroManager> showEnd = static it => it.ShowEndAniSuccess();
    static readonly Action<IntroManager> showResult = static it => it.ShowResult();

    /// <summary>Stops the flight of an epic stage, and lets the lead reel.</summary>
    static void LetLeadDrift()
    {
        Tween.Z(Battle.mgrBoss.stage.tranGround, 0, 10);
        Lead.aniFighter.Speed = 1;
        Lead.aniFighter.Play(Player.Groggy);
    }

    /// <summary>Ends the warnings and effects at the edge of the picture.</summary>
    static void HideDangers()
    {
        Lead.DisableHpWarning();
        Battle.mgrUI.m_X1PanelEffect.OrNull()?.HideEffect();
        Battle.mgrUI.status.HidePenalty();
    }

    static void HideDisplay()
    {
        var ui = Battle.mgrUI;
        ui.status.ani.Set("Auto", false);
        ui.status.epicEvent.Hide();
        ui.wingmanEngage.GameEnd();
        ui.panelEffect.Init();
        ui.aim.SetActive(false);
        ui.change.Hide();
        ui.change.HideChangeBtn(isShow: false);
        ui.m_UISummonInfo.Hide();
        ui.uiBoss.ActiveHP(false);
    }

    /// <summary>Loads the music of bosses, of both ends and of the results, while the flight begins.</summary>
    static void PreloadMusic()
    {
        BGMPlayer.Preload(Battle.mgrStage.BossMusic);
        BGMPlayer.Preload(SoundManager.StageEndMusic);
        if (PLAY_DATA.ins.DATA_STAGE is { } stage)
            BGMPlayer.Preload($"{stage.VictorySoundID}_{stage.DefeatSoundID}");
    }

    static void PlayEndMusic(int sound)
    {
        if (PLAY_DATA.ins.dataSound.m_Dic.ContainsKey(sound))
            SoundManager.Instance.BGMPlayerChangeFadeInOutStageEnd(Utility.Interned($"{sound}"), 0, 1);
    }

    /// <summary>
    /// Plays one of three ends: on a road the word of success alone, in some stages a departure in front of the battle's own
    /// camera, elsewhere a show on the stage of <see cref="endAni"/>.
    /// </summary>
    void PlaySuccessResult(STAGE_CLEAR_MISSION_DATA? mission)
    {
        m_MissionData = mission;
        PlayEndMusic(PLAY_DATA.ins.DATA_STAGE?.VictorySoundID ?? 0);
        SetLeadHeard(this);
        SetLeadHeard(endAni);
        SetEndDefaultState();
        Battle.mgrUI.status.Hide();
        if (Battle.mgrStage.PlaceWithRoad is not null)
        {
            // The road ends here. There is nothing to show but the word of success.
            After(TitleTime, this, showResult);
            ShowSuccessTitle();
            return;
        }
        if (GameEndAni.StageEnding is { V_SceneName: var way } && leaving.Has(way))
        {
            leaving.Play(way);
            After(leaving.LengthOf(way), this, showResult);
            return;
        }
        After(Battle.mgrBoss.emgBoss != null ? 0 : EndPoseTime, this, showEnd);
        After(endAni.GetAniTime(valueSuccess: true), this, showResult);
    }

    /// <summary>Gives a show the sounds with which the lead's kind flies off and lands.</summary>
    static void SetLeadHeard(Component show) => show.Get<SoundAnimatorEvent>()?.m_IntorShipModel = Lead.data_ship.model;

    void ShowEndAniSuccess()
    {
        // The ship that was to be reached would stand in the way of the picture.
        if (m_MissionData is { Type: STAGE_CLEAR_MISSION_DATA_LIST.ClearType.GOAL_DISTANCE } goal)
            Battle.mgrEnemy.GetActiveEnemy(Utility.ToId(goal.Value)).OrNull()?.Hide(valueCheck: true);
        ShowEndAni(is_success: true);
        // Whoever has skipped the end has read the word already.
        if (!Battle.mgrUI.uiresult.is_show)
            ShowSuccessTitle();
    }

    /// <summary>Plays the end of a lost stage. Epic stages whose task goes on have none: the lead only drifts.</summary>
    void ShowEndAniFail()
    {
        if (!Battle.mgrEpic.IS_EPIC || Battle.mgrUI.status.epicEvent.CheckEnd())
            ShowEndAni(BattleRules.Now.IsRun);
    }

    /// <summary>Puts the ships into their places, and plays the end that was chosen.</summary>
    void ShowEndAni(bool is_success)
    {
        Time.Scale = 1;
        PlaceForEnd(Lead, 0);
        if (Battle.playerFriend.OrNull() is { data.hp: > 0 } friend)
        {
            CallToEnd(friend);
            PlaceForEnd(friend, GameEndAni.FriendPlace);
        }
        int slot = 1;
        foreach (var ship in OtherLeads())
        {
            CallToEnd(ship);
            PlaceForEnd(ship, slot++);
        }
        Battle.mgrStage.bgSpace.OrNull()?.ClearWay();
        endAni.Show(is_success);
    }

    /// <summary>The leads of the squad that still fly, without the one who leads now.</summary>
    static IEnumerable<Player> OtherLeads()
    {
        for (int i = 0; i < Battle.list_player.Length; i++)
            if (Battle.list_player[i].OrNull() is { data.hp: > 0 } ship && ship != Lead)
                if (i < Battle.mgrUI.btnChange.Length && Battle.mgrUI.btnChange[i].obj.IsActive)
                    yield return ship;
    }

    /// <summary>Makes a ship fit to be seen, wherever it was.</summary>
    static void CallToEnd(Player ship)
    {
        ship.EndOuttro();
        ship.ClearBuff();
        ship.obj.SetActive(true);
        ship.RefreshAutoY();
        ship.tranAct.LocalPosition = Vector3.Zero;
    }

    /// <param name="slot">The index of the place in <see cref="GameEndAni.tranShips"/>.</param>
    void PlaceForEnd(Player ship, int slot)
    {
        endAni.players[slot] = ship;
        ship.tran.SetParent(endAni.tranShips[slot]);
        Tween.Cancel(ship.obj);
        Tween.Cancel(ship.objAct);
        ship.aniFighter.Enabled = false;
        ship.tranAni.ResetPose();
        ship.shipModel.OrNull()?.aniBody.OrNull()?.Stop();
        ship.tran.ResetPose();
        ship.SetShowSize(1);
    }

    /// <summary>Opens the result of a defeat, while the end still plays behind it.</summary>
    void ShowResultFail()
    {
        objPlane.SetActive(false);
        obj.SetActive(false);
        SoundManager.Instance.UIPlaySound(DefeatSound);
        Battle.mgrUI.uiresult.Show(false);
    }

    /// <summary>Lays the last picture behind the result, because the end has been seen.</summary>
    void EndMotionBlur() => Battle.mgrUI.uiresult.SetBlurBackground();
}
