namespace Vimra.Game;

public enum RecommendType
{
    Stage,
    Scout,
    Max,
}

/// <summary>One chat line.</summary>
public class P_ChatBase
{
    public long ID; // line id made by the server
    public string Chat = "";
    public P_UserSimpleData? SendUser;
    public DateTime Date;
}

public sealed class P_ChatData : P_ChatBase
{
    public string SendUserID = "";
    public string RecvUserID = "";
}

/// <summary>The content of a system chat line announcing a rare draw.</summary>
public sealed class P_SystemChatMessage
{
    public MessageType Type;
    public string Name = "";
    public string RecordID = ""; // ship or boost-card record id

    public enum MessageType
    {
        GetShip,
        GetBoostCard,
        Max,
    }
}

/// <summary>A companion offered by the server.</summary>
public sealed class P_RecommendData
{
    public RecommendType Type;
    public P_UserSimpleData? UserData;
    public DateTime NextDate; // when the next recommendation can be asked
}

public sealed class C2S_FriendList;

/// <summary>Lists about friends. Those that have not changed are null.</summary>
public class P_FriendLists
{
    public List<P_UserSimpleData>? FriendList;
    public List<string>? NewFriendList; // user ids of friends not yet seen as new
    public List<P_UserSimpleData>? AskedList; // players asking to be friends
    public List<string>? NewAskedList; // user ids of requests not yet seen
    public OrderedDictionary<string, DateTime>? AskingList; // players the account asked, by user id, with the time asked
}

public sealed class S2C_FriendList : P_FriendLists
{
    public OrderedDictionary<string, DateTime>? StageCoolList; // by user id, until when a friend joins no stage
    public OrderedDictionary<string, DateTime>? ScoutCoolList; // the same for errands
    public int InviteCount; // players who joined by the account's invitation
    public HashSet<int>? InviteReward; // invitation reward ids taken
}

public sealed class C2S_AskFriend
{
    public string UserID = "";
}

public sealed class S2C_AskFriend
{
    public string UserID = "";
    public OrderedDictionary<string, DateTime>? AskingList;
}

public sealed class C2S_AnswerFriend
{
    public string UserID = "";
    public bool Accept;
}

public sealed class S2C_AnswerFriend : P_FriendLists
{
    public string UserID = "";
    public bool Accept;
}

public sealed class C2S_DeleteFriend
{
    public string UserID = "";
}

public sealed class S2C_DeleteFriend
{
    public string UserID = "";
    public List<P_UserSimpleData>? FriendList;
}

public sealed class C2S_ConfirmNewFriend;

public sealed class S2C_ConfirmNewFriend
{
    public List<string> NewFriendList = []; // new friends still unseen
}

public sealed class C2S_ConfirmNewAskedFriend;

public sealed class S2C_ConfirmNewAskedFriend
{
    public List<string> NewAskedList = []; // requests still unseen
}

public sealed class C2S_SearchFriend
{
    public string Name = "";
}

public sealed class S2C_SearchFriend
{
    public P_UserSimpleData? UserData;
}

public sealed class C2S_RecommendFriendList;

public sealed class S2C_RecommendFriendList
{
    public List<P_UserSimpleData> RecommendFriendList = [];
}

public sealed class C2S_CheckFriend
{
    public List<string> UserIDList = [];
}

public sealed class S2C_CheckFriend
{
    public List<P_UserSimpleData> FriendList = [];
}

public sealed class C2S_InviteFriend
{
    public string Inviter = ""; // inviting player's id that came with the install link
}

public sealed class S2C_InviteFriend : P_FriendLists;

public sealed class C2S_InviteFriendCount;

public sealed class S2C_InviteFriendCount;

public sealed class C2S_InviteReward
{
    public int ID; // invitation reward id
}

public sealed class S2C_InviteReward
{
    public List<P_RewardedData> Rewarded = [];
    public HashSet<int> InviteReward = []; // invitation rewards taken
}

public sealed class C2S_ChatList
{
    public bool Friend;
    public bool Channel;
    public string? FriendUserID; // one friend whose conversation is wanted
}

public sealed class S2C_ChatList
{
    public int MaxChatChannel;
    public List<P_ChatData> FriendChatList = [];
    public List<P_ChatData> ChannelChatList = [];
    public OrderedDictionary<string, string> FriendLastChatIDList = []; // by friend: writer_id of the last line
    public OrderedDictionary<string, P_ResEventData> ResEventData = []; // running consumption events' progress
}

public sealed class C2S_FriendChat
{
    public string UserID = "";
    public string Chat = "";
}

public sealed class S2C_FriendChat
{
    public List<P_ChatData> FriendChatList = [];
}

public sealed class C2S_ChannelChat
{
    public string Chat = "";
}

public sealed class S2C_ChannelChat
{
    public List<P_ChatData> ChannelChatList = [];
}

public sealed class C2S_ChatChannelChange
{
    public int ChatChannelNO;
}

public sealed class S2C_ChatChannelChange
{
    public int ChatChannelNO;
}

public sealed class C2S_Ranking
{
    public BoardType Board;
    public SideType Side;
    public int ID; // ranking screen's tab slot, from 1, returned in the reply
}

public sealed class S2C_Ranking
{
    public BoardType Board;
    public SideType Side;
    public int ID;
    public int Total; // number of ranked players
    public P_RankingData? MyRankingData; // player's own line
    public List<P_RankingData> RankingList = [];
}

public sealed class C2S_VisitUser
{
    public Type VisitType; // None when it comes from a ranking
    public string BoardType = "";
    public SideType Side; // for a ranking visit, the side
    public int Ranking; // for a ranking visit, the visited player's place
    public string Icon = ""; // for a ranking visit, the icon shown with the place
    public string Thumbnail = ""; // for a ranking visit, the visited player's portrait
    public string UserID = "";
    public bool ChallengeRanking; // visit comes from the league screen

    public enum Type
    {
        None,
        User,
        Hanger,
    }
}

public sealed class S2C_VisitUser
{
    public string BoardType = "";
    public SideType Side;
    public int Ranking;
    public string Icon = "";
    public string Thumbnail = "";
    public P_UserVisitData? UserData;
    public int ChallengeRanking; // visited player's league place, shown when visiting from the league screen
}

public sealed class C2S_RecommendData
{
    public RecommendType Type;
    public SideType Side;
    public int Era;
}

public sealed class S2C_RecommendData
{
    public P_RecommendData? RecommendData;
}
