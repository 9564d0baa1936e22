using Vimra.Engine;

namespace Vimra.Game;

// The return of a fallen ship for its last skill.
public partial class ShipSkill
{
    // A row of the table of effects.
    const int ReviveEffect = 223;

    // Seconds: how long the ship shakes, and how much of the effect is over by then.
    const float ReviveShakes = 1.5f;
    const float ReviveEnds = 1.4f;

    /// <summary>Shakes the ship and brings it back to life.</summary>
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
}
