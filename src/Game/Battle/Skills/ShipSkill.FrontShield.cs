using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

// The shield in front of a ship, which nothing gets through, and the return of a fallen ship.
public partial class ShipSkill
{
    [NotCopied]
    public bool is_front_shield;

    // A row of the table of effects.
    const int ReviveEffect = 223;

    // The radius of the shield, in fifths of the ship's length.
    const float ShieldRadius = 3.5f;

    // Seconds: how long the ship shakes, and how much of the effect is over by then.
    const float ReviveShakes = 1.5f;
    const float ReviveEnds = 1.4f;

    /// <summary>
    /// Raises the shield for some seconds. During the last skill of a falling ship it stays until it is hidden.
    /// </summary>
    protected readonly RoutinePool<float> shielding;

    Routine? corFrontshield;
    EffectObject? m_ShildEffect;

    [SkillKind(FUNCTION.Invincible)]
    void Invincible(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        HideFrontShield();
        corFrontshield = StartRoutine(shielding.With(fnc.GetTime(data, org_skill)));
    }

    IEnumerable<Wait> FrontShield(RoutinePool<float> its)
    {
        float time = its.Argument;
        if (this is not Player { data_ship: { } row })
            yield break;
        is_front_shield = true;
        bool isLast = m_IsLastSkillMode != NoLastSkill;
        if (!isLast || m_ShildEffect == null)
            ShowShield(row.Invincible_effect);
        if (isLast)
            yield break;
        if (time > 0)
            yield return Wait.Seconds(time, this);
        HideFrontShield();
    }

    public void HideFrontShield()
    {
        corFrontshield?.Stop();
        corFrontshield = null;
        m_ShildEffect.OrNull()?.Hide(true);
        m_ShildEffect = null;
        is_front_shield = false;
    }

    /// <summary>Shakes the ship and brings it back to life.</summary>
    public IEnumerator<Wait> Resurrection(SKILLFUNCTION_DATA? fnc)
    {
        var place = tran.LocalPosition;
        m_MoveStop = true;
        try
        {
            var lead = Lead ?? this;
            var light = ShownEffect.Request(lead, ReviveEffect, lead.tran);
            yield return light.Arrival;
            float rest = (light.Effect.OrNull()?.SHOW_TIME ?? 0) - ReviveEnds;
            // The last skill lasts longer by the rest of the effect.
            if (
                rest > 0
                && fnc is not null
                && m_IsLastSkillMode == LastSkillRuns
                && m_DoingFuncTimes.ContainsKey(fnc.Id)
            )
                m_DoingFuncTimes[fnc.Id] += rest;
            for (double end = GetTime() + ReviveShakes; GetTime() < end; )
            {
                tran.LocalPosition = place + DrawTremble();
                yield return Wait.Frame;
            }
            tran.LocalPosition = place;
            if (rest > 0)
                yield return Wait.Seconds(rest, this);
        }
        finally
        {
            m_MoveStop = false;
        }
    }

    void ShowShield(int id)
    {
        m_ShildEffect.OrNull()?.Hide(false);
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
                    it.Hide(true);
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
