namespace Vimra.Game;

/// <summary>The follow-up of a reply, mostly after a refused request.</summary>
public enum ResponseException
{
    None,
    Relogin,

    /// <summary>The game's version or data are out of date: the player logs in again, which brings the new ones.</summary>
    Update,
    Quit,
    Resend,
    InventoryExtend,
    ChallengeLobby,
    DeletedUser,
    CheckPlanetSupport,
}
