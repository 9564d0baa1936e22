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
    /// <summary>The line id made by the server.</summary>
    public long ID;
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

    /// <summary>The ship or boost-card record id.</summary>
    public string RecordID = "";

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

    /// <summary>When the next recommendation can be asked.</summary>
    public DateTime NextDate;
}

public sealed class C2S_FriendList;

/// <summary>Lists about friends. Those that have not changed are null.</summary>
public class P_FriendLists
{
    public List<P_UserSimpleData>? FriendList;

    /// <summary>The user ids of friends not yet seen as new.</summary>
    public List<string>? NewFriendList;

    /// <summary>The players asking to be friends.</summary>
    public List<P_UserSimpleData>? AskedList;

    /// <summary>The user ids of requests not yet seen.</summary>
    public List<string>? NewAskedList;

    /// <summary>The times at which the account asked other players, by user id.</summary>
    public OrderedDictionary<string, DateTime>? AskingList;
}

public sealed class S2C_FriendList : P_FriendLists
{
    /// <summary>Until when friends join no stage, by user id.</summary>
    public OrderedDictionary<string, DateTime>? StageCoolList;

    /// <summary>Until when friends join no errand, by user id.</summary>
    public OrderedDictionary<string, DateTime>? ScoutCoolList;

    /// <summary>The number of players who joined by the account's invitation.</summary>
    public int InviteCount;

    /// <summary>The ids of the invitation rewards taken.</summary>
    public HashSet<int>? InviteReward;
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
    /// <summary>The new friends still unseen.</summary>
    public List<string> NewFriendList = [];
}

public sealed class C2S_ConfirmNewAskedFriend;

public sealed class S2C_ConfirmNewAskedFriend
{
    /// <summary>The requests still unseen.</summary>
    public List<string> NewAskedList = [];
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
    /// <summary>The inviting player's id that came with the install link.</summary>
    public string Inviter = "";
}

public sealed class S2C_InviteFriend : P_FriendLists;

public sealed class C2S_InviteFriendCount;

public sealed class S2C_InviteFriendCount;

public sealed class C2S_InviteReward
{
    /// <summary>The invitation reward id.</summary>
    public int ID;
}

public sealed class S2C_InviteReward
{
    public List<P_RewardedData> Rewarded = [];

    /// <summary>The invitation rewards taken.</summary>
    public HashSet<int> InviteReward = [];
}

public sealed class C2S_ChatList
{
    public bool Friend;
    public bool Channel;

    /// <summary>One friend whose conversation is wanted.</summary>
    public string? FriendUserID;
}

public sealed class S2C_ChatList
{
    public int MaxChatChannel;
    public List<P_ChatData> FriendChatList = [];
    public List<P_ChatData> ChannelChatList = [];

    /// <summary>The last line in the chat with each friend, as the writer's user id and the line's id joined by "_".</summary>
    public OrderedDictionary<string, string> FriendLastChatIDList = [];

    /// <summary>The progress of the running consumption events.</summary>
    public OrderedDictionary<string, P_ResEventData> ResEventData = [];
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

    /// <summary>The ranking screen's tab slot, from 1, returned in the reply.</summary>
    public int ID;
}

public sealed class S2C_Ranking
{
    public BoardType Board;
    public SideType Side;
    public int ID;

    /// <summary>The number of ranked players.</summary>
    public int Total;

    /// <summary>The player's own line.</summary>
    public P_RankingData? MyRankingData;
    public List<P_RankingData> RankingList = [];
}

public sealed class C2S_VisitUser
{
    /// <summary>None when the visit comes from a ranking.</summary>
    public Type VisitType;
    public string BoardType = "";

    /// <summary>The side, for a ranking visit.</summary>
    public SideType Side;

    /// <summary>The visited player's place, for a ranking visit.</summary>
    public int Ranking;

    /// <summary>The icon shown with the place, for a ranking visit.</summary>
    public string Icon = "";

    /// <summary>The visited player's portrait, for a ranking visit.</summary>
    public string Thumbnail = "";
    public string UserID = "";

    /// <summary>Whether the visit comes from the league screen.</summary>
    public bool ChallengeRanking;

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

    /// <summary>The visited player's league place, shown when visiting from the league screen.</summary>
    public int ChallengeRanking;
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
