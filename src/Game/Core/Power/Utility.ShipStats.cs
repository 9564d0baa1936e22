using System.Globalization;

namespace Vimra.Game;

// The stats of a ship, as shown in panels and in the preview of its next grade.
public static partial class Utility
{
    /// <summary>
    /// A stat of a ship at a level. Parts have the levels of the player's ship; they are at level 1 if the player doesn't have
    /// it.
    /// </summary>
    /// <param name="isEpic">Whether the ship flies in an epic stage, where its stats come from the account's power.</param>
    public static float GetStat(StatCode statCode, SHIP_DATA data, int lv, bool isEpic = false)
    {
        var level = PLAY_DATA.ins.lvShip.dic.GetValueOrDefault(lv);
        bool hasBoard = ShipAPValue.HasBoard;
        return statCode switch
        {
            StatCode.Add_Hp => isEpic ? Strength(100) : data.hpmax,
            StatCode.Add_Shield => isEpic ? Strength(200) : data.shieldmax,
            StatCode.Add_Vimra => isEpic ? Strength(50) : data.vimramax,
            StatCode.Add_Power => isEpic ? Strength(100) : data.power,
            StatCode.Add_MoveSpeed => isEpic ? Strength(2000) : data.move_speed,
            StatCode.Add_AimLength => isEpic ? Strength(1500) : data.aim_length,
            StatCode.Detail_APPowercore => hasBoard ? data.Rate_ap_power_apply * 100 : data.power,
            StatCode.Detail_APDurability => hasBoard ? data.Rate_ap_HP_apply * 100 : data.hpmax,
            StatCode.Detail_APShield => hasBoard ? data.Rate_ap_shield_apply * 100 : data.shieldmax,
            StatCode.Detail_Missileoutput => (Shot(data.skill1)?.rate_power ?? 0) * 100,
            StatCode.Detail_Mobility => data.move_speed * 100,
            StatCode.Detail_Powercore => data.power
                + (level?.rate_power ?? 0) * data.StandardPower
                + GetPartsDataStatCodeValue(data, StatCode.Add_Power),
            StatCode.Detail_Durability => data.hpmax
                + (level?.rate_hp ?? 0) * data.StandardHPmax
                + GetPartsDataStatCodeValue(data, StatCode.Add_Hp),
            StatCode.Detail_Shield => data.shieldmax
                + (level?.rate_shield ?? 0) * data.StandardShieldmax
                + GetPartsDataStatCodeValue(data, StatCode.Add_Shield),
            StatCode.Detail_SPcapacity => data.vimramax,
            StatCode.Detail_SPconsumption => data.vimra_need,
            StatCode.Detail_Beamoutput => (Shot(data.normal_skill)?.rate_power ?? 0) * 100,
            StatCode.Detail_Beamhitspeed => Shot(data.normal_skill)?.delay ?? 0,
            StatCode.Detail_Missilehitspeed => Shot(data.skill1)?.delay ?? 0,
            _ => 0,
        };

        // The larger the share, the less a stat grows with the account's power.
        float Strength(float share) => Own.BoardData.GetScore(BoardType.AP, data.type_side) / share;
    }

    /// <summary>The text of a stat, with its unit.</summary>
    public static string GetStatStr(StatCode statCode, float value) =>
        statCode switch
        {
            >= StatCode.Detail_Mobility and <= StatCode.Detail_SPconsumption => Default(Ceil(value)),
            >= StatCode.Detail_APPowercore and <= StatCode.Detail_Missileoutput or StatCode.Detail_Beamoutput =>
                $"{Default(Ceil(value))}%",
            StatCode.Detail_Beamhitspeed or StatCode.Detail_Missilehitspeed => STAT_OPTION_DATA_LIST.GetString(
                Default(MathF.Ceiling(value * 10) * 0.1f),
                STAT_OPTION_DATA.Seconds
            ),
            _ => Default(value),
        };

    /// <summary>Rounds up, but ignores the rounding errors of single precision.</summary>
    public static float Ceil(float value) =>
        (decimal)value - (decimal)MathF.Floor(value) > 0 ? MathF.Floor(value) + 1 : MathF.Floor(value);

    /// <summary>The amount that all parts of a ship add to a stat.</summary>
    public static int GetPartsDataStatCodeValue(SHIP_DATA data, StatCode statCode)
    {
        var own = Own.FindShip(data.id);
        int sum = 0,
            slot = 0;
        foreach (var levels in PLAY_DATA.ins.dataShipParts.m_Dic.GetValueOrDefault(data.ShipGroupId) ?? [])
        {
            int level = own is null ? 1 : own.Parts.ElementAtOrDefault(slot);
            slot++;
            sum += levels.FindLast(it => it.Level == level)?.ValueOf(statCode) ?? 0;
        }
        return sum;
    }

    /// <summary>The amount that a level of a part adds to one of the first four stats.</summary>
    /// <param name="index">The index of the stat in the row.</param>
    /// <param name="tab">The part, from 0.</param>
    public static int GetDefualtPartValue(StatCode code, int index, int gruop, int tab, int lv) =>
        code is >= StatCode.Add_Hp and <= StatCode.Add_Power
            ? PLAY_DATA
                .ins.dataShipParts.m_Dic.GetValueOrDefault(gruop)
                ?.ElementAtOrDefault(tab)
                ?.ElementAtOrDefault(lv - 1)
                ?.StatVaules.ElementAtOrDefault(index)
                ?? 0
            : 0;

    static SKILL_DATA? Shot(int id) => PLAY_DATA.ins.dataSkill.dic.GetValueOrDefault(id);

    static string Default(float value) => value.ToString("G7", CultureInfo.InvariantCulture);
}
