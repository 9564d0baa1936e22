/*
 * Drives the ranking page against a server that the tests answer or refuse by hand: a test shows a
 * board, looks at the message sent, replies, and then reads the rows, the number of messages or
 * whether the page is open. Some tests hold the clock in a local variable, so they decide how old
 * a kept ranking is. The last ones fill a single row directly and need no answer.
 */
namespace Vimra.Game.Tests;

/// <summary>The boards of the rankings.</summary>
public sealed class RankingPageTests : PageTest
{
    /// <summary>A ranking with tabs for all players and for both sides.</summary>
    static RANKING_BOARD_DATA BoardWithSides(int index = 0) =>
        Data.dataRankBoard.dic.Values.Where(static it => UILobbyRankingBoard.SidesOf(it).Length == 3).ElementAt(index);

    static RANKING_BOARD_DATA BoardOfLeague =>
        Data.dataRankBoard.dic.Values.First(static it => UILobbyRankingBoard.TypeOf(it) == BoardType.Challenge);

    // The tabs of such a ranking
    const int AllPlayers = 0;
    const int DarkSide = 2;

    /// <summary>Answers with a ranking of a single player.</summary>
    void AnswerWith(string player) =>
        Answer(
            new S2C_Ranking
            {
                RankingList =
                [
                    new()
                    {
                        UserID = player,
                        Name = player,
                        Ranking = 1,
                        Score = 5,
                    },
                ],
            }
        );

    /// <summary>
    /// Rankings are kept for each side: going back to the first tab shows ann again without a third
    /// message, although dora came last. After six minutes the dark side's ranking is too old and
    /// is asked for anew.
    /// </summary>
    [Fact]
    public void A_ranking_is_asked_for_once_in_a_while_for_each_side()
    {
        var now = Hub.GetCurrentTime();
        // The lambda reads the variable and not a copy of its value, so assigning to it later
        // moves the clock of the game.
        Hub.Clock = () => now;
        var page = Page<UILobbyRankingBoard>("social/board");
        page.Show(BoardWithSides(), SideType.All);
        AnswerWith("ann");
        page.btnAllTabs.Change.Emit(DarkSide);
        Assert.Equal(SideType.DarkSide, Sent<C2S_Ranking>().Side);
        AnswerWith("dora");
        page.btnAllTabs.Change.Emit(AllPlayers);
        Step();
        Assert.Equal(2, Server.Got.Count);
        Assert.Equal("ann", Rows<UIRankingItemData>(page.grid).Single().pData.Name);
        // Rankings are kept for five minutes.
        now = now.AddMinutes(6);
        page.btnAllTabs.Change.Emit(DarkSide);
        Step();
        Assert.Equal(3, Server.Got.Count);
    }

    /// <summary>
    /// Two visits right after each other give two messages, so this board doesn't use a kept
    /// ranking. The empty answer makes the page show objNone.
    /// </summary>
    [Fact]
    public void The_ranking_of_the_league_is_asked_for_each_time()
    {
        var page = Page<UILobbyRankingBoard>("social/board");
        for (int visit = 1; visit <= 2; visit++)
        {
            page.Show(BoardOfLeague, SideType.DarkSide);
            var sent = Sent<C2S_ChallengeRanking>();
            Assert.Equal(ChallengeRankingType.Best, sent.Type);
            Assert.Equal(SideType.DarkSide, sent.Side);
            Assert.Equal(BoardOfLeague.Id, sent.ID);
            Answer(new S2C_ChallengeRanking());
            Assert.Equal(visit, Server.Got.Count);
            Assert.True(page.objNone.IsActive);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ranking_that_does_not_come_closes_its_page(bool isOfLeague)
    {
        var page = Join<UILobbyRankingBoard>("social/board");
        page.Show(isOfLeague ? BoardOfLeague : BoardWithSides(), SideType.LightSide);
        Step();
        Assert.True(page.IsOpen);
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.False(page.IsOpen);
    }

    /// <summary>Lets the answer to a ranking get lost while the player has left it for another one, or opened it again.</summary>
    /// <param name="isRenewal">Whether the ranking was known, and its rows are being renewed.</param>
    UILobbyRankingBoard LoseRanking(RANKING_BOARD_DATA next, bool isRenewal)
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        var page = Join<UILobbyRankingBoard>("social/board");
        page.Show(BoardWithSides(), SideType.All);
        if (isRenewal)
        {
            AnswerWith("bea");
            // An open ranking is renewed every five minutes.
            now = now.AddMinutes(5);
            // 6001 steps of 0.05 seconds make 300.05, just past the five minutes. The clock has to
            // be moved separately, since steps leave the local variable as it is.
            Step(5 * 60 * 20 + 1, seconds: 0.05f);
        }
        // The page is left and shown again before the refusal comes, so the refusal meets a page
        // that is open for the next board.
        page.Hide();
        page.Show(next, SideType.All);
        Step();
        Server.Refuse("SE_DBError");
        Step(2);
        return page;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_ranking_that_is_lost_does_not_close_another_one(bool isRenewal) =>
        Assert.True(LoseRanking(BoardWithSides(1), isRenewal).IsOpen);

    /// <summary>
    /// Here the same board is shown again, so the lost ranking belongs to the board on show, and
    /// the page closes although its rows were known before.
    /// </summary>
    [Fact]
    public void A_ranking_that_is_lost_closes_its_page_even_if_that_was_opened_again() =>
        Assert.False(LoseRanking(BoardWithSides(), isRenewal: true).IsOpen);

    /// <summary>
    /// The row is given a name that differs from the player's present one, so a test can tell which
    /// of the two is shown.
    /// </summary>
    UILobbyRankingItem ShowLine(string player, BoardType board = BoardType.MaxAP)
    {
        var row = Make<UILobbyRankingItem>("social/ranked");
        row.UpdateData(
            new UIRankingItemData(
                new P_RankingData
                {
                    UserID = player,
                    Name = "Old name",
                    Score = 5,
                },
                board
            )
        );
        return row;
    }

    [Theory]
    [InlineData("me", "Ada", true)]
    [InlineData("cleo", "Old name", false)]
    public void The_players_own_line_is_marked_and_bears_the_present_name(string player, string name, bool isMarked)
    {
        var row = ShowLine(player);
        Assert.Equal(name, row.txtNickName.Value);
        Assert.Equal(isMarked, row.objMyRanking.IsActive);
    }

    [Theory]
    [InlineData("cleo", BoardType.MaxAP, true)]
    [InlineData("me", BoardType.MaxAP, false)]
    [InlineData("me", BoardType.Max, true)] // the best players of a season or of a planet
    public void Details_are_offered_for_other_players_and_for_the_players_own_squads(
        string player,
        BoardType board,
        bool hasDetails
    ) => Assert.Equal(hasDetails, ShowLine(player, board).btnMore.Node.IsActive);
}
