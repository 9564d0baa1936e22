using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.ShipAnimation;

namespace Vimra.Game;

// How a ship comes in, floats and leaves. Coming in and leaving take the time of an animation; then endIntro or endOutro is
// called.
public partial class Player
{
    /// <summary>
    /// Whether the ship is coming in or leaving, and can't be steered. Which of both it is, the delayed call tells that waits:
    /// endIntro or endOutro.
    /// </summary>
    public bool is_intro;

    /// <summary>Whether the wings have opened, which they do once in a battle.</summary>
    public bool is_do_intro;

    /// <summary>Whether the ship comes in again as soon as it has left.</summary>
    public bool m_IsReturnIntro;

    /// <summary>Called once when the ship has left.</summary>
    [NotCopied]
    public Action? fncHideFinish;

    /// <summary>Half of the way that the ship floats up and down.</summary>
    public float m_BoundPer;

    /// <summary>Flies in.</summary>
    /// <param name="isWaveCreatecall">Whether a wingman joins during a wave, for which it has an animation of its own.</param>
    public virtual void IntroMotion(bool isWaveCreatecall)
    {
        SetActive(true);
        // The ship may still be leaving.
        CancelCall(endOutro);
        CancelCall(endIntro);
        aniFighter.Speed = 1;
        HideArcwingFXFresnel();
        is_intro = true;
        if (IsLead)
            SetAim();
        InitShot();
        RefreshAutoY();
        if (pos_index < Battle.list_player.Length)
            RefreshWarning();
        PlayIntro();
        StartTagSkill(isTag: true);
        tranAct.LocalPosition = Vector3.Zero;
        string state = IsLeft ? IN_LEFT : IN_RIGHT;
        string lasts = IsLeft ? OUT_LEFT : OUT_RIGHT;
        if (isWaveCreatecall && IsWingman)
            state = lasts = pos_index % 2 == 0 ? FT_SQUARD_IN_LEFT : FT_SQUARD_IN_RIGHT;
        aniFighter.Play(state);
        // The arrival counts as over after the time that it takes to leave.
        After(aniFighter.LengthOf(lasts), this, endIntro);
    }

    /// <summary>Flies in from behind the camera.</summary>
    public void FlyIn()
    {
        tran.Position = new(Battle.mgrCam.tranCamStage.Position.X, Battle.player!.tran.Position.Y, BehindCamera);
        IntroMotion(isWaveCreatecall: false);
    }

    /// <summary>Opens the wings, once in a battle.</summary>
    public void PlayIntro()
    {
        if (is_do_intro || shipModel.OrNull() is not { } model || !model.CheckAniBody(WING_OPEN))
            return;
        model.PlayBody(WING_OPEN);
        is_do_intro = true;
    }

    /// <summary>Ends the light, the effects and the sound of a running skill.</summary>
    public void HideArcwingFXFresnel()
    {
        shipModel.OrNull()?.m_ArcwingFXFresnel.Enabled = false;
        HideEffect(ref m_EffectObjLoop);
        HideEffect(ref m_EffectObjLoopBuff);
        HideEffect(ref m_EffectObjLoopDebuff);
        m_AudioObjectLoop.OrNull()?.Hide();
        m_AudioObjectLoop = default;
    }

    public void EndIntro()
    {
        is_intro = false;
        if (data.type is AIR_DATA.PLAYER_TYPE.Friend or AIR_DATA.PLAYER_TYPE.SummonPlayer)
        {
            Battle.mgrUI.m_UISummonInfo.Show(data.type);
            Battle.mgrUI.m_UISummonInfo.SetUserHpShild(data, this);
            dirPosition = tran.LocalPosition;
        }
        if (IsLead && Battle.m_AudioListener.OrNull() is { IsShown: true } ear)
            ear.SetTarget(tran);
    }

    /// <summary>Lets the engines burn as usual again, after an arrival with full thrust.</summary>
    public void EndBoost()
    {
        Tween.Move(objAct, Vector3.Zero, 1, Ease.InOutQuart);
        shipModel.OrNull()?.EndBoost();
    }

    /// <summary>Joins the lead when the stage is won: index 0 at its right, others at its left.</summary>
    public void IntroMotionClearGame(int index)
    {
        HideArcwingFXFresnel();
        RefreshAutoY();
        float aside = index == 0 ? VictoryAside : -VictoryAside;
        tran.LocalPosition = new Vector3(Battle.player!.tran.LocalPosition.X + aside, VictoryHeight, VictoryDepth);
        tranAct.LocalPosition = Vector3.Zero;
        aniFighter.Play(IsLeft ? IN_LEFT : IN_RIGHT);
    }

    /// <summary>Rolls to celebrate, unless the ship is busy.</summary>
    public void Salute()
    {
        if (!IsShown || is_intro || m_IsPlaySkillAni || IsDodging || data.hp <= 0)
            return;
        aniFighter.Speed = 1;
        aniFighter.Play(Victory);
        PlayRollSound();
    }

    /// <summary>Leaves the battle, or falls if the hull is at 0.</summary>
    public virtual void OuttroMotion()
    {
        m_BuffObjects = null;
        is_intro = true;
        CancelCall(endIntro);
        m_Target = m_TargetSub = null;
        m_EnginSound.OrNull()?.Hide();
        m_EnginSound = default;
        HideSkillFunction(isListReset: true);
        ResetBuffFontData();
        EndEMP();
        m_IsLastSkillMode = NoLastSkill;
        if (data.hp > 0)
        {
            SetOut(valueHide: null);
            return;
        }
        aniFighter.Speed = 1;
        aniFighter.Play(Groggy);
        After(aniFighter.LengthOf(Groggy), this, endOutro);
    }

    /// <summary>Leaves to the side.</summary>
    public void SetOut(Action? valueHide)
    {
        // If the ship is already leaving, the first callback must not be lost.
        fncHideFinish = valueHide ?? fncHideFinish;
        if (!IsShown)
        {
            EndOuttro();
            return;
        }
        string state = IsLeft ? OUT_LEFT : OUT_RIGHT;
        aniFighter.Play(state);
        After(aniFighter.LengthOf(state), this, endOutro);
    }

    public void EndOuttro()
    {
        CancelCall(endOutro);
        m_IsPlaySkillAni = is_intro = false;
        aniFighter.Stop();
        tranAni.LocalPosition = Vector3.Zero;
        tranAni.LocalRotation = Quaternion.Identity;
        if (m_IsReturnIntro)
        {
            m_IsReturnIntro = false;
            FlyIn();
        }
        else
        {
            SetActive(false);
            Tween.Cancel(objAct);
            tranAct.LocalRotation = Quaternion.Identity;
            vecDirRot = Vector3.Zero;
            is_bg_rotation = false;
            if (shipModel != null)
            {
                Tween.Cancel(shipModel);
                shipModel.tran.LocalRotation = Quaternion.Identity;
            }
        }
        Once.Call(ref fncHideFinish);
    }

    /// <summary>Flies off into the depth, as robots do.</summary>
    public void FinishMotion()
    {
        is_intro = true;
        FlyTo(tran.Position + new Vector3(0, 0, FinishWay), FinishSeconds, Ease.InQuart);
        HideSkillFunction(isListReset: true);
        After(FinishSeconds, this, endOutro);
    }

    /// <summary>Returns to the middle height, then floats up and down again.</summary>
    public void RefreshAutoY()
    {
        Tween.Cancel(objBody);
        var place = objBody.LocalPosition;
        if (Option(OP_KEY.IS_AUTO_Y) != 0)
            Tween.Y(objBody, 0, MathF.Abs(place.Y / (2 * m_BoundPer))).Then(this, static it => it.LoopMotion());
        if (IsWingman)
            Tween.Z(objBody, 0, MathF.Abs(place.Z / (2 * m_BoundPer))).Then(this, drift);
    }

    /// <summary>Floats up and down from now on. Wingmen drift ahead and back, too.</summary>
    public void LoopMotion()
    {
        Tween.Cancel(objBody);
        if (Option(OP_KEY.IS_AUTO_Y) != 0)
            Tween.Y(objBody, 2 * m_BoundPer, 2, Ease.InOutCubic).Swing();
        if (IsWingman)
            CompleteSquad();
    }

    public void LoopMotionCancel() => Tween.Cancel(objBody);

    protected void FlyTo(Vector3 goal, float seconds, Ease ease) =>
        Tween.Move(obj, tran.Parent.OrNull()?.ToLocal(goal) ?? goal, seconds, ease);

    internal const string Groggy = "Normal_Groggy";
    const string Victory = "Normal_Victory";

    // A depth behind the camera.
    const float BehindCamera = -120;

    // Where the other leads join after a victory: beside the lead, and their own height and depth.
    const float VictoryAside = 20;
    const float VictoryHeight = -10;
    const float VictoryDepth = 43;

    // How far and for how many seconds a robot flies off into the depth.
    const float FinishWay = 1000;
    const float FinishSeconds = 1;

    // The delayed calls at the end of a motion. A ship that comes in or leaves anew must cancel those of its last motion.
    protected static readonly Action<Player> endOutro = static it => it.EndOuttro();
    protected static readonly Action<Player> endIntro = static it => it.EndIntro();

    static readonly Action<Player> drift = static it => it.CompleteSquad();

    /// <summary>Whether the ship is on the left of the middle.</summary>
    bool IsLeft => tran.Position.X < 0;

    /// <summary>Lets a wingman drift to another depth nearby, again and again.</summary>
    void CompleteSquad()
    {
        var feel = DESIGN_VALUES.ins;
        int side = pos_index % 2;
        float far = feel.SQUARD_MOVE_Z1 + feel.SQUARD_MOVE_Z2 * side;
        Tween
            .Z(
                objBody,
                PlayManager.Dice.Between(-far, far),
                feel.SQUARD_MOVE_Z_TIME1 + feel.SQUARD_MOVE_Z_TIME2 * side,
                Ease.InOutCubic
            )
            .Then(this, drift);
    }

    static void HideEffect(ref EffectObject? effect)
    {
        effect.OrNull()?.Hide(isShowEndEffect: false);
        effect = null;
    }
}
