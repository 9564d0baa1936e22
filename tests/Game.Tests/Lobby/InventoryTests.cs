/*
 * Checks the inventory page: the order of its rows, its tabs, the marks of new items and the
 * choice of stacks for a sale. Tests first put items, slots or money into Hub.userData, then open
 * the page, and only then tap, sort or scroll. Listed turns the rows of the grid into short
 * strings such as "Core 34", so that one comparison covers which items are shown, their stacks and
 * their order.
 */
namespace Vimra.Game.Tests;

/// <summary>The list of the player's items, and the sale of several of them.</summary>
public sealed class InventoryTests : ItemTest
{
    UILobbyItem Open()
    {
        var screen = Page<UILobbyItem>("items/items");
        screen.Show();
        return screen;
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(0, 0.4f)]
    public void The_plus_is_faint_once_no_more_slots_can_be_bought(int left, float alpha)
    {
        var row = Data.dataCharge.dic[CHARGE_DATA_LIST.InventoryExtend];
        // Sets the slots as if all but the given number of purchases had been made: each adds
        // ChargeReward to the default, up to ChargeLimitCount times. With 0 left the account is at
        // its limit.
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
        // The 35 pieces of wiring outnumber the 34 cores only when both stacks are added up. A
        // sort by single stacks would put Core 34 before Wiring 30.
        Own(Wiring, 5, 30);
        Own(Core, 34);
        Own(TernTape, 50);
        Own(Canister, 1);
        // Single throws unless there is exactly one canister entry, so the mark can't land on
        // another item.
        Hub.userData.ItemList.Values.Single(static it => it.RecordID == Canister).newItem = true;
        return Open();
    }

    /// <summary>
    /// The canister leads with a stack of 1 because it is new. The others follow by totals of 50,
    /// 35 and 34, and the two stacks of wiring stay together, larger one first.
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
        // Entry 1 of the dropdown turns both the totals and the stacks of one item around, to 34,
        // 35, 50 and 5 before 30. The new item keeps its place.
        screen.sortDropDown.RefreshBtns(1);
        Assert.Equal(["Canister 1", "Core 34", "Wiring 5", "Wiring 30", "Tape 50"], Listed(screen));
    }

    /// <summary>
    /// The tape and the canister leave the list when the sale starts, and the rest keep their
    /// order.
    /// </summary>
    [Fact]
    public void Neither_tapes_nor_items_without_a_price_can_be_sold_with_the_others()
    {
        var screen = OpenWithNewCanister();
        screen.ClickBatchSaleMode();
        Assert.Equal(["Wiring 30", "Wiring 5", "Core 34"], Listed(screen));
    }

    [Fact]
    public void Items_are_no_longer_new_once_the_player_has_left_the_screen()
    {
        OpenWithNewCanister().Hide();
        Assert.DoesNotContain(Hub.userData.ItemList.Values, static it => it.newItem);
    }

    // The tabs, in their order
    const int All = 0;
    /// <summary>
    /// These are indexes into objTabs.tabs, so they have to follow the order of the tabs on the
    /// page.
    /// </summary>
    const int Tapes = 1;
    const int Materials = 2;
    const int ThingsToUse = 3;

    /// <summary>
    /// Each item has a different count, so the expected order has no ties. The new tape comes
    /// before the box although 4 is less than 5.
    /// </summary>
    UILobbyItem OpenWithNewTape()
    {
        Own(Wiring, 1);
        Own(Core, 2);
        Own(Canister, 3);
        Own(TernTape, 4);
        Own(MaterialBox, 5);
        Hub.userData.ItemList.Values.Single(static it => it.RecordID == TernTape).newItem = true;
        return Open();
    }

    [Theory]
    [InlineData(All, "Tape 4", "Box 5", "Canister 3", "Core 2", "Wiring 1")]
    [InlineData(Tapes, "Tape 4")]
    [InlineData(Materials, "Core 2", "Wiring 1")]
    [InlineData(ThingsToUse, "Box 5", "Canister 3")]
    public void Each_tab_lists_its_kinds_of_items(int tab, params string[] items)
    {
        var screen = OpenWithNewTape();
        ScreenTest.Tap(screen.objTabs.tabs[tab].Node);
        Assert.Equal(items, Listed(screen));
    }

    /// <summary>
    /// The tape is the one new item, so its own tab and the tab of all items carry the dot, and the
    /// other two don't.
    /// </summary>
    [Fact]
    public void Tabs_with_new_items_have_a_dot()
    {
        var tabs = OpenWithNewTape().objTabs.tabs;
        Assert.Equal([All, Tapes], Enumerable.Range(0, 4).Where(it => tabs[it].objHit!.IsActive));
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(32, 0.5f, 0.5f)]
    [InlineData(200, 0, 1)]
    public void During_a_sale_the_line_above_the_list_fades_as_the_list_scrolls(float scrolled, float line, float brief)
    {
        // Sixty stacks make the list long enough to scroll.
        Own(Wiring, [.. Enumerable.Range(1, 60)]);
        var screen = Open();
        screen.ClickBatchSaleMode();
        Pass(0.1f);
        float before = screen.rectTools[0].Anchored.Y;
        screen.scroll!.Offset = new(0, scrolled);
        Pass(0.1f);
        Assert.Equal(line, screen.scrollSellBar.Alpha);
        Assert.Equal(brief, screen.scrollTextSellBar.Alpha);
        Assert.Equal(scrolled > 0, screen.rectTools[0].Anchored.Y > before);
        // Cancelling puts the tools back at once: no time passes before the check, though the list
        // had been scrolled.
        screen.ClickBatchSaleModeCancel();
        Assert.Equal(before, screen.rectTools[0].Anchored.Y);
    }

    [Fact]
    public void No_more_is_chosen_for_sale_than_the_account_has_room_for()
    {
        Own(Wiring, 2, 30);
        // There is room for the price of the two pieces in the first stack.
        Hub.userData.Money = (long)Data.dataSystem.GetMaxMoney() - 450;
        var screen = Open();
        screen.ClickBatchSaleMode();
        // At 200 credits a piece the first stack brings 400 of the 450 that fit. The second would
        // add 6,000, so it is refused as a whole, not cut to a part.
        foreach (int stack in new[] { 2, 30 })
            screen.OnClickItem(Cells<UILobbyItemCell>(screen.grid).Single(it => it.m_Data.Stack == stack));
        Assert.Equal([true, false], Hub.userData.ItemList.Values.Select(screen.IsChosen));
        Assert.NotEqual("", Box.Text);
    }
}
