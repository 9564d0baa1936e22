/*
 * Plays league runs by sending the client's messages, and checks scores, daily limits, repairs,
 * points and the change of seasons. A run goes from C2S_ChallengeStart, through
 * C2S_ChallengeUpdate for each cleared stage, to C2S_ChallengeEnd or C2S_ChallengeStop, and each
 * report must name the stage that the server gave last. Time passes only when a test replaces
 * Server.Clock or changes a variable that it reads. Hub.userData is the client's copy of the
 * account, and Box.Text shows why a request was refused. Two tests leave the player aside: one
 * lets bots live a year in an account store, one reads the tables.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Runs in the league, and its seasons.</summary>
public class LeagueTests : ServerTest
{
    /// <summary>
    /// Follows one run from its start over a second stage into the next season. The steps build on
    /// each other: each report needs the stage of the reply before it, and the season's result
    /// needs the score of the finished run.
    /// </summary>
    [Fact]
    public void A_league_run_leads_from_stage_to_stage_and_at_the_seasons_end_into_the_next_league()
    {
        // Today's first runs were a little short of the score for the next league.
        Prepare(static context => context.Data.ChallengeData.LightBattle.CurScore = 2_450_000);
        LogInFarOn();
        // The reply names the first stage; the report below must repeat it.
        var start = StartRun(Squad("11"))!;
        var next = Ask<S2C_ChallengeUpdate>(
            new C2S_ChallengeUpdate
            {
                Side = SideType.LightSide,
                RecordID = $"{start.Stage}",
                playTime = 100,
                Score = 10000,
                DestroyList = new() { ["103"] = 40 },
                ProbeList = new() { ["12"] = 1 },
            }
        )!;
        // The first report leads to step 2 and to another stage.
        Assert.Equal((2, true), (next.StepLevel, next.NextStage != start.Stage));
        // The stage is another one by now.
        var end = new C2S_ChallengeEnd { Side = SideType.LightSide, RecordID = $"{start.Stage}" };
        // A report for the stage that is already behind gets no reply, and it must not end the
        // run: the corrected report below still succeeds.
        Assert.Null(Ask<S2C_ChallengeEnd>(end));
        // Reports tell the score of the whole run; a perfect combo raises it by half.
        (end.RecordID, end.Score, end.ComboStep) = ($"{next.NextStage}", 40000, 5);
        // Kills are told stage by stage, unlike the score, so these 40 come on top of the 40 of
        // the first report.
        end.DestroyList["103"] = 40;
        var reply = Ask<S2C_ChallengeEnd>(end)!;
        // 2,450,000 from before and 40,000 × 1.5 = 60,000 make 2,510,000. The 10,000 of the first
        // report are part of the 40,000 and must not be added again. The league is still 1,
        // because players rise only when the season ends.
        Assert.Equal((2_510_000, 1, true), (reply.FinalScore, reply.LeagueType, reply.IsBest));
        Assert.Equal(1, reply.ChallengeData!.LightSeason.DailyPlayCount);
        // No stage is left, so the run is over.
        Assert.Equal(0, reply.ChallengeData.IngData.Stage);
        Assert.Equal([1], reply.ChallengeData.LightBattle.RepairShip);
        // The wreck that was searched in the first stage had something in it.
        Assert.Equal(RewardType.Item, Assert.Single(reply.DropItemRewardedList).Type);
        // Enemies of the league count as all others do, for the pilot's page and for the day's quests.
        Assert.Equal(80, Hub.userData.GameRecordList[2]);
        // 40 kills of each stage make 80 here too.
        Assert.Equal(80, Hub.userData.QuestGroupData.QuestList["1002"].Count);
        Server.Clock = () => Now.AddDays(14);
        // Asking for the league's data after the season's end is enough to close the season; no
        // new login is needed.
        var after = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeData!.LightSeason;
        // The new season starts in league 2 without a score. The stored score must be unpacked
        // before it can be compared.
        Assert.Equal((2, 0, true), (after.LeagueType, P_BoardData.ToScore(after.Score), after.New));
        Assert.Equal(
            ["Challenge_LeagueUp", "Challenge_Rank", "Challenge_LeagueGroup"],
            Ask<S2C_MailList>(new C2S_MailList())!.MailList.Select(static it => it.MailType).Take(3)
        );
        Assert.InRange(Hub.userData.GameRecordList[8], 1, 1000);
    }

    [Fact]
    public void The_pilots_page_tells_the_best_place_of_all_seasons() =>
        Prepare(static context =>
        {
            // The lowest number is the best place, so the later 7 must not replace the 3.
            foreach (int place in new[] { 5, 3, 7 })
                context.NoteBest(GameRecord.LightRank, place);
            Assert.Equal(3, context.Data.GameRecordList[(int)GameRecord.LightRank]);
        });

    [Theory]
    [InlineData(ChallengeRankingType.Season, "bea me")]
    [InlineData(ChallengeRankingType.SeasonGroup, "me")]
    public void A_ranking_has_the_best_in_front_and_that_of_a_league_only_its_own(
        ChallengeRankingType type,
        string names
    )
    {
        // Her account must exist before Prepare looks it up, and LogInFarOn below then makes the
        // other player the one who asks.
        string bea = LogInAs("bea");
        Prepare(context =>
        {
            var other = context.Of(context.FindAccount(bea)!);
            foreach (var (who, name, league) in new[] { (context, "me", 0), (other, "bea", 1) })
            {
                // Called for its effect on the account. League and score are set afterwards, so
                // that it can't replace them.
                LeagueAnswers.Answer(new C2S_ChallengeSystemData(), who);
                who.Data.Name = name;
                // The score grows with the league: "me" gets 1000 and "bea" 1001, so she is ahead
                // wherever both are listed.
                var season = who.Data.ChallengeData.LightSeason;
                (season.LeagueType, season.Score) = (league, BoardAnswers.Packed(1000 + league));
            }
            // Bea's data was changed through a context of its own, so her account is handed over
            // separately.
            context.Keep(other.Account);
        });
        RestartServer();
        LogInFarOn();
        var ranking = Ask<S2C_ChallengeRanking>(new C2S_ChallengeRanking { Type = type, Side = SideType.LightSide })!;
        Assert.Equal(names, string.Join(' ', ranking.RankingList.Select(static it => it.Name)));
        // The asking player has the lowest score in both cases, so the place equals the number of
        // entries: 2 in the season, 1 in the league.
        Assert.Equal(ranking.RankingList.Count, ranking.MyRankingData!.Ranking);
    }

    /// <summary>
    /// The combo asks for shares of what a stage is worth without any league: with less, no kill would bring it on.
    /// </summary>
    [Fact]
    public void In_no_league_points_are_worth_less_than_in_a_flight() =>
        Assert.All(Tables.dataChallengeLeaue.dic.Values, static it => Assert.InRange(it.GetBonusScorePer, 1, 2));

    [Fact]
    public void A_league_run_goes_on_over_the_end_of_the_day_and_belongs_to_the_one_in_which_it_began()
    {
        // All runs of the day are flown, so that this one was bought.
        Prepare(static context =>
        {
            // The league's data is asked for first, and the day's numbers are written over
            // whatever this leaves in the account.
            LeagueAnswers.Answer(new C2S_ChallengeSystemData(), context);
            var all = context.Data.ChallengeData;
            (all.LightBattle.CurScore, all.LightSeason.DailyPlayCount, all.LightSeason.BuyTicket) = (500, 3, 1);
        });
        LogInFarOn();
        var start = StartRun(Squad("11"))!;
        // Add returns false for a stage that is already in the set, so the loop below also shows
        // that no stage comes twice in a run.
        HashSet<int> flown = [start.Stage];
        int stage = start.Stage;
        for (int day = 0; day < 3; day++)
        {
            // The clock needs a copy of its own for each turn. A lambda that reads the loop's
            // variable would see 3 after the loop and put the final report a day later.
            var now = Now.AddDays(day);
            Server.Clock = () => now;
            var report = new C2S_ChallengeUpdate
            {
                Side = SideType.LightSide,
                RecordID = $"{stage}",
                playTime = 100,
            };
            // Each reply gives the stage for the next report, on the same day or a day later.
            stage = Ask<S2C_ChallengeUpdate>(report)!.NextStage;
            Assert.True(flown.Add(stage));
        }
        var end = Ask<S2C_ChallengeEnd>(
            new C2S_ChallengeEnd
            {
                Side = SideType.LightSide,
                RecordID = $"{stage}",
                Score = 3000,
                DestroyList = new() { ["103"] = 40 },
            }
        )!;
        var (season, today) = (end.ChallengeData!.LightSeason, end.ChallengeData.LightBattle);
        // 500 + 3000 = 3500 is the score of the day on which the run began, and no part of it
        // reaches today's, which is 0. The bought flight is used up, and today's count stays at 0
        // although the run ends today.
        Assert.Equal((3500, 0, 0, 0), (end.FinalScore, today.CurScore, season.DailyPlayCount, season.BuyTicket));
        // Its ships are ready for today's runs.
        Assert.NotNull(StartRun(Squad("11")));
    }

    [Fact]
    public void A_run_that_outlasts_its_bonus_by_more_than_a_stage_keeps_it()
    {
        // Looks at the first bonus of every sixth hour, from now to 114 hours ahead, and takes the
        // first with record 5. Without one, First throws, and the test fails before any run.
        var bonus = Enumerable
            .Range(0, 20)
            .Select(static it => BonusAnswers.Around(Now.AddHours(6 * it))[0])
            .First(static it => it.EventRecordID == "5");
        var time = bonus.EndDate.AddMinutes(-1);
        // The lambda reads the variable anew at each call, so assigning to time below moves the
        // server's clock.
        Server.Clock = () => time;
        LogInFarOn();
        var start = StartRun(Squad("11"))!;
        // The start was a minute before the bonus ended, and the first stage is reported a minute
        // after.
        time = bonus.EndDate.AddMinutes(1);
        var next = Ask<S2C_ChallengeUpdate>(
            new C2S_ChallengeUpdate
            {
                Side = SideType.LightSide,
                RecordID = $"{start.Stage}",
                playTime = 100,
            }
        )!;
        // The run ends three minutes after the bonus, with a whole stage flown outside of it.
        time = time.AddMinutes(2);
        var end = Ask<S2C_ChallengeEnd>(
            new C2S_ChallengeEnd { Side = SideType.LightSide, RecordID = $"{next.NextStage}" }
        )!;
        // 30 points are paid where 20 stand in Orig, so the bonus that held at the start still
        // counts.
        Assert.Equal((30, 20), (end.Point!.Stack, end.Point.Orig?.Stack));
    }

    [Fact]
    public void A_run_goes_on_with_the_same_squads_after_the_game_was_closed()
    {
        LogInFarOn();
        // Both leaders fly without wingmen.
        StartRun(Squad("11", "", "", "21"));
        // After the restart the squads can only come from what was stored, and the login brings
        // them back to the client.
        RestartServer();
        LogIn();
        // Empty places are kept as 0. Without them the second leader would move up from the fourth
        // place to the second and become a wingman of the first.
        Assert.Equal(
            [11, 0, 0, 21],
            Hub.userData.ChallengeData.IngData.SquadList.Take(4).Select(static it => Utility.ToId(it))
        );
    }

    /// <summary>
    /// The client's own report is used here, not a message built by hand, since the point is that
    /// the client keeps a report it could not deliver.
    /// </summary>
    [Fact]
    public void A_cleared_stage_counts_when_its_report_has_come_with_the_next_login()
    {
        LogInFarOn();
        var start = StartRun(Squad("11"))!;
        // The client's report is made from the flight that is going on, so one must be begun for
        // the stage that the server gave.
        Tables.Begin(
            new Flight
            {
                Mode = PLAY_DATA.PLAYMODE.CHALLENGE,
                Stage = Tables.dataChallengeBattleListData.m_Dic[start.Stage],
                RunStage = start.Stage,
            }
        );
        var battle = new Node("Battle").Add<LongBattle>();
        // The client is not logged in at the restarted server, so the report that follows can't be
        // delivered.
        RestartServer();
        Server.Clock = static () => Now.AddSeconds(200);
        Hub.SendChallgengUpdate();
        Settle();
        // The player is told that the report was not sent. Settle comes first, because the answer
        // is not there at once.
        Assert.Equal("SE_ReportNotSent", Box.Text);
        World.Destroy(battle.Node);

        LogIn();
        // Nothing here repeats the report by hand: login and lobby must be enough to bring it to
        // the server.
        Hub.SendLobby();
        Settle();
        var run = Hub.userData.ChallengeData.IngData;
        // The run has moved on to step 2 and another stage, just as if the report had come in
        // time.
        Assert.Equal((2, true), (run.Step, run.Stage != start.Stage));
    }

    /// <summary>
    /// With 0 the player gives the run up; with 14 no stop is sent, and the end of the season must
    /// close the run by itself.
    /// </summary>
    [Theory]
    [InlineData(0)]
    // The season ends before the run.
    [InlineData(14)]
    public void A_run_that_is_left_brings_neither_a_score_nor_points(int daysLater)
    {
        LogInFarOn();
        var start = StartRun(Squad("11"))!;
        var report = new C2S_ChallengeUpdate
        {
            Side = SideType.LightSide,
            RecordID = $"{start.Stage}",
            playTime = 100,
            Score = 3000,
            DestroyList = new() { ["103"] = 40 },
            ShipList = new() { ["11"] = new C2S_ShipData { hp = 5 } },
        };
        // The stage is accepted with 3000 points, so there is something that could wrongly be
        // counted later.
        Assert.NotNull(Ask<S2C_ChallengeUpdate>(report));
        if (daysLater == 0)
            Ask<S2C_ChallengeStop>(new C2S_ChallengeStop());
        Server.Clock = () => Now.AddDays(daysLater);
        var leagues = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeData!;
        // No run can be continued, and the 3000 points of the cleared stage are not in the best
        // score.
        Assert.Equal((false, 0), (leagues.IngData.isContinue(), leagues.GetBestScore(SideType.LightSide)));
        // Points could also come by letter, so the mail is searched for them as well.
        Assert.DoesNotContain(
            Ask<S2C_MailList>(new C2S_MailList())!.MailList,
            static it => it.RewardList.Exists(static gift => gift.Type == RewardType.ChallengePoint)
        );
    }

    [Fact]
    public void Pilots_of_the_house_fly_in_every_league()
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
        // The player has not flown, so only entries with a score are counted. At least three are
        // in the player's own league, but never the whole ranking.
        Assert.InRange(group.RankingList.Count(static it => it.Score > 0), 3, all.RankingList.Count - 1);
    }

    [Fact]
    public void Pilots_of_the_house_still_fly_in_every_league_after_a_year_and_past_seasons_are_forgotten()
    {
        // Works on an account store of its own, without a server or a login; dates are handed to
        // each call.
        var accounts = new AccountStore(Path.Combine(Folder, "accounts"));
        Bots.Arrive(accounts, Now);
        // A fixed seed gives the same year each time, which the narrow bounds below need.
        var (pilots, dice) = (accounts.All(), new Random(1));
        foreach (var pilot in pilots)
            for (int visits = 0; visits < 500; visits++)
                FlightAnswers.Live(new RequestContext(accounts, pilot, Now), dice);
        // One visit a week, from day 0 to day 364, touches each season of two weeks twice.
        for (int days = 0; days < 365; days += 7)
            foreach (var pilot in pilots)
                LeagueAnswers.Live(new RequestContext(accounts, pilot, Now.AddDays(days)), dice);
        // Each of the leagues 1 to 6 must have a pilot, and none may be in another.
        foreach (var side in sides)
            Assert.Equal(
                Enumerable.Range(1, 6),
                pilots.Select(it => it.Data.ChallengeData.GetSeasonData(side).LeagueType).Distinct().Order()
            );
        // A year has about 26 seasons, so a limit of four shows that older results don't pile up.
        Assert.All(pilots, static it => Assert.InRange(it.LeagueResults.Count, 0, 4));
        // New players still find some of their kind, in level and in stars.
        Assert.InRange(pilots.Count(static it => it.Data.Level <= 10), 8, 14);
        Assert.InRange(
            pilots.Count(static it => it.Data.StageGroupStateList.Values.Sum(static one => one.TotalStar) <= 30),
            8,
            20
        );
    }

    // The scores that new players have flown on their best day: swinging, looking half of the time, and dodging well.
    [Theory]
    [InlineData(1_500_000, 1, 14)]
    [InlineData(3_300_000, 2, 14)]
    [InlineData(10_000_000, 2, 14)]
    [InlineData(1_500_000, 1, 24)] // there has been another season meanwhile
    [InlineData(1_500_000, 1, 60)]
    public void A_season_ends_among_the_pilots_of_the_house_and_pays_what_the_tables_say(
        int score,
        int league,
        int days
    )
    {
        // Both sides get the same score in league 1 of season 31, so each case is checked twice,
        // once for each side.
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Data.Name = "Ada";
            foreach (var side in sides)
            {
                var season = context.Data.ChallengeData.GetSeasonData(side);
                (season.SeasonNO, season.LeagueType, season.Score) = (31, 1, BoardAnswers.Packed(score));
            }
        });
        Server.HasBots = true;
        LogIn();
        // ToArray asks for the places now, while the season is going on. The check below finds
        // them by (int)side - 1, so sides must stay in the order of the enum's values.
        var before = sides.Select(Place).ToArray();
        Server.Clock = () => Now.AddDays(days);
        LogIn();
        // Told reads this list, so it must be fetched after the login that brings the letters and
        // before the first call of Told.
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
            // The best of the three scores is left out, since it may well reach place 1 or 2.
            if (score < 10_000_000)
                Assert.InRange(all.Ranking, 3, 38);
            // The letter's own place chooses the row, so gifts and place must fit together,
            // whatever the bots have flown.
            Assert.Equal(GiftsOf(Tables.dataChallenge.GetRankingRewardIndexData(side, all.Ranking)!), allGifts);
            // The 1 is the league of the finished season, not the one that the player has come to.
            Assert.Equal(GiftsOf(Tables.dataChallenge.GetGroupRewardIndexData(side, 1, group.Ranking)!), groupGifts);
            // Only who has risen gets this letter; for league 1 Told would find none and throw.
            if (league > 1)
                Assert.Equal(
                    GiftsOf(Tables.dataChallengeLeaue.GetData(side, league)!),
                    Told<P_MailData.P_MailExtraChallengeLeagueUP>("Challenge_LeagueUp", it => it.Side == side).Gifts
                );
        }

        // Gives the place in the current season, so it has to run before the clock is moved.
        int Place(SideType side) =>
            Ask<S2C_ChallengeRanking>(
                new C2S_ChallengeRanking { Type = ChallengeRankingType.Season, Side = side }
            )!.MyRankingData!.Ranking;

        (T Extra, string Gifts) Told<T>(string type, Func<T, bool> isMeant) =>
            mails
                .Where(it => it.MailType == type)
                .Select(it => (Json.Read<T>(it.Extra)!, string.Join(", ", it.RewardList.Select(Gift))))
                .Single(it => isMeant(it.Item1));

        // Must match the form that GiftsOf writes, since the two are compared as text. The
        // letter's record id is turned into the plain number that the table has.
        static string Gift(P_RewardData it) => $"{it.Type} {Utility.ToId(it.RecordID)} {it.Stack}";

        // Takes the two slots of a row in their order and drops those of type None, for which no
        // gift is sent.
        static string GiftsOf(CHALLENGE_REWARD_DATA_BASE row) =>
            string.Join(
                ", ",
                new[] { (row.RewardType1, row.RecordId1, row.Stack1), (row.RewardType2, row.RecordId2, row.Stack2) }
                    .Where(static it => it.Item1 != RewardType.None)
                    .Select(static it => $"{it.Item1} {it.Item2} {it.Item3}")
            );
    }

    [Fact]
    public void The_league_can_still_tell_of_a_season_whose_rewards_were_collected_before()
    {
        // 3,000,000 is enough for the next league, so all three kinds of letters arrive.
        Prepare(static context =>
        {
            var season = context.Data.ChallengeData.LightSeason;
            (season.SeasonNO, season.LeagueType, season.Score) = (31, 1, BoardAnswers.Packed(3_000_000));
        });
        LogIn();
        Server.Clock = () => Now.AddDays(14);
        LogIn();
        var letters = Ask<S2C_RewardAllMail>(new C2S_RewardAllMail { TabID = 1 })!
            .MailList.FindAll(static it =>
                it.MailType is "Challenge_LeagueUp" or "Challenge_Rank" or "Challenge_LeagueGroup"
            );
        // Each letter has its gifts collected but is still unread, which lets the league show the
        // result later.
        Assert.Equal(
            [(true, false), (true, false), (true, false)],
            letters.Select(static it => (it.Rewarded, it.Read))
        );
        // Even with nothing left to collect, the reply to a deletion must list no letter.
        Assert.Empty(Ask<S2C_DeleteAllMail>(new C2S_DeleteAllMail { TabID = 1 })!.MailList);
    }

    static readonly SideType[] sides = [SideType.LightSide, SideType.DarkSide];

    [Fact]
    public void Flights_that_were_bought_stay_until_they_are_flown()
    {
        // Four runs on one day need four ships, because those of a finished run are in repair
        // until the next day.
        Prepare(static context => context.Give(RewardType.Ship, 41, 1));
        LogInFarOn();
        for (int i = 0; i < 2; i++)
            Assert.NotNull(Ask<S2C_ChargeChallenge>(new C2S_ChargeChallenge { Side = SideType.LightSide }));
        // Three of these runs are the day's own and the fourth is a bought one, so one of the two
        // that were bought is left. Stopping a run uses it up like any other.
        foreach (string ship in new[] { "11", "21", "31", "41" })
        {
            Assert.NotNull(StartRun(Squad(ship)));
            Ask<S2C_ChallengeStop>(new C2S_ChallengeStop());
        }
        Server.Clock = () => Now.AddDays(1);
        var season = Ask<S2C_UserData>(new C2S_UserData())!.UserData!.ChallengeData.LightSeason;
        // The new day sets the count back to 0 but keeps the flight that was bought and not flown.
        Assert.Equal((1, 0), (season.BuyTicket, season.DailyPlayCount));
    }

    [Fact]
    public void A_league_run_that_is_begun_anew_counts_as_played()
    {
        LogInFarOn();
        Assert.NotNull(StartRun(Squad("11")));
        // The ship of the open run can't begin another one, and the refusal leaves that run as it
        // is.
        Assert.Null(StartRun(Squad("11")));
        Assert.Equal(nameof(Result.SE_MismatchStageShip), Box.Text);
        // With another ship a new run may begin while the first is still open, which gives the
        // first one up.
        Assert.NotNull(StartRun(Squad("21")));
        var season = Ask<S2C_UserData>(new C2S_UserData())!.UserData!.ChallengeData.LightSeason;
        // Two runs were begun, but the count is 1 while the second is still going on.
        Assert.Equal(1, season.DailyPlayCount);
        // The ships of both runs are repaired until the next day.
        Ask<S2C_ChallengeStop>(new C2S_ChallengeStop());
        Assert.Null(StartRun(Squad("11")));
        Assert.Null(StartRun(Squad("21")));
        Server.Clock = static () => Now.AddDays(1);
        // Both ships fly together here, so one still in repair would be enough to have the run
        // refused.
        Assert.NotNull(StartRun(Squad("11", "21")));
    }

    /// <summary>
    /// The limit is 3 plus the flights bought, compared with all flown today: with one bought, 3
    /// flown leave one more, and 4 leave none.
    /// </summary>
    [Theory]
    [InlineData(2, 0, "")]
    [InlineData(3, 0, nameof(Result.SE_MaxChallengePlay))]
    [InlineData(3, 1, "")]
    [InlineData(4, 1, nameof(Result.SE_MaxChallengePlay))]
    public void A_run_takes_one_of_the_days_three_or_one_that_was_bought(int flown, int bought, string refusal)
    {
        Prepare(context =>
        {
            LeagueAnswers.Answer(new C2S_ChallengeSystemData(), context);
            (context.Data.ChallengeData.LightSeason.DailyPlayCount, context.Data.ChallengeData.LightSeason.BuyTicket) =
                (flown, bought);
        });
        LogInFarOn();
        // A refused start gives null and the name of the result in the box, so both are compared
        // at once.
        Assert.Equal((refusal == "", refusal), (StartRun(Squad("11")) is not null, Box.Text));
    }

    [Fact]
    public void On_the_last_day_of_a_season_nobody_begins_a_run()
    {
        LogInFarOn();
        var season = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeSystemData!;
        // At this very moment a run can still begin; the day without new runs comes after it and
        // lasts until WaitEndDate.
        Server.Clock = () => season.SeasonEndDate;
        Assert.NotNull(StartRun(Squad("11")));
        Server.Clock = () => season.WaitEndDate.AddSeconds(-1);
        // Another ship than in the open run, so that the refusal can only come from the date.
        Assert.Null(StartRun(Squad("21")));
        Assert.Equal(nameof(Result.SE_NotChallengeOpened), Box.Text);
        // The next season asks the player to look at the league first.
        Server.Clock = () => season.NextSeasonBeginDate;
        // StartRun sends the season's number from the client's copy, which is still the old one.
        // The login below renews it, and then the same request succeeds.
        Assert.Null(StartRun(Squad("21")));
        Assert.Equal(nameof(Result.SE_MismatchChallengeSeason), Box.Text);
        LogIn();
        Assert.NotNull(StartRun(Squad("21")));
    }

    [Fact]
    public void A_run_still_counts_if_its_report_comes_after_the_season_and_a_new_login()
    {
        LogInFarOn();
        var season = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeSystemData!;
        Server.Clock = () => season.SeasonEndDate;
        var start = StartRun(Squad("11"))!;
        // An hour after the end the season takes no new runs, and the new login must not throw
        // away the one that is still open.
        Server.Clock = () => season.SeasonEndDate.AddHours(1);
        LogIn();
        Assert.NotNull(
            Ask<S2C_ChallengeEnd>(new C2S_ChallengeEnd { Side = SideType.LightSide, RecordID = $"{start.Stage}" })
        );
    }

    /// <summary>
    /// Returns null if the server refuses, with the reason in Box.Text. The season's number comes
    /// from Hub.userData, so a login must have come before, and in the current season.
    /// </summary>
    S2C_ChallengeStart? StartRun(List<string> squad, int level = 1) =>
        Ask<S2C_ChallengeStart>(
            new C2S_ChallengeStart
            {
                SeasonNO = Hub.userData.ChallengeData.LightSeason.SeasonNO,
                Side = SideType.LightSide,
                ShipList = squad,
                SelLev = level,
            }
        );
}
