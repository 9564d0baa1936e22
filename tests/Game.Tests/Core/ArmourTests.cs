/*
 * Checks how Utility weighs a hit by the armour it strikes, the armour it is made for and the
 * shield that is left, with bonuses of 50 % for heavy armour and 20 % for shields.
 */
using static Vimra.Game.DAMAGE_ARMOR_TYPE;

namespace Vimra.Game.Tests;

/// <summary>Hits against the different kinds of armour.</summary>
public sealed class ArmourTests : NetTest
{
    public ArmourTests()
    {
        PLAY_DATA.ins.HeavyArmor_DamageUp_Rate = 0.5f;
        PLAY_DATA.ins.Shield_DamageUp_Rate = 0.2f;
    }

    /// <summary>
    /// The shield comes before the armour under it: 100 grows to 120 for shields, and the bonus for
    /// Heavy_Armor is withheld.
    /// </summary>
    [Theory]
    [InlineData(Heavy_Armor, 100)]
    [InlineData(Shield, 120)]
    public void While_a_shield_lasts_only_hits_made_for_shields_are_stronger(DAMAGE_ARMOR_TYPE madeFor, float power) =>
        Assert.Equal(power, Utility.GetPower(Heavy_Armor, madeFor, 100, 1, new AIR_DATA { shield = 1 }), 0.01f);

    /// <summary>
    /// With the shield at 0 its bonus is gone even for Shield armour, while heavy armour gives 100
    /// * 1.5 = 150.
    /// </summary>
    [Theory]
    [InlineData(Heavy_Armor, Heavy_Armor, 150)]
    [InlineData(Shield, Shield, 100)]
    public void Without_a_shield_hits_made_for_the_armour_are_stronger(
        DAMAGE_ARMOR_TYPE armour,
        DAMAGE_ARMOR_TYPE madeFor,
        float power
    ) => Assert.Equal(power, Utility.GetPower(armour, madeFor, 100, 1, new AIR_DATA { shield = 0 }), 0.01f);

    [Fact]
    public void No_hit_repairs_a_ship() =>
        Assert.Equal(0, Utility.GetPower(Heavy_Armor, Heavy_Armor, -5, 1, new AIR_DATA()));

    [Fact]
    public void A_shield_lessens_the_damage() => Assert.Equal(80, Utility.GetDamage(Shield, 100), 0.01f);
}
