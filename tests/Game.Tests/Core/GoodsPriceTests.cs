using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Prices of the shop's goods, and how often they can be bought.</summary>
public class GoodsPriceTests : TableTest
{
    readonly P_UserData account = new();

    [Theory]
    [InlineData("2,Item,Cash,1000,15", 850)]
    [InlineData("2,Item,Money,150,33", 101)]
    [InlineData("2,Item,Cash,999,33", 670)]
    [InlineData("2,Item,Money,2000000000,50", 1_000_000_000)]
    [InlineData("2,Item,Cash,10,100", 0)]
    [InlineData("2,Item,Cash,10,0", 10)]
    // Crystals come with the nearest discount, and of two with the even one.
    [InlineData("3,Cash,Money,10,25", 8)]
    [InlineData("3,Cash,Money,10,35", 6)]
    [InlineData("3,Cash,Money,30,5", 28)]
    [InlineData("3,Cash,Money,99,30", 69)]
    [InlineData("3,Subscribe,Cash,10,35", 7)]
    public void A_sale_takes_a_whole_number_off(string goods, int cost)
    {
        var price = Price($"0,0,{goods}");
        Assert.Equal(cost, price.Cost);
        Assert.Equal(cost * 10L, price.Total(10));
    }

    [Theory]
    [InlineData("None,0,2,Item,Cash,9,0", null, 9)]
    [InlineData("None,6,2,Item,Cash,9,0", 1, 9)]
    [InlineData("None,5,2,Item,Cash,9,0", 0, 9)]
    [InlineData("Daily,0,2,Item,Cash,9,0", null, 9)]
    [InlineData("Daily,3,2,Item,Cash,9,0", 1, 9)]
    [InlineData("Weekly,3,2,Item,Cash,9,0", 3, 9)]
    // Each purchase makes the next one dearer, and the charge has the limit.
    [InlineData("Daily,0,2,Item,ChargeData,7,0", 4, 30)]
    [InlineData("Weekly,0,2,Item,ChargeData,7,50", 6, 5)]
    [InlineData("None,0,2,Item,ChargeData,7,0", null, 10)]
    public void Limits_and_charges_are_those_of_the_running_period(string goods, int? left, int cost)
    {
        account.ShopData.DailyChargeList["1"] = 2;
        account.ShopData.History["1"] = 5;
        var price = Price(goods);
        Assert.Equal(left, price.Left);
        Assert.Equal(cost, price.Cost);
        Assert.Equal(left == 0, price.IsSoldOut);
        Assert.Equal(RewardType.Cash, price.CoinType);
    }

    [Theory]
    [InlineData("USCash,5")]
    [InlineData("ChargeData,99")]
    public void Goods_with_an_unknown_currency_are_not_for_sale(string money) =>
        Assert.False(Price($"None,0,2,Item,{money},0").IsForSale);

    GoodsPrice Price(string goods)
    {
        Tables["ShopTabData"] = """
            TabId
            1
            2
            3
            """;
        Tables["ChargeData"] = """
            Id,ChargeType,ChargeLimitCount,CoinType,CoinValue1,CoinValue2,CoinValue3
            7,Enter,6,Cash,10,20,30
            """;
        Tables["ShopData"] = $"""
            Id,ResetType,PurchaseCount,TabId,RewardType,Sell_CoinType,Sell_Cost,Sale
            1,{goods}
            """;
        var data = new Node("data").Add<PLAY_DATA>();
        data.LoadTables();
        return GoodsPrice.Of(data.dataShop.dic[1], account);
    }
}
