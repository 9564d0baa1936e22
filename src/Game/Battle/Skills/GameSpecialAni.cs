using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The show of a special skill: the lead ship before its own cameras, while the battle all but stands still.</summary>
public sealed class GameSpecialAni : GameEndAni
{
    public VantorDarkCam? darkcam;

    /// <summary>How fast the battle goes on meanwhile.</summary>
    [Fresh]
    public float ActiveSkillSpeed;

    public override void Init()
    {
        base.Init();
        float percent = PLAY_DATA.ins.dataSystem.GetValue("ActiveSkillGameSpeed", 0);
        ActiveSkillSpeed = percent > 0 ? percent * 0.01f : Slowest;
    }

    public override void SetEventPlayString(string value, int idx)
    {
        if (players[idx].OrNull()?.shipModel.OrNull() is not { } model || !model.CheckAniBody(value))
            return;
        model.aniBody!.Speed = 1 / ActiveSkillSpeed;
        model.PlayBody(value);
    }

    /// <summary>Begins it. Answers its length in seconds of the slowed game.</summary>
    public float PlayAnimation()
    {
        var (ship, model) = (Lead, Lead.shipModel!);
        (shown, backPos) = (ship, model.tran.LocalPosition);
        var drawn = model.tran.Scale;
        players[0] = ship;
        strPlayAni = dicAniTime.ContainsKey(model.str_name) ? model.str_name : "BASE";
        model.tran.SetParent(tranShips[0], keepPlace: false);
        model.tran.ResetPose();
        HideUI();
        SetFieldActive(false);
        if (darkcam != null)
            darkcam.Enabled = true;
        SetShow();
        ani.Speed = 1 / ActiveSkillSpeed;
        ani.Play(strPlayAni);
        float seconds = GetAniTime() * ActiveSkillSpeed;
        // It comes near as it is, and goes back as large as battles draw it.
        Tween.Cancel(tranShips[0]);
        tranShips[0].LocalScale = Vector3.One;
        Tween.Scale(tranShips[0], drawn, seconds * (1 - Near), Ease.InOutCubic, seconds * Near);
        CancelCall(EndAnimaion);
        After(seconds, EndAnimaion);
        return seconds;
    }

    public void EndAnimaion()
    {
        if (!obj.IsActive)
            return;
        CancelCall(EndAnimaion);
        // The lead may have changed meanwhile: this is the ship that was taken.
        if (shown.OrNull()?.shipModel.OrNull() is { } model)
        {
            if (model.aniBody != null)
                model.aniBody.Speed = 1;
            model.tran.SetParent(shown!.tranAni, keepPlace: false);
            model.tran.ResetPose();
            model.tran.LocalPosition = backPos;
        }
        shown = null;
        if (darkcam != null)
            darkcam.Enabled = false;
        Battle.mgrCam.camStage.Enabled = Battle.mgrCam.camStageBg.Enabled = true;
        ReturnUI();
        SetFieldActive(true);
        ani.Stop();
        obj.SetActive(false);
    }

    /// <summary>Takes the display of the fight away.</summary>
    public void HideUI()
    {
        var hud = Battle.mgrUI;
        isDisplayAway = true;
        is_back_aim = hud.aim.obj.IsActive;
        hud.aim.obj.SetActive(false);
        SetFiguresActive(false);
        hud.uiDangerAlarm.objUI.SetActive(false);
        hud.listHp.HideAll();
        SetAiming(false);
    }

    public void ReturnUI()
    {
        if (!isDisplayAway)
            return;
        isDisplayAway = false;
        var hud = Battle.mgrUI;
        hud.uiDangerAlarm.objUI.SetActive(true);
        hud.listHp.ReturnAll();
        SetFiguresActive(true);
        SetAiming(true);
        hud.aim.obj.SetActive(is_back_aim);
    }

    /// <summary>The share of a show in which the eye is near the ship.</summary>
    const float Near = 0.7f;

    // Without a speed in the table.
    const float Slowest = 0.001f;

    Player? shown;
    Vector3 backPos;
    bool isDisplayAway;
    bool is_back_aim;

    static void SetFieldActive(bool isActive)
    {
        Battle.mgrStage.tranBullet.SetActive(isActive);
        Battle.mgrStage.tranObjects.SetActive(isActive);
    }

    /// <summary>What hangs on the ships, which are elsewhere meanwhile.</summary>
    static void SetFiguresActive(bool isActive)
    {
        var hud = Battle.mgrUI;
        foreach (
            var it in (ReadOnlySpan<Node>)
                [hud.damageManger.Node, hud.buffFontManager.Node, hud.status.m_HpShildGroup.Node]
        )
            it.SetActive(isActive);
    }

    static void SetAiming(bool isOn)
    {
        var hud = Battle.mgrUI;
        hud.aim.is_do = isOn;
        foreach (var it in hud.uiAimArea.aimSquard)
            it.is_do = isOn;
    }
}
