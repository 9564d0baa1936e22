using System.Globalization;
using Vimra.Engine;
using static Vimra.Game.BUFF_DATA_LIST;

namespace Vimra.Game;

// The texts for the details of a ship, stat by stat.
public static partial class Utility
{
    /// <summary>A part of the names of all models of missiles.</summary>
    internal const string SKILL_TAIL = "tail";

    /// <summary>A part of the names of all models of torpedoes.</summary>
    internal const string SKILL_MISSILE = "missile";

    /// <summary>Whether a weapon fires missiles or torpedoes.</summary>
    /// <param name="kind"><see cref="SKILL_TAIL"/> or <see cref="SKILL_MISSILE"/>.</param>
    internal static bool Fires(SKILL_DATA? weapon, string kind) => weapon?.model.Contains(kind) == true;

    /// <summary>The text of a detail; "-" if the ship has no such value, and empty if its power hasn't been calculated.</summary>
    /// <param name="pData">The ship as its owner has it; null if it has no owner.</param>
    /// <param name="host">The other player who owns the ship; null for the player's own.</param>
    public static string GetStatValue(
        SHIP_DATA data,
        P_ShipData? pData,
        StatCode statCode,
        int shipLv,
        P_UserBase? host = null
    )
    {
        var powers = PLAY_DATA.ins.dataTotalAPValue;
        var power = pData is null || host is not null ? powers.shipValue : powers.GetUserShipValue(data.id);
        if (power is null)
            return "";
        string text = new ShipDetails(data, pData, power, shipLv, host ?? Own, SkillsOf(host)).TextOf(statCode);
        return text is "" or "0" or "-0" ? "-" : text;

        static IEnumerable<string> SkillsOf(P_UserBase? host) =>
            host is null ? PLAY_DATA.ins.pGuildData?.GuildData?.SkillList ?? [] : ShipOwner.SkillsOf(host);
    }

    /// <summary>The speed of a ship as a word.</summary>
    public static string SpeedOf(SHIP_DATA ship) =>
        Text.Strings(
            ship.move_speed switch
            {
                >= FastSpeed => "SM_ShipPopup_MSFast",
                >= NormalSpeed => "SM_ShipPopup_MSNormal",
                _ => "SM_ShipPopup_MSSlow",
            }
        );

    // The least speeds of ships that are called fast or normal.
    const float FastSpeed = 12;
    const float NormalSpeed = 10;

    /// <summary>The average seconds between two shots of a weapon that fires in bursts.</summary>
    /// <param name="delay">The pause after a burst; for a weapon without bursts the seconds between two shots.</param>
    /// <param name="delay2">The seconds between two shots of a burst; 0 for a weapon without bursts.</param>
    /// <param name="count">The shots of a burst.</param>
    /// <param name="buffValue">The reduction by buffs, in thousandths of a percent.</param>
    public static float GetDelay(float delay, float delay2, int count, int shipLv, float buffValue)
    {
        if (!PLAY_DATA.ins.lvShip.dic.TryGetValue(shipLv, out var level))
            return 0;
        return delay2 > 0 ? (Sooner(delay) + Sooner(delay2) * (count - 1)) / count : Sooner(delay);

        float Sooner(float it)
        {
            it -= level.Beam_DelayDownPer * it;
            return it - it * buffValue * BUFF_DATA_LIST.OfThousandthPercent;
        }
    }

    /// <summary>The value of a buff as it is shown. Most percentages are stored in thousandths.</summary>
    public static float GetBuffStatValue(BUFF_CODE code, float value) =>
        code
            is BUFF_CODE.PS_HPRepairTimePer
                or BUFF_CODE.PS_ShieldRecoveryTimePer
                or BUFF_CODE.PS_DamageDownPer
                or BUFF_CODE.PS_DamageDownToCrashPer
                or BUFF_CODE.PS_TagCoolTimeDownAdd
                or BUFF_CODE.PS_ScoutTimeDownPer
                or BUFF_CODE.PS_InSpaceDamageDownPer
                or BUFF_CODE.PS_InAtmosphereDamageDownPer
                or BUFF_CODE.PS_ToEliteBonusDamageUpPer
                or BUFF_CODE.PS_ToBossBonusDamageUpPer
                or BUFF_CODE.PS_KillDebrisUpPer
            ? value * 0.001f
            : value;

    /// <summary>The sum that a ship's boost cards add to a passive buff.</summary>
    /// <param name="ship">The ship as its owner has it; null if it has no owner.</param>
    public static float GetBoostBuff(P_ShipData? ship, P_UserBase owner, BUFF_CODE code)
    {
        var data = PLAY_DATA.ins;
        float sum = 0;
        foreach (string? slot in ship?.BoostCard ?? [])
            if (!string.IsNullOrEmpty(slot) && owner.BoostCardList.TryGetValue(slot, out var card))
                foreach (var skill in data.dataBoostCard.GetBoostCardData(ToId(card.RecordID))?.SkillDataList ?? [])
                    if (
                        skill.skillType == BoostCardSkillType.Passive
                        && data.dataBuff.m_Dic.TryGetValue(skill.skillId, out var buff)
                        && buff.BuffCode == code
                    )
                        sum += buff.Value1 + skill.skillValue;
        return sum;
    }

    sealed class ShipDetails(
        SHIP_DATA ship,
        P_ShipData? pData,
        ShipAPValue power,
        int level,
        P_UserBase owner,
        IEnumerable<string> guildSkills
    )
    {
        public string TextOf(StatCode code) =>
            code switch
            {
                StatCode.ShipDetail_MainWeapon => LauncherOf(main) ?? Text.Strings("SM_ShipPopup_BeamCannon"),
                StatCode.ShipDetail_MainDPS => PerSecond(MainDamage * MainMuzzles, MainDelay),
                StatCode.ShipDetail_MainD => Say(MainDamage, "#,0.#"),
                StatCode.ShipDetail_MainAP => Say(MainDelay, "0.####"),
                StatCode.ShipDetail_MainLaunch => main is null ? "" : $"{MainMuzzles}",
                StatCode.ShipDetail_SubWeapon => LauncherOf(sub) ?? "",
                StatCode.ShipDetail_SubDPS => PerSecond(SubDamage * SubMuzzles, SubDelay),
                StatCode.ShipDetail_SubD => Say(SubDamage, "#,0.#"),
                StatCode.ShipDetail_SubAP => Say(SubDelay, "0.####"),
                StatCode.ShipDetail_SubLaunch => sub is null ? "" : $"{SubMuzzles}",
                StatCode.ShipDetail_SubProjSpeed => Fires(sub, SKILL_MISSILE)
                    ? Text.Strings("SM_ShipPopup_ProjectileSlow")
                : Fires(sub, SKILL_TAIL) ? Text.Strings("SM_ShipPopup_ProjectileFast")
                : "",
                StatCode.ShipDetail_MaxHP => Say(power.total_ship_hp - power.add_class_parts_hp, "#,0.#"),
                StatCode.ShipDetail_ShieldGenerate => Text.Strings(
                    ship.StandardShieldmax >= 1 ? "SM_ShipPopup_ShieldGenEquip" : "SM_ShipPopup_ShieldGenNone"
                ),
                StatCode.ShipDetail_MaxShield => Say(power.total_ship_shield - power.add_class_parts_shield, "#,0.#"),
                StatCode.ShipDetail_MoveSpeed => SpeedOf(ship),
                StatCode.ShipDetail_HPRecoverPS => Say(WithLeader(BUFF_CODE.PS_HPRepairTimePer), "0.##"),
                StatCode.ShipDetail_ShieldRecoverPS => Say(WithLeader(BUFF_CODE.PS_ShieldRecoveryTimePer), "0.##"),
                StatCode.ShipDetail_AllDamageDown => Say(WithGuild(BUFF_CODE.PS_DamageDownPer), "0.###"),
                StatCode.ShipDetail_CollisionDamageDown => Say(WithGuild(BUFF_CODE.PS_DamageDownToCrashPer), "0.###"),
                StatCode.ShipDetail_BeamDamageDown => Say(WithLeader(BUFF_CODE.PS_LaserDamageDownPer), "0.##"),
                StatCode.ShipDetail_MTDamageDown => Say(WithLeader(BUFF_CODE.PS_MissileDamageDownPer), "0.##"),
                StatCode.ShipDetail_SpecialCharge => main is null
                    ? ""
                    : Say(MathF.Round(MainMuzzles * ship.vimra_recoveryHit), "0"),
                StatCode.ShipDetail_TagSkillTime => Say(FromShip(BUFF_CODE.PS_TagCoolTimeDownAdd), "0.#"),
                StatCode.ShipDetail_CreditCount => Say(WithLeader(BUFF_CODE.PS_RewardMoneyAdd), "0"),
                StatCode.ShipDetail_ScoreCount => Say(FromShip(BUFF_CODE.PS_KillScoreUpPer), "0.#"),
                StatCode.ShipDetail_RemainsChance => Say(FromShip(BUFF_CODE.PS_KillDebrisUpPer), "0.#"),
                StatCode.ShipDetail_Size => GetString(FirstSize + (int)ship.Size_Type, PLAY_DATA.ins.strUI),
                _ => "",
            };

        // The id of the text for the first size. The texts of the others follow.
        const int FirstSize = 47;

        /// <summary>The ship's guns; null if it has none.</summary>
        readonly SKILL_DATA? main = Shot(ship.normal_skill);

        /// <summary>The ship's missiles or torpedoes; null if it has none.</summary>
        readonly SKILL_DATA? sub = Shot(ship.skill1);

        float? MainDamage =>
            DamageOf(
                main,
                SHIP_SKILL_DATA.Guns,
                power.d_rate_passive_laser_power + power.d_rate_leader_laser_power + power.d_rate_boost_laser_power
            );

        float? SubDamage =>
            DamageOf(
                sub,
                SHIP_SKILL_DATA.Skill1,
                power.d_rate_passive_missile_power
                    + power.d_rate_leader_missile_power
                    + power.d_rate_boost_missile_power
            );

        float? MainDelay => DelayOf(main, power.d_main_delay_boost_buff + power.d_main_delay_leader_buff);

        float? SubDelay => DelayOf(sub, power.d_secondary_delay_boost_buff + power.d_Secondary_delay_leader_buff);

        /// <summary>The number of guns that fire at once.</summary>
        int MainMuzzles =>
            main?.type switch
            {
                SKILL_DATA.EveryOther => Math.Max(1, Muzzles / 2),
                SKILL_DATA.AllGuns => Muzzles,
                _ => 1,
            };

        /// <summary>The number of launchers that fire at once.</summary>
        int SubMuzzles => sub?.type == SKILL_DATA.AllLaunchers ? Muzzles : 1;

        /// <summary>The number of muzzles. Known only while the ship stands in the hangar, otherwise 1.</summary>
        int Muzzles => LobbyManager.ins?.lobbyShips.OrNull()?.MuzzlesOf(ship) ?? 1;

        /// <summary>The damage of a shot, as in battle: bonuses count for the weapon at its first level.</summary>
        float? DamageOf(SKILL_DATA? weapon, int kind, float bonus) =>
            (weapon?.rate_power * (1 + bonus) + RaisedBy(kind)) * power.total_ship_power_org;

        /// <summary>The share of the ship's power that the level of a weapon adds to its shots.</summary>
        float RaisedBy(int kind)
        {
            var data = PLAY_DATA.ins;
            if (data.dataShipSkill.SkillsOf(ship.ShipGroupId).Find(it => it.SkillKind == kind) is not { } skill)
                return 0;
            int own = pData?.SkillList.GetValueOrDefault($"{skill.SkillId}") ?? 0;
            int at = Array.IndexOf(skill.StatCodes, SHIP_SKILL_LEVEL_DATA_LIST.STATCODE.Add_Rate_Power);
            // In thousandths.
            return data.dataShipSkillLevel.ValuesAt(skill, own).ElementAtOrDefault(at) * 0.001f;
        }

        float? DelayOf(SKILL_DATA? skill, float buff) =>
            skill is null ? null
            : skill is { delay2: > 0, count: > 0 } ? GetDelay(skill.delay2, skill.delay, skill.count, level, buff)
            : GetDelay(skill.delay, 0, 1, level, buff);

        /// <summary>The name of a weapon that fires missiles; null for any other.</summary>
        static string? LauncherOf(SKILL_DATA? weapon) =>
            Fires(weapon, SKILL_TAIL) ? Text.Strings("SM_ShipPopup_MissileLauncher")
            : Fires(weapon, SKILL_MISSILE) ? Text.Strings("SM_ShipPopup_TorpedoLauncher")
            : null;

        /// <summary>The value of a buff that the ship gives as a lead.</summary>
        float Leader(BUFF_CODE code) =>
            GetBuffStatValue(code, PLAY_DATA.ins.dataLeaderBuffCondition.GetBuffValue(ship.leaderbuff_id, code));

        /// <summary>The value of a buff from the ship's skills and boost cards.</summary>
        float FromShip(BUFF_CODE code) =>
            GetBuffStatValue(code, power.PassiveBuff(code) + GetBoostBuff(pData, owner, code));

        /// <summary>The value of a buff from the ship itself and from its buff as a lead.</summary>
        float WithLeader(BUFF_CODE code) => Leader(code) + FromShip(code);

        /// <summary>The same with the skills of the owner's guild.</summary>
        float WithGuild(BUFF_CODE code)
        {
            var data = PLAY_DATA.ins;
            float sum = WithLeader(code);
            foreach (string id in guildSkills)
                if (
                    data.dataGuildSkill.m_Dic.TryGetValue(ToId(id), out var skill)
                    && data.dataBuff.m_Dic.TryGetValue(skill.SkillBuffId, out var buff)
                    && buff.BuffCode == code
                )
                    sum += GetBuffStatValue(code, buff.Value1);
            return sum;
        }

        static string PerSecond(float? damage, float? delay) => delay > 0 ? Say(damage / delay, "#,0.#") : "";

        static string Say(float? value, string format) => value?.ToString(format, CultureInfo.InvariantCulture) ?? "";
    }
}
