using System.Runtime.CompilerServices;

namespace Vimra.Engine.Tests;

public class PressTests : CanvasTest
{
    readonly List<string> log = [];

    Button MakeButton(Node above, float x, float y, string name)
    {
        var image = Widget<Image>(above, x, y, 100, 100, name);
        var button = image.Node.Add<Button>();
        button.Click.Add(() => log.Add(name));
        button.Press.Add(down => log.Add($"{name} {(down ? "down" : "up")}"));
        return button;
    }

    string Read()
    {
        string all = string.Join(", ", log);
        log.Clear();
        return all;
    }

    [Fact]
    public void Press_and_release_within_one_frame_are_a_click()
    {
        MakeButton(canvas, 0, 0, "a");
        Tap(40, 40);
        Assert.Equal("a down, a up, a", Read());
        Tap(60, 0);
        Assert.Equal("", Read());
    }

    [Fact]
    public void The_foremost_takes_the_press_whatever_lies_behind()
    {
        MakeButton(canvas, 0, 0, "back");
        var front = MakeButton(canvas, 20, 0, "front");
        Widget<Text>(front, 0, 0, 100, 100).Value = "lets presses through";
        Tap(30, 0);
        Assert.Equal("front down, front up, front", Read());
        front.Node.Order = 0;
        Tap(30, 0);
        Assert.Equal("back down, back up, back", Read());

        var over = new Node("over").Add<Canvas>();
        over.Order = 5;
        var sheet = Widget<Image>(over, 0, 0, 720, 1280);
        Tap(30, 0);
        Assert.Equal("", Read());
        sheet.Node.Add<Group>().TakesPresses = false;
        Tap(30, 0);
        Assert.Equal("back down, back up, back", Read());
    }

    // A front button lies over the right part of a back one, and its badge juts out at its upper right corner. All are on a sheet
    // of a canvas below, which came last.
    [Theory]
    [InlineData(-49, 0, "back")]
    [InlineData(-51, 0, "sheet")]
    [InlineData(0, 49, "back")]
    [InlineData(0, 51, "sheet")]
    [InlineData(0, -49, "back")]
    [InlineData(0, -51, "sheet")]
    [InlineData(9, 0, "back")]
    [InlineData(11, 0, "front")]
    [InlineData(109, 0, "front")]
    [InlineData(111, 0, "sheet")]
    [InlineData(101, 41, "badge")]
    [InlineData(119, 59, "badge")]
    [InlineData(99, 41, "front")]
    public void What_lies_in_front_takes_the_press_up_to_its_edge(float x, float y, string pressed)
    {
        MakeButton(canvas, 0, 0, "back");
        var front = MakeButton(canvas, 60, 0, "front");
        MakeButton(front, 50, 50, "badge").Node.Rect.SizeDelta = new(20, 20);
        var below = new Node("below").Add<Canvas>();
        below.Order = canvas.Order - 1;
        MakeButton(below, 0, 0, "sheet").Node.Rect.SizeDelta = new(600, 600);
        Tap(x, y);
        Assert.Equal($"{pressed} down, {pressed} up, {pressed}", Read());
    }

    [Fact]
    public void Each_press_gets_its_release_also_outside_hidden_and_without_focus()
    {
        var a = MakeButton(canvas, 0, 0, "a");
        Push(InputKind.Down, 0, 0);
        Step();
        Push(InputKind.Move, 300, 0);
        Push(InputKind.Up, 300, 0);
        Step();
        Assert.Equal("a down, a up", Read());

        Push(InputKind.Down, 0, 0);
        Step();
        a.SetActive(false);
        Step();
        Assert.Equal("a down, a up", Read());
        a.SetActive(true);
        Step(30);

        Push(InputKind.Down, 0, 0);
        Input.Push(new(InputKind.FocusLost));
        Push(InputKind.Up, 0, 0);
        Step();
        Assert.Equal("a down, a up", Read());
    }

    [Fact]
    public void A_press_beside_the_picture_reaches_only_an_area_that_asks_for_it_with_nothing_in_front()
    {
        Screen.Resize(1366, 1280);
        var behind = Widget<PressArea>(canvas, 0, 0, 720, 1280);
        behind.Node.Add<Button>().Press.Add(down => log.Add(down ? "down" : "up"));
        Tap(-500, 0);
        Assert.Equal("", Read());
        behind.ReachesBeside = true;
        Tap(-500, 0);
        Tap(500, 0);
        Assert.Equal("down, up, down, up", Read());
        Widget<PressArea>(canvas, 0, 0, 720, 1280);
        Tap(500, 0);
        Assert.Equal("", Read());
    }

    [Theory]
    [InlineData("same", "first down, first up, first")]
    [InlineData("opens", "")]
    [InlineData("closes", "")]
    [InlineData("renewed", "")]
    [InlineData("elsewhere", "second down, second up, second")]
    [InlineData("later", "second down, second up, second")]
    public void The_second_press_of_a_double_click_means_what_the_first_one_meant(string what, string clicked)
    {
        var second = MakeButton(canvas, 0, 0, "second");
        var first = MakeButton(canvas, 0, 0, "first");
        if (what is "opens" or "elsewhere" or "later")
        {
            second.Node.ToFront();
            second.SetActive(false);
        }
        first.Click.Add(() =>
        {
            if (what == "closes")
                first.SetActive(false);
            else if (what == "renewed")
                Presses.Renew(canvas);
            else
                second.SetActive(true);
        });
        Tap(0, 0);
        Read();
        Step(what == "later" ? 30 : 9);
        Tap(what == "elsewhere" ? 40 : 0, 0);
        Assert.Equal(clicked, Read());
        Step(9);
        Tap(0, 0);
        Assert.Equal(clicked.Length > 0, Read().Length > 0);
        // Further presses are heard again after a moment.
        Step(9);
        Tap(0, 0);
        Assert.NotEqual("", Read());
    }

    [Fact]
    public void What_was_pressed_leaves_memory_when_it_has_gone()
    {
        MakeButton(canvas, 200, 0, "stays");
        var gone = PressOneThatGoes();
        Tap(200, 0);
        Assert.Equal("goes down, goes up, goes, stays down, stays up, stays", Read());
        Step(60);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(gone.TryGetTarget(out _));
    }

    // The method stands alone, so that no local variable still holds the node.
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference<Node> PressOneThatGoes()
    {
        var node = MakeButton(canvas, 0, 0, "goes").Node;
        Tap(0, 0);
        World.Destroy(node);
        return new(node);
    }

    [Fact]
    public void A_button_that_shrinks_under_the_finger_is_still_clicked_but_not_through_what_has_opened_over_it()
    {
        // Near its edge, the finger is then over what lies behind it.
        MakeButton(canvas, 20, 0, "behind");
        var a = MakeButton(canvas, 0, 0, "a");
        a.Press.Add(down => a.Node.LocalScale = new(down ? 0.5f : 1));
        Tap(45, 45);
        Assert.Equal("a down, a up, a", Read());

        Push(InputKind.Down, 0, 0);
        Step();
        var message = Widget<Image>(canvas, 0, 0, 300, 300);
        Push(InputKind.Up, 0, 0);
        Step();
        Assert.Equal("a down, a up", Read());
        World.Destroy(message.Node);
    }

    [Fact]
    public void A_mask_cuts_presses_too()
    {
        var frame = Widget<Mask>(canvas, 0, 0, 100, 100);
        MakeButton(frame, 80, 0, "a");
        Tap(70, 0);
        Assert.Equal("", Read());
        Tap(45, 0);
        Assert.Equal("a down, a up, a", Read());
    }

    [Fact]
    public void A_drag_that_begins_on_a_button_scrolls_the_list_and_drops_the_click()
    {
        var view = MakeList();
        var told = new List<float>();
        view.Change.Add(share => told.Add(share.Y));
        MakeButton(view.Content, 0, 400, "row");

        Drag(new(0, 100), new(0, 200));
        Assert.Equal("row down, row up", Read());
        Assert.InRange(view.Offset.Y, 90, 130);
        Assert.NotEmpty(told);

        view.StopMovement();
        Step();
        told.Clear();
        view.Offset = new(0, 300);
        view.Offset = new(0, 600);
        Step(3);
        Assert.Equal([0f], told);
        Assert.Equal(600, view.Offset.Y);

        Drag(new(0, 0), new(0, -60), 3);
        Assert.NotEqual(0, view.Velocity.Y);
        Push(InputKind.Down, 0, 0);
        Step();
        Assert.Equal(0, view.Velocity.Y);
        Push(InputKind.Up, 0, 0);
        Step();
        Read();

        view.Offset = new(0, 50);
        view.StopMovement();
        Drag(new(0, 0), new(0, -150), 10);
        Step(120);
        Assert.Equal(0, view.Offset.Y, 0.5f);

        // A list that is caught while it springs back goes on from there.
        view.Offset = new(0, -140);
        Push(InputKind.Down, 0, 0);
        Push(InputKind.Move, 0, 20);
        Step();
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
        Push(InputKind.Up, 0, 20);
        Step(rate * 3, 1f / rate);
        Assert.InRange(view.Offset.Y, 180, 310);
    }

    [Fact]
    public void The_wheel_rolls_a_list_within_some_frames_and_never_past_its_end()
    {
        var view = MakeList();
        foreach (var (notches, end) in new[] { (-1, 120f), (-2, 360f), (-9, 600f), (1, 480f) })
        {
            float before = view.Offset.Y;
            Input.Push(new(InputKind.Wheel, Canvas.ToScreen(default), Amount: notches));
            Step();
            Assert.InRange(view.Offset.Y, Math.Min(before, end) + 1, Math.Max(before, end) - 1);
            Step(60);
            Assert.Equal(end, view.Offset.Y, 0.01f);
        }
        Assert.Equal(0, view.Velocity.Y);
    }

    [Fact]
    public void A_list_scrolls_only_as_far_as_needed_to_show_a_part()
    {
        var view = MakeList();
        view.Node.Add<Mask>().Soft = new(0, 4, 0, 8);
        foreach (var (place, offset) in new[] { (-300, 433), (-100, 433), (300, 171) })
        {
            view.BringIntoSight(Widget<Image>(view.Content, 0, place, 200, 50).Node);
            Assert.Equal(offset, view.Offset.Y, 0.01f);
        }
    }

    /// <summary>Makes a list 1,000 units long, of which 400 are seen.</summary>
    ScrollView MakeList()
    {
        var view = Widget<Image>(canvas, 0, 0, 200, 400).Node.Add<ScrollView>();
        var content = new Node("content", view);
        content.Rect.Pivot = content.Rect.AnchorMin = content.Rect.AnchorMax = new(0.5f, 1);
        content.Rect.SizeDelta = new(200, 1000);
        view.Content = content;
        return view;
    }

    [Fact]
    public void Only_two_fingers_that_move_are_a_pinch()
    {
        var fingers = new Fingers();
        float Move(ulong finger, float x) => MathF.Round(fingers.Move(finger, new(x, 0)), 3);
        // The second finger comes down, moves away and back, and a hand is laid beside them.
        Assert.Equal([0, 0, 4, -4], [Move(1, 100), Move(2, 200), Move(2, 300), Move(2, 200)]);
        Assert.Equal([0, 0], [Move(3, 900), Move(1, 150)]);
        fingers.Lift(3);
        fingers.Lift(1);
        Assert.Equal([0, 0, -4], [Move(2, 400), Move(4, 800), Move(4, 600)]);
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
        view.Offset = default;
        view.Offset = new(0, 300);
        Step();
        Assert.Equal(2, told);
        view.SetActive(false);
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
        content.Rect.Pivot = content.Rect.AnchorMin = content.Rect.AnchorMax = new(0.5f, 1);
        view.Content = content;
        var row = MakeButton(content, 0, 400, "row");
        Push(InputKind.Down, 0, 100);
        Push(InputKind.Move, 0, 150);
        Step();
        World.Destroy(row.Node);
        Push(InputKind.Move, 0, 160);
        Step();
        Assert.Equal("row down, row up", Read());
        float offset = view.Offset.Y;
        Push(InputKind.Move, 0, 200);
        Step();
        Assert.Equal((40, true), (view.Offset.Y - offset, view.IsDragging));
        Push(InputKind.Up, 0, 200);
        Step();
        Assert.Equal(("", false), (Read(), view.IsDragging));
    }

    [Fact]
    public void A_slider_follows_the_finger_in_whole_steps()
    {
        var slider = Widget<Image>(canvas, 0, 0, 100, 20).Node.Add<Slider>();
        slider.IsWhole = true;
        slider.SetRange(0, 10, 0);
        var told = new List<float>();
        slider.Change.Add(told.Add);
        Drag(new(0, 0), new(200, 0), 2);
        Assert.Equal([5, 10], told);
        // Between two steps the nearer one counts.
        Tap(18, 0);
        slider.SetRange(0, 4, 10);
        Assert.Equal([5, 10, 7, 4], told);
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
        Push(InputKind.Down, 20, 100);
        Push(InputKind.Move, 20 + x, 100 + y);
        Step();
        Assert.Equal(offset, view.Offset.Y);
        Push(InputKind.Up, 20 + x, 100 + y);
        Step();
        Assert.Equal(value, slider.Value);
    }

    [Fact]
    public void The_back_key_counts_on_release_and_asks_the_highest_first()
    {
        bool Low() => Take("low", true);
        bool High() => Take("high", true);
        bool Take(string name, bool taken)
        {
            log.Add(name);
            return taken;
        }
        BackKey.Add(1, Low);
        BackKey.Add(2, High);
        Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
        Step();
        Assert.Equal("", Read());
        Input.Push(new(InputKind.KeyUp, Key: Key.Escape));
        Step();
        Assert.Equal("high", Read());
        BackKey.Remove(High);
        // A screen that was destroyed in this frame leaves the key to the others.
        var gone = new Node("gone").Add<Taker>();
        BackKey.Add(3, gone.Take);
        World.Destroy(gone.Node);
        BackKey.Press();
        Assert.Equal("low", Read());
        BackKey.Remove(gone.Take);
        BackKey.Remove(Low);
    }

    sealed class Taker : Component
    {
        public bool Take() => true;
    }

    [Theory]
    [InlineData(96, 720, 11.3f)]
    [InlineData(192, 1440, 11.3f)]
    [InlineData(192, 720, 22.7f)]
    [InlineData(0, 720, 6)] // a display of unknown density: a hand is never quite still
    public void A_press_may_slip_as_far_on_every_screen(float density, int width, float far)
    {
        Screen.Resize(width, width * 16 / 9);
        Screen.Density = density;
        Assert.Equal(far, Presses.DragThreshold, 0.1f);
    }

    [Fact]
    public void A_window_stays_open_while_a_question_comes_first()
    {
        int asked = 0;
        App.MayClose = () => ++asked == 0;
        Input.Push(new(InputKind.Quit));
        Step();
        Assert.Equal((1, false), (asked, App.IsQuitting));
    }
}
