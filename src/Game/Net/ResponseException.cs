namespace Vimra.Game;

/// <summary>
/// The follow-up of a reply, mostly after a refused request. Those without one of their own in
/// <see cref="NetworkConnector"/> lead to a new login.
/// </summary>
public enum ResponseException
{
    None,
    Relogin,
    Update,
    Quit,
    Resend,
    InventoryExtend,
    ChallengeLobby,
    DeletedUser,
    CheckPlanetSupport,
}
