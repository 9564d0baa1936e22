/*
 * Runs the main menu inside a whole lobby and checks its marks, the choice of a side, the waiting
 * screen and the ways from the top bar to offers and the shop. The tests change the account in Hub
 * and the saved data in Data directly, open a page with Enter, and then click or let frames pass.
 * Since such changes do not come from the server, the menu has to be told to look again, by an
 * event or by UpdateData, before its marks are read. Time is that of Hub.Clock where a test sets
 * it, and Pass does not move that clock.
 */
using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game.Tests;

/// <summary>The main menu over a whole lobby: what it tells, and where it leads.</summary>
public sealed class MainMenuTests : LobbyRig
{
    /// <summary>
    /// Finds a button by the window it leads to. First throws if the menu has no such button, so a
    /// lost button fails the test at once.
    /// </summary>
    static UILobbyButton Button(WindowsName window) =>
        Lobby.uiLobby.Node.GetAllBelow<UILobbyButton>().First(it => it.window == window);

    [Fact]
    public void Operations_that_a_stage_has_opened_are_marked_until_the_player_has_looked_at_them()
    {
        const int LastStageBefore = 111009;
        const int StageThatOpensOperations = 111010;
        Clear(LastStageBefore);
        Hub.userData.EpicStageGroupList = new() { ["1"] = new(), ["3"] = new() };
        // With the latest possible reset time, no reset of the operation falls due during the
        // test.
        Data.m_BattleRecordData[11] = new() { NextResetTime = DateTime.MaxValue };
        var page = Enter<UILobbyBattleRecordStage>();
        Assert.False(IsMarked());
        Data.m_LocalData.m_BattleRecordData!.Save(StageThatOpensOperations);
        Clear(StageThatOpensOperations);
        // The stage was cleared behind the menu's back, and this event makes it work out its marks
        // again.
        NetworkManager.Screens.Publish(ScreenEvent.Alarms);
        Assert.True(IsMarked());
        // Looking means showing the tab of the operation and going back to the lobby. The mark is
        // read after the way back, when the menu is on view again.
        page.Show(Data.dataBattleRecordTab.m_Dic[11]);
        Lobby.uiTop.MoveLobbyMain();
        Assert.False(IsMarked());

        static bool IsMarked() => Button(WindowsName.Lobby_BattleRecord_List).objBubble!.IsActive;
    }

    /// <summary>
    /// Chooses the dark side on one of the pages of the choice, which the menu opens for campaigns and operations.
    /// </summary>
    static UILobbySideSelect ChooseDarkSide(UILobbySideSelect.ShowPage page)
    {
        var choice = Enter<UILobbySideSelect>();
        choice.Show(page);
        // Both pages of the choice share a base class, so the same click serves campaigns and
        // operations.
        UILobbySideSelectBase sides =
            page == UILobbySideSelect.ShowPage.Campaign ? choice.campaign : choice.battleRecord;
        sides.ClickSide((int)SideType.DarkSide);
        return choice;
    }

    [Theory]
    [InlineData(UILobbySideSelect.ShowPage.Campaign)]
    [InlineData(UILobbySideSelect.ShowPage.BattleRecord)]
    public void The_other_side_is_for_those_who_have_a_ship_of_it(UILobbySideSelect.ShowPage page)
    {
        var choice = ChooseDarkSide(page);
        Assert.Equal("", Told);
        // The choice closes as soon as the side is accepted, and the whole lobby changes its side
        // with it.
        Assert.False(choice.IsOpen);
        Assert.Equal(SideType.DarkSide, Lobby.uiSideChange.CURRENT_SIDE);
    }

    [Theory]
    [InlineData(UILobbySideSelect.ShowPage.Campaign)]
    [InlineData(UILobbySideSelect.ShowPage.BattleRecord)]
    public void Players_without_a_ship_of_the_other_side_are_told_so(UILobbySideSelect.ShowPage page)
    {
        // The loop runs over the table of ships and not over the account's list, so the list can
        // shrink meanwhile. Ids that the account does not own are simply not found.
        foreach (var ship in Data.dataShip.dic.Values.Where(static it => it.type_side == SideType.DarkSide))
            Hub.userData.ShipList.Remove($"{ship.id}");
        var choice = ChooseDarkSide(page);
        Assert.Equal(Text.Strings(PLAY_DATA.SM_SideShipNotHave), Told);
        // A refused choice leaves everything as it was: the page stays open for another click, and
        // the side is still the light one.
        Assert.True(choice.IsOpen);
        Assert.Equal(SideType.LightSide, Lobby.uiSideChange.CURRENT_SIDE);
    }

    [Fact]
    public void The_choice_of_a_side_calls_when_the_next_licence_can_be_earned()
    {
        // Licences, level and cleared stage together make the next licence available. They are set
        // before Show, which decides about the mark.
        Hub.userData.LicenseList = ["1", "11"];
        Hub.userData.Level = 12;
        Clear(111005);
        var choice = Enter<UILobbySideSelect>();
        choice.Show(UILobbySideSelect.ShowPage.Campaign);
        Assert.True(choice.btnLicense.objBubble!.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_message_is_read_before_the_player_waits_for_an_answer(bool comesBeforeRequest)
    {
        Enter<UILobbyShop>();
        if (comesBeforeRequest)
            Lobby.popup.Show("A friend has written.", null);
        // No answer comes until Agree, so the request stays open through the whole test and the
        // waiting screen has a reason to appear.
        Hub.SendUserStageGtoupData(1, static () => { });
        if (!comesBeforeRequest)
            Lobby.popup.Show("A friend has written.", null);
        Step(2);
        // Whichever came first, the message wins: the waiting screen holds back while it is open,
        // or the player could not click it away.
        Assert.False(Lobby.loading.IsLoading());
        Lobby.popup.ClickOK();
        Step(2);
        // The request is still open, so the waiting screen comes up once the message is gone, and
        // it leaves with the answer.
        Assert.True(Lobby.loading.IsLoading());
        Agree(new S2C_StageGroupData());
        Assert.False(Lobby.loading.IsLoading());
    }

    [Fact]
    public void Fuel_comes_back_before_the_eyes_of_the_player()
    {
        var now = new DateTime(2027, 3, 11, 12, 0, 0, DateTimeKind.Utc);
        // The clock reads the variable anew at each call, so assigning to now later on moves the
        // time of the game.
        Hub.Clock = () => now;
        Hub.userData.NextPlayTokenTime = now.AddSeconds(90);
        Enter<UILobbyShop>();
        // The figures count up first.
        Pass(1.5);
        Assert.Equal("84", Lobby.uiTop.txtToken.Value);
        // Pass lets the frames run for 1.5 seconds while Hub.Clock stands still, so the full 90
        // seconds are left: 01:30.
        Assert.Equal("01:30", Lobby.uiTop.txtTokenTime.Value);
        // One second past the due time brings one unit of fuel, from 84 to 85, without any answer
        // from the server.
        now = now.AddSeconds(91);
        Step();
        Assert.Equal(85, Hub.CurrentPlayToken);
        Assert.Equal("85", Lobby.uiTop.txtToken.Value);
    }

    [Fact]
    public void Credits_and_fuel_lead_to_an_offer_of_more()
    {
        Enter<UILobbyShop>();
        var offer = Lobby.uiCharge.uiLobbyStagePopup;
        Lobby.uiTop.ClickMoney();
        Assert.Equal("316,400", offer.m_PlayTokenNowCount.Value);
        // The same window serves credits and fuel, so its labels show whichever was clicked. Here
        // 20,000 credits are added to 316,400, and below 60 units of fuel to 84.
        Assert.Equal("336,400", offer.m_PlayTokenChageCount.Value);
        offer.Hide();
        Lobby.uiTop.ClickToken();
        Assert.Equal("84", offer.m_PlayTokenNowCount.Value);
        Assert.Equal("144", offer.m_PlayTokenChageCount.Value);
    }

    [Fact]
    public void Crystals_lead_to_their_tab_in_the_shop()
    {
        var shop = Enter<UILobbyShop>();
        Lobby.uiTop.ClickCash();
        Assert.True(shop.IsOpen);
        // The shop was already open, so the click has to change its tab and not just open it.
        Assert.Equal(ShopTabType.Crystal, shop.curTab);
    }

    /// <summary>Opens the menu of an account for which nothing is new. The sample account has news of its own.</summary>
    static void EnterWithoutNews()
    {
        Enter<UILobbyScout>();
        // An entry of 1 for the free crystals means that they were taken today. Without it the
        // shop would be marked.
        Hub.userData.ShopData.DailyChargeList[FreeCrystals] = 1;
        var quests = Hub.userData.QuestGroupData;
        quests.DailyQuestRewarded = true;
        // The points are there but their reward is already taken, so clearing DailyQuestRewarded
        // is enough to bring the mark back.
        quests.DailyQuestPoint = 1000;
        quests.QuestList.Clear();
        quests.AcheivementLevel = 0;
        Hub.newBoostCard.Clear();
        Hub.MailList.Clear();
        Data.m_LocalData.m_PostData!.Save();
        // Each group of the table gets the steps 1 to 3 as taken, and each mission further below
        // the numbers 0 to 98, so that no collection has a reward waiting.
        foreach (var row in Data.dataCollectionShipGroup.m_Dic.Values)
            Hub.userData.CollectionGroupList[$"{row.GroupId}"] = [1, 2, 3];
        foreach (var row in Data.dataCollectionBoostCardGroup.m_Dic.Values)
            Hub.userData.CollectionBoostGroupList[$"{row.GroupId}"] = [1, 2, 3];
        foreach (var row in Data.dataCollectionMission.dic.Values)
            Hub.userData.CollectionMissionList[$"{row.GroupId}"] = [.. Enumerable.Range(0, 99)];
    }

    /// <summary>The free crystals of the day, which the shop marks until they are taken.</summary>
    static string FreeCrystals => $"{Data.dataShop.crystalFreeData!.Id}";

    // What brings a mark to a button, and what takes it away again.
    static readonly Dictionary<WindowsName, (Action Begin, Action End)> news = new()
    {
        [WindowsName.Lobby_MyInfo] = (
            static () => Hub.newThumbnail["2"] = false,
            static () => Hub.newThumbnail.Clear()
        ),
        [WindowsName.Lobby_Item] = (
            static () =>
                Hub.userData.ItemList["n"] = new()
                {
                    RecordID = "5101",
                    Stack = 1,
                    newItem = true,
                },
            static () => Hub.userData.ItemList["n"].newItem = false
        ),
        [WindowsName.Lobby_Scout] = (
            static () =>
                Hub.userData.ScoutGroupData.ScoutList["1"] = new() { EndDate = Hub.GetCurrentTime().AddHours(-1) },
            static () => Hub.userData.ScoutGroupData.ScoutList.Clear()
        ),
        [WindowsName.Lobby_Collection] = (
            static () => Hub.newBoostCard.Add(("a", "1")),
            static () => Hub.newBoostCard.Clear()
        ),
        [WindowsName.Lobby_Shop] = (
            static () => Hub.userData.ShopData.DailyChargeList.Clear(),
            static () => Hub.userData.ShopData.DailyChargeList[FreeCrystals] = 1
        ),
        [WindowsName.Lobby_Quest] = (
            static () => Hub.userData.QuestGroupData.DailyQuestRewarded = false,
            static () => Hub.userData.QuestGroupData.DailyQuestRewarded = true
        ),
        [WindowsName.Lobby_Post] = (
            static () => Hub.MailList.Add(new() { MailID = "1", MailType = "GM_MSG" }),
            static () => Hub.MailList[^1].Read = true
        ),
    };

    [Fact]
    public void Each_mark_stands_on_the_button_of_what_is_new_and_goes_with_it()
    {
        EnterWithoutNews();
        // The marks at the start are the measure for what follows, so a mark that is there anyway
        // does not disturb the test.
        var before = Marks();
        // The entries run one after another on the same account, so each End has to take back the
        // mark of its Begin. The item and the letter stay in the account: no longer being new, or
        // being read, is enough.
        foreach (var (button, (begin, end)) in news)
        {
            begin();
            // Exactly one mark may be added. A second button that reacts to the same news would
            // fail here.
            Assert.Equal([button], Marks().Except(before));
            end();
            Assert.Equal(before, Marks());
        }

        static WindowsName[] Marks()
        {
            // Begin and End change the data without an event, so the menu is refreshed before its
            // marks are read.
            Lobby.uiLobby.UpdateData();
            // The windows are copied into an array at once. A lazy query would look at the buttons
            // again later, and the marks kept from before would change along with them. Buttons
            // without a bubble are passed over.
            return
            [
                .. Lobby
                    .uiLobby.Node.GetAllBelow<UILobbyButton>()
                    .Where(static it => it.objBubble.OrNull() is { IsActive: true })
                    .Select(static it => it.window),
            ];
        }
    }
}
