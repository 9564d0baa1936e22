namespace Vimra.Game;

public sealed class C2S_CollectionMissionReward
{
    /// <summary>The record ids of the collection missions to reward: one, or all that are ready.</summary>
    public List<string> RecordIDList = [];
}

public sealed class S2C_CollectionMissionReward
{
    public List<P_RewardedData> RewardedList = [];

    /// <summary>The rewarded steps, by group id.</summary>
    public OrderedDictionary<string, int[]> CollectionMissionList = [];
}

public sealed class C2S_CollectionGroupReward
{
    /// <summary>The ship collection group id.</summary>
    public int Group;

    /// <summary>The group's reward step, from 1.</summary>
    public int RewardID;
}

public sealed class S2C_CollectionGroupReward
{
    /// <summary>The reward steps taken, by ship collection group id.</summary>
    public OrderedDictionary<string, int[]> CollectionGroupList = [];
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_BoostCollectionGroupReward
{
    /// <summary>The boost-card collection group id.</summary>
    public int Group;

    /// <summary>The group's reward step, from 1.</summary>
    public int RewardID;
}

public sealed class S2C_BoostCollectionGroupReward
{
    /// <summary>The rewarded steps, by group id.</summary>
    public OrderedDictionary<string, int[]> BoostCollectionGroupList = [];
    public List<P_RewardedData> RewardedList = [];
}

/// <summary>An errand under way.</summary>
public sealed class P_ScoutData
{
    /// <summary>When the errand ends.</summary>
    public DateTime EndDate;

    /// <summary>The companion sent along.</summary>
    public P_PartyUserData? PartyUserData;
}

/// <summary>The account's errands.</summary>
public sealed class P_ScoutGroupData
{
    /// <summary>The special errands on offer, and until when.</summary>
    public OrderedDictionary<string, DateTime> SpecialScoutList = [];

    /// <summary>The errands under way, by scout record id.</summary>
    public OrderedDictionary<string, P_ScoutData> ScoutList = [];
}

public sealed class C2S_Scout
{
    /// <summary>The scout record id.</summary>
    public string RecordID = "";

    /// <summary>The record ids of the ships sent.</summary>
    public List<string> ShipList = [];

    /// <summary>The companion's user id.</summary>
    public string? PartyUserID;

    /// <summary>The companion's ship record id.</summary>
    public string? PartyUserFlagShip;

    /// <summary>Where the companion came from.</summary>
    public EPartyType PartyType;
}

public sealed class S2C_Scout
{
    public P_RewardedData? Pay;
    public P_ScoutGroupData? ScoutGroupData;

    /// <summary>The ships sent, now marked with the errand (<c>ScoutRecordID</c>, <c>ScoutEndDate</c>).</summary>
    public List<P_ShipData> ShipList = [];

    /// <summary>Until when the companion can't join an errand again.</summary>
    public DateTime FriendCoolEndTime;

    /// <summary>The minutes by which the errand is shorter.</summary>
    public int ReduceMin;
}

public sealed class C2S_ScoutReward
{
    /// <summary>The scout record id of the errand to finish.</summary>
    public string RecordID = "";

    /// <summary>The price offered to finish the errand early; 0 when it has ended.</summary>
    public int Cost;
}

public sealed class S2C_ScoutReward
{
    public P_RewardedData? Pay;
    public P_ScoutGroupData? ScoutGroupData;

    /// <summary>The ships that are back from the errand.</summary>
    public List<P_ShipData> ShipList = [];
    public List<P_RewardedData> RewardedList = [];
    public List<P_RewardedData> ExRewardedList = [];

    /// <summary>The rewards earned through the companion.</summary>
    public List<P_RewardedData> PartyRewardedList = [];
    public P_PartyUserData? PartyUserData;
    public P_RewardedData? SocialPoint;
    public int GuildContrib;
    public int GuildExp;

    /// <summary>The bonuses that applied, by their kind.</summary>
    public OrderedDictionary<string, float> EventInfoList = [];
}

public sealed class C2S_Name
{
    public string Name = "";
}

public sealed class S2C_Name
{
    /// <summary>Success if the name has changed, else the reason why not.</summary>
    public Result Result;
    public string Name = "";

    /// <summary>The number of nickname changes made.</summary>
    public int NameChange;
}

public sealed class C2S_Message
{
    public string Message = "";
}

public sealed class S2C_Message
{
    /// <summary>Success if the message has changed.</summary>
    public Result Result;
    public string Message = "";
}

public sealed class C2S_Thumbnail
{
    /// <summary>The record id of the portrait to show.</summary>
    public string Thumbnail = "";
}

public sealed class S2C_Thumbnail
{
    public string Thumbnail = "";
}

public sealed class C2S_Option
{
    /// <summary>Whether to hide the profile from visitors.</summary>
    public bool ProtectUser;

    /// <summary>Whether to hide the hangar from visitors.</summary>
    public bool ProtectHanger;
    public P_UserExtraOptionData? UserOption;
}

public sealed class S2C_Option
{
    public bool ProtectUser;
    public bool ProtectHanger;
    public P_UserExtraOptionData? UserOption;
}

public sealed class C2S_GameplatformCoupon
{
    public string Coupon = "";
}

public sealed class S2C_GameplatformCoupon
{
    public string Coupon = "";
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_QNA;

public sealed class S2C_QNA
{
    /// <summary>The address of the contact page to open.</summary>
    public string URL = "";
}

public sealed class C2S_IDPLink
{
    /// <summary>The identity provider of the last login.</summary>
    public string IDPCode = "";
}

public sealed class S2C_IDPLink
{
    public string IDPCode = "";
}

public sealed class C2S_UserDelete
{
    /// <summary>The confirmation phrase shown to the player.</summary>
    public string Text = "";

    /// <summary>The text that the player typed.</summary>
    public string Confirm = "";
}

public sealed class S2C_UserDelete;

public sealed class C2S_UserDeleteCancel;

public sealed class S2C_UserDeleteCancel;

/// <summary>Options kept on the server.</summary>
public sealed class P_UserExtraOptionData
{
    /// <summary>The option IS_PUSH_LATE_NIGHT: whether advertising pushes are allowed at night.</summary>
    public bool adAgreementNight;

    /// <summary>The option IS_PUSH_EVENT: whether advertising pushes are allowed.</summary>
    public bool adAgreement;
    public bool isPushScoutComplete;
    public bool isPushZentriteFull;
    public bool isPushSuppliesUpdate;
    public bool isPushGuildResourceFull;
    public bool isPushChallengeSeason;

    /// <summary>The option VIEW_CROSSHAIR_TYPE: its value times 100, to the nearest integer.</summary>
    public int viewCrosshairType;

    /// <summary>The option IS_INGAME_BUTTON_SIWTCH.</summary>
    public bool isInGameButtonSwitch;

    /// <summary>The option IS_INGAME_HP_BAR.</summary>
    public bool isInGameHpBar;
    public bool isDamageFonts;
    public bool isPushPlanetSupportMax;
    public bool isPushPlanetSupportReset;
    public bool isPushPlanetSupportNew;
}
