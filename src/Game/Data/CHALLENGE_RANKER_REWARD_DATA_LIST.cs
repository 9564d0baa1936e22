namespace Vimra.Game;

/// <summary>The reward for a place in the season's ranking.</summary>
public sealed class CHALLENGE_RANKER_REWARD_DATA : CHALLENGE_REWARD_DATA_BASE;

/// <summary>The rewards of the seasons' rankings.</summary>
public sealed class CHALLENGE_RANKER_REWARD_DATA_LIST : DataClassParent
{
    /// <summary>Rows from this id on are the dark side's, whatever their own column says.</summary>
    internal const int FirstDarkId = 1000;

    public OrderedDictionary<int, CHALLENGE_RANKER_REWARD_DATA> dic = [];
    public Dictionary<SideType, List<CHALLENGE_RANKER_REWARD_DATA>> rankerData = [];

    protected override void Load()
    {
        dic = TableReader.Read("ChallengeRankerRewardData", (CHALLENGE_RANKER_REWARD_DATA row) => row.Id);
        rankerData = new()
        {
            [SideType.LightSide] = [.. dic.Values.Where(row => row.Id < FirstDarkId)],
            [SideType.DarkSide] = [.. dic.Values.Where(row => row.Id >= FirstDarkId)],
        };
    }
}

public partial class PLAY_DATA
{
    [Table(51)]
    public CHALLENGE_RANKER_REWARD_DATA_LIST dataChallengeRankerReward = new();
}
