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
    /// <summary>The account's user id.</summary>
    public string _id = "";
    public DateTime LoginDate;
    public string Name = "";

    /// <summary>The flag mark of the account.</summary>
    public string Flag = "";
    public int Level = 1;

    /// <summary>The account's experience within the level.</summary>
    public int Exp;

    /// <summary>The portrait record id shown for the account.</summary>
    public string Thumbnail = "";

    /// <summary>The record id of the ship shown as the account's flagship.</summary>
    public string FlagShip = "";
    public string Message = "";
    public P_BoardData BoardData = new();

    /// <summary>The record ids of the pilot licences earned.</summary>
    public List<string> LicenseList = [];

    /// <summary>The owned ships, by ship record id.</summary>
    public OrderedDictionary<string, P_ShipData> ShipList = [];

    /// <summary>The owned items, by <see cref="P_ItemBase.ItemID"/>.</summary>
    public OrderedDictionary<string, P_ItemData> ItemList = [];

    /// <summary>The items that the inventory doesn't show, such as decals.</summary>
    public OrderedDictionary<string, P_ItemData> HiddenItemList = [];

    /// <summary>The record ids of the owned decals.</summary>
    public HashSet<string> DecalList = [];

    /// <summary>The owned boost cards, by <see cref="P_ItemBase.ItemID"/>.</summary>
    public OrderedDictionary<string, P_BoostCardData> BoostCardList = [];

    /// <summary>The record ids of all boost cards ever obtained.</summary>
    public HashSet<string> BoostCardHistory = [];

    /// <summary>The campaign progress, by stage group id.</summary>
    public OrderedDictionary<string, P_StageGroupStateData> StageGroupStateList = [];
    public P_ChallengeData ChallengeData = new();

    /// <summary>The figures of the profile, by <see cref="GameRecord"/>.</summary>
    public List<int> GameRecordList = [];

    /// <summary>Whether the profile is hidden from visitors.</summary>
    public bool ProtectUser;

    /// <summary>Whether the hangar is hidden from visitors.</summary>
    public bool ProtectHanger;

    /// <summary>The name of the player's guild; empty without one.</summary>
    public string GuildName = "";
}

/// <summary>Another player's profile as a visit shows it.</summary>
public sealed class P_UserVisitData : P_UserBase
{
    public int AcheivementLevel;

    /// <summary>The record ids of the skills that the player's guild has.</summary>
    public HashSet<string> GuildSkillList = [];
}

/// <summary>The player's own account.</summary>
public sealed partial class P_UserData : P_UserBase
{
    public DateTime CreateDate;

    /// <summary>The country code sent at login.</summary>
    public string CountryCode = "";

    /// <summary>The device language code sent at login.</summary>
    public string LanguageCode = "";

    /// <summary>The language chosen in the options, in upper case.</summary>
    public string OptionLanguageCode = "";

    /// <summary>The number of nickname changes made.</summary>
    public int NameChange;
    public UserStateType UserState;

    /// <summary>The play tokens (stage entry fuel) on hand.</summary>
    public int PlayToken;

    /// <summary>When the next play token is added.</summary>
    public DateTime NextPlayTokenTime;

    /// <summary>The player's case points.</summary>
    public int GachaPoint;
    public int ChallengePoint;

    /// <summary>The player's versus points.</summary>
    public int PVPPoint;

    /// <summary>The player's social points (companion and friend rewards).</summary>
    public int SocialPoint;
    public int DataPoint;
    public int BoostPoint;
    public int GuildPoint;

    /// <summary>Today's counters.</summary>
    public P_DailyData DailyData = new();

    /// <summary>The inventory capacity in item stacks.</summary>
    public int InventorySlot;

    /// <summary>The number of inventory extensions bought.</summary>
    public int InventorySlotCharge;

    /// <summary>The record ids of the owned portraits.</summary>
    public HashSet<string> ThumbnailList = [];

    /// <summary>The last licence stage cleared, by licence id.</summary>
    public OrderedDictionary<string, string> LicenseStageList = [];

    /// <summary>The epic stage groups that the player has entered, by group id.</summary>
    public OrderedDictionary<string, P_EpicStageGroupData> EpicStageGroupList = [];
    public P_ScoutGroupData ScoutGroupData = new();

    /// <summary>The rewards for power that were taken.</summary>
    public P_APRewardData APRewardData = new();

    /// <summary>The quests and achievements.</summary>
    public P_QuestGroupData QuestGroupData = new();

    /// <summary>The rewarded steps of the collection missions, by group id.</summary>
    public OrderedDictionary<string, int[]> CollectionMissionList = [];

    /// <summary>The step rewards taken for ship collections, by collection group.</summary>
    public OrderedDictionary<string, int[]> CollectionGroupList = [];

    /// <summary>The step rewards taken for boost-card collections, by collection group.</summary>
    public OrderedDictionary<string, int[]> CollectionBoostGroupList = [];

    /// <summary>The shop history and gauges.</summary>
    public P_ShopData ShopData = new();
    public OrderedDictionary<string, P_AttendData> AttendList = [];

    /// <summary>The times of the login events, by event id.</summary>
    public OrderedDictionary<string, DateTime> LoginEventList = [];
    public OrderedDictionary<string, P_MissionEventData> MissionEventList = [];

    /// <summary>The time of the last rewarded advert.</summary>
    public DateTime AdsDate;

    /// <summary>The ids of finished guides.</summary>
    public HashSet<int> Tutorial = [];

    /// <summary>The squads last flown, by <see cref="GetPlayingShipKey"/>.</summary>
    public OrderedDictionary<string, int[]> PlayingShipList = [];

    /// <summary>The time of the last reward of the timed login event.</summary>
    public DateTime LoginTimeEventDate;
    public P_PlanetSupportData PlanetSupportData = new();

    /// <summary>The premium currency.</summary>
    public long Cash;

    /// <summary>The in-game money.</summary>
    public long Money;
}

/// <summary>Counters that the server resets each day.</summary>
public sealed partial class P_DailyData
{
    /// <summary>How often credits were bought today.</summary>
    public int MoneyCharge;

    /// <summary>How often fuel was bought today.</summary>
    public int PlayTokenCharge;

    /// <summary>How often event tickets were bought today.</summary>
    public int EventTicketCharge;

    /// <summary>The number of ship resets done today.</summary>
    public int ShipInitCharge;

    /// <summary>The credits given to the guild today.</summary>
    public int GuildDonationMoney;

    /// <summary>The number of items given to the guild today.</summary>
    public int GuildDonationItem;

    /// <summary>How often other goods in the guild's shop were bought today.</summary>
    public int GuildShopReset;

    /// <summary>The number of the shared ship's flights with others for which credits were taken today.</summary>
    public int GuildShipSupport;

    /// <summary>The number of items given to members of the guild today.</summary>
    public int GuildItemGive;

    /// <summary>The number of rewarded adverts watched today.</summary>
    public int AdsCount;

    /// <summary>The entries used today, by daily-battle group id; 0 again once they are bought back.</summary>
    public OrderedDictionary<string, int> DailyBattlePlayList = [];

    /// <summary>The daily-battle charges of today, by group id.</summary>
    public OrderedDictionary<string, int> DailyBattleChargeList = [];

    /// <summary>The entries used today, by event stage id; 0 again once they are bought back.</summary>
    public OrderedDictionary<string, int> EventStagePlayList = [];

    /// <summary>The event-stage charges of today, by event stage id.</summary>
    public OrderedDictionary<string, int> EventStageChargeList = [];

    /// <summary>The supplies resets of today, by supplies tab id.</summary>
    public OrderedDictionary<string, int> SuppliesGroupResetList = [];

    /// <summary>The shop record ids of memberships whose daily reward was taken today.</summary>
    public HashSet<string> MemberShipReward = [];

    /// <summary>Not read by the client.</summary>
    public int PlayTime;

    /// <summary>The ids of the play-time rewards taken today.</summary>
    public HashSet<int> PlayTimeReward = [];

    /// <summary>The planet-support missions done today, by planet id.</summary>
    public OrderedDictionary<string, int> PlanetSupportMissionList = [];
}

/// <summary>Account data that only the owner sees.</summary>
public sealed partial class P_UserExtraData
{
    /// <summary>The ship presets, by preset key.</summary>
    public OrderedDictionary<string, int[]?[]> ShipPresetList = [];

    /// <summary>The event record ids of always-on events already rewarded.</summary>
    public HashSet<string> AlwaysEventHistory = [];
    public P_UserExtraOptionData? UserOption;
}
