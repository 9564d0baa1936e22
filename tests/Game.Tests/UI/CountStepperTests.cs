/*
 * Drives a stepper with taps and long presses and compares its count with the changes it reports.
 * MakeStepper builds one that begins at 1 and collects its reports in a list shared with the test.
 * Some tests then set another range or hold a button over many frames, since the count has to
 * depend on time and not on the number of frames.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A number between two buttons that make it smaller and larger.</summary>
public sealed class CountStepperTests : ScreenTest
{
    readonly List<int> told = [];

    CountStepper MakeStepper(int max)
    {
        var stepper = Make<CountStepper>(
            $"""
            <CountStepper Max="{max}" size="200,50">
              <ButtonObject name="btnMinus" with="Image" anchor="left" size="50,50"/>
              <Text name="txtCount"/>
              <ButtonObject name="btnPlus" with="Image" anchor="right" size="50,50"/>
            </CountStepper>
            """
        );
        // The list is joined after the stepper is made, so it holds only the changes from then on.
        stepper.Change.Add(told.Add);
        return stepper;
    }

    [Theory]
    [InlineData(60)]
    [InlineData(240)]
    public void A_long_press_counts_as_fast_on_every_screen(int framesASecond)
    {
        var stepper = MakeStepper(max: 9999);
        Input.Push(new(InputKind.Down, PixelOf(stepper.btnPlus)));
        // Both cases last two seconds, as 120 frames of 1/60 or 480 of 1/240. The maximum of 9999
        // keeps the end of the range from hiding a difference in speed.
        Step(2 * framesASecond, 1f / framesASecond);
        Assert.InRange(stepper.Count, 290, 320);
    }

    [Fact]
    public void A_press_counts_one()
    {
        var stepper = MakeStepper(max: 300);
        Tap(stepper.btnPlus);
        Tap(stepper.btnPlus);
        Tap(stepper.btnMinus);
        Assert.Equal([2, 3, 2], told);
    }

    [Fact]
    public void At_its_end_a_stepper_stays_and_tells_nothing()
    {
        var stepper = MakeStepper(max: 300);
        // The count begins at its lowest value, 1, so this press has nowhere to go.
        Tap(stepper.btnMinus);
        Assert.Equal(1, stepper.Count);
        Assert.Empty(told);
    }

    [Fact]
    public void A_press_that_is_held_begins_to_count_after_a_while_and_goes_on_to_the_end()
    {
        var stepper = MakeStepper(max: 300);
        Input.Push(new(InputKind.Down, PixelOf(stepper.btnPlus)));
        // After 25 frames nothing is counted yet, after 45 the first step is, and by 165 the count
        // has run up to its maximum.
        Step(25);
        Assert.Equal(1, stepper.Count);
        Step(20);
        Assert.Equal(2, stepper.Count);
        Step(120);
        Assert.Equal(300, stepper.Count);
        // Letting go isn't one more press.
        Input.Push(new(InputKind.Up, PixelOf(stepper.btnPlus)));
        Step(5);
        Assert.Equal(300, stepper.Count);
        Assert.Equal("300", stepper.txtCount!.Value);
    }

    [Fact]
    public void A_count_beyond_a_new_range_is_moved_into_it_and_told()
    {
        var stepper = MakeStepper(max: 300);
        // The wanted count 30 lies above the new maximum 20, so 20 is set and reported once.
        stepper.SetRange(0, 20, 30);
        Assert.Equal([20], told);
    }

    [Fact]
    public void The_largest_number_does_not_turn_over()
    {
        var stepper = MakeStepper(max: 300);
        stepper.SetRange(0, int.MaxValue, int.MaxValue);
        // One more would overflow an int and become negative, so the count has to stay where it
        // is.
        Tap(stepper.btnPlus);
        Assert.Equal(int.MaxValue, stepper.Count);
    }
}
