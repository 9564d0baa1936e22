namespace Vimra.Game;

/// <summary>The player's friends, and who would like to be one.</summary>
public sealed class FriendLists
{
    public List<P_UserSimpleData> FriendList = [];

    /// <summary>Ids of those who have not been seen yet.</summary>
    public List<string> NewFriendList = [];
    public List<string> NewAskedList = [];

    /// <summary>Who asks the player.</summary>
    public List<P_UserSimpleData> AskedList = [];

    /// <summary>Whom the player has asked, and when.</summary>
    public OrderedDictionary<string, DateTime> AskingList = [];

    // Until when a friend can't come along again, into a battle and on a scout.
    public OrderedDictionary<string, DateTime> StageCoolList = [];
    public OrderedDictionary<string, DateTime> ScoutCoolList = [];
    public int InviteCount;
    public HashSet<int> InviteReward = [];
}
