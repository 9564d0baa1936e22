using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The gifts for the points of an event.</summary>
public sealed class EventGiftTests : PopupTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_last_round_that_is_taken_at_once_is_told_to_begin_anew_once_its_gifts_have_been_seen(bool hasGifts)
    {
        ShowBoard(5000);
        var lobby = LobbyManager.ins;
        Assert.False(lobby.popup.IsOpen);
        if (hasGifts)
            lobby.uiRewardPopup.SetItems([new() { Type = RewardType.Cash, Stack = 5 }]);
        Take(400);
        Step(2);
        Assert.Equal(!hasGifts, lobby.popup.IsOpen);
        lobby.uiRewardPopup.Hide();
        Assert.True(lobby.popup.IsOpen);
    }

    [Fact]
    public void The_light_of_a_line_ends_at_the_last_taken_gift()
    {
        var board = ShowBoard(5000, taken: 6);
        Pass(1);
        var (line, gift) = (board.lines[1], board.itemList[5]);
        Assert.Equal([1, 0], [board.lines[0].Lit, board.lines[2].Lit]);
        Assert.Equal(gift.Node.Position.X, line.Node.ToWorld(new(line.At(line.Lit), 0)).X, 1f);
    }

    UILobbyEventStageReward ShowBoard(int points, int taken = 0)
    {
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiLobby = new Node("menu").Add<UILobby>();
        lobby.uiLobby.Enabled = false;
        lobby.popup = Make<UIPopup>("popup/message");
        lobby.popup.Init();
        lobby.uiRewardPopup = Make<UIRewardPopup>("popup/reward");
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
        var now = Hub.GetCurrentTime();
        Hub.dataEventStageRe = new()
        {
            EventID = "a",
            BeginDate = now.AddDays(-1),
            EndDate = now.AddDays(1),
        };
        Take(points, taken);
        var board = Page<UILobbyEventStageReward>("events/gifts");
        board.Show();
        return board;
    }

    /// <summary>Tells the player's points in the last round, and the number of its gifts that are taken.</summary>
    static void Take(int points, int taken = 0)
    {
        var group = Data.dataEventStageGroup.dic.Values.First();
        int round = group.RewardGroupIds[^1];
        Data.dicEventStageGroupData["a"] = new()
        {
            EventID = "a",
            EventStageGroupID = $"{group.GroupId}",
            RewardGroup = round,
            EventPoint = points,
            RewardedList = [.. EventStageBoard.GiftsOf(round).Take(taken).Select(static it => $"{it.Id}")],
        };
        NetworkManager.Screens.Tell(ScreenCall.EventStages);
    }
}
