/*
 * Checks runs of the league: how they begin, go on and end, and what they do to scores, points,
 * repairs, daily counts and seasons. Run builds the request for a start and StartRun returns the
 * reply with the first stage. Each Cleared report is answered with the next stage, and Ended
 * closes the run, so a test has to hand the stage of one reply on to the next report. Apart from
 * one test that sets up a flight, reports are written by hand. SetClock carries a run over the
 * borders of days and seasons.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Runs of the league, from stage to stage.</summary>
public sealed class LeagueRunTests : ServerTest
{
    // An enemy that the scripts of all stages have often enough.
    const string Enemy = "103";

    /// <summary>The report of a cleared stage, after which the run goes on.</summary>
    static C2S_ChallengeUpdate Cleared(int stage) =>
        new()
        {
            Side = SideType.LightSide,
            RecordID = $"{stage}",
            playTime = 100,
            Score = 10_000,
            DestroyList = new() { [Enemy] = 40 },
        };

    /// <summary>The report of the stage in which a run ends. Reports tell the score of the whole run.</summary>
    static C2S_ChallengeEnd Ended(int stage, int score = 0) =>
        new()
        {
            Side = SideType.LightSide,
            RecordID = $"{stage}",
            Score = score,
            DestroyList = new() { [Enemy] = 40 },
        };

    [Fact]
    public void A_run_leads_from_stage_to_stage()
    {
        LogInFarOn();
        int first = StartRun("11").Stage;
        var next = Ask<S2C_ChallengeUpdate>(Cleared(first));
        Assert.Equal(2, next.StepLevel);
        Assert.NotEqual(first, next.NextStage);
        // The stage is another one by now.
        AssertRefused(Ended(first));
        AssertAccepted(Ended(next.NextStage));
    }

    // What earlier runs of the day have brought, and the last one without its combo: together enough for the next league.
    const int ScoreOfEarlierRuns = 2_450_000;
    /// <summary>
    /// With half as much again for the combo, the run adds 60,000 and the day comes to 2,510,000.
    /// Without it the sum would be 2,490,000.
    /// </summary>
    const int ScoreOfRun = 40_000;

    /// <summary>Flies two stages with a perfect combo, after runs that were a little short of the score for the next league.</summary>
    S2C_ChallengeEnd FlyIntoNextLeague()
    {
        Prepare(static context => context.Data.ChallengeData.LightBattle.CurScore = ScoreOfEarlierRuns);
        LogInFarOn();
        var first = Cleared(StartRun("11").Stage);
        // The probe is in the report of the first stage and not in the last one, so that a drop at
        // the end of the run shows that earlier finds are kept.
        first.ProbeList = new() { ["12"] = 1 };
        // The score of this report replaces the 10,000 of the first one. If both were added up,
        // FinalScore would be too high.
        var end = Ended(Ask<S2C_ChallengeUpdate>(first).NextStage, score: ScoreOfRun);
        end.ComboStep = 5;
        return Ask<S2C_ChallengeEnd>(end);
    }

    [Fact]
    public void The_score_of_a_run_is_raised_by_its_combo_and_added_to_that_of_the_day()
    {
        var reply = FlyIntoNextLeague();
        // A perfect combo raises the score by half.
        Assert.Equal(ScoreOfEarlierRuns + ScoreOfRun * 3 / 2, reply.FinalScore);
        Assert.True(reply.IsBest);
        // The new league only comes with the next season, so the reply still names the present
        // one.
        Assert.Equal(1, reply.LeagueType);
    }

    [Fact]
    public void A_run_that_has_ended_counts_as_flown_and_its_ship_is_repaired()
    {
        var all = FlyIntoNextLeague().ChallengeData!;
        Assert.Equal(1, all.LightSeason.DailyPlayCount);
        // No stage is left in IngData once the run is over.
        Assert.Equal(0, all.IngData.Stage);
        // The run was flown with ship 11, which stands in this list as 1.
        Assert.Equal([1], all.LightBattle.RepairShip);
    }

    [Fact]
    public void The_end_of_a_run_also_brings_what_was_found_in_its_first_stages() =>
        Assert.Equal(RewardType.Item, Assert.Single(FlyIntoNextLeague().DropItemRewardedList).Type);

    [Fact]
    public void Enemies_of_the_league_count_for_the_pilots_page_and_the_days_quests()
    {
        const string EnemiesOfTheDay = "1002";
        FlyIntoNextLeague();
        // Both reports count, the one of the cleared stage and the one of the end, with 40 enemies
        // each.
        Assert.Equal(80, Hub.userData.GameRecordList[(int)GameRecord.Destroyed]);
        Assert.Equal(80, Hub.userData.QuestGroupData.QuestList[EnemiesOfTheDay].Count);
    }

    [Fact]
    public void A_score_leads_into_the_next_league_with_the_next_season()
    {
        FlyIntoNextLeague();
        SetClock(Now.AddDays(14));
        var season = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData()).ChallengeData!.LightSeason;
        Assert.Equal(2, season.LeagueType);
        Assert.Equal(0, P_BoardData.ToScore(season.Score));
        Assert.True(season.New);
        // Only the first three letters are compared, and their order matters.
        Assert.Equal(
            ["Challenge_LeagueUp", "Challenge_Rank", "Challenge_LeagueGroup"],
            Letters().Select(static it => it.MailType).Take(3)
        );
        // The exact rank is left open, but 0 would fail.
        Assert.InRange(Hub.userData.GameRecordList[(int)GameRecord.LightRank], 1, 1000);
    }

    /// <summary>Logs in a player who has flown and bought some runs today.</summary>
    void LogInAfterRuns(int flown, int bought)
    {
        Prepare(context =>
        {
            // The league's request is answered on the stored account first, and the counts are
            // written afterwards, so that nothing the answer does to the season's data can
            // overwrite them.
            LeagueAnswers.Answer(new C2S_ChallengeSystemData(), context);
            context.Data.ChallengeData.LightSeason.DailyPlayCount = flown;
            context.Data.ChallengeData.LightSeason.BuyTicket = bought;
        });
        LogInFarOn();
    }

    /// <summary>
    /// A run may begin as long as flown is below 3 + bought: here 2 &lt; 3 and 3 &lt; 4.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(3, 1)]
    public void A_run_takes_one_of_three_a_day_or_one_that_was_bought(int flown, int bought)
    {
        LogInAfterRuns(flown, bought);
        AssertAccepted(Run("11"));
    }

    /// <summary>
    /// These are the first counts that are too high: 3 = 3 + 0 and 4 = 3 + 1. Bought runs that were
    /// flown are part of the daily count.
    /// </summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(4, 1)]
    public void No_run_begins_when_all_of_the_day_and_all_that_were_bought_are_flown(int flown, int bought)
    {
        LogInAfterRuns(flown, bought);
        AssertRefused(Run("11"), Result.SE_MaxChallengePlay);
    }

    [Fact]
    public void Runs_that_were_bought_stay_until_they_are_flown()
    {
        // A ship that has flown is under repair for the rest of the day, so four runs need four
        // different ships.
        Prepare(static context => context.Give(RewardType.Ship, 41, 1));
        LogInFarOn();
        for (int i = 0; i < 2; i++)
            AssertAccepted(new C2S_ChargeChallenge { Side = SideType.LightSide });
        // The three runs of the day, and one of those that were bought.
        foreach (string ship in new[] { "11", "21", "31", "41" })
        {
            AssertAccepted(Run(ship));
            AssertAccepted(new C2S_ChallengeStop());
        }
        SetClock(Now.AddDays(1));
        var season = AccountOnServer().ChallengeData.LightSeason;
        // Four runs were flown, three of them free, so one of the two that were bought is used up
        // and one is left.
        Assert.Equal(1, season.BuyTicket);
        Assert.Equal(0, season.DailyPlayCount);
    }

    [Fact]
    public void A_run_that_is_begun_anew_counts_as_played()
    {
        LogInFarOn();
        AssertAccepted(Run("11"));
        // The run was neither ended nor stopped, yet its ship cannot be used for a new start.
        AssertRefused(Run("11"), Result.SE_MismatchStageShip);
        AssertAccepted(Run("21"));
        // Two runs were begun, but the count is 1: the run with ship 21 has replaced the first
        // one, which now counts, and is itself still going on.
        Assert.Equal(1, AccountOnServer().ChallengeData.LightSeason.DailyPlayCount);
    }

    [Fact]
    public void The_ships_of_a_run_are_repaired_until_the_next_day()
    {
        LogInFarOn();
        AssertAccepted(Run("11"));
        AssertAccepted(new C2S_ChallengeStop());
        AssertRefused(Run("11"));
        SetClock(Now.AddDays(1));
        AssertAccepted(Run("11"));
    }

    /// <summary>Clears the first stage of a run, which then goes on.</summary>
    void ClearFirstStage()
    {
        LogInFarOn();
        AssertAccepted(Cleared(StartRun("11").Stage));
    }

    /// <summary>
    /// Expects that a stage was cleared before, whose report had a score of 10,000. A best score of
    /// 0 therefore shows that the report of a stage is not enough to count, and the letters are
    /// searched for points that might have come by mail instead.
    /// </summary>
    void AssertRunBroughtNothing()
    {
        var leagues = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData()).ChallengeData!;
        Assert.False(leagues.IngData.isContinue());
        Assert.Equal(0, leagues.GetBestScore(SideType.LightSide));
        Assert.DoesNotContain(
            Letters(),
            static it => it.RewardList.Exists(static gift => gift.Type == RewardType.ChallengePoint)
        );
    }

    [Fact]
    public void A_run_that_is_left_brings_neither_a_score_nor_points()
    {
        ClearFirstStage();
        AssertAccepted(new C2S_ChallengeStop());
        AssertRunBroughtNothing();
    }

    [Fact]
    public void A_run_that_outlasts_its_season_brings_neither_a_score_nor_points()
    {
        ClearFirstStage();
        // No stop is sent here. The change of season alone has to end the run.
        SetClock(Now.AddDays(14));
        AssertRunBroughtNothing();
    }

    [Fact]
    public void A_run_goes_on_with_the_same_squads_after_the_game_was_closed()
    {
        LogInFarOn();
        // Both leaders fly without wingmen.
        AssertAccepted(Run("11", "", "", "21"));
        RestartServer();
        LogIn();
        // Empty places become 0. The second leader is in the fourth place, since a squad is a
        // leader with two wingmen.
        Assert.Equal(
            [11, 0, 0, 21],
            Hub.userData.ChallengeData.IngData.SquadList.Take(4).Select(static it => Utility.ToId(it))
        );
    }

    [Fact]
    public void A_cleared_stage_counts_when_its_report_has_come_with_the_next_login()
    {
        LogInFarOn();
        int stage = StartRun("11").Stage;
        // SendChallgengUpdate takes no arguments, so the stage that it reports has to come from a
        // flight that is set up like this one.
        Tables.Begin(
            new Flight
            {
                Mode = PLAY_DATA.PLAYMODE.CHALLENGE,
                Stage = Tables.dataChallengeBattleListData.m_Dic[stage],
                RunStage = stage,
            }
        );
        var battle = new Node("Battle").Add<LongBattle>();
        // The restart comes after the run has begun and before its report, and the player does not
        // log in again in between. The report cannot be delivered then, which the box says, and it
        // has to wait for the login below.
        RestartServer();
        SetClock(Now.AddSeconds(200));
        Hub.SendChallgengUpdate();
        Settle();
        Assert.Equal("SE_ReportNotSent", Box.Text);
        World.Destroy(battle.Node);

        LogIn();
        FetchLobby();
        var run = Hub.userData.ChallengeData.IngData;
        // Step 2 and another stage show that the server has received the waiting report.
        Assert.Equal(2, run.Step);
        Assert.NotEqual(stage, run.Stage);
    }

    [Fact]
    public void A_run_that_outlasts_its_bonus_by_more_than_a_stage_keeps_it()
    {
        const string MorePoints = "5";
        var end = NextTimeOf(MorePoints).EndDate;
        // The run begins one minute before the bonus ends. Its first stage is reported one minute
        // after that end, and the run closes two minutes later. Only the start lies within the
        // bonus, so the start must decide.
        SetClock(end.AddMinutes(-1));
        LogInFarOn();
        int first = StartRun("11").Stage;
        SetClock(end.AddMinutes(1));
        int second = Ask<S2C_ChallengeUpdate>(Cleared(first)).NextStage;
        SetClock(end.AddMinutes(3));
        var points = Ask<S2C_ChallengeEnd>(Ended(second)).Point!;
        // The bonus brings half as much again.
        Assert.Equal(20, points.Orig!.Stack);
        Assert.Equal(30, points.Stack);
    }

    [Fact]
    public void A_run_that_lasts_into_the_next_days_counts_for_its_first_day()
    {
        const int EarlierScore = 500;
        Prepare(static context => context.Data.ChallengeData.LightBattle.CurScore = EarlierScore);
        // All runs of the day are flown, so that this one was bought.
        LogInAfterRuns(flown: 3, bought: 1);
        int stage = StartRun("11").Stage;
        // A stage is cleared on each of three days, and the run ends on the last of them.
        for (int day = 0; day < 3; day++)
        {
            SetClock(Now.AddDays(day));
            stage = Ask<S2C_ChallengeUpdate>(Cleared(stage)).NextStage;
        }
        var end = Ask<S2C_ChallengeEnd>(Ended(stage, score: 3000));
        // The 3000 points join the 500 of the day on which the run began, although that day is
        // over.
        Assert.Equal(EarlierScore + 3000, end.FinalScore);
        // The present day starts from zero: the run adds neither to its score nor to its count,
        // and the bought run is used up.
        Assert.Equal(0, end.ChallengeData!.LightBattle.CurScore);
        Assert.Equal(0, end.ChallengeData.LightSeason.DailyPlayCount);
        Assert.Equal(0, end.ChallengeData.LightSeason.BuyTicket);
        // The run's ships are ready for today's runs.
        AssertAccepted(Run("11"));
    }

    [Fact]
    public void No_stage_comes_twice_in_a_run()
    {
        LogInFarOn();
        int stage = StartRun("11").Stage;
        // Add returns false for a number that is already in the set, so the first stage and the
        // three after it must all differ.
        HashSet<int> flown = [stage];
        for (int i = 0; i < 3; i++)
        {
            stage = Ask<S2C_ChallengeUpdate>(Cleared(stage)).NextStage;
            Assert.True(flown.Add(stage), $"Stage {stage} comes twice.");
        }
    }

    [Fact]
    public void No_run_can_begin_between_two_seasons()
    {
        LogInFarOn();
        var season = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData()).ChallengeSystemData!;
        // The end date itself still belongs to the season. The pause lasts until WaitEndDate, and
        // its last second is tried below with a ship that has not flown.
        SetClock(season.SeasonEndDate);
        AssertAccepted(Run("11"));
        SetClock(season.WaitEndDate.AddSeconds(-1));
        AssertRefused(Run("21"), Result.SE_NotChallengeOpened);
    }

    [Fact]
    public void The_first_run_of_a_season_needs_a_look_at_the_league_before()
    {
        LogInFarOn();
        var season = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData()).ChallengeSystemData!;
        SetClock(season.NextSeasonBeginDate);
        // Run takes the season's number from the data that the client received last, which is
        // still that of the old season. The new login brings the new number.
        AssertRefused(Run("11"), Result.SE_MismatchChallengeSeason);
        LogIn();
        AssertAccepted(Run("11"));
    }

    [Fact]
    public void A_run_still_counts_if_its_report_comes_after_the_season_and_a_new_login()
    {
        LogInFarOn();
        var season = Ask<S2C_ChallengeSystemData>(new C2S_ChallengeSystemData()).ChallengeSystemData!;
        SetClock(season.SeasonEndDate);
        int stage = StartRun("11").Stage;
        SetClock(season.SeasonEndDate.AddHours(1));
        // The login falls after the season's end and must not drop the run, or its report would be
        // refused.
        LogIn();
        AssertAccepted(new C2S_ChallengeEnd { Side = SideType.LightSide, RecordID = $"{stage}" });
    }

    /// <summary>The request for a run with ships, filled into the squads from the front; "" is an empty place.</summary>
    C2S_ChallengeStart Run(params string[] ships) =>
        new()
        {
            SeasonNO = Hub.userData.ChallengeData.LightSeason.SeasonNO,
            Side = SideType.LightSide,
            ShipList = Squad(ships),
            SelLev = 1,
        };

    /// <summary>
    /// Needs a login before, because Run reads the season's number from Hub.userData.
    /// </summary>
    S2C_ChallengeStart StartRun(string ship) => Ask<S2C_ChallengeStart>(Run(ship));
}
