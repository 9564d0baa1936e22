/*
 * Checks the countdown of the guild's small popup: it closes and calls back at its end, a new call
 * replaces the former one, and closing it early silences it. The hub's clock starts at a fixed
 * time, and each test moves it on with Wait, together with the time of the screen.
 */
namespace Vimra.Game.Tests;

/// <summary>The small popup of the guild, which can count the time down until something is possible.</summary>
public sealed class GuildSmallPopupTests : PopupTest
{
    static readonly DateTime Now = new(2027, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    readonly List<string> heard = [];

    public GuildSmallPopupTests()
    {
        Data.LoadCSV();
        Hub.Clock = static () => Now;
    }

    [Fact]
    public void The_small_popup_closes_and_calls_back_when_its_time_is_over()
    {
        var popup = MakeSmallPopup();
        popup.ShowTime(Now.AddSeconds(3), "", "", () => heard.Add("over"));
        Wait(5);
        Assert.False(popup.IsOpen);
        Assert.Equal(["over"], heard);
    }

    [Fact]
    public void The_small_popup_forgets_the_countdown_of_its_former_caller()
    {
        var popup = MakeSmallPopup();
        popup.ShowTime(Now.AddSeconds(3), "", "", () => heard.Add("first"));
        // After 5 seconds the first countdown of 3 would be over, but the second still has 25 to
        // go. Anything heard by then would come from the replaced caller.
        popup.ShowTime(Now.AddSeconds(30), "", "", () => heard.Add("second"), "Stay");
        Wait(5);
        Assert.True(popup.IsOpen);
        Assert.Empty(heard);
    }

    [Fact]
    public void The_small_popup_takes_presses_even_if_it_opens_twice_at_once()
    {
        var popup = MakeSmallPopup();
        popup.ShowTime(Now.AddSeconds(30), "", "");
        popup.ShowTime(Now.AddSeconds(30), "", "");
        Pass(1);
        // The shield takes presses away from the popup while it is up, so two openings in a row
        // must not leave it there.
        Assert.False(popup.objShield!.IsActive);
    }

    [Fact]
    public void The_small_popup_calls_nobody_back_once_it_is_closed()
    {
        var popup = MakeSmallPopup();
        popup.ShowTime(Now.AddSeconds(30), "", "", () => heard.Add("closed"), "Stay");
        popup.Hide();
        // 40 seconds go well past the 30 of the countdown, so a callback that had survived the
        // closing would be heard.
        Wait(40);
        Assert.Empty(heard);
        // It can be used again.
        popup.ShowTime(Hub.GetCurrentTime().AddSeconds(3), "", "", () => heard.Add("over"));
        Wait(5);
        Assert.Equal(["over"], heard);
    }

    UIGuildSmallPopup MakeSmallPopup()
    {
        Canvas.Node.Add<UIModelThumbs>();
        return Make<UIGuildSmallPopup>("guild/notice");
    }

    /// <summary>Lets time pass for the server's clock and for the screen.</summary>
    void Wait(int seconds)
    {
        // The new time is worked out once, before the clock is replaced. Reading the clock inside
        // the new function would make it call itself without end. Waits add up, as each starts
        // from the time the last one set.
        var now = Hub.GetCurrentTime().AddSeconds(seconds);
        Hub.Clock = () => now;
        Pass(seconds);
    }
}
