namespace Vimra.Game;

/// <summary>The reward for an amount of time in the game.</summary>
public sealed class TIME_REWARD_DATA
{
    public int Id;

    /// <summary>The group of the reward. The running event tells which group counts.</summary>
    public int GroupId;

    /// <summary>The seconds in the game that earn the reward. The table has minutes.</summary>
    [Scale(60)]
    public int RewardTime;

    [Column("RewardType")]
    public RewardType rewardType;
    public int RecordId;
    public int Stack;
}

/// <summary>The rewards for time in the game.</summary>
public sealed class TIME_REWARD_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, TIME_REWARD_DATA> dic = [];
    public OrderedDictionary<int, List<TIME_REWARD_DATA>> dicGroup = [];

    protected override void Load()
    {
        dic = TableReader.Read("TimeRewardData", (TIME_REWARD_DATA row) => row.Id);
        dicGroup = dic.Values.InGroups(row => row.GroupId);
    }
}

public partial class PLAY_DATA
{
    [Table(13)]
    public TIME_REWARD_DATA_LIST dataTimeReward = new();
}
