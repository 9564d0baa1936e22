namespace Vimra.Game;

/// <summary>The ways to join a guild.</summary>
public enum GuildJoinType
{
    Immediate,

    /// <summary>Somebody in the guild has to accept the player.</summary>
    Accept,
}

/// <summary>The actions of those who lead a guild.</summary>
public enum GuildManageType
{
    /// <summary>Lets in a player who asks to join.</summary>
    OK,

    /// <summary>Turns down a player who asks to join.</summary>
    No,

    /// <summary>Sends a member away.</summary>
    Kick,

    /// <summary>Gives a member another rank, higher or lower.</summary>
    Upgrade,

    /// <summary>Changes the notice, and how players can join.</summary>
    Notice,

    /// <summary>Makes another member the leader.</summary>
    Inherit,

    /// <summary>Begins to dissolve the guild.</summary>
    Destroy,

    /// <summary>Stops the dissolution.</summary>
    Cancel,
}

/// <summary>The ranks in a guild, the leader's first. A smaller value is a higher rank.</summary>
public enum GuildMemberType
{
    King,
    Queen,
    Rook,
    Bishop,
    Knight,
    Pawn,
    Max,
}

/// <summary>The player's membership in a guild, with news that the server tells only once.</summary>
public enum GuildUser_State
{
    None,
    In,

    /// <summary>A member whose request to join has just been accepted.</summary>
    In_OK,

    /// <summary>A member who has just got a higher rank.</summary>
    In_Up,

    /// <summary>A member who has just got a lower rank.</summary>
    In_Down,

    /// <summary>The player has left the guild.</summary>
    Out,

    /// <summary>The player has just been sent away.</summary>
    Kick,

    /// <summary>The player has been sent away, and knows it.</summary>
    Kicked,
}

public enum GuildState
{
    Normal,

    /// <summary>The guild is being dissolved. It ends at its <c>Period</c>.</summary>
    Destroy,
}

/// <summary>A guild as the guild list shows it.</summary>
public class P_GuildBase
{
    public string Name = "";
    public GuildJoinType JoinType; // how players join
    public SideType SideType;
    public int Lev;
    public string Master = ""; // master's nickname
    public int MembCnt;
    public int MaxMembCnt; // member capacity
}

/// <summary>The player's own guild.</summary>
public class P_GuildData : P_GuildBase
{
    public string GuildID = "";
    public DateTime Period; // when a guild that is being dissolved ends
    public GuildState State;
    public int Exp;
    public string Notice = "";
    public int Money; // guild funds
    public HashSet<string> SkillList = []; // guild skill record ids unlocked
    public int ShopLev;
    public DateTime GQReset; // when the guild quests reset
    public int GQPoint; // guild quest points of the guild
}

/// <summary>A member of the player's guild.</summary>
public sealed class P_GdMemberData : P_UserSimpleData
{
    public bool IsShare; // member shares a ship
    public int Contrib; // contribution points of all time
    public GuildMemberType Grade;
    public DateTime JoinTime; // until when a new member can't be sent away
    public int QPoint; // member's guild quest points
}

/// <summary>A guild chat line.</summary>
public sealed class P_GdChatData : P_ChatBase
{
    public GuildMemberType Grade;
    public int Contrib;
}

/// <summary>The ship the player shares with the guild.</summary>
public class P_GdShipShare
{
    public string ShipID = ""; // shared ship record id, empty for none
    public float Ap; // its combat power
    public DateTime ShareTime; // moment from which the sharing credit has been growing
    public int preShare; // sharing credit already gathered at ShareTime
    public int preSupport; // support credit already gathered
    public int SupCount; // times the ship has supported others
}

/// <summary>An item request.</summary>
public class P_GdWantedItemBase : P_ItemData
{
    public int MaxStack; // how many are wanted
    public DateTime WantTime; // when requested
}

/// <summary>A request as the request board shows it.</summary>
public sealed class P_GdWantedItem : P_GdWantedItemBase
{
    public string Name = ""; // requesting member's nickname
    public int Lev;
    public int Contrib;
    public string Thumnail = ""; // member's portrait record id
    public GuildMemberType Grade;
    public bool isGive; // player has already given to this request
}

/// <summary>A guild quest.</summary>
public sealed class P_GuildQuest : P_MissionData
{
    public int GroupID;
}

public sealed class C2S_GuildList
{
    public string Name = "";
}

public sealed class S2C_GuildList
{
    public List<P_GuildBase> GuildList = [];
    public GuildUser_State GUState;
}

public sealed class C2S_GuildCreate
{
    public string Name = "";
    public SideType Side;
    public GuildJoinType JoinType; // how players join
}

public sealed class S2C_GuildCreate : S2C_GuildData
{
    public P_RewardedData? Money; // founding price paid
}

public sealed class C2S_GuildJoin
{
    public string Name = ""; // name of the guild to join
}

public sealed class S2C_GuildJoin
{
    public GuildJoinType JoinType; // Immediate: joined
}

public sealed class C2S_GuildData;

public class S2C_GuildData
{
    /// <summary>A bit of <see cref="ShopUpdate"/>: the player hasn't seen the present goods of the shop.</summary>
    public const int NewGoods = 2;

    /// <summary>A bit of <see cref="QAlarm"/>: a quest needs attention.</summary>
    public const int QuestMark = 1;

    /// <summary>A bit of <see cref="QAlarm"/>: the reward of a quest can be taken.</summary>
    public const int QuestReward = 2;

    public GuildUser_State GUState;
    public int Contrib;
    public GuildMemberType Grade;
    public P_GuildData? GuildData; // guild, null without one
    public DateTime GUPeriod; // until when the player may not join or found a guild
    public int ShopUpdate; // bits for the marks on the guild's shop
    public P_GdShipShare? ShareShip;
    public OrderedDictionary<string, DateTime> SupStageCool = []; // by user id, until when a member's ship joins no stage
    public OrderedDictionary<string, DateTime> SupScoutCool = []; // the same for errands
    public DateTime WantCool; // until when the player cannot post another item request
    public int QPoint; // player's guild quest points
    public HashSet<int> QRewarded = []; // guild quest point rewards taken
    public int QAlarm; // bits for the marks on the guild's quests
}

public sealed class C2S_GuildMember;

public class S2C_GuildMember
{
    public List<P_GdMemberData> Member = [];
    public List<P_UserSimpleData> Request = []; // players asking to join
}

public sealed class C2S_GuildMemMange
{
    public GuildManageType Type; // OK, No, Kick, Upgrade or Inherit
    public string UserID = ""; // member or asking player
    public GuildMemberType Grade; // new grade for Upgrade and Inherit
}

public sealed class S2C_GuildMemMange : S2C_GuildMember;

public sealed class C2S_GuildMange
{
    public GuildManageType Type; // Notice, Destroy or Cancel
    public GuildJoinType Join; // new join rule (with Notice)
    public string Notice = "";
}

public sealed class S2C_GuildMange : P_GuildData;

public sealed class C2S_GuildOut;

public sealed class S2C_GuildOut
{
    public GuildUser_State GUState;
    public DateTime GUPeriod; // until when the player may not join again
}

public sealed class C2S_GuildDonation
{
    public int Money;
    public string? ItemRecordID; // item donated
    public int ItemStack; // how many of it
}

public sealed class S2C_GuildDonation
{
    public P_RewardedData? Donation; // what the player paid
    public int GuildContrib;
    public int GuildExp;
    public int GuildMoney; // guild funds now
}

public sealed class C2S_GuildSkillUnlock
{
    public string GuildSkillRecordID = "";
}

public sealed class S2C_GuildSkillUnlock
{
    public string GuildSkillRecordID = "";
    public HashSet<string> SkillList = [];
    public int GuildMoney; // guild funds now
}

public sealed class C2S_GuildShopList;

public class S2C_GuildShopList : P_SuppliesGroupBase
{
    public int ResetCount; // shop resets done today
}

public sealed class C2S_GuildShopRefresh;

public sealed class S2C_GuildShopRefresh : S2C_GuildShopList
{
    public P_RewardedData? Pay;
}

public sealed class C2S_GuildShopUp;

public sealed class S2C_GuildShopUp : P_SuppliesGroupBase
{
    public int Money; // guild funds now
    public int ShopLev;
}

public sealed class C2S_GuildShopBuy
{
    public int Index; // position of the good in the lineup
}

public sealed class S2C_GuildShopBuy : P_SuppliesGroupBase
{
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_GuildShipShare
{
    public string ShipID = ""; // ship record id to share
}

public sealed class S2C_GuildShipShare : P_GdShipShare
{
    public int SupCur; // credits for its flights that wait to be taken
}

public sealed class C2S_GuildShipShareReward
{
    public bool IsShare; // take the sharing reward (true) or the support reward (false)
}

public sealed class S2C_GuildShipShareReward
{
    public P_RewardedData? Reward;
}

public sealed class C2S_GuildWantedItem;

public class S2C_GuildWantedItem
{
    public List<P_GdWantedItem> List = []; // request board
}

public sealed class C2S_GuildItemWant
{
    public string Itemid = ""; // item record id to request
}

public sealed class S2C_GuildItemWant : S2C_GuildWantedItem
{
    public DateTime WantCool; // until when the player cannot request again
}

public sealed class C2S_GuildItemWantCancel
{
    public string Itemid = ""; // item record id of the player's request to cancel
}

public sealed class S2C_GuildItemWantCancel : S2C_GuildWantedItem;

public sealed class C2S_GuildItemGive
{
    public string UserID = "";
    public string ItemID = "";
}

public sealed class S2C_GuilditemGive : S2C_GuildWantedItem
{
    public P_RewardedData? Cost;
}

public sealed class C2S_GuildQuestList;

public sealed class S2C_GuildQuestList
{
    public OrderedDictionary<string, P_GuildQuest> QuestList = []; // guild quests by quest record id
}

public sealed class C2S_GuildQuest
{
    public List<string> QuestIds = []; // guild quests to complete
}

public sealed class S2C_GuildQuest
{
    public P_GuildData? GuildData;
    public int Contrib;
    public int QuestPoint; // player's guild quest points now
    public OrderedDictionary<string, P_GuildQuest> QuestList = [];
}

public sealed class C2S_GuildQuestReward
{
    public List<int> RewardIds = []; // guild quest point rewards to take
}

public sealed class S2C_GuildQuestReward
{
    public OrderedDictionary<string, P_GuildQuest> QuestList = [];
    public HashSet<int> QRewarded = []; // point rewards taken
    public List<P_RewardedData> RewardList = [];
}

public sealed class C2S_GuildChatList
{
    public long ChatID; // id of the last line the client holds
}

public sealed class S2C_GuildChatList : S2C_GuildChat;

public sealed class C2S_GuildChat
{
    public long ChatID; // as in C2S_GuildChatList
    public string Mesg = "";
}

public class S2C_GuildChat
{
    public List<P_GdChatData> ChatList = [];
}
