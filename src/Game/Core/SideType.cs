namespace Vimra.Game;

/// <summary>Whom something belongs to.</summary>
public enum SideType
{
    All,
    LightSide,
    DarkSide,
    Max,
}
