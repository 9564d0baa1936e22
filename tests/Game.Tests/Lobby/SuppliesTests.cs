using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A store whose goods change: what is asked for there, and when.</summary>
public sealed class SuppliesTests : PageTest
{
    readonly UILobbySupplies page;

    public SuppliesTests()
    {
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Lobby.uiViewPopup = Make<UIViewPopup>("popup/view");
        Lobby.uiRefreshPopup = Make<UIRefreshPopup>("popup/refresh");
        Hub.userData.Cash = 500;
        Hub.userData.Money = 1500;
        foreach (int store in Data.dataSuppliseTab.dic.Keys)
            Hub.SupplliesGroupList[$"{store}"] = new()
            {
                TabID = $"{store}",
                GUID = 70 + store,
                ChargeID = 16,
                NextResetTime = Now.AddHours(1),
                SuppliesList =
                [
                    Goods(RewardType.Max, 0),
                    Goods(RewardType.Money, 3000, 50),
                    Goods(RewardType.Money, 1600),
                ],
            };
        page = Page<UILobbySupplies>("items/supplies");
        page.ShowIndex(0);
    }

    static P_SuppliesData Goods(RewardType coin, int price, int sale = 0) =>
        new()
        {
            RewardData = P_RewardData.Of(RewardType.Item, 5101, 3),
            CoinType = coin,
            Price = price,
            Sale = sale,
        };

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, true)] // half of its price is just enough
    [InlineData(2, false)]
    public void Goods_are_requested_by_their_index_and_players_without_credits_are_offered_some(int place, bool isSent)
    {
        page.ClickItem(Cells<UILobbySuppliesItem>(page.grid)[place]);
        Assert.Equal(isSent, Lobby.uiViewPopup.IsOpen);
        Assert.Equal(!isSent, Lobby.uiCharge.uiLobbyStagePopup.IsOpen);
        if (!isSent)
            return;
        Lobby.uiViewPopup.ClickOK();
        var request = Sent<C2S_BuySupplies>();
        Assert.Equal("1", request.TabID);
        Assert.Equal(place, request.Index);
        Assert.Equal(71, request.GUID);
    }

    [Fact]
    public void New_goods_cost_the_next_price_until_the_limit_of_the_day()
    {
        var charge = Data.dataCharge.m_Indexdic[16];
        Words["SM_Initialization_Count"] = "{0} left";
        var done = Hub.userData.DailyData.SuppliesGroupResetList;
        done["1"] = charge.ChargeLimitCount - 1;
        page.ClickRefresh();
        var question = Lobby.uiRefreshPopup;
        Assert.Equal("1 left", question.txtComment.Value);
        Assert.Equal($"{charge.PriceAfter(charge.ChargeLimitCount - 1)}", question.price.txtPrice.Value);
        question.ClickOK();
        Assert.Equal("1", Sent<C2S_ResetSuppliesGroup>().TabID);
        done["1"]++;
        page.ClickRefresh();
        Assert.False(question.IsOpen);
        Assert.Equal("SM_DailyInitializationNot", Lobby.popup.txt.Value);
    }

    [Fact]
    public void When_goods_expire_their_mark_goes_and_new_ones_are_requested()
    {
        var store = Data.dataSuppliseTab.dic[1];
        Pass(1.5f);
        Assert.True(UILobbySupplies.HasPresent(store));
        Assert.Empty(Server.Got);
        Hub.ServerTime = Now.AddHours(2);
        Hub.SetTime = DateTime.UtcNow;
        Pass(1.5f);
        Sent<C2S_SuppliesGroupList>();
        Assert.False(UILobbySupplies.HasPresent(store));
        Assert.Single(Server.Got);
    }
}
