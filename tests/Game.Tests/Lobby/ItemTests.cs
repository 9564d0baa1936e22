/*
 * Checks the inventory page and the popups for showing, using and selling items. The constructor
 * loads the tables and hangs the popups on a lobby that is switched off, and xUnit repeats this
 * for each case. Tests then fill Hub.userData, open a page or popup, and act on it as a player
 * would. Results are read from the controls, from the body of the last request to the server, or
 * from the shortcut left in Data.RaderMovePrm.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The inventory and its popups, as their files have them, over an empty lobby and with the game's own tables.</summary>
public sealed class ItemTests : PopupTest
{
    /// <summary>
    /// Records are strings, as in the inventory and in requests, while the item table is keyed by
    /// number, so lookups go through Utility.ToId. As constants they can also serve in InlineData
    /// and in the switch of Listed.
    /// </summary>
    const string Wiring = "3102";
    const string Core = "3104";
    const string TernTape = "2101";
    const string Canister = "5401";
    const string MaterialBox = "5303";
    const string Purse = "1101";
    const string CaseTicket = "5711";

    /// <summary>
    /// Tests reach the popups through this object, and it must hold each of them before an item is
    /// shown, since one popup opens another.
    /// </summary>
    readonly LobbyManager lobby;

    public ItemTests()
    {
        // The table has to be replaced before LoadCSV reads it. It holds five grades of one ship
        // group, all tied to tape 2101, the same record as TernTape.
        Tables["ShipData"] = """
            id,ShipGroupId,Grade,type_side,TapeDriveItemId,TapeDriveItemCount
            11,1,1,1,2101,10
            12,1,2,1,2101,20
            13,1,3,1,2101,50
            14,1,4,1,2101,100
            15,1,5,1,2101,200
            """;
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        lobby = new Node("lobby").Add<LobbyManager>();
        // The lobby and its menu are switched off, and serve here to hold references.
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

    /// <summary>
    /// Each number becomes an entry of its own, even for the same record, so Own(Wiring, 5, 30)
    /// gives two stacks and not one of 35. Further calls add to what is there.
    /// </summary>
    void Own(string record, params int[] stacks)
    {
        foreach (int stack in stacks)
        {
            // Ids count up from "1" with the size of the list. They stay unique as long as no
            // entry is removed between two calls, otherwise a later stack could replace an earlier
            // one.
            string id = $"{Hub.userData.ItemList.Count + 1}";
            Hub.userData.ItemList[id] = new()
            {
                ItemID = id,
                RecordID = record,
                Stack = stack,
            };
        }
    }

    /// <summary>
    /// Items, slots and money have to be set before this call, because Show is what fills the page
    /// from them.
    /// </summary>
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
        // The row of the charge table tells how many slots a purchase adds and how often it can be
        // made. Taking both from there keeps the test right when the table changes.
        var row = Data.dataCharge.dic[CHARGE_DATA_LIST.InventoryExtend];
        // With 1 left the account has made ChargeLimitCount - 1 purchases and the plus is fully
        // visible. With 0 left it has made them all, and the alpha falls to 0.4.
        Hub.userData.InventorySlot =
            Data.dataSystem.GetInt("InventoryDefaultSlot", 0) + row.ChargeReward * (row.ChargeLimitCount - left);
        Assert.Equal(alpha, Open().more.Alpha);
    }

    /// <summary>The items that the screen lists, by their names and stacks.</summary>
    static string[] Listed(UILobbyItem screen) =>
        [
            .. Rows<P_ItemData>(screen.grid)
                .Select(static it =>
                    it.RecordID switch
                    {
                        Wiring => $"Wiring {it.Stack}",
                        Core => $"Core {it.Stack}",
                        TernTape => $"Tape {it.Stack}",
                        Canister => $"Canister {it.Stack}",
                        _ => $"Box {it.Stack}",
                    }
                ),
        ];

    /// <summary>Opens the inventory with a new canister, and with more wiring than cores, but in two stacks.</summary>
    UILobbyItem OpenWithNewCanister()
    {
        // The totals are 35, 34, 50 and 1. Wiring beats the cores by one piece, and only if its
        // two stacks are summed, since neither 5 nor 30 reaches 34.
        Own(Wiring, 5, 30);
        Own(Core, 34);
        Own(TernTape, 50);
        Own(Canister, 1);
        // The mark is set before the page opens, because the order of the rows depends on it.
        Hub.userData.ItemList.Values.Single(static it => it.RecordID == Canister).newItem = true;
        return Open();
    }

    /// <summary>
    /// Being new counts first, then the total of the record, then the single stack. That is why
    /// Wiring 5 stands before Core 34.
    /// </summary>
    [Fact]
    public void New_items_come_first_then_those_with_the_most_in_all_stacks()
    {
        var screen = OpenWithNewCanister();
        Assert.Equal(["Canister 1", "Tape 50", "Wiring 30", "Wiring 5", "Core 34"], Listed(screen));
    }

    [Fact]
    public void In_the_other_order_those_with_the_least_come_after_the_new_ones()
    {
        var screen = OpenWithNewCanister();
        // Entry 1 stands for the rising order. It reverses totals and stacks alike, but the new
        // canister stays on top with either entry.
        screen.sortDropDown.RefreshBtns(1);
        Assert.Equal(["Canister 1", "Core 34", "Wiring 5", "Wiring 30", "Tape 50"], Listed(screen));
    }

    [Fact]
    public void Neither_tapes_nor_items_without_a_price_can_be_sold_with_the_others()
    {
        var screen = OpenWithNewCanister();
        // Starting the sale narrows the list itself: the tape and the canister are no longer rows,
        // so they can't be clicked.
        screen.ClickBatchSaleMode();
        Assert.Equal(["Wiring 30", "Wiring 5", "Core 34"], Listed(screen));
    }

    [Fact]
    public void Items_are_no_longer_new_once_the_player_has_left_the_screen()
    {
        // The marks are cleared on the items of the player, not just on the page, so the next
        // opening would sort the canister like any other item.
        OpenWithNewCanister().Hide();
        Assert.DoesNotContain(Hub.userData.ItemList.Values, static it => it.newItem);
    }

    // The tabs, in their order
    const int All = 0;
    /// <summary>
    /// The tabs are found by position, so these numbers and the range of four in the test of the
    /// dots must match the page.
    /// </summary>
    const int Tapes = 1;
    const int Materials = 2;
    const int ThingsToUse = 3;

    UILobbyItem OpenWithNewTape()
    {
        // The counts from 1 to 5 keep every pair of items apart in the order. The tape, with 4,
        // can only come before the box, with 5, because it is new.
        Own(Wiring, 1);
        Own(Core, 2);
        Own(Canister, 3);
        Own(TernTape, 4);
        Own(MaterialBox, 5);
        Hub.userData.ItemList.Values.Single(static it => it.RecordID == TernTape).newItem = true;
        return Open();
    }

    /// <summary>
    /// A box and a canister share the last tab, since both can be used. Within a tab the larger
    /// count still comes first.
    /// </summary>
    [Theory]
    [InlineData(All, "Tape 4", "Box 5", "Canister 3", "Core 2", "Wiring 1")]
    [InlineData(Tapes, "Tape 4")]
    [InlineData(Materials, "Core 2", "Wiring 1")]
    [InlineData(ThingsToUse, "Box 5", "Canister 3")]
    public void Each_tab_lists_its_kinds_of_items(int tab, params string[] items)
    {
        var screen = OpenWithNewTape();
        // The tab is tapped through its node, so the test covers the way from the input to the new
        // list.
        ScreenTest.Tap(screen.objTabs.tabs[tab].Node);
        Assert.Equal(items, Listed(screen));
    }

    [Fact]
    public void Tabs_with_new_items_have_a_dot()
    {
        var tabs = OpenWithNewTape().objTabs.tabs;
        // Collecting the indexes of the lit dots checks both sides at once: a missing dot and one
        // too many each change the list.
        Assert.Equal([All, Tapes], Enumerable.Range(0, 4).Where(it => tabs[it].objHit!.IsActive));
    }

    /// <summary>
    /// The popup starts at 1, takes the lesser of the chosen number and the number held, and never
    /// sends more than 1000. So 9 chosen of 5 held gives 5.
    /// </summary>
    [Theory]
    [InlineData(5, 3, 3)]
    [InlineData(5, 9, 5)]
    [InlineData(1500, 9999, 1000)] // the server opens no more at once
    public void As_many_boxes_are_opened_as_the_player_chooses(int held, int chosen, int opened)
    {
        Own(MaterialBox, held);
        lobby.uiLobbyItemPopup.ShowItemIndex(Utility.ToId(MaterialBox), isSell: true);
        lobby.uiLobbyItemPopup.ClickUse();
        var popup = lobby.uiLobbyItemUsePopup;
        Assert.Equal(1, popup.count.Count);
        popup.count.Count = chosen;
        popup.OnClickUse();
        var request = Json.Read<C2S_UseItem>(Server.Last.Body!).UseItemList.Single();
        Assert.Equal(MaterialBox, request.Key);
        // CurStack is the number held before the use, and Stack the number to open.
        Assert.Equal(held, request.Value.CurStack);
        Assert.Equal(opened, request.Value.Stack);
    }

    /// <summary>
    /// The two lines trade places over 64 units: at 32 each has an alpha of 0.5, and by 200 the
    /// change is complete.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(32, 0.5f, 0.5f)]
    [InlineData(200, 0, 1)]
    public void During_a_sale_the_line_above_the_list_fades_as_the_list_scrolls(float scrolled, float line, float brief)
    {
        Own(Wiring, [.. Enumerable.Range(1, 60)]);
        var screen = Open();
        screen.ClickBatchSaleMode();
        // Time passes before the position is noted, so that it is the resting place of the tools
        // during a sale.
        Pass(0.1f);
        float before = screen.rectTools[0].Anchored.Y;
        screen.scroll!.Offset = new(0, scrolled);
        Pass(0.1f);
        Assert.Equal(line, screen.scrollSellBar.Alpha);
        Assert.Equal(brief, screen.scrollTextSellBar.Alpha);
        Assert.Equal(scrolled > 0, screen.rectTools[0].Anchored.Y > before);
        screen.ClickBatchSaleModeCancel();
        // The tools have to be back right after the cancel, without another frame, even when the
        // list was scrolled by 200.
        Assert.Equal(before, screen.rectTools[0].Anchored.Y);
    }

    /// <summary>Opens the sale of wiring, of which the player has 35 in two stacks. Each brings 200 credits.</summary>
    UILobbyItemSellPopup OpenSale()
    {
        Own(Wiring, 30, 5);
        var popup = lobby.uiLobbyItemSellPopup;
        popup.Show(Item(Wiring));
        return popup;
    }

    /// <summary>Types the number of pieces to sell, and checks how many are sold.</summary>
    void CheckSold(UILobbyItemSellPopup popup, string typed, int sold)
    {
        // Goes through focus, text and leaving the field as a player would, since the number is
        // only settled once the field is left. The price and the rest are read after that.
        popup.count.input!.Focus();
        popup.count.input.Value = typed;
        popup.count.input.Leave();
        // For 12 pieces the price reads 2,400 with the group separator, and 23 pieces are kept.
        Assert.Equal($"{sold * 200:#,0}", popup.txtSellPrice.Value);
        Assert.Equal($"{35 - sold}", popup.txtKeep.Value);
        popup.ClickItemSell_Sell();
        var request = Json.Read<C2S_SellItem>(Server.Last.Body!).SellItemList.Single();
        Assert.Equal(Wiring, request.Key);
        // The request has one entry for the record. It gives the total of both stacks, 35, so the
        // sale isn't bound to the stack of 30.
        Assert.Equal(35, request.Value.CurStack);
        Assert.Equal(sold, request.Value.Stack);
    }

    /// <summary>
    /// The number is held between 1 and 35. Text that is no number gives 1, as do 0 and -5, while a
    /// number of twenty digits, too long for a 64-bit integer, gives 35 and not 1.
    /// </summary>
    [Theory]
    [InlineData("99", 35)]
    [InlineData("12", 12)]
    [InlineData("0", 1)]
    [InlineData("-5", 1)]
    [InlineData("99999999999999999999", 35)]
    [InlineData("many", 1)]
    public void As_many_are_sold_as_there_are_in_all_stacks_and_never_none(string typed, int sold) =>
        CheckSold(OpenSale(), typed, sold);

    /// <summary>
    /// With room for 450 credits at 200 a piece, the limit is 450 / 200 = 2.25 rounded up to 3. The
    /// last piece may pass the maximum, but no piece is sold that would bring nothing.
    /// </summary>
    [Fact]
    public void No_more_are_sold_than_the_account_has_room_for()
    {
        // Three bring more than there is room for, two bring less.
        Hub.userData.Money = (long)Data.dataSystem.GetMaxMoney() - 450;
        CheckSold(OpenSale(), "35", sold: 3);
    }

    /// <summary>
    /// The core between the two usable items is shown without isSell and must clear both buttons.
    /// The canister must then open the fuel popup, not the one for boxes.
    /// </summary>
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

    /// <summary>
    /// Only items that are both visible and obtainable have to name a place, and one place with a
    /// name is enough.
    /// </summary>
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
        // No other ship in the table yields tape 2103, so this one is added under its own group.
        // The player's ship below carries the same group.
        Data.dataShip.dic[31] = new()
        {
            id = 31,
            ShipGroupId = 3,
            TapeDriveItemId = 2103,
        };
        if (hasShip)
            Hub.userData.ShipList["31"] = new() { RecordID = "31", GroupID = 3 };
        // Single also checks that the tape lists the shop exactly once, whether it is locked or
        // not.
        var way = UILobbyItemPopup
            .PlacesOf(Data.dataItem.dic[2103])
            .Single(static it => it.m_RaderCode == RADER_DATA_LIST.RaderCode.MileageShopMove);
        Assert.Equal(!hasShip, way.m_IsLock);
    }

    /// <summary>
    /// The place is expected even though the item carries only the battle. It is made from the
    /// first part of the key, and its battle follows directly, as the index place + 1 demands.
    /// </summary>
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

    /// <summary>
    /// The callback does nothing, but its presence marks the visit as one from a battle.
    /// </summary>
    [Fact]
    public void After_a_battle_the_contents_of_a_box_are_shown_without_their_chances()
    {
        var popup = lobby.uiLobbyItemPopup;
        popup.ShowItemIndex(Utility.ToId(MaterialBox), leave: static () => { });
        Assert.True(popup.m_PackageBoxGrid.MaxCellData > 0);
        Assert.False(popup.btnDetailRandomBoxRate.obj.IsActive);
    }

    // The shop for case points opens with the shop. The lobby tells whether a place is locked.
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void After_a_battle_an_item_leads_to_where_more_of_it_is_found(int level, bool isLocked)
    {
        int left = 0;
        var popup = lobby.uiLobbyItemPopup;
        popup.ShowItemIndex(Utility.ToId(Wiring), leave: () => left++);
        // Set after the popup is shown, so a lock that was worked out on opening would be wrong in
        // one of the two cases.
        Hub.userData.Level = level;
        popup.OnClickRader(new(RADER_DATA_LIST.RaderCode.MileageShopMove, "0", "2"));
        // A count and not a flag, so that a callback that runs twice fails as well.
        Assert.Equal(1, left);
        Assert.False(popup.IsOpen);
        Assert.Equal(
            new Shortcut(
                RADER_DATA_LIST.RaderCode.MileageShopMove,
                "0",
                "2",
                BeforWindow.WindowsName.None,
                IsLock: isLocked
            ),
            Data.RaderMovePrm
        );
    }

    /// <summary>
    /// Every record is held once, so the outcome depends on its kind. Neither button is offered for
    /// tapes and case tickets.
    /// </summary>
    [Theory]
    [InlineData(Wiring, false, true)]
    [InlineData(MaterialBox, true, false)]
    [InlineData(Purse, true, false)] // is opened by selling it
    [InlineData(TernTape, false, false)] // tapes are turned in elsewhere
    [InlineData(CaseTicket, false, false)]
    public void The_kind_of_an_item_decides_whether_it_can_be_used_or_sold(string record, bool canUse, bool canSell)
    {
        Own(record, 1);
        CheckButtons(record, canUse, canSell);
    }

    /// <summary>
    /// No stack is given here. The same record shows its sell button in the cases above, so the
    /// missing stack is what hides it.
    /// </summary>
    [Fact]
    public void An_item_that_the_player_does_not_have_cannot_be_sold() =>
        CheckButtons(Wiring, canUse: false, canSell: false);

    /// <summary>
    /// Close has to be there in every case, as the other two buttons can both be missing.
    /// </summary>
    void CheckButtons(string record, bool canUse, bool canSell)
    {
        var popup = lobby.uiLobbyItemPopup;
        popup.ShowItemIndex(Utility.ToId(record), isSell: true);
        Assert.Equal(canUse, popup.btnDetailViewUse.obj.IsActive);
        Assert.Equal(canSell, popup.btnDetailViewSell.obj.IsActive);
        Assert.True(popup.btnDetailViewClose.obj.IsActive);
    }

    /// <summary>
    /// The stack of 2 brings 400 and fits into the 450 left. The stack of 30 would bring 6,000 more
    /// and is not chosen at all, unlike the sale of one item, which lowers the number.
    /// </summary>
    [Fact]
    public void No_more_is_chosen_for_sale_than_the_account_has_room_for()
    {
        Own(Wiring, 2, 30);
        Hub.userData.Money = (long)Data.dataSystem.GetMaxMoney() - 450;
        var screen = Open();
        screen.ClickBatchSaleMode();
        // The small stack has to be clicked first. Cells are told apart by their stack, so the two
        // sizes must differ or Single would throw.
        foreach (int stack in new[] { 2, 30 })
            screen.OnClickItem(Cells<UILobbyItemCell>(screen.grid).Single(it => it.m_Data.Stack == stack));
        Assert.Equal([true, false], Hub.userData.ItemList.Values.Select(screen.IsChosen));
        Assert.NotEqual("", Box.Text);
    }
}
