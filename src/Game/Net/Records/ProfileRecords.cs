namespace Vimra.Game;

public sealed class C2S_CollectionMissionReward
{
    public List<string> RecordIDList = []; // collection mission record ids to reward (one, or all that are ready)
}

public sealed class S2C_CollectionMissionReward
{
    public List<P_RewardedData> RewardedList = [];
    public OrderedDictionary<string, int[]> CollectionMissionList = []; // by group id, the steps rewarded
}

public sealed class C2S_CollectionGroupReward
{
    public int Group; // ship collection group id
    public int RewardID; // group's reward step, from 1
}

public sealed class S2C_CollectionGroupReward
{
    public OrderedDictionary<string, int[]> CollectionGroupList = []; // per ship collection group id, the reward steps taken
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_BoostCollectionGroupReward
{
    public int Group; // boost-card collection group id
    public int RewardID; // group's reward step, from 1
}

public sealed class S2C_BoostCollectionGroupReward
{
    public OrderedDictionary<string, int[]> BoostCollectionGroupList = []; // by group id, the steps rewarded
    public List<P_RewardedData> RewardedList = [];
}

/// <summary>An errand under way.</summary>
public sealed class P_ScoutData
{
    public DateTime EndDate; // when the errand ends
    public P_PartyUserData? PartyUserData; // companion sent along
}

/// <summary>The account's errands.</summary>
public sealed class P_ScoutGroupData
{
    public OrderedDictionary<string, DateTime> SpecialScoutList = []; // special errands on offer, and until when
    public OrderedDictionary<string, P_ScoutData> ScoutList = []; // errands under way, by scout record id
}

public sealed class C2S_Scout
{
    public string RecordID = ""; // scout record id
    public List<string> ShipList = []; // record ids of the ships sent
    public string? PartyUserID; // companion's user id
    public string? PartyUserFlagShip; // companion's ship record id
    public EPartyType PartyType; // where the companion came from
}

public sealed class S2C_Scout
{
    public P_RewardedData? Pay;
    public P_ScoutGroupData? ScoutGroupData;
    public List<P_ShipData> ShipList = []; // ships sent, now marked with the scout (ScoutRecordID, ScoutEndDate)
    public DateTime FriendCoolEndTime; // until when the companion cannot join a scout again
    public int ReduceMin; // minutes by which the errand is shorter
}

public sealed class C2S_ScoutReward
{
    public string RecordID = ""; // scout record id to finish
    public int Cost; // price offered to finish it early, 0 when it has ended
}

public sealed class S2C_ScoutReward
{
    public P_RewardedData? Pay;
    public P_ScoutGroupData? ScoutGroupData;
    public List<P_ShipData> ShipList = []; // ships back from the scout
    public List<P_RewardedData> RewardedList = [];
    public List<P_RewardedData> ExRewardedList = [];
    public List<P_RewardedData> PartyRewardedList = []; // rewards earned through the companion
    public P_PartyUserData? PartyUserData;
    public P_RewardedData? SocialPoint;
    public int GuildContrib;
    public int GuildExp;
    public OrderedDictionary<string, float> EventInfoList = []; // bonuses that applied, by their kind
}

public sealed class C2S_Name
{
    public string Name = "";
}

public sealed class S2C_Name
{
    public Result Result; // Success when changed, else why not
    public string Name = "";
    public int NameChange; // nickname changes made
}

public sealed class C2S_Message
{
    public string Message = "";
}

public sealed class S2C_Message
{
    public Result Result; // Success when changed
    public string Message = "";
}

public sealed class C2S_Thumbnail
{
    public string Thumbnail = ""; // portrait record id to show
}

public sealed class S2C_Thumbnail
{
    public string Thumbnail = "";
}

public sealed class C2S_Option
{
    public bool ProtectUser; // hide the profile from visitors
    public bool ProtectHanger; // hide the hangar from visitors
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
    public string URL = ""; // address of the contact page to open
}

public sealed class C2S_IDPLink
{
    public string IDPCode = ""; // identity provider of the last login
}

public sealed class S2C_IDPLink
{
    public string IDPCode = "";
}

public sealed class C2S_UserDelete
{
    public string Text = ""; // confirmation phrase shown to the player
    public string Confirm = ""; // what the player typed
}

public sealed class S2C_UserDelete;

public sealed class C2S_UserDeleteCancel;

public sealed class S2C_UserDeleteCancel;

/// <summary>Options kept on the server.</summary>
public sealed class P_UserExtraOptionData
{
    public bool adAgreementNight; // IS_PUSH_LATE_NIGHT: advertising pushes at night allowed
    public bool adAgreement; // IS_PUSH_EVENT: advertising pushes allowed
    public bool isPushScoutComplete;
    public bool isPushZentriteFull;
    public bool isPushSuppliesUpdate;
    public bool isPushGuildResourceFull;
    public bool isPushChallengeSeason;
    public int viewCrosshairType; // VIEW_CROSSHAIR_TYPE, the option value times 100 to the nearest integer
    public bool isInGameButtonSwitch; // IS_INGAME_BUTTON_SIWTCH
    public bool isInGameHpBar; // IS_INGAME_HP_BAR
    public bool isDamageFonts;
    public bool isPushPlanetSupportMax;
    public bool isPushPlanetSupportReset;
    public bool isPushPlanetSupportNew;
}
