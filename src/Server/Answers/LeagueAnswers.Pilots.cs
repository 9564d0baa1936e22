using Vimra.Game;

namespace Vimra.Server;

// The league runs of the game's own pilots.
static partial class LeagueAnswers
{
    /// <summary>Adds a pilot's runs for each day since the last visit. Some days are better than others.</summary>
    public static void Live(RequestContext context, Random dice)
    {
        var account = context.Account;
        foreach (var past in account.LeagueResults)
            if (IsDecided(context, past))
                NotePlace(context, past.Side, PlaceIn(context, Places(context, past.Side, past.Season, league: null)));
        var day =
            account.LeagueDay > context.Now - 2 * length ? account.LeagueDay : Calendar(context.Now).SeasonBeginDate;
        for (; day < context.Now; day = day.AddDays(1))
        {
            var calendar = Calendar(day);
            EnterSeason(context, calendar);
            if (day < calendar.SeasonEndDate)
                foreach (var side in sides)
                    FlyDay(context, side, dice);
        }
        account.LeagueDay = day;
        // The first visit of a new pilot is before the account was created, maybe in the season before.
        if (day <= context.Now.AddDays(1))
            EnterSeason(context, Calendar(context.Now));
    }

    /// <summary>
    /// Whether a result is from the last season, and all other pilots have made up for its last days. Of seasons before, some
    /// have dropped their results.
    /// </summary>
    static bool IsDecided(RequestContext context, LeagueResult past) =>
        past.Season == SeasonOf(context.Account, past.Side) - 1
        && context.Others().All(it => it.Pilot is null || SeasonOf(it, past.Side) > past.Season);

    static int SeasonOf(Account account, SideType side) => account.Data.ChallengeData.GetSeasonData(side).SeasonNO;

    // The points of a pilot's best day, for each account level. With them beginners stay in the first league, and few come near
    // the last.
    const double PointsPerLevel = 240_000;
    const int FlightsPerDay = 3;

    /// <summary>Adds the runs of one day on one side. Each pilot is better on one of the sides.</summary>
    static void FlyDay(RequestContext context, SideType side, Random dice)
    {
        var all = context.Data.ChallengeData;
        // The same numbers each day, so that a pilot stays as good on this side.
        var talent = new Random(context.Account.PilotID * 2 + (int)side);
        var season = all.GetSeasonData(side);
        double strength = PointsPerLevel * context.Data.Level * (0.5 + 0.7 * talent.NextDouble());
        // A new pilot begins in the league that suits its strength.
        while (
            all.GetBestScore(side) == 0
            && Tables.dataChallengeLeaue.IsCheckLeagueUp(side, season.LeagueType + 1, (int)(strength * 0.7))
        )
            season.LeagueType++;
        var ships = context
            .Data.ShipList.Values.Where(it => Shipyard.RowOf(it).type_side == side)
            .OrderByDescending(static it => it.AP)
            .ToArray();
        // Each run of a day takes other ships.
        int squads = (ships.Length + CDefine.MaxStageShip - 1) / CDefine.MaxStageShip;
        var day = new P_ChallengeData.ChallengeBattleData();
        for (int flight = 0; flight < Math.Min(FlightsPerDay, squads); flight++)
        {
            // Scores of real runs end in 0, too.
            day.CurScore += (int)(strength / FlightsPerDay * (0.5 + 0.6 * dice.NextDouble())) / 10 * 10;
            day.ShipData.AddRange(
                ships
                    .Skip(flight * CDefine.MaxStageShip)
                    .Take(CDefine.MaxStageShip)
                    .Select(
                        (it, i) =>
                            new P_ShipChall
                            {
                                RecordID = it.RecordID,
                                Level = it.Level,
                                Decal = it.Decal,
                                Leader = i == 0,
                                Round = flight + 1,
                            }
                    )
            );
        }
        Improve(season, day);
        Improve(all.GetBestData(side), day);
        all.GetBestData(side).LeagueType = Math.Max(all.GetBestData(side).LeagueType, season.LeagueType);
    }
}
