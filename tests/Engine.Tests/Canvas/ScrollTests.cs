/*
 * Moves lists by finger, wheel and code, and checks their offset, their velocity and what their
 * Change signal tells. The offset grows as the content moves up, from 0 at the top to 600 at the
 * end, since the usual list shows 400 of 1,000. Changes are told during a Step, not when the
 * offset is set. Drags go through the same press handling as buttons, so a drag that begins on a
 * row also ends that row's press.
 */
namespace Vimra.Engine.Tests;

/// <summary>Lists that follow the finger or the wheel.</summary>
public sealed class ScrollTests : ButtonTest
{
    [Fact]
    public void A_drag_that_begins_on_a_button_scrolls_the_list_and_drops_the_click()
    {
        var view = MakeList();
        var told = new List<float>();
        view.Change.Add(share => told.Add(share.Y));
        // The middle of the content lies 500 below its top, so a row at 400 is 100 below the top
        // and is seen at y = 100, where the drag begins.
        MakeButton(view.Content, 0, 400, "row");
        Drag(new(0, 100), new(0, 200));
        // The row gets its release as the drag begins, and the missing bare "row" shows that no
        // click follows.
        Assert.Equal("row down, row up", Read());
        Assert.InRange(view.Offset.Y, 90, 130);
        Assert.NotEmpty(told);
    }

    [Theory]
    [InlineData(80, true)]
    [InlineData(300, false)]
    public void A_view_in_a_list_takes_the_drag_only_if_it_has_something_to_scroll(int height, bool listMoves)
    {
        var view = MakeList();
        var inner = Widget<Image>(view.Content, 0, 400, 200, 100).Node.Add<ScrollView>();
        // The place 50 - height / 2 puts the upper edges together: 80 high gives 10, and 300 high
        // gives -100. In a view of 100 the first has nothing to scroll and leaves the drag to the
        // list, while the second takes it.
        inner.Content = Widget<Image>(inner, 0, 50 - height / 2f, 200, height).Node;
        Drag(new(0, 100), new(0, 200));
        Assert.Equal(listMoves, view.Offset.Y > 50);
        Assert.Equal(!listMoves, inner.Offset.Y > 50);
    }

    [Fact]
    public void A_list_tells_only_the_last_of_several_places_in_a_frame()
    {
        var view = MakeList();
        var told = new List<float>();
        view.Change.Add(share => told.Add(share.Y));
        view.Offset = new(0, 300);
        view.Offset = new(0, 600);
        Step(3);
        // The share is 0 at the end of the list. The place at 300 is not told, and the further
        // frames bring no repeat.
        Assert.Equal([0f], told);
        Assert.Equal(600, view.Offset.Y);
    }

    [Fact]
    public void A_press_stops_a_list_that_was_thrown()
    {
        var view = MakeList();
        // The finger goes down and so rolls the list back towards its top. Starting at the end
        // gives it room to keep its speed.
        view.Offset = new(0, 600);
        Drag(new(0, 0), new(0, -60), 3);
        Assert.NotEqual(0, view.Velocity.Y);
        Push(InputKind.Down, 0, 0);
        Step();
        Assert.Equal(0, view.Velocity.Y);
        Push(InputKind.Up, 0, 0);
        Step();
    }

    [Fact]
    public void A_list_that_is_pulled_beyond_its_end_springs_back_and_can_be_caught_on_the_way()
    {
        var view = MakeList();
        view.Offset = new(0, 50);
        // From 50, a pull of 150 leads well beyond the top, and within 120 frames the list is back
        // at 0.
        Drag(new(0, 0), new(0, -150), 10);
        Step(120);
        Assert.Equal(0, view.Offset.Y, 0.5f);

        view.Offset = new(0, -140);
        Push(InputKind.Down, 0, 0);
        Push(InputKind.Move, 0, 20);
        Step();
        // A finger that moves 20 would bring a list within its bounds from -140 to -120. Out here
        // it follows by less, and the press keeps it from springing back to 0 meanwhile.
        Assert.InRange(view.Offset.Y, -139, -125);
    }

    [Theory]
    [InlineData(50, 0)]
    [InlineData(60, 0)]
    [InlineData(144, 1)]
    [InlineData(240, 0)]
    [InlineData(240, 3)]
    public void A_list_is_thrown_about_as_far_on_every_screen(int rate, int framesAfterLastMove)
    {
        var view = MakeList();
        Push(InputKind.Down, 0, -100);
        // The finger is reported 60 times a second.
        for (int frame = 1, reports = 0; frame <= rate / 5 + framesAfterLastMove; frame++)
        {
            for (; reports < Math.Min(12, frame * 60 / rate); reports++)
                Push(InputKind.Move, 0, -90 + reports * 10);
            Step(1, 1f / rate);
        }
        // The lift adds no way of its own. The way of 120 is the same at each rate, and what goes
        // beyond it up to the range comes from the throw.
        Push(InputKind.Up, 0, 20);
        Step(rate * 3, 1f / rate);
        Assert.InRange(view.Offset.Y, 180, 310);
    }

    // How far a notch of the wheel rolls a list of 1,000, of which 400 are seen.
    const int Notch = 120;
    /// <summary>
    /// The furthest offset: 1,000 less the 400 that are seen.
    /// </summary>
    const int End = 600;

    [Theory]
    [InlineData(0, -1, Notch)]
    [InlineData(Notch, -2, 3 * Notch)]
    [InlineData(3 * Notch, -9, End)]
    [InlineData(End, 1, End - Notch)]
    public void The_wheel_rolls_a_list_within_some_frames_and_never_past_its_end(int from, int notches, int to)
    {
        var view = MakeList();
        view.Offset = new(0, from);
        Step();
        // Negative notches roll towards the end. From 360, nine of them would lead to 1,440, which
        // is held at 600.
        Input.Push(new(InputKind.Wheel, Canvas.ToScreen(default), Amount: notches));
        Step();
        // After one frame the list must have left its start without having arrived, so it rolls
        // and does not jump.
        Assert.InRange(view.Offset.Y, Math.Min(from, to) + 1, Math.Max(from, to) - 1);
        Step(60);
        Assert.Equal(to, view.Offset.Y, 0.01f);
        Assert.Equal(0, view.Velocity.Y);
    }

    [Fact]
    public void A_list_scrolls_only_as_far_as_needed_to_show_a_part()
    {
        var view = MakeList();
        // The soft edges count as room that a part must keep clear of: 4 above and 8 below.
        view.Node.Add<Mask>().Soft = new(0, 4, 0, 8);
        // The part at -300 ends 825 below the top of the content, so the offset is 825 - 400 + 8 =
        // 433. The one at -100 spans 575 to 625, is already in sight and moves nothing. The one at
        // 300 begins at 175, which gives 175 - 4 = 171.
        foreach (var (place, offset) in new[] { (-300, 433), (-100, 433), (300, 171) })
        {
            view.BringIntoSight(Widget<Image>(view.Content, 0, place, 200, 50).Node);
            Assert.Equal(offset, view.Offset.Y, 0.01f);
        }
    }

    [Fact]
    public void A_list_tells_its_moves_also_those_there_and_back_or_out_of_sight()
    {
        var view = MakeList();
        int told = 0;
        view.Change.Add(_ => told++);
        view.Offset = new(0, 300);
        Step();
        Assert.Equal(1, told);
        // The list ends the frame where it was last told to be, and the move is still told, once.
        view.Offset = default;
        view.Offset = new(0, 300);
        Step();
        Assert.Equal(2, told);
        view.SetActive(false);
        // A move while hidden is not lost: it is told once after the list is shown again, and the
        // second frame does not repeat it.
        view.Offset = new(0, 100);
        Step();
        Assert.Equal(2, told);
        view.SetActive(true);
        Step();
        Step();
        Assert.Equal(3, told);
    }

    [Fact]
    public void A_list_follows_the_finger_also_when_the_row_under_it_is_gone()
    {
        var view = Widget<Image>(canvas, 0, 0, 200, 400).Node.Add<ScrollView>();
        var content = Widget<Image>(view, 0, 0, 200, 1000).Node;
        // Pivot and anchors at the upper edge hang the content from the top of the view, so the
        // row shows at y = 100 under the finger.
        content.Rect.Pivot = content.Rect.AnchorMin = content.Rect.AnchorMax = new(0.5f, 1);
        view.Content = content;
        var row = MakeButton(content, 0, 400, "row");
        Push(InputKind.Down, 0, 100);
        Push(InputKind.Move, 0, 150);
        Step();
        // The drag has begun by now and belongs to the list, so it must outlive the row on which
        // the finger came down.
        World.Destroy(row.Node);
        Push(InputKind.Move, 0, 160);
        Step();
        Assert.Equal("row down, row up", Read());
        float offset = view.Offset.Y;
        Push(InputKind.Move, 0, 200);
        Step();
        // The finger went from 160 to 200, and the list follows by exactly that, without a jump or
        // a loss.
        Assert.Equal(40, view.Offset.Y - offset);
        Assert.True(view.IsDragging);
        Push(InputKind.Up, 0, 200);
        Step();
        Assert.Equal("", Read());
        Assert.False(view.IsDragging);
    }
}
