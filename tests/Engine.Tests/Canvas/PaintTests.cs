using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>What canvases paint, by the corners of their quads.</summary>
public sealed class PaintTests : CanvasTest
{
    /// <summary>The painted quads in their order: the lower left and upper right corner, and the colour of each.</summary>
    List<(Vector2 Min, Vector2 Max, string Color)> Painted(Canvas? from = null)
    {
        CanvasPainter.Rebuild();
        var all = (from ?? canvas).Brush.Vertices;
        var quads = new List<(Vector2, Vector2, string)>();
        for (int i = 0; i < all.Length; i += 4)
            quads.Add((all[i].Place, all[i + 2].Place, $"{all[i].Color:X8}"));
        return quads;
    }

    [Fact]
    public void Later_siblings_are_painted_in_front_and_hidden_ones_not_at_all()
    {
        var a = Widget<Image>(canvas, 0, 0, 10, 10);
        a.Color = Color.Parse("#0000FF");
        var b = Widget<Image>(canvas, 0, 0, 10, 10);
        b.Color = Color.Parse("#00FF00");
        Widget<Image>(canvas, 0, 0, 10, 10).SetActive(false);
        Assert.Equal(["FFFF0000", "FF00FF00"], Painted().Select(it => it.Color));
        a.Node.ToFront();
        Assert.Equal(["FF00FF00", "FFFF0000"], Painted().Select(it => it.Color));
    }

    [Fact]
    public void A_picture_that_is_missing_is_no_white_surface()
    {
        var image = Widget<Image>(canvas, 0, 0, 10, 10);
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
        Assert.Single(Painted());
        field.Focus();
        Assert.Equal(2, Painted().Count);
        field.Leave();
        Assert.Single(Painted());
    }

    [Fact]
    public void A_fine_line_is_seen_wherever_it_lies_in_a_small_window()
    {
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
            var (low, high) = i % 2 == 0 ? (min.Y, max.Y) : (min.X, max.X);
            Assert.Equal(MathF.Round(low), low, 0.01f);
            Assert.Equal(1, high - low, 0.01f);
        }
    }

    sealed class Bend : Graphic
    {
        protected internal override void Paint(Brush brush)
        {
            brush.Line(new(0, 0), new(10, 4), 5, Color);
            brush.Line(new(10, 4), new(20, 5), 5, Color);
        }
    }

    [Fact]
    public void A_bent_line_has_no_gap_at_its_joint()
    {
        Widget<Bend>(canvas, 0, 0, 20, 5);
        CanvasPainter.Rebuild();
        // Each line is a core and two soft edges, with four corners each, in order around it.
        var corners = canvas.Brush.Vertices.ToArray().Select(it => it.Place).ToArray();
        Assert.Equal(24, corners.Length);
        for (int i = 0; i < 12; i += 4)
            Assert.Equal((corners[i + 1], corners[i + 2]), (corners[i + 12], corners[i + 15]));
    }

    [Fact]
    public void A_graphic_that_fails_costs_only_itself()
    {
        ExpectedErrors = 1;
        Widget<Image>(canvas, 0, 0, 10, 10);
        Widget<Broken>(canvas, 0, 0, 10, 10);
        Widget<Image>(canvas, 0, 0, 10, 10);
        Assert.Equal(2, Painted().Count);
    }

    [Fact]
    public void A_damaged_sheet_costs_only_its_own_sprites()
    {
        ExpectedErrors = 1;
        byte[] file = SpriteSheet.Write(2, [("lost", new(4, 4), [1, 2, 3]), ("gone", new(8, 8), [])]);
        var sheet = (SpriteSheet)new SpriteSheet.Reader().Decode("damaged.sheet", file);
        Widget<Image>(canvas, 0, 0, 10, 10).Sprite = sheet.Sprites["lost"];
        Widget<Image>(canvas, 0, 0, 10, 10).Sprite = sheet.Sprites["gone"];
        Widget<Image>(canvas, 0, 0, 10, 10);
        Assert.Equal(3, Painted().Count);
    }

    [Fact]
    public void Tall_sprites_that_are_seen_in_two_sizes_never_share_their_place()
    {
        var entries = Enumerable.Range(0, 6).ToDictionary(i => $"{i}", _ => new SpriteEntry(1000, 1900));
        var sheet = new SpriteSheet(2, entries);
        var places = new List<AtlasRegion>();
        int round;
        do
        {
            round = TextureAtlas.Generation;
            places.Clear();
            foreach (var sprite in sheet.Sprites.Values)
            foreach (float pixels in (float[])[0.5f, 2])
                if (sprite.PlaceFor(pixels) is { } place)
                    places.Add(place);
        } while (round != TextureAtlas.Generation);
        Assert.Equal(12, places.Count);
        foreach (var a in places)
            Assert.Single(places, b => a.Page == b.Page && a.U0 < b.U1 && b.U0 < a.U1 && a.V0 < b.V1 && b.V0 < a.V1);
    }

    [Fact]
    public void Rows_that_nobody_sees_take_no_places_in_the_pages()
    {
        var entries = Enumerable.Range(0, 40).ToDictionary(i => $"{i}", _ => new SpriteEntry(1000, 1900));
        var sheet = new SpriteSheet(2, entries);
        var list = Widget<ScrollView>(canvas, 0, 0, 500, 950);
        list.Node.Add<Mask>();
        list.Content = new Node("content", list);
        for (int i = 0; i < entries.Count; i++)
        {
            var row = Widget<Image>(list.Content, 0, -i * 950, 500, 950);
            row.Sprite = sheet.Sprites[$"{i}"];
            Widget<Text>(row, 0, 0, 200, 30).Value = "Row";
        }
        // One quad for the picture, and three for the letters.
        Assert.Equal(4, Painted().Count);
        int round = TextureAtlas.Generation;
        list.Content.LocalPosition = new(0, 950 * 1.4f, 0);
        Assert.Equal(5, Painted().Count);
        Assert.Equal(round, TextureAtlas.Generation);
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
        Assert.Equal(["1AFFFFFF", "80808080"], Painted().Select(it => it.Color));
        outer.Alpha = 0;
        Assert.Empty(Painted());
    }

    /// <summary>Makes a mask of 100 by 100 in the middle of the canvas.</summary>
    Mask MakeMask() => Widget<Mask>(canvas, 0, 0, 100, 100);

    [Fact]
    public void A_mask_cuts_what_reaches_over_its_edge_until_it_is_switched_off()
    {
        var mask = MakeMask();
        Widget<Image>(mask, 50, 0, 60, 20);
        Assert.Equal(new Vector2(20, -10), Painted()[0].Min);
        Assert.Equal(new Vector2(50, 10), Painted()[0].Max);
        mask.Clips = false;
        Assert.Equal(new Vector2(80, 10), Painted()[0].Max);
    }

    [Fact]
    public void What_lies_outside_a_mask_is_not_painted()
    {
        Widget<Image>(MakeMask(), 200, 0, 60, 20);
        Assert.Empty(Painted());
    }

    [Fact]
    public void Masks_cut_letters_particles_and_turned_things_too()
    {
        var mask = MakeMask();
        Widget<Text>(mask, 0, 50, 100, 40).Value = "Letters";
        Widget<Image>(mask, 0, -50, 40, 40).Node.LocalEuler = new(0, 0, 30);
        var sparks = Widget<Particles>(mask, -50, 0, 10, 10);
        sparks.Burst = 1;
        sparks.Width = new(40);
        Assert.NotEmpty(Painted());
        Assert.All(
            canvas.Brush.Vertices.ToArray(),
            static it =>
            {
                Assert.InRange(it.Place.X, -50.01f, 50.01f);
                Assert.InRange(it.Place.Y, -50.01f, 50.01f);
            }
        );
    }

    [Fact]
    public void Pictures_fade_out_at_the_soft_edge_of_a_mask()
    {
        MakeMask().Soft = new(0, 20, 0, 0);
        Widget<Image>(canvas.Node.Child(0), 0, 50, 60, 20);
        Assert.NotEmpty(Painted());
        var atEdge = canvas.Brush.Vertices.ToArray().Where(static it => it.Place.Y == 50).ToArray();
        Assert.NotEmpty(atEdge);
        Assert.All(atEdge, static it => Assert.Equal(0u, it.Color >> 24));
    }

    [Fact]
    public void A_mirrored_widget_is_drawn_and_pressed_where_it_is_seen()
    {
        var image = Widget<Image>(canvas, 100, 0, 40, 20);
        image.Rect.Pivot = new(0, 0.5f);
        image.Node.LocalScale = new(-1, 1, 1);
        var (min, max, _) = Painted()[0];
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
        Assert.All(painted, static it => Assert.InRange(it.Max.X, -62, 62));
        Assert.All(painted, static it => Assert.InRange(it.Min.X, -62, 62));
    }
}
