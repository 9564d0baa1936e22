using Vimra.Engine;

namespace Vimra.Game;

// What is seen when a fallen ship gets a last skill or another life.
public partial class ShipSkill
{
    // A row of the table of effects.
    const int ReviveEffect = 223;

    /// <summary>Seconds for which the ship shakes.</summary>
    const float ReviveShakes = 1.5f;

    /// <summary>The seconds of the effect that pass meanwhile. For the rest of it, the ship stays where it is.</summary>
    const float EffectWhileShaking = 1.4f;

    /// <summary>Shakes the ship and holds it in its place until the effect is over. The caller repairs the hull.</summary>
    /// <param name="fnc">The function of the last skill, which then lasts longer; null for none.</param>
    public IEnumerator<Wait> Resurrection(SKILLFUNCTION_DATA? fnc)
    {
        var place = tran.LocalPosition;
        m_MoveStop = true;
        try
        {
            var lead = Lead ?? this;
            var light = ShownEffect.Request(lead, ReviveEffect, lead.tran);
            yield return light.Arrival;
            float rest = (light.Effect.OrNull()?.SHOW_TIME ?? 0) - EffectWhileShaking;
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
}
