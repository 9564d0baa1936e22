namespace Vimra.Game;

/// <summary>
/// The follow-up of a reply, mostly after a refused request. Those without one of their own in
/// <see cref="NetworkConnector"/> lead to a new login.
/// </summary>
public enum ResponseException
{
    None,
    Relogin,

    /// <summary>The game is too old. With the new login, the start offers the new version.</summary>
    Update,

    /// <summary>Closes the game.</summary>
    Quit,

    /// <summary>Sends the same request again.</summary>
    Resend,

    /// <summary>Offers a larger inventory. This one also comes after a request that succeeded.</summary>
    InventoryExtend,

    /// <summary>Leaves the battle, or goes back to the lobby's main view, because the league is closed.</summary>
    ChallengeLobby,

    /// <summary>Offers to restore an account that waits for its deletion.</summary>
    DeletedUser,

    /// <summary>Leads to a new login, like all without a follow-up of their own. The local server never sends it.</summary>
    CheckPlanetSupport,
}
