/*
 * Builds the data of single ranking rows from a place, a score and a kind of board, and checks
 * what they derive for display. A score of zero overrides the place: it takes away both the number
 * and the medal, even for the first.
 */
namespace Vimra.Game.Tests;

/// <summary>The line of a pilot in a ranking.</summary>
public sealed class RankingTests : PopupTest
{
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
    public void Only_the_ranking_of_achievements_shows_their_level(BoardType board, bool hasLevel)
    {
        // The small level table has to be in place before Init is called, and both come before a
        // line is asked for its level. A score of 5 then gives a level above zero on the
        // achievement board but not on the other.
        Tables["QuestLevelData"] = """
            Level,QuestType,NeedExp
            0,1,100
            1,2,10
            2,2,20
            """;
        Data.lvQuest.Init();
        Assert.Equal(hasLevel, Line(place: 2, score: 5, board).AchievementLevel > 0);
    }
}
