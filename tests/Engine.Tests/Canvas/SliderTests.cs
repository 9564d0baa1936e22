/*
 * Presses and drags sliders and checks the value and what Change tells. The place of the finger
 * across the width gives the share of the range. In a list, the direction of the drag decides
 * whether the slider or the list follows it.
 */
namespace Vimra.Engine.Tests;

/// <summary>Sliders that follow the finger.</summary>
public sealed class SliderTests : ButtonTest
{
    [Fact]
    public void A_slider_follows_the_finger_in_whole_steps()
    {
        var slider = Widget<Image>(canvas, 0, 0, 100, 20).Node.Add<Slider>();
        slider.IsWhole = true;
        // On a width of 100, the middle stands for 5, and a finger beyond the right edge is held
        // at 10. Frames that leave the value as it is tell nothing.
        slider.SetRange(0, 10, 0);
        var told = new List<float>();
        slider.Change.Add(told.Add);
        Drag(new(0, 0), new(200, 0), 2);
        Assert.Equal([5, 10], told);
        // Between two steps the nearer one counts.
        Tap(18, 0);
        // The value 10 does not fit the new range, so it becomes 4 and is told like a move of the
        // finger.
        slider.SetRange(0, 4, 10);
        Assert.Equal([5, 10, 7, 4], told);
    }

    [Fact]
    public void A_finger_that_slips_as_it_is_lifted_keeps_the_value_that_was_read()
    {
        var slider = Widget<Image>(canvas, 0, 0, 100, 20).Node.Add<Slider>();
        Push(InputKind.Down, 0, 0);
        // Place 5 would read 0.55, but a lift without a Move before it leaves the value at the 0.5
        // of the press.
        Push(InputKind.Up, 5, 0);
        Step();
        Assert.Equal(0.5f, slider.Value);
    }

    [Theory]
    [InlineData(0, 0, 70, 0)]
    [InlineData(20, 0, 90, 0)]
    [InlineData(0, 40, 20, 40)]
    [InlineData(10, 40, 20, 40)]
    public void A_slider_in_a_list_is_moved_across_but_not_by_scrolling(int x, int y, float value, float offset)
    {
        var view = MakeList();
        var slider = Widget<Image>(view.Content, 0, 400, 100, 20).Node.Add<Slider>();
        slider.SetRange(0, 100, 20);
        // Place 20 on a width of 100 stands for 70, and a move across by 20 makes it 90. Where the
        // finger goes mainly up, the list takes the drag and the slider returns to the 20 that it
        // had before the press.
        Push(InputKind.Down, 20, 100);
        Push(InputKind.Move, 20 + x, 100 + y);
        Step();
        Assert.Equal(offset, view.Offset.Y);
        Push(InputKind.Up, 20 + x, 100 + y);
        Step();
        Assert.Equal(value, slider.Value);
    }
}
