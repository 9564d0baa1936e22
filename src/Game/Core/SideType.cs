namespace Vimra.Game;

/// <summary>The side to which something belongs.</summary>
public enum SideType
{
    /// <summary>Both sides alike. Where a player supports a planet: neither.</summary>
    All,
    LightSide,
    DarkSide,

    /// <summary>No side, because none has been named yet.</summary>
    Max,
}
