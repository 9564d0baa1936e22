/*
 * Checks that the message about a finished round or a finished event is held back while the reward
 * popup is open. The constructor fills the static event data, so that an event runs from yesterday
 * to tomorrow with 5000 points, and only then opens its gift page. A test next lowers the points
 * or ends the event, and looks at whether lobby.popup has opened.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The gifts for the points of an event, whose page is open while the event changes.</summary>
public sealed class EventGiftTests : PopupTest
{
    const string EventId = "tide";

    readonly LobbyManager lobby;

    public EventGiftTests()
    {
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        lobby = new Node("lobby").Add<LobbyManager>();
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
            EventID = EventId,
            BeginDate = now.AddDays(-1),
            EndDate = now.AddDays(1),
        };
        SetPoints(5000);
        Page<UILobbyEventStageReward>("events/gifts").Show();
    }

    /// <summary>Tells the player's points in the last round. Fewer than before mean that another round has begun.</summary>
    static void SetPoints(int points)
    {
        var group = Data.dataEventStageGroup.dic.Values.First();
        Data.dicEventStageGroupData[EventId] = new()
        {
            EventID = EventId,
            EventStageGroupID = $"{group.GroupId}",
            RewardGroup = group.RewardGroupIds[^1],
            EventPoint = points,
        };
        // The page is already open when a test changes the points, so replacing the entry has to
        // be followed by this announcement.
        NetworkManager.Screens.Publish(ScreenEvent.EventStages);
    }

    void ShowGifts() => lobby.uiRewardPopup.SetItems([new() { Type = RewardType.Cash, Stack = 5 }]);

    void AssertToldAfterGifts()
    {
        // The steps give the message time to come up too early; without them a closed popup would
        // prove nothing.
        Step(2);
        Assert.False(lobby.popup.IsOpen);
        // No step follows, so closing the gifts must itself bring up the message that was held
        // back.
        lobby.uiRewardPopup.Hide();
        Assert.True(lobby.popup.IsOpen);
    }

    [Fact]
    public void The_end_of_a_round_is_told()
    {
        Assert.False(lobby.popup.IsOpen);
        // 400 is less than the 5000 of the constructor, so this counts as a new round.
        SetPoints(400);
        Step(2);
        Assert.True(lobby.popup.IsOpen);
    }

    [Fact]
    public void The_end_of_a_round_is_told_after_the_gifts_have_been_seen()
    {
        ShowGifts();
        SetPoints(400);
        AssertToldAfterGifts();
    }

    [Fact]
    public void The_end_of_the_event_is_told_after_the_gifts_have_been_seen()
    {
        ShowGifts();
        Data.EndEventStage();
        AssertToldAfterGifts();
    }
}
