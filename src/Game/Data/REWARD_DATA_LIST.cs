namespace Vimra.Game;

/// <summary>One line of a group of rewards. Screens also make their own to show a reward.</summary>
public sealed class REWARD_DATA
{
    public int Id;
    public int GroupId;

    /// <summary>The weight of the line when one of the group is drawn.</summary>
    public int Rate;
    public RewardType RewardType;

    /// <summary>The id of the thing in the table of its kind; 0 for currencies.</summary>
    public int RecordId;

    /// <summary>The amount, unless chance decides it.</summary>
    public int Stack;

    /// <summary>The least amount, if <see cref="MaxStack"/> is greater: chance decides then.</summary>
    public int MinStack;

    /// <summary>The greatest amount. If it isn't above <see cref="MinStack"/>, <see cref="Stack"/> counts.</summary>
    public int MaxStack;

    /// <summary>On a screen: the reward in whose place this one was given.</summary>
    [NoColumn]
    public REWARD_DATA? Origdata;

    /// <summary>The reward in the form that icons and popups take.</summary>
    public P_RewardData Reward => P_RewardData.Of(RewardType, RecordId, Stack);
}

/// <summary>The groups of rewards that stages, boxes and shops name, and the contents of packages.</summary>
public sealed class REWARD_DATA_LIST : DataClassParent
{
    /// <summary>The contents of packages.</summary>
    public OrderedDictionary<int, REWARD_DATA> dic => dicPack;

    /// <summary>The lines of groups by id.</summary>
    public OrderedDictionary<int, REWARD_DATA> dicReward = [];

    /// <summary>The contents of packages by id.</summary>
    public OrderedDictionary<int, REWARD_DATA> dicPack = [];

    /// <summary>The lines of each group that can be drawn.</summary>
    public OrderedDictionary<int, List<REWARD_DATA>> dicGroup = [];

    /// <summary>All that a package holds.</summary>
    public OrderedDictionary<int, List<REWARD_DATA>> dicPackGroup = [];

    /// <summary>
    /// The rewards that groups can bring, as screens show them beforehand: each item once, and each kind of money once.
    /// </summary>
    /// <param name="groups">The ids of the groups, joined by '_'.</param>
    /// <param name="isEach">Whether every ship, card and the like is listed, too, instead of one of its kind.</param>
    public List<P_RewardData> Preview(string groups, bool isEach = false)
    {
        var found = new List<P_RewardData>();
        var seen = new HashSet<(RewardType, int)>();
        foreach (string group in groups.Split('_', StringSplitOptions.RemoveEmptyEntries))
        foreach (var row in dicGroup.GetValueOrDefault(Utility.ToId(group)) ?? [])
            if (
                row.RewardType != RewardType.SpecialScout
                && seen.Add((row.RewardType, isEach || row.RewardType == RewardType.Item ? row.RecordId : 0))
            )
                found.Add(row.Reward);
        return found;
    }

    /// <summary>Whether groups bring all that <see cref="Preview"/> shows. Only one line of each group comes.</summary>
    public bool IsSure(string groups) =>
        groups.Split('_').All(it => dicGroup.GetValueOrDefault(Utility.ToId(it)) is not { Count: > 1 });

    /// <summary>The key of the heading for what <see cref="Preview"/> shows.</summary>
    public string HeadingOf(string groups) => IsSure(groups) ? PLAY_DATA.SM_Reward : "SM_Reward_Possible";

    protected override void Load()
    {
        dicReward = TableReader.Read("RewardData", (REWARD_DATA row) => row.Id);
        dicPack = TableReader.Read("RewardPackData", (REWARD_DATA row) => row.Id);
        dicPackGroup = dicPack.Values.InGroups(row => row.GroupId);
        dicGroup = [];
        foreach (var (id, rows) in dicReward.Values.InGroups(row => row.GroupId))
            dicGroup.Add(id, [.. rows.Where(row => row.Rate >= 1)]);
    }
}

public partial class PLAY_DATA
{
    [Table(79)]
    public REWARD_DATA_LIST dataReward = new();
}
