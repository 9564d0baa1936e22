namespace Vimra.Game;

/// <summary>What a boost card is good for.</summary>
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
