/*
 * Checks prices of repeated charges, the marks that set goods of the shop apart, and the sale
 * shown for event goods. LoadCharges and LoadShop write one table with the rows that the tests
 * share and read it through Load; the sale test writes its own. Tests then look rows up by id,
 * type or group and compare what was worked out from the cells.
 */
namespace Vimra.Game.Tests;

/// <summary>The tables of goods and their prices.</summary>
public sealed class ShopTableTests : TableTest
{
    /// <summary>
    /// The prices fill three cells, so the text needs two commas even when cells are empty. The
    /// second row has the same type and no price.
    /// </summary>
    CHARGE_DATA_LIST LoadCharges(string prices)
    {
        Tables["ChargeData"] = $"""
            Id,ChargeType,CoinType,CoinValue1,CoinValue2,CoinValue3
            1,Money,Cash,{prices}
            2,Money,,,,
            """;
        return Load<CHARGE_DATA_LIST>();
    }

    /// <summary>
    /// Prices are taken by the number of charges made so far: 0 gives 100, 1 gives 200, and 7 stays
    /// at the last one. With "100,0,300" the 300 is never reached, and a row without prices gives 0
    /// instead of failing.
    /// </summary>
    [Theory]
    [InlineData("100,200,", 0, 100)]
    [InlineData("100,200,", 1, 200)]
    [InlineData("100,200,", 7, 200)]
    [InlineData("100,0,300", 1, 100)] // a price of 0 ends the list
    [InlineData(",,", 0, 0)]
    public void The_last_price_serves_for_all_further_charges(string prices, int charged, int price) =>
        Assert.Equal(price, LoadCharges(prices).m_Indexdic[1].PriceAfter(charged));

    /// <summary>
    /// A lookup by type keeps the later row, while m_Indexdic goes by id and keeps both.
    /// </summary>
    [Fact]
    public void The_last_charge_of_a_type_counts()
    {
        var charges = LoadCharges("100,200,");
        Assert.Equal(2, charges.dic[CHARGE_DATA_LIST.Money].Id);
        Assert.Empty(charges.m_Indexdic[2].CoinValue);
    }

    // Goods of the shop, by what is special about them
    const int Case = 1;
    const int CrystalsForCredits = 2;
    const int FreeCrystals = 3;
    const int FreeCrystalsAgain = 4;
    const int LevelPack = 5;

    SHOP_DATA_LIST LoadShop()
    {
        Tables["ShopData"] = $"""
            Id,TabId,Order,Sell_CoinType,Sell_Cost,RewardType,GachaType,Label
            {Case},1,2,Cash,0,RewardData,11_25,a\nb&nbsp;c
            {CrystalsForCredits},3,1,Money,0,Cash,0,
            {FreeCrystals},3,2,Cash,0,Cash,,
            {FreeCrystalsAgain},3,3,Cash,0,Cash,,
            {LevelPack},2,1,Cash,9,LevelPackData,,
            """;
        return Load<SHOP_DATA_LIST>();
    }

    /// <summary>
    /// The goods for Money come first in the tab and cost 0 as well, yet they are not the free ones
    /// and don't take the place of the row after them.
    /// </summary>
    [Fact]
    public void The_first_free_crystals_are_those_of_the_day()
    {
        var shop = LoadShop();
        Assert.True(shop.IsCrystalFreeData(FreeCrystals));
        Assert.False(shop.IsCrystalFreeData(FreeCrystalsAgain));
        Assert.False(shop.IsCrystalFreeData(CrystalsForCredits));
    }

    [Fact]
    public void Level_packs_are_told_from_other_goods()
    {
        var shop = LoadShop();
        Assert.Equal(LevelPack, shop.GetShopLevelPackData(LevelPack)?.Id);
        Assert.Null(shop.GetShopLevelPackData(Case));
    }

    [Fact]
    public void A_case_names_the_tickets_that_open_it() =>
        Assert.Equal([GachaTicketType.AWLightC, GachaTicketType.AWAll], LoadShop().dic[Case].GachaTypes);

    /// <summary>
    /// The table is a raw string, so the cell holds a backslash and an n, not a line break. A real
    /// comma would split the cell, hence the sign for it.
    /// </summary>
    [Fact]
    public void Signs_in_labels_stand_for_commas_and_new_lines() => Assert.Equal("a\nb,c", LoadShop().dic[Case].Label);

    /// <summary>
    /// Prices are compared per piece. 40 for 5 is 8 and 32 for 5 is 6.4, so 20% less; 40 for 10 is
    /// 4, so 50%. Dearer goods give 0, not a negative sale. At 8000 for 10000 a price per piece in
    /// whole numbers would be 0, so fractions must be kept.
    /// </summary>
    [Theory]
    [InlineData("5,40", "5,32", 20)]
    [InlineData("5,40", "10,40", 50)]
    [InlineData("5,40", "5,50", 0)]
    [InlineData("10000,8000", "10000,4000", 50)]
    // What is usually free can't become cheaper.
    [InlineData("5,0", "5,40", 0)]
    public void An_event_makes_goods_cheaper_than_usual(string usual, string now, int sale)
    {
        // The row in group 0 has the usual price, and that in group 7 the event's price for the
        // same item. Each text fills both Stack and Cost.
        Tables["GachaShopData"] = $"""
            Id,GroupId,RewardType,RecordId,Stack,Cost
            1,0,Item,2102,{usual}
            2,7,Item,2102,{now}
            """;
        var shop = Load<GACHASHOP_DATA_LIST>();
        Assert.Equal(sale, shop.SaleOf(shop.dicGroup[7][0]));
    }
}
