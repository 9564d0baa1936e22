using Vimra.Engine;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Lamps that mend, and such that make the ships of their side stronger while they stand.
public partial class SetupObject
{
    // Rows of the table of effects.
    const int PowerAura = 191;
    const int SpeedAura = 216;

    // Thousandths of a percent.
    const float Fine = 0.00001f;

    // Whom a lamp mends: its owner, the squad that flies, or all.
    const int Owner = 0;
    const int Squad = 1;

    // Lamps mend nobody else meanwhile.
    static readonly List<ShipSkill> friends = [];

    // What it has lent to others.
    float powerUp;
    float shotUp;
    float pauseUp;

    IEnumerator<Wait> HPRepairObject()
    {
        float share = Value(SKILLFNC_VALUE_TYPE.HPRepairPer) * Fine;
        while (FindMended())
        {
            foreach (var it in friends)
                ShipSkill.MendHull(it, it.data.hpmax * share);
            yield return Wait.Seconds(Seconds(SKILLFNC_VALUE_TYPE.DotTime), this);
        }
    }

    IEnumerator<Wait> ShieldRecoveryObject()
    {
        float share = Value(SKILLFNC_VALUE_TYPE.ShieldRecoveryPer) * Fine;
        while (FindMended())
        {
            foreach (var it in friends)
                ShipSkill.MendShield(it, it.data.shieldmax * share);
            yield return Wait.Seconds(Seconds(SKILLFNC_VALUE_TYPE.DotTime), this);
        }
    }

    /// <summary>Fills the gauge of the special skill, which enemies don't have.</summary>
    IEnumerator<Wait> SPGainObject()
    {
        float share = Value(SKILLFNC_VALUE_TYPE.SPGainPer) * Fine;
        while (data.is_player)
        {
            var battle = PlayManager.ins;
            battle.player.OrNull()?.VimraRecoveryAni(battle.m_PlayerSpecialSkill.m_VimraMax * share);
            yield return Wait.Seconds(Seconds(SKILLFNC_VALUE_TYPE.DotTime), this);
        }
    }

    IEnumerator<Wait> PowerUpObject()
    {
        powerUp = Value(SKILLFNC_VALUE_TYPE.PowerUpPer) * 0.01f;
        return Lend(PowerAura, it => it.SetObjectPowerUp(this, powerUp));
    }

    IEnumerator<Wait> NormalSpeedUpObject()
    {
        shotUp = Value(SKILLFNC_VALUE_TYPE.SpeedUpDelayPer) * 0.01f;
        pauseUp = Value(SKILLFNC_VALUE_TYPE.SpeedUpDelay2Per) * 0.01f;
        return Lend(SpeedAura, it => it.SetObjectNormalSpeedUp(this, shotUp, pauseUp));
    }

    /// <summary>Also reaches those who come later. Each ship takes it once.</summary>
    IEnumerator<Wait> Lend(int effect, Action<ShipSkill> give)
    {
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

    /// <summary>A buff for who flies in front, and for all who help.</summary>
    IEnumerator<Wait> BuffObject()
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

    /// <summary>Takes back what it has lent, also from ships that are lost by now: they may come back.</summary>
    void TakeBack()
    {
        BattleSides.FindFriends(data.is_player, friends);
        foreach (var it in friends)
        {
            it.RemoveObjectPowerUp(this, powerUp);
            it.RemoveObjectNormalSpeedUp(this, shotUp, pauseUp);
            it.RemoveObjectBuff(this);
        }
    }

    /// <summary>Whom its next pulse reaches. False when there will be nobody any more.</summary>
    bool FindMended()
    {
        int to = Value(SKILLFNC_VALUE_TYPE.ApplyTo);
        friends.Clear();
        if (data.is_player)
            FindMendedSquad(to);
        else if (to > Owner)
            FindMendedEnemies();
        else if (m_ShipSkill == null || !m_ShipSkill.obj.IsActive)
            return false;
        else
            friends.Add(m_ShipSkill);
        return true;
    }

    void FindMendedSquad(int to)
    {
        var battle = PlayManager.ins;
        if (battle.player.OrNull() is not { } lead)
            return;
        if (to <= Squad)
            friends.Add(lead);
        if (to == Squad)
            friends.AddRange(lead.GetPartners());
        if (to != Squad + 1)
            return;
        foreach (var ship in battle.list_player)
            if (ship != null && ship.data.hp > 0)
                friends.Add(ship);
        foreach (var ship in battle.list_squad)
            if (ship != null && ship.data.hp > 0)
                friends.Add(ship);
    }

    void FindMendedEnemies()
    {
        float area = Value(SKILLFNC_VALUE_TYPE.ApplyArea);
        var near = PlayManager.ins.mgrEnemy.GetFieldSelList(tran.Position, area, "0") ?? [];
        for (int i = 0; i < Math.Min(near.Count, Value(SKILLFNC_VALUE_TYPE.ApplyNum)); i++)
            friends.Add(near[i]);
    }
}
