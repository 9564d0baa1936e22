/*
 * Drives presses through the canvas as a player would and checks which widget answers and whether
 * a click follows. Input is queued with Push or Tap, a Step lets the engine handle it, and the
 * buttons write "down", "up" and the bare name for a click into a log. Read returns that log and
 * empties it, so an assertion sees just what came since the previous one. Input must therefore be
 * stepped before it is read.
 */
using System.Runtime.CompilerServices;

namespace Vimra.Engine.Tests;

/// <summary>Which widget a press reaches, and what it means there.</summary>
public sealed class PressTests : ButtonTest
{
    [Fact]
    public void Press_and_release_within_one_frame_are_a_click()
    {
        // A button reaches 50 to either side of its place, so (40, 40) hits it near the corner and
        // (60, 0) misses.
        MakeButton(canvas, 0, 0, "a");
        Tap(40, 40);
        Assert.Equal("a down, a up, a", Read());
        Tap(60, 0);
        Assert.Equal("", Read());
    }

    [Fact]
    public void A_press_reaches_only_the_foremost_widget_that_takes_presses()
    {
        // The back button spans -50 to 50 and the front one -30 to 70, so a tap at 30 lies on both
        // and the order decides.
        MakeButton(canvas, 0, 0, "back");
        var front = MakeButton(canvas, 20, 0, "front");
        Widget<Text>(front, 0, 0, 100, 100).Value = "lets presses through";
        Tap(30, 0);
        Assert.Equal("front down, front up, front", Read());
        // Order 0 puts the front button before its sibling, which is then drawn later and takes
        // the press.
        front.Node.Order = 0;
        Tap(30, 0);
        Assert.Equal("back down, back up, back", Read());

        // A canvas of higher order goes before the buttons whatever their own order is. Its image
        // has no listener, yet it swallows the press until a group on it gives presses up.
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
    public void A_widget_takes_presses_up_to_its_edge_from_those_behind_it(float x, float y, string pressed)
    {
        // The back button spans -50 to 50 and the front one 10 to 110. The badge has its middle at
        // (110, 50) and is 20 wide, so it covers 100 to 120 across and 40 to 60 up. The cases lie
        // one unit inside or outside these edges.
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
        // The finger leaves the button before it is lifted: the release is still told, but the
        // bare "a" of a click is missing.
        Push(InputKind.Move, 300, 0);
        Push(InputKind.Up, 300, 0);
        Step();
        Assert.Equal("a down, a up", Read());

        Push(InputKind.Down, 0, 0);
        Step();
        // No Up is pushed here. Hiding the button must bring the release by itself, or a listener
        // would believe that it is still held.
        a.SetActive(false);
        Step();
        Assert.Equal("a down, a up", Read());
        a.SetActive(true);
        Step(30);

        Push(InputKind.Down, 0, 0);
        // The lost focus ends the press before the Up of the same frame arrives, so there is one
        // release, not two, and no click.
        Input.Push(new(InputKind.FocusLost));
        Push(InputKind.Up, 0, 0);
        Step();
        Assert.Equal("a down, a up", Read());
    }

    [Fact]
    public void A_press_beside_the_picture_reaches_only_an_area_that_asks_for_it_with_nothing_in_front()
    {
        // The area ends at 360 on either side while half the screen is 683, so a tap at 500 is on
        // the screen but beside the area.
        Screen.Resize(1366, 1280);
        var behind = Widget<PressArea>(canvas, 0, 0, 720, 1280);
        behind.Node.Add<Button>().Press.Add(down => log.Add(down ? "down" : "up"));
        Tap(-500, 0);
        Assert.Equal("", Read());
        behind.ReachesBeside = true;
        Tap(-500, 0);
        Tap(500, 0);
        Assert.Equal("down, up, down, up", Read());
        // The new area in front does not ask for presses beside it, and still it keeps them from
        // the one behind.
        Widget<PressArea>(canvas, 0, 0, 720, 1280);
        Tap(500, 0);
        Assert.Equal("", Read());
    }

    [Fact]
    public void A_button_that_was_pressed_leaves_memory_when_it_is_destroyed()
    {
        MakeButton(canvas, 200, 0, "stays");
        var gone = PressOneThatGoes();
        // Another button is pressed and some frames pass, so that whatever holds the last pressed
        // widget for a while has moved on before memory is collected.
        Tap(200, 0);
        Assert.Equal("goes down, goes up, goes, stays down, stays up, stays", Read());
        Step(60);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The second collection frees what was kept alive until its finalizer had run.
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
        // At half size the button reaches only to 25, so the finger at 45 is off it when it is
        // lifted. The click still counts because the press began there.
        a.Press.Add(down => a.Node.LocalScale = new(down ? 0.5f : 1));
        Tap(45, 45);
        Assert.Equal("a down, a up, a", Read());

        Push(InputKind.Down, 0, 0);
        Step();
        // The image opens between press and release and covers the finger, so the release is told
        // without a click.
        var message = Widget<Image>(canvas, 0, 0, 300, 300);
        Push(InputKind.Up, 0, 0);
        Step();
        Assert.Equal("a down, a up", Read());
        World.Destroy(message.Node);
    }

    [Fact]
    public void A_mask_cuts_presses_too()
    {
        // The mask ends at 50 and the button spans 30 to 130. At 70 the button is hit but cut
        // away, and at 45 it can be seen.
        var frame = Widget<Mask>(canvas, 0, 0, 100, 100);
        MakeButton(frame, 80, 0, "a");
        Tap(70, 0);
        Assert.Equal("", Read());
        Tap(45, 0);
        Assert.Equal("a down, a up, a", Read());
    }

    [Theory]
    [InlineData(96, 720, 11.3f)]
    [InlineData(192, 1440, 11.3f)]
    [InlineData(192, 720, 22.7f)]
    [InlineData(0, 720, 6)] // a display of unknown density: a hand is never quite still
    public void A_press_may_slip_as_far_on_every_screen(float density, int width, float far)
    {
        // The threshold is in units of the canvas. Twice the density on twice the width leaves it
        // at 11.3, and twice the density alone doubles it to 22.7. Density 0 gives a fixed 6
        // instead of no slack at all.
        Screen.Resize(width, width * 16 / 9);
        Screen.Density = density;
        Assert.Equal(far, Presses.DragThreshold, 0.1f);
    }
}
