/*
 * Plays out the areas of bullets as routines of steps, one method for each effect on the field: a
 * burning net, a pull, a quake and a stun. The steps read their values from the skill's function,
 * show an effect and wait for its arrival, as its file may still have to load. Net and quake
 * repeat NetDemage on the area's clock, while pull and stun act once.
 */
using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// The areas that bullets leave where they end.
public partial class SkillObject
{
    // Rows of the table of effects.
    const int Quake = 193;
    const int StunBurst = 233;

    // Rows of the table of sounds.
    const int StunSound = 2002;
    const int QuakeSound = 2004;
    const int NetSound = 2010;
    const int NetEndSound = 2012;
    const int GravitySound = 2013;
    const int GravityPullSound = 2014;

    /// <summary>Seconds for which the net's first effect is still seen below the next one.</summary>
    const float Overlap = 0.03f;

    /// <summary>Seconds until a quake does damage.</summary>
    const float QuakeStarts = 0.4f;

    /// <summary>Seconds until gravity pulls.</summary>
    const float GravityStarts = 0.5f;

    /// <summary>Seconds in which enemies are drawn together.</summary>
    const float GravityPulls = 0.3f;

    /// <summary>A net that burns for a while.</summary>
    [SkillKind(FUNCTION.MissileBombNet)]
    IEnumerable<Wait> MissileBombNet()
    {
        NetDemage();
        float size = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area);
        float pause = GetSeconds(SKILLFNC_VALUE_TYPE.DotTime);
        float time = GetSeconds(SKILLFNC_VALUE_TYPE.AreaTime);
        AddLevelAbility(ref time, SKILLFNC_VALUE_TYPE.AreaTime);
        int group = GetSkillFncValue(SKILLFNC_VALUE_TYPE.BombEffectGroup);
        var start = Show(Utility.GetExplosionGroup(group), size, NetSound);
        yield return start.Arrival;
        // Without an effect, or with one no longer than the overlap, the loop follows at once. An
        // effect of 1 second is waited on for 0.97.
        if (start.Effect.OrNull() is { SHOW_TIME: > Overlap } begin)
            yield return Wait.Seconds(begin.SHOW_TIME - Overlap, Clock);
        var burning = ShowLoop(Utility.GetExplosionGroupLoop(group), size);
        try
        {
            // Waits inside the try, so that steps stopped during the load still reach End, which
            // keeps the loop from coming later.
            yield return burning.Arrival;
            double now = GetTime();
            double end = now + time;
            // Time counts from the loop's arrival, so loading doesn't shorten it. The net has
            // struck once already, so the next pulse is a pause away. A frame gives one pulse at
            // most, however long it took.
            for (double next = now + pause; now < end; now = GetTime())
            {
                if (next < now)
                {
                    next = Time.IntervalStart(next, now) + pause;
                    NetDemage();
                }
                yield return Wait.Frame;
            }
        }
        finally
        {
            burning.End();
        }
        // Stands outside the finally, so a net that is stopped early shows no end effect.
        yield return Show(Utility.GetExplosionGroupEnd(group), size, NetEndSound).Arrival;
    }

    /// <summary>Draws enemies together, without damage.</summary>
    [SkillKind(FUNCTION.MissileGField, FUNCTION.HitAbsorbGFieldObject)]
    IEnumerable<Wait> GravityField()
    {
        float size = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area);
        // The levels of the missile's skill count twice.
        if (m_IsDamage)
            AddLevelAbility(ref size, SKILLFNC_VALUE_TYPE.Area);
        string key = Utility.GetExplosionGroup(GetSkillFncValue(SKILLFNC_VALUE_TYPE.BombEffectGroup));
        if (key.Length > 0)
        {
            yield return Show(key, MathF.Floor(size / 2), m_IsDamage ? GravitySound : 0).Arrival;
            yield return Wait.Seconds(GravityStarts, Clock);
        }
        // Chosen after the wait, so enemies count that are in reach now, not those at the impact.
        var caught = PlayManager.ins.mgrEnemy.GetFieldSelList(tran.Position, size, EnemyManager.GRIVITY) ?? [];
        foreach (var it in caught)
        {
            it.SetGravityField(tran.Position, GravityPulls, caught);
            ShipSkill.SetHitSipBuff(it, m_Func);
        }
        if (m_IsDamage)
            PlaySound(GravityPullSound);
    }

    /// <summary>Damages the opponents around in pulses.</summary>
    [SkillKind(FUNCTION.QuakeburstCharge)]
    IEnumerable<Wait> QuakeburstCharge()
    {
        m_BombRadius = GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area);
        float pause = GetSeconds(SKILLFNC_VALUE_TYPE.DotTime);
        yield return Show(Quake, m_BombRadius, QuakeSound).Arrival;
        yield return Wait.Seconds(QuakeStarts, Clock);
        var timer = new IntervalTimer(Clock);
        // The end is set after load and delay, so neither uses up the area's time. The first pulse
        // comes at once: 1 second with a pause of 0.4 gives pulses at about 0, 0.4 and 0.8.
        for (double end = GetTime() + GetSeconds(SKILLFNC_VALUE_TYPE.AreaTime); GetTime() < end; )
        {
            NetDemage();
            yield return timer.After(pause);
        }
    }

    /// <summary>Stuns the opponents around, once.</summary>
    [SkillKind(FUNCTION.MissileEMP)]
    IEnumerable<Wait> MissileEMP()
    {
        float radius = ShipSkill.AreaInView(m_Func, GetSkillFncValue(SKILLFNC_VALUE_TYPE.Area));
        var burst = Show(StunBurst, radius, StunSound);
        // Doesn't wait for the effect to load. If the ship is gone, the burst is shown but stuns
        // nobody.
        if (m_AgentShip.OrNull() is ShipSkill ship)
            ShipSkill.Stun(ship, tran.Position, radius, GetSeconds(SKILLFNC_VALUE_TYPE.ApplyTime), m_Func);
        yield return burst.Arrival;
    }
}
