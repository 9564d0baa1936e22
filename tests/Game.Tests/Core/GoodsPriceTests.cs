/*
 * Checks the cost, limit and currency that GoodsPrice works out for goods of the shop. Price
 * writes tables with one item, loads them into a new PLAY_DATA and asks for the item's price with
 * the purchases of the shared account.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Prices of the shop's goods, and how often they can be bought.</summary>
public sealed class GoodsPriceTests : TableTest
{
    const int OtherTab = 2;
    const int CrystalTab = 3;

    // The charge whose price rises with each purchase
    const int DearerEachTime = 7;

    // The player has bought the goods twice today, and five times in all.
    readonly P_UserData account = new() { ShopData = { DailyChargeList = { ["1"] = 2 }, History = { ["1"] = 5 } } };

    /// <summary>The price of goods that name only the cells that matter.</summary>
    GoodsPrice Price(string cells)
    {
        Tables["ShopTabData"] = "TabId\n1\n2\n3";
        // The charge allows 6 purchases and names prices for the first three.
        Tables["ChargeData"] = TableOf(
            $"Id={DearerEachTime} ChargeType=Enter ChargeLimitCount=6 CoinType=Cash CoinValue1=10 CoinValue2=20 CoinValue3=30"
        );
        Tables["ShopData"] = TableOf($"Id=1 {cells}");
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        return GoodsPrice.Of(data.dataShop.dic[1], account);
    }

    /// <summary>
    /// The discount is rounded down: 33 % of 150 is 49.5, so 49 comes off and 101 is left. Two
    /// billion times 50 exceeds 32 bits on the way to the result.
    /// </summary>
    [Theory]
    [InlineData(1000, 15, 850)]
    [InlineData(150, 33, 101)]
    [InlineData(999, 33, 670)]
    [InlineData(2_000_000_000, 50, 1_000_000_000)]
    [InlineData(10, 100, 0)]
    [InlineData(10, 0, 10)]
    public void A_sale_takes_a_whole_number_off(int usual, int percent, int cost)
    {
        var price = Price($"TabId={OtherTab} RewardType=Item Sell_CoinType=Cash Sell_Cost={usual} Sale={percent}");
        Assert.Equal(cost, price.Cost);
        // The total has to be a long, as ten times a billion doesn't fit an int.
        Assert.Equal(cost * 10L, price.Total(10));
    }

    /// <summary>
    /// Here the discount is rounded to the nearest number, and halves to the even one: 2.5 becomes
    /// 2 and the cost 8, 3.5 becomes 4 and the cost 6. Other goods in the same tab still round
    /// down, from 3.5 to 3.
    /// </summary>
    [Theory]
    [InlineData(RewardType.Cash, 10, 25, 8)]
    [InlineData(RewardType.Cash, 10, 35, 6)]
    [InlineData(RewardType.Cash, 30, 5, 28)]
    [InlineData(RewardType.Cash, 99, 30, 69)]
    [InlineData(RewardType.Subscribe, 10, 35, 7)] // not a pack of crystals
    public void Crystals_come_with_the_nearest_discount_and_of_two_with_the_even_one(
        RewardType goods,
        int usual,
        int percent,
        int cost
    ) =>
        Assert.Equal(
            cost,
            Price($"TabId={CrystalTab} RewardType={goods} Sell_CoinType=Money Sell_Cost={usual} Sale={percent}").Cost
        );

    /// <summary>
    /// A limit of 0 means none, so null is left. Otherwise the account's 5 purchases count for
    /// None, its 2 of today for Daily, and none for Weekly.
    /// </summary>
    [Theory]
    [InlineData(ShopResetType.None, 0, null)]
    [InlineData(ShopResetType.None, 6, 1)]
    [InlineData(ShopResetType.None, 5, 0)]
    [InlineData(ShopResetType.Daily, 0, null)]
    [InlineData(ShopResetType.Daily, 3, 1)]
    [InlineData(ShopResetType.Weekly, 3, 3)]
    public void A_limit_counts_the_purchases_of_its_period(ShopResetType period, int limit, int? left)
    {
        var price = Price(
            $"ResetType={period} PurchaseCount={limit} TabId={OtherTab} RewardType=Item Sell_CoinType=Cash Sell_Cost=9"
        );
        Assert.Equal(left, price.Left);
        Assert.Equal(left == 0, price.IsSoldOut);
        Assert.Equal(9, price.Cost);
    }

    /// <summary>
    /// Two purchases today leave 4 of 6 and make the third price, 30, due. This week there are
    /// none, so the first price of 10 is halved to 5. Without a period there is no limit, and the
    /// price stays at the first.
    /// </summary>
    [Theory]
    [InlineData(ShopResetType.Daily, 0, 4, 30)]
    [InlineData(ShopResetType.Weekly, 50, 6, 5)]
    [InlineData(ShopResetType.None, 0, null, 10)]
    public void A_charge_has_the_limit_and_makes_each_purchase_dearer(
        ShopResetType period,
        int percent,
        int? left,
        int cost
    )
    {
        var price = Price(
            $"ResetType={period} TabId={OtherTab} RewardType=Item Sell_CoinType=ChargeData Sell_Cost={DearerEachTime} Sale={percent}"
        );
        Assert.Equal(left, price.Left);
        Assert.Equal(cost, price.Cost);
        // The currency is that of the charge, not the ChargeData which the goods name.
        Assert.Equal(RewardType.Cash, price.CoinType);
    }

    [Theory]
    [InlineData(RewardType.USCash, 5)]
    [InlineData(RewardType.ChargeData, 99)] // there is no such charge
    public void Goods_with_an_unknown_currency_are_not_for_sale(RewardType currency, int cost) =>
        Assert.False(Price($"TabId={OtherTab} RewardType=Item Sell_CoinType={currency} Sell_Cost={cost}").IsForSale);
}
