namespace Vimra.Game;

/// <summary>A reward that an event gives at its end.</summary>
public sealed class EVENT_REWARD_DATA
{
    public int Id;

    /// <summary>The condition under which the reward can be taken.</summary>
    public UNLOCK_CONTENS_CODE Condition;
    public int ConditionValue;
    public RewardType RewardType;

    /// <summary>The id of the thing that is given.</summary>
    public int Value;
    public int Stack;
}

/// <summary>The rewards that events name.</summary>
public sealed class EVENT_REWARD_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, EVENT_REWARD_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("EventRewardData", (EVENT_REWARD_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(15)]
    public EVENT_REWARD_DATA_LIST dataEventReward = new();
}
