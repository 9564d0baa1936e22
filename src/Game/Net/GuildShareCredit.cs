namespace Vimra.Game;

/// <summary>What the ship that the player lends has earned by now. The server reckons by it too.</summary>
/// <param name="Count">For the time that it has been lent.</param>
/// <param name="Max">As much as that can be.</param>
/// <param name="Support">For its flights with others.</param>
/// <param name="Rate">What each minute brings.</param>
public sealed record GuildShareCredit(int Count, int Max, int Support, float Rate)
{
    public bool IsFull => Count >= Max;

    /// <summary>What it is now; none while nothing is lent.</summary>
    public static GuildShareCredit? Now =>
        PLAY_DATA.ins.pGuildData?.ShareShip is { ShipID.Length: > 0 } share
        && NetworkManager.ins.userData.ShipList.ContainsKey(share.ShipID)
            ? Of(share, NetworkManager.ins.GetCurrentTime())
            : null;

    /// <summary>Nothing more can be collected for flights today.</summary>
    public static bool IsSupportOver =>
        NetworkManager.ins.userData.DailyData.GuildShipSupport >= Value("Guild_SupportCreditMax", 10);

    public static GuildShareCredit Of(P_GdShipShare share, DateTime now)
    {
        // Stronger ships earn more.
        float strength = Math.Max(1, share.Ap / Math.Max(1, Value("Guild_ShareAP", 5))),
            rate = strength * Value("Guild_ShareCredit", 1);
        int most = (int)(strength * Value("Guild_ShareCreditMaxTime", 480));
        double minutes = Math.Max(0, Math.Floor((now - share.ShareTime).TotalMinutes));
        double earned = Math.Floor(rate * minutes + share.preShare);
        return new(
            (int)(earned < most ? earned : Math.Max(share.preShare, most)),
            most,
            share.preSupport + Value("Guild_SupportCredit", 1000) * share.SupCount,
            rate
        );
    }

    static int Value(string name, int otherwise) => (int)PLAY_DATA.ins.dataSystem.GetValue(name, otherwise);
}
