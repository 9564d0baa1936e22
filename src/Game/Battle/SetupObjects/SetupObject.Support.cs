using Vimra.Engine;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Lamps that repair ships, and objects that make the ships of their side stronger while they stand.
public partial class SetupObject
{
    // Rows of the table of effects.
    const int PowerAura = 191;
    const int SpeedAura = 216;
    const int HullLamp = 323;
    const int ShieldLamp = 324;
    const int GaugeLamp = 325;

    // The ships that an object helps. One list is enough, because no object uses it within another's work.
    static readonly List<ShipSkill> friends = Scenes.ListOf<ShipSkill>();

    // The bonuses that the object has lent to others. They are kept, so that exactly these are taken back in the end.

    /// <summary>The share by which shots are stronger.</summary>
    float m_RatePower;

    /// <summary>The share by which the delay between shots is shorter.</summary>
    float m_NormalSpeedUp1Delay;

    /// <summary>The share by which the pause between bursts is shorter.</summary>
    float m_NormalSpeedUp2Delay;

    /// <summary>Repairs hulls.</summary>
    IEnumerable<Wait> HPRepairObject() =>
        Repair(
            HullLamp,
            SKILLFNC_VALUE_TYPE.HPRepairPer,
            static (it, share) => ShipSkill.RepairHull(it, it.data.hpmax * share)
        );

    /// <summary>Fills shields.</summary>
    IEnumerable<Wait> ShieldRecoveryObject() =>
        Repair(
            ShieldLamp,
            SKILLFNC_VALUE_TYPE.ShieldRecoveryPer,
            static (it, share) => ShipSkill.RepairShield(it, it.data.shieldmax * share)
        );

    /// <summary>Repairs the ships in reach in pulses.</summary>
    /// <param name="effect">The effect that is shown meanwhile.</param>
    /// <param name="amount">The value that tells how much of its maximum a ship gets back with each pulse.</param>
    IEnumerable<Wait> Repair(int effect, SKILLFNC_VALUE_TYPE amount, Action<ShipSkill, float> repair)
    {
        float share = Value(amount) * BUFF_DATA_LIST.OfThousandthPercent;
        var shown = Shine(effect);
        var timer = new IntervalTimer(this);
        try
        {
            while (FindRepaired(friends))
            {
                foreach (var it in friends)
                    repair(it, share);
                yield return timer.After(Seconds(SKILLFNC_VALUE_TYPE.DotTime));
            }
        }
        finally
        {
            shown.End();
        }
    }

    /// <summary>Fills the gauge of the special skill, which enemies don't have.</summary>
    IEnumerable<Wait> SPGainObject()
    {
        float share = Value(SKILLFNC_VALUE_TYPE.SPGainPer) * BUFF_DATA_LIST.OfThousandthPercent;
        var shown = Shine(GaugeLamp);
        var timer = new IntervalTimer(this);
        try
        {
            while (data.is_player)
            {
                var battle = PlayManager.ins;
                battle.player.OrNull()?.VimraRecoveryAni(battle.m_PlayerSpecialSkill.m_VimraMax * share);
                yield return timer.After(Seconds(SKILLFNC_VALUE_TYPE.DotTime));
            }
        }
        finally
        {
            shown.End();
        }
    }

    /// <summary>Makes shots stronger.</summary>
    IEnumerable<Wait> PowerUpObject() =>
        Lend(
            PowerAura,
            () => m_RatePower = Value(SKILLFNC_VALUE_TYPE.PowerUpPer) * 0.01f,
            it => it.SetObjectPowerUp(this, m_RatePower)
        );

    /// <summary>Lets the first guns fire faster.</summary>
    IEnumerable<Wait> NormalSpeedUpObject() =>
        Lend(
            SpeedAura,
            () =>
            {
                m_NormalSpeedUp1Delay = Value(SKILLFNC_VALUE_TYPE.SpeedUpDelayPer) * 0.01f;
                m_NormalSpeedUp2Delay = Value(SKILLFNC_VALUE_TYPE.SpeedUpDelay2Per) * 0.01f;
            },
            it => it.SetObjectNormalSpeedUp(this, m_NormalSpeedUp1Delay, m_NormalSpeedUp2Delay)
        );

    /// <summary>Lends a bonus to all ships of the side, also to those that come later. Each ship takes it once.</summary>
    /// <param name="measure">Works out the bonus when the object begins to work.</param>
    IEnumerable<Wait> Lend(int effect, Action measure, Action<ShipSkill> give)
    {
        measure();
        var aura = Shine(effect);
        try
        {
            while (true)
            {
                BattleSides.FindFriends(data.is_player, friends);
                foreach (var it in friends)
                    if (BattleSides.IsFighting(it))
                        give(it);
                yield return Wait.Seconds(LookSeconds, this);
            }
        }
        finally
        {
            aura.End();
        }
    }

    /// <summary>Shows the name of a buff once over the lead and each ship that was called, or over each enemy.</summary>
    IEnumerable<Wait> BuffObject()
    {
        while (true)
        {
            BattleSides.FindFriends(data.is_player, friends);
            foreach (var it in friends)
                if (BattleSides.IsFighting(it) && (it == PlayManager.ins.player || it is SummonPlayer or Enemy))
                    it.SetObjectBuff(this);
            yield return Wait.Seconds(LookSeconds, this);
        }
    }

    /// <summary>Takes back what the object has lent, also from ships that are lost by now, because they may come back.</summary>
    void TakeBack()
    {
        BattleSides.FindFriends(data.is_player, friends);
        foreach (var it in friends)
        {
            it.RemoveObjectPowerUp(this, m_RatePower);
            it.RemoveObjectNormalSpeedUp(this, m_NormalSpeedUp1Delay, m_NormalSpeedUp2Delay);
            it.RemoveObjectBuff(this);
        }
    }

    /// <summary>
    /// Fills the list with the ships that the next pulse reaches. Returns false if there will never be any again, because the
    /// ship that has placed the lamp is gone.
    /// </summary>
    bool FindRepaired(List<ShipSkill> found)
    {
        int to = Value(SKILLFNC_VALUE_TYPE.ApplyTo);
        found.Clear();
        if (data.is_player)
            FindRepairedSquad(to, found);
        else if (to > 0)
            BattleSides.AddEnemiesNear(
                tran.Position,
                Value(SKILLFNC_VALUE_TYPE.ApplyArea),
                Value(SKILLFNC_VALUE_TYPE.ApplyNum),
                found
            );
        else if (m_ShipSkill == null || !m_ShipSkill.obj.IsActive)
            return false;
        else
            found.Add(m_ShipSkill);
        return true;
    }

    /// <summary>Adds the player's ships that the lamp repairs.</summary>
    /// <param name="to">
    /// The value of ApplyTo: 0 for the lead alone, <see cref="ShipSkill.ToSquad"/> or <see cref="ShipSkill.ToFleet"/>.
    /// </param>
    static void FindRepairedSquad(int to, List<ShipSkill> found)
    {
        if (PlayManager.ins.player.OrNull() is not { } lead)
            return;
        if (to == ShipSkill.ToFleet)
            BattleSides.AddFleet(found);
        else if (to <= ShipSkill.ToSquad)
            found.Add(lead);
        if (to == ShipSkill.ToSquad)
            found.AddRange(lead.GetPartners());
    }
}
