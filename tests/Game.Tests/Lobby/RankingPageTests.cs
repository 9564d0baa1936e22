using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The boards of the rankings.</summary>
public sealed class RankingPageTests : PageTest
{
    [Fact]
    public void A_ranking_is_asked_for_once_in_a_while_for_each_side()
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        var page = Page<UILobbyRankingBoard>("social/board");
        var board = Data.dataRankBoard.dic.Values.First(static it => UILobbyRankingBoard.SidesOf(it).Length == 3);
        page.Show(board, SideType.All);
        Take("all");
        page.btnAllTabs.Change.Emit(2);
        Assert.Equal(SideType.DarkSide, Sent<C2S_Ranking>().Side);
        Take("dark");
        page.btnAllTabs.Change.Emit(0);
        Step();
        Assert.Equal(2, Server.Got.Count);
        Assert.Equal("all", Named());
        now = now.AddMinutes(6);
        page.btnAllTabs.Change.Emit(2);
        Step();
        Assert.Equal(3, Server.Got.Count);

        void Take(string who) =>
            Answer(
                new S2C_Ranking
                {
                    RankingList =
                    [
                        new()
                        {
                            UserID = who,
                            Name = who,
                            Ranking = 1,
                            Score = 5,
                        },
                    ],
                }
            );
        string Named() => string.Join(' ', Rows<UIRankingItemData>(page.grid).Select(static it => it.pData.Name));
    }

    [Fact]
    public void The_ranking_of_the_league_is_asked_for_each_time()
    {
        var page = Page<UILobbyRankingBoard>("social/board");
        var board = Data.dataRankBoard.dic.Values.First(static it =>
            UILobbyRankingBoard.TypeOf(it) == BoardType.Challenge
        );
        for (int i = 1; i < 3; i++)
        {
            page.Show(board, SideType.DarkSide);
            var sent = Sent<C2S_ChallengeRanking>();
            Assert.Equal(ChallengeRankingType.Best, sent.Type);
            Assert.Equal(SideType.DarkSide, sent.Side);
            Assert.Equal(board.Id, sent.ID);
            Answer(new S2C_ChallengeRanking());
            Assert.Equal(i, Server.Got.Count);
            Assert.True(page.objNone.IsActive);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ranking_that_does_not_come_closes_its_page(bool isOfLeague)
    {
        var page = Join<UILobbyRankingBoard>("social/board");
        page.Show(
            Data.dataRankBoard.dic.Values.First(it =>
                UILobbyRankingBoard.TypeOf(it) == BoardType.Challenge == isOfLeague
            ),
            SideType.LightSide
        );
        Step();
        Assert.True(page.IsOpen);
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.False(page.IsOpen);
    }

    [Theory]
    // The first ranking hasn't come yet, or its rows are being renewed. Meanwhile the player opens it again, or another one.
    [InlineData(false, 1, true)]
    [InlineData(true, 1, true)]
    [InlineData(true, 0, false)]
    public void A_ranking_that_is_lost_closes_its_own_page_and_no_other(bool isRenewed, int next, bool isOpen)
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        var page = Join<UILobbyRankingBoard>("social/board");
        var boards = Data.dataRankBoard.dic.Values.Where(static it => UILobbyRankingBoard.SidesOf(it).Length == 3);
        page.Show(boards.First(), SideType.All);
        if (isRenewed)
        {
            Answer(new S2C_Ranking { RankingList = [new() { UserID = "bea", Score = 5 }] });
            now = now.AddMinutes(5);
            Step(5 * 60 * 20 + 1, seconds: 0.05f);
        }
        page.Hide();
        page.Show(boards.ElementAt(next), SideType.All);
        Step();
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(isOpen, page.IsOpen);
    }

    [Theory]
    [InlineData("me", BoardType.MaxAP, "Ada", false)]
    [InlineData("me", BoardType.Max, "Ada", true)]
    [InlineData("cleo", BoardType.MaxAP, "Old name", true)]
    public void The_players_own_line_in_a_ranking_bears_the_present_name(
        string who,
        BoardType board,
        string name,
        bool hasDetails
    )
    {
        var row = Make<UILobbyRankingItem>("social/ranked");
        row.UpdateData(
            new UIRankingItemData(
                new P_RankingData
                {
                    UserID = who,
                    Name = "Old name",
                    Score = 5,
                },
                board
            )
        );
        Assert.Equal(name, row.txtNickName.Value);
        Assert.Equal(hasDetails, row.btnMore.Node.IsActive);
        Assert.Equal(who == "me", row.objMyRanking.IsActive);
    }
}
