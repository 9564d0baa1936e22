namespace Vimra.Game;

/// <summary>The side to which something belongs.</summary>
public enum SideType
{
    All,
    LightSide,
    DarkSide,
    Max,
}
