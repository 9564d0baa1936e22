namespace Vimra.Game;

/// <summary>The reward for a number of invited friends.</summary>
public sealed class FRIEND_INVITE_DATA
{
    public int Id;

    /// <summary>The number of invitations that earns the reward.</summary>
    public int InviteCount;
    public RewardType RewardType;
    public string RecordId = "";
    public int Stack;
}

/// <summary>The rewards for inviting friends.</summary>
public sealed class FRIEND_INVITE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, FRIEND_INVITE_DATA> dic = [];

    /// <summary>The most invitations that earn anything.</summary>
    public int maxCount;

    protected override void Load()
    {
        dic = TableReader.Read("FriendInviteData", (FRIEND_INVITE_DATA row) => row.Id);
        maxCount = dic.Values.Select(row => row.InviteCount).Append(0).Max();
    }
}

public partial class PLAY_DATA
{
    [Table(107)]
    public FRIEND_INVITE_DATA_LIST dataFriendInvite = new();
}
