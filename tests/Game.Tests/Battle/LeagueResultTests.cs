namespace Vimra.Game.Tests;

/// <summary>The page that players read at the end of a run in the league.</summary>
public sealed class LeagueResultTests : LeagueRig
{
    static UIChallengeResult Page => Battle.mgrUI.uiresult.m_UIChallengeResult;

    // The day's score before the run and after it
    const int ScoreBefore = 50_000;
    const int ScoreAfter = 54_321;

    // The points for the run, and what a card of the player has added to them
    const int Points = 30;
    const int BonusPoints = 18;

    /// <summary>The percents that each combo of the highest grade adds to the score.</summary>
    const int BonusOfGreatCombo = 35;

    /// <summary>Ends a run over three stages, two of them with a great combo. It has beaten the best score of the day.</summary>
    static void EndBestRun()
    {
        Data.dataSystem.dic["ComboScoreBonusPerGrade4"] = new() { Value = BonusOfGreatCombo };
        NetworkManager.ins.userData.ChallengeData = new() { LightBattle = new() { CurScore = ScoreBefore } };
        var server = BeginRun();
        Battle.mgrIntro.ChallengeStageEnd(isEnd: false);
        UntilTold(server);
        server.Agree(
            new S2C_ChallengeEnd
            {
                Side = SideType.LightSide,
                IsBest = true,
                ChallengeData = new()
                {
                    LightBattle = new() { CurScore = ScoreAfter },
                    LightSeason = new() { DailyPlayCount = 2 },
                },
                // Each stage with the grade of its combo
                ComboList =
                [
                    [StageAt(0).Id, 4],
                    [StageAt(1).Id, 1],
                    [StageAt(0).Id, 4],
                ],
                Point = new()
                {
                    Stack = Points + BonusPoints,
                    Orig = new() { Stack = Points },
                },
            }
        );
    }

    static LeagueStageFlown[] StagesInSight =>
        [
            .. Enumerable
                .Range(0, Page.m_Grid.MaxCellData)
                .Select(static it => (LeagueStageFlown)Page.m_Grid.GetCellData(it)),
        ];

    [Fact]
    public void The_stages_of_a_run_are_counted_from_the_last_one()
    {
        EndBestRun();
        Until(static () => StagesInSight.Length == 1, "No stage comes.");
        Assert.True(StagesInSight[0].IsLast);
        Until(static () => StagesInSight.Length == 2, "One stage is all.");
        Assert.Equal(StageAt(1).Id, StagesInSight[0].Stage);
        Assert.DoesNotContain(Battle.mgrUI.uiresult.btnRewardOk, static it => it.Node.IsShown);
    }

    [Fact]
    public void A_press_shows_all_stages_of_a_run()
    {
        EndBestRun();
        Until(static () => StagesInSight.Length > 0, "No stage comes.");
        Page.CountSkip();
        Assert.Equal([0, 1, 2], StagesInSight.Select(static it => it.Place));
        Until(static () => Battle.mgrUI.uiresult.btnRewardOk.Any(static it => it.Node.IsShown), "There is no way on.");
    }

    [Fact]
    public void The_result_of_a_run_counts_its_great_combos()
    {
        EndBestRun();
        Until(static () => StagesInSight.Length > 0, "No stage comes.");
        Page.CountSkip();
        Assert.Equal(["x2", "x0", "x0"], Page.m_ComboBonusCountText.Select(static it => it.Value));
        Assert.Equal([$"{2 * BonusOfGreatCombo}%", "0%", "0%"], Page.m_ComboBonusPerText.Select(static it => it.Value));
    }

    [Fact]
    public void The_result_of_a_run_tells_its_scores_and_points()
    {
        EndBestRun();
        Until(static () => StagesInSight.Length > 0, "No stage comes.");
        Page.CountSkip();
        const int TextBestScore = 50310;
        Assert.Equal($"Second flight {ScoreAfter - ScoreBefore:#,0}", Page.m_ChallengeRoundScoreText.Value);
        Assert.Equal($"{ScoreAfter:#,0}", Page.m_ResultScoreTxt.Value);
        Assert.Equal(Data.setUI.GetUIString(TextBestScore), Page.m_BestScoreObj.txt.Value);
        Assert.Equal($"{Points}", Page.m_ResultPointTxt.Value);
        Assert.Equal($"+{BonusPoints}", Page.m_ResultBonucePointTxt.Value);
    }

    /// <summary>The cases give the day's flights that the account counts before the end of the third one, and after it.</summary>
    [Theory]
    [InlineData(2, 3)]
    [InlineData(2, 0)] // a new day has begun since the last stage
    [InlineData(0, 0)] // or before it
    public void A_flight_has_the_number_of_the_day_in_which_it_began(int before, int after)
    {
        const int Score = 321;
        NetworkManager.ins.userData.ChallengeData = new()
        {
            LightBattle = new() { ShipData = [new() { Round = 1 }, new() { Round = 2 }] },
            LightSeason = new() { DailyPlayCount = before },
        };
        var server = BeginRun();
        Battle.mgrIntro.ChallengeStageEnd(isEnd: false);
        UntilTold(server);
        server.Agree(
            new S2C_ChallengeEnd
            {
                Side = SideType.LightSide,
                ChallengeData = new() { LightSeason = new() { DailyPlayCount = after } },
                ComboList =
                [
                    [StageAt(0).Id, 1],
                ],
                FinalScore = Score,
            }
        );
        Until(static () => Page.m_Result, "The result doesn't come.");
        Page.CountSkip();
        Assert.Equal($"Third flight {Score}", Page.m_ChallengeRoundScoreText.Value);
    }
}
