/*
 * Covers the goods as the shop draws them, the tabs and their dots, and the ways into the shop and
 * out of it. Tests of goods set the level or the counts of purchases, pass a table row to
 * UpdateData, and turn the visible parts into a word such as "locked". Tests of ways call
 * Purchase.OfferMore or an entry of Lobby.Places and read where the player arrives. The field shop
 * is the player's own ShopData, so what a test writes there is what the pages read.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The goods of the shop, its tabs, and the ways that lead there and on.</summary>
public sealed class ShopPageTests : PageTest
{
    // Goods in the game's own table. The weekly package opens with level 5 and is sold twice a week.
    const int PackageOfEvent = 202;
    const int WeeklyPackage = 203;
    const int FreeCrystals = 301;
    const int DailyCrystals = 302;

    readonly P_ShopData shop;

    public ShopPageTests()
    {
        shop = Hub.userData.ShopData;
        Hub.userData.Cash = 5000;
    }

    /// <summary>
    /// The level is checked at its edge, 4 against 5, and the count at its limit: one purchase of
    /// two leaves the package for sale, the second ends it.
    /// </summary>
    [Theory]
    [InlineData(4, 0, "locked")]
    [InlineData(5, 0, "for sale")]
    [InlineData(5, 1, "for sale")]
    [InlineData(5, 2, "sold out")]
    public void Packages_open_with_a_level_and_are_sold_as_often_as_they_say(int level, int bought, string state)
    {
        Hub.userData.Level = level;
        shop.WeeklyChargeList[$"{WeeklyPackage}"] = bought;
        var goods = Make<UILobbyShopItemPackage>("shop/package");
        goods.UpdateData(Data.dataShop.dic[WeeklyPackage]);
        Assert.Equal(state, StateOf(goods));

        // A locked and a sold out package both show objLock, and the icon tells them apart. The
        // second answer is expected by no case; it makes a failure readable.
        static string StateOf(UILobbyShopItemPackage goods) =>
            goods.btnDetail.obj.IsActive ? "for sale"
            : !goods.objLock!.obj.IsActive ? "neither for sale nor closed"
            : goods.objLockIcon!.IsActive ? "locked"
            : "sold out";
    }

    /// <summary>
    /// The free crystals end with one purchase, while the others are still for sale after two.
    /// </summary>
    [Theory]
    [InlineData(FreeCrystals, 0, "free")]
    [InlineData(FreeCrystals, 1, "taken")]
    [InlineData(DailyCrystals, 1, "for sale")]
    [InlineData(DailyCrystals, 2, "for sale")]
    public void Crystals_of_the_day_are_free_once_or_for_sale(int id, int bought, string state)
    {
        shop.DailyChargeList[$"{id}"] = bought;
        var goods = Make<UILobbyShopItemCrystal>("shop/crystal");
        goods.UpdateData(Data.dataShop.dic[id]);
        Assert.Equal(state, StateOf(goods));

        // The order of the questions decides: the marks for free and taken come before the lock,
        // and what shows none of them is for sale.
        static string StateOf(UILobbyShopItemCrystal goods) =>
            goods.objFree.IsActive ? "free"
            : goods.objComplete.IsActive ? "taken"
            : goods.objLock!.obj.IsActive ? "sold out"
            : "for sale";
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
        // This entry takes the place of the real page and just notes the value of the shortcut, so
        // no page has to be built.
        Lobby.Places[place] = new() { Open = to => arrived = to.Value };
        Purchase.OfferMore(coin);
        Assert.Equal(question, Lobby.popup.txt.Value);
        // Nothing may open before the player has agreed.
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
        // The shop was open already and only changes its tab, so no window is noted to return to.
        Assert.Empty(Data.m_BeforWindowList);
    }

    /// <summary>Takes a shortcut to the shop, and tells the tab that opens.</summary>
    /// <param name="goods">The goods to which the shortcut leads; -1 for a whole tab.</param>
    int FollowShortcut(string value, int goods = -1)
    {
        var counter = Page<UILobbyShop>("shop/shop");
        var way = new Shortcut(
            RADER_DATA_LIST.RaderCode.ShopMove,
            value,
            "",
            BeforWindow.WindowsName.None,
            Select: goods
        );
        // The shortcut goes through the table of places, as a press would, so the test covers that
        // entry together with the page.
        Lobby.Places[way.Code].Open(way);
        Assert.True(counter.IsOpen);
        return counter.curTab;
    }

    [Fact]
    public void Shortcuts_to_the_shop_open_their_tab()
    {
        Assert.Equal(ShopTabType.Crystal, FollowShortcut("0"));
        Assert.Equal(ShopTabType.LuckyBox, FollowShortcut("1"));
        Assert.Equal(ShopTabType.Package, FollowShortcut("2"));
    }

    /// <summary>
    /// The shortcut names no tab, so the shop has to find it from the goods.
    /// </summary>
    [Fact]
    public void A_shortcut_to_a_certain_case_opens_the_tab_of_cases() =>
        Assert.Equal(ShopTabType.LuckyBox, FollowShortcut("", goods: 104));

    /// <param name="goods">The goods to which the list scrolls: -1 for its top, 0 if it is to stay.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(-1, false)]
    public void The_shop_opens_at_its_top_unless_its_list_is_to_stay(int goods, bool isKept)
    {
        var counter = Page<UILobbyShop>("shop/shop");
        counter.Show();
        counter.ItemLuckyBox.SetPosition(2);
        float place = counter.ItemLuckyBox.Place;
        // Without this check the test would prove nothing: if the list had not moved, its old
        // place and its top would both be 0.
        Assert.True(place > 0);
        counter.Hide();
        counter.Show(ShopTabType.LuckyBox, goods);
        Assert.Equal(isKept ? place : 0, counter.ItemLuckyBox.Place);
    }

    [Fact]
    public void Goods_of_an_event_tell_how_long_they_are_there_and_what_they_save()
    {
        var row = Data.dataShop.dic[PackageOfEvent];
        // Two things make the goods part of a running event: the mark in the row, and dates that
        // enclose the present, here from yesterday until three days ahead.
        row.IsLimit = true;
        var sale = new P_PickUpEventData { ShopRecordID = $"{PackageOfEvent}" };
        sale.BeginDate = Now.AddDays(-1);
        sale.EndDate = Now.AddDays(3);
        Data.pickUpEvent.SetData([sale]);
        Hub.userData.Level = 20;
        var goods = Make<UILobbyShopItemPackage>("shop/package");
        goods.UpdateData(row);
        Assert.Equal("20", goods.saleLabel!.txt.Value);
        Assert.True(goods.daysLabel!.obj.IsActive);
        // Other goods, which the same part of the list shows next, have neither.
        goods.UpdateData(Data.dataShop.dic[WeeklyPackage]);
        Assert.False(goods.saleLabel.obj.IsActive);
        Assert.False(goods.daysLabel.obj.IsActive);
    }

    [Fact]
    public void The_tab_of_crystals_has_a_dot_until_the_free_ones_are_taken()
    {
        var counter = Page<UILobbyShop>("shop/shop");
        counter.Show();
        Assert.True(Data.dataShop.IsGetCrystalFreeData());
        Assert.Equal([false, false, true], Dots());
        shop.DailyChargeList[$"{FreeCrystals}"] = 1;
        // The count is written by hand, not by an answer of the server, so the test itself tells
        // the open page to look again.
        NetworkManager.Screens.Publish(ScreenEvent.Shop);
        Assert.False(Data.dataShop.IsGetCrystalFreeData());
        Assert.Equal([false, false, false], Dots());

        // Tabs may lack a dot object; that counts as no dot.
        IEnumerable<bool> Dots() =>
            counter.rectTabContent.tabs.Select(static it => it.objHit.OrNull()?.IsActive == true);
    }
}
