using Vimra.Engine;

namespace Vimra.Game;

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

    /// <summary>The player's state in the daily battles, by their groups.</summary>
    public OrderedDictionary<string, P_DailyBattle> DailyBattle = [];
    public List<P_MailData> MailList = [];

    /// <summary>The goods of the supplies, by tab.</summary>
    public OrderedDictionary<string, P_SuppliesGroupData> SupplliesGroupList = [];

    /// <summary>
    /// The fuel that screens show: that of the account, and what has come back since with time. While rewards with a new account
    /// level are credited, it is the fuel before that level.
    /// </summary>
    public int CurrentPlayToken;

    /// <summary>The tickets for event stages that the lobby shows.</summary>
    public int CurrentEventTicket;

    /// <summary>The calendar of the league.</summary>
    public P_ChallengeSystemData ChallengeSystemData = new();

    /// <summary>The numbers of the league's seasons at the login, light side first; -1 for none.</summary>
    public int[] ChallengeSeasonNo = new int[2];

    /// <summary>The banners of the main menu.</summary>
    public P_BannerData[] m_pBannerDatas = [];
    public P_NoticeData[] notices = [];
    public P_NoticeData[] eventNotices = [];

    /// <summary>The larger gift for adverts on weekends; null until the server has told of it.</summary>
    public P_AdsRewardData? adsData;

    /// <summary>The hours at which players who are in the game get a gift; null until the server has told of them.</summary>
    public P_LoginTimeEventData? m_LoginTimeEventData;

    /// <summary>The event whose stages can be played.</summary>
    public P_StageEventData? dataEventStageRe;

    /// <summary>The progress of the missions of the player's ships, by ship group and mission.</summary>
    public OrderedDictionary<string, OrderedDictionary<string, P_MissionData>> dataShipMissionRe = [];

    /// <summary>Quests whose counts have just changed, for the toasts.</summary>
    public P_QuestData[] dataQuestRe = [];

    /// <summary>The server's time at the moment <see cref="SetTime"/>.</summary>
    public DateTime ServerTime;

    /// <summary>The time by <see cref="Clock"/> at which the server last told its own; no date before that.</summary>
    public DateTime SetTime;

    /// <summary>The seconds between requests for new lines while the chat is open.</summary>
    public float ForegroundChatRefreshSec;

    /// <summary>The seconds between requests for new lines while the chat is closed.</summary>
    public float BackgroundChatRefreshSec;

    /// <summary>The player's channel of the chat.</summary>
    public int ChatChannelNO;

    /// <summary>The player's friends by their ids.</summary>
    public Dictionary<string, P_UserSimpleData> dicFriendID = [];

    /// <summary>The ids of the player's friends by their names.</summary>
    public Dictionary<string, string> dicFriendName = [];

    /// <summary>The player's membership in a guild.</summary>
    public GuildUser_State userGuildState;

    /// <summary>The time until which the player can't join a guild.</summary>
    public DateTime userGuildTime;

    /// <summary>The name of the player's guild; empty without one.</summary>
    public string userGuildName = "";

    /// <summary>A text about the player's membership in the guild, until the main menu has shown it; else empty.</summary>
    public string userGuilStatePopupString = "";

    /// <summary>The record ids of ships that the hangar has not shown yet, by side.</summary>
    public readonly Dictionary<SideType, List<int>> newShip = new()
    {
        [SideType.LightSide] = [],
        [SideType.DarkSide] = [],
    };

    /// <summary>New ships that the collection has not shown yet, even if the hangar has.</summary>
    public readonly HashSet<int> newCollectionShip = [];

    /// <summary>Own ships that have gained a level since the hangar last showed them.</summary>
    public readonly HashSet<string> raisedShips = [];

    /// <summary>The ship that has last risen to another grade.</summary>
    public P_ShipData upgradedShip = new();

    /// <summary>The ids of errands that the player has not seen yet, by side. The values are always true.</summary>
    public readonly Dictionary<SideType, Dictionary<int, bool>> newScout = new()
    {
        [SideType.LightSide] = [],
        [SideType.DarkSide] = [],
    };

    /// <summary>The ids of special errands that have just been found, until a popup has announced them.</summary>
    public readonly List<string> newSpecialScout = [];

    /// <summary>Portraits, and whether a popup has announced them.</summary>
    public readonly Dictionary<string, bool> newThumbnail = [];

    /// <summary>Paints that were the only gift for a step of power, and whether the player has seen them.</summary>
    public readonly Dictionary<string, bool> newDecal = [];

    /// <summary>Cards by their own id and the id of their kind.</summary>
    public readonly List<(string ItemID, string RecordID)> newBoostCard = [];

    /// <summary>Missions of the campaign that have just been rewarded, by stage.</summary>
    public readonly Dictionary<int, List<string>> newStageMission = [];

    /// <summary>Missions of battle records that have just been rewarded, by stage.</summary>
    public readonly Dictionary<int, List<string>> newBattleRecordStageMission = [];

    /// <summary>Missions of event stages that have just been rewarded, by stage.</summary>
    public readonly Dictionary<int, List<string>> newEventStageMission = [];

    /// <summary>Licences whose last stage has just been finished.</summary>
    public readonly List<int> endLicenseStage = [];

    /// <summary>The window to come back to from a full inventory.</summary>
    public BeforWindow? beforWindowInvenMove;

    /// <summary>The login screen, while the login goes on.</summary>
    public ILoginScene? m_UILoginScene;

    static NetworkManager? live;
    string _authUrl = "";
    string Token = "";
}
