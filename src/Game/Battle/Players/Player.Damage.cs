namespace Vimra.Game;

/// <summary>What hurts a ship and what mends it: first the shield goes, then the hull.</summary>
public partial class Player
{
    [ToBuild]
    public override void Damage(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType) { }

    /// <summary>The whole way of a blow, with all that can soften it.</summary>
    [ToBuild]
    public void DamageReal(float value, DAMAGE_ARMOR_TYPE type, Bullet? bullet, DAMAGE_FONT_TYPE fontType) { }

    [ToBuild]
    public override void DotDamage(float damage, DAMAGE_ARMOR_TYPE type) { }

    /// <summary>What a league run costs when it takes too long. Nothing softens it.</summary>
    [ToBuild]
    public void ChallengePenaltyDamage(float damage) { }

    /// <summary>Whether the numbers of this hit stay hidden.</summary>
    [ToBuild]
    public bool GetIsDamagePrint(Bullet? bullet) => default;

    /// <summary>After each change of hull or shield: the display follows, and what has lost both is lost.</summary>
    [ToBuild]
    public void DamagePrint() { }

    [ToBuild]
    public void HPRecovery(float value) { }

    [ToBuild]
    public void ShieldRecovery(float value) { }

    /// <summary>Mends the hull for all to see.</summary>
    [ToBuild]
    public void HpRecoveryAni(float value, bool revive) { }

    [ToBuild]
    public void ShieldRecoveryAni(float value, bool isSound) { }

    [ToBuild]
    public void VimraRecoveryAni(float value) { }

    /// <summary>Hides the warning of a weak hull for a while.</summary>
    [ToBuild]
    public void DisableHpWarning() { }

    [ToBuild]
    public void EnableHpWarning() { }

    /// <summary>Stuns it for so many seconds.</summary>
    [ToBuild]
    public void SetEMPApply(float applytime) { }
}
