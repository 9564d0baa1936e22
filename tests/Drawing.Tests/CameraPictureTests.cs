/*
 * Draws flat squares with one or two cameras and compares single pixels of the result with the
 * colours expected. A test sets up cameras with Look and squares with Square, lets a frame pass
 * with Draw, and then reads the shared picture with At or a target of its own with Read. The
 * cameras stand at z -10 and look towards greater z, so a greater z is farther away. They see two
 * metres in height, so in the square picture a centred square of width w covers 0.5 - w/4 to 0.5 +
 * w/4.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Drawing.Tests;

/// <summary>The pictures that one camera or several leave behind.</summary>
public sealed class CameraPictureTests : DrawingTest
{
    static readonly Color Red = new(1, 0, 0);
    static readonly Color Green = new(0, 1, 0);
    static readonly Color Blue = new(0, 0, 1);

    [Fact]
    public void Nearer_things_hide_those_behind_them()
    {
        Look(Blue);
        Square(Green, z: 3, width: 1);
        // Red covers 0.375 to 0.625 of the picture and green 0.25 to 0.75, so 0.65 meets green and
        // 0.95 the background.
        Square(Red, z: 1, width: 0.5f);
        Draw();
        Assert.Equal("FF0000FF", At());
        Assert.Equal("00FF00FF", At(0.65f));
        Assert.Equal("0000FFFF", At(0.95f));
    }

    [Theory]
    [InlineData(64, 32, false)]
    [InlineData(32, 64, false)]
    [InlineData(64, 32, true)]
    [InlineData(32, 64, true)]
    public void Squares_stay_square_in_wide_and_in_tall_pictures(int width, int height, bool hasFilm)
    {
        using var target = new RenderTarget(width, height);
        var camera = Look(Color.Black);
        camera.Target = target;
        camera.IsHdr = hasFilm;
        Square(Color.White, width: 0.5f);
        Draw();
        // The view is two metres high whatever its width, so half a metre takes a quarter of the
        // height in both directions: 8 pixels in 64 by 32, and 16 in 32 by 64. The added 0.5 aims
        // at the centres of pixels.
        Assert.Equal(height / 4, Enumerable.Range(0, width).Count(it => IsLight((it + 0.5f) / width, 0.5f)));
        Assert.Equal(height / 4, Enumerable.Range(0, height).Count(it => IsLight(0.5f, (it + 0.5f) / height)));
        // Film may change white a little, so more than half of full red already counts as light.
        bool IsLight(float x, float y) => Convert.ToInt32(Read(target, x, y)[..2], 16) > 128;
    }

    [Fact]
    public void A_screenshot_is_as_large_as_the_screen_and_stands_upright()
    {
        Look(Blue).Target = null;
        // Fills the upper left quarter.
        Square(Red, width: 2).Node.LocalPosition = new Vector3(-1, 1, 0);
        Draw();
        var (width, height, pixels) = ImageCodec.Decode(Screenshot.Take());
        using (pixels)
        {
            Assert.Equal(Screen.Width, width);
            Assert.Equal(Screen.Height, height);
            // Row 0 of the decoded picture is the top one. If the picture were upside down, the
            // red would be at (1, height - 2).
            Assert.Equal(255, At(1, 1));
            Assert.Equal(0, At(width - 2, 1));
            Assert.Equal(0, At(1, height - 2));
            Assert.Equal(0, At(width - 2, height - 2));
            int At(int x, int y) => pixels.Bytes[(y * width + x) * 4];
        }
    }

    [Fact]
    public void A_camera_sees_its_layers_only()
    {
        Look(Blue).Mask = Layers.Mask("ships");
        // This square gets no layer, so the mask leaves it out and the background shows.
        Square(Red);
        Draw();
        Assert.Equal("0000FFFF", At());
        Square(Green).Node.Layer = Layers.Number("ships");
        Draw();
        Assert.Equal("00FF00FF", At());
    }

    /// <summary>
    /// The green square is behind the red one. Clearing the depth lets it win in the middle,
    /// clearing the colour also turns the edge black, and clearing nothing keeps the old depth,
    /// which hides it.
    /// </summary>
    [Theory]
    [InlineData(ClearMode.Color, "00FF00FF", "000000FF")]
    [InlineData(ClearMode.Depth, "00FF00FF", "FF0000FF")]
    [InlineData(ClearMode.Nothing, "FF0000FF", "FF0000FF")]
    public void A_later_camera_draws_over_what_is_there_as_its_clear_mode_says(
        ClearMode clear,
        string middle,
        string edge
    )
    {
        Look(Blue).Mask = Layers.Mask("back");
        Square(Red, z: 0).Node.Layer = Layers.Number("back");
        var over = Look(Color.Black, order: 1);
        over.Clear = clear;
        over.Mask = Layers.Mask("front");
        // This square is farther away than the one that the first camera has drawn.
        Square(Green, z: 5, width: 1).Node.Layer = Layers.Number("front");
        Draw();
        Assert.Equal(middle, At());
        Assert.Equal(edge, At(0.95f));
    }

    /// <summary>
    /// Both cameras see the square, which makes two calls. Only a later camera that clears the
    /// colour of the whole picture makes the first call needless; with half the view, the other
    /// half still needs it.
    /// </summary>
    [Theory]
    [InlineData(ClearMode.Color, false, 1)]
    [InlineData(ClearMode.Depth, false, 2)]
    [InlineData(ClearMode.Color, true, 2)]
    public void Things_that_a_later_camera_paints_over_are_not_drawn(ClearMode clear, bool isSmaller, int calls)
    {
        Look(Blue);
        Square(Red);
        var over = Look(Color.Black, order: 1);
        over.Clear = clear;
        if (isSmaller)
            over.View = new Area(0, 0, 0.5f, 1);
        Draw();
        Assert.Equal("FF0000FF", At());
        Assert.Equal(calls, Gpu.DrawCalls);
    }

    [Fact]
    public void A_clear_background_stays_clear_behind_what_is_drawn()
    {
        Look(Color.Clear);
        Square(Red, width: 1);
        Draw();
        Assert.Equal("FF0000FF", At());
        Assert.Equal("00000000", At(0.95f));
    }

    [Fact]
    public void Film_keeps_a_clear_background_too()
    {
        UseFilm(Look(Color.Clear));
        Square(Color.White, width: 1);
        Draw();
        // Film changes the white, so just the alpha is compared.
        Assert.EndsWith("FF", At());
        Assert.Equal("00000000", At(0.95f));
    }

    [Fact]
    public void A_camera_with_film_is_laid_over_the_one_before()
    {
        var first = Look(Blue);
        UseFilm(first);
        first.Mask = Layers.Mask("back");
        var second = Look(Color.Black, order: 1);
        UseFilm(second);
        // The black background of the second camera must not be painted in this mode, or the blue
        // edge would be lost.
        second.Clear = ClearMode.Depth;
        second.Mask = Layers.Mask("front");
        Square(Red, width: 1).Node.Layer = Layers.Number("front");
        Draw();
        // Film changes the colours a little. The edge is still blue, and the middle has some red.
        Assert.Matches("^0000(?!00)", At(0.95f));
        Assert.Matches("^(?!00)", At());
    }

    [Fact]
    public void A_hidden_camera_draws_when_it_is_asked_to()
    {
        var camera = Look(Blue);
        camera.SetActive(false);
        Square(Red, width: 1);
        Draw();
        using var own = new RenderTarget(Size, Size);
        // No frame passes between this call and the reading, so the camera must draw at once
        // although it is inactive.
        camera.DrawInto(own);
        Assert.Equal("FF0000FF", Read(own));
        Assert.Equal("0000FFFF", Read(own, 0.95f));
        // The other target holds for that one call; afterwards the camera has its own again.
        Assert.Same(picture, camera.Target);
    }

    [Fact]
    public void A_pass_changes_the_picture_of_its_camera_alone()
    {
        var camera = Look(Blue);
        UseFilm(camera);
        var pass = camera.Node.Add<Whitener>();
        Draw();
        Assert.Equal("FFFFFFFF", At());
        pass.Enabled = false;
        Draw();
        Assert.NotEqual("FFFFFFFF", At());
    }

    [Fact]
    public void Things_in_the_picture_of_a_camera_count_as_seen()
    {
        var camera = Look(Blue);
        var inside = Square(Red);
        var outside = Square(Red);
        // The view reaches one metre to each side, so 50 is far outside it. The next square is at
        // z -20, behind the camera at -10.
        outside.Node.LocalPosition = new Vector3(50, 0, 0);
        var behind = Square(Red, z: -20);
        Draw();
        Assert.True(inside.IsSeen);
        Assert.False(outside.IsSeen);
        Assert.False(behind.IsSeen);
        camera.SetActive(false);
        // Two frames pass before the flag is read, so it may lag behind by one.
        Draw();
        Draw();
        Assert.False(inside.IsSeen);
    }

    sealed class Whitener : PostProcess
    {
        protected internal override bool Draw(Texture picture, RenderTarget to)
        {
            // The result is white whatever the incoming picture holds, so one pixel tells whether
            // the pass has run.
            var white = new Material { Fragment = "flat.frag" };
            to.Paint(picture, white);
            return true;
        }
    }
}
