namespace Vimra.Game;

/// <summary>
/// The credits that the player's ship has earned while it is lent to the guild. The server computes them here, too.
/// </summary>
/// <param name="Count">Credits for the time since the ship was lent.</param>
/// <param name="Max">The limit for <paramref name="Count"/>. Credits of a stronger ship before this one can exceed it.</param>
/// <param name="Support">Credits for its flights with others.</param>
/// <param name="Rate">Credits for each minute.</param>
/// <param name="UntilFull">The time until <paramref name="Max"/> is reached; zero if it is, or never will be.</param>
public sealed record GuildShareCredit(int Count, int Max, int Support, float Rate, TimeSpan UntilFull)
{
    public bool IsFull => Count >= Max;

    /// <summary>The present credits; null while no ship is lent.</summary>
    public static GuildShareCredit? Now =>
        PLAY_DATA.ins.pGuildData?.ShareShip is { ShipID.Length: > 0 } share
        && NetworkManager.ins.userData.ShipList.ContainsKey(share.ShipID)
            ? Of(share, NetworkManager.ins.GetCurrentTime())
            : null;

    /// <summary>Whether nothing more can be collected for flights today.</summary>
    public static bool IsSupportOver =>
        NetworkManager.ins.userData.DailyData.GuildShipSupport >= PLAY_DATA.ins.dataSystem.MostGuildSupports;

    /// <summary>The credits of a lent ship at a time.</summary>
    public static GuildShareCredit Of(P_GdShipShare share, DateTime now)
    {
        var tuning = PLAY_DATA.ins.dataSystem;
        // Stronger ships earn more.
        float strength = Math.Max(1, share.Ap / Math.Max(1, tuning.GetInt("Guild_ShareAP", 5)));
        float rate = strength * tuning.GetInt("Guild_ShareCredit", 1);
        int most = (int)(strength * tuning.GetInt("Guild_ShareCreditMaxTime", 480));
        double minutes = Math.Max(0, Math.Floor((now - share.ShareTime).TotalMinutes));
        double earned = Math.Floor(rate * minutes + share.preShare);
        int count = (int)(earned < most ? earned : Math.Max(share.preShare, most));
        // Credits come with each full minute since the ship was lent.
        var untilFull =
            count < most && rate > 0
                ? TimeSpan.FromMinutes(Math.Ceiling((most - count) / rate))
                    - TimeSpan.FromSeconds((now - share.ShareTime).Seconds)
                : TimeSpan.Zero;
        return new(
            Count: count,
            Max: most,
            Support: share.preSupport + tuning.GetInt("Guild_SupportCredit", 1000) * share.SupCount,
            Rate: rate,
            UntilFull: untilFull
        );
    }
}
