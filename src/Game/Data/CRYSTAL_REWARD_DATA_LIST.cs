namespace Vimra.Game;

/// <summary>
/// The rewards for a number of spent crystals. Entries of the three arrays with the same index belong together.
/// </summary>
public sealed class CRYSTAL_REWARD_DATA
{
    public int Id;

    /// <summary>The crystals that have to be spent.</summary>
    public int Condition_Count;
    public RewardType[] RewardType = [];

    /// <summary>The id of the thing that each reward gives; 0 for currencies.</summary>
    public int[] RecordId = [];

    /// <summary>The amount of each reward.</summary>
    public int[] Stack = [];
}

/// <summary>The steps of the shop's crystal gauge.</summary>
public sealed class CRYSTAL_REWARD_DATA_LIST : DataClassParent
{
    /// <summary>The steps from the lowest.</summary>
    public List<CRYSTAL_REWARD_DATA> list = [];

    /// <summary>The rewards of each step, ready to show.</summary>
    public Dictionary<int, List<P_RewardData>> dicRewards = [];

    protected override void Load()
    {
        var steps = TableReader.Read("CrystalRewardData", (CRYSTAL_REWARD_DATA row) => row.Id).Values;
        foreach (var step in steps)
            RewardColumns.LineUp(ref step.RewardType, ref step.RecordId, ref step.Stack);
        list = [.. steps.OrderBy(step => step.Condition_Count).ThenBy(step => step.Id)];
        dicRewards = list.ToDictionary(step => step.Id, Shown);
    }

    public List<P_RewardData>? GetRewardData(int id) => dicRewards.GetValueOrDefault(id);

    static List<P_RewardData> Shown(CRYSTAL_REWARD_DATA step) =>
        [.. step.RewardType.Select((type, i) => P_RewardData.Of(type, step.RecordId[i], step.Stack[i]))];
}

public partial class PLAY_DATA
{
    [Table(21)]
    public CRYSTAL_REWARD_DATA_LIST dataCrystalReward = new();
}
