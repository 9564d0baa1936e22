/*
 * Follows a popup from Hide until it is really gone, and lets fingers, a pause, a new opening or a
 * closing screen come between. A large button behind the popup counts the presses that get
 * through, and paid counts those that the popup takes. Tests call Open first, which waits until
 * the popup stands, and then pass only part of the closing time.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The moment that a closed popup takes to go. It answers no presses any more, but still keeps them off the screen.</summary>
public sealed class PopupClosingTests : PopupTest
{
    // Seconds until a popup surely stands.
    const float Opening = 0.4f;

    readonly UIRefreshPopup popup;
    readonly Node sheet;
    readonly Button screen;
    int paid;
    int pressedBehind;

    public PopupClosingTests()
    {
        screen = new Node("screen").Add<Button>();
        screen.Node.SetParent(Canvas.Node, false);
        screen.Rect.Size = new(720, 1280);
        screen.Node.Add<PressArea>();
        screen.Click.Add(() => pressedBehind++);
        popup = Make<UIRefreshPopup>("popup/refresh");
        // The part that moves and vanishes, found two levels above the OK button. The path breaks
        // if the layout puts the button elsewhere.
        sheet = popup.btnOK.Node.Parent!.Parent!;
    }

    void Open()
    {
        popup.Show("New goods?", "{0} left", 2, RewardType.Money, 10, () => paid++);
        Pass(Opening);
    }

    static void SetSpeed(float timeScale)
    {
        Time.Scale = timeScale;
        Step();
    }

    /// <summary>
    /// After 0.15 seconds the popup is still seen and swallows the tap, and after 0.35 it is gone
    /// and the button behind gets it. The same holds at a time scale of 0, so closing can't depend
    /// on game time.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0)] // the game pauses
    public void A_popup_takes_a_moment_to_go_and_no_presses_meanwhile(float timeScale)
    {
        SetSpeed(timeScale);
        Open();
        popup.Hide();
        Pass(0.15f);
        Assert.True(sheet.IsShown);
        ScreenTest.Tap(popup.btnOK.Node);
        Assert.Equal(0, paid);
        Assert.Equal(0, pressedBehind);
        Pass(0.2f);
        Assert.False(sheet.IsShown);
        ScreenTest.Tap(screen.Node);
        Assert.Equal(1, pressedBehind);
    }

    [Fact]
    public void A_finger_that_lies_on_a_button_while_the_back_key_closes_the_popup_presses_nothing()
    {
        Open();
        var finger = ScreenTest.PixelOf(popup.btnOK.Node);
        // The finger comes down while the popup is open and lifts while it goes, so neither the
        // popup nor the screen may take this as a click.
        Input.Push(new(InputKind.Down, finger));
        Step();
        Assert.True(BackKey.Press());
        Input.Push(new(InputKind.Up, finger));
        Step();
        Assert.Equal(0, paid);
        Assert.Equal(0, pressedBehind);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void A_popup_that_opens_again_while_it_goes_stays_open(float timeScale)
    {
        SetSpeed(timeScale);
        Open();
        popup.Hide();
        Pass(0.1f);
        Open();
        // Long enough for the first closing to have ended, had it not been called off. The scale
        // must be back at exactly 1, not left at a size halfway.
        Pass(1);
        Assert.True(sheet.IsShown);
        Assert.Equal(1, sheet.LocalScale.X);
        ScreenTest.Tap(popup.btnOK.Node);
        Assert.Equal(1, paid);
    }

    [Fact]
    public void A_popup_with_movements_of_its_own_can_open_again_while_it_goes()
    {
        var found = Make<UIScoutClearPopup>("scouts/clear");
        found.Show();
        Pass(1);
        found.Hide();
        Pass(0.1f);
        found.Show();
        Pass(1);
        Assert.True(found.obj.IsShown);
    }

    [Fact]
    public void A_popup_that_goes_makes_no_garbage()
    {
        Open();
        popup.Hide();
        // The lambda is static and captures nothing. The sheet must still be seen afterwards,
        // which shows that the two measured frames were part of the closing.
        Assert.Equal(0, GarbageOf(static () => Step(2)));
        Assert.True(sheet.IsShown);
    }

    [Fact]
    public void A_popup_does_not_come_back_with_a_screen_that_closed_before_it_had_gone()
    {
        Open();
        popup.Hide();
        Step(2);
        // Hides the canvas in the midst of the closing. The popup must count as gone when the
        // canvas returns, and not carry on from where it was.
        Canvas.SetActive(false);
        Canvas.SetActive(true);
        Assert.False(sheet.IsShown);
    }
}
