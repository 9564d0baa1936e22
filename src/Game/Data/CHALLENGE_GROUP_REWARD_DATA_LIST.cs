namespace Vimra.Game;

/// <summary>The reward for a place in the player's own group of a league.</summary>
public sealed class CHALLENGE_GROUP_REWARD_DATA : CHALLENGE_REWARD_DATA_BASE
{
    /// <summary>The number of the league, from 1 for the lowest.</summary>
    public int LeagueType;
}

/// <summary>The rewards of the leagues' groups.</summary>
public sealed class CHALLENGE_GROUP_REWARD_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, CHALLENGE_GROUP_REWARD_DATA> dic = [];

    /// <summary>By side, then by league. Both sides are there even without rewards.</summary>
    public Dictionary<SideType, OrderedDictionary<int, List<CHALLENGE_GROUP_REWARD_DATA>>> groupData = [];

    protected override void Load()
    {
        dic = TableReader.Read("ChallengeGroupRewardData", (CHALLENGE_GROUP_REWARD_DATA row) => row.Id);
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
            groupData[side] = dic.Values.Where(row => row.Side == side).InGroups(row => row.LeagueType);
    }
}

public partial class PLAY_DATA
{
    [Table(50)]
    public CHALLENGE_GROUP_REWARD_DATA_LIST dataChallengeGroupReward = new();
}
