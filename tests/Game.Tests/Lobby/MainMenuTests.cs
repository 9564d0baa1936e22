using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game.Tests;

/// <summary>The main menu over a whole lobby: what it tells, and where it leads.</summary>
public sealed class MainMenuTests : LobbyRig
{
    static UILobbyButton Button(WindowsName window) =>
        Lobby.uiLobby.Node.GetAllBelow<UILobbyButton>().First(it => it.window == window);

    [Fact]
    public void Operations_that_a_stage_has_opened_are_marked_until_the_player_has_looked_at_them()
    {
        Clear(111009);
        Hub.userData.EpicStageGroupList = new() { ["1"] = new(), ["3"] = new() };
        Data.m_BattleRecordData[11] = new() { NextResetTime = DateTime.MaxValue };
        var page = Enter<UILobbyBattleRecordStage>();
        Assert.False(Button(WindowsName.Lobby_BattleRecord_List).objBubble!.IsActive);
        Data.m_LocalData.m_BattleRecordData!.Save(111010);
        Clear(111010);
        NetworkManager.Screens.Publish(ScreenEvent.Alarms);
        Assert.True(Button(WindowsName.Lobby_BattleRecord_List).objBubble!.IsActive);
        page.Show(Data.dataBattleRecordTab.m_Dic[11]);
        Lobby.uiTop.MoveLobbyMain();
        Assert.False(Button(WindowsName.Lobby_BattleRecord_List).objBubble!.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_other_side_is_for_those_who_have_a_ship_of_it(bool hasShip)
    {
        // The next licence can be earned.
        Hub.userData.LicenseList = ["1", "11"];
        Hub.userData.Level = 12;
        Clear(111005);
        if (!hasShip)
            foreach (var ship in Data.dataShip.dic.Values.Where(static it => it.type_side == SideType.DarkSide))
                Hub.userData.ShipList.Remove($"{ship.id}");
        var choice = Enter<UILobbySideSelect>();
        foreach (
            var page in (UILobbySideSelect.ShowPage[])
                [UILobbySideSelect.ShowPage.Campaign, UILobbySideSelect.ShowPage.BattleRecord]
        )
        {
            choice.Show(page);
            Assert.True(choice.btnLicense.objBubble!.IsActive);
            UILobbySideSelectBase sides =
                page == UILobbySideSelect.ShowPage.Campaign ? choice.campaign : choice.battleRecord;
            sides.ClickSide((int)SideType.DarkSide);
            Assert.Equal(hasShip ? "" : Text.Strings(PLAY_DATA.SM_SideShipNotHave), Told);
            Assert.Equal(!hasShip, choice.IsOpen);
            Assert.Equal(hasShip, Lobby.uiSideChange.CURRENT_SIDE == SideType.DarkSide);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_message_is_read_before_the_player_waits_for_an_answer(bool isFirst)
    {
        Enter<UILobbyShop>();
        if (isFirst)
            Lobby.popup.Show("A friend has written.", null);
        Hub.SendUserStageGtoupData(1, static () => { });
        if (!isFirst)
            Lobby.popup.Show("A friend has written.", null);
        Step(2);
        Assert.False(Lobby.loading.IsLoading());
        Lobby.popup.ClickOK();
        Step(2);
        Assert.True(Lobby.loading.IsLoading());
        Agree(new S2C_StageGroupData());
        Assert.False(Lobby.loading.IsLoading());
    }

    [Fact]
    public void Fuel_comes_back_before_the_eyes_of_the_player()
    {
        var now = new DateTime(2027, 3, 11, 12, 0, 0, DateTimeKind.Utc);
        Hub.Clock = () => now;
        Hub.userData.NextPlayTokenTime = now.AddSeconds(90);
        Enter<UILobbyShop>();
        // The figures count up first.
        Pass(1.5);
        Assert.Equal("84", Lobby.uiTop.txtToken.Value);
        Assert.Equal("01:30", Lobby.uiTop.txtTokenTime.Value);
        now = now.AddSeconds(91);
        Step();
        Assert.Equal(85, Hub.CurrentPlayToken);
        Assert.Equal("85", Lobby.uiTop.txtToken.Value);
    }

    [Fact]
    public void Each_currency_leads_to_where_there_is_more_of_it()
    {
        var shop = Enter<UILobbyShop>();
        var offer = Lobby.uiCharge.uiLobbyStagePopup;
        Lobby.uiTop.ClickMoney();
        Assert.Equal("316,400", offer.m_PlayTokenNowCount.Value);
        Assert.Equal("336,400", offer.m_PlayTokenChageCount.Value);
        offer.Hide();
        Lobby.uiTop.ClickToken();
        Assert.Equal("84", offer.m_PlayTokenNowCount.Value);
        Assert.Equal("144", offer.m_PlayTokenChageCount.Value);
        offer.Hide();
        Lobby.uiTop.ClickCash();
        Assert.True(shop.IsOpen);
        Assert.Equal(ShopTabType.Crystal, shop.curTab);
    }

    [Fact]
    public void Each_mark_stands_on_the_button_of_what_is_new_and_goes_with_it()
    {
        var now = Hub.GetCurrentTime();
        Enter<UILobbyScout>();
        var shop = Hub.userData.ShopData;
        var quests = Hub.userData.QuestGroupData;
        string free = $"{Data.dataShop.crystalFreeData!.Id}";
        shop.DailyChargeList[free] = 1;
        quests.DailyQuestRewarded = true;
        quests.DailyQuestPoint = 1000;
        // The sample account has news of its own.
        Hub.newBoostCard.Clear();
        Hub.MailList.Clear();
        Data.m_LocalData.m_PostData!.Save();
        quests.QuestList.Clear();
        quests.AcheivementLevel = 0;
        foreach (var row in Data.dataCollectionShipGroup.m_Dic.Values)
            Hub.userData.CollectionGroupList[$"{row.GroupId}"] = [1, 2, 3];
        foreach (var row in Data.dataCollectionBoostCardGroup.m_Dic.Values)
            Hub.userData.CollectionBoostGroupList[$"{row.GroupId}"] = [1, 2, 3];
        foreach (var row in Data.dataCollectionMission.dic.Values)
            Hub.userData.CollectionMissionList[$"{row.GroupId}"] = [.. Enumerable.Range(0, 99)];
        (WindowsName Button, Action Cause, Action End)[] causes =
        [
            (
                WindowsName.Lobby_MyInfo,
                static () => Hub.newThumbnail["2"] = false,
                static () => Hub.newThumbnail.Clear()
            ),
            (
                WindowsName.Lobby_Item,
                static () =>
                    Hub.userData.ItemList["n"] = new()
                    {
                        RecordID = "5101",
                        Stack = 1,
                        newItem = true,
                    },
                static () => Hub.userData.ItemList["n"].newItem = false
            ),
            (
                WindowsName.Lobby_Scout,
                () => Hub.userData.ScoutGroupData.ScoutList["1"] = new() { EndDate = now.AddHours(-1) },
                static () => Hub.userData.ScoutGroupData.ScoutList.Clear()
            ),
            (
                WindowsName.Lobby_Collection,
                static () => Hub.newBoostCard.Add(("a", "1")),
                static () => Hub.newBoostCard.Clear()
            ),
            (WindowsName.Lobby_Shop, () => shop.DailyChargeList.Clear(), () => shop.DailyChargeList[free] = 1),
            (WindowsName.Lobby_Quest, () => quests.DailyQuestRewarded = false, () => quests.DailyQuestRewarded = true),
            (
                WindowsName.Lobby_Post,
                static () => Hub.MailList.Add(new() { MailID = "1", MailType = "GM_MSG" }),
                static () => Hub.MailList[^1].Read = true
            ),
        ];
        Lobby.uiLobby.UpdateData();
        foreach (var (button, cause, end) in causes)
        {
            var before = Marks();
            cause();
            Lobby.uiLobby.UpdateData();
            Assert.Equal([button], Marks().Except(before));
            end();
            Lobby.uiLobby.UpdateData();
            Assert.Equal(before, Marks());
        }

        static WindowsName[] Marks() =>
            [
                .. Lobby
                    .uiLobby.Node.GetAllBelow<UILobbyButton>()
                    .Where(static it => it.objBubble.OrNull() is { IsActive: true })
                    .Select(static it => it.window),
            ];
    }
}
