/*
 * Opens three kinds of popup in different orders and checks how they are stacked, what the back
 * key closes and when the lobby is told to rest. The constructor makes the popups and listens to
 * the static Opened event, whose values are gathered in a list. Ask and ShowItems open the two
 * ordinary popups, while the message box has rules of its own: it lies in front and outlasts a
 * change of screen.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The order of open popups: which one lies in front, and which one the back key closes.</summary>
public sealed class PopupBaseTests : PopupTest
{
    readonly UIPopupItemList items;
    readonly UIRefreshPopup question;
    readonly UIPopup message;

    // The lobby is told true when popups begin to lie over it, false when the last one has gone.
    readonly List<bool> rests = [];

    public PopupBaseTests()
    {
        UIPopupBase.Opened += rests.Add;
        items = Make<UIPopupItemList>("popup/item-list");
        question = Make<UIRefreshPopup>("popup/refresh");
        message = Make<UIPopup>("popup/message");
    }

    public override void Dispose()
    {
        // The event is static, so it would hold on to this test after its end. The second
        // rests.Add is a new delegate but equal to the first, having the same list and method, so
        // it is found and removed.
        UIPopupBase.Opened -= rests.Add;
        base.Dispose();
    }

    void Ask(Action? paid = null) => question.Show("New goods?", "{0} left", 2, RewardType.Money, 10, paid);

    void ShowItems(Action? closed = null) =>
        items.Show([new P_RewardData { Type = RewardType.Cash, Stack = 5 }], "In this case", "", closed);

    [Fact]
    public void The_back_key_closes_messages_first_and_then_the_last_popup()
    {
        // The message opens first but closes first. The other two follow from last to first, and
        // the fourth press finds nothing to close and returns false.
        message.Show("Stay?", null);
        Ask();
        ShowItems();
        Assert.True(BackKey.Press());
        Assert.False(message.IsOpen);
        Assert.True(items.IsOpen);
        Assert.True(BackKey.Press());
        Assert.False(items.IsOpen);
        Assert.True(question.IsOpen);
        Assert.True(BackKey.Press());
        Assert.False(question.IsOpen);
        Assert.False(BackKey.Press());
    }

    [Fact]
    public void The_back_key_pays_nothing_but_lets_the_game_go_on()
    {
        int paid = 0,
            closed = 0;
        // The items lie in front, so the first press closes them and runs their action. The second
        // closes the question without its payment.
        Ask(() => paid++);
        ShowItems(() => closed++);
        BackKey.Press();
        BackKey.Press();
        Assert.Equal(0, paid);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void The_lobby_rests_until_all_popups_are_closed()
    {
        Ask();
        ShowItems();
        // The second popup adds nothing to the list, nor does closing it. Only the first to open
        // and the last to close are told.
        Assert.Equal([true], rests);
        BackKey.Press();
        Assert.Equal([true], rests);
        BackKey.Press();
        Assert.Equal([true, false], rests);
    }

    [Fact]
    public void A_popup_that_is_destroyed_while_it_is_open_counts_as_closed()
    {
        ShowItems();
        // Nobody calls Hide here. The popup has to leave the list of open ones when its node goes,
        // or the lobby would rest for good.
        World.Destroy(items.Node);
        Step();
        Assert.False(items.IsOpen);
        Assert.Equal([true, false], rests);
        Assert.False(BackKey.Press());
    }

    [Fact]
    public void Another_screen_closes_popups_but_neither_messages_nor_text_fields()
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        Ask();
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.ProfileChange, isFirst: false);
        message.Show("No connection.", null);
        UIPopupBase.HideAll();
        Assert.False(question.IsOpen);
        Assert.True(write.IsOpen);
        Assert.True(message.IsOpen);
    }

    [Fact]
    public void The_popup_that_has_opened_last_lies_in_front_but_behind_a_message()
    {
        Ask();
        message.Show("Saved.", null);
        ShowItems();
        // The items open after the message and still stay behind it.
        Assert.True(question.Node.Order < items.Node.Order);
        Assert.True(items.Node.Order < message.Node.Order);
    }

    [Fact]
    public void A_popup_that_a_new_day_opens_anew_stays_behind_the_one_in_front()
    {
        var offer = Make<UIItemDescPopup>("popup/item-desc");
        items.Show();
        // The new day calls Show again on a popup that is already open. It must keep its place
        // behind the offer, which the back key therefore closes first.
        items.RenewOnNewDay(items.Show);
        offer.Show();
        NetworkManager.Screens.Publish(ScreenEvent.NewDay);
        Assert.True(offer.Node.Order > items.Node.Order);
        BackKey.Press();
        Assert.True(items.IsOpen);
        Assert.False(offer.IsOpen);
    }

    [Fact]
    public void The_back_key_closes_the_popup_that_is_seen_in_front_even_if_it_opened_first()
    {
        // A canvas of a higher order brings the question to the front although it opened before
        // the items. The back key goes by what is seen, not by the order of opening.
        var front = new Node("front").Add<Canvas>();
        front.Order = 10;
        question.Node.SetParent(front.Node, false);
        Ask();
        ShowItems();
        Assert.True(BackKey.Press());
        Assert.False(question.IsOpen);
        Assert.True(items.IsOpen);
        Assert.True(BackKey.Press());
        Assert.False(items.IsOpen);
    }

    /// <summary>
    /// The moment of release decides: at 0.1 + 0.05 = 0.15 seconds the press is lost, at 0.1 + 0.2
    /// = 0.3 it counts, although the finger came down equally early in both.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.05f, 0)] // over before anybody can have read it
    [InlineData(0.1f, 0.2f, 1)]
    [InlineData(0.3f, 0.05f, 1)]
    public void A_press_during_an_opening_counts_once_the_popup_stands(float after, float held, int expected)
    {
        int paid = 0;
        Ask(() => paid++);
        Pass(after);
        Input.Push(new(InputKind.Down, ScreenTest.PixelOf(question.btnOK.Node)));
        Pass(held);
        Input.Push(new(InputKind.Up, ScreenTest.PixelOf(question.btnOK.Node)));
        Pass(0.1f);
        Assert.Equal(expected, paid);
    }
}
