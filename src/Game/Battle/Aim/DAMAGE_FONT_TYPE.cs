namespace Vimra.Game;

/// <summary>The kinds of texts that float up. The names are keys of the table of their looks.</summary>
public enum DAMAGE_FONT_TYPE
{
    Default,
    Damage,
    Crash,
    DamageType,
    DotTime,
    DotTimeIon,
    RecoveryHP,
    RecoveryShield,
    Buff,
    DeBuff,
}
