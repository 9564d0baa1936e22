namespace Vimra.Game;

public sealed class C2S_Auth
{
    public AccountType Type; // Gameplatform for whom the platform knows, else Quillon
    public string UserID = ""; // the platform's id of the player, or what was typed on the login screen
    public string AccessString = ""; // the platform's access token, empty without one
    public PlatformType Platform;
    public string Version = "";
    public string Device = "";
    public string OSVer = ""; // operating system description
    public string IDPCode = ""; // identity provider of the last login
}

public sealed class S2C_Auth
{
    public AccountType Type;
    public string UserID = ""; // account's user id, put into every later envelope
    public string Token = ""; // login token, put into every later envelope
}

public sealed class C2S_UserData
{
    public string CountryCode = "";
    public string LanguageCode = "";
    public string OptionLanguageCode = ""; // chosen language's code, upper case
    public string ADID = "";
}

public sealed class S2C_UserData
{
    public DateTime UtcNow; // server's present time
    public P_UserData? UserData;
    public P_UserExtraData? ExtraData;
    public OrderedDictionary<string, P_DailyBattle> DailyBattle = []; // today's daily battles by group id
    public int ChatChannelNO;
    public float ForegroundChatRefreshSec; // chat poll interval in seconds while the chat is open
    public float BackgroundChatRefreshSec; // chat poll interval in seconds while it is closed
}

public sealed class C2S_Lobby
{
    public int PlayTime; // accumulated play time in seconds
}

public sealed class S2C_Lobby
{
    public S2C_MailList? MailList;
    public S2C_FriendList? FriendList;
    public S2C_GuildData? GuildData;
    public int PlayTime; // accumulated play time in seconds as the server keeps it
}

public sealed class C2S_ServerTime;

public sealed class S2C_ServerTime
{
    public DateTime UtcNow; // server's present time
}

public sealed class C2S_RenewalSystemData;

public sealed class S2C_RenewalSystemData;

public sealed class C2S_Tutorial
{
    public int ID; // id of the guide
    public string? Protocol; // name of the wrapped request record, null when nothing is wrapped
    public string? Json; // JSON text of the wrapped request, null when nothing is wrapped
    public bool IsSkip;
}

public sealed class S2C_Tutorial
{
    public HashSet<int> TutoList = []; // ids of all finished guides
    public string Protocol = ""; // name of the wrapped reply record
    public string Json = ""; // JSON text of the wrapped reply
}

public sealed class C2S_PlayTime
{
    public int PlayTime; // accumulated play time in seconds
}

public sealed class S2C_PlayTime
{
    public int PlayTime; // accumulated play time in seconds
}
