/*
 * Checks which goods the shop puts forward by itself: popups in the menu, icons on it, and the
 * level pack to which it leads. Each test fills the shop tables as text, loads them with
 * Data.LoadTables and then asks shopPackageRelatedPrintCheck. The helpers ShowPopups, Shown and
 * PackOnMenu begin with SetAllInfo, so that a changed clock, level or purchase counts in the next
 * look. Time moves through the field now, the level through Hub.userData.
 */
namespace Vimra.Game.Tests;

/// <summary>Goods that come up by themselves or have an icon on the menu, each for its time.</summary>
public sealed class ShopScheduleTests : PopupTest
{
    /// <summary>
    /// The constructor gives the clock a lambda over this field, so a new value here moves the
    /// game's time at once. Noon leaves twelve hours to the next day, on which the test of the
    /// returning popup relies.
    /// </summary>
    DateTime now = new(2027, 12, 31, 12, 0, 0, DateTimeKind.Utc);

    public ShopScheduleTests()
    {
        Hub.Clock = () => now;
        Hub.userData.Level = 5;
        Tables["ShopTabData"] = """
            TabId
            1
            2
            3
            """;
    }

    /// <summary>
    /// UnlockId equals Id, so goods n follow rule n of ShopUnlockData. With PurchaseCount=1 a
    /// single purchase uses them up.
    /// </summary>
    static string Package(int id) =>
        $"Id={id} TabId=2 IsSell=1 UnlockId={id} Sell_CoinType=Cash Sell_Cost=9 RewardType=Item RecordId=1 PurchaseCount=1";

    /// <summary>
    /// Unlike in Package, the packs share unlock rule 1, and RecordId leads to the rows of
    /// LevelPackData with that GroupId.
    /// </summary>
    static string LevelPack(int id) =>
        $"Id={id} TabId=2 IsSell=1 UnlockId=1 Sell_CoinType=Cash Sell_Cost=9 RewardType=LevelPackData RecordId={id} PurchaseCount=1";

    /// <summary>The rule of goods with a popup, from a level on.</summary>
    static string Popup(int id, int level, UNLOCK_CONTENTS screen = UNLOCK_CONTENTS.Lobby) =>
        $"Id={id} Shop_Is_View=1 Popup_UnlockCode=AccountLv Popup_UnlockValue={level} Popup_Print={screen} Popup_RemoveType=1";

    /// <summary>Lets the popups of goods come up in the menu one after the other, and closes each.</summary>
    List<int> ShowPopups(UILobbyShopPackageInformPopup popup)
    {
        var shop = Data.shopPackageRelatedPrintCheck;
        var shown = new List<int>();
        shop.SetAllInfo();
        // ShowPopup tells whether another popup came up. Each is closed at once to make way for
        // the next, and the loop ends when none is left.
        while (shop.ShowPopup(UNLOCK_CONTENTS.Lobby))
        {
            shown.Add(popup.shopData.Id);
            popup.ClickCancel();
        }
        return shown;
    }

    /// <summary>
    /// Rules must be numbered from 1 without gaps, since the goods are made as 1 to rules.Length
    /// and each names the rule of its own number. The tables have to be filled before LoadTables
    /// reads them.
    /// </summary>
    UILobbyShopPackageInformPopup LoadPopups(params string[] rules)
    {
        Tables["ShopUnlockData"] = TableOf(rules);
        Tables["ShopData"] = TableOf(Enumerable.Range(1, rules.Length).Select(Package));
        Data.LoadTables();
        return Make<UILobbyShopPackageInformPopup>("shop/inform");
    }

    [Fact]
    public void Popups_come_once_in_their_order_when_their_level_is_reached()
    {
        var popup = LoadPopups(Popup(1, level: 5) + " Popup_Order=1", Popup(2, level: 5), Popup(3, level: 6));
        // Goods 2 have no Popup_Order and come before goods 1 with order 1. Goods 3 wait for level
        // 6.
        Assert.Equal([2, 1], ShowPopups(popup));
        Assert.Empty(ShowPopups(popup));
        Hub.userData.Level = 6;
        Assert.Equal([3], ShowPopups(popup));
    }

    [Fact]
    public void Popups_for_another_screen_do_not_come_up_in_the_menu() =>
        Assert.Empty(ShowPopups(LoadPopups(Popup(1, level: 5, UNLOCK_CONTENTS.Shop))));

    [Fact]
    public void A_popup_comes_back_the_next_day_but_not_once_its_hours_are_over()
    {
        var popup = LoadPopups(Popup(1, level: 5) + " Popup_PrintTime=24 Popup_ResetType=1");
        Assert.Equal([1], ShowPopups(popup));
        // 13 hours after noon it is 01:00 on January 1: another day, yet within the 24 hours of
        // Popup_PrintTime.
        now = now.AddHours(13);
        Assert.Equal([1], ShowPopups(popup));
        // Now 37 hours have passed since the first popup, so the new day no longer brings it back.
        now = now.AddDays(1);
        Assert.Empty(ShowPopups(popup));
    }

    [Fact]
    public void Goods_have_an_icon_on_the_menu_for_a_while_or_until_they_are_bought()
    {
        Tables["ShopUnlockData"] = """
            Id,Shop_Is_View,Lobby_UnlockCode,Lobby_UnlockValue,Lobby_PrintTime,Lobby_IconRemoveType
            1,1,AccountLv,5,24,1
            2,1,AccountLv,6,-1,1
            """;
        Tables["ShopData"] = TableOf(Package(1), Package(2));
        Data.LoadTables();
        var shop = Data.shopPackageRelatedPrintCheck;
        Assert.Equal([1], Shown());
        Hub.userData.Level = 6;
        now = now.AddHours(23);
        Assert.Equal([1, 2], Shown().Order());
        // 25 hours after the first look the 24 hours of icon 1 are over, while -1 sets no limit
        // for icon 2.
        now = now.AddHours(2);
        Assert.Equal([2], Shown());
        Hub.userData.ShopData.History["2"] = 1;
        Assert.Equal([], Shown());

        List<int> Shown()
        {
            shop.SetAllInfo();
            var icons = shop.Icons.ToList();
            icons.ForEach(UIShopPackageRelatedPrintCheck.NoteIcon);
            return icons.ConvertAll(static it => it.shopId);
        }
    }

    [Fact]
    public void Of_several_level_packs_only_the_highest_comes_up_by_itself()
    {
        Tables["ShopUnlockData"] = TableOf(Popup(1, level: 5));
        Tables["ShopData"] = TableOf(LevelPack(1), LevelPack(2));
        Tables["LevelPackData"] = """
            Id,GroupId,Level,RewardType1,RecordId1,Stack1
            1,1,0,Cash,0,1
            2,2,0,Cash,0,1
            """;
        Data.LoadTables();
        var popup = Make<UILobbyShopLevelPackPopup>("shop/level-pack");
        var shop = Data.shopPackageRelatedPrintCheck;
        shop.SetAllInfo();
        Assert.True(shop.ShowPopup(UNLOCK_CONTENTS.Lobby));
        Assert.Equal(2, popup.shopData.Id);
        popup.ClickCancel();
        // Pack 1 was not shown, yet it doesn't follow once pack 2 is closed.
        Assert.False(shop.ShowPopup(UNLOCK_CONTENTS.Lobby));
    }

    /// <summary>
    /// Offers two level packs on the menu, the second of them from level 9 on. Each has a reward for nothing and one for its level.
    /// </summary>
    void OfferLevelPacks()
    {
        Tables["ShopUnlockData"] = """
            Id,Shop_Is_View,Lobby_UnlockCode,Lobby_UnlockValue,Lobby_PrintTime,Lobby_IconRemoveType
            1,1,AccountLv,2,-1,0
            """;
        // Both packs hang on rule 1 from level 2 on. The highest Level in the group of a pack, 3
        // or 9, decides when the menu leads to it, so level 8 still gives pack 1.
        Tables["ShopData"] = TableOf(LevelPack(1), LevelPack(2));
        Tables["LevelPackData"] = """
            Id,GroupId,Level,RewardType1,RecordId1,Stack1
            1,1,0,Cash,0,1
            2,1,3,Cash,0,1
            3,2,0,Cash,0,1
            4,2,9,Cash,0,1
            """;
        Data.LoadTables();
    }

    /// <summary>The level pack to which the menu leads; null for none.</summary>
    static int? PackOnMenu()
    {
        Data.shopPackageRelatedPrintCheck.SetAllInfo();
        return Data.shopPackageRelatedPrintCheck.LevelPack?.shopId;
    }

    [Theory]
    [InlineData(8, 1)]
    [InlineData(9, 2)]
    public void The_menu_leads_to_the_last_level_pack_that_the_player_has_reached(int level, int pack)
    {
        OfferLevelPacks();
        Hub.userData.Level = level;
        Assert.Equal(pack, PackOnMenu());
    }

    [Fact]
    public void The_menu_leads_to_a_bought_level_pack_until_all_its_rewards_are_taken()
    {
        OfferLevelPacks();
        Hub.userData.Level = 9;
        Hub.userData.ShopData.LevelPackList.Add(1);
        // Level 9 by itself would lead to pack 2, but the bought pack 1 still has the rewards 1
        // and 2 to give.
        Assert.Equal(1, PackOnMenu());
        Hub.userData.ShopData.LevelPackRewardList = ["1", "2"];
        Assert.Equal(2, PackOnMenu());
    }

    [Fact]
    public void The_menu_has_no_level_pack_once_the_rewards_of_all_are_taken()
    {
        OfferLevelPacks();
        Hub.userData.Level = 9;
        Hub.userData.ShopData.LevelPackList.UnionWith([1, 2]);
        Hub.userData.ShopData.LevelPackRewardList = ["1", "2", "3", "4"];
        Assert.Null(PackOnMenu());
    }
}
