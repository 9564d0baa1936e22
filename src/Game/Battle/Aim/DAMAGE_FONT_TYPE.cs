namespace Vimra.Game;

/// <summary>The kinds of texts that float up. The names are keys of the table of their looks.</summary>
public enum DAMAGE_FONT_TYPE
{
    Default,
    Damage,

    /// <summary>The damage of a collision.</summary>
    Crash,

    /// <summary>The damage of a weapon. Its look also depends on the armour that the weapon is made for.</summary>
    DamageType,

    /// <summary>The damage that a debuff repeats.</summary>
    DotTime,

    /// <summary>The damage that a debuff repeats, made for shields.</summary>
    DotTimeIon,
    RecoveryHP,
    RecoveryShield,
    Buff,
    DeBuff,
}
