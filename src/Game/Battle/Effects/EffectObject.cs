using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Something to see for a while: an explosion, an aura, a wave. It is in use while it is shown. Times are those of its own clock.
/// </summary>
public sealed partial class EffectObject : FieldObject
{
    /// <summary>The seconds of the effect; -1 lasts until something hides it, 0 is one second.</summary>
    public float SHOW_TIME = 1;

    public bool IsEndless => SHOW_TIME == -1;

    /// <summary>If this is larger than SHOW_TIME, the seconds are drawn between both.</summary>
    public float SHOW_TIME_MAX;

    /// <summary>The radius without scaling.</summary>
    public float m_EffctSize = 1;

    /// <summary>The radius without scaling in the view from above; 0 for the same.</summary>
    public float m_EffctSizeTopView;

    /// <summary>Parts that its users switch, such as more and more smoke.</summary>
    public Node[] objs = [];

    /// <summary>The particles of the effect: all of them, unless the file names some.</summary>
    public Particles[] pars = [];
    public Lines[] lines = [];

    /// <summary>Parts that take the form of a hull.</summary>
    public Node[] meshtrans = [];
    public ShockWave? m_ShockWave;
    public WarringLine? m_WarringLine;

    /// <summary>The scale of the mark for a mission's goal. The effect itself doesn't use it.</summary>
    public float scaleEffect = 1;

    /// <summary>Whether the effect takes the rotation of its target.</summary>
    public bool IS_ROT_RESET;

    /// <summary>The effect that follows this one; empty, "0" or a blank for none.</summary>
    public string END_CREATE_EFF = "";

    /// <summary>Whether the effect that follows is attached to the same node.</summary>
    public bool IS_END_CREATE_EFF_SAME_PARENT;

    /// <summary>Whether nothing may hide the effect.</summary>
    [NotCopied]
    public bool is_ClearEffect;

    /// <summary>The time at which the effect hides; -1 for never by itself.</summary>
    [NotCopied]
    public double time_hide;

    /// <summary>The enemy that the effect was shown on; null for none.</summary>
    [NotCopied]
    public Enemy? enemy;

    public override void Init()
    {
        tran.Tag = Utility.EFFECT;
        ownScale = tran.LocalScale;
        ownTurn = tran.LocalRotation;
        if (SHOW_TIME == 0)
            SHOW_TIME = 1;
        if (pars.Length == 0)
            pars = [.. Node.GetAllBelow<Particles>()];
    }

    /// <summary>Shows the effect from its start, where it is.</summary>
    public void Show()
    {
        enemy = null;
        m_IsHideEffect = false;
        m_IsLoopCancel = false;
        // The effect may have been attached to a ship that leant.
        tran.LocalScale = ownScale;
        tran.LocalRotation = ownTurn;
        showTime = SHOW_TIME < SHOW_TIME_MAX ? PlayManager.Dice.Between(SHOW_TIME, SHOW_TIME_MAX) : SHOW_TIME;
        time_hide = GetTime() + showTime;
        Restart();
        StartDrift();
    }

    /// <summary>Shows the parts of the effect from their start again.</summary>
    public void Restart()
    {
        SetActive(false);
        SetActive(true);
    }

    /// <summary>Moves the effect, and hides it when its time is over. Called each frame.</summary>
    public void UpdateEffect()
    {
        if (m_IsHideEffect)
            return;
        if (IsOver())
        {
            Hide(isShowEndEffect: true);
            return;
        }
        if (isDrifting)
            UpdateDrift();
        if (m_EndMoveTarget != null)
            Reach();
    }

    /// <summary>Hides the effect at once.</summary>
    /// <param name="isShowEndEffect">Whether the effect that follows this one is shown.</param>
    public void Hide(bool isShowEndEffect)
    {
        if (is_ClearEffect || m_IsHideEffect || !tran.IsActive)
            return;
        m_IsHideEffect = true;
        if (isShowEndEffect && END_CREATE_EFF is not ("" or "0" or " "))
            mgr.ShowEffectBundle(END_CREATE_EFF, tran.Position, EndEffect, tranparent: null, tran);
        else
            EndEffect(next: null);
    }

    /// <summary>Lets the effect run out: no new particles come, and it hides after its time.</summary>
    public void LoopCancelHide()
    {
        foreach (var it in pars)
            it.RunOut();
        m_IsLoopCancel = true;
        time_hide = GetTime() + MathF.Max(showTime, ShortestRunOut);
    }

    /// <summary>Hangs the effect on a node until it hides.</summary>
    public void SetParent(Node? parent) => tran.SetParent(parent);

    /// <summary>Draws the lines of the effect to a place in the world, or to nowhere.</summary>
    public void LeadTo(Vector3? place)
    {
        foreach (var line in lines)
            line.Points[1] = place is { } end ? tran.ToLocal(end) : default;
    }

    /// <summary>The least seconds in which particles run out.</summary>
    const float ShortestRunOut = 0.5f;

    // The scale and the rotation that the file gives the effect.
    Vector3 ownScale = Vector3.One;
    Quaternion ownTurn = Quaternion.Identity;

    /// <summary>The seconds of the effect this time.</summary>
    float showTime;

    /// <summary>Whether the effect is hidden, or only waits for the one that follows.</summary>
    bool m_IsHideEffect;

    /// <summary>Whether an effect that lasts runs out now.</summary>
    bool m_IsLoopCancel;

    static EffectManager mgr => PlayManager.ins.mgrEffect;

    /// <summary>
    /// Whether the time of the effect is over. One that lasts is over when it is attached to nothing, because what it was
    /// attached to has gone.
    /// </summary>
    bool IsOver() =>
        IsEndless && !m_IsLoopCancel ? tran.Parent == mgr.tranParent : time_hide != -1 && GetTime() >= time_hide;

    /// <summary>Frees the effect for its next use.</summary>
    /// <param name="next">The effect that follows; null for none.</param>
    void EndEffect(EffectObject? next)
    {
        if (next != null)
            TakeOver(next);
        m_EndMoveTarget = null;
        m_StartMoveTarget = null;
        enemy = null;
        SetActive(false);
        if (tran.Parent != mgr.tranParent)
            tran.SetParent(mgr.tranParent);
    }

    void TakeOver(EffectObject next)
    {
        next.TakeDrift(this);
        if (!IS_END_CREATE_EFF_SAME_PARENT)
            return;
        next.SetParent(tran.Parent);
        next.tran.LocalPosition = tran.LocalPosition;
        next.tran.LocalRotation = tran.LocalRotation;
        next.tran.LocalScale = tran.LocalScale;
    }
}
