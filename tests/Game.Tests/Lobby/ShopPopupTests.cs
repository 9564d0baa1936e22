/*
 * Checks three popups of the shop and the gauge of spent crystals against small tables made for
 * the purpose. The constructor loads two packs of crystals and makes texts appear as their keys,
 * so tests compare keys instead of wording. Helpers such as Ask and ShowGauge build a new view at
 * each call from the present state of the player's ShopData, which a test changes beforehand.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Popups of the shop: what they tell of goods, and what the player can do there.</summary>
public sealed class ShopPopupTests : PopupTest
{
    readonly P_ShopData shop;

    // Packs of crystals: the gift of the day, and one with a bonus that is larger the first time.
    const int DailyGift = 3;
    const int PackWithBonus = 4;

    public ShopPopupTests()
    {
        Tables["ShopTabData"] = """
            TabId
            3
            """;
        Tables["ShopData"] = TableOf(
            $"Id={DailyGift} StringId=3 TabId=3 IsSell=1 RewardType=Cash Stack=10 PurchaseCount=1 ResetType=Daily Sell_CoinType=Cash",
            $"Id={PackWithBonus} StringId=4 TabId=3 IsSell=1 RewardType=Cash Stack=100 PurchaseCount=2 ResetType=Weekly"
                + " Sell_CoinType=Money Sell_Cost=10"
                + " Sale=25 Bonus_RewardType=Cash Bonus_Stack=15 FirstBonus_RewardType=Cash FirstBonus_Stack=50"
        );
        Tables["ShopString"] = """
            id,Name_US,Value_US
            3,Gift,
            4,Jar,
            """;
        // The tables must be filled before this call. ShowGauge adds its own table later and
        // therefore has to reload that one.
        Data.LoadTables();
        Data.LoadString("US");
        // This text alone needs its number filled in, so it gets a real pattern; any other key is
        // returned as it is.
        Text.Strings = static key => key == "SM_Amount_Crystals" ? "{0} Crystals" : key;
        shop = Hub.userData.ShopData;
    }

    [Fact]
    public void Mailed_contents_are_listed_with_ships_first()
    {
        Tables["ShipData"] = "id,ShipGroupId,Grade\n11,1,1";
        Data.dataShip.Reload();
        var popup = Make<UIShopPackageRewardPopup>("shop/mailed");
        // The crystals are passed first on purpose, so the expected order can't come from the
        // input.
        popup.SetItems(
            [P_RewardData.Of(RewardType.Cash, 0, 5), P_RewardData.Of(RewardType.Ship, 11, 1)],
            "One",
            "",
            static () => { }
        );
        Assert.Equal([RewardType.Ship, RewardType.Cash], Rows<P_RewardData>(popup.grid).Select(static it => it.Type));
    }

    [Fact]
    public void The_next_action_after_mailed_contents_runs_once()
    {
        var popup = Make<UIShopPackageRewardPopup>("shop/mailed");
        int followed = 0;
        popup.SetItems([P_RewardData.Of(RewardType.Cash, 0, 5)], "One", "", () => followed++);
        Assert.Equal(0, followed);
        popup.Hide();
        // A second Hide must find the action already used up; otherwise the next offer would come
        // twice.
        popup.Hide();
        Assert.Equal(1, followed);
    }

    [Fact]
    public void Without_mailed_contents_the_next_action_runs_at_once()
    {
        var popup = Make<UIShopPackageRewardPopup>("shop/mailed");
        int followed = 0;
        // With nothing to list the popup never opens, so no Hide would come to run the action.
        // SetItems has to do it.
        popup.SetItems([], "", "", () => followed++);
        Assert.Equal(1, followed);
        Assert.False(popup.IsOpen);
    }

    UILobbyShopConfirmPopup Ask(int pack)
    {
        var popup = Make<UILobbyShopConfirmPopup>("shop/confirm");
        popup.Show(Data.dataShop.dic[pack]);
        return popup;
    }

    /// <summary>
    /// A label that is off counts as empty, even if it still holds an old text.
    /// </summary>
    static string Shown(UILabel label) => label.obj.IsActive ? label.txt.Value : "";

    /// <summary>
    /// The second pack has 100 crystals and a bonus of 15, which makes 115 and 15%. The first bonus
    /// of 50 is not part of the sum, as it has a label of its own.
    /// </summary>
    [Theory]
    [InlineData(DailyGift, "10 Crystals", "", "SM_PackageGetCountD")]
    [InlineData(PackWithBonus, "115 Crystals", "15%", "SM_PackagePurchaseCountW")]
    public void A_pack_of_crystals_tells_how_many_there_are_and_how_often(
        int pack,
        string crystals,
        string bonus,
        string howOften
    )
    {
        var popup = Ask(pack);
        Assert.Equal(crystals, popup.txtExplainNoBonus.Value);
        Assert.Equal(bonus, Shown(popup.objBasicBonus));
        Assert.Equal(howOften, Shown(popup.labelLeftDay));
    }

    [Fact]
    public void A_pack_of_crystals_shows_its_first_bonus_until_it_was_bought()
    {
        Assert.Equal("50", Shown(Ask(PackWithBonus).objFirstBonus));
        // One purchase in the history is enough, though the pack can be bought twice a week.
        shop.History[$"{PackWithBonus}"] = 1;
        Assert.Equal("", Shown(Ask(PackWithBonus).objFirstBonus));
    }

    /// <summary>Shows the gauge of spent crystals, which bring gifts at 100 and 300.</summary>
    UILobbyShopCashReward ShowGauge(int spent, params string[] takenGifts)
    {
        Tables["CrystalRewardData"] = """
            Id,Condition_Count,RewardType1,RecordId1,Stack1
            1,100,Money,0,5
            2,300,Money,0,5
            """;
        Data.dataCrystalReward.Reload();
        shop.Gage = spent;
        shop.CrystalRewardList = [.. takenGifts];
        var gauge = Make<UILobbyShopCashReward>("shop/gauge");
        gauge.Refresh();
        return gauge;
    }

    /// <summary>
    /// The gauge fills from zero, not from the last gift: 150 of 300 is 0.5. At exactly 100 it
    /// stays full at the first target, taken or not, and 350 is held at 1.
    /// </summary>
    [Theory]
    [InlineData(0, "/100", 0)]
    [InlineData(100, "/100", 1)]
    [InlineData(100, "/100", 1, "1")]
    [InlineData(150, "/300", 0.5)]
    [InlineData(150, "/300", 0.5, "1")]
    [InlineData(350, "/300", 1)]
    [InlineData(350, "/300", 1, "1", "2")]
    public void The_gauge_leads_to_the_next_gift(int spent, string target, float full, params string[] takenGifts)
    {
        var gauge = ShowGauge(spent, takenGifts);
        Assert.Equal(target, gauge.txtTarget.Value);
        Assert.Equal(full, gauge.slide.Value);
    }

    /// <summary>
    /// A gift waits if it is reached and not taken. With 150 spent and the first one taken nothing
    /// waits, as the second needs 300.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(100, true)]
    [InlineData(100, false, "1")]
    [InlineData(150, true)]
    [InlineData(150, false, "1")]
    [InlineData(350, true, "1")]
    [InlineData(350, false, "1", "2")]
    public void The_gauge_calls_while_a_gift_waits(int spent, bool hasGift, params string[] takenGifts) =>
        Assert.Equal(hasGift, ShowGauge(spent, takenGifts).btnReward.objAni!.IsActive);

    [Fact]
    public void The_gauge_tells_when_all_gifts_are_taken()
    {
        // Reaching all gifts is not enough for this text; at 350 the second one must be taken too.
        Assert.NotEqual("SM_Shop_GiftsDone", ShowGauge(350, "1").txtNext.Value);
        Assert.Equal("SM_Shop_GiftsDone", ShowGauge(350, "1", "2").txtNext.Value);
    }
}
