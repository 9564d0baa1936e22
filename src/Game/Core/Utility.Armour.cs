namespace Vimra.Game;

// The damage of hits against the different kinds of armour.
public static partial class Utility
{
    /// <summary>
    /// The power of a hit before the target's defence. It is higher if the hit is made for the target's armour.
    /// </summary>
    public static float GetPower(
        DAMAGE_ARMOR_TYPE armertype,
        DAMAGE_ARMOR_TYPE damagetype,
        float power,
        float skill_rate_power,
        AIR_DATA data
    ) => MathF.Max(power * skill_rate_power * (1 + GetBonus(armertype, damagetype, data)), 0);

    /// <summary>The fraction by which a hit is stronger because it is made for this armour; 0 if it isn't.</summary>
    public static float GetBonus(DAMAGE_ARMOR_TYPE armertype, DAMAGE_ARMOR_TYPE damagetype, AIR_DATA data)
    {
        // While the target has a shield, only hits made for shields are stronger.
        bool fits =
            data.shield > 0
                ? damagetype == DAMAGE_ARMOR_TYPE.Shield
                : damagetype != DAMAGE_ARMOR_TYPE.Shield && damagetype == armertype;
        return fits ? FactorOf(damagetype) : 0;
    }

    /// <summary>The damage after the armour: a shield lessens it, other armour raises it.</summary>
    public static float GetDamage(DAMAGE_ARMOR_TYPE armertype, float damage) =>
        armertype == DAMAGE_ARMOR_TYPE.Shield ? damage * (1 - FactorOf(armertype)) : damage * (1 + FactorOf(armertype));

    static float FactorOf(DAMAGE_ARMOR_TYPE type) =>
        type switch
        {
            DAMAGE_ARMOR_TYPE.Light_Armor => PLAY_DATA.ins.LightArmor_DamageUp_Rate,
            DAMAGE_ARMOR_TYPE.Medium_Armor => PLAY_DATA.ins.MediumArmor_DamageUp_Rate,
            DAMAGE_ARMOR_TYPE.Heavy_Armor => PLAY_DATA.ins.HeavyArmor_DamageUp_Rate,
            DAMAGE_ARMOR_TYPE.Shield => PLAY_DATA.ins.Shield_DamageUp_Rate,
            _ => 0,
        };
}
