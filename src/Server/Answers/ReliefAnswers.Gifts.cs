using Vimra.Game;

namespace Vimra.Server;

// The gifts that the ships on a planet earn as time passes.
static partial class ReliefAnswers
{
    /// <summary>Lets the planet's next gifts come earlier by these seconds.</summary>
    internal static P_RewardedData Save(RequestContext context, P_PlanetSupportData.PlanetData planet, int seconds)
    {
        var (_, row) = CatchUp(context, planet.RecordID, endsFlight: true);
        var saved = context.Account.SavedRelief;
        saved[planet.RecordID] = saved.GetValueOrDefault(planet.RecordID) + TimeSpan.FromSeconds(seconds);
        UseSaved(context, planet, row);
        return new P_RewardedData { Type = RewardType.PlanetSupportTime, Stack = seconds };
    }

    // The least time between two gifts.
    const int LeastSeconds = 60;

    /// <summary>Adds the gifts that have come since the last time, and begins the next one.</summary>
    static void MineUntilNow(RequestContext context, P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row)
    {
        planet.Mine(context.Now, row.MaxStack);
        // While the store is full, the next gift isn't prepared in advance.
        if (planet.MiningEndDate <= context.Now)
        {
            planet.MiningBeginDate = context.Now;
            planet.MiningEndDate = context.Now + PeriodOf(planet, row);
        }
        planet.MiningCurDate = context.Now;
        UpdatePoints(context, planet, row);
    }

    /// <summary>The gifts that the player has not taken from a planet before the end of its season.</summary>
    static IEnumerable<P_RewardData> LeftOn(RequestContext context, P_PlanetSupportData.PlanetData planet)
    {
        if (Row(planet.RecordID) is not { } row)
            return [];
        planet.Mine(EndOf(context, context.Data.PlanetSupportData.SeasonNO), row.MaxStack);
        if (context.Account.SavedRelief.Remove(planet.RecordID, out var saved))
            planet.MiningStack += (int)(saved / (planet.MiningEndDate - planet.MiningBeginDate));
        return Mined(planet, row);
    }

    /// <summary>The gifts that wait on a planet.</summary>
    static IEnumerable<P_RewardData> Mined(P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row) =>
        new[]
        {
            P_RewardData.Of(row.RewardType1, row.RecordId1, row.Gift(planet.Point) * planet.MiningStack),
            P_RewardData.Of(row.RewardType2, row.RecordId2, row.Stack2 * planet.MiningStack),
        }.Where(static it => it.Type != RewardType.None && it.Stack > 0);

    /// <summary>
    /// Lets the next gifts come earlier by the time that missions have saved. With a full store, the rest waits until the player
    /// has taken the gifts, or until they come by mail because the season is over.
    /// </summary>
    static void UseSaved(RequestContext context, P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row)
    {
        if (!context.Account.SavedRelief.Remove(planet.RecordID, out var saved))
            return;
        Shift(-saved);
        var until = IsOver(context) ? EndOf(context, context.Data.PlanetSupportData.SeasonNO) : context.Now;
        planet.Mine(until, row.MaxStack);
        var rest = until - planet.MiningBeginDate;
        if (planet.MiningStack < row.MaxStack || rest <= TimeSpan.Zero)
            return;
        rest = rest < saved ? rest : saved;
        context.Account.SavedRelief[planet.RecordID] = rest;
        Shift(rest);

        void Shift(TimeSpan time)
        {
            planet.MiningBeginDate += time;
            planet.MiningEndDate += time;
        }
    }

    /// <summary>The time between two gifts. On some planets ships shorten it, on others they enlarge the gifts.</summary>
    static TimeSpan PeriodOf(P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row) =>
        TimeSpan.FromSeconds(
            Math.Max(
                LeastSeconds,
                row.HastensGifts
                    ? row.RewardGetTime * 100.0 / Math.Max(10, row.Percent(planet.Point))
                    : row.RewardGetTime
            )
        );

    /// <summary>
    /// Updates the points of the ships on a planet, which grow with their levels. The progress of the next gift is kept.
    /// </summary>
    static void UpdatePoints(RequestContext context, P_PlanetSupportData.PlanetData planet, PLANET_SUPPORT_DATA row)
    {
        int points = Tables.dataPlanetSupportShippoint.PointsOf(planet.ShipGroupIDList, context.Data);
        if (points == planet.Point)
            return;
        planet.Point = points;
        planet.PointChangeList.Add(new P_PlanetSupportData.PointChangeData { Date = context.Now, Point = points });
        double left = (planet.MiningEndDate - context.Now) / (planet.MiningEndDate - planet.MiningBeginDate);
        var period = PeriodOf(planet, row);
        planet.MiningEndDate = context.Now + left * period;
        planet.MiningBeginDate = planet.MiningEndDate - period;
    }
}

sealed partial class Account
{
    /// <summary>By planet, the time that missions have saved while its store was full. It counts once the gifts are taken.</summary>
    public OrderedDictionary<string, TimeSpan> SavedRelief = [];
}
