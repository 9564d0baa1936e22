namespace Vimra.Game;

public sealed class C2S_Auth
{
    /// <summary>
    /// <see cref="AccountType.Gameplatform"/> for players whom the platform knows, else <see cref="AccountType.Quillon"/>.
    /// </summary>
    public AccountType Type;

    /// <summary>The platform's id of the player, or the id that was typed on the login screen.</summary>
    public string UserID = "";

    /// <summary>The platform's access token; empty without one.</summary>
    public string AccessString = "";
    public PlatformType Platform;
    public string Version = "";
    public string Device = "";

    /// <summary>The description of the operating system.</summary>
    public string OSVer = "";

    /// <summary>The identity provider of the last login.</summary>
    public string IDPCode = "";
}

public sealed class S2C_Auth
{
    public AccountType Type;

    /// <summary>The account's user id, put into every later envelope.</summary>
    public string UserID = "";

    /// <summary>The login token, put into every later envelope.</summary>
    public string Token = "";
}

public sealed class C2S_UserData
{
    public string CountryCode = "";
    public string LanguageCode = "";

    /// <summary>The code of the chosen language, in upper case.</summary>
    public string OptionLanguageCode = "";
    public string ADID = "";
}

public sealed class S2C_UserData
{
    /// <summary>The server's present time.</summary>
    public DateTime UtcNow;
    public P_UserData? UserData;
    public P_UserExtraData? ExtraData;

    /// <summary>The player's state in the daily battles, by group id.</summary>
    public OrderedDictionary<string, P_DailyBattle> DailyBattle = [];
    public int ChatChannelNO;

    /// <summary>The chat poll interval in seconds while the chat is open.</summary>
    public float ForegroundChatRefreshSec;

    /// <summary>The chat poll interval in seconds while the chat is closed.</summary>
    public float BackgroundChatRefreshSec;
}

public sealed class C2S_Lobby
{
    /// <summary>The play time of today in seconds.</summary>
    public int PlayTime;
}

public sealed class S2C_Lobby
{
    public S2C_MailList? MailList;
    public S2C_FriendList? FriendList;
    public S2C_GuildData? GuildData;

    /// <summary>The play time of today in seconds, as the server keeps it.</summary>
    public int PlayTime;
}

public sealed class C2S_ServerTime;

public sealed class S2C_ServerTime
{
    /// <summary>The server's present time.</summary>
    public DateTime UtcNow;
}

public sealed class C2S_RenewalSystemData;

public sealed class S2C_RenewalSystemData;

public sealed class C2S_Tutorial
{
    /// <summary>The id of the guide.</summary>
    public int ID;

    /// <summary>The name of the wrapped request record; null when nothing is wrapped.</summary>
    public string? Protocol;

    /// <summary>The JSON text of the wrapped request; null when nothing is wrapped.</summary>
    public string? Json;
    public bool IsSkip;
}

public sealed class S2C_Tutorial
{
    /// <summary>The ids of all finished guides.</summary>
    public HashSet<int> TutoList = [];

    /// <summary>The name of the wrapped reply record.</summary>
    public string Protocol = "";

    /// <summary>The JSON text of the wrapped reply.</summary>
    public string Json = "";
}

public sealed class C2S_PlayTime
{
    /// <summary>The play time of today in seconds.</summary>
    public int PlayTime;
}

public sealed class S2C_PlayTime
{
    /// <summary>The play time of today in seconds.</summary>
    public int PlayTime;
}
