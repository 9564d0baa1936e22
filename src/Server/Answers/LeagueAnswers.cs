using Vimra.Game;

namespace Vimra.Server;

/// <summary>The league: seasons of two weeks, the last day of which is a pause.</summary>
static class LeagueAnswers
{
    public static S2C_ChallengeSystemData Answer(C2S_ChallengeSystemData request, Visit visit)
    {
        var calendar = Calendar(visit);
        foreach (var season in new[] { visit.Data.ChallengeData.LightSeason, visit.Data.ChallengeData.DarkSeason })
            if (season.SeasonNO != calendar.SeasonNO)
            {
                season.Score = 0;
                season.ShipList = [];
                (season.SeasonNO, season.New) = (calendar.SeasonNO, true);
                (season.DailyPlayCount, season.DailyCharge) = (0, 0);
            }
        return new S2C_ChallengeSystemData { ChallengeSystemData = calendar, ChallengeData = visit.Data.ChallengeData };
    }

    static readonly DateTime firstSeason = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);
    static readonly TimeSpan season = TimeSpan.FromDays(14);
    static readonly TimeSpan pause = TimeSpan.FromDays(1);

    static P_ChallengeSystemData Calendar(Visit visit)
    {
        int number = Math.Max(0, (int)((visit.Now - firstSeason) / season));
        var begin = firstSeason + number * season;
        return new P_ChallengeSystemData
        {
            SeasonNO = number + 1,
            SeasonBeginDate = begin,
            SeasonEndDate = begin + season - pause,
            WaitEndDate = begin + season,
            NextSeasonBeginDate = begin + season,
        };
    }
}
