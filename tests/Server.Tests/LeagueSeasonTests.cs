/*
 * Checks how a league season is ranked and paid out, and how bots fill it. The tests with a player
 * write the account through Prepare, log in, move the clock past the end of the season and log in
 * again; rankings and letters then show the outcome. ResultOf reads a letter and GiftsOf a row of
 * the tables, and both write gifts in the same text form, so that they can be compared as strings.
 * The tests of bots alone open an account store and drive Bots, FlightAnswers and LeagueAnswers
 * directly, with dates of their own instead of the server's clock.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Seasons of the league: rankings, rewards, and the bots among the players.</summary>
public sealed class LeagueSeasonTests : ServerTest
{
    /// <summary>Logs in a player of the first league, beside Bea, who is in a higher one and has a better score.</summary>
    S2C_ChallengeRanking RankingBesideBea(ChallengeRankingType type)
    {
        // Bea logs in first because FindAccount below needs her account to exist; the returned
        // string is what finds it.
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            // The context passed in belongs to the player's own account, so Bea's data needs a
            // second one, and her account is handed to Keep explicitly afterwards.
            var other = context.Of(context.FindAccount(bea)!);
            Enter(context, "me", league: 0, score: 1000);
            Enter(other, "bea", league: 1, score: 1001);
            context.Keep(other.Account);
        });
        // The ranking is asked of a server that has started after both scores were written, so it
        // can't rest on what was in memory before.
        RestartServer();
        LogInFarOn();
        return Ask<S2C_ChallengeRanking>(new C2S_ChallengeRanking { Type = type, Side = SideType.LightSide });

        static void Enter(RequestContext who, string name, int league, int score)
        {
            // The reply is dropped: the call is made for what it does to the account. It comes
            // before the league and the score are set, so that these have the last word.
            LeagueAnswers.Answer(new C2S_ChallengeSystemData(), who);
            who.Data.Name = name;
            var season = who.Data.ChallengeData.LightSeason;
            season.LeagueType = league;
            // Scores of a season are stored packed; P_BoardData.ToScore is the way back. A plain
            // number here would not be read as the score that is meant.
            season.Score = BoardAnswers.Packed(score);
        }
    }

    [Fact]
    public void The_ranking_of_a_season_has_all_players()
    {
        var ranking = RankingBesideBea(ChallengeRankingType.Season);
        // Bea's 1001 beats 1000 although she flies in another league, which puts the asking player
        // in place 2.
        Assert.Equal(["bea", "me"], ranking.RankingList.Select(static it => it.Name));
        Assert.Equal(2, ranking.MyRankingData!.Ranking);
    }

    [Fact]
    public void The_ranking_of_a_league_has_only_its_own_players()
    {
        var ranking = RankingBesideBea(ChallengeRankingType.SeasonGroup);
        // Bea's better score must not count here: places are numbered within the league, so the
        // only player in it is first.
        Assert.Equal(["me"], ranking.RankingList.Select(static it => it.Name));
        Assert.Equal(1, ranking.MyRankingData!.Ranking);
    }

    [Fact]
    public void The_pilots_page_shows_the_best_place_of_all_seasons() =>
        Prepare(static context =>
        {
            // A lower number is a better place. The 5 is taken as the first one, 3 replaces it,
            // and 7 must leave the 3 alone.
            foreach (int place in new[] { 5, 3, 7 })
                context.NoteBest(GameRecord.LightRank, place);
            Assert.Equal(3, context.Data.GameRecordList[(int)GameRecord.LightRank]);
        });

    /// <summary>
    /// The combo asks for shares of what a stage is worth without any league: with less, no kill would bring it on.
    /// </summary>
    [Fact]
    public void No_league_lowers_the_score_of_a_stage() =>
        Assert.All(Tables.dataChallengeLeaue.dic.Values, static it => Assert.InRange(it.GetBonusScorePer, 1, 2));

    // The scores that new players have flown on their best day.
    const int ScoreOfSwinging = 1_500_000;
    /// <summary>
    /// Enough to rise from league 1 to league 2 at the end of a season, which 1,500,000 is not.
    /// </summary>
    const int ScoreOfLookingHalfOfTheTime = 3_300_000;
    /// <summary>
    /// Three times as much still leads to league 2 and no further: a season lifts a player by one
    /// league here.
    /// </summary>
    const int ScoreOfDodgingWell = 10_000_000;

    /// <summary>
    /// Goes into the account together with league and score. Nothing asks for the league's data
    /// before that, as Enter does, so the number of the season must be given by hand.
    /// </summary>
    const int LastSeason = 31;

    /// <summary>Logs in a player of the first league, who has flown the same score for both sides, among bots.</summary>
    void LogInAmongBots(int score)
    {
        // The account is complete before the first login, and the bots are switched on between the
        // two, so that the login already finds both.
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Data.Name = "Ada";
            foreach (var side in sides)
            {
                var season = context.Data.ChallengeData.GetSeasonData(side);
                season.SeasonNO = LastSeason;
                season.LeagueType = 1;
                season.Score = BoardAnswers.Packed(score);
            }
        });
        Server.HasBots = true;
        LogIn();
    }

    // Two weeks later the next season begins; later there has been another one meanwhile.
    [Theory]
    [InlineData(ScoreOfSwinging, 1, 14)]
    [InlineData(ScoreOfLookingHalfOfTheTime, 2, 14)]
    [InlineData(ScoreOfDodgingWell, 2, 14)]
    [InlineData(ScoreOfSwinging, 1, 24)]
    [InlineData(ScoreOfSwinging, 1, 60)]
    public void A_season_pays_the_rewards_of_the_tables_for_a_place_among_bots(int score, int league, int days)
    {
        LogInAmongBots(score);
        // The login after this is what brings the finished season to the player: its letters and
        // the new league are read only after it.
        SetClock(Now.AddDays(days));
        LogIn();
        foreach (var side in sides)
        {
            Assert.Equal(league, Hub.userData.ChallengeData.GetSeasonData(side).LeagueType);
            // ResultOf demands exactly one letter for each side. After 24 or 60 days this also
            // shows that later seasons, in which the player didn't fly, bring no second result.
            var (all, gifts) = ResultOf<P_MailData.P_MailExtraChallengeSeason>("Challenge_Rank", it => it.Side == side);
            // The expected row is looked up by the place that the letter itself tells, so the test
            // holds wherever the bots leave the player.
            Assert.Equal(GiftsOf(Tables.dataChallenge.GetRankingRewardIndexData(side, all.Ranking)!), gifts);
            (var group, gifts) = ResultOf<P_MailData.P_MailExtraChallengeGroup>(
                "Challenge_LeagueGroup",
                it => it.Side == side
            );
            // The 1 is the league in which the season was flown. It stays 1 even where the player
            // is in league 2 by now.
            Assert.Equal(GiftsOf(Tables.dataChallenge.GetGroupRewardIndexData(side, 1, group.Ranking)!), gifts);
        }
    }

    [Fact]
    public void A_player_who_comes_to_the_next_league_is_rewarded_for_it()
    {
        // This score is used because it leads to league 2; with ScoreOfSwinging there would be no
        // such letter, and Single would throw.
        LogInAmongBots(ScoreOfLookingHalfOfTheTime);
        SetClock(Now.AddDays(14));
        LogIn();
        foreach (var side in sides)
            Assert.Equal(
                GiftsOf(Tables.dataChallengeLeaue.GetData(side, 2)!),
                ResultOf<P_MailData.P_MailExtraChallengeLeagueUP>("Challenge_LeagueUp", it => it.Side == side).Gifts
            );
    }

    /// <summary>
    /// Asks for the place in the season that is going on, so it must be called before the clock
    /// moves on.
    /// </summary>
    int PlaceInSeason(SideType side) =>
        Ask<S2C_ChallengeRanking>(
            new C2S_ChallengeRanking { Type = ChallengeRankingType.Season, Side = side }
        ).MyRankingData!.Ranking;

    /// <summary>
    /// Reads the final place from the letter, so it works only after the season is over and the
    /// player has logged in again; without the letter Single throws.
    /// </summary>
    int PlaceInResult(SideType side) =>
        ResultOf<P_MailData.P_MailExtraChallengeSeason>("Challenge_Rank", it => it.Side == side).Extra.Ranking;

    [Theory]
    [InlineData(ScoreOfSwinging)]
    [InlineData(ScoreOfLookingHalfOfTheTime)]
    public void New_players_are_neither_first_nor_last_among_bots(int score)
    {
        LogInAmongBots(score);
        SetClock(Now.AddDays(14));
        LogIn();
        // Both bounds are inclusive: a place of 3 means that two are still ahead.
        Assert.All(sides, side => Assert.InRange(PlaceInResult(side), 3, 38));
    }

    [Theory]
    [InlineData(ScoreOfSwinging)]
    [InlineData(ScoreOfLookingHalfOfTheTime)]
    [InlineData(ScoreOfDodgingWell)]
    public void The_place_of_a_score_can_only_fall_while_the_bots_fly_on(int score)
    {
        LogInAmongBots(score);
        // The spread asks for both places at once. A lazy query would run only in the assertion
        // below, when the season is already another one.
        int[] before = [.. sides.Select(PlaceInSeason)];
        SetClock(Now.AddDays(14));
        LogIn();
        // Falling means a higher number: who was in place 12 may end anywhere from 12 to 40. Zip
        // pairs by position, so both sequences must follow the order of sides.
        Assert.All(sides.Zip(before), it => Assert.InRange(PlaceInResult(it.First), it.Second, 40));
    }

    /// <summary>What a letter tells of a season, and the gifts in it.</summary>
    /// <param name="isMeant">Chooses one of the letters of this type by what it tells.</param>
    (T Extra, string Gifts) ResultOf<T>(string mailType, Func<T, bool> isMeant) =>
        Letters()
            .Where(it => it.MailType == mailType)
            .Select(static it =>
                (Extra: Json.Read<T>(it.Extra), Gifts: string.Join(", ", it.RewardList.Select(GiftOf)))
            )
            .Single(it => isMeant(it.Extra));

    /// <summary>
    /// Type, id and amount, with a blank between them. Letters carry the id as a record id, which
    /// ToId turns into a number.
    /// </summary>
    static string GiftOf(P_RewardData it) => $"{it.Type} {Utility.ToId(it.RecordID)} {it.Stack}";

    /// <summary>
    /// Writes a row of rewards as ResultOf writes a letter's gifts. The row's order is kept, so
    /// gifts in another order would not be equal.
    /// </summary>
    static string GiftsOf(CHALLENGE_REWARD_DATA_BASE row)
    {
        P_RewardData[] gifts =
        [
            P_RewardData.Of(row.RewardType1, row.RecordId1, row.Stack1),
            P_RewardData.Of(row.RewardType2, row.RecordId2, row.Stack2),
        ];
        // A row has two slots, and None marks an unused one. It is left out, because a letter has
        // no gift for it.
        return string.Join(", ", gifts.Where(static it => it.Type != RewardType.None).Select(GiftOf));
    }

    [Fact]
    public void The_result_of_a_season_can_be_read_after_its_rewards_were_collected()
    {
        // Only the light side has a score, so there is one letter of each of the three kinds, and
        // the score is high enough for the one about the next league.
        Prepare(static context =>
        {
            var season = context.Data.ChallengeData.LightSeason;
            season.SeasonNO = LastSeason;
            season.LeagueType = 1;
            season.Score = BoardAnswers.Packed(ScoreOfLookingHalfOfTheTime);
        });
        LogIn();
        SetClock(Now.AddDays(14));
        LogIn();
        var results = Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })
            .MailList.FindAll(static it =>
                it.MailType is "Challenge_LeagueUp" or "Challenge_Rank" or "Challenge_LeagueGroup"
            );
        Assert.Equal(3, results.Count);
        Assert.All(results, static it => Assert.True(it.Rewarded));
        // Collecting the gifts must not mark a letter as read, or the result could no longer be
        // shown as news.
        Assert.All(results, static it => Assert.False(it.Read));
        // Deleting after everything was collected must list no letter in its reply.
        Assert.Empty(Ask<S2C_DeleteAllMail>(new C2S_DeleteAllMail { TabID = 1 }).MailList);
    }

    [Fact]
    public void Bots_fly_in_every_league()
    {
        Server.HasBots = true;
        LogInFarOn();
        var all = Ask<S2C_ChallengeRanking>(
            new C2S_ChallengeRanking { Type = ChallengeRankingType.Season, Side = SideType.LightSide }
        );
        Assert.True(all.RankingList.Count > 20, $"{all.RankingList.Count} fly.");
        var group = Ask<S2C_ChallengeRanking>(
            new C2S_ChallengeRanking { Type = ChallengeRankingType.SeasonGroup, Side = SideType.LightSide }
        );
        // At least three with a score share the player's league, and at least one of the whole
        // ranking is missing from it, so the bots are spread over several leagues.
        Assert.InRange(group.RankingList.Count(static it => it.Score > 0), 3, all.RankingList.Count - 1);
    }

    [Fact]
    public void New_bots_stay_in_the_season_that_has_just_begun()
    {
        var firstMorning = new DateTime(2027, 3, 1, 8, 0, 0, DateTimeKind.Utc);
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, firstMorning);
        // Their last visit was yesterday.
        Bots.Live(accounts, firstMorning, int.MaxValue);
        // Making up for the time since yesterday reaches back before the season's first morning,
        // yet it must leave no bot with the result of a finished season.
        Assert.All(accounts.All(), static it => Assert.Empty(it.LeagueResults));
    }

    /// <param name="days">
    /// The days on which the player is there, two in each season. After each pause the bots make up for their flights one after
    /// the other.
    /// </param>
    [Theory]
    [InlineData(13, 14)]
    [InlineData(13, 14, 27, 28, 41, 42)]
    public void No_two_bots_tell_that_they_had_the_same_place_in_a_season(params int[] days)
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        foreach (int day in days)
            Bots.Live(accounts, Now.AddDays(day), int.MaxValue);
        int[] places =
        [
            .. accounts
                .All()
                .Select(static it => it.Data.GameRecordList[(int)GameRecord.LightRank])
                .Where(static it => it > 0),
        ];
        // Keeps the next check from passing on an empty or tiny list. Bots without a place have 0
        // and were filtered out above.
        Assert.True(places.Length > 20, $"{places.Length} have a place.");
        // Two days make one season, so six days make three. A bot tells only its best place, so in
        // three seasons up to three bots may tell the same one, each from another season.
        Assert.All(places.CountBy(static it => it), it => Assert.InRange(it.Value, 1, days.Length / 2));
    }

    /// <summary>Lets all bots play for a year, and returns their accounts.</summary>
    List<Account> LetBotsPlayForAYear()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        // The fixed seed makes the year come out the same in each run, so that the bounds in the
        // tests below can be narrow.
        var (pilots, dice) = (accounts.All().ToList(), new Random(1));
        foreach (var pilot in pilots)
            for (int visits = 0; visits < 500; visits++)
                FlightAnswers.Live(new RequestContext(accounts, pilot, Now), dice);
        // Visits on days 0, 7 and so on up to 364 are 53 for each pilot, two in a season. The days
        // are the outer loop, so that all pilots have flown on one day before any goes on to the
        // next.
        for (int days = 0; days < 365; days += 7)
            foreach (var pilot in pilots)
                LeagueAnswers.Live(new RequestContext(accounts, pilot, Now.AddDays(days)), dice);
        return pilots;
    }

    [Fact]
    public void Bots_still_fly_in_every_league_after_a_year()
    {
        var pilots = LetBotsPlayForAYear();
        // Equality with 1 to 6 asks for two things: no league has run empty, and no pilot is
        // outside of them.
        foreach (var side in sides)
            Assert.Equal(
                Enumerable.Range(1, 6),
                pilots.Select(it => it.Data.ChallengeData.GetSeasonData(side).LeagueType).Distinct().Order()
            );
        // Old results are dropped.
        Assert.All(pilots, static it => Assert.InRange(it.LeagueResults.Count, 0, 4));
    }

    [Fact]
    public void New_players_still_find_some_of_their_kind_after_a_year()
    {
        var pilots = LetBotsPlayForAYear();
        // The 500 flights of each pilot must not carry all of them out of reach of beginners.
        // Level and stars are counted separately, so the two groups need not be the same pilots.
        Assert.InRange(pilots.Count(static it => it.Data.Level <= 10), 8, 14);
        Assert.InRange(pilots.Count(static it => StarsOf(it) <= 30), 8, 20);

        static int StarsOf(Account pilot) => pilot.Data.StageGroupStateList.Values.Sum(static it => it.TotalStar);
    }

    static readonly SideType[] sides = [SideType.LightSide, SideType.DarkSide];
}
