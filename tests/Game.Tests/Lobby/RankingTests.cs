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
        var last = Data.lvQuest.listLvQuest[^1];
        Assert.Equal(last.Level, Data.lvQuest.LevelAt(int.MaxValue).Level);
    }

    [Fact]
    public void The_last_level_of_achievements_promises_no_further_one() =>
        Assert.Equal([10, 20, 0], new[] { 1, 2, 3 }.Select(QuestBook.NeedOf));

    [Theory]
    // The cases give place, score and ranking. Then the text of the place, whether it shines, and whether there is a level.
    [InlineData(1, 5, BoardType.MaxAP, "1", true, false)]
    [InlineData(1, 0, BoardType.MaxAP, "-", false, false)]
    [InlineData(4, 5, BoardType.MaxAP, "4", false, false)]
    [InlineData(1, 5, BoardType.Challenge, "1", false, false)]
    [InlineData(1, 5, BoardType.Max, "1", true, false)]
    [InlineData(2, 5, BoardType.AchievementLV, "2", true, true)]
    public void The_first_three_shine_if_they_have_done_anything(
        int place,
        int score,
        BoardType board,
        string shown,
        bool hasMedal,
        bool hasLevel
    )
    {
        var row = new UIRankingItemData(new P_RankingData { Ranking = place, Score = score }, board);
        Assert.Equal(shown, row.Place);
        Assert.Equal(hasMedal, row.Medal is not null);
        Assert.Equal(hasLevel, row.AchievementLevel > 0);
    }
}
