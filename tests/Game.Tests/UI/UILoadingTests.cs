/*
 * Follows the alpha of the loading sign through a wait: zero for one second, rising during the
 * next, then full until Hide. IsLoading is true from Show on, even while nothing can be seen.
 */
namespace Vimra.Game.Tests;

/// <summary>The sign that something is being loaded, which fades in after a second.</summary>
public sealed class UILoadingTests : PopupTest
{
    readonly UILoading sign;

    public UILoadingTests()
    {
        sign = Make<UILoading>("kit/loading");
        sign.Init();
    }

    [Fact]
    public void Nothing_is_seen_during_the_first_second()
    {
        sign.Show();
        Pass(0.9f);
        Assert.True(sign.IsLoading());
        Assert.Equal(0, sign.group.Alpha);
    }

    [Fact]
    public void The_sign_fades_in_during_the_second_second()
    {
        sign.Show();
        Pass(1.5f);
        Assert.InRange(sign.group.Alpha, 0.01f, 0.99f);
        // Now 2.1 seconds have passed since Show, just beyond the end of the fade.
        Pass(0.6f);
        Assert.Equal(1, sign.group.Alpha);
    }

    [Fact]
    public void A_second_wait_does_not_begin_the_fade_anew()
    {
        sign.Show();
        Pass(1.5f);
        float reached = sign.group.Alpha;
        // The sign is half way in; starting anew would set its alpha back to 0.
        sign.Show();
        Assert.Equal(reached, sign.group.Alpha);
    }

    [Fact]
    public void The_sign_is_gone_as_soon_as_the_wait_ends()
    {
        sign.Show();
        Pass(2.1f);
        sign.Hide();
        Assert.False(sign.IsLoading());
        Assert.Equal(0, sign.group.Alpha);
    }

    [Fact]
    public void The_sign_can_be_seen_at_once_on_a_darkened_screen()
    {
        // ShowNow skips both the delay and the fade; its argument is the alpha of the background
        // alone, while the group is fully visible.
        sign.ShowNow(0.9f);
        Assert.Equal(1, sign.group.Alpha);
        Assert.Equal(0.9f, sign.imgBg.Alpha);
    }
}
