namespace Vimra.Game;

/// <summary>The reward for a number of event points.</summary>
public sealed class EVENT_STAGE_REWARD_DATA
{
    public int Id;

    /// <summary>The group, which <see cref="EVENT_STAGE_GROUP_DATA.RewardGroupIds"/> names.</summary>
    public int GroupID;

    /// <summary>The points that earn the reward.</summary>
    public int Con_EventPoint;
    public RewardType RewardType;

    /// <summary>The id of the thing that is given.</summary>
    public int Value;
    public int Stack;
}

/// <summary>The rewards for points of events.</summary>
public sealed class EVENT_STAGE_REWARD_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, EVENT_STAGE_REWARD_DATA> dic = [];

    protected override void Load() =>
        dic = TableReader.Read("EventStageRewardData", (EVENT_STAGE_REWARD_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(85)]
    public EVENT_STAGE_REWARD_DATA_LIST dataEventStageReward = new();
}
