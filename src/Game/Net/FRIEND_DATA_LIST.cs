namespace Vimra.Game;

/// <summary>The player's friends, who would like to be one, and whom the server suggests.</summary>
public sealed class FRIEND_DATA_LIST
{
    /// <summary>The lists, and the pages that show them.</summary>
    public enum UIFriendTabMode
    {
        FRIENDS,

        /// <summary>Those who ask the player.</summary>
        FRIEND_ADD,

        /// <summary>Strangers who are about, or the one who was looked for.</summary>
        SEARCH,

        /// <summary>Gifts for those who have followed the player here.</summary>
        Inivite,
    }

    /// <summary>Ids of those who have not been seen yet.</summary>
    public List<string> newFriendList = [];
    public List<string> newAskedList = [];

    /// <summary>Whom the player has asked, and when.</summary>
    public OrderedDictionary<string, DateTime> AskingList = [];

    // Until when a friend can't come along again, into a battle and on an errand.
    public OrderedDictionary<string, DateTime> stageCoolList = [];
    public OrderedDictionary<string, DateTime> scoutCoolList = [];

    /// <summary>How many players have come by the player's invitation.</summary>
    public int InviteCount;

    /// <summary>What has been collected for them; none until the server has told it.</summary>
    public HashSet<int>? inviteRewardList;

    /// <summary>Who is in a list, in the server's order.</summary>
    public IReadOnlyList<UIFriendListData> Of(UIFriendTabMode mode) => ListOf(mode);

    public void SetFriendList(UIFriendTabMode mode, IEnumerable<P_UserSimpleData> data)
    {
        var list = ListOf(mode);
        list.Clear();
        list.AddRange(data.DistinctBy(static it => it._id).Select(static it => new UIFriendListData(it)));
    }

    /// <summary>Adds somebody, unless they are there.</summary>
    /// <returns>Whether they are new there.</returns>
    public bool SetFriendData(UIFriendTabMode mode, P_UserSimpleData data)
    {
        if (IsSameCheck(mode, data._id))
            return false;
        ListOf(mode).Add(new UIFriendListData(data));
        return true;
    }

    public void Remove(UIFriendTabMode mode, string id) => ListOf(mode).RemoveAll(it => it.friendData._id == id);

    public bool IsSameCheck(UIFriendTabMode mode, string id) => ListOf(mode).Exists(it => it.friendData._id == id);

    /// <summary>There is no room for another friend.</summary>
    public bool IsFull => ListOf(UIFriendTabMode.FRIENDS).Count >= Most;

    /// <summary>How many friends the player can have by now.</summary>
    public static int Most =>
        PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(NetworkManager.ins.userData.Level)?.Friend_Max
        ?? CDefine.MaxFriend;

    /// <summary>A gift for invitations has been collected. Nothing can be, until the server has told what was.</summary>
    public bool CompleteInviteReward(int id) => inviteRewardList?.Contains(id) ?? true;

    /// <summary>A gift for invitations that the player can collect.</summary>
    public bool IsReady(FRIEND_INVITE_DATA gift) => !CompleteInviteReward(gift.Id) && gift.InviteCount <= InviteCount;

    readonly Dictionary<UIFriendTabMode, List<UIFriendListData>> friendList = [];

    List<UIFriendListData> ListOf(UIFriendTabMode mode) =>
        friendList.TryGetValue(mode, out var list) ? list : friendList[mode] = [];
}

public partial class PLAY_DATA
{
    public readonly FRIEND_DATA_LIST dataFriend = new();
}
