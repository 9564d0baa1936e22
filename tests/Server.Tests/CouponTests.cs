using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Coupons, of which the welcome notice tells one.</summary>
public sealed class CouponTests : ServerTest
{
    /// <summary>Logs in, and returns the code that the welcome notice tells.</summary>
    string ReadCoupon()
    {
        Text.Strings = static _ => "{0}";
        LogIn();
        FetchLobby();
        return Hub.notices[0].LanguageList["Default"].Message;
    }

    /// <summary>Types a coupon, and returns the number of portraits that it has brought.</summary>
    int Redeem(string typed)
    {
        int before = Hub.userData.ThumbnailList.Count;
        Hub.SendCoupon(typed);
        Settle();
        return Hub.userData.ThumbnailList.Count - before;
    }

    [Fact]
    public void The_coupon_in_the_welcome_notice_brings_a_portrait_once()
    {
        string code = ReadCoupon();
        Assert.Equal(1, Redeem(code));
        Assert.Equal(0, Redeem(code));
        Assert.Equal(nameof(Result.SE_UsedCoupon), Box.Text);
    }

    [Fact]
    public void A_coupon_may_be_typed_in_lower_case_and_with_spaces_around() =>
        Assert.Equal(1, Redeem($" {ReadCoupon().ToLowerInvariant()} "));

    [Fact]
    public void A_wrong_coupon_brings_nothing()
    {
        Assert.Equal(0, Redeem(ReadCoupon() + "S"));
        Assert.Equal(nameof(Result.SE_InvalidCoupon), Box.Text);
    }
}
