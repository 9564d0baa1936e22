using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The way from the press on a price to the request.</summary>
public class PurchaseTests : PopupTest
{
    readonly UIPopup box;
    readonly P_ShopData shop;

    public PurchaseTests()
    {
        Tables["ShopTabData"] = "TabId\n1\n2\n3";
        Tables["ChargeData"] = "Id,ChargeType,ChargeLimitCount,CoinType,CoinValue1,CoinValue2\n7,Enter,2,Cash,10,20";
        Tables["ShopData"] =
            "Id,TabId,IsSell,Side,ResetType,PurchaseCount,RewardType,Sell_CoinType,Sell_Cost\n"
            + "1,2,1,2,Daily,0,Item,ChargeData,7\n2,2,1,0,None,1,Item,Cash,10\n3,2,1,0,None,0,Item,USCash,5\n"
            + "4,2,1,0,None,0,Item,GuildPoint,10\n";
        Data.LoadTables();
        Hub.userData.Cash = 20;
        shop = Hub.userData.ShopData;
        var lobby = new Node("lobby");
        lobby.SetActive(false);
        box = Make<UIPopup>("popup/message");
        lobby.Add<LobbyManager>().popup = box;
    }

    [Fact]
    public void The_player_pays_what_he_has_agreed_to()
    {
        int sent = 0;
        Purchase.Ask(Data.dataShop.dic[1], sent: () => sent++);
        Assert.Equal("10", box.txtMoneyCount.Value);
        // The player has bought the goods elsewhere meanwhile, so the next purchase costs more.
        shop.DailyChargeList["1"] = 1;
        box.ClickOK();
        Step();
        Assert.Empty(Server.Got);
        Assert.Equal(("20", 0), (box.txtMoneyCount.Value, sent));
        box.ClickOK();
        Step();
        Assert.Equal(1, sent);
        var request = Json.Read<C2S_BuyShop>(Server.Last.Body!);
        Assert.Equal(("1", 1, SideType.DarkSide), (request.RecordID, request.Count, request.Side));
    }

    [Theory]
    [InlineData(1, 2, "SM_PurchaseCountNot")]
    [InlineData(2, 1, "SM_PurchaseNot")]
    [InlineData(3, 0, "SM_Shop_NotForSale")]
    [InlineData(4, 0, "SM_GuildShop_GpLack")]
    public void What_can_not_be_bought_tells_why(int id, int bought, string why)
    {
        shop.DailyChargeList[$"{id}"] = shop.History[$"{id}"] = bought;
        Purchase.Ask(Data.dataShop.dic[id]);
        Assert.Equal(why, box.txt.Value);
        box.ClickOK();
        Step();
        Assert.Empty(Server.Got);
    }
}
