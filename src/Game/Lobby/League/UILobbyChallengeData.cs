using static Vimra.Game.UILobbyChallengeRewardPopup;

namespace Vimra.Game;

/// <summary>Looks up leagues, ranks and their rewards in the tables.</summary>
public sealed class UILobbyChallengeData
{
    /// <summary>The row of a league by its number; null above the highest league.</summary>
    public CHALLENGE_LEAGUE_DATA? GetLeagueUpIndexData(SideType side, int league) =>
        PLAY_DATA.ins.dataChallengeLeaue.GetData(side, league);

    public string NameOf(SideType side, int league) =>
        Utility.GetString(
            GetLeagueUpIndexData(side, league)?.StringId ?? 0,
            PLAY_DATA.ins.strChallengeLeague,
            isName: true
        );

    /// <summary>All rewards of a kind: for leagues from the highest, for ranks from the first.</summary>
    /// <param name="league">The player's league. Only used for the rewards of groups.</param>
    public IReadOnlyList<CHALLENGE_REWARD_DATA_BASE> GetRewardData(
        SideType side,
        ChallengeRewardType type,
        int league
    ) =>
        type switch
        {
            ChallengeRewardType.SeasonGroup => GroupsOf(side, league),
            ChallengeRewardType.Season => RankersOf(side),
            _ => PLAY_DATA.ins.dataChallengeLeaue.leagueDataUp.GetValueOrDefault(side) ?? [],
        };

    /// <summary>The reward for a rank among all players of a season.</summary>
    public CHALLENGE_REWARD_DATA_BASE? GetRankingRewardIndexData(SideType side, int place) =>
        RankersOf(side).FirstOrDefault(it => Holds(it, place));

    /// <summary>The reward for a rank in a group.</summary>
    public CHALLENGE_REWARD_DATA_BASE? GetGroupRewardIndexData(SideType side, int league, int place) =>
        GroupsOf(side, league).FirstOrDefault(it => Holds(it, place));

    /// <summary>The title for a rank among all players.</summary>
    public CHALLENGE_HONOR_DATA? GetHonorIndexData(SideType side, int place) =>
        PLAY_DATA
            .ins.dataChallengeHonor.honorData.GetValueOrDefault(side)
            ?.Find(it => it.RankMin <= place && place <= it.RankMax);

    static bool Holds(CHALLENGE_REWARD_DATA_BASE row, int place) => row.RankMin <= place && place <= row.RankMax;

    static IReadOnlyList<CHALLENGE_REWARD_DATA_BASE> RankersOf(SideType side) =>
        PLAY_DATA.ins.dataChallengeRankerReward.rankerData.GetValueOrDefault(side) ?? [];

    static IReadOnlyList<CHALLENGE_REWARD_DATA_BASE> GroupsOf(SideType side, int league) =>
        PLAY_DATA.ins.dataChallengeGroupReward.groupData.GetValueOrDefault(side)?.GetValueOrDefault(league) ?? [];
}

public partial class PLAY_DATA
{
    public readonly UILobbyChallengeData dataChallenge = new();
}
