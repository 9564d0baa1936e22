/*
 * Tests the modes beside the campaign: league runs, scouts, planets, events, guilds, friends and
 * companions, and the rules for starting and ending a battle. A typical test shapes the account
 * with Prepare, logs in, then sends requests with Ask, which gives the reply or null when the
 * server refuses; the reason is then in Box. Tests set the server's clock to pass the end of a
 * day, season or event. Requests act for the player who logged in last, so tests with two players
 * switch by logging in again, and Squad builds the list of places a flight needs.
 */
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>What can be flown beside the campaign, and what ships do on their own.</summary>
public class ModeTests : ServerTest
{
    [Fact]
    public void A_league_run_leads_from_stage_to_stage_and_at_the_seasons_end_into_the_next_league()
    {
        // Today's first runs were a little short of it.
        Prepare(static visit => visit.Data.ChallengeData.LightBattle.CurScore = 2_450_000);
        LogInFarOn();
        var season = Hub.userData.ChallengeData.LightSeason;
        var start = Ask<S2C_ChallengeStart>(
            new C2S_ChallengeStart
            {
                SeasonNO = season.SeasonNO,
                Side = SideType.LightSide,
                ShipList = Squad("11"),
                SelLev = 1,
            }
        )!;
        var next = Ask<S2C_ChallengeUpdate>(
            new C2S_ChallengeUpdate
            {
                Side = SideType.LightSide,
                RecordID = $"{start.Stage}",
                playTime = 100,
                Score = 10000,
                DestroyList = new() { ["103"] = 40 },
            }
        )!;
        // The second step must be on another stage than the first.
        Assert.Equal((2, true), (next.StepLevel, next.NextStage != start.Stage));
        // The stage is another one by now.
        var end = new C2S_ChallengeEnd { Side = SideType.LightSide, RecordID = $"{start.Stage}" };
        // The run has moved on, so a report for the stage it began with is refused and the run
        // stays open for the right one.
        Assert.Null(Ask<S2C_ChallengeEnd>(end));
        // Reports tell the score of the whole run; a perfect combo raises it by half.
        (end.RecordID, end.Score, end.ComboStep) = ($"{next.NextStage}", 40000, 5);
        end.DestroyList["103"] = 40;
        // The score of the run is 40000 and the combo makes it 60000, so the total is 2,450,000 +
        // 60,000 = 2,510,000. The 10000 of the first report is already within the 40000 and must
        // not be added again.
        var reply = Ask<S2C_ChallengeEnd>(end)!;
        Assert.Equal((2_510_000, 1, true), (reply.FinalScore, reply.LeagueType, reply.IsBest));
        Assert.Equal(1, reply.ChallengeData!.LightSeason.DailyPlayCount);
        // Stage 0 says that no run is under way any more.
        Assert.Equal(0, reply.ChallengeData.IngData.Stage);
        // The ship that flew is listed by the number 1, not by its ID "11".
        Assert.Equal([1], reply.ChallengeData.LightBattle.RepairShip);
        // Its enemies count as all others do, for the pilot's page and for the day's quests.
        Assert.Equal(80, Hub.userData.GameRecordList[2]);
        Assert.Equal(80, Hub.userData.QuestGroupData.QuestList["1002"].Count);
        Server.Clock = () => Now.AddDays(14);
        var after = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeData!.LightSeason;
        // The season has ended and a new one has begun in the next league, from zero. The stored
        // score is packed together with something else, so it has to go through ToScore before it
        // is compared.
        Assert.Equal((2, 0, true), (after.LeagueType, P_BoardData.ToScore(after.Score), after.New));
        // The order matters here: the first three letters in the box must be these, in this
        // sequence.
        Assert.Equal(
            ["Challenge_LeagueUp", "Challenge_Rank", "Challenge_LeagueGroup"],
            Ask<S2C_MailList>(new C2S_MailList())!.MailList.Select(static it => it.MailType).Take(3)
        );
        Assert.InRange(Hub.userData.GameRecordList[8], 1, 1000);
    }

    /// <summary>The combo asks for shares of what a stage is worth without any league: with less, no kill would bring it on.</summary>
    [Fact]
    public void In_no_league_points_are_worth_less_than_in_a_flight() =>
        Assert.All(Tables.dataChallengeLeaue.dic.Values, static it => Assert.InRange(it.GetBonusScorePer, 1, 2));

    [Fact]
    public void A_league_run_goes_on_over_the_end_of_the_day()
    {
        LogInFarOn();
        var start = Ask<S2C_ChallengeStart>(
            new C2S_ChallengeStart
            {
                SeasonNO = Hub.userData.ChallengeData.LightSeason.SeasonNO,
                Side = SideType.LightSide,
                ShipList = Squad("11"),
                SelLev = 1,
            }
        )!;
        // Begins with the first stage, so that coming back to it would be noticed as well.
        HashSet<int> flown = [start.Stage];
        int stage = start.Stage;
        for (int day = 0; day < 3; day++)
        {
            // A variable of its own for each turn, so that the clock keeps the day of that turn.
            var now = Now.AddDays(day);
            Server.Clock = () => now;
            var report = new C2S_ChallengeUpdate
            {
                Side = SideType.LightSide,
                RecordID = $"{stage}",
                playTime = 100,
            };
            stage = Ask<S2C_ChallengeUpdate>(report)!.NextStage;
            // Add gives false for a stage that was flown before. The run thus has to lead to three
            // new stages, though two of the reports come on later days than its start.
            Assert.True(flown.Add(stage));
        }
    }

    [Fact]
    public void What_a_run_has_scored_counts_when_the_season_ends_before_it()
    {
        LogInFarOn();
        var start = Ask<S2C_ChallengeStart>(
            new C2S_ChallengeStart
            {
                SeasonNO = Hub.userData.ChallengeData.LightSeason.SeasonNO,
                Side = SideType.LightSide,
                ShipList = Squad("11"),
                SelLev = 3,
            }
        )!;
        // This report is the last the server hears of the run; no end is ever sent for it.
        Ask<S2C_ChallengeUpdate>(
            new C2S_ChallengeUpdate
            {
                Side = SideType.LightSide,
                RecordID = $"{start.Stage}",
                playTime = 100,
                Score = 3000,
                DestroyList = new() { ["103"] = 40 },
                ShipList = new() { ["11"] = new C2S_ShipData { hp = 5 } },
            }
        );
        Server.Clock = () => Now.AddDays(14);
        var leagues = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeData!;
        // After the season the run can no longer be continued, yet the 3000 points of its only
        // report stand as the best score. What the run had still to give comes in a letter of its
        // own.
        Assert.Equal((false, 3000), (leagues.IngData.isContinue(), leagues.GetBestScore(SideType.LightSide)));
        Assert.Contains(
            Ask<S2C_MailList>(new C2S_MailList())!.MailList,
            static it =>
                it is { MailType: "Challenge_Left", RewardList: [{ Type: RewardType.ChallengePoint, Stack: 15 }] }
        );
    }

    [Fact]
    public void Pilots_of_the_house_fly_in_every_league()
    {
        // Set before the login, so that the rankings have other pilots when they are asked for.
        Server.HasPeople = true;
        LogInFarOn();
        var all = Ask<S2C_ChallengeRanking>(
            new C2S_ChallengeRanking { Type = ChallengeRankingType.Season, Side = SideType.LightSide }
        )!;
        Assert.True(all.RankingList.Count > 20, $"{all.RankingList.Count} fly.");
        var group = Ask<S2C_ChallengeRanking>(
            new C2S_ChallengeRanking { Type = ChallengeRankingType.SeasonGroup, Side = SideType.LightSide }
        )!;
        // A group is a part of the season's field: at least three in it have scored, and it is
        // smaller than the whole ranking.
        Assert.InRange(group.RankingList.Count(static it => it.Score > 0), 3, all.RankingList.Count - 1);
    }

    // What new players have flown on their best day: swinging, looking half of the time, and dodging well.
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
        // Puts the player in the first league on both sides with the given score, packed as the
        // server stores it. 3,300,000 and 10,000,000 both lead to league 2, so one season raises a
        // player by one league at most in these cases. The rows with 24 and 60 days must end like
        // the one with 14: the seasons nobody saw in between change neither the league nor the
        // gifts.
        Prepare(visit =>
        {
            visit.Data.Level = 20;
            visit.Data.Name = "Ada";
            foreach (var side in sides)
            {
                var season = visit.Data.ChallengeData.GetSeasonData(side);
                (season.SeasonNO, season.LeagueType, season.Score) = (31, 1, BoardAnswers.Packed(score));
            }
        });
        Server.HasPeople = true;
        LogIn();
        // The place on each side while the season still runs, to compare with the one told at its
        // end.
        var before = sides.Select(Place).ToArray();
        Server.Clock = () => Now.AddDays(days);
        LogIn();
        var mails = Ask<S2C_MailList>(new C2S_MailList())!.MailList;
        foreach (var side in sides)
        {
            Assert.Equal(league, Hub.userData.ChallengeData.GetSeasonData(side).LeagueType);
            // Told expects exactly one such letter for the side, so a season that paid twice would
            // fail here, also after 60 days.
            var (all, allGifts) = Told<P_MailData.P_MailExtraChallengeSeason>("Challenge_Rank", it => it.Side == side);
            var (group, groupGifts) = Told<P_MailData.P_MailExtraChallengeGroup>(
                "Challenge_LeagueGroup",
                it => it.Side == side
            );
            // The others fly on.
            Assert.InRange(all.Ranking, before[(int)side - 1], 40);
            // Average scores must end up among the others, neither in the first two places nor in
            // the last ones. The highest score is left out, as it may well win.
            if (score < 10_000_000)
                Assert.InRange(all.Ranking, 3, 38);
            Assert.Equal(GiftsOf(Tables.dataChallenge.GetRankingRewardIndexData(side, all.Ranking)!), allGifts);
            // The gifts are those of league 1, in which the season was flown, even if the player
            // has moved up since.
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

        // Writes a gift in the same form as GiftsOf does, so that letters and table rows can be
        // compared as text. ToId turns the ID into a number first, as the tables hold it.
        static string Gift(P_RewardData it) => $"{it.Type} {Utility.ToId(it.RecordID)} {it.Stack}";

        // A row has two places for rewards. One of type None is left out, since the letter has no
        // entry for it and the texts would differ.
        static string GiftsOf(CHALLENGE_REWARD_DATA_BASE row) =>
            string.Join(
                ", ",
                new[] { (row.RewardType1, row.RecordId1, row.Stack1), (row.RewardType2, row.RecordId2, row.Stack2) }
                    .Where(static it => it.Item1 != RewardType.None)
                    .Select(static it => $"{it.Item1} {it.Item2} {it.Item3}")
            );
    }

    /// <summary>
    /// Light before dark; the season test uses the position as an index.
    /// </summary>
    static readonly SideType[] sides = [SideType.LightSide, SideType.DarkSide];

    [Fact]
    public void Flights_that_were_bought_stay_until_they_are_flown()
    {
        // A ship that has flown in a league is not ready for another run that day, so the four
        // runs below need four ships.
        Prepare(static visit => visit.Give(RewardType.Ship, 41, 1));
        LogInFarOn();
        for (int i = 0; i < 2; i++)
            Assert.NotNull(Ask<S2C_ChargeChallenge>(new C2S_ChargeChallenge { Side = SideType.LightSide }));
        var start = new C2S_ChallengeStart
        {
            SeasonNO = Hub.userData.ChallengeData.LightSeason.SeasonNO,
            Side = SideType.LightSide,
            SelLev = 1,
        };
        foreach (string ship in new[] { "11", "21", "31", "41" })
        {
            start.ShipList = Squad(ship);
            Assert.NotNull(Ask<S2C_ChallengeStart>(start));
            // Ends the run, so that the next start is a flight of its own.
            Ask<S2C_ChallengeStop>(new C2S_ChallengeStop());
        }
        Server.Clock = () => Now.AddDays(1);
        var season = Ask<S2C_UserData>(new C2S_UserData())!.UserData!.ChallengeData.LightSeason;
        // Four flights were made and one of the two bought is left, so three were free and one was
        // paid for with a ticket. The next day sets the count of flights back to 0 but leaves the
        // bought flight.
        Assert.Equal((1, 0), (season.BuyTicket, season.DailyPlayCount));
    }

    [Fact]
    public void A_league_run_that_is_begun_anew_counts_as_played()
    {
        LogInFarOn();
        var start = new C2S_ChallengeStart
        {
            SeasonNO = Hub.userData.ChallengeData.LightSeason.SeasonNO,
            Side = SideType.LightSide,
            ShipList = Squad("11"),
            SelLev = 1,
        };
        Assert.NotNull(Ask<S2C_ChallengeStart>(start));
        // The first run is still open, but its ship is already spent, so the same squad cannot
        // begin again. Another ship can.
        Assert.Null(Ask<S2C_ChallengeStart>(start));
        Assert.Equal(nameof(Result.SE_MismatchStageShip), Box.Text);
        start.ShipList = Squad("21");
        Assert.NotNull(Ask<S2C_ChallengeStart>(start));
        var season = Ask<S2C_UserData>(new C2S_UserData())!.UserData!.ChallengeData.LightSeason;
        // Two runs were begun and one is counted: the first, which the second start gave up. The
        // open one has not been counted yet.
        Assert.Equal(1, season.DailyPlayCount);
    }

    [Fact]
    public void Scouts_are_away_until_they_come_back_or_are_called()
    {
        LogIn();
        var sent = new C2S_Scout { RecordID = "1001", ShipList = ["11"] };
        // A new player's level is too low for this scout. Restarting and logging in as an advanced
        // player lets the very same request through.
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Equal(nameof(Result.SE_ShortLevel), Box.Text);
        RestartServer();
        LogInFarOn();
        Assert.Equal("1001", Ask<S2C_Scout>(sent)!.ShipList[0].ScoutRecordID);
        // The ship is away now: it can go neither on the same scout again nor into a battle.
        Assert.Null(Ask<S2C_Scout>(sent));
        Assert.Null(Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") }));
        // Calling a scout back early has a price, and the client must name it exactly. With 2 it
        // is refused, with 3 accepted.
        Assert.Null(Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = "1001", Cost = 2 }));
        Assert.Equal(nameof(Result.SE_MismatchCost), Box.Text);
        var back = Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = "1001", Cost = 3 })!;
        // Object tells what is left after paying, so there were 497 + 3 = 500 before.
        Assert.Equal("497", back.Pay!.Object);
        Assert.Null(back.ShipList[0].ScoutRecordID);
    }

    [Theory]
    [InlineData("111001", "11 21 31", null)]
    [InlineData("111001", "", "SE_MismatchStageShip")]
    [InlineData("111001", "11 11", "SE_MismatchStageShip")]
    [InlineData("111001", "11 - - - - - 21", "SE_MismatchStageShip")] // the third squad is still closed
    [InlineData("111001", "- 21", "SE_MismatchStageShip")] // a wing without a leader
    [InlineData("111001", "51", "SE_MismatchStageSide")]
    [InlineData("111001", "12", "SE_NotFoundShip")]
    [InlineData("111002", "11", "SE_NotPrevStageClear")]
    [InlineData("999", "11", "SE_DataMismatchStage")]
    public void Only_an_open_stage_and_an_own_squad_can_be_flown(string stage, string ships, string? reason)
    {
        // The places go in threes, a leader and two wings, so the seventh entry of "11 - - - - -
        // 21" is the leader of the third squad. An empty text splits into one empty name, which
        // Squad turns into an empty place.
        LogIn();
        var reply = Ask<S2C_StageStart>(new C2S_StageStart { RecordID = stage, ShipList = Squad(ships.Split(' ')) });
        // With no reason given, the flight must be accepted and the box stay empty; otherwise
        // there must be no reply and exactly that reason.
        Assert.Equal((reason ?? "", reason is null), (Box.Text, reply is not null));
    }

    [Fact]
    public void A_battle_ends_once_and_only_as_the_one_that_was_begun()
    {
        LogIn();
        var end = new C2S_StageEnd
        {
            RecordID = "111001",
            Clear = true,
            playTime = 100,
        };
        // Nothing has been started yet, so there is no battle to end.
        Assert.Null(Ask<S2C_StageEnd>(end));
        Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") });
        end.ShipList["11"] = new C2S_ShipData
        {
            leader = true,
            hp = 10,
            useSpecial = 2,
        };
        end.DestroyList["101"] = 60;
        (QUEST_DATA_LIST.CODE, string, int)[] tasks =
        [
            (QUEST_DATA_LIST.CODE.SpecialSkillUseCount, "0", 2),
            (QUEST_DATA_LIST.CODE.SurviveShipCount, "2", 1),
            (QUEST_DATA_LIST.CODE.EnemyKill, "0", 5),
        ];
        // Gives the stage three missions made for this test, so that the result does not depend on
        // the real tables. The loop enters them under 901, 902 and 903, in the order of tasks.
        Tables.dataStage.dic[111001].StageMissionID = "901_902_903";
        for (int i = 0; i < tasks.Length; i++)
            Tables.dataStageMission.m_Dic[901 + i] = new()
            {
                ID = 901 + i,
                MissionCode = tasks[i].Item1,
                MissionValue = tasks[i].Item2,
                MissionCount = tasks[i].Item3,
            };
        // More than there can have been, and full of credits
        end.ProbeList["11"] = 9;
        // Leaves only credits in this group of rewards, so that the two probes that count are sure
        // to bring money.
        Tables.dataReward.dicGroup[1301].RemoveAll(static it => it.RewardType != RewardType.Money);
        var reply = Ask<S2C_StageEnd>(end)!;
        // Nine probes were reported and two are paid: the server limits the number and does not
        // refuse the report for it.
        Assert.Equal(2, reply.ProbeRewardedList.Count);
        // The client takes the lists in an order of its own: each tells what the player has in the end.
        string credits = $"{Ask<S2C_UserData>(new C2S_UserData())!.UserData!.Money}";
        // Both entries carry the final sum, not the sum after each of them; with running totals
        // the client could end on the smaller one.
        Assert.All(reply.ProbeRewardedList, it => Assert.Equal((RewardType.Money, credits), (it.Type, it.Object)));
        Assert.Contains(reply.RewardedList, it => it.Type == RewardType.Money && it.Object == credits);
        // Nobody else has come home.
        Assert.Equal([true, false, true], reply.StageData!.MissionList);
        // Two of the three missions are fulfilled, by 2 special attacks where 2 were asked and 60
        // kills where 5 were. This gives 2 for the flight and 2 stars for the group of stages.
        Assert.Equal((2, 2), (reply.Clear, reply.StageGroupStateData!.TotalStar));
        // The first report closed the battle, so sending it again cannot bring the rewards twice.
        Assert.Null(Ask<S2C_StageEnd>(end));
        Assert.Equal(nameof(Result.SE_NotPlayingStage), Box.Text);
    }

    [Fact]
    public void A_quick_flight_gives_up_the_one_under_way_whose_entry_it_may_take()
    {
        Prepare(visit =>
        {
            visit.Data.Level = 20;
            visit.Give(RewardType.Item, 5201, 1);
            // The stage must have been won before it can be flown the quick way.
            CampaignAnswers.Clear(visit, Tables.dataStageGroup.m_GroupDic.Values.First());
        });
        LogIn();
        Assert.NotNull(Ask<S2C_StageStart>(new C2S_StageStart { RecordID = "111001", ShipList = Squad("11") }));
        // Takes the place of the battle begun just before. Its end is refused below, so that one
        // entry cannot pay for both.
        Assert.NotNull(Ask<S2C_BattleSkip>(new C2S_BattleSkip { RecordID = "111001", Count = 1 }));
        Assert.Null(
            Ask<S2C_StageEnd>(
                new C2S_StageEnd
                {
                    RecordID = "111001",
                    Clear = true,
                    playTime = 100,
                }
            )
        );
        Assert.Equal(nameof(Result.SE_NotPlayingStage), Box.Text);
    }

    [Fact]
    public void Friends_find_each_other_and_talk()
    {
        LogIn("other");
        Ask<S2C_Name>(new C2S_Name { Name = "Bea" });
        string bea = Hub.UserID!;
        LogIn();
        string me = Hub.UserID!;
        Ask<S2C_Name>(new C2S_Name { Name = "Ada" });
        // The search does not care about capitals: "bea" finds "Bea".
        Assert.Equal(bea, Ask<S2C_SearchFriend>(new C2S_SearchFriend { Name = "bea" })!.UserData!._id);
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        // Asking is not enough to talk; the other has to accept first.
        Assert.Null(Ask<S2C_FriendChat>(new C2S_FriendChat { UserID = bea, Chat = "Hello" }));
        LogIn("other");
        Assert.Equal(
            "Ada",
            Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me, Accept = true })!.FriendList![0].Name
        );
        Ask<S2C_FriendChat>(new C2S_FriendChat { UserID = me, Chat = "Hello" });
        LogIn();
        Assert.Equal("Hello", Ask<S2C_ChatList>(new C2S_ChatList { Friend = true })!.FriendChatList.Single().Chat);
    }

    [Fact]
    public void As_many_ask_to_be_friends_as_the_list_has_room_for()
    {
        int room = (int)Tables.dataSystem.GetValue("FriendRequestCount", 0);
        // Fills the list up to one free place. If there were room for 3, it would hold p1 and p2,
        // the next to ask would be the third and the one after that would be refused.
        Prepare(visit => visit.Account.Asked.AddRange(Enumerable.Range(1, room - 1).Select(static it => $"p{it}")));
        LogIn();
        string me = Hub.UserID!;
        LogIn("other");
        Assert.NotNull(Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me }));
        LogIn("third");
        Assert.Null(Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me }));
        Assert.Equal(nameof(Result.SE_MaxAskedFriend), Box.Text);
    }

    [Fact]
    public void Whoever_wants_no_visitors_still_has_a_card_in_the_rankings()
    {
        LogIn("other");
        string bea = Hub.UserID!;
        Ask<S2C_Option>(new C2S_Option { ProtectUser = true });
        LogIn();
        // Without a VisitType the request asks for the card alone, which is shown but has no ships
        // on it.
        var card = Ask<S2C_VisitUser>(new C2S_VisitUser { UserID = bea })!.UserData!;
        Assert.True(card.ProtectUser);
        Assert.Empty(card.ShipList);
        var page = new C2S_VisitUser { UserID = bea, VisitType = C2S_VisitUser.Type.User };
        // The protection covers the player's own page. The hangar has an option of its own, which
        // was not set, and stays open.
        Assert.Null(Ask<S2C_VisitUser>(page));
        page.VisitType = C2S_VisitUser.Type.Hanger;
        Assert.NotNull(Ask<S2C_VisitUser>(page));
    }

    [Fact]
    public void Two_who_ask_each_other_become_friends_once()
    {
        LogIn("other");
        string bea = Hub.UserID!;
        LogIn();
        string me = Hub.UserID!;
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = bea });
        LogIn("other");
        Ask<S2C_AskFriend>(new C2S_AskFriend { UserID = me });
        Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = me, Accept = true });
        LogIn();
        // Bea's acceptance has settled both requests, so there is none left to answer, and neither
        // list of requests still holds an entry.
        Assert.Null(Ask<S2C_AnswerFriend>(new C2S_AnswerFriend { UserID = bea, Accept = true }));
        var list = Ask<S2C_FriendList>(new C2S_FriendList())!;
        Assert.Equal((1, 0, 0), (list.FriendList!.Count, list.AskedList!.Count, list.AskingList!.Count));
    }

    [Fact]
    public void A_companion_tires_of_battles_and_of_scouts_each_by_itself()
    {
        LogIn("other");
        string bea = Hub.UserID!;
        // Makes Bea a friend directly, without the asking and answering that other tests cover.
        Prepare(visit =>
        {
            visit.Data.Level = 20;
            visit.Account.Friends.Add(bea);
        });
        RestartServer();
        LogIn();
        var battle = new C2S_StageStart
        {
            RecordID = "111001",
            ShipList = Squad("11"),
            PartyUserID = bea,
            PartyType = EPartyType.Friend,
        };
        Assert.NotNull(Ask<S2C_StageStart>(battle));
        // Ends the first battle, so that what stands in the way of the next start is the companion
        // and not a battle under way.
        Ask<S2C_StageEnd>(
            new C2S_StageEnd
            {
                RecordID = "111001",
                Clear = true,
                playTime = 100,
            }
        );
        Assert.Null(Ask<S2C_StageStart>(battle));
        var scout = new C2S_Scout
        {
            RecordID = "1001",
            ShipList = ["21"],
            PartyUserID = bea,
            PartyType = EPartyType.Friend,
        };
        // Bea is still tired from the battle, but scouts are reckoned apart, so she can come along
        // here.
        Assert.NotNull(Ask<S2C_Scout>(scout));
        Ask<S2C_ScoutReward>(new C2S_ScoutReward { RecordID = "1001", Cost = 1000 });
        Assert.Null(Ask<S2C_Scout>(scout));
        Assert.Equal(nameof(Result.SE_MismatchPartyCoolTime), Box.Text);
        var list = Ask<S2C_FriendList>(new C2S_FriendList())!;
        // One entry in each list: the two rests are kept side by side.
        Assert.Equal((1, 1), (list.StageCoolList!.Count, list.ScoutCoolList!.Count));
    }

    [Theory]
    [InlineData(EPartyType.Recomm, Result.SE_NotAllowedParty)]
    [InlineData(EPartyType.Friend, Result.SE_NotAllowedParty)]
    [InlineData(EPartyType.Guild, Result.SE_InvalidGuildMember)]
    public void Nobody_flies_along_who_does_not_belong_to_the_player(EPartyType type, Result why)
    {
        // The stranger has a real account, so the refusal is about not belonging together and not
        // about an unknown ID.
        LogIn("other");
        string stranger = Hub.UserID!;
        LogIn();
        var start = new C2S_StageStart
        {
            RecordID = "111001",
            ShipList = Squad("11"),
            PartyUserID = stranger,
            PartyType = type,
        };
        Assert.Null(Ask<S2C_StageStart>(start));
        Assert.Equal($"{why}", Box.Text);
    }

    [Fact]
    public void A_planet_gets_its_ships_and_asks_for_help()
    {
        Prepare(static visit => visit.Give(RewardType.Item, 3101, 5));
        LogInFarOn();
        var start = new C2S_PlanetSupportStart
        {
            RecordID = "1",
            Side = SideType.LightSide,
            ShipGroupIDList = [1, 2],
        };
        var planet = Ask<S2C_PlanetSupportStart>(start)!.PlanetData!;
        // Two ships of the first grade, each at level 1.
        Assert.Equal((2, 12), (planet.MissionList.Count, planet.Point));
        start.RecordID = "2";
        // The ships already serve on the first planet and cannot help a second one at the same
        // time.
        Assert.Null(Ask<S2C_PlanetSupportStart>(start));
        Assert.Equal(nameof(Result.SE_AlreadyPlanetSupportUsingShip), Box.Text);
        // The season is still running, so there is nothing to fetch yet.
        Assert.Null(Ask<S2C_PlanetSupportReward>(new C2S_PlanetSupportReward { RecordIDList = ["1"] }));

        string mission = planet.MissionList[0].RecordID;
        var request = new C2S_PlanetSupportMissionReward { RecordID = "1", MissionRecordID = mission };
        // The mission is not done, so it gives nothing unless the player pays to finish it, which
        // Cost asks for.
        Assert.Null(Ask<S2C_PlanetSupportMissionReward>(request));
        request.Cost = true;
        // Must be read before the mission is paid for, as its points go to the side at once.
        var before = SidesOf("1");
        planet = Ask<S2C_PlanetSupportMissionReward>(request)!.PlanetData!;
        // One mission is done and brought 10 points. There are still two in the list, because a
        // new one has taken its place.
        Assert.Equal((1, 10, 2), (planet.MissionClear, planet.Contribute, planet.MissionList.Count));
        Assert.DoesNotContain(planet.MissionList, it => it.RecordID == mission);
        // The player's 10 points count for the light side in full. The clock stands still between
        // the two readings, so nothing else moves either side.
        Assert.Equal((before.Light + 10, before.Dark), SidesOf("1"));
    }

    [Fact]
    public void A_mission_that_ends_while_the_player_pays_costs_nothing()
    {
        LogInFarOn();
        var start = new C2S_PlanetSupportStart
        {
            RecordID = "1",
            Side = SideType.LightSide,
            ShipGroupIDList = [1],
        };
        // Needs a mission that ends by the passing of time alone; the other kinds would not be
        // done three hours later.
        string mission = Ask<S2C_PlanetSupportStart>(start)!
            .PlanetData!.MissionList.Select(static it => it.RecordID)
            .First(it =>
                Tables.dataPlanetSupportMission.dic[Utility.ToId(it)].MissionCode
                == PLANET_SUPPORT_MISSION_DATA_LIST.CODE.PlanetSupport_TimeCost
            );
        Ask<S2C_PlanetSupportMissionStart>(
            new C2S_PlanetSupportMissionStart { RecordID = "1", MissionRecordID = mission }
        );
        Server.Clock = static () => Now.AddHours(3);
        var request = new C2S_PlanetSupportMissionReward
        {
            RecordID = "1",
            MissionRecordID = mission,
            Cost = true,
        };
        // Cost was set, as from a player who pressed the button just before the time was up. The
        // mission is over by then, so it is rewarded and nothing is taken.
        Assert.Null(Ask<S2C_PlanetSupportMissionReward>(request)!.Pay);
    }

    [Fact]
    public void A_battle_for_a_planet_counts_though_its_season_ends_meanwhile()
    {
        const string Planet = "1",
            Battle = "103";
        Prepare(static visit =>
        {
            visit.Data.Level = 20;
            var start = new C2S_PlanetSupportStart
            {
                RecordID = Planet,
                Side = SideType.LightSide,
                ShipGroupIDList = [1],
            };
            // Starts the support on the server's side and puts one known battle in place of the
            // missions it chose, so that the test does not depend on which ones come up.
            ReliefAnswers.Answer(start, visit).PlanetData!.MissionList = [new() { RecordID = Battle }];
        });
        LogIn();
        var sortie = new C2S_PlanetSupportMissionStageStart
        {
            RecordID = Planet,
            MissionRecordID = Battle,
            ShipList = ["11", "", "", "", "", "", "", "", ""],
        };
        Assert.NotNull(Ask<S2C_PlanetSupportMissionStageStart>(sortie));
        // The battle began in the old season and ends after it.
        Server.Clock = static () => Now.AddMonths(1);
        var end = new C2S_PlanetSupportMissionStageEnd
        {
            RecordID = Planet,
            MissionRecordID = Battle,
            Clear = true,
            playTime = 300,
        };
        // The reply still counts the mission, because the planet's record is kept while the battle
        // is open.
        Assert.Equal(1, Ask<S2C_PlanetSupportMissionStageEnd>(end)!.PlanetData!.MissionClear);
        // It has done something for the season that is over.
        Assert.Null(Ask<S2C_PlanetSupportReward>(new C2S_PlanetSupportReward { RecordIDList = [Planet] }));
        // The check clears away what belongs to the old season, and the client's list of planets
        // is empty afterwards.
        Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck());
        Assert.Empty(Hub.userData.PlanetSupportData.PlanetList);
    }

    [Theory]
    [InlineData(SideType.LightSide, "1")]
    [InlineData(SideType.DarkSide, "1")]
    public void Both_sides_go_on_while_nobody_looks_and_a_season_pays_where_the_players_side_held(
        SideType side,
        string id
    )
    {
        // Any ship of the wanted side will do; it is given below, so that both cases can start in
        // the same way.
        var ship = Tables.dataShip.dicGroup.Values.First(it => it.type_side == side);
        Prepare(visit =>
        {
            visit.Give(RewardType.Cash, 0, 100000);
            visit.Give(RewardType.Ship, ship.id, 1);
        });
        LogInFarOn();
        var start = new C2S_PlanetSupportStart
        {
            RecordID = id,
            Side = side,
            ShipGroupIDList = [ship.ShipGroupId],
        };
        var planet = Ask<S2C_PlanetSupportStart>(start)!.PlanetData!;
        // It pays only who has done something there.
        string mission = planet.MissionList[0].RecordID;
        // Paying finishes the mission without a battle and leaves the player with a contribution,
        // on which the rewards depend.
        Ask<S2C_PlanetSupportMissionReward>(
            new C2S_PlanetSupportMissionReward
            {
                RecordID = id,
                MissionRecordID = mission,
                Cost = true,
            }
        );
        var now = SidesOf(id);
        // The first moment of the next month, before the new season opens. The points read here
        // are those by which the season is decided.
        Server.Clock = static () => new DateTime(Now.Year, Now.Month, 1, 0, 0, 0, DateTimeKind.Utc).AddMonths(1);
        var end = SidesOf(id);
        // Nobody has done anything in between, so the growth on both sides comes from time alone.
        Assert.True(end.Light > now.Light && end.Dark > now.Dark, $"{now} {end}");
        // A tie counts as held for either side.
        bool isHeld = side == SideType.LightSide ? end.Light >= end.Dark : end.Dark >= end.Light;

        // A new season begins when the last one has paid.
        Server.Clock = static () => Now.AddMonths(1);
        // Too late to ask for the reward in person, as the new season has begun. The check tells
        // of the planet only if the side held it, while the letter must be there in both cases.
        Assert.Null(Ask<S2C_PlanetSupportReward>(new C2S_PlanetSupportReward { RecordIDList = [id] }));
        var check = Ask<S2C_PlanetSupportCheck>(new C2S_PlanetSupportCheck())!;
        Assert.Equal(isHeld ? [id] : [], check.RewardList.Keys);
        // What nobody has fetched until then comes by mail.
        var left = Ask<S2C_MailList>(new C2S_MailList())!
            .MailList.Single(static it => it.MailType == "PlanetSupport_InitializeReward");
        Assert.All(left.RewardList, static it => Assert.True(it.Stack > 0));
        // The planet is free again, and so are the ships that served there.
        Assert.NotNull(Ask<S2C_PlanetSupportStart>(start));
    }

    (long Light, long Dark) SidesOf(string planet)
    {
        // Asks for a single planet, so the reply must hold exactly one entry. The points belong to
        // all players of a side, not just to this one.
        var all = Ask<S2C_PlanetSupportGlobalData>(new C2S_PlanetSupportGlobalData { RecordID = planet })!;
        return (all.PlanetGlobalList.Single().LightSidePoint, all.PlanetGlobalList.Single().DarkSidePoint);
    }

    [Fact]
    public void An_event_takes_tickets_and_pays_for_points()
    {
        LogInFarOn();
        // The tables learn of the running event only through the lobby's reply, so it has to be
        // fetched before the event can be looked up.
        Hub.SendLobby();
        Settle();
        var (id, state) = Tables.dicEventStageGroupData.Single();
        Assert.Equal(5, state.EventTicket);
        Assert.NotNull(
            Ask<S2C_EventStageStart>(
                new C2S_EventStageStart
                {
                    EventID = id,
                    RecordID = "4101",
                    ShipList = Squad("11"),
                }
            )
        );
        var end = Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = "4101",
                Clear = true,
                playTime = 200,
            }
        )!;
        // The flight brings 40 points and uses one ticket, 5 - 1 = 4. Here Object holds a record
        // written as JSON and not a plain number.
        Assert.Equal((40, 4), (end.AddEventPoint, Json.Read<EventTicketReward>(end.Pay!.Object).EventTicket));
        var reward = new C2S_EventStageGroupReward { EventID = id, RewardRecordIDList = ["1"] };
        // The 40 points are not enough for the first reward.
        Assert.Null(Ask<S2C_EventStageGroupReward>(reward));
        Assert.Equal(nameof(Result.SE_ShortEventPoint), Box.Text);
    }

    [Fact]
    public void What_runs_for_a_month_ends_when_the_first_day_of_the_next_begins()
    {
        // Two o'clock at night on the first day of a month. The season ends two hours later, at
        // four, so the server still reckons this night to the month before.
        var night = new DateTime(2027, 4, 1, 2, 0, 0, DateTimeKind.Utc);
        Server.Clock = () => night;
        LogIn();
        Hub.SendLobby();
        Settle();
        var relief = Ask<S2C_PlanetSupportSystemData>(new C2S_PlanetSupportSystemData())!.PlanetSupportSystemData!;
        Assert.Equal(night.AddHours(2), relief.SeasonEndDate);
        // Events begin with the player, so nobody comes on their last day.
        Assert.All(
            [Hub.dataEventStageRe!.EndDate, Hub.userData.MissionEventList.Values.Single().EndDate],
            it => Assert.True(it > night.AddDays(20))
        );
    }

    [Fact]
    public void A_battle_helps_the_guild_and_pays_for_landmarks_that_its_map_can_show()
    {
        // Founding a guild costs money, and the flight can only help a guild that the player
        // belongs to.
        Prepare(static visit => visit.Give(RewardType.Money, 0, 100000));
        LogInFarOn();
        Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide });
        Hub.SendLobby();
        Settle();
        string id = Tables.dicEventStageGroupData.Keys.Single();
        Ask<S2C_EventStageStart>(
            new C2S_EventStageStart
            {
                EventID = id,
                RecordID = "4101",
                ShipList = Squad("11"),
            }
        );
        var stage = Tables.dataEventStage.dic[4101];
        var map = Tables.dataMap.dic[stage.MapId];
        // Read after the start and before the end, so that the difference is what the end of the
        // battle brought.
        var before = Owned();
        var end = Ask<S2C_EventStageEnd>(
            new C2S_EventStageEnd
            {
                EventID = id,
                RecordID = "4101",
                Clear = true,
                playTime = 200,
                ProbeList = new() { [$"{Tables.dataLandMark.dicList[map.ProbeLandMarkGroupId][0].Id}"] = 50 },
            }
        )!;
        // 50 landmarks are reported, and the number that the map can show is paid.
        Assert.Equal(map.ProbeLandMarkCount, end.ProbeRewardedList.Count);
        List<P_RewardedData> told =
        [
            .. end.RewardedList,
            .. end.ExRewardedList,
            .. end.MissionRewardedList,
            .. end.ProbeRewardedList,
        ];
        // What the four lists tell must add up to what the account has gained. A reward that is
        // told twice, or given without being told, breaks the sum.
        Assert.Equal((before.Money + Sum(RewardType.Money), before.Items + Sum(RewardType.Item)), Owned());
        Assert.Equal((stage.GuildExp, stage.ContributionExp), (end.GuildExp, end.GuildContrib));
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!;
        // The guild's own record must agree with what the reply to the battle has told.
        Assert.Equal((stage.GuildExp, stage.ContributionExp), (guild.GuildData!.Exp, guild.Contrib));

        int Sum(RewardType type) => told.Where(it => it.Type == type).Sum(static it => it.Stack);

        (long Money, int Items) Owned()
        {
            var account = Ask<S2C_UserData>(new C2S_UserData())!.UserData!;
            return (account.Money, account.ItemList.Values.Sum(static it => it.Stack));
        }
    }

    [Fact]
    public void A_guild_is_founded_joined_and_handed_over()
    {
        Prepare(static visit =>
        {
            visit.Data.Level = 10;
            visit.Give(RewardType.Money, 0, 100000);
        });
        LogIn("other");
        string bea = Hub.UserID!;
        LogIn();
        string me = Hub.UserID!;
        var found = new C2S_GuildCreate
        {
            Name = "Sea Gulls",
            Side = SideType.LightSide,
            JoinType = GuildJoinType.Accept,
        };
        Assert.Equal("Sea Gulls", Ask<S2C_GuildCreate>(found)!.GuildData!.Name);
        // Whoever is in a guild cannot found another.
        Assert.Null(Ask<S2C_GuildCreate>(found));
        Assert.Equal(1000, Ask<S2C_GuildDonation>(new C2S_GuildDonation { Money = 1000 })!.GuildMoney);

        LogIn("other");
        Assert.Null(Ask<S2C_GuildMember>(new C2S_GuildMember()));
        // The name is found without regard to capitals. The guild was founded with JoinType
        // Accept, so this leaves a request and Bea is not yet a member.
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "sea gulls" });
        LogIn();
        Assert.Equal(bea, Ask<S2C_GuildMember>(new C2S_GuildMember())!.Request.Single()._id);
        Ask<S2C_GuildMemMange>(new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = bea });
        // The leader cannot go while holding the office; after handing it over, the same request
        // is accepted.
        Assert.Null(Ask<S2C_GuildOut>(new C2S_GuildOut()));
        Ask<S2C_GuildMemMange>(new C2S_GuildMemMange { Type = GuildManageType.Inherit, UserID = bea });
        Assert.Equal(GuildUser_State.Out, Ask<S2C_GuildOut>(new C2S_GuildOut())!.GUState);

        // Reads the guild anew from what was stored, so the handover must have been saved and not
        // just held in memory.
        RestartServer();
        LogIn("other");
        var guild = Ask<S2C_GuildData>(new C2S_GuildData())!;
        Assert.Equal(
            (GuildUser_State.In_OK, GuildMemberType.King, 1),
            (guild.GUState, guild.Grade, guild.GuildData!.MembCnt)
        );
        // The guild lives on without its founder, so its ID must not be the founder's.
        Assert.NotEqual(me, guild.GuildData.GuildID);
    }

    [Fact]
    public void Only_an_empty_guild_can_be_dissolved_and_nobody_comes_in_until_it_ends()
    {
        Prepare(static visit =>
        {
            visit.Data.Level = 10;
            visit.Give(RewardType.Money, 0, 100000);
        });
        LogIn("other");
        string other = Hub.UserID!;
        LogIn();
        Ask<S2C_GuildCreate>(
            new C2S_GuildCreate
            {
                Name = "Sea Gulls",
                Side = SideType.LightSide,
                JoinType = GuildJoinType.Accept,
            }
        );
        LogIn("other");
        Ask<S2C_GuildJoin>(new C2S_GuildJoin { Name = "Sea Gulls" });
        LogIn();
        var let = new C2S_GuildMemMange { Type = GuildManageType.OK, UserID = other };
        var destroy = new C2S_GuildMange { Type = GuildManageType.Destroy };
        // Someone has asked to come in, but a request does not make a member, so the guild still
        // counts as empty.
        Assert.NotNull(Ask<S2C_GuildMange>(destroy));
        // The end is already announced, so nobody can be let in. The request is not lost: the same
        // call succeeds once the end is called off.
        Assert.Null(Ask<S2C_GuildMemMange>(let));
        Ask<S2C_GuildMange>(new C2S_GuildMange { Type = GuildManageType.Cancel });
        Assert.NotNull(Ask<S2C_GuildMemMange>(let));
        Assert.Null(Ask<S2C_GuildMange>(destroy));
        Assert.Equal(nameof(Result.SE_GuildHasMembers), Box.Text);
        LogIn("other");
        Ask<S2C_GuildOut>(new C2S_GuildOut());
        LogIn();
        Assert.NotNull(Ask<S2C_GuildMange>(destroy));
        Hub.SendLobby();
        Settle();
        // Dissolving takes time. Until then the guild is still there for its leader.
        Assert.NotNull(Tables.pGuildData);
        Server.Clock = static () => Now.AddDays(2);
        LogIn();
        Hub.SendLobby();
        Settle();
        // After two days the client has neither the guild nor its name, and the next check asks
        // the server for the same.
        Assert.Equal((null, ""), (Tables.pGuildData, Hub.userData.GuildName));
        Assert.Equal("", Ask<S2C_UserData>(new C2S_UserData())!.UserData!.GuildName);
    }

    /// <summary>
    /// Makes the nine places of a flight from the given ships, in order; "" and "-" leave a place
    /// empty, as null, and so do the places not named. Squad("11", "-", "21") gives "11", null,
    /// "21" and six times null. More than nine ships make CopyTo throw.
    /// </summary>
    static List<string> Squad(params string[] ships)
    {
        string[] squad = new string[9];
        ships.Select(static it => it is "" or "-" ? null! : it).ToArray().CopyTo(squad, 0);
        return [.. squad];
    }
}
