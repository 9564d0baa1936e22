using Vimra.Engine;
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game;

/// <summary>
/// The combat power of a ship, and the sources of its power, hull and shield. Rates are fractions: 0.05 is 5 %.
/// </summary>
public sealed class ShipAPValue
{
    /// <summary>The combat power that players see.</summary>
    public int total_ship_ap;

    /// <summary>The whole power.</summary>
    public int total_ship_power;

    /// <summary>The power without the bonus of the ship's class.</summary>
    public int total_ship_power_org;

    /// <summary>The points of the whole hull.</summary>
    public int total_ship_hp;

    /// <summary>The points of the full shield.</summary>
    public int total_ship_shield;

    /// <summary>The power from the growth of all ships of the side.</summary>
    public float d_ap_power;

    /// <summary>The power from the ship's own level and parts. The shares of all other sources are taken of it.</summary>
    public float d_ship_lv_parts_power;

    /// <summary>The power from the paint.</summary>
    public float d_decal_power;

    /// <summary>The power from the player's portrait.</summary>
    public float d_thumb_power;

    /// <summary>The power from the skills of the guild.</summary>
    public float d_guild_power;

    /// <summary>The power from boost cards.</summary>
    public float d_boost_power;

    /// <summary>The hull from the growth of all ships of the side.</summary>
    public float d_ap_hp;

    /// <summary>The hull from the ship's own level and parts.</summary>
    public float d_ship_lv_parts_hp;

    /// <summary>The hull from the paint.</summary>
    public float d_decal_hp;

    /// <summary>The hull from the player's portrait.</summary>
    public float d_thumb_hp;

    /// <summary>The hull from the ship's passive skills.</summary>
    public float d_rate_hp;

    /// <summary>The hull from the skills of the guild.</summary>
    public float d_guild_hp;

    /// <summary>The hull from boost cards.</summary>
    public float d_boost_hp;

    /// <summary>The shield from the growth of all ships of the side.</summary>
    public float d_ap_shield;

    /// <summary>The shield from the ship's own level and parts.</summary>
    public float d_ship_lv_parts_shield;

    /// <summary>The shield from the skills of the guild.</summary>
    public float d_guild_shield;

    /// <summary>The shield from boost cards.</summary>
    public float d_boost_shield;

    /// <summary>The part of <see cref="d_ship_lv_parts_power"/> that is the bonus of the ship's class.</summary>
    public float add_class_parts_power;

    /// <summary>The part of <see cref="d_ship_lv_parts_hp"/> that is the bonus of the ship's class.</summary>
    public float add_class_parts_hp;

    /// <summary>The part of <see cref="d_ship_lv_parts_shield"/> that is the bonus of the ship's class.</summary>
    public float add_class_parts_shield;

    /// <summary>The fraction that passive skills add to the damage of lasers.</summary>
    public float d_rate_passive_laser_power;

    /// <summary>The fraction that boost cards add to the damage of lasers.</summary>
    public float d_rate_boost_laser_power;

    /// <summary>The fraction that the leader adds to the damage of lasers.</summary>
    public float d_rate_leader_laser_power;

    /// <summary>The fraction that passive skills add to the damage of missiles.</summary>
    public float d_rate_passive_missile_power;

    /// <summary>The fraction that boost cards add to the damage of missiles.</summary>
    public float d_rate_boost_missile_power;

    /// <summary>The fraction that the leader adds to the damage of missiles.</summary>
    public float d_rate_leader_missile_power;

    /// <summary>How much sooner the guns fire because of boost cards, in thousandths of a percent.</summary>
    public float d_main_delay_boost_buff;

    /// <summary>How much sooner the guns fire because of the leader, in thousandths of a percent.</summary>
    public float d_main_delay_leader_buff;

    /// <summary>How much sooner the second weapon fires because of boost cards, in thousandths of a percent.</summary>
    public float d_secondary_delay_boost_buff;

    /// <summary>How much sooner the second weapon fires because of the leader, in thousandths of a percent.</summary>
    public float d_Secondary_delay_leader_buff;

    /// <summary>Calculates the values of a ship.</summary>
    /// <param name="record">The account's record of the ship; null for a ship at its first level.</param>
    /// <param name="epic">The epic stage that lends the ship and sets its levels; null for none.</param>
    public ShipAPValue(SHIP_DATA ship, P_ShipData? record, EPIC_STAGE_DATA? epic, ShipOwner owner)
    {
        if (HasBoard)
        {
            d_ap_power = ship.Rate_ap_power_apply * owner.Board.Power;
            d_ap_hp = ship.Rate_ap_HP_apply * owner.Board.HP;
            d_ap_shield = ship.Rate_ap_shield_apply * owner.Board.Shield;
        }
        var lent = epic?.LevelsOf(ship.id);
        AddLevel(ship, lent?.Level ?? record?.Level ?? 1);
        for (int slot = 0; slot < CDefine.MaxShipParts; slot++)
            AddPart(ship, slot, lent?.Parts ?? record?.Parts.ElementAtOrDefault(slot) ?? 1);
        if (!HasBoard)
            AddClass(ship.HiddenClass);
        if (record is not null)
        {
            AddDecal(Utility.ToId(record.Decal));
            AddThumbnail(Utility.ToId(owner.Thumbnail));
            AddGuild(owner.GuildSkills);
            AddBoostCards(record, owner.Cards);
        }
        AddPassives(ship, record, lent?.Skills);
        AddLeader(ship.leaderbuff_id);
        Sum();
    }

    /// <summary>Writes the totals into the ship's record.</summary>
    public void WriteTo(P_ShipData ship)
    {
        ship.AP = total_ship_ap;
        ship.HP = total_ship_hp;
        ship.Shield = total_ship_shield;
        ship.Power = total_ship_power;
    }

    /// <summary>The sum that the ship's own passive skills add to a buff.</summary>
    public int PassiveBuff(BUFF_CODE code) => passives[code];

    /// <summary>The total for one of three stats. For all others use <see cref="Utility.GetStat"/>.</summary>
    public int TotalOf(StatCode code)
    {
        switch (code)
        {
            case StatCode.Detail_APPowercore:
                return total_ship_power;
            case StatCode.Detail_APDurability:
                return total_ship_hp;
            case StatCode.Detail_APShield:
                return total_ship_shield;
            default:
                Log.Once(LogKind.Error, $"{code} has no total.");
                return 0;
        }
    }

    readonly Buffs passives = new();

    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Whether the growth of all ships counts, instead of the bonus of the ship's class.</summary>
    internal static bool HasBoard => PLAY_DATA.ins.IsOn(PLAY_DATA.OP_KEY.IS_TOTAL_AP);

    void AddLevel(SHIP_DATA ship, int level)
    {
        var rates = Data.lvShip.dic.GetValueOrDefault(level);
        d_ship_lv_parts_power = ship.power + ship.StandardPower * (rates?.rate_power ?? 0);
        d_ship_lv_parts_hp = ship.hpmax + ship.StandardHPmax * (rates?.rate_hp ?? 0);
        d_ship_lv_parts_shield = ship.shieldmax + ship.StandardShieldmax * (rates?.rate_shield ?? 0);
    }

    void AddPart(SHIP_DATA ship, int slot, int level)
    {
        var levels = Data.dataShipParts.m_Dic.GetValueOrDefault(ship.ShipGroupId)?.ElementAtOrDefault(slot) ?? [];
        if (SHIP_PARTS_DATA_LIST.At(levels, level) is not { } part)
            return;
        d_ship_lv_parts_power += part.ValueOf(StatCode.Add_Power);
        d_ship_lv_parts_hp += part.ValueOf(StatCode.Add_Hp);
        d_ship_lv_parts_shield += part.ValueOf(StatCode.Add_Shield);
    }

    void AddClass(int hiddenClass)
    {
        add_class_parts_power = d_ship_lv_parts_power * Rate("RC_PowerRate");
        add_class_parts_hp = d_ship_lv_parts_hp * Rate("RC_HPRate");
        add_class_parts_shield = d_ship_lv_parts_shield * Rate("RC_ShieldRate");
        d_ship_lv_parts_power += add_class_parts_power;
        d_ship_lv_parts_hp += add_class_parts_hp;
        d_ship_lv_parts_shield += add_class_parts_shield;

        float Rate(string name) => Data.dataSystem.GetValue($"{name}_{hiddenClass}", 1000) * 0.001f - 1;
    }

    void AddDecal(int id)
    {
        if (!Data.dataShipDecal.dic.TryGetValue(id, out var decal))
            return;
        d_decal_power = decal.ShareOf(StatCode.Decal_Powercore) * d_ship_lv_parts_power;
        d_decal_hp = decal.ShareOf(StatCode.Decal_HP) * d_ship_lv_parts_hp;
    }

    void AddThumbnail(int id)
    {
        if (!Data.dataThumbnail.dic.TryGetValue(id, out var portrait))
            return;
        d_thumb_power = portrait.ShareOf(StatCode.Thumb_Powercore) * d_ship_lv_parts_power;
        d_thumb_hp = portrait.ShareOf(StatCode.Thumb_HP) * d_ship_lv_parts_hp;
    }

    void AddGuild(IEnumerable<string> skills)
    {
        var buffs = new Buffs();
        foreach (string id in skills)
            if (Data.dataGuildSkill.m_Dic.TryGetValue(Utility.ToId(id), out var skill))
                buffs.Add(skill.SkillBuffId);
        d_guild_power = buffs.Share(BUFF_CODE.PS_PowerUpPer) * d_ship_lv_parts_power;
        d_guild_hp = buffs.Share(BUFF_CODE.PS_MaxHPUpPer) * d_ship_lv_parts_hp;
        d_guild_shield = buffs.Share(BUFF_CODE.PS_MaxShieldUpPer) * d_ship_lv_parts_shield;
    }

    void AddBoostCards(P_ShipData record, IReadOnlyDictionary<string, P_BoostCardData> cards)
    {
        var buffs = new Buffs();
        foreach (string? id in record.BoostCard)
            if (
                !string.IsNullOrEmpty(id)
                && cards.TryGetValue(id, out var card)
                && Data.dataBoostCard.m_Dic.TryGetValue(Utility.ToId(card.RecordID), out var row)
            )
                foreach (var skill in row.SkillDataList.Where(static it => it.skillType == BoostCardSkillType.Passive))
                    buffs.Add(skill.skillId, skill.skillValue);
        d_boost_power = buffs.Share(BUFF_CODE.PS_PowerUpPer) * d_ship_lv_parts_power;
        d_boost_hp = buffs.Share(BUFF_CODE.PS_MaxHPUpPer) * d_ship_lv_parts_hp;
        d_boost_shield = buffs.Share(BUFF_CODE.PS_MaxShieldUpPer) * d_ship_lv_parts_shield;
        d_rate_boost_laser_power = buffs.Share(BUFF_CODE.PS_LaserRatePowerUpPer);
        d_rate_boost_missile_power = buffs.Share(BUFF_CODE.PS_MissileRatePowerUpPer);
        d_main_delay_boost_buff = buffs[BUFF_CODE.PS_NormalDelayUpPer];
        d_secondary_delay_boost_buff = buffs[BUFF_CODE.PS_Skill1DelayUpPer];
    }

    /// <summary>Adds the passive skills with the values of their levels.</summary>
    /// <param name="lentLevel">The level of all skills of a lent ship; null for a ship of an account.</param>
    void AddPassives(SHIP_DATA ship, P_ShipData? record, int? lentLevel)
    {
        foreach (var skill in Data.dataShipSkill.SkillsOf(ship.ShipGroupId))
        {
            int level = lentLevel ?? record?.SkillList.GetValueOrDefault($"{skill.SkillId}") ?? 0;
            if (skill.IsPassive && Data.dataShipSkillLevel.ValuesAt(skill, level) is [int value, ..])
                passives.AddValue(ship.GetSkillId(skill.SkillKind), value);
        }
        d_rate_hp = passives.Share(BUFF_CODE.PS_MaxHPUpPer) * d_ship_lv_parts_hp;
        d_rate_passive_laser_power = passives.Share(BUFF_CODE.PS_LaserRatePowerUpPer);
        d_rate_passive_missile_power = passives.Share(BUFF_CODE.PS_MissileRatePowerUpPer);
    }

    void AddLeader(int id)
    {
        var buffs = new Buffs();
        if (Data.dataLeaderBuffCondition.dic.TryGetValue(id, out var leader))
            buffs.Add(leader.SkillBuffID);
        d_rate_leader_laser_power = buffs.Share(BUFF_CODE.PS_LaserRatePowerUpPer);
        d_rate_leader_missile_power = buffs.Share(BUFF_CODE.PS_MissileRatePowerUpPer);
        d_main_delay_leader_buff = buffs[BUFF_CODE.PS_NormalDelayUpPer];
        d_Secondary_delay_leader_buff = buffs[BUFF_CODE.PS_Skill1DelayUpPer];
    }

    void Sum()
    {
        float power =
            d_ap_power + d_ship_lv_parts_power + d_decal_power + d_thumb_power + d_guild_power + d_boost_power;
        float hp = d_ap_hp + d_ship_lv_parts_hp + d_decal_hp + d_thumb_hp + d_rate_hp + d_guild_hp + d_boost_hp;
        float shield = d_ap_shield + d_ship_lv_parts_shield + d_guild_shield + d_boost_shield;
        total_ship_power = Whole(power);
        total_ship_power_org = Whole(power - add_class_parts_power);
        total_ship_hp = Whole(hp);
        total_ship_shield = Whole(shield);
        total_ship_ap = HasBoard ? total_ship_shield + total_ship_power + total_ship_hp : Whole(power + hp + shield);
    }

    static int Whole(float value) => (int)MathF.Round(value);

    /// <summary>The sums of several buffs, by their code. Share converts percents to a fraction.</summary>
    sealed class Buffs
    {
        public int this[BUFF_CODE code] => sums.GetValueOrDefault(code);

        public float Share(BUFF_CODE code) => this[code] * 0.01f;

        /// <summary>Adds a buff with the value of its table, and an extra amount.</summary>
        public void Add(int id, int more = 0)
        {
            if (Data.dataBuff.m_Dic.TryGetValue(id, out var buff))
                sums[buff.BuffCode] = this[buff.BuffCode] + buff.Value1 + more;
        }

        /// <summary>Adds a buff with another value than that of its table.</summary>
        public void AddValue(int id, int value)
        {
            if (Data.dataBuff.m_Dic.TryGetValue(id, out var buff))
                sums[buff.BuffCode] = this[buff.BuffCode] + value;
        }

        readonly Dictionary<BUFF_CODE, int> sums = [];
    }
}
