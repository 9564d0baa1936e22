/*
 * Checks how a price is worded and coloured before it is paid, and when a tap on the button counts
 * as paying. The tests of the refresh popup compare a price with what the account holds. Those of
 * the sale popup start from Offer, whose callback puts "paid" into `heard`, and then let more or
 * less time pass before they tap.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Popups that ask before something is paid.</summary>
public sealed class PricePopupTests : PopupTest
{
    readonly List<string> heard = [];

    public PricePopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
    }

    Action Hear(string what) => () => heard.Add(what);

    /// <summary>
    /// Each pair lies on the border: 300 of 300 credits is enough and 301 is not.
    /// </summary>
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
        refresh.Show("New goods?", "{0} left", 2, money, cost, null);
        Assert.Equal(isEnough, refresh.price.IsEnough);
        Assert.Equal(isEnough, refresh.price.txtPrice.Color != Color.Named("danger"));
        // The sign's own colour would darken the red.
        Assert.Equal(isEnough, refresh.price.imgPrice.Sprite!.Tint != Color.White);
    }

    [Fact]
    public void A_text_of_the_tables_that_cannot_be_filled_is_still_shown()
    {
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        // {0} is filled with 2, while the brace that never closes stays as it is and must not make
        // the popup fail.
        refresh.Show("New goods?", "{0} left, {broken", 2, RewardType.Money, 10, null);
        Assert.Equal("2 left, {broken", refresh.txtComment.Value);
    }

    /// <summary>Offers credits for crystals.</summary>
    UIViewPopup Offer(long price)
    {
        var sale = Make<UIViewPopup>("popup/view");
        sale.Show(RewardType.Cash, price, new P_RewardData { Type = RewardType.Money, Stack = 1000 }, Hear("paid"));
        return sale;
    }

    // A double click on the goods reaches the button that has just come under the finger.
    [Fact]
    public void A_double_click_on_the_goods_does_not_confirm_their_price()
    {
        var sale = Offer(80);
        // That is 7 frames, too few for the button to take a tap.
        Pass(0.1f);
        ScreenTest.Tap(sale.btnOK.Node);
        Assert.True(sale.IsOpen);
        Assert.Empty(heard);
    }

    [Fact]
    public void A_double_click_on_the_button_pays_once()
    {
        var sale = Offer(80);
        // By now the button takes taps, so it is the first tap that pays and closes; the second
        // must find nothing to press.
        Pass(0.4f);
        ScreenTest.Tap(sale.btnOK.Node);
        ScreenTest.Tap(sale.btnOK.Node);
        Assert.False(sale.IsOpen);
        Assert.Equal(["paid"], heard);
    }

    [Theory]
    [InlineData(2_000_000_000, "2000.00M")]
    [InlineData(0, "Free")]
    public void A_price_is_written_short(long price, string written)
    {
        var tag = Offer(price).Node.GetBelow<PriceTag>()!.txtPrice;
        Assert.True(tag.Node.IsShown);
        Assert.Equal(written, tag.Value);
    }
}
