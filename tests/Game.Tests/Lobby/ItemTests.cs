using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The inventory and its popups, as their files have them, over an empty lobby and with the game's own tables.</summary>
public sealed class ItemTests : PopupTest
{
    const string Wiring = "3102";
    const string Core = "3104";
    const string TernTape = "2101";
    const string Canister = "5401";
    const string MaterialBox = "5303";

    readonly LobbyManager lobby;

    public ItemTests()
    {
        Tables["ShipData"] =
            "id,ShipGroupId,Grade,type_side,TapeDriveItemId,TapeDriveItemCount\n"
            + "11,1,1,1,2101,10\n12,1,2,1,2101,20\n13,1,3,1,2101,50\n14,1,4,1,2101,100\n15,1,5,1,2101,200";
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiLobby = new Node("menu").Add<UILobby>();
        lobby.uiLobby.Enabled = false;
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
        lobby.popup = Make<UIPopup>("popup/message");
        lobby.uiLobbyItemSellPopup = Make<UILobbyItemSellPopup>("items/sell");
        lobby.uiLobbyItemUsePopup = Make<UILobbyItemUsePopup>("items/use");
        lobby.uiLobbyFuelExchangePopup = Make<UILobbyFuelExchangePopup>("items/fuel");
        lobby.uiLobbyItemPopup = Make<UILobbyItemPopup>("items/item");
    }

    void Own(string record, params int[] stacks)
    {
        foreach (int stack in stacks)
        {
            string id = $"{Hub.userData.ItemList.Count + 1}";
            Hub.userData.ItemList[id] = new()
            {
                ItemID = id,
                RecordID = record,
                Stack = stack,
            };
        }
    }

    UILobbyItem Open()
    {
        var screen = Page<UILobbyItem>("items/items");
        screen.Show();
        return screen;
    }

    static ITEM_DATA Item(string record) => Data.dataItem.dic[Utility.ToId(record)];

    [Theory]
    [InlineData(1, 1)]
    [InlineData(0, 0.4f)]
    public void The_plus_is_faint_once_no_more_slots_can_be_bought(int left, float alpha)
    {
        var row = Data.dataCharge.dic[CHARGE_DATA_LIST.InventoryExtend];
        Hub.userData.InventorySlot =
            Data.dataSystem.GetInt("InventoryDefaultSlot", 0) + row.ChargeReward * (row.ChargeLimitCount - left);
        Assert.Equal(alpha, Open().more.Alpha);
    }

    [Fact]
    public void New_items_come_first_then_those_with_the_most_in_all_stacks()
    {
        Own(Wiring, 5, 30);
        Own(Core, 34);
        Own(Canister, 1);
        Own(TernTape, 50);
        Hub.userData.ItemList["4"].newItem = true;
        var screen = Open();
        Assert.Equal("4 5 2 1 3", Listed());
        screen.sortDropDown.RefreshBtns(1);
        Assert.Equal("4 3 1 2 5", Listed());
        // Neither tapes nor items without a price can be sold with the others.
        screen.ClickBatchSaleMode();
        Assert.Equal("2 1 3", Listed());
        // Items are no longer new once the player has left the screen.
        screen.Hide();
        Assert.False(Hub.userData.ItemList["4"].newItem);

        string Listed() => string.Join(' ', Rows<P_ItemData>(screen.grid).Select(static it => it.ItemID));
    }

    [Fact]
    public void Each_tab_lists_its_kinds_of_items_and_has_a_dot_for_new_ones()
    {
        Own(Wiring, 1);
        Own(Core, 2);
        Own(Canister, 3);
        Own(TernTape, 4);
        Own(MaterialBox, 5);
        Hub.userData.ItemList["4"].newItem = true;
        var screen = Open();
        Assert.Equal("4 5 3 2 1, 4, 2 1, 5 3", string.Join(", ", Enumerable.Range(0, 4).Select(Listed)));

        string Listed(int tab)
        {
            Assert.Equal(tab < 2, screen.objTabs.tabs[tab].objHit!.IsActive);
            ScreenTest.Tap(screen.objTabs.tabs[tab].Node);
            return string.Join(' ', Rows<P_ItemData>(screen.grid).Select(static it => it.ItemID));
        }
    }

    [Theory]
    [InlineData(5, "3", 3)]
    [InlineData(5, "9", 5)]
    [InlineData(1500, "9999", 1000)] // the server opens no more at once
    public void As_many_boxes_are_opened_as_the_player_chooses(int held, string typed, int opened)
    {
        Own(MaterialBox, held);
        lobby.uiLobbyItemPopup.ShowItemIndex(Utility.ToId(MaterialBox), isSell: true);
        lobby.uiLobbyItemPopup.ClickUse();
        var popup = lobby.uiLobbyItemUsePopup;
        Assert.Equal(1, popup.count.Count);
        popup.count.Count = int.Parse(typed);
        popup.OnClickUse();
        var request = Json.Read<C2S_UseItem>(Server.Last.Body!).UseItemList.Single();
        Assert.Equal((MaterialBox, held, opened), (request.Key, request.Value.CurStack, request.Value.Stack));
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(32, 0.5f, 0.5f)]
    [InlineData(200, 0, 1)]
    public void During_a_sale_the_line_above_the_list_fades_as_the_list_scrolls(float scrolled, float line, float brief)
    {
        Own(Wiring, [.. Enumerable.Range(1, 60)]);
        var screen = Open();
        screen.ClickBatchSaleMode();
        Pass(0.1f);
        float before = screen.rectTools[0].Anchored.Y;
        screen.scroll!.Offset = new(0, scrolled);
        Pass(0.1f);
        Assert.Equal((line, brief), (screen.scrollSellBar.Alpha, screen.scrollTextSellBar.Alpha));
        Assert.Equal(scrolled > 0, screen.rectTools[0].Anchored.Y > before);
        screen.ClickBatchSaleModeCancel();
        Assert.Equal(before, screen.rectTools[0].Anchored.Y);
    }

    [Theory]
    // The player can sell as many as there are in all stacks, and never none.
    [InlineData(0, "99", 35)]
    [InlineData(0, "12", 12)]
    [InlineData(0, "0", 1)]
    [InlineData(0, "-5", 1)]
    [InlineData(0, "99999999999999999999", 35)]
    [InlineData(0, "many", 1)]
    // The account has room for 450 credits: three bring more than that, two less.
    [InlineData(450, "35", 3)]
    public void As_many_are_sold_as_there_are_and_as_the_account_has_room_for(int room, string typed, int sold)
    {
        Own(Wiring, 30, 5);
        if (room > 0)
            Hub.userData.Money = (long)Data.dataSystem.GetMaxMoney() - room;
        var popup = lobby.uiLobbyItemSellPopup;
        popup.Show(Item(Wiring));
        popup.count.input!.Focus();
        popup.count.input.Value = typed;
        popup.count.input.Leave();
        Assert.Equal(($"{sold * 200:#,0}", $"{35 - sold}"), (popup.txtSellPrice.Value, popup.txtKeep.Value));
        popup.ClickItemSell_Sell();
        var request = Json.Read<C2S_SellItem>(Server.Last.Body!).SellItemList.Single();
        Assert.Equal((Wiring, 35, sold), (request.Key, request.Value.CurStack, request.Value.Stack));
    }

    [Fact]
    public void The_item_on_show_is_used_whatever_was_shown_before()
    {
        Own(MaterialBox, 3);
        Own(Canister, 4);
        var detail = lobby.uiLobbyItemPopup;
        detail.ShowItemIndex(Utility.ToId(MaterialBox), isSell: true);
        // An item that is explained from within another one can't be used or sold there.
        detail.ShowItemIndex(Utility.ToId(Core));
        Assert.False(detail.btnDetailViewUse.Node.IsActive || detail.btnDetailViewSell.Node.IsActive);
        detail.ShowItemIndex(Utility.ToId(Canister), isSell: true);
        detail.ClickUse();
        Assert.True(lobby.uiLobbyFuelExchangePopup.IsOpen);
        lobby.uiLobbyFuelExchangePopup.ClickUse();
        Assert.Equal(Canister, Json.Read<C2S_UseItem>(Server.Last.Body!).UseItemList.Single().Key);
    }

    [Theory]
    // The cases give the player's points, the price of a pack, its tapes, the tapes that the player holds, and the packs for
    // sale.
    [InlineData(120, 40, 5, 0, 3)]
    [InlineData(39, 40, 5, 0, 0)]
    [InlineData(100_000, 40, 5, 0, 74)]
    [InlineData(100_000, 40, 5, 368, 1)]
    [InlineData(100_000, 40, 5, 370, 0)]
    [InlineData(100_000, 0, 0, 366, 4)]
    public void Points_buy_no_more_tapes_than_the_ship_can_use(int points, int cost, int stack, int held, int most)
    {
        Hub.userData.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        Hub.userData.GachaPoint = points;
        if (held > 0)
            Own(TernTape, held);
        var goods = new GACHASHOP_DATA
        {
            RewardType = RewardType.Item,
            RecordId = TernTape,
            Cost = cost,
            Stack = stack,
        };
        Assert.Equal(most, UILobbyItemBuyPopup.GetMaxCount(goods, Hub.userData));
    }

    [Fact]
    public void Tapes_cost_what_the_week_asks_also_while_they_are_being_bought()
    {
        var (sheet, now) = (Make<UILobbyItemBuyPopup>("shop/buy"), Hub.GetCurrentTime());
        Hub.userData.GachaPoint = 30;
        sheet.Show(UILobbyLuckyShop.Goods.Find(static it => it.RecordId == TernTape)!);
        Assert.Equal("30", sheet.txtBuyPrice.Value);
        Data.mileageShopEvent.SetData([
            new()
            {
                GroupID = 1,
                BeginDate = now,
                EndDate = now.AddDays(7),
            },
        ]);
        Assert.Equal("24", sheet.txtBuyPrice.Value);
        // A player who can't pay the usual price is back at the page.
        Hub.userData.GachaPoint = 28;
        Data.mileageShopEvent.SetData([]);
        Assert.False(sheet.IsOpen);
        // While the popup fades, a new price doesn't open it again.
        Hub.userData.GachaPoint = 30;
        NetworkManager.Screens.Publish(ScreenEvent.Events);
        Assert.False(sheet.IsOpen);
    }

    [Fact]
    public void Every_item_that_players_can_get_tells_where_it_is_found()
    {
        foreach (var item in Data.dataItem.dic.Values.Where(static it => it is { Is_View: not 0, Is_Get: not 0 }))
            Assert.Contains(UILobbyItemPopup.PlacesOf(item), static it => it.Name.Length > 0);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Tapes_are_found_for_case_points_only_with_their_ship(bool hasShip)
    {
        Hub.userData.Level = 12;
        Data.dataShip.dic[31] = new()
        {
            id = 31,
            ShipGroupId = 3,
            TapeDriveItemId = 2103,
        };
        if (hasShip)
            Hub.userData.ShipList["31"] = new() { RecordID = "31", GroupID = 3 };
        var way = UILobbyItemPopup
            .PlacesOf(Data.dataItem.dic[2103])
            .Single(static it => it.m_RaderCode == RADER_DATA_LIST.RaderCode.MileageShopMove);
        Assert.Equal(!hasShip, way.m_IsLock);
    }

    [Fact]
    public void Battles_stand_below_their_place_even_where_the_table_forgets_it()
    {
        var item = new ITEM_DATA { id = 1, raderId = 202 };
        item.RadarBattleMove.Add("2_1_1_50101");
        var places = UILobbyItemPopup.PlacesOf(item).ToList();
        int place = places.FindIndex(static it => it.m_RaderCode == RADER_DATA_LIST.RaderCode.BattleRecordMove);
        Assert.Equal("2", places[place].m_Radervalue);
        Assert.Equal(new(RADER_DATA_LIST.RaderCode.BattleRecordMove_List, "50101"), places[place + 1]);
        // None of the daily battles holds it.
        Assert.DoesNotContain(places, static it => it.m_RaderCode == RADER_DATA_LIST.RaderCode.DailyBattleMove);
    }

    // The shop for case points opens with the shop. The lobby tells whether a place is locked.
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void After_a_battle_an_item_leads_to_where_more_of_it_is_found(int level, bool isLocked)
    {
        var (popup, left) = (lobby.uiLobbyItemPopup, 0);
        popup.ShowItemIndex(Utility.ToId(MaterialBox), leave: () => left++);
        // The chances of a box are only told in the lobby.
        Assert.True(popup.m_PackageBoxGrid.MaxCellData > 0);
        Assert.False(popup.btnDetailRandomBoxRate.obj.IsActive);

        popup.ShowItemIndex(Utility.ToId(Wiring), leave: () => left++);
        Hub.userData.Level = level;
        popup.OnClickRader(new(RADER_DATA_LIST.RaderCode.MileageShopMove, "0", "2"));
        Assert.Equal(
            (
                1,
                new Shortcut(
                    RADER_DATA_LIST.RaderCode.MileageShopMove,
                    "0",
                    "2",
                    BeforWindow.WindowsName.None,
                    IsLock: isLocked
                ),
                false
            ),
            (left, Data.RaderMovePrm, popup.IsOpen)
        );
    }

    [Theory]
    [InlineData(Wiring, 1, "sell")]
    [InlineData(MaterialBox, 1, "use")]
    [InlineData("1101", 1, "use")] // a purse is opened by selling it
    [InlineData(TernTape, 1, "")] // tapes are turned in elsewhere
    [InlineData("5711", 1, "")]
    [InlineData(Wiring, 0, "")]
    public void The_kind_of_an_item_decides_whether_it_can_be_used_or_sold(string record, int held, string buttons)
    {
        if (held > 0)
            Own(record, held);
        var popup = lobby.uiLobbyItemPopup;
        popup.ShowItemIndex(Utility.ToId(record), isSell: true);
        Assert.Equal(
            buttons,
            (popup.btnDetailViewUse.obj.IsActive ? "use" : "") + (popup.btnDetailViewSell.obj.IsActive ? "sell" : "")
        );
        Assert.True(popup.btnDetailViewClose.obj.IsActive);
    }

    [Fact]
    public void No_more_is_chosen_for_sale_than_the_account_has_room_for()
    {
        Own(Wiring, 2, 30);
        Hub.userData.Money = (long)Data.dataSystem.GetMaxMoney() - 450;
        var screen = Open();
        screen.ClickBatchSaleMode();
        foreach (int stack in new[] { 2, 30 })
            screen.OnClickItem(Cells<UILobbyItemCell>(screen.grid).Single(it => it.m_Data.Stack == stack));
        Assert.Equal([true, false], Hub.userData.ItemList.Values.Select(screen.IsChosen));
        Assert.NotEqual("", Box.Text);
    }
}
