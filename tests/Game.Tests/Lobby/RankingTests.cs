namespace Vimra.Game.Tests;

/// <summary>The line of a pilot in a ranking.</summary>
public sealed class RankingTests : PopupTest
{
    public RankingTests()
    {
        Tables["QuestLevelData"] = """
            Level,QuestType,NeedExp
            0,1,100
            1,2,10
            2,2,20
            3,2,30
            """;
        Data.lvQuest.Init();
    }

    [Fact]
    public void All_experience_of_achievements_leads_to_the_level_that_it_came_from()
    {
        foreach (var row in Data.lvQuest.listLvQuest)
        foreach (int exp in new[] { 0, row.NeedExp - 1 })
            Assert.Equal((row.Level, exp), Data.lvQuest.LevelAt(Data.lvQuest.TotalAt(row.Level, exp)));
    }

    [Fact]
    public void More_experience_than_the_last_level_needs_stays_there() =>
        Assert.Equal(Data.lvQuest.listLvQuest[^1].Level, Data.lvQuest.LevelAt(int.MaxValue).Level);

    [Theory]
    [InlineData(1, 10)]
    [InlineData(2, 20)]
    [InlineData(3, 0)] // there is no further one
    public void A_level_of_achievements_tells_what_the_next_one_needs(int level, int experience) =>
        Assert.Equal(experience, QuestBook.NeedOf(level));

    static UIRankingItemData Line(int place, int score, BoardType board = BoardType.MaxAP) =>
        new(new P_RankingData { Ranking = place, Score = score }, board);

    [Fact]
    public void A_player_without_a_score_has_no_place()
    {
        Assert.Equal("4", Line(place: 4, score: 5).Place);
        Assert.Equal("-", Line(place: 1, score: 0).Place);
    }

    [Theory]
    [InlineData(1, 5, BoardType.MaxAP, true)]
    [InlineData(1, 5, BoardType.Max, true)]
    [InlineData(2, 5, BoardType.AchievementLV, true)]
    [InlineData(1, 0, BoardType.MaxAP, false)]
    [InlineData(4, 5, BoardType.MaxAP, false)]
    [InlineData(1, 5, BoardType.Challenge, false)] // the best flights of the league
    public void The_first_three_shine_if_they_have_done_anything(
        int place,
        int score,
        BoardType board,
        bool hasMedal
    ) => Assert.Equal(hasMedal, Line(place, score, board).Medal is not null);

    [Theory]
    [InlineData(BoardType.AchievementLV, true)]
    [InlineData(BoardType.MaxAP, false)]
    public void Only_the_ranking_of_achievements_shows_their_level(BoardType board, bool hasLevel) =>
        Assert.Equal(hasLevel, Line(place: 2, score: 5, board).AchievementLevel > 0);
}
