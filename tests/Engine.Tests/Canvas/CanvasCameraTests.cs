/*
 * Checks which canvas a press meets when one of them belongs to a camera, which views show a model
 * under a widget, and how a point of the world or the size of the window becomes a place on the
 * canvas. Presses.Find is asked directly, so no input is pushed and no frame is stepped.
 */
namespace Vimra.Engine.Tests;

/// <summary>Canvases in the window and before cameras.</summary>
public sealed class CanvasCameraTests : CanvasTest
{
    [Fact]
    public void A_canvas_is_seen_and_pressed_only_while_its_camera_is_on()
    {
        var back = new Node("back").Add<Canvas>();
        back.Camera = new Node("camera").Add<Camera>();
        back.Order = 9;
        var behind = Widget<Image>(back, 0, 0, 50, 50);
        var front = Widget<Image>(canvas, 0, 0, 10, 10);
        // At the middle the canvas without a camera wins, although the other has the order 9. The
        // front image ends at x = 5, so 20 meets only the one behind.
        Assert.Same(front, Presses.Find(Canvas.ToScreen(new(0, 0))));
        Assert.Same(behind, Presses.Find(Canvas.ToScreen(new(20, 0))));
        back.Camera.SetActive(false);
        Assert.Null(Presses.Find(Canvas.ToScreen(new(20, 0))));
        // Without its camera the canvas lies over everything.
        World.Destroy(back.Camera);
        Assert.Same(behind, Presses.Find(Canvas.ToScreen(new(0, 0))));
    }

    [Fact]
    public void Models_on_a_canvas_are_seen_by_their_widget_alone()
    {
        var view = Widget<ModelView>(canvas, 0, 0, 100, 100);
        // The holder puts the model two levels below the view, not right under it.
        var own = new Node("model", new Node("holder", view));
        var other = new Node("model", Widget<ModelView>(canvas, 0, 0, 100, 100));
        var ship = new Node("ship");
        bool[] Seen(View by) => [by.Shows(own), by.Shows(other), by.Shows(ship)];
        Assert.Equal([false, false, true], Seen(new View()));
        Assert.Equal([true, false, false], Seen(new View { ModelView = view }));
    }

    /// <summary>Makes a camera that looks ahead from ten metres behind the middle of the world.</summary>
    static Camera MakeCamera()
    {
        var camera = new Node("camera") { LocalPosition = new(0, 0, -10) }.Add<Camera>();
        camera.FieldOfView = 90;
        return camera;
    }

    [Fact]
    public void A_point_of_the_world_lands_on_every_canvas()
    {
        Assert.True(MakeCamera().ToCanvas(new(0, 5, 0), out var place));
        Assert.Equal(0, place.X, 2);
        // At 90 degrees the camera sees ten metres up at a distance of ten. Five metres are half
        // of that, and so half of the 640 units above the middle.
        Assert.Equal(320, place.Y, 2);
        var widget = Widget<Image>(new Node("over").Add<Canvas>(), 100, 100, 50, 50);
        var local = Canvas.ToLocal(widget, Canvas.ToScreen(place));
        Assert.Equal(-100, local.X, 2);
        Assert.Equal(220, local.Y, 2);
    }

    [Fact]
    public void A_point_behind_the_camera_is_told_so() => Assert.False(MakeCamera().ToCanvas(new(0, 5, -20), out _));

    [Fact]
    public void The_picture_stays_upright_in_any_window()
    {
        // The height decides in a wide window: 640 * 9 / 16 gives the width of 360, and 1,280
        // units on 640 pixels give the scale.
        Screen.Resize(1000, 640);
        Assert.Equal(360, Screen.Width);
        Assert.Equal(640, Screen.Height);
        Assert.Equal(0.5f, Canvas.Scale);
    }
}
