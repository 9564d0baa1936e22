using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The show of a special skill: the lead before cameras of its own, while the battle almost stands still.</summary>
public sealed class GameSpecialAni : GameEndAni
{
    /// <summary>Darkens the background; null if the show doesn't do that.</summary>
    public VantorDarkCam? darkcam;

    /// <summary>The speed of the battle during the show; 1 is the usual one.</summary>
    [NotCopied]
    public float ActiveSkillSpeed;

    public override void Init()
    {
        base.Init();
        float percent = PLAY_DATA.ins.dataSystem.GetValue("ActiveSkillGameSpeed", 0);
        ActiveSkillSpeed = percent > 0 ? percent * 0.01f : Slowest;
        // The stage camera sees only the ship, so that the ship stands before all else and keeps its light.
        camBg.Mask = ~(1 << Apart | 1 << Unseen);
        camStage.Mask = 1 << Apart;
        if (darkcam != null)
            darkcam.Enabled = false;
    }

    public override void SetEventPlayString(string value, int idx)
    {
        if (players[idx].OrNull()?.shipModel.OrNull() is not { } model || !model.CheckAniBody(value))
            return;
        model.aniBody!.Speed = 1 / ActiveSkillSpeed;
        model.PlayBody(value);
    }

    /// <summary>Starts the show. Returns its length in seconds of the slowed battle.</summary>
    public float PlayAnimation()
    {
        var ship = Lead;
        var model = ship.shipModel!;
        shown = ship;
        backPos = model.tran.LocalPosition;
        var drawn = model.tran.Scale;
        players[0] = ship;
        strPlayAni = dicAniTime.ContainsKey(model.str_name) ? model.str_name : "BASE";
        model.tran.SetParent(tranShips[0], keepPlace: false);
        model.tran.ResetPose();
        SetApart(model.tran, model.tran.Layer, Apart);
        HideUI();
        SetFieldActive(false);
        SetShow();
        ani.Speed = 1 / ActiveSkillSpeed;
        ani.Play(strPlayAni);
        float seconds = GetAniTime() * ActiveSkillSpeed;
        DimPlace(seconds);
        // The ship is shown in its own size, and returns to the one that battles draw it in.
        Tween.Cancel(tranShips[0]);
        tranShips[0].LocalScale = Vector3.One;
        Tween.Scale(tranShips[0], drawn, seconds * (1 - Near), Ease.InOutCubic, seconds * Near);
        RestartCall(seconds, EndAnimaion);
        return seconds;
    }

    /// <summary>Ends the show, also early if it is skipped, and puts everything back.</summary>
    public void EndAnimaion()
    {
        if (!obj.IsActive)
            return;
        CancelCall(EndAnimaion);
        // The lead may have changed meanwhile, so this uses the ship that was taken.
        if (shown.OrNull()?.shipModel.OrNull() is { } model)
        {
            if (model.aniBody != null)
                model.aniBody.Speed = 1;
            model.tran.SetParent(shown!.tranAni, keepPlace: false);
            model.tran.ResetPose();
            model.tran.LocalPosition = backPos;
            // If the show is skipped, the events that put the glow back never come.
            Glow(model, 1);
        }
        shown = null;
        foreach (var (part, layer) in apart)
            part.OrNull()?.Layer = layer;
        apart.Clear();
        if (darkcam != null)
            darkcam.Enabled = false;
        Battle.mgrCam.ShowBattle(true);
        ReturnUI();
        SetFieldActive(true);
        ani.Stop();
        obj.SetActive(false);
    }

    /// <summary>Hides the display of the fight.</summary>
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

    /// <summary>Brings the display of the fight back.</summary>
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

    /// <summary>The share of the show in which the camera is near the ship.</summary>
    const float Near = 0.7f;

    /// <summary>The share of the show in which the background gets dark.</summary>
    const float Dims = 0.12f;

    /// <summary>How much of its light and colour the background loses behind the ship, 0 to 1.</summary>
    const float Darkest = 0.72f;

    // The speed of the battle if the table has none.
    const float Slowest = 0.001f;

    /// <summary>The layer of what the show's camera sees.</summary>
    static readonly int Apart = Layers.Number("CUT_IN");

    /// <summary>The layer that no camera of the show sees.</summary>
    static readonly int Unseen = Layers.Number("CUT_OUT");
    static readonly Action<GameSpecialAni, float> setDark = static (it, share) =>
        it.darkcam!.material!.Values.Set("_Dark", share);

    // The parts that are on a layer of the show meanwhile, and the layers that they were on before.
    readonly List<(Node Part, int Layer)> apart = new(64);

    /// <summary>The ship of the show; null while there is none.</summary>
    Player? shown;

    /// <summary>The place of its model in the battle.</summary>
    Vector3 backPos;

    /// <summary>Whether the display of the fight is hidden.</summary>
    bool isDisplayAway;

    /// <summary>Whether the crosshair was seen before.</summary>
    bool is_back_aim;

    /// <summary>Darkens the background while the camera is near the ship.</summary>
    void DimPlace(float seconds)
    {
        if (darkcam == null)
            return;
        darkcam.Enabled = true;
        Tween.Cancel(darkcam.Node);
        Tween.Value(darkcam.Node, 0, Darkest, seconds * Dims, this, setDark, Ease.OutQuad);
        Tween.Value(darkcam.Node, Darkest, 0, seconds * (1 - Near), this, setDark, Ease.InQuad, seconds * Near);
    }

    /// <summary>Puts the visible parts of a ship on a layer of the show. Its collision shapes have layers of their own.</summary>
    /// <param name="from">The layer of visible parts. Others stay where they are.</param>
    void SetApart(Node part, int from, int to)
    {
        // The battle almost stands still, so flashes of guns and a shield that was just hit would stay for the whole show.
        if (part.Get<ArcwingFXShieldBase>() != null || part.Get<EffectObject>() != null)
            to = Unseen;
        if (part.Layer == from)
        {
            apart.Add((part, from));
            part.Layer = to;
        }
        foreach (var child in part.Children)
            SetApart(child, from, to);
    }

    /// <summary>Shows or hides bullets and effects.</summary>
    static void SetFieldActive(bool isActive)
    {
        Battle.mgrStage.tranBullet.SetActive(isActive);
        Battle.mgrStage.tranObjects.SetActive(isActive);
    }

    /// <summary>Shows or hides the numbers, bars and hints at the ships, which are elsewhere during the show.</summary>
    static void SetFiguresActive(bool isActive)
    {
        var hud = Battle.mgrUI;
        hud.damageManger.Node.SetActive(isActive);
        hud.buffFontManager.Node.SetActive(isActive);
        hud.m_UISummonInfo.Node.SetActive(isActive);
        hud.status.m_HpShildGroup.Node.SetActive(isActive);
        hud.status.distancePoint.group.Node.SetActive(isActive);
        hud.hints.SetActive(isActive);
        // The crosshairs of a barrage go on with their work meanwhile.
        hud.concentratedAttackController.group.Alpha = isActive ? 1 : 0;
    }

    /// <summary>Lets the squad choose new targets, or keep the ones that it has.</summary>
    static void SetAiming(bool isOn)
    {
        var hud = Battle.mgrUI;
        hud.aim.is_do = isOn;
        foreach (var it in hud.uiAimArea.aimSquard)
            it.is_do = isOn;
    }
}
