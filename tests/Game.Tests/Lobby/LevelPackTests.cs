/*
 * Checks how level packs are shown, sold and collected. The constructor replaces the shop tables
 * with two packs and five rewards and sets the player to level 7, between the second and third
 * reward of the first pack. Open shows the popup for that pack, and Buy writes the purchase
 * straight into the account and publishes the Shop event, as no server answers here. The tests
 * then read the popup's buttons and cells, the request for the rewards, or UILevelPackCheck.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Level packs: goods that give their rewards one by one, at certain levels.</summary>
public sealed class LevelPackTests : PopupTest
{
    // The player can buy the first pack. The second asks for level 20, and is 15% off.
    const int Pack = 1;
    const int PackForExperts = 2;

    // The rewards of the first pack. The player has reached two of their levels.
    const string FirstReward = "1";
    const string SecondReward = "2";

    readonly P_ShopData account;

    public LevelPackTests()
    {
        Tables["ShopTabData"] = """
            TabId
            2
            """;
        Tables["ShopData"] = TableOf(
            $"Id={Pack} StringId=1 TabId=2 IsSell=1 RewardType=LevelPackData RecordId=1 PurchaseCount=1 Sell_CoinType=Cash Sell_Cost=300",
            $"Id={PackForExperts} StringId=2 TabId=2 IsSell=1 RewardType=LevelPackData RecordId=2 PurchaseCount=1 Sell_CoinType=Cash"
                + " Sell_Cost=1000 Sale=15"
        );
        Tables["ShopString"] = """
            id,Name_US,Value_US
            1,One,
            2,Two,
            """;
        // GroupId ties a reward to the RecordId of its goods in ShopData: rewards 1 to 3 belong to
        // the first pack, 4 and 5 to the second.
        Tables["LevelPackData"] = $"""
            Id,GroupId,Level,RewardType1,RecordId1,Stack1
            {FirstReward},1,0,Cash,0,1
            {SecondReward},1,5,Cash,0,2
            3,1,9,Cash,0,3
            4,2,0,Cash,0,1
            5,2,20,Cash,0,1
            """;
        // The tables are read here, so they have to be filled in before this call.
        Data.LoadTables();
        Data.LoadString("US");
        Text.Strings = static key => key;
        // Level 7 reaches the rewards at 0 and 5 but not the one at 9, and stays below the 20 of
        // the second pack.
        Hub.userData.Level = 7;
        account = Hub.userData.ShopData;
    }

    UILobbyShopLevelPackPopup Open()
    {
        var popup = Make<UILobbyShopLevelPackPopup>("shop/level-pack");
        popup.Show(Data.dataShop.dic[Pack]);
        return popup;
    }

    void Buy(params string[] takenRewards)
    {
        account.LevelPackList.Add(Pack);
        account.LevelPackRewardList = [.. takenRewards];
        // The popup is already open when the account changes; this event makes it show the new
        // state.
        NetworkManager.Screens.Publish(ScreenEvent.Shop);
    }

    [Fact]
    public void A_level_pack_gives_nothing_before_it_is_bought()
    {
        var popup = Open();
        Assert.True(popup.btnPurchase.obj.IsActive);
        Assert.False(popup.objAfterPurchase.IsActive);
        popup.ClickRewardGetAll();
        Step();
        // The press is ignored altogether: without a purchase not even a request goes out.
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_level_pack_gives_all_rewards_whose_level_is_reached()
    {
        var popup = Open();
        Buy();
        Assert.False(popup.btnPurchase.obj.IsActive);
        Assert.True(popup.objAfterPurchase.IsActive);
        popup.ClickRewardGetAll();
        Step();
        // One request carries the ids of both rewards that are due. Reward 3 is left out, as it
        // needs level 9.
        Assert.Equal([FirstReward, SecondReward], Json.Read<C2S_LevelPackRewardAll>(Server.Last.Body!).RecordIDList);
    }

    [Fact]
    public void A_level_pack_gives_each_reward_once()
    {
        var popup = Open();
        Buy(FirstReward, SecondReward);
        // Both rewards within reach are taken, so there is nothing to collect although the pack
        // isn't finished.
        Assert.False(popup.btnGetAll.btn.IsInteractable);
        // The third level is still to be reached.
        Assert.False(UILevelPackCheck.IsGetAllRewarded(Pack));
        var steps = Cells<UIShopLevelPackItem>(popup.grid);
        Assert.Equal([true, true, false], steps.Select(static it => it.objComplete.IsActive));
        // The third step keeps its button visible while its level is still out of reach; the taken
        // ones show their mark instead.
        Assert.Equal([false, false, true], steps.Select(static it => it.btnReward.obj.IsActive));
    }

    [Fact]
    public void The_arrows_lead_from_pack_to_pack()
    {
        var popup = Open();
        Assert.Equal(2, popup.tabs.MaxCellData);
        CheckPack("One", hasLeft: false, hasRight: true);
        // On the first pack the left arrow is hidden, and a press that still gets through changes
        // nothing: the list does not wrap round to the last pack.
        popup.ClickLeft();
        CheckPack("One", hasLeft: false, hasRight: true);
        popup.ClickRight();
        CheckPack("Two", hasLeft: true, hasRight: false);

        void CheckPack(string name, bool hasLeft, bool hasRight)
        {
            Assert.Equal(name, popup.txtTitle.Value);
            Assert.Equal(hasLeft, popup.btnLeft.obj.IsActive);
            Assert.Equal(hasRight, popup.btnRight.obj.IsActive);
        }
    }

    [Fact]
    public void A_pack_for_a_higher_level_shows_its_price_but_is_not_for_sale()
    {
        var popup = Open();
        popup.ClickRight();
        var price = popup.btnPurchase.Get<PriceTag>()!;
        // The sale takes 15% off 1000, which leaves 850; the full price stays beside it as the old
        // one.
        Assert.Equal("850", price.txtPrice.Value);
        Assert.Equal("1,000", price.txtOld!.Value);
        Assert.True(popup.btnPurchase.Get<ButtonLook>()!.IsClosed);
    }

    [Theory]
    [InlineData(7, Pack)]
    [InlineData(1, PackForExperts)] // none can be bought yet
    public void A_pack_that_can_be_bought_is_the_one_to_offer_and_else_the_last(int level, int pack)
    {
        Hub.userData.Level = level;
        Assert.Equal(pack, UILevelPackCheck.Current!.Id);
    }

    [Fact]
    public void An_owned_level_pack_can_be_opened_although_it_is_sold_out()
    {
        // PurchaseCount is 1, so a single purchase in the history uses up the stock. Owning the
        // pack must still keep the detail button open, or its later rewards could not be reached.
        account.History[$"{Pack}"] = 1;
        account.LevelPackList.Add(Pack);
        var goods = Make<UILobbyShopItemPackage>("shop/package");
        goods.UpdateData(Data.dataShop.dic[Pack]);
        Assert.True(goods.btnDetail.objAni!.IsActive);
        Assert.False(goods.btnDetail.Get<ButtonLook>()!.IsClosed);
    }
}
