/*
 * Drives the page of a store with changing goods and checks the requests that it sends. The
 * constructor gives the player 500 cash and 1500 money, fills each store with the same three goods
 * and opens the first store. The tests then click an item or the refresh button, confirm in the
 * popup that the lobby holds, and read the request from the server's list. Expiry is tested by
 * moving the clock past the time of the next reset.
 */
namespace Vimra.Game.Tests;

/// <summary>A store whose goods change: what is asked for there, and when.</summary>
public sealed class SuppliesTests : PageTest
{
    // The first store, its present offer, and the prices for a new one.
    const int Store = 1;
    /// <summary>
    /// Differs from the store's number, so a request that mixed up the two would be noticed.
    /// </summary>
    const int OfferOfStore = 71;
    const int PricesOfNewOffer = 16;

    // The goods of each store. Half of the second price is just what the player has, the third is too dear.
    const int Present = 0;
    /// <summary>
    /// These numbers are places in SuppliesList, and so also the cells of the grid and the Index of
    /// a request.
    /// </summary>
    const int HalfPrice = 1;
    const int TooDear = 2;

    readonly UILobbySupplies page;

    public SuppliesTests()
    {
        // The popups and goods are in place before the page is opened, as a click on the page
        // leads to them.
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Lobby.uiViewPopup = Make<UIViewPopup>("popup/view");
        Lobby.uiRefreshPopup = Make<UIRefreshPopup>("popup/refresh");
        // Money decides the cases: 3000 at half price is 1500, which the player can just pay,
        // while 1600 is 100 too much.
        Hub.userData.Cash = 500;
        Hub.userData.Money = 1500;
        foreach (int store in Data.dataSuppliseTab.dic.Keys)
            Hub.SupplliesGroupList[$"{store}"] = new()
            {
                TabID = $"{store}",
                GUID = store == Store ? OfferOfStore : 0,
                ChargeID = PricesOfNewOffer,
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
    [InlineData(Present)]
    [InlineData(HalfPrice)]
    public void Goods_are_requested_by_their_index(int goods)
    {
        // A click only opens the view popup. The request goes out after its OK.
        page.ClickItem(Cells<UILobbySuppliesItem>(page.grid)[goods]);
        Lobby.uiViewPopup.ClickOK();
        var request = Sent<C2S_BuySupplies>();
        Assert.Equal($"{Store}", request.TabID);
        Assert.Equal(goods, request.Index);
        Assert.Equal(OfferOfStore, request.GUID);
    }

    [Fact]
    public void Players_with_too_few_credits_are_offered_some()
    {
        page.ClickItem(Cells<UILobbySuppliesItem>(page.grid)[TooDear]);
        Assert.False(Lobby.uiViewPopup.IsOpen);
        Assert.True(Lobby.uiCharge.uiLobbyStagePopup.IsOpen);
    }

    /// <summary>Asks for new goods, after the player has left this number of them for today.</summary>
    CHARGE_DATA AskForNewGoods(int left)
    {
        Words["SM_Initialization_Count"] = "{0} left";
        var prices = Data.dataCharge.m_Indexdic[PricesOfNewOffer];
        // The list counts the resets already used, so the number left is taken from the limit: one
        // left means a count of limit - 1.
        Hub.userData.DailyData.SuppliesGroupResetList[$"{Store}"] = prices.ChargeLimitCount - left;
        page.ClickRefresh();
        return prices;
    }

    [Fact]
    public void New_goods_cost_the_next_price()
    {
        var prices = AskForNewGoods(left: 1);
        var question = Lobby.uiRefreshPopup;
        Assert.Equal("1 left", question.txtComment.Value);
        // The price depends on how many resets came before, here all but one of the day's limit.
        Assert.Equal($"{prices.PriceAfter(prices.ChargeLimitCount - 1)}", question.price.txtPrice.Value);
        question.ClickOK();
        Assert.Equal($"{Store}", Sent<C2S_ResetSuppliesGroup>().TabID);
    }

    [Fact]
    public void New_goods_are_not_offered_beyond_the_limit_of_the_day()
    {
        AskForNewGoods(left: 0);
        Assert.False(Lobby.uiRefreshPopup.IsOpen);
        // With the limit used up, the player gets a message in place of the question.
        Assert.Equal("SM_DailyInitializationNot", Told);
    }

    [Fact]
    public void When_goods_expire_their_mark_goes_and_new_ones_are_requested()
    {
        var store = Data.dataSuppliseTab.dic[Store];
        // The page looks once a second.
        Pass(1.5f);
        // The goods run for an hour, so the first look must keep the mark and ask the server for
        // nothing.
        Assert.True(UILobbySupplies.HasPresent(store));
        Assert.Empty(Server.Got);
        // Two hours on is an hour past NextResetTime.
        var later = Now.AddHours(2);
        Hub.Clock = () => later;
        Pass(1.5f);
        Sent<C2S_SuppliesGroupList>();
        Assert.False(UILobbySupplies.HasPresent(store));
        // One request in all: the look before the expiry sent none, and the one after it didn't
        // repeat itself.
        Assert.Single(Server.Got);
    }
}
