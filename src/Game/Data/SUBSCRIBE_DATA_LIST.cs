namespace Vimra.Game;

/// <summary>The rewards of one day of a subscription. Entries of the three arrays with the same index belong together.</summary>
public sealed class SUBSCRIBE_DATA
{
    public int Id;

    /// <summary>The subscription, which the shop's goods name.</summary>
    public int GroupId;

    /// <summary>The day of the subscription, from 1.</summary>
    public int Subscribe_Day;
    public RewardType[] RewardType = [];

    /// <summary>The id of the thing that each reward gives; 0 for currencies.</summary>
    public int[] RecordId = [];

    /// <summary>The amount of each reward.</summary>
    public int[] Stack = [];
}

/// <summary>The subscriptions day by day.</summary>
public sealed class SUBSCRIBE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SUBSCRIBE_DATA> dic = [];

    /// <summary>The days of each subscription, from the first.</summary>
    public OrderedDictionary<int, List<SUBSCRIBE_DATA>> groupDic = [];

    protected override void Load()
    {
        dic = TableReader.Read("SubscribeData", (SUBSCRIBE_DATA row) => row.Id);
        foreach (var day in dic.Values)
            RewardColumns.LineUp(ref day.RewardType, ref day.RecordId, ref day.Stack);
        groupDic = dic.Values.OrderBy(row => row.Subscribe_Day).InGroups(row => row.GroupId);
    }
}

public partial class PLAY_DATA
{
    [Table(19)]
    public SUBSCRIBE_DATA_LIST dataSubscribe = new();
}
