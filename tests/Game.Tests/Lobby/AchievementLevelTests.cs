/*
 * Checks on a small table how experience of achievements turns into a level and back, up to the
 * last level, which has no next one.
 */
namespace Vimra.Game.Tests;

/// <summary>The levels that players reach by the experience of their achievements.</summary>
public sealed class AchievementLevelTests : PopupTest
{
    public AchievementLevelTests()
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
        // 0 and NeedExp - 1 are the ends of a level, for level 2 the values 0 and 19; with 20 the
        // next one begins.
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
}
