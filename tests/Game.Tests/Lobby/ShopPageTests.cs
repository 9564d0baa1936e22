using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>What the shop asks for: cases, gifts and presents; and how its goods stand in the list.</summary>
public sealed class ShopPageTests : PageTest
{
    const string SolaceTicket = "5711";
    const string AnyTicket = "5725";

    readonly P_ShopData shop;

    public ShopPageTests()
    {
        shop = Hub.userData.ShopData;
        Hub.userData.Cash = 5000;
    }

    void Own(string record, int stack)
    {
        if (stack > 0)
            Hub.userData.ItemList[record] = new()
            {
                ItemID = record,
                RecordID = record,
                Stack = stack,
            };
    }

    [Theory]
    [InlineData(0, 0, 1, "120", null)]
    [InlineData(1, 1, 1, "1", SolaceTicket)]
    [InlineData(0, 1, 1, "1", AnyTicket)]
    // Tickets of two kinds don't pay together.
    [InlineData(9, 9, 10, "1,200", null)]
    [InlineData(9, 10, 10, "10", AnyTicket)]
    public void Tickets_pay_for_cases_if_there_are_enough_of_a_kind(
        int ofSolace,
        int ofAny,
        int count,
        string price,
        string? ticket
    )
    {
        Own(SolaceTicket, ofSolace);
        Own(AnyTicket, ofAny);
        UILuckyBoxTicketCheck.Ask(Data.dataShop.dic[101], count);
        Assert.Equal(price, Lobby.popup.txtMoneyCount.Value);
        Lobby.popup.ClickOK();
        var request = Sent<C2S_BuyShop>();
        Assert.Equal("101", request.RecordID);
        Assert.Equal(count, request.Count);
        Assert.Equal(ticket, request.ShopTicketRecordID);
    }

    [Fact]
    public void Cases_that_take_only_tickets_take_no_crystals_instead()
    {
        Own(SolaceTicket, 9);
        Data.dataShop.dic[101].Sell_CoinType = RewardType.Item;
        UILuckyBoxTicketCheck.Ask(Data.dataShop.dic[101], 10);
        Assert.Equal("SM_LuckyBoxTicketLack", Lobby.popup.txt.Value);
    }

    [Theory]
    [InlineData(4, 0, "locked")]
    [InlineData(5, 0, "for sale")]
    [InlineData(5, 1, "for sale")]
    [InlineData(5, 2, "sold out")]
    public void Packages_open_with_a_level_and_are_sold_as_often_as_they_say(int level, int bought, string state)
    {
        Hub.userData.Level = level;
        shop.WeeklyChargeList["203"] = bought;
        var goods = Make<UILobbyShopItemPackage>("shop/package");
        goods.UpdateData(Data.dataShop.dic[203]);
        Assert.Equal(
            state,
            goods.btnDetail.obj.IsActive ? "for sale"
                : !goods.objLock!.obj.IsActive ? ""
                : goods.objLockIcon!.IsActive ? "locked"
                : "sold out"
        );
    }

    [Theory]
    [InlineData(301, 0, "free")]
    [InlineData(301, 1, "taken")]
    [InlineData(302, 1, "for sale")]
    [InlineData(302, 2, "for sale")]
    public void The_present_of_the_day_is_there_until_it_is_taken(int id, int bought, string state)
    {
        shop.DailyChargeList[$"{id}"] = bought;
        var goods = Make<UILobbyShopItemCrystal>("shop/crystal");
        goods.UpdateData(Data.dataShop.dic[id]);
        Assert.Equal(
            state,
            goods.objFree.IsActive ? "free"
                : goods.objComplete.IsActive ? "taken"
                : goods.objLock!.obj.IsActive ? "sold out"
                : "for sale"
        );
        Assert.Equal(state == "free", Data.dataShop.IsGetCrystalFreeData() && id == 301);
    }

    [Fact]
    public void Spent_crystals_bring_the_gifts_that_they_have_reached()
    {
        shop.Gage = 600;
        shop.CrystalRewardList = ["1"];
        var popup = Make<UILobbyShopCrystalPurchaseRewardPopup>("shop/gifts");
        popup.Show();
        popup.ClickRewardGetAll();
        Assert.Equal(["2", "3"], Sent<C2S_CrystalRewardAll>().RecordIDList);
        Server.Refuse("SE_DBError");
        Step(2);
        foreach (var gift in Cells<UILobbyShopCrystalPurchaseRewardPopupItem>(popup.grid))
            if (gift.m_Data.Id != 2)
                gift.ClickGet();
        Assert.Equal("3", Sent<C2S_CrystalReward>().RecordID);
        Assert.Equal(2, Server.Got.Count);
    }

    [Theory]
    [InlineData(true, false, 100, true)]
    [InlineData(true, true, 100, false)]
    [InlineData(true, false, 0, false)] // the inventory is full
    public void Members_collect_their_gifts_once_a_day(bool isMember, bool isTaken, int slots, bool isSent)
    {
        if (isMember)
            shop.SubscribeList["221"] = new() { EndDate = Now.AddDays(3) };
        if (isTaken)
            Hub.userData.DailyData.MemberShipReward.Add("221");
        Hub.userData.InventorySlot = slots;
        var page = Page<UILobbyMemberShip>("shop/member");
        page.Show(Data.dataShop.dic[221]);
        page.ClickGetAll();
        Step();
        Assert.Equal(isSent, Server.Got.Count == 1);
        if (isSent)
            Assert.Equal("221", Sent<C2S_MemberShipDailyReward>().ShopRecordID);
    }

    [Fact]
    public void Players_who_share_a_device_each_see_their_subscription_once_a_day()
    {
        var counter = Page<UILobbyShop>("shop/shop");
        var day = new P_MailData.P_MailExtraSubscribe { RecordID = "231", Day = 2 };
        Hub.MailList = [new() { MailType = "Shop_Subscribe", Extra = Json.Write(day) }];
        Assert.Equal([true, true, false, false], new[] { "ann", "bob", "ann", "bob" }.Select(IsTold));

        bool IsTold(string player)
        {
            Hub.UserID = player;
            return counter.ShowNext(static () => { });
        }
    }

    [Fact]
    public void A_present_is_announced_once_for_each_condition_until_it_is_taken()
    {
        Load(
            "EventData",
            """
            Id,Type,PopupCondition1,PopupValue1,PopupCondition2,PopupValue2,RewardID,Is_Always
            7,ReservationType,AccountLv,2,AccountLv,4,1,1
            """,
            Data.dataEvent
        );
        Load(
            "EventRewardData",
            """
            Id,Condition,ConditionValue,RewardType,Value,Stack
            1,AccountLv,3,Money,0,1
            """,
            Data.dataEventReward
        );
        Hub.userData._id = "ann";
        Data.m_LocalData.Init();
        var popup = Make<UILobbyShopPackageInformPopup>("shop/inform");
        Assert.Equal([false, true, false, true, false], new[] { 1, 2, 3, 4, 5 }.Select(IsTold));
        // It can be taken from the third level on.
        Hub.userData.Level = 2;
        popup.Show(Data.dataEvent.dic[7]);
        popup.ClickGet();
        Step();
        Assert.Empty(Server.Got);
        Hub.userData.Level = 3;
        popup.ClickGet();
        Assert.Equal("7", Sent<C2S_AlwaysEventReward>().EventRecordID);

        bool IsTold(int level)
        {
            Hub.userData.Level = level;
            bool isTold = popup.ShowFirst(static () => { });
            popup.ClickCancel();
            return isTold;
        }
    }

    [Theory]
    [InlineData(RewardType.ChallengePoint, "SM_CPLackChallengeMove", RADER_DATA_LIST.RaderCode.ChallengeMove, "0")]
    [InlineData(RewardType.SocialPoint, "SM_SPLackFriendMove", RADER_DATA_LIST.RaderCode.FriendMove, "1")]
    [InlineData(RewardType.DataPoint, "SM_DPLackDTMove", RADER_DATA_LIST.RaderCode.InventoryMove, "2")]
    [InlineData(RewardType.BoostPoint, "SM_BPLackHangerMove", RADER_DATA_LIST.RaderCode.HangerMove, "0")]
    public void Players_without_enough_points_are_led_to_where_they_get_them(
        RewardType coin,
        string question,
        RADER_DATA_LIST.RaderCode place,
        string page
    )
    {
        Hub.userData.Level = 50;
        string arrived = "";
        Lobby.Places[place] = new() { Open = to => arrived = to.Value };
        Purchase.OfferMore(coin);
        Assert.Equal(question, Lobby.popup.txt.Value);
        Assert.Equal("", arrived);
        Lobby.popup.ClickOK();
        Assert.Equal(page, arrived);
    }

    [Fact]
    public void From_the_cases_to_the_crystals_there_is_no_step_back()
    {
        Hub.userData.Level = 50;
        var page = Join<UILobbyShop>("shop/shop");
        page.Show(ShopTabType.LuckyBox, -1);
        Purchase.OfferMore(RewardType.Cash);
        Box.PressOk();
        Assert.True(page.IsOpen);
        Assert.Equal(ShopTabType.Crystal, page.curTab);
        Assert.Empty(Data.m_BeforWindowList);
    }

    [Theory]
    [InlineData(RewardType.LevelPackData)]
    [InlineData(RewardType.MemberShip)]
    [InlineData(RewardType.Subscribe)]
    [InlineData(RewardType.Item)]
    public void Goods_whose_contents_are_missing_in_the_tables_are_not_sold(RewardType kind)
    {
        ExpectErrors("The tables lack what is in the goods 999.");
        // Other offers of the main menu wait until this one has been closed.
        int followed = 0;
        GoodsPopups.Open(
            new()
            {
                Id = 999,
                TabId = 2,
                RewardType = kind,
                RecordId = 99999,
            },
            () => followed++
        );
        Assert.Equal("SE_DataMismatchShop", Lobby.uiTooltip.m_Text.Value);
        Assert.Equal(1, followed);
    }

    [Fact]
    public void A_purchase_that_fails_lets_the_next_offer_come()
    {
        var shop = Join<UILobbyShop>("shop/shop");
        int followed = 0;
        var popup = Make<UILobbyShopPackagePopup>("shop/pack");
        popup.Show(Data.dataShop.dic[201], () => followed++);
        popup.ClickPurchase();
        Lobby.popup.ClickOK();
        Assert.Equal("201", Sent<C2S_BuyShop>().RecordID);
        Assert.False(popup.IsOpen);
        Assert.Equal(0, followed);
        // Another purchase, before the first has its reply, doesn't take its place.
        Purchase.Send(Data.dataShop.dic[202], next: () => followed += 10);
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(1, followed);
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(11, followed);

        // The letter with the first gifts of a subscription can be lost, too.
        shop.ShowPurchase(
            Data.dataShop.dic.Values.First(static it => it.RewardType == RewardType.Subscribe),
            new(),
            () => followed++
        );
        Step();
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Equal(12, followed);
    }

    [Fact]
    public void A_case_that_comes_when_the_player_has_left_the_shop_opens_there_all_the_same()
    {
        var shop = Join<UILobbyShop>("shop/shop");
        var result = Make<UILobbyLuckyBoxResult>("shop/result");
        result.ShowPurchase(Data.dataShop.dic[101], new S2C_BuyShop { RecordID = "101" });
        Pass(0.2f);
        // The menu would lie over the scene.
        Assert.True(shop.IsOpen);
        Assert.True(Scenes.FindAnywhere<DataValutControl>()?.obj2.IsActive);
    }

    [Fact]
    public void An_opening_is_skipped_up_to_the_pull_and_only_the_back_key_skips_that()
    {
        Scenes.OpenOnTop(UILobbyLuckyBoxResult.LuckBox);
        Pass(0.2f);
        var opening = Scenes.FindAnywhere<DataValutControl>()!;
        bool isOver = false;
        opening.DataValutEnd = () => isOver = true;
        opening.StartPlay(ShipGradeAniName.N, SideType.LightSide);
        for (int i = 0; i < 3; i++)
            opening.ClickSkip();
        Assert.True(opening.arrow.obj.IsActive);
        Assert.False(isOver);
        BackKey.Press();
        Assert.True(isOver);
    }

    [Theory]
    [InlineData(39, 0, "SM_GachaTicketLack")]
    [InlineData(40, 370, "SM_MaxGrade_NotPurchase")]
    [InlineData(40, 369, "")]
    public void Case_points_buy_tapes_that_the_ship_can_use(int points, int held, string told)
    {
        Load(
            "ShipData",
            """
            id,ShipGroupId,Grade,type_side,TapeDriveItemId,TapeDriveItemCount
            21,2,1,1,2102,10
            22,2,2,1,2102,370
            """,
            Data.dataShip
        );
        Hub.userData.ShipList["21"] = new() { RecordID = "21", GroupID = 2 };
        Hub.userData.GachaPoint = points;
        Own("2102", held);
        Lobby.uiLobbyItemBuyPopup = Make<UILobbyItemBuyPopup>("shop/buy");
        var goods = Make<UILobbyLuckyShopItem>("shop/ware");
        goods.UpdateData(UILobbyLuckyShop.Goods.Find(static it => it.RecordId == "2102")!);
        goods.ClickItem();
        Assert.Equal(told, Lobby.popup.IsOpen ? Lobby.popup.txt.Value : "");
        Assert.Equal(told.Length == 0, Lobby.uiLobbyItemBuyPopup.IsOpen);
    }

    [Theory]
    [InlineData("0", -1, 3)]
    [InlineData("1", -1, 1)]
    [InlineData("2", -1, 2)]
    [InlineData("", 104, 1)] // to a certain case
    public void Shortcuts_to_the_shop_open_their_tab(string value, int goods, int tab)
    {
        var counter = Page<UILobbyShop>("shop/shop");
        var way = new Shortcut(
            RADER_DATA_LIST.RaderCode.ShopMove,
            value,
            "",
            BeforWindow.WindowsName.None,
            Select: goods
        );
        Lobby.Places[way.Code].Open(way);
        Assert.True(counter.IsOpen);
        Assert.Equal(tab, counter.curTab);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(-1, false)]
    public void The_shop_opens_at_its_top_unless_its_list_is_to_stay(int goods, bool isKept)
    {
        var counter = Page<UILobbyShop>("shop/shop");
        counter.Show();
        counter.ItemLuckyBox.SetPosition(2);
        float place = counter.ItemLuckyBox.Place;
        Assert.True(place > 0);
        counter.Hide();
        counter.Show(ShopTabType.LuckyBox, goods);
        Assert.Equal(isKept ? place : 0, counter.ItemLuckyBox.Place);
    }

    [Fact]
    public void Case_points_are_for_tapes_of_own_ships_in_the_order_of_their_sides()
    {
        Load(
            "ShipData",
            """
            id,ShipGroupId,Grade,type_side,HiddenGrade,TapeDriveItemId,TapeDriveItemCount
            21,2,1,1,1,2102,10
            22,2,2,1,1,2102,20
            31,3,1,2,1,2103,10
            32,3,2,2,1,2103,20
            41,4,1,1,1,2104,10
            42,4,2,1,1,2104,20
            """,
            Data.dataShip
        );
        foreach (int ship in new[] { 2, 3 })
            Hub.userData.ShipList[$"{ship}1"] = new() { RecordID = $"{ship}1", GroupID = ship };
        var page = Page<UILobbyLuckyShop>("shop/points");
        page.Show();
        Assert.Equal("2102 2103", Listed());
        Assert.Equal("SM_Shop_ToSpend", page.txtUse.Value);
        page.dropDown.RefreshBtns(1);
        Assert.Equal("2103 2102", Listed());
        Own("2102", 20);
        Own("2103", 20);
        NetworkManager.Screens.Publish(ScreenEvent.Shop);
        Assert.Equal("SM_Shop_PointsDone", page.txtUse.Value);

        string Listed() => string.Join(' ', Rows<GACHASHOP_DATA>(page.grid).Select(static it => it.RecordId));
    }

    [Fact]
    public void Goods_of_an_event_tell_how_long_they_are_there_and_what_they_save()
    {
        var row = Data.dataShop.dic[202];
        row.IsLimit = true;
        var sale = new P_PickUpEventData { ShopRecordID = "202" };
        sale.BeginDate = Now.AddDays(-1);
        sale.EndDate = Now.AddDays(3);
        Data.pickUpEvent.SetData([sale]);
        Hub.userData.Level = 20;
        var goods = Make<UILobbyShopItemPackage>("shop/package");
        goods.UpdateData(row);
        Assert.Equal("20", goods.saleLabel!.txt.Value);
        Assert.True(goods.daysLabel!.obj.IsActive);
        goods.UpdateData(Data.dataShop.dic[203]);
        Assert.False(goods.saleLabel.obj.IsActive);
        Assert.False(goods.daysLabel.obj.IsActive);
    }

    [Fact]
    public void The_tab_of_crystals_has_a_dot_until_the_free_ones_are_taken()
    {
        var counter = Page<UILobbyShop>("shop/shop");
        counter.Show();
        Assert.Equal([false, false, true], Dots());
        shop.DailyChargeList["301"] = 1;
        NetworkManager.Screens.Publish(ScreenEvent.Shop);
        Assert.Equal([false, false, false], Dots());

        IEnumerable<bool> Dots() =>
            counter.rectTabContent.tabs.Select(static it => it.objHit.OrNull()?.IsActive == true);
    }
}
