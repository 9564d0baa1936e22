/*
 * Checks the figures in the lobby's top bar: how they are shortened, how a gain counts up, and how
 * the figure returns to what the account holds. Tests set the account, open the bar with OpenTop,
 * which waits until nothing moves, and then report gains through GetAllShowGoods. Time passes only
 * through Step, with 64 steps to a second.
 */
namespace Vimra.Game.Tests;

/// <summary>The currencies in the top bar.</summary>
public sealed class CurrencyTests : SmallLobbyTest
{
    [Theory]
    [InlineData(30000, "30,000")]
    [InlineData(316400, "316.4K")]
    [InlineData(5_000_000_000, "5000.00M")]
    public void Money_is_shortened_once_it_has_no_room(long money, string shown)
    {
        Hub.userData.Money = money;
        OpenTop();
        Assert.Equal(shown, Lobby.uiTop.txtMoney.Value);
    }

    /// <summary>
    /// A gain takes 0.05 seconds for each unit but no more than one second: 10 takes 0.5, and 100
    /// takes 1 instead of 5.
    /// </summary>
    [Theory]
    [InlineData(1, 0.05f)]
    [InlineData(10, 0.5f)]
    [InlineData(100, 1)]
    public void Money_counts_up_with_what_has_come_in(int gain, float seconds)
    {
        OpenTop();
        var top = Lobby.uiTop;
        Assert.Equal(seconds, top.GetAllShowGoods(RewardType.Money, gain), 3);
        Assert.Equal("0", top.txtMoney.Value);
        Assert.Equal($"+{gain}", top.txtMoneyGain.Value);
        Assert.True(top.txtMoneyGain.IsShown);
        Hub.userData.Money = gain;
        top.RefreshTop(false);
        // The extra 0.3 seconds let the text of the gain vanish. For a gain of 10 this makes 0.8 *
        // 64, cut to 51 steps.
        Step((int)((seconds + 0.3f) * 64));
        Assert.Equal($"{gain}", top.txtMoney.Value);
        Assert.False(top.txtMoneyGain.IsShown);
    }

    [Fact]
    public void Crystals_are_there_at_once_and_go_again_if_the_account_has_none()
    {
        OpenTop();
        var top = Lobby.uiTop;
        // The account stays at 0 throughout. The figure adds up both gains, 5 + 7, while the text
        // beside it names only the last one.
        top.GetAllShowGoods(RewardType.Cash, 5);
        top.GetAllShowGoods(RewardType.Cash, 7);
        Assert.Equal("12", top.txtCash.Value);
        Assert.Equal("+7", top.txtCashGain.Value);
        Step(64);
        Assert.Equal("0", top.txtCash.Value);
        Assert.False(top.txtCashGain.IsShown);
    }

    [Fact]
    public void Money_that_is_counted_up_in_steps_never_exceeds_the_account()
    {
        OpenTop();
        // The account has all 12 from the start, so after the first wait the bar shows 12 already.
        // Adding the 7 would make it 19.
        Hub.userData.Cash = 12;
        Lobby.uiTop.GetAllShowGoods(RewardType.Cash, 5);
        Step(64);
        Lobby.uiTop.GetAllShowGoods(RewardType.Cash, 7);
        Assert.Equal("12", Lobby.uiTop.txtCash.Value);
    }

    /// <summary>Opens the bar at the top, and waits until its figures have come to rest.</summary>
    void OpenTop()
    {
        ExpectMissingHall();
        Lobby.uiTop.Init();
        Step(2 * 64);
    }

    [Fact]
    public void Fuel_and_its_limit_are_shortened_each_by_itself()
    {
        // Fuel has less room than money: 12,345 is shortened here, while money keeps 30,000 in
        // full. The limit is short enough to stay whole.
        Data.lvAccount.dic[Hub.userData.Level] = new() { PlayToken_Max = 1200 };
        Hub.CurrentPlayToken = 12345;
        OpenTop();
        Assert.Equal("12.3K", Lobby.uiTop.txtToken.Value);
        Assert.Equal("/1,200", Lobby.uiTop.txtTokenMax.Value);
    }
}
