namespace Vimra.Game;

/// <summary>The purposes of boost cards.</summary>
public enum BoostCardType
{
    None,
    Mix,
    Attack,
    Armor,
    Util,
    Hero,
    Max,
}
