namespace Vimra.Game;

/// <summary>
/// The stats of ships to which texts, parts and paints refer. Add_ begins what parts add, Thumb_ what portraits and Decal_ what
/// paints raise; Detail_ and ShipDetail_ are lines in the details of a ship. The gaps in the numbers keep those of other tables.
/// </summary>
public enum StatCode
{
    NONE,
    Add_Hp,
    Add_Shield,
    Add_Vimra,
    Add_Power,
    Add_MoveSpeed,
    Add_AimLength,
    Ship_Hpmax,
    Ship_Shieldmax,
    Ship_Vimramax,
    Ship_Power,
    Thumb_Powercore,
    Thumb_Shield,
    Thumb_MoveSpeed = 15,
    Thumb_SPcapacity = 18,
    Thumb_HP,
    Decal_Powercore,
    Decal_Shield,
    Decal_MoveSpeed = 24,
    Decal_HP = 27,
    Decal_Vimramax,
    Detail_APPowercore,
    Detail_APDurability,
    Detail_APShield,
    Detail_Missileoutput,
    Detail_Mobility,
    Detail_Powercore,
    Detail_Durability,
    Detail_Shield,
    Detail_SPcapacity,
    Detail_SPconsumption,
    Detail_Beamoutput,
    Detail_Beamhitspeed,
    Detail_Missilehitspeed,
    ShipDetail_MainWeapon,
    ShipDetail_MainDPS,
    ShipDetail_MainD,
    ShipDetail_MainAP,
    ShipDetail_MainLaunch,
    ShipDetail_SubWeapon,
    ShipDetail_SubDPS,
    ShipDetail_SubD,
    ShipDetail_SubAP,
    ShipDetail_SubLaunch,
    ShipDetail_SubProjSpeed,
    ShipDetail_MaxHP,
    ShipDetail_ShieldGenerate,
    ShipDetail_MaxShield,
    ShipDetail_MoveSpeed,
    ShipDetail_HPRecoverPS,
    ShipDetail_ShieldRecoverPS,
    ShipDetail_AllDamageDown,
    ShipDetail_CollisionDamageDown,
    ShipDetail_BeamDamageDown,
    ShipDetail_MissileDamageDown,
    ShipDetail_MTDamageDown,
    ShipDetail_SpecialCharge,
    ShipDetail_TagSkillTime,
    ShipDetail_CreditCount,
    ShipDetail_EXPCount,
    ShipDetail_ScoreCount,
    ShipDetail_RemainsChance,
    ShipDetail_InvestTime,
    ShipDetail_ScoutTime,
    ShipDetail_Size,
    Max,
}

/// <summary>Stats that stand in two columns of a table: their codes, and a value for each.</summary>
static class StatColumns
{
    /// <summary>The sum of the values for a stat; 0 if there is none.</summary>
    public static int SumOf(StatCode[] codes, int[] values, StatCode code)
    {
        int sum = 0;
        for (int i = 0; i < codes.Length; i++)
            if (codes[i] == code)
                sum += values[i];
        return sum;
    }
}
