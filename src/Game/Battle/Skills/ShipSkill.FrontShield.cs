using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

// The shield in front of a ship, which nothing gets through.
public partial class ShipSkill
{
    /// <summary>Whether the shield is up.</summary>
    [NotCopied]
    public bool is_front_shield;

    // The radius of the shield, in fifths of the ship's length.
    const float ShieldRadius = 3.5f;

    /// <summary>
    /// Raises the shield for some seconds. During the last skill or the revival of a fallen ship the time doesn't count: the shield
    /// stays until <see cref="HideFrontShield"/> is called.
    /// </summary>
    protected readonly RoutinePool<float> shielding;

    /// <summary>
    /// The time to give for the shield of a fallen ship. If the last skill is over by then, the shield goes down again at once.
    /// </summary>
    protected const float UntilHidden = -1;

    Routine? corFrontshield;

    /// <summary>The effect of the shield; null while none is seen.</summary>
    EffectObject? m_ShildEffect;

    /// <summary>Raises the shield for the time of the skill.</summary>
    [SkillKind(FUNCTION.Invincible)]
    void Invincible(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        HideFrontShield();
        corFrontshield = StartRoutine(shielding.With(fnc.GetTime(data, org_skill)));
    }

    /// <summary>The steps of <see cref="shielding"/>.</summary>
    IEnumerable<Wait> FrontShield(RoutinePool<float> its)
    {
        float time = its.Argument;
        if (this is not Player { data_ship: { } row })
            yield break;
        is_front_shield = true;
        bool isLast = m_IsLastSkillMode != NoLastSkill;
        // The shield of the last skill may already be there from a skill before.
        if (!isLast || m_ShildEffect == null)
            ShowShield(row.Invincible_effect);
        if (isLast)
            yield break;
        if (time > 0)
            yield return Wait.Seconds(time, this);
        HideFrontShield();
    }

    /// <summary>Lowers the shield, if it is up.</summary>
    public void HideFrontShield()
    {
        corFrontshield?.Stop();
        corFrontshield = null;
        m_ShildEffect.OrNull()?.Hide(isShowEndEffect: true);
        m_ShildEffect = null;
        is_front_shield = false;
    }

    /// <summary>Shows the shield, in place of an older one.</summary>
    /// <param name="id">The row in the table of shields. Each ship names its own.</param>
    void ShowShield(int id)
    {
        m_ShildEffect.OrNull()?.Hide(isShowEndEffect: false);
        m_ShildEffect = null;
        if (!PLAY_DATA.ins.dataInvincible.m_Dic.TryGetValue(id, out var row) || shipModel.OrNull() is not { } model)
            return;
        ShownEffect.Request(
            this,
            row.Effect,
            tran.Position,
            (Ship: this, Model: model, row.Sound),
            static (on, it) =>
            {
                // The shield may have been hidden again by now, or another effect may have come first.
                if (!on.Ship.is_front_shield || on.Ship.m_ShildEffect != null)
                {
                    it.Hide(isShowEndEffect: true);
                    return;
                }
                on.Ship.m_ShildEffect = it;
                // The model can have a place for its shield.
                it.AttachTo(on.Model.objFrontShield.OrNull() ?? on.Model.tranModel);
                it.SetScale(ShieldRadius);
                it.time_hide = -1;
                on.Ship.PlaySound(on.Sound);
            }
        );
    }
}
