using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class PricePopupTests : PopupTest
{
    readonly List<string> heard = [];

    public PricePopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
    }

    Action Hear(string what) => () => heard.Add(what);

    [Theory]
    [InlineData(RewardType.Money, 300, true)]
    [InlineData(RewardType.Money, 301, false)]
    [InlineData(RewardType.Cash, 1, false)]
    [InlineData(RewardType.PlayToken, 40, true)]
    [InlineData(RewardType.PlayToken, 41, false)]
    [InlineData(RewardType.EventTicket, 5, true)]
    [InlineData(RewardType.EventTicket, 6, false)]
    public void A_price_is_red_when_there_is_too_little_of_its_own_money(RewardType money, long cost, bool isEnough)
    {
        Hub.userData.Money = 300;
        Hub.userData.Cash = 0;
        Hub.CurrentPlayToken = 40;
        Hub.CurrentEventTicket = 5;
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        refresh.Show("New goods?", "{0} left, {broken", 2, money, cost, null);
        Assert.Equal(isEnough, refresh.price.IsEnough);
        Assert.Equal(isEnough, refresh.price.txtPrice.Color != Color.Named("danger"));
        // Texts come from tables: one that can't be filled is still shown.
        Assert.Equal("2 left, {broken", refresh.txtComment.Value);
    }

    // A double click on the goods reaches the button that has just come under the finger, and two fingers can leave one button.
    [Fact]
    public void A_double_click_neither_confirms_a_price_nor_pays_it_twice()
    {
        var sale = Make<UIViewPopup>("popup/view");
        sale.Show(RewardType.Cash, 80, new P_RewardData { Type = RewardType.Money, Stack = 1000 }, Hear("paid"));
        Pass(0.1f);
        ScreenTest.Tap(sale.btnOK.Node);
        Assert.True(sale.IsOpen);
        Assert.Empty(heard);
        Pass(0.1f);
        ScreenTest.Tap(sale.btnOK.Node);
        ScreenTest.Tap(sale.btnOK.Node);
        Assert.Equal(["paid"], heard);
    }

    [Fact]
    public void A_price_is_asked_for_and_the_follow_up_runs_once()
    {
        var sale = Make<UIViewPopup>("popup/view");
        sale.Show(
            RewardType.Cash,
            2_000_000_000,
            new P_RewardData { Type = RewardType.Money, Stack = 1 },
            Hear("paid")
        );
        var price = sale.Node.GetBelow<PriceTag>()!.txtPrice;
        Assert.Equal("2000.00M", price.Value);
        Pass(0.4f);
        ScreenTest.Tap(sale.btnOK.Node);
        ScreenTest.Tap(sale.btnOK.Node);
        Assert.False(sale.IsOpen);
        Assert.Equal("paid", string.Join(' ', heard));
        sale.Show(RewardType.Cash, 0, new P_RewardData { Type = RewardType.Money, Stack = 1 }, null);
        Assert.True(price.Node.IsShown);
        Assert.Equal("Free", price.Value);
    }
}
