namespace Vimra.Game.Tests;

/// <summary>Tapes for ships, which players buy for case points.</summary>
public sealed class TapeShopTests : PageTest
{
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

    /// <summary>The packs of tapes that a player of a Tern can buy for case points.</summary>
    int PacksFor(int points, int heldTapes = 0, int cost = 40, int tapesInPack = 5)
    {
        Hub.userData.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        Hub.userData.GachaPoint = points;
        Hub.userData.ItemList["1"] = new()
        {
            ItemID = "1",
            RecordID = TernTape,
            Stack = heldTapes,
        };
        var pack = new GACHASHOP_DATA
        {
            RewardType = RewardType.Item,
            RecordId = TernTape,
            Cost = cost,
            Stack = tapesInPack,
        };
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
        popup.Show(UILobbyLuckyShop.Goods.Find(static it => it.RecordId == TernTape)!);
        return popup;
    }

    void BeginCheapWeek()
    {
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
        BeginCheapWeek();
        Assert.Equal("24", popup.txtBuyPrice.Value);
    }

    [Fact]
    public void Players_who_can_no_longer_pay_are_back_at_the_page()
    {
        BeginCheapWeek();
        var popup = OpenTapes(points: 28);
        Data.mileageShopEvent.SetData([]);
        Assert.False(popup.IsOpen);
        // While the popup fades, a new price doesn't open it again.
        Hub.userData.GachaPoint = 30;
        NetworkManager.Screens.Publish(ScreenEvent.Events);
        Assert.False(popup.IsOpen);
    }
}
