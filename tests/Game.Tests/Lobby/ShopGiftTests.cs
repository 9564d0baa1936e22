namespace Vimra.Game.Tests;

/// <summary>Gifts of the shop, for members and for spent crystals.</summary>
public sealed class ShopGiftTests : PageTest
{
    // The membership in the game's own table of goods
    const int Membership = 221;

    // The spent crystals that bring the third gift in the game's own table
    const int CrystalsForThirdGift = 600;

    static P_ShopData Shop => NetworkManager.ins.userData.ShopData;

    /// <summary>Opens the gifts for spent crystals. The player has reached three of them, and taken the first.</summary>
    UILobbyShopCrystalPurchaseRewardPopup OpenGifts()
    {
        Shop.Gage = CrystalsForThirdGift;
        Shop.CrystalRewardList = ["1"];
        var popup = Make<UILobbyShopCrystalPurchaseRewardPopup>("shop/gifts");
        popup.Show();
        return popup;
    }

    [Fact]
    public void Spent_crystals_bring_all_gifts_that_they_have_reached()
    {
        OpenGifts().ClickRewardGetAll();
        Assert.Equal(["2", "3"], Sent<C2S_CrystalRewardAll>().RecordIDList);
    }

    [Fact]
    public void A_press_takes_a_single_gift_only_if_it_was_reached_and_not_taken()
    {
        foreach (var gift in Cells<UILobbyShopCrystalPurchaseRewardPopupItem>(OpenGifts().grid))
            if (gift.m_Data.Id != 2)
                gift.ClickGet();
        Assert.Equal("3", Sent<C2S_CrystalReward>().RecordID);
        Assert.Single(Server.Got);
    }

    void CollectGiftsOfMember()
    {
        Shop.SubscribeList[$"{Membership}"] = new() { EndDate = Now.AddDays(3) };
        var page = Page<UILobbyMemberShip>("shop/member");
        page.Show(Data.dataShop.dic[Membership]);
        page.ClickGetAll();
        Step();
    }

    [Fact]
    public void Members_collect_their_gifts()
    {
        CollectGiftsOfMember();
        Assert.Equal($"{Membership}", Sent<C2S_MemberShipDailyReward>().ShopRecordID);
    }

    [Fact]
    public void Members_collect_their_gifts_once_a_day()
    {
        Hub.userData.DailyData.MemberShipReward.Add($"{Membership}");
        CollectGiftsOfMember();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void The_gifts_of_members_wait_for_room_in_the_inventory()
    {
        Hub.userData.InventorySlot = 0;
        CollectGiftsOfMember();
        Assert.Empty(Server.Got);
    }
}
