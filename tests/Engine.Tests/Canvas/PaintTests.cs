/*
 * Builds small canvases and checks the quads that CanvasPainter puts into their brush: their
 * order, colours, corners and number. Most tests read them through Painted, which rebuilds first;
 * the bent line needs each corner, so it rebuilds and reads the vertices itself. Bend and Broken
 * are graphics made only to draw a joint and to fail.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>What canvases paint, by the corners of their quads.</summary>
public sealed class PaintTests : CanvasTest
{
    [Fact]
    public void Later_siblings_are_painted_in_front_and_hidden_ones_not_at_all()
    {
        var a = Widget<Image>(canvas, 0, 0, 10, 10);
        a.Color = Color.Parse("#0000FF");
        var b = Widget<Image>(canvas, 0, 0, 10, 10);
        b.Color = Color.Parse("#00FF00");
        Widget<Image>(canvas, 0, 0, 10, 10).SetActive(false);
        // Colours are stored with red in the lowest byte, so blue, #0000FF, reads FFFF0000 behind
        // its full opacity.
        Assert.Equal(["FFFF0000", "FF00FF00"], Painted().Select(it => it.Color));
        a.Node.ToFront();
        Assert.Equal(["FF00FF00", "FFFF0000"], Painted().Select(it => it.Color));
    }

    [Fact]
    public void A_picture_that_is_missing_is_no_white_surface()
    {
        var image = Widget<Image>(canvas, 0, 0, 10, 10);
        // A name without a picture paints nothing, whereas an empty name stands for a plain
        // surface.
        image.SpriteName = "nobody has drawn it";
        Assert.Empty(Painted());
        image.SpriteName = "";
        Assert.Single(Painted());
    }

    [Fact]
    public void An_empty_field_shows_its_cursor_while_it_is_typed_in()
    {
        var field = Widget<Image>(canvas, 0, 0, 200, 40).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, 40);
        // The only quad is the field's own image, as an empty label paints none. With the focus,
        // the cursor adds a second.
        Assert.Single(Painted());
        field.Focus();
        Assert.Equal(2, Painted().Count);
        field.Leave();
        Assert.Single(Painted());
    }

    [Fact]
    public void A_fine_line_is_seen_wherever_it_lies_in_a_small_window()
    {
        // 960 pixels for 1,280 units give a scale of 0.75, so a line of one unit is thinner than a
        // pixel and mostly starts between two.
        Screen.Resize(540, 960);
        for (int i = 0; i < 4; i++)
        {
            Widget<Image>(canvas, 0, i, 100, 1);
            Widget<Image>(canvas, i, 0, 1, 100);
        }
        var lines = Painted();
        Assert.Equal(8, lines.Count);
        for (int i = 0; i < 8; i++)
        {
            Vector2 min = lines[i].Min * Canvas.Scale,
                max = lines[i].Max * Canvas.Scale;
            // The loop above adds a flat line and then an upright one, so even quads are measured
            // by their height and odd ones by their width.
            var (low, high) = i % 2 == 0 ? (min.Y, max.Y) : (min.X, max.X);
            Assert.Equal(MathF.Round(low), low, 0.01f);
            // The line is widened from 0.75 to one whole pixel, and starts on a whole pixel, so
            // that it neither fades nor vanishes.
            Assert.Equal(1, high - low, 0.01f);
        }
    }

    sealed class Bend : Graphic
    {
        protected internal override void Paint(Brush brush)
        {
            brush.Line(new(0, 0), new(10, 4), 5, Color);
            // Starts where the first line ends but at another slope, so square ends would leave a
            // wedge open between them.
            brush.Line(new(10, 4), new(20, 5), 5, Color);
        }
    }

    [Fact]
    public void A_bent_line_has_no_gap_at_its_joint()
    {
        Widget<Bend>(canvas, 0, 0, 20, 5);
        CanvasPainter.Rebuild();
        var corners = canvas.Brush.Vertices.ToArray().Select(it => it.Place).ToArray();
        // Each line is a core and two soft edges. The corners of each go around it: its start, twice its end, and its start again.
        const int CornersOfQuad = 4;
        const int CornersOfLine = 3 * CornersOfQuad;
        Assert.Equal(2 * CornersOfLine, corners.Length);
        for (int first = 0; first < CornersOfLine; first += CornersOfQuad)
        {
            int second = first + CornersOfLine;
            // Corners 1 and 2 are the end of a quad in the first line, 0 and 3 the start of its
            // partner in the second. They must be equal for the core and both soft edges.
            Assert.Equal((corners[first + 1], corners[first + 2]), (corners[second], corners[second + 3]));
        }
    }

    [Fact]
    public void A_graphic_that_fails_costs_only_itself()
    {
        // The failure is reported as an error and not thrown on to the test, so it has to be
        // announced here.
        ExpectedErrors = 1;
        Widget<Image>(canvas, 0, 0, 10, 10);
        Widget<Broken>(canvas, 0, 0, 10, 10);
        Widget<Image>(canvas, 0, 0, 10, 10);
        Assert.Equal(2, Painted().Count);
    }

    sealed class Broken : Graphic
    {
        protected internal override void Paint(Brush brush) => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void The_opacity_of_groups_multiplies_down()
    {
        var outer = Widget<Group>(canvas, 0, 0, 10, 10);
        var inner = Widget<Group>(outer, 0, 0, 10, 10);
        Widget<Image>(inner, 0, 0, 10, 10).Alpha = 0.5f;
        Widget<Image>(outer, 0, 0, 10, 10).Shade = 0.5f;
        outer.Alpha = 0.5f;
        inner.Alpha = 0.4f;
        // The first image has 0.5 * 0.4 * 0.5 = 0.1 of 255, rounded to 26 or 1A. The second has
        // only the outer group's half, 80, and its shade halves the three colours to 80 too.
        Assert.Equal(["1AFFFFFF", "80808080"], Painted().Select(it => it.Color));
        outer.Alpha = 0;
        Assert.Empty(Painted());
    }

    [Fact]
    public void A_mirrored_widget_is_drawn_and_pressed_where_it_is_seen()
    {
        var image = Widget<Image>(canvas, 100, 0, 40, 20);
        // The pivot is the left edge, at x = 100. Unmirrored the image would span 100 to 140;
        // mirrored it spans 60 to 100.
        image.Rect.Pivot = new(0, 0.5f);
        image.Node.LocalScale = new(-1, 1, 1);
        var (min, max, _) = Painted()[0];
        // Mirroring may swap the left and right corners, so the test takes the smaller and the
        // larger of the two.
        Assert.Equal(60, MathF.Min(min.X, max.X));
        Assert.Equal(100, MathF.Max(min.X, max.X));
        Assert.Same(image, Presses.Find(Canvas.ToScreen(new(70, 0))));
        Assert.Null(Presses.Find(Canvas.ToScreen(new(110, 0))));
    }

    [Theory]
    [InlineData(TooLong.Fits)]
    [InlineData(TooLong.Wraps)]
    [InlineData(TooLong.Shrinks)]
    public void A_long_text_stays_in_its_box(TooLong way)
    {
        var text = Widget<Text>(canvas, 0, 0, 120, 30);
        text.TooLong = way;
        text.Value = "Nobody can read all of this at once, however small it becomes";
        var painted = Painted();
        Assert.NotEmpty(painted);
        // The box reaches from -60 to 60, and two units more are allowed on either side. Both
        // corners are checked, so no quad may stick out to the left or the right.
        Assert.All(painted, static it => Assert.InRange(it.Max.X, -62, 62));
        Assert.All(painted, static it => Assert.InRange(it.Min.X, -62, 62));
    }
}
