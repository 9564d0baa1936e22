namespace Vimra.Game;

/// <summary>What the tables tell of leagues and places.</summary>
public sealed class UILobbyChallengeData
{
    /// <summary>The league of a side by its number; none above the highest.</summary>
    public CHALLENGE_LEAGUE_DATA? GetLeagueUpIndexData(SideType side, int league) =>
        PLAY_DATA.ins.dataChallengeLeaue.GetData(side, league);

    public string NameOf(SideType side, int league) =>
        Utility.GetString(
            GetLeagueUpIndexData(side, league)?.StringId ?? 0,
            PLAY_DATA.ins.strChallengeLeague,
            isName: true
        );

    /// <summary>All that can be won: leagues from the highest, places from the first.</summary>
    /// <param name="league">Whose group it is; the others don't need it.</param>
    public IReadOnlyList<CHALLENGE_REWARD_DATA_BASE> GetRewardData(
        SideType side,
        UILobbyChallengeRewardPopup.ChallengeRewardType type,
        int league
    ) =>
        type switch
        {
            UILobbyChallengeRewardPopup.ChallengeRewardType.SeasonGroup => GroupsOf(side, league),
            UILobbyChallengeRewardPopup.ChallengeRewardType.Season => RankersOf(side),
            _ => PLAY_DATA.ins.dataChallengeLeaue.leagueDataUp.GetValueOrDefault(side) ?? [],
        };

    /// <summary>What a place among all pilots of a season brings.</summary>
    public CHALLENGE_REWARD_DATA_BASE? GetRankingRewardIndexData(SideType side, int place) =>
        RankersOf(side).FirstOrDefault(it => Holds(it, place));

    /// <summary>What a place in a group brings.</summary>
    public CHALLENGE_REWARD_DATA_BASE? GetGroupRewardIndexData(SideType side, int league, int place) =>
        GroupsOf(side, league).FirstOrDefault(it => Holds(it, place));

    /// <summary>The title that goes with a place among all pilots.</summary>
    public CHALLENGE_HONOR_DATA? GetHonorIndexData(SideType side, int place) =>
        PLAY_DATA
            .ins.dataChallengeHonor.honorData.GetValueOrDefault(side)
            ?.Find(it => it.RankMin <= place && place <= it.RankMax);

    /// <summary>Both ends belong to a row.</summary>
    public static bool Holds(CHALLENGE_REWARD_DATA_BASE row, int place) => row.RankMin <= place && place <= row.RankMax;

    static IReadOnlyList<CHALLENGE_REWARD_DATA_BASE> RankersOf(SideType side) =>
        PLAY_DATA.ins.dataChallengeRankerReward.rankerData.GetValueOrDefault(side) ?? [];

    static IReadOnlyList<CHALLENGE_REWARD_DATA_BASE> GroupsOf(SideType side, int league) =>
        PLAY_DATA.ins.dataChallengeGroupReward.groupData.GetValueOrDefault(side)?.GetValueOrDefault(league) ?? [];
}

public partial class PLAY_DATA
{
    public readonly UILobbyChallengeData dataChallenge = new();
}
