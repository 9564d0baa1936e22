using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// The points that many other helpers of both sides earn on a planet, whether a player looks or not. They depend on the season
/// and the time alone, so nothing is stored, and each player sees the same.
/// </summary>
static class ReliefFront
{
    /// <param name="since">The time since the season began.</param>
    public static long PointsOf(SideType side, int planet, int season, TimeSpan since)
    {
        var dice = new Random(HashOf(side, planet, season));
        double points = 0;
        for (double days = since.TotalDays; days > 0; days--)
            points += dice.Next(LeastADay, MostADay) * Math.Min(1, days);
        return (long)points;
    }

    // A player who does a mission or two each day can turn a planet.
    const int LeastADay = 60;
    const int MostADay = 180;

    static int HashOf(SideType side, int planet, int season) => (season * 1000 + planet) * 3 + (int)side;
}
