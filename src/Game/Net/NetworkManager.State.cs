using Vimra.Engine;

namespace Vimra.Game;

// The session, the account, and the messages to the screens. What belongs to one feature is in its own file.
public sealed partial class NetworkManager
{
    /// <summary>The newest hub; it outlives all scenes until the next login.</summary>
    public static NetworkManager ins => live.OrNull()!;

    /// <summary>Screens subscribe here to be told when a reply has changed what they show.</summary>
    public static readonly ScreenEvents<ScreenEvent> Screens = new();

    /// <summary>The address of the game server; empty before the login.</summary>
    public string AuthUrl => _authUrl;

    /// <summary>The token of the session; empty before the login.</summary>
    public string SessionToken => Token;

    /// <summary>The account's id; null before the login.</summary>
    public string? UserID;

    /// <summary>The address of the pictures that the server names; empty without one.</summary>
    public string URL_IMAGES = "";

    /// <summary>The account, as the server last told it.</summary>
    public P_UserData userData = new();

    /// <summary>The part of the account that only its player sees.</summary>
    public P_UserExtraData ExtraData = new();

    /// <summary>
    /// The fuel that screens show: that of the account, and what has come back since with time. While rewards with a new account
    /// level are credited, it is the fuel before that level.
    /// </summary>
    public int CurrentPlayToken;

    /// <summary>The window to come back to from a full inventory.</summary>
    public BeforWindow? beforWindowInvenMove;

    static NetworkManager? live;
    string _authUrl = "";
    string Token = "";
}
