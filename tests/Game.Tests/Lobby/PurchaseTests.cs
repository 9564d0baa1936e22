/*
 * Follows a purchase from Purchase.Ask through the message box to the request. The constructor
 * loads small tables of goods and prices, gives the player 20 crystals and sets the box as the
 * lobby's popup, through which the questions and refusals are shown. The tests change how often
 * goods were bought, press OK and look at what the server got.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The way from the press on a price to the request.</summary>
public sealed class PurchaseTests : PopupTest
{
    // Goods in the shop. The first cost 10 crystals, the second time 20, and no more are sold that day.
    const int DearerEachTime = 1;
    const int SoldOnce = 2;
    const int ForRealMoney = 3;
    const int ForGuildPoints = 4;

    readonly UIPopup box;
    readonly P_ShopData shop;

    public PurchaseTests()
    {
        Tables["ShopTabData"] = """
            TabId
            1
            2
            3
            """;
        Tables["ChargeData"] = """
            Id,ChargeType,ChargeLimitCount,CoinType,CoinValue1,CoinValue2
            7,Enter,2,Cash,10,20
            """;
        // For goods sold by ChargeData, Sell_Cost is the id of a row there and not a price: 7
        // leads to the prices 10 and 20. For the others it is the price itself.
        Tables["ShopData"] = TableOf(
            $"Id={DearerEachTime} TabId=2 IsSell=1 RewardType=Item Sell_CoinType=ChargeData Sell_Cost=7 ResetType=Daily Side=2",
            $"Id={SoldOnce} TabId=2 IsSell=1 RewardType=Item Sell_CoinType=Cash Sell_Cost=10 PurchaseCount=1",
            $"Id={ForRealMoney} TabId=2 IsSell=1 RewardType=Item Sell_CoinType=USCash Sell_Cost=5",
            $"Id={ForGuildPoints} TabId=2 IsSell=1 RewardType=Item Sell_CoinType=GuildPoint Sell_Cost=10"
        );
        Data.LoadTables();
        Hub.userData.Cash = 20;
        shop = Hub.userData.ShopData;
        var lobby = new Node("lobby");
        lobby.SetActive(false);
        box = Make<UIPopup>("popup/message");
        lobby.Add<LobbyManager>().popup = box;
    }

    [Fact]
    public void A_price_that_has_changed_since_the_question_is_asked_again()
    {
        int sent = 0;
        Purchase.Ask(Data.dataShop.dic[DearerEachTime], sent: () => sent++);
        Assert.Equal("10", box.txtMoneyCount.Value);
        // The player has bought the goods elsewhere meanwhile, so the next purchase costs more.
        shop.DailyChargeList[$"{DearerEachTime}"] = 1;
        // The player agreed to 10, but the price is now 20. So OK sends nothing and asks again
        // with the new price; only the second OK sends the request and calls back.
        box.ClickOK();
        Step();
        Assert.Empty(Server.Got);
        Assert.Equal("20", box.txtMoneyCount.Value);
        Assert.Equal(0, sent);
        box.ClickOK();
        Step();
        Assert.Equal(1, sent);
        var request = Json.Read<C2S_BuyShop>(Server.Last.Body!);
        Assert.Equal($"{DearerEachTime}", request.RecordID);
        Assert.Equal(1, request.Count);
        Assert.Equal(SideType.DarkSide, request.Side);
    }

    [Theory]
    [InlineData(DearerEachTime, 2, "SM_PurchaseCountNot")]
    [InlineData(SoldOnce, 1, "SM_PurchaseNot")]
    [InlineData(ForRealMoney, 0, "SM_Shop_NotForSale")]
    [InlineData(ForGuildPoints, 0, "SM_GuildShop_GpLack")] // the player has none
    public void Goods_that_cannot_be_bought_tell_why(int goods, int bought, string why)
    {
        // Both counters get the same number, so the case holds whichever of them limits the goods.
        shop.DailyChargeList[$"{goods}"] = shop.History[$"{goods}"] = bought;
        Purchase.Ask(Data.dataShop.dic[goods]);
        Assert.Equal(why, box.txt.Value);
        // OK only closes the matter here: a refusal must not lead on to a request.
        box.ClickOK();
        Step();
        Assert.Empty(Server.Got);
    }
}
