using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Runs of the league, from stage to stage.</summary>
public sealed class LeagueRunTests : ServerTest
{
    [Fact]
    public void A_run_leads_from_stage_to_stage_and_its_score_into_the_next_league()
    {
        // Today's first runs were a little short of the score for the next league.
        Prepare(static context => context.Data.ChallengeData.LightBattle.CurScore = 2_450_000);
        LogInFarOn();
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
        Assert.Equal((2, true), (next.StepLevel, next.NextStage != start.Stage));
        // The stage is another one by now.
        var end = new C2S_ChallengeEnd { Side = SideType.LightSide, RecordID = $"{start.Stage}" };
        Assert.Null(Ask<S2C_ChallengeEnd>(end));
        // Reports tell the score of the whole run; a perfect combo raises it by half.
        end.RecordID = $"{next.NextStage}";
        end.Score = 40000;
        end.ComboStep = 5;
        end.DestroyList["103"] = 40;
        var reply = Ask<S2C_ChallengeEnd>(end)!;
        Assert.Equal((2_510_000, 1, true), (reply.FinalScore, reply.LeagueType, reply.IsBest));
        Assert.Equal(1, reply.ChallengeData!.LightSeason.DailyPlayCount);
        Assert.Equal(0, reply.ChallengeData.IngData.Stage);
        Assert.Equal([1], reply.ChallengeData.LightBattle.RepairShip);
        // The wreck that was searched in the first stage had something in it.
        Assert.Equal(RewardType.Item, Assert.Single(reply.DropItemRewardedList).Type);
        // Enemies of the league count as all others do, for the pilot's page and for the day's quests.
        Assert.Equal(80, Hub.userData.GameRecordList[2]);
        Assert.Equal(80, Hub.userData.QuestGroupData.QuestList["1002"].Count);
        Server.Clock = () => Now.AddDays(14);
        var after = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeData!.LightSeason;
        Assert.Equal((2, 0, true), (after.LeagueType, P_BoardData.ToScore(after.Score), after.New));
        Assert.Equal(
            ["Challenge_LeagueUp", "Challenge_Rank", "Challenge_LeagueGroup"],
            Ask<S2C_MailList>(new C2S_MailList())!.MailList.Select(static it => it.MailType).Take(3)
        );
        Assert.InRange(Hub.userData.GameRecordList[8], 1, 1000);
    }

    [Theory]
    [InlineData(2, 0, "")]
    [InlineData(3, 0, nameof(Result.SE_MaxChallengePlay))]
    [InlineData(3, 1, "")]
    [InlineData(4, 1, nameof(Result.SE_MaxChallengePlay))]
    public void A_run_takes_one_of_three_a_day_or_one_that_was_bought(int flown, int bought, string refusal)
    {
        Prepare(context =>
        {
            LeagueAnswers.Answer(new C2S_ChallengeSystemData(), context);
            context.Data.ChallengeData.LightSeason.DailyPlayCount = flown;
            context.Data.ChallengeData.LightSeason.BuyTicket = bought;
        });
        LogInFarOn();
        Assert.Equal((refusal == "", refusal), (StartRun(Squad("11")) is not null, Box.Text));
    }

    [Fact]
    public void Runs_that_were_bought_stay_until_they_are_flown()
    {
        Prepare(static context => context.Give(RewardType.Ship, 41, 1));
        LogInFarOn();
        for (int i = 0; i < 2; i++)
            Assert.NotNull(Ask<S2C_ChargeChallenge>(new C2S_ChargeChallenge { Side = SideType.LightSide }));
        foreach (string ship in new[] { "11", "21", "31", "41" })
        {
            Assert.True(StartRun(Squad(ship)) is not null, $"Ship {ship} can't start: {Box.Text}");
            Ask<S2C_ChallengeStop>(new C2S_ChallengeStop());
        }
        Server.Clock = () => Now.AddDays(1);
        var season = Ask<S2C_UserData>(new C2S_UserData())!.UserData!.ChallengeData.LightSeason;
        Assert.Equal((1, 0), (season.BuyTicket, season.DailyPlayCount));
    }

    [Fact]
    public void A_run_that_is_begun_anew_counts_as_played()
    {
        LogInFarOn();
        Assert.NotNull(StartRun(Squad("11")));
        Assert.Null(StartRun(Squad("11")));
        Assert.Equal(nameof(Result.SE_MismatchStageShip), Box.Text);
        Assert.NotNull(StartRun(Squad("21")));
        var season = Ask<S2C_UserData>(new C2S_UserData())!.UserData!.ChallengeData.LightSeason;
        Assert.Equal(1, season.DailyPlayCount);
        // The ships of both runs are repaired until the next day.
        Ask<S2C_ChallengeStop>(new C2S_ChallengeStop());
        Assert.Null(StartRun(Squad("11")));
        Assert.Null(StartRun(Squad("21")));
        Server.Clock = static () => Now.AddDays(1);
        Assert.NotNull(StartRun(Squad("11", "21")));
    }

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
        Assert.NotNull(Ask<S2C_ChallengeUpdate>(report));
        if (daysLater == 0)
            Ask<S2C_ChallengeStop>(new C2S_ChallengeStop());
        Server.Clock = () => Now.AddDays(daysLater);
        var leagues = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeData!;
        Assert.Equal((false, 0), (leagues.IngData.isContinue(), leagues.GetBestScore(SideType.LightSide)));
        Assert.DoesNotContain(
            Ask<S2C_MailList>(new C2S_MailList())!.MailList,
            static it => it.RewardList.Exists(static gift => gift.Type == RewardType.ChallengePoint)
        );
    }

    [Fact]
    public void A_run_goes_on_with_the_same_squads_after_the_game_was_closed()
    {
        LogInFarOn();
        // Both leaders fly without wingmen.
        StartRun(Squad("11", "", "", "21"));
        RestartServer();
        LogIn();
        Assert.Equal(
            [11, 0, 0, 21],
            Hub.userData.ChallengeData.IngData.SquadList.Take(4).Select(static it => Utility.ToId(it))
        );
    }

    [Fact]
    public void A_cleared_stage_counts_when_its_report_has_come_with_the_next_login()
    {
        LogInFarOn();
        var start = StartRun(Squad("11"))!;
        Tables.Begin(
            new Flight
            {
                Mode = PLAY_DATA.PLAYMODE.CHALLENGE,
                Stage = Tables.dataChallengeBattleListData.m_Dic[start.Stage],
                RunStage = start.Stage,
            }
        );
        var battle = new Node("Battle").Add<LongBattle>();
        RestartServer();
        Server.Clock = static () => Now.AddSeconds(200);
        Hub.SendChallgengUpdate();
        Settle();
        Assert.Equal("SE_ReportNotSent", Box.Text);
        World.Destroy(battle.Node);

        LogIn();
        Hub.SendLobby();
        Settle();
        var run = Hub.userData.ChallengeData.IngData;
        Assert.Equal((2, true), (run.Step, run.Stage != start.Stage));
    }

    [Fact]
    public void A_run_that_outlasts_its_bonus_by_more_than_a_stage_keeps_it()
    {
        var bonus = NextTimeOf("5");
        var time = bonus.EndDate.AddMinutes(-1);
        Server.Clock = () => time;
        LogInFarOn();
        var start = StartRun(Squad("11"))!;
        time = bonus.EndDate.AddMinutes(1);
        var next = Ask<S2C_ChallengeUpdate>(
            new C2S_ChallengeUpdate
            {
                Side = SideType.LightSide,
                RecordID = $"{start.Stage}",
                playTime = 100,
            }
        )!;
        time = time.AddMinutes(2);
        var end = Ask<S2C_ChallengeEnd>(
            new C2S_ChallengeEnd { Side = SideType.LightSide, RecordID = $"{next.NextStage}" }
        )!;
        Assert.Equal((30, 20), (end.Point!.Stack, end.Point.Orig?.Stack));
    }

    [Fact]
    public void A_run_that_lasts_into_the_next_days_counts_for_its_first_day()
    {
        // All runs of the day are flown, so that this one was bought.
        Prepare(static context =>
        {
            LeagueAnswers.Answer(new C2S_ChallengeSystemData(), context);
            var all = context.Data.ChallengeData;
            all.LightBattle.CurScore = 500;
            all.LightSeason.DailyPlayCount = 3;
            all.LightSeason.BuyTicket = 1;
        });
        LogInFarOn();
        var start = StartRun(Squad("11"))!;
        HashSet<int> flown = [start.Stage];
        int stage = start.Stage;
        for (int day = 0; day < 3; day++)
        {
            var now = Now.AddDays(day);
            Server.Clock = () => now;
            var report = new C2S_ChallengeUpdate
            {
                Side = SideType.LightSide,
                RecordID = $"{stage}",
                playTime = 100,
            };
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
        Assert.Equal((3500, 0, 0, 0), (end.FinalScore, today.CurScore, season.DailyPlayCount, season.BuyTicket));
        // The run's ships are ready for today's runs.
        Assert.NotNull(StartRun(Squad("11")));
    }

    [Fact]
    public void No_run_can_begin_on_the_last_day_of_a_season()
    {
        LogInFarOn();
        var season = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData())!.ChallengeSystemData!;
        Server.Clock = () => season.SeasonEndDate;
        Assert.NotNull(StartRun(Squad("11")));
        Server.Clock = () => season.WaitEndDate.AddSeconds(-1);
        Assert.Null(StartRun(Squad("21")));
        Assert.Equal(nameof(Result.SE_NotChallengeOpened), Box.Text);
        // The next season asks the player to look at the league first.
        Server.Clock = () => season.NextSeasonBeginDate;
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
        Server.Clock = () => season.SeasonEndDate.AddHours(1);
        LogIn();
        Assert.NotNull(
            Ask<S2C_ChallengeEnd>(new C2S_ChallengeEnd { Side = SideType.LightSide, RecordID = $"{start.Stage}" })
        );
    }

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
