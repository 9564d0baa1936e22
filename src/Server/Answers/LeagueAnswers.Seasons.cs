using Vimra.Game;
using static Vimra.Game.MAIL_TYPE_DATA_LIST;

namespace Vimra.Server;

// The calendar of the seasons, their rewards and their rankings.
static partial class LeagueAnswers
{
    static readonly DateTime firstSeason = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);

    // The length of a season with the pause at its end.
    static readonly TimeSpan length = TimeSpan.FromDays(14);
    static readonly TimeSpan pause = TimeSpan.FromDays(1);

    /// <summary>The ranking of all players in the present season.</summary>
    internal static List<P_RankingData> Places(RequestContext context, SideType side) =>
        Places(context, side, Calendar(context.Now).SeasonNO, league: null);

    static P_ChallengeSystemData Calendar(DateTime now)
    {
        int number = Math.Max(0, (int)((now - firstSeason) / length));
        var begin = firstSeason + number * length;
        return new P_ChallengeSystemData
        {
            SeasonNO = number + 1,
            SeasonBeginDate = begin,
            SeasonEndDate = begin + length - pause,
            WaitEndDate = begin + length,
            NextSeasonBeginDate = begin + length,
        };
    }

    /// <summary>
    /// Brings an account into the present season. A run that is still open from the last one is given up only now: its report may
    /// come later than the end of the season.
    /// </summary>
    static void EnterSeason(RequestContext context, P_ChallengeSystemData calendar)
    {
        var all = context.Data.ChallengeData;
        if (all.GetSeasonData(all.IngData.Side).SeasonNO != calendar.SeasonNO)
            GiveUp(context);
        foreach (var side in sides)
            if (all.GetSeasonData(side).SeasonNO != calendar.SeasonNO)
                BeginSeason(context, side, calendar.SeasonNO);
    }

    /// <summary>Mails the rewards of the last season, and begins the new one.</summary>
    static void BeginSeason(RequestContext context, SideType side, int number)
    {
        var season = context.Data.ChallengeData.GetSeasonData(side);
        int score = P_BoardData.ToScore(season.Score);
        if (score > 0)
        {
            context.Account.LeagueResults.Add(
                new LeagueResult
                {
                    Side = side,
                    Season = season.SeasonNO,
                    League = season.LeagueType,
                    Score = score,
                }
            );
            MailPlaces(context, side, season);
            Promote(context, side, season, score);
        }
        season.SeasonNO = number;
        season.GroupNO = 1;
        season.New = true;
        season.Reset();
        // Seasons that everybody has left aren't ranked any more, but for the last one: pilots still have to note their places.
        int oldest = context.Others().Min(it => (int?)SeasonOf(it, side)) ?? number;
        context.Account.LeagueResults.RemoveAll(it => it.Side == side && it.Season < oldest - 1);
    }

    static void MailPlaces(RequestContext context, SideType side, P_ChallengeData.SeasonRecordData season)
    {
        int place = PlaceIn(context, Places(context, side, season.SeasonNO, season.LeagueType));
        int placeOfAll = PlaceIn(context, Places(context, side, season.SeasonNO, league: null));
        // Pilots of the game note theirs on a later visit.
        if (context.Account.Pilot is null)
            NotePlace(context, side, placeOfAll);
        if (Tables.dataChallenge.GetGroupRewardIndexData(side, season.LeagueType, place) is { } ofGroup)
            context.Mail(nameof(MAIL_TYPE.Challenge_LeagueGroup), RewardsOf(ofGroup)).Extra = Json.Write(
                new P_MailData.P_MailExtraChallengeGroup
                {
                    Side = side,
                    LeagueType = season.LeagueType,
                    GroupNO = season.GroupNO,
                    Ranking = place,
                }
            );
        if (Tables.dataChallenge.GetRankingRewardIndexData(side, placeOfAll) is { } ofAll)
            context.Mail(nameof(MAIL_TYPE.Challenge_Rank), RewardsOf(ofAll)).Extra = Json.Write(
                new P_MailData.P_MailExtraChallengeSeason { Side = side, Ranking = placeOfAll }
            );
    }

    /// <summary>The player's place in a ranking; the highest number if they aren't in it.</summary>
    static int PlaceIn(RequestContext context, List<P_RankingData> lines) =>
        lines.Find(it => it.UserID == context.Data._id)?.Ranking ?? int.MaxValue;

    /// <summary>Stores the player's place in a season, if it is the best so far.</summary>
    static void NotePlace(RequestContext context, SideType side, int place)
    {
        if (place < int.MaxValue)
            context.NoteBest(side == SideType.DarkSide ? GameRecord.DarkRank : GameRecord.LightRank, place);
    }

    /// <summary>The ranking of a season, also with players who have begun a later one already.</summary>
    /// <param name="league">Only players of this league; null for all.</param>
    static List<P_RankingData> Places(RequestContext context, SideType side, int number, int? league) =>
        context.Rank(it =>
        {
            var now = it.Data.ChallengeData.GetSeasonData(side);
            var past = it.LeagueResults.Find(one => one.Side == side && one.Season == number);
            var (score, flown) =
                now.SeasonNO == number ? (P_BoardData.ToScore(now.Score), now.LeagueType)
                : past is not null ? (past.Score, past.League)
                : (0, 0);
            return league is null || league == flown ? score : 0;
        });

    static P_RewardData[] RewardsOf(CHALLENGE_REWARD_DATA_BASE row) =>
        [
            .. new[]
            {
                P_RewardData.Of(row.RewardType1, row.RecordId1, row.Stack1),
                P_RewardData.Of(row.RewardType2, row.RecordId2, row.Stack2),
            }.Where(static it => it.Type != RewardType.None),
        ];

    /// <summary>Moves the player to the next league, if the points are enough. Its gift comes by mail.</summary>
    static void Promote(RequestContext context, SideType side, P_ChallengeData.SeasonRecordData season, int score)
    {
        if (!Tables.dataChallengeLeaue.IsCheckLeagueUp(side, season.LeagueType + 1, score))
            return;
        season.LeagueType++;
        context.Mail(nameof(MAIL_TYPE.Challenge_LeagueUp), RewardsOf(League(side, season.LeagueType))).Extra =
            Json.Write(new P_MailData.P_MailExtraChallengeLeagueUP { Side = side, LeagueType = season.LeagueType });
        var best = context.Data.ChallengeData.GetBestData(side);
        best.LeagueType = Math.Max(best.LeagueType, season.LeagueType);
    }
}
