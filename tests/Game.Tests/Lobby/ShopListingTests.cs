/*
 * Loads small tables of goods and checks which ids a tab lists, and in what order. LoadGoods
 * replaces the tables of tabs, unlock rules and goods and reads them in; Listed then has the shop
 * work out its lists anew and returns the ids of one tab. A test can therefore change the player's
 * level or history between two calls and compare the results.
 */
namespace Vimra.Game.Tests;

/// <summary>Which goods each tab of the shop lists, and in which order.</summary>
public sealed class ShopListingTests : PopupTest
{
    // Rules of goods: for level 9 and shown or hidden until then, and always open, but gone or still shown when they are sold
    // out.
    const int ShownUntilLevel9 = 1;
    const int HiddenUntilLevel9 = 2;
    const int GoneWhenSoldOut = 3;
    const int ShownWhenSoldOut = 4;

    // The tabs of the shop
    const int Cases = 1;
    const int Packages = 2;
    const int Crystals = 3;

    /// <summary>
    /// Goods are written as "Name=value" pairs, and each gets RewardType=Item added. The tables
    /// have to be set before LoadTables reads them.
    /// </summary>
    void LoadGoods(params string[] goods)
    {
        Tables["ShopTabData"] = $"TabId\n{Cases}\n{Packages}\n{Crystals}";
        Tables["ShopUnlockData"] = $"""
            Id,Shop_Is_View,Shop_UnlockCode,Shop_UnlockValue,Shop_RemoveType
            {ShownUntilLevel9},1,AccountLv,9,0
            {HiddenUntilLevel9},0,AccountLv,9,0
            {GoneWhenSoldOut},1,None,0,1
            {ShownWhenSoldOut},1,None,0,2
            """;
        Tables["ShopData"] = TableOf(goods.Select(static it => $"{it} RewardType=Item"));
        Data.LoadTables();
    }

    static IEnumerable<int> Listed(int tab)
    {
        // SetAllInfo runs at each call; without it a new level or purchase might not show in the
        // list.
        var shop = Data.shopPackageRelatedPrintCheck;
        shop.SetAllInfo();
        return shop.GoodsOf(tab).Select(static it => it.Id);
    }

    [Fact]
    public void Cases_that_are_open_come_first_and_those_of_an_event_only_while_it_runs()
    {
        LoadGoods(
            $"Id=11 TabId={Cases} IsSell=1 Order=1 GachaType=11 UnlockId={ShownUntilLevel9}",
            $"Id=12 TabId={Cases} IsSell=1 Order=2 GachaType=12",
            $"Id=13 TabId={Cases} IsSell=1 Order=3 GachaType=11",
            $"Id=14 TabId={Cases} IsSell=1 Order=4 GachaType=31 IsLimit=1" // of an event that doesn't run
        );
        // Case 11 is still locked and goes last despite its Order of 1. Case 13 stands before 12
        // because of its GachaType, although its Order is higher.
        Assert.Equal([13, 12, 11], Listed(Cases));
        Hub.userData.Level = 9;
        Assert.Equal([11, 13, 12], Listed(Cases));
    }

    [Fact]
    public void Packages_that_are_sold_out_come_last_or_not_at_all()
    {
        LoadGoods(
            $"Id=22 TabId={Packages} IsSell=1 Order=2 UnlockId={GoneWhenSoldOut} PurchaseCount=1",
            $"Id=23 TabId={Packages} IsSell=1 Order=3 UnlockId={ShownWhenSoldOut} PurchaseCount=1",
            $"Id=24 TabId={Packages} IsSell=1 Order=4 UnlockId={ShownWhenSoldOut}", // never sold out
            $"Id=26 TabId={Packages} IsSell=1 Order=6"
        );
        Assert.Equal([22, 23, 24, 26], Listed(Packages));
        // One purchase uses up both packages: 22 disappears, 23 moves behind 26.
        Hub.userData.ShopData.History["22"] = Hub.userData.ShopData.History["23"] = 1;
        Assert.Equal([24, 26, 23], Listed(Packages));
    }

    [Fact]
    public void Goods_that_are_hidden_until_later_or_not_for_sale_are_not_listed()
    {
        LoadGoods($"Id=21 TabId={Packages} IsSell=1 UnlockId={HiddenUntilLevel9}", $"Id=25 TabId={Packages} IsSell=0");
        Assert.Empty(Listed(Packages));
        // This tab is in the table but has no goods, and must give an empty list instead of
        // failing.
        Assert.Empty(Listed(Crystals));
    }
}
