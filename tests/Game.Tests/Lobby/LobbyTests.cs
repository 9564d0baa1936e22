/*
 * Exercises the main menu and what surrounds it: hiding after a rest, the back key, the more menu
 * with its shortcuts, the popups that come up by themselves, and the rules that open or close a
 * button. The small lobby comes from the base class, and Seen names the screen that is in front.
 * VisitMenu leaves the menu and returns, which starts the round of news; each closed popup then
 * lets the next one come. NotedNews and NotedTutorial take the place of real popups and tutorials,
 * so the tests can close news by hand and see what is under way.
 */
using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The main menu: when it is hidden, which buttons it has, and what it shows by itself.</summary>
public sealed class LobbyTests : SmallLobbyTest
{
    // Longer than the two seconds without a press after which the menu goes away.
    const int Rest = 3 * 64;

    [Fact]
    public void The_menu_goes_away_only_when_nothing_lies_over_it()
    {
        ExpectMissingHall();
        Step();
        var menu = Lobby.uiLobby.group;
        Lobby.uiLobbyStringChangePopup.Show();
        // The tap starts the count of idle time afresh, so the rest that follows is long enough to
        // hide the menu if the popup did not prevent it.
        Tap(Lobby.Node);
        Step(Rest);
        Assert.True(menu.TakesPresses);
        Lobby.uiLobbyStringChangePopup.Hide();
        Step(Rest);
        Assert.False(menu.TakesPresses);
    }

    [Fact]
    public void A_press_brings_the_menu_back_but_the_back_key_does_not()
    {
        ExpectMissingHall();
        Step();
        Lobby.uiLobbyStringChangePopup.Hide();
        // The menu counts the time from the last press.
        Tap(Lobby.Node);
        Step(Rest);
        var menu = Lobby.uiLobby.group;
        Assert.False(menu.TakesPresses);
        // The key counts as handled, yet the menu stays hidden; a tap is needed to bring it back.
        Assert.True(BackKey.Press());
        Assert.False(menu.TakesPresses);
        Tap(Lobby.Node);
        Assert.True(menu.TakesPresses);
    }

    [Theory]
    [InlineData(30, 40, 0.75f)]
    [InlineData(50, 40, 1)]
    [InlineData(0, 0, 1)] // the last level
    public void The_bar_tells_how_far_the_next_level_is(int exp, int needed, float share)
    {
        Data.lvAccount.dic[Hub.userData.Level] = new() { NeedExp = needed };
        Hub.userData.Exp = exp;
        Lobby.uiLobby.RefreshAccount();
        // The share is Exp divided by NeedExp: 30 of 40 gives 0.75, and 50 of 40 is held at 1. The
        // last level needs 0, which must give a full bar and not a division by zero.
        Assert.Equal(share, Lobby.uiLobby.imgExp.Fill);
    }

    [Fact]
    public void The_lobby_before_takes_neither_the_next_one_nor_the_back_key_along()
    {
        Lobby.uiLobbyStringChangePopup.Hide();
        // The next lobby exists before the old one goes, so for a moment there are two of them.
        var next = Make<LobbyManager>("""<LobbyManager draft="true"/>""");
        World.Destroy(Lobby.Node);
        // The lobby isn't built yet: there is nothing to leave.
        Assert.False(BackKey.Press());
        ExpectMissingHall();
        Step(2);
        // The old lobby's end must not clear the instance that the next one has taken over.
        Assert.Same(next, LobbyManager.ins);
    }

    [Fact]
    public void Without_a_time_for_it_the_menu_never_goes_away()
    {
        ExpectMissingHall();
        // A table with a header and no rows leaves the idle time without a value once Init has
        // read it again.
        Tables["SystemValueData"] = "Id,Code,Value\n";
        Data.dataSystem.Init();
        Lobby.uiLobbyStringChangePopup.Hide();
        Step(Rest);
        Assert.True(Lobby.uiLobby.group.TakesPresses);
    }

    [Fact]
    public void Each_licence_has_its_mark_however_many_there_are()
    {
        var licences = Make<UILicenseDisplay>(
            """<UILicenseDisplay><UILicenseDisplayItem name="item"><Image name="imgEra"/><Node name="objSelect"/></UILicenseDisplayItem></UILicenseDisplay>"""
        );
        // The counts fall on one and the same display, so marks left from a longer list must be
        // hidden again. At 0 even the item from the template has to go.
        foreach (int count in (int[])[3, 2, 0])
        {
            Data.dataLicenseData.list =
            [
                .. Enumerable.Range(1, count).Select(static id => new LICENSE_DATA { Id = id }),
            ];
            licences.SetData();
            Assert.Equal(count, licences.Node.GetAllBelow<UILicenseDisplayItem>().Count(static it => it.IsShown));
        }
    }

    [Fact]
    public void A_screen_that_opens_by_itself_ends_the_show_of_the_ship()
    {
        Lobby.uiLobby.ShowLoopMotion();
        Assert.True(Lobby.shipIntro.obj.IsActive);
        Shop.Show();
        Assert.Equal("shop", Seen);
        // The shop was opened directly and not through a button of the menu, and the ship's show
        // must end all the same.
        Assert.False(Lobby.shipIntro.obj.IsActive);
    }

    [Fact]
    public void The_lobby_can_be_left_while_its_hangar_is_held()
    {
        var menu = Lobby.uiLobby;
        menu.PressBtnBack(true);
        World.Destroy(Lobby.Node);
        // The finger lets go of a lobby that has gone. The test fails if that throws or logs an error.
        menu.PressBtnBack(false);
    }

    [Fact]
    public void A_way_taken_from_the_more_menu_is_not_lost_to_another_press()
    {
        ExpectMissingHall();
        var more = MoreMenu();
        more.Show();
        Step(32);
        more.ClickWay(more.ways[0]);
        // Only two steps after the choice, so the presses that follow come while the more menu is
        // still on its way out.
        Step(2);
        more.ClickSlide(true);
        more.ClickSlide(false);
        more.ClickClose();
        Step(32);
        // Neither the slide nor the close button may cancel the chosen way: the quest screen still
        // opens.
        Assert.Equal("quest", Seen);
        Assert.False(more.IsOpen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_shortcut_taken_over_the_more_menu_leaves_one_screen_open(bool isLeaving)
    {
        ExpectMissingHall();
        // Gives the shortcut somewhere to lead, as the shop here is opened by the test's own
        // action.
        Lobby.Places[RaderCode.ShopMove] = new() { Open = _ => Shop.Show() };
        var more = MoreMenu();
        more.Show();
        Step(32);
        if (isLeaving)
            more.ClickWay(more.ways[0]);
        Data.RaderMove(new(RaderCode.ShopMove, "0", "", WindowsName.None));
        Step(32);
        // A way already chosen wins over a shortcut that comes after it, so the quest screen opens
        // and the shop doesn't. Without such a choice the shortcut is followed.
        Assert.Equal(isLeaving ? "quest" : "shop", Seen);
        Assert.False(more.IsOpen);
        Lobby.uiTop.ClickBack();
        // A single step back reaches the menu, which shows that no second screen was left
        // underneath.
        Assert.Equal("menu", Seen);
    }

    UILobbyEtcMenu MoreMenu()
    {
        var more = Make<UILobbyEtcMenu>(
            """
            <UILobbyEtcMenu CURRENT_POPUP="Lobby_Etc"><Node name="obj">
              <Group name="shade"/><Node name="rectLayout" size="375,600"/><UILobbyButton name="ways" window="Lobby_Quest"/>
            </Node></UILobbyEtcMenu>
            """
        );
        // The menu is made outside the lobby and has to join it before its ways can lead to the
        // lobby's screens.
        Lobby.Join(more);
        Hub.userData.Level = 5;
        return more;
    }

    /// <summary>Leaves the menu for another screen and comes back, which brings up what is new.</summary>
    void VisitMenu()
    {
        Lobby.uiLobby.SetLobbyActive(false);
        Lobby.uiLobby.SetLobbyActive(true);
    }

    /// <summary>
    /// The lobby holds two kinds of noted news, told apart by IsEvent. Left is how many are still
    /// to come up, and Close is null unless one is open.
    /// </summary>
    NotedNews Offer => Lobby.Node.GetAllBelow<NotedNews>().Find(static it => !it.IsEvent)!;

    NotedNews Event => Lobby.Node.GetAllBelow<NotedNews>().Find(static it => it.IsEvent)!;

    [Fact]
    public void The_event_in_which_spending_comes_back_comes_up_once_and_makes_way_for_the_rest()
    {
        var popup = Lobby.Node.GetBelow<UIConsumptionEventPopup>()!;
        Offer.Left = 1;
        var now = Hub.GetCurrentTime();
        // With the Daily option the popup comes up once a day, so the second visit below must not
        // bring it back.
        var running = new P_ResourceEvent { ID = 3, PopOp = PopupOption.Daily };
        running.BeginDate = now.AddDays(-1);
        running.EndDate = now.AddDays(1);
        Data.consumptionEvent.SetData([running]);
        VisitMenu();
        Assert.True(popup.IsOpen);
        Assert.False(Lobby.uiLobby.obj.IsActive);
        // The offer waits its turn while the event's popup is open.
        Assert.Null(Offer.Close);
        popup.Hide();
        Assert.False(popup.IsOpen);
        Assert.True(Lobby.uiLobby.obj.IsActive);
        // Hiding the event's popup passes the turn on: the menu returns and the offer comes up
        // without another visit.
        Assert.NotNull(Offer.Close);
        VisitMenu();
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void The_menu_brings_up_what_is_new_one_after_the_other_and_events_once_a_visit()
    {
        Offer.Left = 2;
        Event.Left = 2;
        Shop.Show();
        Lobby.uiTop.ClickBack();
        Assert.NotNull(Event.Close);
        Assert.Null(Offer.Close);
        Event.Close();
        Assert.NotNull(Offer.Close);
        Offer.Close();
        // Closing the first offer brings up the second, so Close is a new action here. After both,
        // nothing is open.
        Offer.Close();
        Assert.Null(Offer.Close);
        // One of the two events is left for the next visit, while the offers have all come up in
        // this one.
        Assert.Equal(1, Event.Left);
    }

    [Fact]
    public void A_present_comes_before_a_tutorial_and_other_news_wait_for_its_end()
    {
        // IsFirst marks the event as a present, which is what puts it ahead of the tutorial.
        Event.IsFirst = true;
        Event.Left = 1;
        Offer.Left = 1;
        var tutorial = Lobby.Node.Add<NotedTutorial>();
        Lobby.uiLobby.ShowNews();
        Assert.NotNull(Event.Close);
        Assert.False(tutorial.IsUnderWay);
        Event.Close();
        Assert.True(tutorial.IsUnderWay);
        // Closing the present started the tutorial, and the offer must not come up over it.
        Assert.Null(Offer.Close);
    }

    [Fact]
    public void A_present_never_comes_into_a_tutorial()
    {
        Lobby.Node.Add<NotedTutorial>();
        // No present is waiting yet, so this call starts the tutorial. The present set afterwards
        // comes too late for the second call.
        Lobby.uiLobby.ShowNews();
        Event.IsFirst = true;
        Event.Left = 1;
        Lobby.uiLobby.ShowNews();
        Assert.Null(Event.Close);
    }

    /// <summary>
    /// The button's contents open at level 5 exactly: 4 is too low, and 5 itself is enough.
    /// </summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(5, true)]
    public void A_button_is_closed_until_the_player_has_come_far_enough(int level, bool isOpen)
    {
        var button = Make<UILobbyButton>("""<UILobbyButton contents="Quest" window="Lobby_Quest"/>""");
        Hub.userData.Level = level;
        Assert.Equal(isOpen, button.IsOpen);
    }

    [Fact]
    public void A_button_whose_window_has_no_screen_is_closed() =>
        Assert.False(Make<UILobbyButton>("""<UILobbyButton window="Lobby_Scout"/>""").IsOpen);

    [Theory]
    [InlineData("notoption", false)]
    [InlineData("cache", true)]
    public void The_platform_can_take_a_button_away(string on, bool isThere)
    {
        var button = Make<UILobbyButton>(
            """<UILobbyButton window="Lobby_Option" hiddenBy="notoption" IsSign="true"/>"""
        );
        PLAY_DATA.ins.launching_btns = [on];
        // The button compares its hiddenBy word with launching_btns: "notoption" is listed in the
        // first case and takes it away, while "cache" doesn't match and leaves it there.
        button.Refresh();
        Assert.Equal(isThere, button.obj.IsActive);
    }
}
