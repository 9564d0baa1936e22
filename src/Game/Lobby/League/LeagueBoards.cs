namespace Vimra.Game;

/// <summary>The places in the league as the server has told them last. After a while they are asked for anew.</summary>
public sealed class LeagueBoards
{
    /// <summary>How long places count as those of now.</summary>
    public static TimeSpan Age =>
        TimeSpan.FromMinutes(Math.Max(1, PLAY_DATA.ins.dataSystem.GetValue("ChallengeAutoRankReset", 1)));

    /// <param name="done">Runs at once with places that are known.</param>
    /// <param name="lost">Runs when none have come.</param>
    public void Ask(ChallengeRankingType type, SideType side, Action<S2C_ChallengeRanking> done, Action? lost = null)
    {
        if (known.TryGetValue((type, side), out var board) && Now - board.At < Age)
        {
            done(board.Places);
            return;
        }
        NetworkManager.ins.SendChallengeRanking(
            type,
            side,
            -1,
            reply =>
            {
                known[(type, side)] = (reply, Now);
                done(reply);
            },
            lost
        );
    }

    /// <summary>The next question goes to the server.</summary>
    public void Forget() => known.Clear();

    static DateTime Now => NetworkManager.ins.GetCurrentTime();

    readonly Dictionary<(ChallengeRankingType, SideType), (S2C_ChallengeRanking Places, DateTime At)> known = [];
}
