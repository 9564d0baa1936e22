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

    /// <summary>How players join.</summary>
    public GuildJoinType JoinType;
    public SideType SideType;
    public int Lev;

    /// <summary>The master's nickname.</summary>
    public string Master = "";
    public int MembCnt;

    /// <summary>The member capacity.</summary>
    public int MaxMembCnt;
}

/// <summary>The player's own guild.</summary>
public class P_GuildData : P_GuildBase
{
    public string GuildID = "";

    /// <summary>When a guild that is being dissolved ends.</summary>
    public DateTime Period;
    public GuildState State;
    public int Exp;
    public string Notice = "";

    /// <summary>The guild's funds.</summary>
    public int Money;

    /// <summary>The record ids of the unlocked guild skills.</summary>
    public HashSet<string> SkillList = [];
    public int ShopLev;

    /// <summary>When the guild quests reset.</summary>
    public DateTime GQReset;

    /// <summary>The guild quest points of the guild.</summary>
    public int GQPoint;
}

/// <summary>A member of the player's guild.</summary>
public sealed class P_GdMemberData : P_UserSimpleData
{
    /// <summary>Whether the member shares a ship.</summary>
    public bool IsShare;

    /// <summary>The contribution points of all time.</summary>
    public int Contrib;
    public GuildMemberType Grade;

    /// <summary>Until when a new member can't be sent away.</summary>
    public DateTime JoinTime;

    /// <summary>The member's guild quest points.</summary>
    public int QPoint;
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
    /// <summary>The record id of the shared ship; empty for none.</summary>
    public string ShipID = "";

    /// <summary>The combat power of the shared ship.</summary>
    public float Ap;

    /// <summary>The moment from which the sharing credit has been growing.</summary>
    public DateTime ShareTime;

    /// <summary>The sharing credit already gathered at <see cref="ShareTime"/>.</summary>
    public int preShare;

    /// <summary>The support credit already gathered.</summary>
    public int preSupport;

    /// <summary>The number of the ship's flights with others since their credits were last taken.</summary>
    public int SupCount;
}

/// <summary>An item request.</summary>
public class P_GdWantedItemBase : P_ItemData
{
    /// <summary>The number of items wanted.</summary>
    public int MaxStack;

    /// <summary>The time of the request.</summary>
    public DateTime WantTime;
}

/// <summary>A request as the request board shows it.</summary>
public sealed class P_GdWantedItem : P_GdWantedItemBase
{
    /// <summary>The requesting member's nickname.</summary>
    public string Name = "";
    public int Lev;
    public int Contrib;

    /// <summary>The member's portrait record id.</summary>
    public string Thumnail = "";
    public GuildMemberType Grade;

    /// <summary>Whether the player has already given to this request.</summary>
    public bool isGive;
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

    /// <summary>How players join.</summary>
    public GuildJoinType JoinType;
}

public sealed class S2C_GuildCreate : S2C_GuildData
{
    /// <summary>The founding price paid.</summary>
    public P_RewardedData? Money;
}

public sealed class C2S_GuildJoin
{
    /// <summary>The name of the guild to join.</summary>
    public string Name = "";
}

public sealed class S2C_GuildJoin
{
    /// <summary><see cref="GuildJoinType.Immediate"/> if the player has joined.</summary>
    public GuildJoinType JoinType;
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

    /// <summary>The bits of <see cref="QAlarm"/> for a finished quest.</summary>
    public const int QuestMarks = QuestMark | QuestReward;

    public GuildUser_State GUState;
    public int Contrib;
    public GuildMemberType Grade;

    /// <summary>The guild; null without one. For a player who has just been sent away, only its name is set.</summary>
    public P_GuildData? GuildData;

    /// <summary>Until when the player may not join or found a guild.</summary>
    public DateTime GUPeriod;

    /// <summary>The bits for the marks on the guild's shop.</summary>
    public int ShopUpdate;
    public P_GdShipShare? ShareShip;

    /// <summary>Until when the ships of members join no stage, by user id.</summary>
    public OrderedDictionary<string, DateTime> SupStageCool = [];

    /// <summary>Until when the ships of members join no errand, by user id.</summary>
    public OrderedDictionary<string, DateTime> SupScoutCool = [];

    /// <summary>Until when the player cannot post another item request.</summary>
    public DateTime WantCool;

    /// <summary>The player's guild quest points.</summary>
    public int QPoint;

    /// <summary>The guild quest point rewards taken.</summary>
    public HashSet<int> QRewarded = [];

    /// <summary>The bits for the marks on the guild's quests.</summary>
    public int QAlarm;
}

public sealed class C2S_GuildMember;

public class S2C_GuildMember
{
    public List<P_GdMemberData> Member = [];

    /// <summary>The players asking to join.</summary>
    public List<P_UserSimpleData> Request = [];
}

public sealed class C2S_GuildMemMange
{
    /// <summary>OK, No, Kick, Upgrade or Inherit.</summary>
    public GuildManageType Type;

    /// <summary>The member, or the player who asks to join.</summary>
    public string UserID = "";

    /// <summary>The new grade for Upgrade and Inherit.</summary>
    public GuildMemberType Grade;
}

public sealed class S2C_GuildMemMange : S2C_GuildMember;

public sealed class C2S_GuildMange
{
    /// <summary>Notice, Destroy or Cancel.</summary>
    public GuildManageType Type;

    /// <summary>The new join rule (with Notice).</summary>
    public GuildJoinType Join;
    public string Notice = "";
}

public sealed class S2C_GuildMange : P_GuildData;

public sealed class C2S_GuildOut;

public sealed class S2C_GuildOut
{
    public GuildUser_State GUState;

    /// <summary>Until when the player may not join again.</summary>
    public DateTime GUPeriod;
}

public sealed class C2S_GuildDonation
{
    public int Money;

    /// <summary>The donated item.</summary>
    public string? ItemRecordID;

    /// <summary>The number of donated items.</summary>
    public int ItemStack;
}

public sealed class S2C_GuildDonation
{
    /// <summary>The credits or the items that the player gave.</summary>
    public P_RewardedData? Donation;
    public int GuildContrib;
    public int GuildExp;

    /// <summary>The guild's funds now.</summary>
    public int GuildMoney;
}

public sealed class C2S_GuildSkillUnlock
{
    public string GuildSkillRecordID = "";
}

public sealed class S2C_GuildSkillUnlock
{
    public string GuildSkillRecordID = "";
    public HashSet<string> SkillList = [];

    /// <summary>The guild's funds now.</summary>
    public int GuildMoney;
}

public sealed class C2S_GuildShopList;

public class S2C_GuildShopList : P_SuppliesGroupBase
{
    /// <summary>The number of shop resets done today.</summary>
    public int ResetCount;
}

public sealed class C2S_GuildShopRefresh;

public sealed class S2C_GuildShopRefresh : S2C_GuildShopList
{
    public P_RewardedData? Pay;
}

public sealed class C2S_GuildShopUp;

public sealed class S2C_GuildShopUp : P_SuppliesGroupBase
{
    /// <summary>The guild's funds now.</summary>
    public int Money;
    public int ShopLev;
}

public sealed class C2S_GuildShopBuy
{
    /// <summary>The position of the good in the lineup.</summary>
    public int Index;
}

public sealed class S2C_GuildShopBuy : P_SuppliesGroupBase
{
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = [];
}

public sealed class C2S_GuildShipShare
{
    /// <summary>The record id of the ship to share.</summary>
    public string ShipID = "";
}

public sealed class S2C_GuildShipShare : P_GdShipShare
{
    /// <summary>The credits for the ship's flights that wait to be taken.</summary>
    public int SupCur;
}

public sealed class C2S_GuildShipShareReward
{
    /// <summary>Whether to take the sharing reward; false for the support reward.</summary>
    public bool IsShare;
}

public sealed class S2C_GuildShipShareReward
{
    public P_RewardedData? Reward;
}

public sealed class C2S_GuildWantedItem;

public class S2C_GuildWantedItem
{
    /// <summary>The request board.</summary>
    public List<P_GdWantedItem> List = [];
}

public sealed class C2S_GuildItemWant
{
    /// <summary>The record id of the item to request.</summary>
    public string Itemid = "";
}

public sealed class S2C_GuildItemWant : S2C_GuildWantedItem
{
    /// <summary>Until when the player cannot request again.</summary>
    public DateTime WantCool;
}

public sealed class C2S_GuildItemWantCancel
{
    /// <summary>The item record id of the player's request to cancel.</summary>
    public string Itemid = "";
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
    /// <summary>The guild quests, by quest record id.</summary>
    public OrderedDictionary<string, P_GuildQuest> QuestList = [];
}

public sealed class C2S_GuildQuest
{
    /// <summary>The guild quests to complete.</summary>
    public List<string> QuestIds = [];
}

public sealed class S2C_GuildQuest
{
    public P_GuildData? GuildData;
    public int Contrib;

    /// <summary>The player's guild quest points now.</summary>
    public int QuestPoint;
    public OrderedDictionary<string, P_GuildQuest> QuestList = [];
}

public sealed class C2S_GuildQuestReward
{
    /// <summary>The guild quest point rewards to take.</summary>
    public List<int> RewardIds = [];
}

public sealed class S2C_GuildQuestReward
{
    public OrderedDictionary<string, P_GuildQuest> QuestList = [];

    /// <summary>The point rewards taken.</summary>
    public HashSet<int> QRewarded = [];
    public List<P_RewardedData> RewardList = [];
}

public sealed class C2S_GuildChatList
{
    /// <summary>The id of the last line the client holds.</summary>
    public long ChatID;
}

public sealed class S2C_GuildChatList : S2C_GuildChat;

public sealed class C2S_GuildChat
{
    /// <summary>The id of the last line the client holds.</summary>
    public long ChatID;
    public string Mesg = "";
}

public class S2C_GuildChat
{
    public List<P_GdChatData> ChatList = [];
}
