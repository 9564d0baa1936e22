using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Seasons of the league: rankings, rewards, and the bots among the players.</summary>
public sealed class LeagueSeasonTests : ServerTest
{
    [Theory]
    [InlineData(ChallengeRankingType.Season, "bea me")]
    [InlineData(ChallengeRankingType.SeasonGroup, "me")]
    public void The_ranking_of_a_season_has_all_players_and_that_of_a_league_only_its_own(
        ChallengeRankingType type,
        string names
    )
    {
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            var other = context.Of(context.FindAccount(bea)!);
            foreach (var (who, name, league) in new[] { (context, "me", 0), (other, "bea", 1) })
            {
                LeagueAnswers.Answer(new C2S_ChallengeSystemData(), who);
                who.Data.Name = name;
                var season = who.Data.ChallengeData.LightSeason;
                season.LeagueType = league;
                season.Score = BoardAnswers.Packed(1000 + league);
            }
            context.Keep(other.Account);
        });
        RestartServer();
        LogInFarOn();
        var ranking = Ask<S2C_ChallengeRanking>(new C2S_ChallengeRanking { Type = type, Side = SideType.LightSide })!;
        Assert.Equal(names, string.Join(' ', ranking.RankingList.Select(static it => it.Name)));
        Assert.Equal(ranking.RankingList.Count, ranking.MyRankingData!.Ranking);
    }

    [Fact]
    public void The_pilots_page_shows_the_best_place_of_all_seasons() =>
        Prepare(static context =>
        {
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

    // The scores that new players have flown on their best day: swinging, looking half of the time, and dodging well.
    [Theory]
    [InlineData(1_500_000, 1, 14)]
    [InlineData(3_300_000, 2, 14)]
    [InlineData(10_000_000, 2, 14)]
    [InlineData(1_500_000, 1, 24)] // there has been another season meanwhile
    [InlineData(1_500_000, 1, 60)]
    public void A_season_pays_the_rewards_of_the_tables_for_a_place_among_bots(int score, int league, int days)
    {
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Data.Name = "Ada";
            foreach (var side in sides)
            {
                var season = context.Data.ChallengeData.GetSeasonData(side);
                season.SeasonNO = 31;
                season.LeagueType = 1;
                season.Score = BoardAnswers.Packed(score);
            }
        });
        Server.HasBots = true;
        LogIn();
        var before = sides.Select(Place).ToArray();
        Server.Clock = () => Now.AddDays(days);
        LogIn();
        var mails = Ask<S2C_MailList>(new C2S_MailList())!.MailList;
        foreach (var side in sides)
        {
            Assert.Equal(league, Hub.userData.ChallengeData.GetSeasonData(side).LeagueType);
            var (all, allGifts) = Told<P_MailData.P_MailExtraChallengeSeason>("Challenge_Rank", it => it.Side == side);
            var (group, groupGifts) = Told<P_MailData.P_MailExtraChallengeGroup>(
                "Challenge_LeagueGroup",
                it => it.Side == side
            );
            // The other pilots fly on meanwhile.
            Assert.InRange(all.Ranking, before[(int)side - 1], 40);
            if (score < 10_000_000)
                Assert.InRange(all.Ranking, 3, 38);
            Assert.Equal(GiftsOf(Tables.dataChallenge.GetRankingRewardIndexData(side, all.Ranking)!), allGifts);
            Assert.Equal(GiftsOf(Tables.dataChallenge.GetGroupRewardIndexData(side, 1, group.Ranking)!), groupGifts);
            if (league > 1)
                Assert.Equal(
                    GiftsOf(Tables.dataChallengeLeaue.GetData(side, league)!),
                    Told<P_MailData.P_MailExtraChallengeLeagueUP>("Challenge_LeagueUp", it => it.Side == side).Gifts
                );
        }

        int Place(SideType side) =>
            Ask<S2C_ChallengeRanking>(
                new C2S_ChallengeRanking { Type = ChallengeRankingType.Season, Side = side }
            )!.MyRankingData!.Ranking;

        (T Extra, string Gifts) Told<T>(string type, Func<T, bool> isMeant) =>
            mails
                .Where(it => it.MailType == type)
                .Select(it => (Json.Read<T>(it.Extra)!, string.Join(", ", it.RewardList.Select(Gift))))
                .Single(it => isMeant(it.Item1));

        static string Gift(P_RewardData it) => $"{it.Type} {Utility.ToId(it.RecordID)} {it.Stack}";

        static string GiftsOf(CHALLENGE_REWARD_DATA_BASE row) =>
            string.Join(
                ", ",
                new[] { (row.RewardType1, row.RecordId1, row.Stack1), (row.RewardType2, row.RecordId2, row.Stack2) }
                    .Where(static it => it.Item1 != RewardType.None)
                    .Select(static it => $"{it.Item1} {it.Item2} {it.Item3}")
            );
    }

    [Fact]
    public void The_result_of_a_season_can_be_read_after_its_rewards_were_collected()
    {
        Prepare(static context =>
        {
            var season = context.Data.ChallengeData.LightSeason;
            season.SeasonNO = 31;
            season.LeagueType = 1;
            season.Score = BoardAnswers.Packed(3_000_000);
        });
        LogIn();
        Server.Clock = () => Now.AddDays(14);
        LogIn();
        var letters = Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })!
            .MailList.FindAll(static it =>
                it.MailType is "Challenge_LeagueUp" or "Challenge_Rank" or "Challenge_LeagueGroup"
            );
        Assert.Equal(
            [(true, false), (true, false), (true, false)],
            letters.Select(static it => (it.Rewarded, it.Read))
        );
        Assert.Empty(Ask<S2C_DeleteAllMail>(new C2S_DeleteAllMail { TabID = 1 })!.MailList);
    }

    [Fact]
    public void Bots_fly_in_every_league()
    {
        Server.HasBots = true;
        LogInFarOn();
        var all = Ask<S2C_ChallengeRanking>(
            new C2S_ChallengeRanking { Type = ChallengeRankingType.Season, Side = SideType.LightSide }
        )!;
        Assert.True(all.RankingList.Count > 20, $"{all.RankingList.Count} fly.");
        var group = Ask<S2C_ChallengeRanking>(
            new C2S_ChallengeRanking { Type = ChallengeRankingType.SeasonGroup, Side = SideType.LightSide }
        )!;
        Assert.InRange(group.RankingList.Count(static it => it.Score > 0), 3, all.RankingList.Count - 1);
    }

    [Fact]
    public void Bots_still_fly_in_every_league_after_a_year_and_old_results_are_dropped()
    {
        var accounts = OpenAccounts();
        Bots.CreateMissing(accounts, Now);
        var (pilots, dice) = (accounts.All(), new Random(1));
        foreach (var pilot in pilots)
            for (int visits = 0; visits < 500; visits++)
                FlightAnswers.Live(new RequestContext(accounts, pilot, Now), dice);
        for (int days = 0; days < 365; days += 7)
            foreach (var pilot in pilots)
                LeagueAnswers.Live(new RequestContext(accounts, pilot, Now.AddDays(days)), dice);
        foreach (var side in sides)
            Assert.Equal(
                Enumerable.Range(1, 6),
                pilots.Select(it => it.Data.ChallengeData.GetSeasonData(side).LeagueType).Distinct().Order()
            );
        Assert.All(pilots, static it => Assert.InRange(it.LeagueResults.Count, 0, 4));
        // New players still find some of their kind, in level and in stars.
        Assert.InRange(pilots.Count(static it => it.Data.Level <= 10), 8, 14);
        Assert.InRange(
            pilots.Count(static it => it.Data.StageGroupStateList.Values.Sum(static one => one.TotalStar) <= 30),
            8,
            20
        );
    }

    static readonly SideType[] sides = [SideType.LightSide, SideType.DarkSide];
}
