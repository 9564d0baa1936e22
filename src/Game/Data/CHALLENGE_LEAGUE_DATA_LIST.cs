using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The reward for a place in a ranking.</summary>
public class CHALLENGE_REWARD_DATA_BASE
{
    public int Id;
    public SideType Side;

    /// <summary>The first place that gets the reward.</summary>
    public int RankMin;

    /// <summary>The last place that gets the reward.</summary>
    public int RankMax;
    public RewardType RewardType1;
    public int RecordId1;
    public int Stack1;
    public RewardType RewardType2;
    public int RecordId2;
    public int Stack2;

    /// <summary>The texts. For leagues they are in <see cref="PLAY_DATA.strChallengeLeague"/>; rewards have none.</summary>
    [Column("String")]
    public int StringId;
}

/// <summary>A league of one side. Its two rewards are for reaching it.</summary>
public sealed class CHALLENGE_LEAGUE_DATA : CHALLENGE_REWARD_DATA_BASE
{
    /// <summary>The number of the league, from 1 for the lowest.</summary>
    public int LeagueType;

    /// <summary>The score that a player needs for this league.</summary>
    public int Score;

    /// <summary>The runs a day that cost nothing.</summary>
    public int EnterCount;

    /// <summary>The charge that buys further runs, a row of <see cref="PLAY_DATA.dataCharge"/>.</summary>
    public int chargeId;
    public string Icon = "";

    /// <summary>The seconds for which the fuel of a run lasts.</summary>
    public float PlayTime;

    /// <summary>The points that fill the gauge that calls helpers.</summary>
    public int ShuttleGauge;

    /// <summary>The waves of helpers that a full gauge can call.</summary>
    [Split]
    public int[] CallShuttleVolunteerId = [];

    /// <summary>The fair power for a normal, a hard and an extreme run.</summary>
    [Column("RecommendAP_Normal", Slot = 1)]
    [Column("RecommendAP_Hard", Slot = 2)]
    [Column("RecommendAP_Extreme", Slot = 3)]
    public int[] RecommendAP = new int[3];

    /// <summary>The factor for every score of a run. The table has it in percent: 100 is as in other flights.</summary>
    [Scale(0.01)]
    public float GetBonusScorePer = 1;

    /// <summary>Picks one of the waves of helpers at random; 0 if there is none.</summary>
    public int GetCallShuttleVolunteerId(ref Dice dice) =>
        CallShuttleVolunteerId.Length == 0 ? 0 : CallShuttleVolunteerId[dice.Whole(0, CallShuttleVolunteerId.Length)];
}

/// <summary>The leagues of both sides.</summary>
public sealed class CHALLENGE_LEAGUE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, CHALLENGE_LEAGUE_DATA> dic = [];

    /// <summary>The leagues of a side from the lowest, as the table has them.</summary>
    public Dictionary<SideType, List<CHALLENGE_LEAGUE_DATA>> leagueDataDown = [];

    /// <summary>The leagues of a side from the highest.</summary>
    public Dictionary<SideType, List<CHALLENGE_LEAGUE_DATA>> leagueDataUp = [];

    protected override void Load()
    {
        dic = TableReader.Read("ChallengeLeagueData", (CHALLENGE_LEAGUE_DATA row) => row.Id);
        foreach (var league in dic.Values)
            if (league.GetBonusScorePer == 0)
                league.GetBonusScorePer = 1;
        foreach (var side in new[] { SideType.LightSide, SideType.DarkSide })
        {
            leagueDataDown[side] = [.. dic.Values.Where(league => league.Side == side)];
            leagueDataUp[side] = [.. leagueDataDown[side].OrderByDescending(league => league.Id)];
        }
    }

    public CHALLENGE_LEAGUE_DATA? GetData(int id) => dic.GetValueOrDefault(id);

    /// <summary>The league of a side by its number.</summary>
    public CHALLENGE_LEAGUE_DATA? GetData(SideType type, int leaguetype)
    {
        if (leagueDataDown.TryGetValue(type, out var leagues))
            for (int i = 0; i < leagues.Count; i++)
                if (leagues[i].LeagueType == leaguetype)
                    return leagues[i];
        return null;
    }

    /// <summary>Whether the score is enough for a league.</summary>
    public bool IsCheckLeagueUp(SideType type, int leaguetype, int score) =>
        GetData(type, leaguetype) is { } league && score >= league.Score;
}

public partial class PLAY_DATA
{
    [Table(49)]
    public CHALLENGE_LEAGUE_DATA_LIST dataChallengeLeaue = new();
}
