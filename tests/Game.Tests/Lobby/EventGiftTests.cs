using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The gifts for the points of an event.</summary>
public sealed class EventGiftTests : PopupTest
{
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void The_end_of_a_round_or_event_is_told_after_the_gifts_have_been_seen(bool hasGifts, bool isOver)
    {
        ShowBoard(5000);
        var lobby = LobbyManager.ins;
        Assert.False(lobby.popup.IsOpen);
        if (hasGifts)
            lobby.uiRewardPopup.SetItems([new() { Type = RewardType.Cash, Stack = 5 }]);
        if (isOver)
            Data.EndEventStage();
        else
            Take(400);
        Step(2);
        Assert.Equal(!hasGifts, lobby.popup.IsOpen);
        lobby.uiRewardPopup.Hide();
        Assert.True(lobby.popup.IsOpen);
    }

    UILobbyEventStageReward ShowBoard(int points)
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
        Take(points);
        var board = Page<UILobbyEventStageReward>("events/gifts");
        board.Show();
        return board;
    }

    /// <summary>Tells the player's points in the last round.</summary>
    static void Take(int points)
    {
        var group = Data.dataEventStageGroup.dic.Values.First();
        int round = group.RewardGroupIds[^1];
        Data.dicEventStageGroupData["a"] = new()
        {
            EventID = "a",
            EventStageGroupID = $"{group.GroupId}",
            RewardGroup = round,
            EventPoint = points,
        };
        NetworkManager.Screens.Publish(ScreenEvent.EventStages);
    }
}
