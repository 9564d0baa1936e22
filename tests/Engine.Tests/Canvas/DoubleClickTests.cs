namespace Vimra.Engine.Tests;

/// <summary>Double clicks, whose second press must not reach something that has only just come under the finger.</summary>
public sealed class DoubleClickTests : ButtonTest
{
    // The frames between the clicks of a double click, and those after which a click counts for itself.
    const int DoubleClick = 9;
    const int Later = 30;

    const string SecondClicked = "second down, second up, second";

    /// <summary>
    /// Clicks a button twice, as a double click does. The first click shows another button in front of it.
    /// </summary>
    /// <param name="frames">The frames between the two clicks.</param>
    /// <param name="x">The place of the second click.</param>
    /// <returns>What the second click has pressed.</returns>
    string ClickTwice(int frames = DoubleClick, float x = 0)
    {
        var first = MakeButton(canvas, 0, 0, "first");
        var second = MakeButton(canvas, 0, 0, "second");
        second.SetActive(false);
        first.Click.Add(() => second.SetActive(true));
        Tap(0, 0);
        Read();
        Step(frames);
        Tap(x, 0);
        return Read();
    }

    [Fact]
    public void The_second_press_of_a_double_click_does_not_reach_what_the_first_one_has_opened()
    {
        Assert.Equal("", ClickTwice());
        // Further presses are heard again after a moment.
        Step(DoubleClick);
        Tap(0, 0);
        Step(DoubleClick);
        Tap(0, 0);
        Assert.Equal(SecondClicked, Read());
    }

    [Fact]
    public void A_press_a_moment_later_reaches_what_the_first_one_has_opened() =>
        Assert.Equal(SecondClicked, ClickTwice(frames: Later));

    [Fact]
    public void A_press_elsewhere_reaches_what_the_first_one_has_opened() =>
        Assert.Equal(SecondClicked, ClickTwice(x: 40));

    [Fact]
    public void A_button_that_stays_takes_both_presses_of_a_double_click()
    {
        MakeButton(canvas, 0, 0, "a");
        Tap(0, 0);
        Read();
        Step(DoubleClick);
        Tap(0, 0);
        Assert.Equal("a down, a up, a", Read());
    }

    [Fact]
    public void The_second_press_of_a_double_click_does_not_reach_what_lies_behind_a_button_that_has_gone()
    {
        MakeButton(canvas, 0, 0, "behind");
        var front = MakeButton(canvas, 0, 0, "front");
        front.Click.Add(() => front.SetActive(false));
        Tap(0, 0);
        Read();
        Step(DoubleClick);
        Tap(0, 0);
        Assert.Equal("", Read());
    }

    [Fact]
    public void The_second_press_of_a_double_click_does_not_reach_a_button_that_means_something_else_now()
    {
        var button = MakeButton(canvas, 0, 0, "a");
        button.Click.Add(() => Presses.Renew(canvas));
        Tap(0, 0);
        Read();
        Step(DoubleClick);
        Tap(0, 0);
        Assert.Equal("", Read());
    }

    [Fact]
    public void The_second_press_of_a_double_click_does_not_end_the_typing_that_the_first_one_has_begun()
    {
        var field = Widget<Image>(canvas, 0, 200, 200, 40).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, 40);
        var write = MakeButton(canvas, 0, 0, "write");
        var sheet = Widget<Image>(canvas, 0, 0, 400, 300).Node;
        sheet.SetActive(false);
        write.Click.Add(() => sheet.SetActive(true));
        write.Click.Add(field.Focus);
        Tap(0, 0);
        Step(DoubleClick);
        Tap(0, 0);
        Assert.True(field.HasFocus);
        Step(Later);
        Tap(0, 100);
        Assert.False(field.HasFocus);
    }
}
