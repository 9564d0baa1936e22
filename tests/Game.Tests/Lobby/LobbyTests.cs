using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>A screen that writes down what happens to it.</summary>
public sealed class NotedScreen : UILobbyPopupBase
{
    public readonly List<string> Heard = [];
    public bool HasInner;
    public bool Fails;
    public NotedScreen? Owner;

    /// <summary>Whether the screen asks something before it is left. The answer is then given by <see cref="Answer"/>.</summary>
    public bool Asks;
    public Action? Answer;

    public override bool AskFirst(Action leave)
    {
        Answer = leave;
        return Asks;
    }

    public override MenuSign Sign => Fails ? throw new InvalidOperationException("It does not know.") : base.Sign;

    public override void Restore(BeforWindow from)
    {
        Heard.Add($"again with {from.args[0]}");
        Show();
    }

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, 7));

    public override bool HasStepInside => HasInner;

    public override bool Back(bool isHome)
    {
        if (Fails)
            throw new InvalidOperationException("It can't close.");
        if (!HasInner || isHome)
            return base.Back(isHome);
        HasInner = false;
        return false;
    }

    protected override void HideNext() => Owner?.Show();

    protected override void CreateList()
    {
        if (Fails)
            throw new InvalidOperationException("It has no list.");
    }
}

/// <summary>Something that the menu brings up by itself, as often as there is news.</summary>
public sealed class NotedNews : Component, ILobbyNews
{
    public int Order { get; set; }
    public bool IsEvent { get; set; }
    public int Left;

    /// <summary>Whether the news comes even before a guide.</summary>
    public bool IsFirst;

    /// <summary>Closes the news, as the player does.</summary>
    public Action? Close;

    public bool ShowNext(Action closed)
    {
        Close = Left > 0 ? closed : null;
        return Left-- > 0;
    }

    public bool ShowFirst(Action closed) => IsFirst && ShowNext(closed);
}

/// <summary>A guide that is due and begins when it is asked to.</summary>
public sealed class NotedTutorial : Component, ILobbyTutorials
{
    public bool IsTutorial => true;
    public bool IsPlaying { get; private set; }

    public void StartTutorial(WindowsName window) => IsPlaying = true;
}

/// <summary>The ways between screens of the lobby, with three screens and no hangar.</summary>
public sealed class LobbyTests : ScreenTest
{
    readonly PLAY_DATA data;
    readonly NetworkManager hub;
    readonly LobbyManager lobby;

    public LobbyTests()
    {
        Tables["UnlockContentsData"] =
            "Id,Contents,UnlockCode1,UnlockValue1,RaderCode,RaderValue,Is_Unlock,Is_View,StringId\n"
            + "1,Quest,AccountLv,5,QuestMove,0,1,1,1\n";
        Tables["SystemValueData"] =
            "Id,Code,Value\n1,LobbyWaitingTime,2\n2,MaxCurrency_Credit,5\n3,MaxCurrency_Fuel,4\n";
        Template.AddComponents(typeof(NotedScreen).Assembly);
        data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        data.dataUnlockContents.Init();
        data.dataSystem.Init();
        hub = new Node("NetworkManager").Add<NetworkManager>();
        lobby = Make<LobbyManager>(
            """
            <LobbyManager draft="true">
              <NotedScreen name="shop" CURRENT_POPUP="Lobby_Shop"><Node name="obj"/></NotedScreen>
              <NotedScreen name="quest" CURRENT_POPUP="Lobby_Quest"><Node name="obj"/></NotedScreen>
              <NotedScreen name="item" CURRENT_POPUP="Lobby_Item"><Node name="obj"/></NotedScreen>
              <NotedScreen name="daily" CURRENT_POPUP="Lobby_DailyBattle"><Node name="obj"/></NotedScreen>
              <NotedNews name="offer" Order="2"/>
              <NotedNews name="event" Order="1" IsEvent="true"/>
              <UIConsumptionEventPopup name="spending" draft="true">
                <Node name="obj"/>
                <UIConsumptionEvent name="uiConsumptionEvent" draft="true">
                  <UIConsumptionGauge name="myRewardInfo"><ButtonObject name="btn"><Text name="txt"/></ButtonObject></UIConsumptionGauge>
                  <UIConsumptionGauge name="allRewardInfo"><ButtonObject name="btn"><Text name="txt"/></ButtonObject></UIConsumptionGauge>
                </UIConsumptionEvent>
              </UIConsumptionEventPopup>
              <UILobby name="uiLobby" draft="true"><Node name="obj" with="Group"/></UILobby>
              <UILobbyTop name="uiTop" draft="true"/>
            </LobbyManager>
            """
        );
        foreach (var screen in lobby.Node.GetAllBelow<NotedScreen>())
            lobby.Join(screen);
        lobby.uiLobby.Init();
        lobby.uiLobby.Show();
    }

    NotedScreen Shop => (NotedScreen)lobby.Find(WindowsName.Lobby_Shop)!;
    NotedScreen Quest => (NotedScreen)lobby.Find(WindowsName.Lobby_Quest)!;
    NotedScreen Item => (NotedScreen)lobby.Find(WindowsName.Lobby_Item)!;

    /// <summary>The open screens that the player sees, and "menu" for the main menu.</summary>
    string Seen =>
        string.Join(
            ' ',
            lobby
                .Node.GetAllBelow<NotedScreen>()
                .Where(it => it.IsOpen)
                .Select(it => it.Name)
                .Concat(lobby.uiLobby.obj.IsActive ? ["menu"] : [])
        );

    [Theory]
    [InlineData(3, false)]
    [InlineData(1, true)]
    public void Whoever_comes_back_to_operations_of_another_day_begins_at_the_menu(int hoursToNewDay, bool isMenu)
    {
        lobby.Find(WindowsName.Lobby_DailyBattle)!.Show();
        var then = data.NextDay(hub.GetCurrentTime()).AddHours(-hoursToNewDay);
        (hub.ServerTime, hub.SetTime) = (then, DateTime.UtcNow);
        App.TellPaused(true);
        hub.ServerTime = then.AddHours(2);
        App.TellPaused(false);
        Assert.Equal(isMenu, lobby.uiLobby.obj.IsActive);
    }

    [Fact]
    public void Back_leads_through_the_windows_and_ends_at_the_menu()
    {
        Assert.Equal("menu", Seen);
        Shop.Show();
        Assert.Equal("shop", Seen);
        Item.Owner = Quest;
        lobby.uiTop.GoOn(Item.Show);
        Assert.Equal("item", Seen);
        lobby.uiTop.ClickBack();
        Assert.Equal(("shop", "again with 7"), (Seen, Shop.Heard[^1]));
        lobby.uiTop.ClickBack();
        Assert.Equal(("menu", WindowsName.Lobby_Main), (Seen, lobby.uiTop.CURRENT_POPUP));
    }

    [Fact]
    public void Back_leads_to_the_screen_that_this_one_belongs_to_and_home_does_not()
    {
        Item.Owner = Shop;
        Item.Show();
        lobby.uiTop.ClickBack();
        Assert.Equal("shop", Seen);
        lobby.uiTop.GoOn(Item.Show);
        lobby.uiTop.OnClickHome();
        Assert.Equal("menu", Seen);
    }

    [Theory]
    [InlineData(true, "quest shop menu")]
    [InlineData(false, "shop menu")]
    public void Back_passes_again_through_the_screens_that_the_player_has_gone_through(bool hasOwner, string way)
    {
        Shop.Show();
        lobby.uiTop.GoOn(Quest.Show);
        Quest.Hide();
        Item.Owner = hasOwner ? Quest : null;
        lobby.uiTop.Arrive(Item.Show);
        foreach (string seen in way.Split(' '))
        {
            lobby.uiTop.ClickBack();
            Assert.Equal(seen, Seen);
        }
        // Nothing of that way is left.
        Quest.Show();
        lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void Every_way_out_waits_for_the_answer_to_a_question()
    {
        lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        hub.userData.Level = 5;
        (Action Leave, string Seen)[] ways =
        [
            (lobby.uiTop.ClickBack, "menu"),
            (lobby.uiTop.OnClickHome, "menu"),
            (() => lobby.uiTop.GoOn(Item.Show), "item"),
            (() => data.RaderMove(new(RaderCode.QuestMove, "0", "", WindowsName.Lobby_Shop)), "quest"),
        ];
        foreach (var (leave, seen) in ways)
        {
            Shop.Show();
            Shop.Asks = true;
            leave();
            Assert.Equal("shop", Seen);
            Shop.Asks = false;
            Shop.Answer!();
            Assert.Equal(seen, Seen);
            lobby.uiTop.OnClickHome();
        }
    }

    [Fact]
    public void A_way_that_leads_nowhere_ends_at_the_menu()
    {
        Shop.Show();
        ExpectedErrors = 1;
        lobby.uiTop.GoOn(static () => throw new InvalidOperationException("There is nothing."));
        Assert.Equal("menu", Seen);
        Quest.Show();
        lobby.uiTop.GoOn(static () => { });
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void Overlays_and_inner_pages_go_first_and_home_takes_all_at_once()
    {
        data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Shop, 1));
        Item.Show();
        Item.HasInner = true;
        // Closing an overlay doesn't leave the screen.
        Item.Asks = true;
        int closed = 0;
        // The overlay in front leads to another one.
        lobby.uiTop.AddBack(() => lobby.uiTop.AddBack(() => closed++));
        lobby.uiTop.ClickBack();
        Assert.Equal(0, closed);
        lobby.uiTop.ClickBack();
        Assert.Equal((1, true, "item"), (closed, Item.HasInner, Seen));
        Item.Asks = false;
        lobby.uiTop.ClickBack();
        Assert.Equal((false, "item"), (Item.HasInner, Seen));
        lobby.uiTop.OnClickHome();
        Assert.Equal("menu", Seen);
        Assert.Empty(data.m_BeforWindowList);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_screen_that_fails_to_close_does_not_lock_the_lobby(bool isHome)
    {
        Shop.Show();
        Shop.Fails = true;
        ExpectedErrors = 1;
        if (isHome)
            lobby.uiTop.OnClickHome();
        else
            lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void A_screen_that_fails_to_open_leaves_the_menu()
    {
        Shop.Fails = true;
        Assert.Throws<InvalidOperationException>(Shop.Show);
        Assert.Equal("menu", Seen);
    }

    [Fact]
    public void The_menu_goes_away_only_when_nothing_lies_over_it()
    {
        // The hangar is missing.
        ExpectedErrors = 2;
        Step();
        var menu = lobby.uiLobby.group;
        lobby.uiLobbyStringChangePopup.Show();
        Tap(lobby.Node);
        Step(3 * 64);
        Assert.True(menu.TakesPresses);
        lobby.uiLobbyStringChangePopup.Hide();
        Step(3 * 64);
        Assert.False(menu.TakesPresses);
        Assert.True(BackKey.Press());
        Assert.False(menu.TakesPresses);
        Tap(lobby.Node);
        Assert.True(menu.TakesPresses);
    }

    [Theory]
    [InlineData(30000, "30,000")]
    [InlineData(316400, "316.4K")]
    [InlineData(5_000_000_000, "5000.00M")]
    public void Money_is_shortened_once_it_has_no_room(long money, string shown)
    {
        hub.userData.Money = money;
        OpenTop();
        Assert.Equal(shown, lobby.uiTop.txtMoney.Value);
    }

    [Theory]
    [InlineData(1, 0.05f)]
    [InlineData(10, 0.5f)]
    [InlineData(100, 1)]
    public void Money_counts_up_with_what_has_come_in(int gain, float seconds)
    {
        OpenTop();
        var top = lobby.uiTop;
        Assert.Equal(seconds, top.GetAllShowGoods(RewardType.Money, gain), 3);
        Assert.Equal(("0", $"+{gain}", true), (top.txtMoney.Value, top.txtMoneyGain.Value, top.txtMoneyGain.IsShown));
        hub.userData.Money = gain;
        top.RefreshTop(false);
        Step((int)((seconds + 0.3f) * 64));
        Assert.Equal(($"{gain}", false), (top.txtMoney.Value, top.txtMoneyGain.IsShown));
    }

    [Fact]
    public void Crystals_are_there_at_once_and_go_again_if_the_account_has_none()
    {
        OpenTop();
        var top = lobby.uiTop;
        top.GetAllShowGoods(RewardType.Cash, 5);
        top.GetAllShowGoods(RewardType.Cash, 7);
        Assert.Equal(("12", "+7"), (top.txtCash.Value, top.txtCashGain.Value));
        Step(64);
        Assert.Equal(("0", false), (top.txtCash.Value, top.txtCashGain.IsShown));
    }

    [Fact]
    public void What_is_shown_row_after_row_never_comes_to_more_than_the_account_has()
    {
        OpenTop();
        hub.userData.Cash = 12;
        lobby.uiTop.GetAllShowGoods(RewardType.Cash, 5);
        Step(64);
        lobby.uiTop.GetAllShowGoods(RewardType.Cash, 7);
        Assert.Equal("12", lobby.uiTop.txtCash.Value);
    }

    /// <summary>Opens the bar at the top, and waits until its figures have come to rest.</summary>
    void OpenTop()
    {
        // The hangar is missing.
        ExpectedErrors = 2;
        lobby.uiTop.Init();
        Step(2 * 64);
    }

    [Fact]
    public void Fuel_and_its_limit_are_shortened_each_by_itself()
    {
        data.lvAccount.dic[hub.userData.Level] = new() { PlayToken_Max = 1200 };
        hub.CurrentPlayToken = 12345;
        OpenTop();
        Assert.Equal(("12.3K", "/1,200"), (lobby.uiTop.txtToken.Value, lobby.uiTop.txtTokenMax.Value));
    }

    [Theory]
    [InlineData(30, 40, 0.75f)]
    [InlineData(50, 40, 1)]
    [InlineData(0, 0, 1)] // the last level
    public void The_bar_tells_how_far_the_next_level_is(int exp, int needed, float share)
    {
        data.lvAccount.dic[hub.userData.Level] = new() { NeedExp = needed };
        hub.userData.Exp = exp;
        lobby.uiLobby.RefreshAccount();
        Assert.Equal(share, lobby.uiLobby.imgExp.Fill);
    }

    [Fact]
    public void The_lobby_before_takes_neither_the_next_one_nor_the_back_key_along()
    {
        lobby.uiLobbyStringChangePopup.Hide();
        var next = Make<LobbyManager>("""<LobbyManager draft="true"/>""");
        World.Destroy(lobby.Node);
        // The lobby isn't built yet: there is nothing to leave.
        Assert.False(BackKey.Press());
        // The hangar is missing.
        ExpectedErrors = 2;
        Step(2);
        Assert.Same(next, LobbyManager.ins);
    }

    [Fact]
    public void A_window_that_has_lost_what_it_was_left_with_leads_to_the_menu()
    {
        data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Shop));
        Item.Show();
        ExpectedErrors = 1;
        lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
        Assert.Empty(data.m_BeforWindowList);
    }

    [Fact]
    public void Without_a_time_for_it_the_menu_never_goes_away()
    {
        // The hangar is missing.
        ExpectedErrors = 2;
        Tables["SystemValueData"] = "Id,Code,Value\n";
        data.dataSystem.Init();
        lobby.uiLobbyStringChangePopup.Hide();
        Step(3 * 64);
        Assert.True(lobby.uiLobby.group.TakesPresses);
    }

    [Fact]
    public void Each_licence_has_its_mark_however_many_there_are()
    {
        var licences = Make<UILicenseDisplay>(
            """<UILicenseDisplay><UILicenseDisplayItem name="item"><Image name="imgEra"/><Node name="objSelect"/></UILicenseDisplayItem></UILicenseDisplay>"""
        );
        foreach (int count in (int[])[3, 2, 0])
        {
            data.dataLicenseData.list =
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
        lobby.uiLobby.ShowLoopMotion();
        Assert.True(lobby.shipIntro.obj.IsActive);
        Shop.Show();
        Assert.Equal(("shop", false), (Seen, lobby.shipIntro.obj.IsActive));
    }

    [Fact]
    public void The_lobby_can_be_left_while_its_hangar_is_held()
    {
        var menu = lobby.uiLobby;
        menu.PressBtnBack(true);
        World.Destroy(lobby.Node);
        menu.PressBtnBack(false);
    }

    [Fact]
    public void Windows_without_a_screen_are_passed_over_and_old_ones_forgotten()
    {
        for (int i = 0; i < 12; i++)
            data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Guild, i));
        Assert.Equal((10, 2), (data.m_BeforWindowList.Count, data.m_BeforWindowList[0].args[0]));
        data.AddBeforeWindowMove(new BeforWindow(WindowsName.Lobby_Chat));
        Assert.Equal(
            (9, -1, WindowsName.Lobby_Chat),
            (
                data.GetBeforWindowIndex(WindowsName.Lobby_Chat),
                data.GetBeforWindowIndex(WindowsName.Lobby_Stage),
                data.GetBeforWindowName()
            )
        );
        Shop.Show();
        lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
    }

    [Theory]
    [InlineData(RaderCode.ScoutMove, 9, false)] // has no screen yet
    [InlineData(RaderCode.QuestMove, 4, false)] // opens at level 5
    [InlineData(RaderCode.QuestMove, 5, true)]
    public void A_shortcut_closes_nothing_unless_it_can_arrive(RaderCode code, int level, bool arrives)
    {
        hub.userData.Level = level;
        lobby.Places[RaderCode.QuestMove] = new()
        {
            Open = _ =>
            {
                Quest.Show();
                lobby.uiSideChange.SetSide(SideType.DarkSide);
            },
        };
        Item.Show();
        lobby.uiSideChange.SetSide(SideType.LightSide);
        bool went = data.RaderMove(new(code, "0", "", WindowsName.Lobby_Item));
        Assert.Equal((arrives, arrives ? "quest" : "item"), (went, Seen));
        if (!arrives)
            return;
        lobby.uiTop.ClickBack();
        Assert.Equal(("item", SideType.LightSide), (Seen, lobby.uiSideChange.CURRENT_SIDE));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)] // its kind has no screen yet
    [InlineData(3, false)] // no such event
    public void A_shortcut_to_an_event_leads_to_the_screen_of_its_kind(int id, bool arrives)
    {
        data.dataEvent.dic[1] = new() { Id = 1, type = EVENT_DATA_LIST.EVENT_TYPE.PickUPType };
        data.dataEvent.dic[2] = new() { Id = 2, type = EVENT_DATA_LIST.EVENT_TYPE.ConsumeType };
        lobby.EventPlaces[EVENT_DATA_LIST.EVENT_TYPE.PickUPType] = new() { Open = _ => Shop.Show() };
        Item.Show();
        Assert.Equal(arrives, data.RaderMove(new(RaderCode.EventMove, $"{id}", "", WindowsName.Lobby_Item)));
        Assert.Equal(arrives ? "shop" : "item", Seen);
    }

    [Theory]
    [InlineData(4, "menu")]
    [InlineData(5, "quest")]
    public void A_shortcut_taken_at_the_end_of_a_battle_opens_with_the_lobby(int level, string seen)
    {
        hub.userData.Level = level;
        lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        data.RaderMovePrm = new(RaderCode.QuestMove, "0", "", WindowsName.None);
        lobby.uiLobby.Show();
        Assert.Equal((seen, null), (Seen, data.RaderMovePrm));
        lobby.uiTop.ClickBack();
        Assert.Equal("menu", Seen);
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(5, true)]
    public void A_place_in_a_list_leads_there_when_it_is_open(int level, bool arrives)
    {
        // The hangar is missing.
        ExpectedErrors = 2;
        Step();
        hub.userData.Level = level;
        lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        data.strRaderType.strdic["QuestMove"] = new() { Value = "Quests" };
        data.dataRader.m_Dic[201] = new RADER_DATA
        {
            RaderType = RADER_DATA.ShowsPlaces,
            RaderCode = [RaderCode.QuestMove],
            RaderValue = ["0"],
        };
        var popup = Make<UIRaderPopup>(
            """
            <UIRaderPopup><Node name="obj" active="false"><Node name="sheet" size="600,600">
              <Text name="m_TxtTitle"/>
              <ScrollView size="560,400"><UIReuseGrid name="m_RaderGrid" anchor="topFill" height="100">
                <UIRaderListItem name="cell" size="560,72"><ButtonObject name="m_BgBtn ground" with="Image" click="OnClick" anchor="fill">
                  <Text name="txt"/><Node name="m_BtnMove"/><Node name="m_Lock"/>
                </ButtonObject></UIRaderListItem>
              </UIReuseGrid></ScrollView>
            </Node></Node></UIRaderPopup>
            """
        );
        popup.Show(201, "Where logs come from");
        Tap(popup.m_RaderGrid.CellListData[0].Node);
        Assert.Equal((!arrives, arrives ? "quest" : "menu"), (popup.IsOpen, Seen));
        Shop.Show();
        popup.Show(201, "Where logs come from");
        popup.OnClickRader((UIRaderListData)popup.m_RaderGrid.GetCellData(0));
        Assert.Equal(arrives ? "quest" : "shop", Seen);
        lobby.uiTop.ClickBack();
        Assert.Equal(arrives ? "shop" : "menu", Seen);
    }

    [Fact]
    public void A_way_taken_from_the_more_menu_is_not_lost_to_another_press()
    {
        // The hangar is missing.
        ExpectedErrors = 2;
        var more = MoreMenu();
        more.Show();
        Step(32);
        more.ClickWay(more.ways[0]);
        Step(2);
        more.ClickSlide(true);
        more.ClickSlide(false);
        more.ClickClose();
        Step(32);
        Assert.Equal(("quest", false), (Seen, more.IsOpen));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_shortcut_taken_over_the_more_menu_leaves_one_screen_open(bool isLeaving)
    {
        // The hangar is missing.
        ExpectedErrors = 2;
        lobby.Places[RaderCode.ShopMove] = new() { Open = _ => Shop.Show() };
        var more = MoreMenu();
        more.Show();
        Step(32);
        if (isLeaving)
            more.ClickWay(more.ways[0]);
        data.RaderMove(new(RaderCode.ShopMove, "0", "", WindowsName.None));
        Step(32);
        Assert.Equal((isLeaving ? "quest" : "shop", false), (Seen, more.IsOpen));
        lobby.uiTop.ClickBack();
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
        lobby.Join(more);
        hub.userData.Level = 5;
        return more;
    }

    [Fact]
    public void The_event_in_which_spending_comes_back_comes_up_once_and_makes_way_for_the_rest()
    {
        var (popup, offer) = (lobby.Node.GetBelow<UIConsumptionEventPopup>()!, lobby.Node.GetBelow<NotedNews>()!);
        offer.Left = 1;
        var now = hub.GetCurrentTime();
        var running = new P_ResourceEvent { ID = 3, PopOp = PopupOption.Daily };
        (running.BeginDate, running.EndDate) = (now.AddDays(-1), now.AddDays(1));
        data.consumptionEvent.SetData([running]);
        lobby.uiLobby.SetLobbyActive(false);
        lobby.uiLobby.SetLobbyActive(true);
        Assert.Equal((true, false, null), (popup.IsOpen, lobby.uiLobby.obj.IsActive, offer.Close));
        popup.Hide();
        Assert.Equal((false, true), (popup.IsOpen, lobby.uiLobby.obj.IsActive));
        Assert.NotNull(offer.Close);
        lobby.uiLobby.SetLobbyActive(false);
        lobby.uiLobby.SetLobbyActive(true);
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void The_menu_brings_up_what_is_new_one_after_the_other_and_events_once_a_visit()
    {
        var (offer, running) = (News("offer"), News("event"));
        (offer.Left, running.Left) = (2, 2);
        Shop.Show();
        lobby.uiTop.ClickBack();
        Assert.True((offer.Close, running.Close) is (null, not null));
        running.Close!();
        Assert.NotNull(offer.Close);
        offer.Close!();
        offer.Close!();
        Assert.Equal((null, 1), (offer.Close, running.Left));

        NotedNews News(string name) => lobby.Node.GetAllBelow<NotedNews>().Find(it => it.Name == name)!;
    }

    [Fact]
    public void A_present_comes_before_a_tutorial_and_never_into_one()
    {
        var (first, other) = (lobby.Node.GetAllBelow<NotedNews>()[1], lobby.Node.GetAllBelow<NotedNews>()[0]);
        (first.IsFirst, first.Left, other.Left) = (true, 1, 1);
        var tutorial = lobby.Node.Add<NotedTutorial>();
        lobby.uiLobby.ShowNews();
        Assert.Equal((true, false), (first.Close is not null, tutorial.IsPlaying));
        first.Close!();
        Assert.Equal((null, true), (other.Close, tutorial.IsPlaying));
        first.Left = 1;
        lobby.uiLobby.ShowNews();
        Assert.Equal(1, first.Left);
    }

    [Fact]
    public void A_shortcut_from_a_popup_closes_it_and_back_opens_both_again()
    {
        var popup = lobby.raderPopup;
        lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        hub.userData.Level = 5;
        Shop.Show();
        popup.Show();
        data.RaderMove(new(RaderCode.QuestMove, "0", "", WindowsName.Lobby_Shop, Over: popup.Show));
        Assert.Equal(("quest", false), (Seen, popup.IsOpen));
        lobby.uiTop.ClickBack();
        Assert.Equal(("shop", true), (Seen, popup.IsOpen));
    }

    [Fact]
    public void A_screen_that_ends_by_itself_takes_its_popup_along()
    {
        Shop.Show();
        lobby.raderPopup.Show();
        lobby.uiTop.MoveLobbyMain();
        Assert.Equal(("menu", false), (Seen, lobby.raderPopup.IsOpen));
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
        var part = outer.Node.GetAllBelow<NotedScreen>().Single(it => it != outer);
        foreach (var screen in (NotedScreen[])[outer, part])
            lobby.Join(screen);
        Assert.Null(lobby.Find(WindowsName.Lobby_CollectionDetail));
        outer.Show();
        part.Show();
        Assert.Equal((true, WindowsName.Lobby_Collection), (part.IsOpen, lobby.uiTop.CURRENT_POPUP));
        lobby.uiTop.ClickBack();
        Assert.Equal((false, "menu"), (lobby.IsAnyOpen, Seen));
    }

    [Fact]
    public void Whoever_closes_his_window_himself_for_a_jump_uses_up_no_step()
    {
        lobby.Places[RaderCode.QuestMove] = new() { Open = _ => Quest.Show() };
        hub.userData.Level = 5;
        Shop.Owner = Item;
        Shop.Show();
        int overlays = 0;
        lobby.uiTop.AddBack(() => overlays++);
        data.RaderMove(
            new(RaderCode.QuestMove, "0", "", WindowsName.Lobby_Shop),
            (_, _) =>
            {
                Shop.BackAddBeforeWindow();
                Shop.Hide();
            }
        );
        Assert.Equal("quest", Seen);
        lobby.uiTop.ClickBack();
        Assert.Equal(("shop", 0), (Seen, overlays));
    }

    [Theory]
    [InlineData("7", true)]
    [InlineData("8", false)]
    public void A_story_that_is_not_open_counts_as_closed_whatever_the_screen_says(string story, bool isOpen)
    {
        hub.userData.EpicStageGroupList["7"] = new();
        lobby.Places[RaderCode.EpicStageGroupMove] = new() { Open = _ => Quest.Show() };
        Item.Show();
        var row = new RADER_DATA { RaderType = RADER_DATA.Jumps };
        (row.RaderCode[0], row.RaderValue[0]) = (RaderCode.EpicStageGroupMove, story);
        Assert.Equal(isOpen, data.RaderMove(row, "", WindowsName.None, islock: isOpen));
        Assert.Equal(isOpen ? "quest" : "item", Seen);
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(5, true)]
    public void A_button_is_closed_until_the_player_has_come_far_enough(int level, bool isOpen)
    {
        var button = Make<UILobbyButton>("""<UILobbyButton contents="Quest" window="Lobby_Quest"/>""");
        hub.userData.Level = level;
        Assert.Equal(isOpen, button.IsOpen);
        button.window = WindowsName.Lobby_Scout;
        Assert.False(button.IsOpen);
    }

    [Theory]
    [InlineData("notoption", false)]
    [InlineData("cache", true)]
    public void The_platform_can_take_a_button_away(string on, bool isThere)
    {
        var button = Make<UILobbyButton>(
            """<UILobbyButton window="Lobby_Option" hiddenBy="notoption" IsSign="true"/>"""
        );
        PLAY_DATA.ins.launching_btns = [on];
        button.Refresh();
        Assert.Equal(isThere, button.obj.IsActive);
    }
}
