using Vimra.Engine;
using static Vimra.Game.BUFF_DATA_LIST;
using static Vimra.Game.StageManager;
using Buffs = System.Collections.Generic.Dictionary<Vimra.Game.BUFF_DATA_LIST.BUFF_CODE, int[]>;

namespace Vimra.Game;

/// <summary>
/// Passive buffs that strengthen the ships of a sortie for a whole battle: from skills, cards, leaders and the guild.
/// </summary>
public sealed class SquadPassives
{
    /// <summary>The two values of each buff, for each ship: first the leads, then the companion and the wingmen.</summary>
    public readonly List<Buffs> m_DicPassive = ForEachShip();

    // The same values by where they come from. They are only shown.

    /// <summary>What each ship brings itself. Empty until <see cref="Strengthen"/>.</summary>
    public readonly List<Buffs> m_DicShipPassive = [];

    /// <summary>What the boost cards give to each ship.</summary>
    public readonly List<Buffs> m_DicBoostPassive = ForEachShip();

    /// <summary>What the leaders give to each ship.</summary>
    public readonly List<Buffs> m_DicLeaderPassive = ForEachShip();

    /// <summary>What the guild gives to all ships.</summary>
    public readonly Buffs m_DicGuildPassive = [];

    /// <summary>The place of the first wingman in these lists.</summary>
    public const int FirstWingmanPassive = FriendPosition + 1;

    /// <summary>Adds the buffs that a ship brings itself.</summary>
    public void AddFrom(Player ship, SHIP_DATA row, P_ShipData record, int place)
    {
        ship.skillLevel.SetData(ship, row, record, m_DicPassive, place);
        ship.skillLevel.BoostCardSet(record, place, m_DicPassive, m_DicBoostPassive);
    }

    /// <summary>
    /// Strengthens the ships by what they bring, and by what their leaders and the guild add. Call it once all ships are there.
    /// </summary>
    public void Strengthen()
    {
        m_DicShipPassive.AddRange(
            m_DicPassive.Select(static all => all.ToDictionary(static it => it.Key, static it => it.Value.ToArray()))
        );
        for (int place = 0; place < Battle.list_player.Length; place++)
            AddLeaderBuff(place);
        foreach (string id in Data.pGuildData?.GuildData?.SkillList ?? [])
            AddGuildBuff(id);
        // Fixed values are added before shares.
        Apply(Add);
        Apply(AddShare);
    }

    /// <summary>The number of ships in these lists.</summary>
    const int Ships = FirstWingmanPassive + PlayManager.Wingmen;

    static PLAY_DATA Data => PLAY_DATA.ins;

    static PlayManager Battle => PlayManager.ins;

    static List<Buffs> ForEachShip() => [.. Enumerable.Range(0, Ships).Select(static _ => new Buffs())];

    /// <summary>Calls a method for each buff of each ship.</summary>
    void Apply(Action<Player, BUFF_CODE, int[]> apply)
    {
        for (int i = 0; i < Ships; i++)
            if (ShipAt(i).OrNull() is { } ship)
                foreach (var (code, values) in m_DicPassive[i])
                    apply(ship, code, values);
    }

    /// <summary>The ship at a place of these lists; null if there is none.</summary>
    static Player? ShipAt(int place) =>
        place < FriendPosition ? Battle.list_player[place]
        : place == FriendPosition ? Battle.playerFriend
        : Battle.list_squad[place - FirstWingmanPassive];

    /// <summary>Adds the buff of a leader to itself, and to those of its wingmen that it fits.</summary>
    void AddLeaderBuff(int place)
    {
        if (Battle.list_player[place].OrNull() is not { } lead)
            return;
        var leaders = Battle.m_PlayerLeaderData;
        leaders.SetLeaderData(lead, lead.data_ship);
        leaders.SetLeaderBuff(lead);
        if (leaders.m_LeaderBuffData is not { } buff || !lead.skillLevel.m_IsLeaderBuff)
            return;
        AddTo(place);
        var wingmen = Battle.WingmenOf(place);
        for (int side = 0; side < wingmen.Length; side++)
        {
            var wingman = wingmen[side];
            leaders.SetLeaderBuff(wingman);
            if (wingman.OrNull() is { skillLevel.m_IsLeaderBuff: true })
                AddTo(place * 2 + side + FirstWingmanPassive);
        }

        void AddTo(int ship)
        {
            PlayerSkillLevel.SetPassiveBuff(leaders, m_DicPassive, buff.Value1, ship, pos: 0, buff.ApplyTo);
            PlayerSkillLevel.SetPassiveBuff(leaders, m_DicLeaderPassive, buff.Value1, ship, pos: 0, buff.ApplyTo);
        }
    }

    void AddGuildBuff(string id)
    {
        if (!Data.dataGuildSkill.m_Dic.TryGetValue(Utility.ToId(id), out var skill))
        {
            Log.Warning($"There is no guild skill {id}.");
            return;
        }
        if (!Data.dataBuff.m_Dic.TryGetValue(skill.SkillBuffId, out var buff))
            return;
        if (buff.ApplyTo != ApplyToFleet)
        {
            Log.Warning($"Guild skill {id} is not for the whole fleet.");
            return;
        }
        PlayerSkillLevel.SetPassiveBuff(buff, m_DicPassive, buff.Value1, idx: 0, pos: 0, ApplyToFleet, count: 1);
        if (!m_DicGuildPassive.TryAdd(buff.BuffCode, [buff.Value1, buff.Value2]))
            m_DicGuildPassive[buff.BuffCode][0] += buff.Value1;
    }

    /// <summary>Adds the fixed value of a buff, if it has one.</summary>
    static void Add(Player ship, BUFF_CODE code, int[] values)
    {
        var it = ship.data;
        float value = values[0];
        switch (code)
        {
            case BUFF_CODE.PS_PowerUpAdd:
                it.power += value;
                break;
            case BUFF_CODE.PS_MaxHPUpAdd:
                it.hp = it.hpmax = it.hp + value;
                break;
            case BUFF_CODE.PS_MaxShieldUpAdd when ship.data_ship.Rate_ap_shield_apply > 0:
                it.shield = it.shieldmax = it.shield + value;
                break;
            case BUFF_CODE.PS_MaxVimraUpAdd:
                it.vimramax += value;
                break;
            case BUFF_CODE.PS_TagCoolTimeDownAdd:
                ship.tag_cool_time_down = value * 0.001f;
                break;
            case BUFF_CODE.PS_LandmarkTimeDownAdd:
                ship.landmark_time_down = value * 0.001f;
                break;
        }
    }

    /// <summary>Adds the share that a buff gives, if it gives one.</summary>
    static void AddShare(Player ship, BUFF_CODE code, int[] values)
    {
        var it = ship.data;
        float share = values[0] * BUFF_DATA_LIST.OfPercent;
        // Some buffs are given in thousandths of a percent.
        float fine = values[0] * BUFF_DATA_LIST.OfThousandthPercent;
        switch (code)
        {
            case BUFF_CODE.PS_PowerUpPer:
                it.power += share * ship.OwnPower;
                break;
            case BUFF_CODE.PS_MaxHPUpPer:
                it.hp = it.hpmax = it.hp + share * ship.OwnHp;
                break;
            case BUFF_CODE.PS_MaxShieldUpPer when ship.data_ship.Rate_ap_shield_apply > 0:
                it.shield = it.shieldmax = it.shield + share * ship.OwnShield;
                break;
            case BUFF_CODE.PS_MaxVimraUpPer:
                it.vimramax += share * ship.OwnVimra;
                break;
            case BUFF_CODE.PS_HPRepairTimePer:
            case BUFF_CODE.PS_ShieldRecoveryTimePer:
            case BUFF_CODE.PS_SPGainPer:
                ship.skillLevel.AddPassiveBuff(code, values[0], values[1]);
                break;
            case BUFF_CODE.PS_DamageDownPer:
                ship.damage_down_per = MathF.Max(0, 1 - fine);
                break;
            case BUFF_CODE.PS_DamageDownToCrashPer:
                ship.damage_down_tocrash_per = MathF.Max(0, 1 - fine);
                break;
            case BUFF_CODE.PS_WingmanDamageDownPer:
                ship.Wingman_damage_per -= share;
                break;
            case BUFF_CODE.PS_MoveSpeedUpPer:
                it.add_move_speed += share * ship.data_ship.move_speed;
                break;
            case BUFF_CODE.PS_Aim_Length_All:
                it.add_aim_length += share * it.aim_length;
                it.add_aim_length_skill1 += share * it.aim_length_skill1;
                break;
            case BUFF_CODE.PS_Aim_Length_normal:
                it.add_aim_length += share * it.aim_length;
                break;
            case BUFF_CODE.PS_Aim_Length_skill1:
                it.add_aim_length_skill1 += share * it.aim_length_skill1;
                break;
            case BUFF_CODE.PS_KillScoreUpPer:
                ship.SetKillScorePer(share);
                break;
            case BUFF_CODE.PS_KillDebrisUpPer:
                ship.SetKillDebrisUpPer(fine);
                break;
            case BUFF_CODE.PS_MissileDamageDownPer:
                ship.SetMissileDamageDownPer(share);
                break;
            case BUFF_CODE.PS_FromEliteDamageDownPer:
                ship.SetFromEliteDamageDownPer(share);
                break;
            case BUFF_CODE.PS_LastAllySPUpPer:
                ship.SetLastAllySPUpPer(share);
                break;
            case BUFF_CODE.PS_LastAllyRecoveryPer:
                ship.SetLastAllyRecoveryPer(share);
                break;
            case BUFF_CODE.PS_LaserDamageDownPer:
                ship.SetLaserDamageDownPer(share);
                break;
            default:
                ImproveShots(ship, code, share, fine);
                break;
        }
    }

    /// <summary>Improves lasers, missiles and the time between shots. A ship without the weapon gets nothing.</summary>
    static void ImproveShots(Player ship, BUFF_CODE code, float share, float fine)
    {
        var it = ship.data;
        var laser = ship.shotData.ElementAtOrDefault(0);
        var missile = ship.shotData.ElementAtOrDefault(1);
        switch (code)
        {
            case BUFF_CODE.PS_LaserRatePowerUpPer when laser?.data is { } skill:
                laser.add_skill_rate_power = share * skill.rate_power;
                break;
            case BUFF_CODE.PS_MissileRatePowerUpPer when missile?.data is { } skill:
                missile.add_skill_rate_power = share * skill.rate_power;
                break;
            case BUFF_CODE.PS_MissileDelayUpPer when missile is not null:
                it.add_skill1_delay -= share * missile.GetSkillDelay();
                it.add_skill1_delay2 -= share * missile.GetSkillDelay2();
                break;
            case BUFF_CODE.PS_NormalDelayUpPer:
                it.add_normal_delay -= fine;
                it.add_normal_delay2 -= fine;
                break;
            case BUFF_CODE.PS_Skill1DelayUpPer:
                it.add_skill1_delay -= fine;
                it.add_skill1_delay2 -= fine;
                break;
            case BUFF_CODE.PS_Skill2DelayUpPer:
                it.add_skill2_delay -= fine;
                it.add_skill2_delay2 -= fine;
                break;
        }
    }
}
