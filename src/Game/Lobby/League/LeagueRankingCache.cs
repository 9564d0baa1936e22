namespace Vimra.Game;

/// <summary>Keeps the league's rankings from the server for a while, before they are requested again.</summary>
public sealed class LeagueRankingCache
{
    /// <summary>The time for which a ranking is kept.</summary>
    public static TimeSpan Age =>
        TimeSpan.FromMinutes(Math.Max(1, PLAY_DATA.ins.dataSystem.GetValue("ChallengeAutoRankReset", 1)));

    /// <summary>The time at which the last ranking of a group has come, for either side.</summary>
    public DateTime LastGroupRanking { get; private set; }

    /// <param name="done">Called with the ranking, at once if it is known.</param>
    /// <param name="lost">Called if the request has failed.</param>
    public void Get(ChallengeRankingType type, SideType side, Action<S2C_ChallengeRanking> done, Action? lost = null)
    {
        if (known.TryGetValue((type, side), out var board) && Now - board.At < Age)
        {
            done(board.Places);
            return;
        }
        NetworkManager.ins.SendChallengeRanking(
            type,
            side,
            id: -1,
            reply =>
            {
                known[(type, side)] = (reply, Now);
                if (type == ChallengeRankingType.SeasonGroup)
                    LastGroupRanking = Now;
                done(reply);
            },
            lost
        );
    }

    /// <summary>Drops all rankings, so that the next ones come from the server.</summary>
    public void Clear() => known.Clear();

    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    readonly Dictionary<(ChallengeRankingType, SideType), (S2C_ChallengeRanking Places, DateTime At)> known = [];
}
