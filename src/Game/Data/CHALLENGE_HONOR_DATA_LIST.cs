namespace Vimra.Game;

/// <summary>The title of a place in the season's ranking.</summary>
public sealed class CHALLENGE_HONOR_DATA
{
    public int Id;
    public SideType Side;

    /// <summary>The first place that has the title.</summary>
    public int RankMin;

    /// <summary>The last place that has the title.</summary>
    public int RankMax;
    public string Icon = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strChallengeHonor"/>.</summary>
    [Column("String")]
    public int StringId;
}

/// <summary>The titles of the seasons' rankings.</summary>
public sealed class CHALLENGE_HONOR_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, CHALLENGE_HONOR_DATA> dic = [];
    public Dictionary<SideType, List<CHALLENGE_HONOR_DATA>> honorData = [];

    protected override void Load()
    {
        const int FirstDarkId = CHALLENGE_RANKER_REWARD_DATA_LIST.FirstDarkId;
        dic = TableReader.Read("ChallengeHonorData", (CHALLENGE_HONOR_DATA row) => row.Id);
        honorData = new()
        {
            [SideType.LightSide] = [.. dic.Values.Where(row => row.Id < FirstDarkId)],
            [SideType.DarkSide] = [.. dic.Values.Where(row => row.Id >= FirstDarkId)],
        };
    }
}

public partial class PLAY_DATA
{
    [Table(52)]
    public CHALLENGE_HONOR_DATA_LIST dataChallengeHonor = new();
}
