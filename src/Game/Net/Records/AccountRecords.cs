namespace Vimra.Game;

/// <summary>The ways to log in.</summary>
public enum AccountType
{
    /// <summary>With an id that was typed on the login screen.</summary>
    Quillon,

    /// <summary>Through the platform, which knows the player.</summary>
    Gameplatform,
    Max,
}

/// <summary>The kinds of players at their login.</summary>
public enum UserStateType
{
    New,
    Normal,

    /// <summary>Comes back after a long time.</summary>
    Return,
    Max,
}

public enum PlatformType
{
    Google,
    Apple,
    OneStore,
    Max,
}

/// <summary>The part of an account that other players may see too.</summary>
public partial class P_UserBase
{
    public string _id = ""; // account's user id
    public DateTime LoginDate;
    public string Name = "";
    public string Flag = ""; // flag mark of the account
    public int Level = 1;
    public int Exp; // account experience within the level
    public string Thumbnail = ""; // portrait record id shown for the account
    public string FlagShip = ""; // record id of the ship shown as the account's flagship
    public string Message = "";
    public P_BoardData BoardData = new();
    public List<string> LicenseList = []; // pilot licences earned (licence record ids)
    public OrderedDictionary<string, P_ShipData> ShipList = []; // owned ships by ship record id
    public OrderedDictionary<string, P_ItemData> ItemList = []; // owned items by item instance id ItemID
    public OrderedDictionary<string, P_ItemData> HiddenItemList = []; // items that the inventory doesn't show, such as decals
    public HashSet<string> DecalList = []; // decal record ids owned
    public OrderedDictionary<string, P_BoostCardData> BoostCardList = []; // owned boost cards by card instance id ItemID
    public HashSet<string> BoostCardHistory = []; // boost-card record ids ever obtained
    public OrderedDictionary<string, P_StageGroupStateData> StageGroupStateList = []; // campaign progress per stage group id
    public P_ChallengeData ChallengeData = new();
    public List<int> GameRecordList = []; // figures of the profile by GameRecord
    public bool ProtectUser; // profile is hidden from visitors
    public bool ProtectHanger; // hangar is hidden from visitors
    public string GuildName = ""; // name of the player's guild, empty without one
}

/// <summary>Another player's profile as a visit shows it.</summary>
public sealed class P_UserVisitData : P_UserBase
{
    public int AcheivementLevel;
}

/// <summary>The player's own account.</summary>
public sealed partial class P_UserData : P_UserBase
{
    public DateTime CreateDate;
    public string CountryCode = ""; // country code sent at login
    public string LanguageCode = ""; // device language code sent at login
    public string OptionLanguageCode = ""; // language chosen in the options, upper case
    public int NameChange; // number of nickname changes made
    public UserStateType UserState;
    public int PlayToken; // play tokens (stage entry fuel) on hand
    public DateTime NextPlayTokenTime; // when the next play token is added
    public int GachaPoint; // case points
    public int ChallengePoint;
    public int PVPPoint; // versus points
    public int SocialPoint; // social points (companion and friend rewards)
    public int DataPoint;
    public int BoostPoint;
    public int GuildPoint;
    public P_DailyData DailyData = new(); // today's counters
    public int InventorySlot; // inventory capacity in item stacks
    public int InventorySlotCharge; // number of inventory extensions bought
    public HashSet<string> ThumbnailList = []; // portrait record ids owned
    public OrderedDictionary<string, string> LicenseStageList = []; // by licence id, the last licence stage cleared
    public OrderedDictionary<string, P_EpicStageGroupData> EpicStageGroupList = []; // unlocked epic stage groups by group id
    public P_ScoutGroupData ScoutGroupData = new();
    public P_APRewardData APRewardData = new(); // rewards for power that were taken
    public P_QuestGroupData QuestGroupData = new(); // quests and achievements
    public OrderedDictionary<string, int[]> CollectionMissionList = []; // collection mission progress
    public OrderedDictionary<string, int[]> CollectionGroupList = []; // ship collection step rewards taken, by collection group
    public OrderedDictionary<string, int[]> CollectionBoostGroupList = []; // the same for boost cards
    public P_ShopData ShopData = new(); // shop history and gauges
    public OrderedDictionary<string, P_AttendData> AttendList = [];
    public OrderedDictionary<string, DateTime> LoginEventList = []; // login events by event id with their time
    public OrderedDictionary<string, P_MissionEventData> MissionEventList = [];
    public DateTime AdsDate; // time of the last rewarded advert
    public HashSet<int> Tutorial = []; // ids of finished guides
    public OrderedDictionary<string, int[]> PlayingShipList = []; // squads last flown, by GetPlayingShipKey
    public DateTime LoginTimeEventDate; // last reward of the timed login event
    public P_PlanetSupportData PlanetSupportData = new();
    public long Cash; // premium currency
    public long Money; // in-game money
}

/// <summary>Counters that the server resets each day.</summary>
public sealed partial class P_DailyData
{
    public int MoneyCharge; // times that credits were bought today
    public int PlayTokenCharge; // times that fuel was bought today
    public int EventTicketCharge; // times that event tickets were bought today
    public int ShipInitCharge; // ship resets done today
    public int GuildDonationMoney; // credits given to the guild today
    public int GuildDonationItem; // items given to the guild today
    public int GuildShopReset; // times that other goods in the guild's shop were bought today
    public int GuildShipSupport; // times the shared guild ship supported others today
    public int GuildItemGive; // items given to members of the guild today
    public int AdsCount; // rewarded adverts watched today
    public OrderedDictionary<string, int> DailyBattlePlayList = []; // daily-battle plays today by daily-battle group id
    public OrderedDictionary<string, int> DailyBattleChargeList = []; // daily-battle charges today by group id
    public OrderedDictionary<string, int> EventStagePlayList = []; // event-stage plays today by event stage id
    public OrderedDictionary<string, int> EventStageChargeList = []; // event-stage charges today by event stage id
    public OrderedDictionary<string, int> SuppliesGroupResetList = []; // supplies resets today by supplies tab id
    public HashSet<string> MemberShipReward = []; // shop record ids of memberships whose daily reward was taken today
    public int PlayTime; // not read by the client
    public HashSet<int> PlayTimeReward = []; // play-time reward ids taken today
    public OrderedDictionary<string, int> PlanetSupportMissionList = []; // planet-support missions done today by planet id
}

/// <summary>Account data that only the owner sees.</summary>
public sealed partial class P_UserExtraData
{
    public OrderedDictionary<string, int[]?[]> ShipPresetList = []; // ship presets by preset key
    public HashSet<string> AlwaysEventHistory = []; // event record ids of always-on events already rewarded
    public P_UserExtraOptionData? UserOption;
}
