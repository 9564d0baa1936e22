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
        var group = Data.dataEventStageGroup.dic.Values.First();
        var now = Hub.GetCurrentTime();
        Hub.dataEventStageRe = new()
        {
            EventID = "a",
            BeginDate = now.AddDays(-1),
            EndDate = now.AddDays(1),
        };
        Take(5000);
        var board = Make<UILobbyEventStageReward>("events/gifts");
        // As a part of another screen, the board leaves the lobby alone.
        board.Node.SetParent(new Node("frame", Canvas.Node).Add<NotedScreen>().Node);
        board.Init();
        board.Show();
        Assert.False(lobby.popup.IsOpen);
        if (hasGifts)
            lobby.uiRewardPopup.SetItems([new() { Type = RewardType.Cash, Stack = 5 }]);
        Take(400);
        Step(2);
        Assert.Equal(!hasGifts, lobby.popup.IsOpen);
        lobby.uiRewardPopup.Hide();
        Assert.True(lobby.popup.IsOpen);

        void Take(int points)
        {
            Data.dicEventStageGroupData["a"] = new()
            {
                EventID = "a",
                EventStageGroupID = $"{group.GroupId}",
                RewardGroup = group.RewardGroupIds[^1],
                EventPoint = points,
            };
            NetworkManager.Screens.Tell(ScreenCall.EventStages);
        }
    }
}
