/*
 * Checks where the player ends up after going on, back or home between the lobby's screens. The
 * base class supplies a small lobby whose screens note what happens to them and can be told to ask
 * a question or to fail; Seen names the one in view. The way back comes from three sources:
 * overlays added to the top bar, the list of windows left behind, and the screen that another
 * belongs to. Whatever goes wrong on the way, the player must end at the menu and not at an empty
 * lobby.
 */
using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The ways from screen to screen, and back to the main menu.</summary>
public sealed class WayBackTests : SmallLobbyTest
{
    /// <summary>Minimises the window for two hours while an operation is open.</summary>
    void SleepForTwoHours(int hoursToNewDay)
    {
        Lobby.Find(WindowsName.Lobby_DailyBattle)!.Show();
        // Counts back from the next change of day. One hour before it, two hours of sleep end in
        // the new day; three hours before it, they end an hour short of it.
        var now = Data.NextDay(Hub.GetCurrentTime()).AddHours(-hoursToNewDay);
        Hub.Clock = () => now;
        App.TellPaused(true);
        // The clock's lambda holds this variable, so the time moves between the two calls, as if
        // the window had slept.
        now = now.AddHours(2);
        App.TellPaused(false);
    }

    [Fact]
    public void Operations_of_the_day_before_close_when_the_window_comes_back()
    {
        SleepForTwoHours(hoursToNewDay: 1);
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void Operations_stay_open_when_the_window_comes_back_on_the_same_day()
    {
        SleepForTwoHours(hoursToNewDay: 3);
        Assert.Equal("daily", Seen);
    }

    [Fact]
    public void Back_leads_through_the_windows_and_ends_at_the_menu()
    {
        Assert.Equal("menu", Seen);
        Shop.Show();
        Assert.Equal("shop", Seen);
        // The owner is set to another screen on purpose: after GoOn, the window that was left
        // comes before the owner.
        Item.Owner = Quest;
        Lobby.uiTop.GoOn(Item.Show);
        Assert.Equal("item", Seen);
        Lobby.uiTop.ClickBack();
        Assert.Equal("shop", Seen);
        // The shop gets back the very value that it gave when it was left, so it can restore its
        // state.
        Assert.Equal(NotedScreen.LeftWith, Shop.RestoredWith);
        Lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
        Assert.Equal(WindowsName.Lobby_Main, Lobby.uiTop.CURRENT_POPUP);
    }

    [Fact]
    public void Back_leads_to_the_screen_that_this_one_belongs_to_and_home_does_not()
    {
        Item.Owner = Shop;
        // Opened directly, with no window noted before it, so back can only go by the owner.
        Item.Show();
        Lobby.uiTop.ClickBack();
        Assert.Equal("shop", Seen);
        Lobby.uiTop.GoOn(Item.Show);
        // The shop is both the owner and the window left behind, and home passes over it in both
        // roles.
        Lobby.uiTop.OnClickHome();
        Assert.Equal("menu", Seen);
    }

    [Theory]
    [InlineData(true, "quest", "shop", "menu")]
    [InlineData(false, "shop", "menu")]
    public void Back_passes_again_through_the_screens_that_the_player_has_gone_through(
        bool belongsToQuests,
        params string[] way
    )
    {
        Shop.Show();
        Lobby.uiTop.GoOn(Quest.Show);
        // Quest closes without a step back, so the shop stays noted while no screen is open.
        Quest.Hide();
        Item.Owner = belongsToQuests ? Quest : null;
        // Arriving puts the owner in front of the noted windows: quest, shop, menu. Without an
        // owner the shop comes next.
        Lobby.uiTop.Arrive(Item.Show);
        foreach (string seen in way)
        {
            Lobby.uiTop.ClickBack();
            Assert.Equal(seen, Seen);
        }
        // Nothing of that way is left.
        Quest.Show();
        Lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void Every_way_out_waits_for_the_answer_to_a_question()
    {
        // RaderMove opens a screen through this table, so the code needs an entry for the last of
        // the ways.
        Lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        Hub.userData.Level = 5;
        (Action Leave, string Seen)[] ways =
        [
            (Lobby.uiTop.ClickBack, "menu"),
            (Lobby.uiTop.OnClickHome, "menu"),
            (() => Lobby.uiTop.GoOn(Item.Show), "item"),
            (() => Data.RaderMove(new(RaderCode.QuestMove, "0", "", WindowsName.Lobby_Shop)), "quest"),
        ];
        foreach (var (leave, seen) in ways)
        {
            Shop.Show();
            Shop.Asks = true;
            leave();
            // The question holds everything up: neither does the shop close nor the next screen
            // open.
            Assert.Equal("shop", Seen);
            Shop.Asks = false;
            // The rest of the way is kept in this action and runs only when the player answers.
            Shop.Answer!();
            Assert.Equal(seen, Seen);
            // Clears the windows noted in this round, so that each way starts afresh.
            Lobby.uiTop.OnClickHome();
        }
    }

    [Fact]
    public void A_way_that_leads_nowhere_ends_at_the_menu()
    {
        Quest.Show();
        // Quest is left before the action runs. As the action opens nothing, the menu has to fill
        // the gap.
        Lobby.uiTop.GoOn(static () => { });
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void A_way_that_fails_ends_at_the_menu()
    {
        Shop.Show();
        // Errors are announced before the call that logs them. The text begins with the kind of
        // way and the screen that was left.
        ExpectErrors("On from Lobby_Shop: System.InvalidOperationException: There is nothing.");
        Lobby.uiTop.GoOn(static () => throw new InvalidOperationException("There is nothing."));
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void Back_closes_overlays_one_by_one_before_it_leaves_a_screen()
    {
        Item.Show();
        // Closing an overlay doesn't leave the screen, so there is no question.
        Item.Asks = true;
        // One step back takes one entry. The entry that it adds while it runs must wait for the
        // next step, so the count is 0 after the first click and 1 after the second.
        int closed = 0;
        // The overlay in front leads to another one.
        Lobby.uiTop.AddBack(() => Lobby.uiTop.AddBack(() => closed++));
        Lobby.uiTop.ClickBack();
        Assert.Equal(0, closed);
        Lobby.uiTop.ClickBack();
        Assert.Equal(1, closed);
        Assert.Equal("item", Seen);
    }

    [Fact]
    public void Back_leaves_the_page_inside_a_screen_first()
    {
        Item.Show();
        Item.HasInner = true;
        Lobby.uiTop.ClickBack();
        Assert.False(Item.HasInner);
        Assert.Equal("item", Seen);
        Lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void Home_leaves_everything_at_once_and_forgets_the_way_back()
    {
        Data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Shop, 1));
        Item.Show();
        Item.HasInner = true;
        Lobby.uiTop.OnClickHome();
        Assert.Equal("menu", Seen);
        // Without this a later step back from another screen could lead to the shop of an earlier
        // way.
        Assert.Empty(Data.m_BeforWindowList);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_screen_that_fails_to_close_does_not_lock_the_lobby(bool isHome)
    {
        Shop.Show();
        Shop.Fails = true;
        ExpectErrors(
            $"{(isHome ? "Home" : "Back")} from Lobby_Shop: System.InvalidOperationException: It can't close."
        );
        if (isHome)
            Lobby.uiTop.OnClickHome();
        else
            Lobby.uiTop.ClickBack();
        // The error is logged and not thrown on, and the menu opens though the shop's own closing
        // broke off.
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void A_screen_that_fails_to_open_leaves_the_menu()
    {
        Shop.Fails = true;
        // Here the caller gets the exception itself, unlike on the ways through the top bar, which
        // log it.
        Assert.Throws<InvalidOperationException>(Shop.Show);
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void A_window_that_has_lost_what_it_was_left_with_leads_to_the_menu()
    {
        // No argument is given, so the shop fails when it reads the first one to restore itself.
        Data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Shop));
        Item.Show();
        ExpectErrors("Back from Lobby_Item: System.IndexOutOfRangeException");
        Lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
        // The broken entry is gone too, or the next step back would fail in the same way.
        Assert.Empty(Data.m_BeforWindowList);
    }

    [Fact]
    public void Windows_without_a_screen_are_passed_over()
    {
        // This small lobby has no screen for the guild, so back drops the entry and goes on to
        // what comes next, the menu.
        Data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Guild, 1));
        Shop.Show();
        Lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void The_way_back_remembers_ten_windows()
    {
        for (int i = 0; i < 12; i++)
            Data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Guild, i));
        // Of the numbers 0 to 11 the two oldest are dropped, which leaves 2 to 11 in the order in
        // which they were added.
        Assert.Equal(Enumerable.Range(2, 10).Cast<object>(), Data.m_BeforWindowList.Select(static it => it.args[0]));
    }

    [Fact]
    public void A_window_is_found_on_the_way_back()
    {
        Data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Guild));
        Data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Chat));
        // The index counts from the oldest window, so the second is 1; a window that isn't there
        // gives -1. The name is that of the latest.
        Assert.Equal(1, Data.GetBeforWindowIndex(WindowsName.Lobby_Chat));
        Assert.Equal(-1, Data.GetBeforWindowIndex(WindowsName.Lobby_Stage));
        Assert.Equal(WindowsName.Lobby_Chat, Data.GetBeforWindowName());
    }

    [Fact]
    public void A_screen_that_ends_by_itself_takes_its_popup_along()
    {
        Shop.Show();
        Lobby.raderPopup.Show();
        Lobby.uiTop.MoveLobbyMain();
        Assert.Equal("menu", Seen);
        Assert.False(Lobby.raderPopup.IsOpen);
    }

    [Fact]
    public void A_panel_of_another_screen_is_no_window_of_its_own()
    {
        var outer = Make<NotedScreen>(
            """
            <NotedScreen CURRENT_POPUP="Lobby_Collection"><Node name="obj">
              <NotedScreen name="part" CURRENT_POPUP="Lobby_CollectionDetail"><Node name="obj"/></NotedScreen>
            </Node></NotedScreen>
            """
        );
        // Single needs exactly one match, so the outer screen is taken out of the search.
        var part = outer.Node.GetAllBelow<NotedScreen>().Single(it => it != outer);
        foreach (var screen in (NotedScreen[])[outer, part])
            Lobby.Join(screen);
        // Joining the lobby isn't enough to be a window: the panel lies inside another screen and
        // is not found by its name.
        Assert.Null(Lobby.Find(WindowsName.Lobby_CollectionDetail));
        outer.Show();
        part.Show();
        Assert.True(part.IsOpen);
        // The open panel doesn't take over as the current window, so the next step back leaves the
        // outer screen and the panel with it.
        Assert.Equal(WindowsName.Lobby_Collection, Lobby.uiTop.CURRENT_POPUP);
        Lobby.uiTop.ClickBack();
        Assert.False(Lobby.IsAnyOpen);
        Assert.Equal("menu", Seen);
    }
}
