using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// How an enemy leaves the field, and what it gives back then. Every way out, Hide as well as CallDelayHide after an explosion,
// ends its rules and skills (Hide02), hides the object (Deactivate), and gives back all that it holds (Release).
public partial class Enemy
{
    /// <summary>The seconds for which a waiting lead fights the enemy, once that has got away.</summary>
    public float wingmanAttack_Time;

    /// <summary>The damage of that fight in a second.</summary>
    public float wingmanAttack_DPS;

    /// <summary>
    /// The side on which the enemy has passed the lead: <see cref="PassedLeft"/>, PassedRight, or -1 until then.
    /// </summary>
    public int wingmainAttak_dir = -1;

    public const int PassedLeft = 1;
    public const int PassedRight = 0;

    public float GetWingmanAttackTime() => wingmanAttack_Time;

    public float GetWingmanAttackDPS() => wingmanAttack_DPS;

    /// <summary>Takes the enemy out of the battle, unless it is exploding or leaves with an animation.</summary>
    /// <param name="valueCheck">Whether the wreck of a part stays on its ship.</param>
    public void Hide(bool valueCheck)
    {
        if (is_hide_delay || m_IsAniHIde)
            return;
        IsWreck = false;
        RemoveParts();
        bool isGone = !valueCheck || !TryLeaveWreck();
        Hide02();
        if (isGone)
            Unbind();
    }

    /// <summary>Lets the enemy fly off for good.</summary>
    public override void SetOutro()
    {
        dis_before_point = -1;
        is_out_hide = true;
        ChangeAction(ACT.OUTTRO);
    }

    /// <summary>Removes the enemy at once, unless it has been destroyed before.</summary>
    public override void DirectOut()
    {
        if (is_hide_delay)
            return;
        OutEvent();
        Hide(valueCheck: true);
    }

    /// <summary>Handles an enemy that gets away: what is defended suffers, and a waiting lead fights the enemy.</summary>
    public void OutEvent()
    {
        var battle = PlayManager.ins;
        if (show_data!.Mode_Point != 0)
            battle.mgrUI.status.statusMode.DamageStarShip(this);
        if (data.hp > 0 && IsOnField)
            battle.mgrUI.wingmanEngage.EngageStart(this, tran.Position.X);
    }

    /// <summary>Removes the effects on the enemy, for a show.</summary>
    public void HideEffect()
    {
        HideChildEffect();
        EndEMP();
        End(ref m_EffectObjLoopBuff);
    }

    /// <summary>
    /// Takes the effects off the enemy, as it is about to go. Those that end by themselves stay in the field until then.
    /// </summary>
    public override void HideChildEffect()
    {
        var home = PlayManager.ins.mgrEffect.tranParent;
        foreach (var it in childEffects)
        {
            if (it == null)
                continue;
            // The effects on a part stay on its carrier.
            if (enemy_mother != null && enemy_mother.shipModel!.tranWeapon is [var mount, ..])
            {
                it.SetParent(mount);
                it.LocalScale = Vector3.One;
                enemy_mother.childEffects.Add(it);
                continue;
            }
            it.SetParent(home);
            if (it.Get<EffectObject>() is not { } effect)
                continue;
            if (shipModel!.mother != null && shipModel.mother.EffectDamage.Contains(it.Name))
                effect.time_hide = effect.GetTime() + 1;
            // Effects with an end of their own, such as the explosion, burn out where the enemy was.
            else if (effect.time_hide == -1)
                effect.Hide(isShowEndEffect: true);
        }
        childEffects.Clear();
    }

    /// <summary>Frees the enemy for its next use, whatever state it is in.</summary>
    internal void Withdraw()
    {
        is_hide_delay = m_IsAniHIde = IsWreck = false;
        actType = ACT.NONE;
        Deactivate();
        Unbind();
    }

    protected override void OnDisabled()
    {
        // If only the carrier is hidden, the enemy comes back with it.
        if (Node.IsActive)
            ShowMarker(isOn: false);
        else
            Release();
    }

    /// <summary>Gives back the effects, the sounds and the marker, and ends all that is done to the enemy.</summary>
    void Release()
    {
        EndSoundsAndMarks();
        HideTIme();
        End(ref waveEffect);
        End(ref m_TempEffectObject);
        m_HushveilState = m_HushveilOuttro = false;
        m_CrowdControlState = CrowdControlState.None;
        m_CheckColList = null;
        m_AgentFieldShip = null;
        m_PowerUpObjects?.Clear();
        m_NormalSpeedUpObjects?.Clear();
        m_BuffObjects?.Clear();
        shipModel!.GetColTran().SetActive(true);
        CancelCalls();
        // The enemy may have gone in the middle of its jump into the field.
        tranAni.ResetPose();
        Tween.Cancel(tranBody);
        Tween.Cancel(shipModel.tran);
        if (shipModel.tranModel != null)
        {
            Tween.Cancel(shipModel.tranModel);
            shipModel.tranModel.LocalScale = Vector3.One;
        }
        End(ref m_EffectObjLoop);
        End(ref m_EffectObjLoopBuff);
        End(ref m_EffectObjLoopDebuff);
        m_AudioObjectLoop.OrNull()?.Hide();
        m_AudioObjectLoop = default;
        m_IsChangeDropItems = m_ItemHaveEnemy = false;
        ModelRow = null;
        m_MissionCheckType = default;
        TakeBackLeftParts();
    }

    /// <summary>Ends the sounds, the marker and a stun. Only a wreck may still be seen.</summary>
    void EndSoundsAndMarks()
    {
        m_EnginSound.OrNull()?.Hide();
        m_EnginSound = default;
        ReleaseMarker();
        EndEMP();
    }

    static void End(ref EffectObject? effect)
    {
        effect.OrNull()?.Hide(isShowEndEffect: true);
        effect = null;
    }

    /// <summary>Ends the enemy's rules and skills, and frees the object for its next use, unless a wreck stays.</summary>
    void Hide02()
    {
        if (show_data?.act_type == ACT_TYPE.Item)
            PlayManager.ins.mgrWave.RemoveItem(this);
        sign.End();
        ResetAI();
        HideSkillFunction(isListReset: true);
        shipModel!.ReturnDamageEffect();
        actType = ACT.NONE;
        if (!IsWreck)
            Deactivate();
    }

    /// <summary>
    /// Hides the enemy. If its carrier was hidden before, OnDisabled isn't called, so the enemy is released here.
    /// </summary>
    void Deactivate()
    {
        bool wasShown = IsShown;
        obj.SetActive(false);
        if (!wasShown)
            Release();
    }
}
