using Vimra.Engine;

namespace Vimra.Game;

public sealed partial class NetworkManager
{
    /// <summary>The newest hub; it outlives all scenes until the next login.</summary>
    public static NetworkManager ins => live.OrNull()!;

    /// <summary>Screens subscribe here to be told when a reply has changed what they show.</summary>
    public static readonly ScreenEvents<ScreenEvent> Screens = new();

    // The address of the server, and the session.
    public string AuthUrl => _authUrl;
    public string SessionToken => Token;
    public string? UserID;

    /// <summary>The address of the pictures that the server names; empty without one.</summary>
    public string URL_IMAGES = "";

    // The account, as the server last told it.
    public P_UserData userData = new();
    public P_UserExtraData ExtraData = new();
    public OrderedDictionary<string, P_DailyBattle> DailyBattle = [];
    public List<P_MailData> MailList = [];
    public OrderedDictionary<string, P_SuppliesGroupData> SupplliesGroupList = [];
    public int CurrentPlayToken;
    public int CurrentEventTicket;
    public P_ChallengeSystemData ChallengeSystemData = new();

    /// <summary>The numbers of the league's seasons at the login, light side first; -1 for none.</summary>
    public int[] ChallengeSeasonNo = new int[2];
    public P_BannerData[] m_pBannerDatas = [];
    public P_NoticeData[] notices = [];
    public P_NoticeData[] eventNotices = [];
    public P_AdsRewardData? adsData;
    public P_LoginTimeEventData? m_LoginTimeEventData;

    /// <summary>The event whose stages can be played.</summary>
    public P_StageEventData? dataEventStageRe;

    /// <summary>The progress of the missions of the player's ships, by ship group and mission.</summary>
    public OrderedDictionary<string, OrderedDictionary<string, P_MissionData>> dataShipMissionRe = [];

    /// <summary>Quests whose counts have just changed, for the toasts.</summary>
    public P_QuestData[] dataQuestRe = [];

    // The server's clock.
    public DateTime ServerTime;
    public DateTime SetTime;

    // Chat.
    public float ForegroundChatRefreshSec;
    public float BackgroundChatRefreshSec;
    public int ChatChannelNO;

    // Friends.
    public Dictionary<string, P_UserSimpleData> dicFriendID = [];
    public Dictionary<string, string> dicFriendName = [];

    // Guild.
    public GuildUser_State userGuildState;
    public DateTime userGuildTime;
    public string userGuildName = "";

    /// <summary>A text about the player's membership in the guild, until the main menu has shown it; else empty.</summary>
    public string userGuilStatePopupString = "";

    // Things that are new to the player, until a screen has shown them.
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
    public readonly Dictionary<SideType, Dictionary<int, bool>> newScout = new()
    {
        [SideType.LightSide] = [],
        [SideType.DarkSide] = [],
    };
    public readonly List<string> newSpecialScout = [];

    /// <summary>Portraits, and whether a popup has announced them.</summary>
    public readonly Dictionary<string, bool> newThumbnail = [];

    /// <summary>Paints that were the only gift for a step of power, and whether the player has seen them.</summary>
    public readonly Dictionary<string, bool> newDecal = [];

    /// <summary>Cards by their own id and the id of their kind.</summary>
    public readonly List<(string ItemID, string RecordID)> newBoostCard = [];

    /// <summary>Missions that have just been rewarded, by stage.</summary>
    public readonly Dictionary<int, List<string>> newStageMission = [];
    public readonly Dictionary<int, List<string>> newBattleRecordStageMission = [];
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
