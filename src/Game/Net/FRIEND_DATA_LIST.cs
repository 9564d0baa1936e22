namespace Vimra.Game;

/// <summary>The player's friends, the players who ask to become friends, and those whom the server suggests.</summary>
public sealed class FRIEND_DATA_LIST
{
    /// <summary>The lists, and the pages that show them.</summary>
    public enum UIFriendTabMode
    {
        FRIENDS,

        /// <summary>Players who ask to become friends.</summary>
        FRIEND_ADD,

        /// <summary>Players whom the server suggests, or the one who was searched for.</summary>
        SEARCH,

        /// <summary>Gifts for invitations that other players have followed.</summary>
        Inivite,
    }

    /// <summary>The ids of friends that the player has not seen yet.</summary>
    public List<string> newFriendList = [];

    /// <summary>The ids of players who ask, and whom the player has not seen yet.</summary>
    public List<string> newAskedList = [];

    /// <summary>The players whom the player has asked, by id, with the time of the request.</summary>
    public OrderedDictionary<string, DateTime> AskingList = [];

    /// <summary>By a friend's id, until when the friend can't come into a battle again.</summary>
    public OrderedDictionary<string, DateTime> stageCoolList = [];

    /// <summary>By a friend's id, until when the friend can't come on an errand again.</summary>
    public OrderedDictionary<string, DateTime> scoutCoolList = [];

    /// <summary>The number of players who have followed the player's invitation.</summary>
    public int InviteCount;

    /// <summary>The ids of gifts for invitations that have been collected; null until the server has sent them.</summary>
    public HashSet<int>? inviteRewardList;

    /// <summary>The players of a list, in the server's order.</summary>
    public IReadOnlyList<UIFriendListData> Of(UIFriendTabMode mode) => ListOf(mode);

    public void SetFriendList(UIFriendTabMode mode, IEnumerable<P_UserSimpleData> data)
    {
        var list = ListOf(mode);
        list.Clear();
        list.AddRange(data.DistinctBy(static it => it._id).Select(static it => new UIFriendListData(it)));
    }

    /// <summary>Adds a player to a list.</summary>
    /// <returns>False if the player was there already.</returns>
    public bool SetFriendData(UIFriendTabMode mode, P_UserSimpleData data)
    {
        if (IsSameCheck(mode, data._id))
            return false;
        ListOf(mode).Add(new UIFriendListData(data));
        return true;
    }

    public void Remove(UIFriendTabMode mode, string id) => ListOf(mode).RemoveAll(it => it.friendData._id == id);

    public bool IsSameCheck(UIFriendTabMode mode, string id) => ListOf(mode).Exists(it => it.friendData._id == id);

    /// <summary>Whether there is no room for another friend.</summary>
    public bool IsFull => ListOf(UIFriendTabMode.FRIENDS).Count >= Most;

    /// <summary>The key of the reason why the player can't ask another one to become a friend; null if there is none.</summary>
    public string? WhyNotAsk(string user) =>
        AskingList.ContainsKey(user) ? "SM_FirendRequestAlready"
        : IsFull ? "SM_RequestFriendCountFullMe"
        : null;

    /// <summary>The number of friends that the player can have at the present level.</summary>
    public static int Most => MostAt(NetworkManager.ins.userData.Level);

    /// <summary>The number of friends that a player can have at an account level.</summary>
    public static int MostAt(int level) =>
        PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(level)?.Friend_Max ?? CDefine.MaxFriend;

    /// <summary>
    /// Whether a gift for invitations has been collected. True until the server has sent the list, so that none can be taken
    /// before.
    /// </summary>
    public bool CompleteInviteReward(int id) => inviteRewardList?.Contains(id) ?? true;

    /// <summary>Whether a gift for invitations can be collected.</summary>
    public bool IsReady(FRIEND_INVITE_DATA gift) => !CompleteInviteReward(gift.Id) && gift.InviteCount <= InviteCount;

    readonly Dictionary<UIFriendTabMode, List<UIFriendListData>> friendList = [];

    List<UIFriendListData> ListOf(UIFriendTabMode mode) =>
        friendList.TryGetValue(mode, out var list) ? list : friendList[mode] = [];
}

public partial class PLAY_DATA
{
    public readonly FRIEND_DATA_LIST dataFriend = new();
}
