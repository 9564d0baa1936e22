/*
 * Checks how many tapes case points can buy, at which price, and which tapes the shop lists. Some
 * tests call the calculation in UILobbyItemBuyPopup directly, others open its popup, press an item
 * of the shop, or open the whole page. The player's ships, points and tapes in Hub.userData decide
 * the results together with the ship table, which several helpers load anew for their own ships. A
 * helper must set these before it opens a popup or page, and later changes reach an open one
 * through a new event table or a published screen event.
 */
namespace Vimra.Game.Tests;

/// <summary>The shop where players buy tapes for their ships with case points.</summary>
public sealed class TapeShopTests : PageTest
{
    /// <summary>
    /// The tape in the constructor's ship table. The need of 370 is 20 + 50 + 100 + 200; the 10 of
    /// the first grade don't count, as the player has that grade.
    /// </summary>
    const string TernTape = "2101";

    // A Tern of the first grade needs 370 tapes for the others.
    public TapeShopTests()
        : base(
            (
                "ShipData",
                $"""
                id,ShipGroupId,Grade,type_side,TapeDriveItemId,TapeDriveItemCount
                11,1,1,1,{TernTape},10
                12,1,2,1,{TernTape},20
                13,1,3,1,{TernTape},50
                14,1,4,1,{TernTape},100
                15,1,5,1,{TernTape},200
                """
            )
        ) { }

    /// <summary>
    /// Sets the whole stack under the tape's id, so a second call replaces the number and doesn't
    /// add to it.
    /// </summary>
    void Own(string tape, int count) =>
        Hub.userData.ItemList[tape] = new()
        {
            ItemID = tape,
            RecordID = tape,
            Stack = count,
        };

    /// <summary>The packs of tapes that a player of a Tern can buy for case points.</summary>
    int PacksFor(int points, int heldTapes = 0, int cost = 40, int tapesInPack = 5)
    {
        // Ship 11 is the first grade of its group, so the four higher grades are still to be paid
        // for.
        Hub.userData.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        Hub.userData.GachaPoint = points;
        Own(TernTape, heldTapes);
        var pack = new GACHASHOP_DATA
        {
            RewardType = RewardType.Item,
            RecordId = TernTape,
            Cost = cost,
            Stack = tapesInPack,
        };
        // The result is the smaller of two limits. 120 points at 40 pay for 3 packs, though the
        // ship could use 74; with 100,000 points the need of 370 tapes in packs of 5 sets the
        // limit of 74.
        return UILobbyItemBuyPopup.GetMaxCount(pack, Hub.userData);
    }

    [Theory]
    [InlineData(120, 3)]
    [InlineData(39, 0)]
    public void Tapes_are_sold_as_long_as_the_points_last(int points, int packs) =>
        Assert.Equal(packs, PacksFor(points));

    [Theory]
    [InlineData(0, 74)]
    [InlineData(368, 1)]
    [InlineData(370, 0)] // as many as the grades still need
    public void Points_buy_no_more_tapes_than_the_ship_can_use(int heldTapes, int packs) =>
        Assert.Equal(packs, PacksFor(100_000, heldTapes));

    [Fact]
    public void A_pack_without_a_price_and_a_number_counts_as_one_tape() =>
        Assert.Equal(4, PacksFor(100_000, heldTapes: 366, cost: 0, tapesInPack: 0));

    /// <summary>Opens the popup that sells tapes for 30 case points, or for 24 while an event makes them cheaper.</summary>
    UILobbyItemBuyPopup OpenTapes(int points)
    {
        Hub.userData.GachaPoint = points;
        var popup = Make<UILobbyItemBuyPopup>("shop/buy");
        // The goods come from the shop's own list, so the price of 30 is the one in the data and
        // not one made up here.
        popup.Show(UILobbyLuckyShop.Goods.Find(static it => it.RecordId == TernTape)!);
        return popup;
    }

    void BeginCheapWeek()
    {
        // The event begins at this very moment, so the tests also rely on its first instant being
        // part of it.
        var now = Hub.GetCurrentTime();
        Data.mileageShopEvent.SetData([
            new()
            {
                GroupID = 1,
                BeginDate = now,
                EndDate = now.AddDays(7),
            },
        ]);
    }

    [Fact]
    public void The_price_of_tapes_changes_while_they_are_being_bought()
    {
        var popup = OpenTapes(points: 30);
        Assert.Equal("30", popup.txtBuyPrice.Value);
        // The popup is already open and isn't shown again, so it has to follow the event table by
        // itself.
        BeginCheapWeek();
        Assert.Equal("24", popup.txtBuyPrice.Value);
    }

    [Fact]
    public void Players_who_can_no_longer_pay_are_back_at_the_page()
    {
        BeginCheapWeek();
        // 28 points lie between the two prices: enough for 24, too few for 30. When the event is
        // taken away, the popup must close.
        var popup = OpenTapes(points: 28);
        Data.mileageShopEvent.SetData([]);
        Assert.False(popup.IsOpen);
        // While the popup fades, a new price doesn't open it again.
        Hub.userData.GachaPoint = 30;
        // The player could pay 30 now, so only the fact that the popup is closing keeps it shut.
        NetworkManager.Screens.Publish(ScreenEvent.Events);
        Assert.False(popup.IsOpen);
    }

    const string GannetTape = "2102";
    const int PriceOfTape = 40;

    // The tapes that the Gannet's next grade takes.
    const int TapesForGannet = 370;

    /// <summary>Presses tapes for the Gannet in the shop for case points.</summary>
    void PressTapes(int points, int held)
    {
        // Replaces the ship table with one where the Gannet has a single higher grade, so the need
        // is just that row's 370 tapes.
        Load(
            "ShipData",
            $"""
            id,ShipGroupId,Grade,type_side,TapeDriveItemId,TapeDriveItemCount
            21,2,1,1,{GannetTape},10
            22,2,2,1,{GannetTape},{TapesForGannet}
            """,
            Data.dataShip
        );
        Hub.userData.ShipList["21"] = new() { RecordID = "21", GroupID = 2 };
        Hub.userData.GachaPoint = points;
        Own(GannetTape, held);
        // The item opens the popup through the lobby, so it has to be there before the click.
        Lobby.uiLobbyItemBuyPopup = Make<UILobbyItemBuyPopup>("shop/buy");
        var goods = Make<UILobbyLuckyShopItem>("shop/ware");
        goods.UpdateData(UILobbyLuckyShop.Goods.Find(static it => it.RecordId == GannetTape)!);
        goods.ClickItem();
    }

    [Fact]
    public void Case_points_buy_tapes_that_the_ship_can_use()
    {
        // The edge of both conditions: points for exactly one tape, and exactly one tape missing.
        PressTapes(PriceOfTape, TapesForGannet - 1);
        Assert.True(Lobby.uiLobbyItemBuyPopup.IsOpen);
        Assert.Equal("", Told);
    }

    [Theory]
    [InlineData(PriceOfTape - 1, 0, "SM_GachaTicketLack")]
    [InlineData(PriceOfTape, TapesForGannet, "SM_MaxGrade_NotPurchase")]
    public void Tapes_that_cannot_be_paid_or_used_are_not_sold(int points, int held, string told)
    {
        PressTapes(points, held);
        Assert.False(Lobby.uiLobbyItemBuyPopup.IsOpen);
        Assert.Equal(told, Told);
    }

    const string PloverTape = "2103";

    /// <summary>Opens the shop for case points. The player has a Gannet, and a Plover of the dark side.</summary>
    UILobbyLuckyShop OpenPointsShop()
    {
        // Group 4 is in the table but not among the player's ships, so its tape 2104 must not be
        // listed. The Gannet is of side 1 and the Plover of side 2.
        Load(
            "ShipData",
            $"""
            id,ShipGroupId,Grade,type_side,HiddenGrade,TapeDriveItemId,TapeDriveItemCount
            21,2,1,1,1,{GannetTape},10
            22,2,2,1,1,{GannetTape},20
            31,3,1,2,1,{PloverTape},10
            32,3,2,2,1,{PloverTape},20
            41,4,1,1,1,2104,10
            42,4,2,1,1,2104,20
            """,
            Data.dataShip
        );
        Hub.userData.ShipList["21"] = new() { RecordID = "21", GroupID = 2 };
        Hub.userData.ShipList["31"] = new() { RecordID = "31", GroupID = 3 };
        var page = Page<UILobbyLuckyShop>("shop/points");
        page.Show();
        return page;
    }

    [Fact]
    public void Case_points_are_for_tapes_of_own_ships_in_the_order_of_their_sides()
    {
        const int DarkSideFirst = 1;
        var page = OpenPointsShop();
        Assert.Equal([GannetTape, PloverTape], Listed());
        page.dropDown.RefreshBtns(DarkSideFirst);
        Assert.Equal([PloverTape, GannetTape], Listed());

        // Reads the rows afresh at each call, so it shows the order after the choice in the
        // drop-down.
        IEnumerable<string> Listed() => Rows<GACHASHOP_DATA>(page.grid).Select(static it => it.RecordId);
    }

    [Fact]
    public void The_shop_for_case_points_tells_when_the_player_has_all_tapes()
    {
        var page = OpenPointsShop();
        Assert.Equal("SM_Shop_ToSpend", page.txtUse.Value);
        // Each ship has one grade to go, which takes 20 tapes, so 20 of each leave nothing to
        // spend points on.
        Own(GannetTape, 20);
        Own(PloverTape, 20);
        // The page doesn't look at the items by itself here; the event makes it count again.
        NetworkManager.Screens.Publish(ScreenEvent.Shop);
        Assert.Equal("SM_Shop_PointsDone", page.txtUse.Value);
    }
}
