/*
 * Checks blurs, glows, fades and the materials of widgets by their planned numbers or by pixels of
 * the small picture. Tests of widgets call FillCanvas for an image on a canvas with a black
 * camera, while tests of camera effects add a component to the node of a camera from Look. A frame
 * must pass with Draw before At can show the result. Some tests change a setting and draw again,
 * so that the two pictures differ by that setting alone.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Drawing.Tests;

/// <summary>Effects on finished pictures.</summary>
public sealed class ImageEffectTests : DrawingTest
{
    static readonly Color Blue = new(0, 0, 1);

    /// <summary>
    /// The scales fit 0.5 plus the fraction of log2(high) + radius - 8. For 540 and 2.5 that sum is
    /// 3.577, which gives 3 steps and 1.077. Half the height lowers the logarithm by exactly 1, so
    /// 100 and 50 share 0.644, and the steps don't fall below 1 there. The tiny radius of 0.1 takes
    /// no step.
    /// </summary>
    [Theory]
    [InlineData(540, 2.5f, 3, 1.077f)]
    [InlineData(100, 2.5f, 1, 0.644f)]
    [InlineData(50, 2.5f, 1, 0.644f)]
    [InlineData(540, 0.1f, 0, 0.677f)]
    public void The_radius_and_the_height_tell_how_often_a_picture_is_halved(
        int high,
        float radius,
        int steps,
        float scale
    )
    {
        var plan = BlurPyramid.Plan(high, radius);
        Assert.Equal(steps, plan.Steps);
        Assert.Equal(scale, MathF.Round(plan.SampleScale, 3));
    }

    /// <summary>
    /// The cases fit log2(1920) = 10.907 plus the diffusion, at most 10, minus 10. A diffusion of 7
    /// gives 7.907: 7 levels, and a scale of 0.5 + 0.907. Whole numbers leave the fraction as it
    /// is, so the scale is the same in the three cases.
    /// </summary>
    [Theory]
    [InlineData(7, 7, 1.407f)]
    [InlineData(10, 10, 1.407f)]
    [InlineData(20, 10, 1.407f)]
    public void A_wide_glow_takes_more_steps_up_to_a_limit(float diffusion, int levels, float scale)
    {
        var plan = VantorPostProcess.Plan(1920, 1080, diffusion);
        Assert.Equal(levels, plan.Levels);
        Assert.Equal(scale, MathF.Round(plan.SampleScale, 3));
    }

    /// <summary>Makes a picture that fills the canvas of a camera.</summary>
    Image FillCanvas()
    {
        var canvas = new Node("canvas").Add<Canvas>();
        canvas.Camera = Look(Color.Black);
        var image = new Node("image", canvas.Node).Add<Image>();
        image.Rect.Size = new(720, 1280);
        return image;
    }

    /// <summary>
    /// Opaque black, as the cameras here paint it. A clear pixel would end in 00 and not match.
    /// </summary>
    const string Black = "000000FF";

    [Fact]
    public void Light_lies_across_the_middle_of_a_widget()
    {
        var card = FillCanvas();
        card.Material = Material.Parse("shine");
        card.Node.Add<CardUV1Set>();
        Draw();
        // The image fills the canvas, so black here means that the material gives no light, not
        // that the widget ends.
        Assert.Equal(Black, At(0.5f, 0.1f));
        Assert.NotEqual(Black, At());
        Assert.Equal(Black, At(0.5f, 0.9f));
    }

    [Fact]
    public void Light_over_a_widget_can_be_turned()
    {
        var card = FillCanvas();
        card.Material = Material.Parse("shine");
        // A quarter turn sets the band upright: the place at the top that is black in the test
        // above is now lit, and the left side is dark.
        card.Node.Add<CardUV1Rotation>().angle = 90;
        Draw();
        Assert.Equal(Black, At(0.1f));
        Assert.NotEqual(Black, At(0.5f, 0.9f));
    }

    [Theory]
    [InlineData(0.25f)]
    [InlineData(1)]
    [InlineData(0)]
    public void A_gauge_glows_where_it_ends(float fill)
    {
        // This image has no canvas; it only lends its fill to the glow.
        var gauge = new Node("gauge").Add<Image>();
        gauge.Fill = fill;
        var glow = FillCanvas();
        glow.Material = Material.Parse("gauge-glow");
        glow.Node.Add<GaugeBloom>().gaugeImage = gauge;
        Draw();
        Draw();
        // The glow ends somewhere between these distances.
        const float Near = 0.15f;
        const float Far = 0.25f;
        // With a fill of 0.25, the places from 0.14 to 0.38 must glow and those from 0.54 on must
        // be black. 0.42 and 0.46 are left open.
        for (float x = 0.02f; x < 1; x += 0.04f)
        {
            float distance = MathF.Abs(x - fill);
            if (distance < Near)
                Assert.NotEqual(Black, At(x));
            else if (distance > Far)
                Assert.Equal(Black, At(x));
        }
    }

    [Fact]
    public void A_thing_out_of_reach_also_loses_the_colour_of_its_grade()
    {
        var frame = FillCanvas();
        frame.Color = Blue;
        frame.Material = Material.Grey;
        Draw();
        // 1C is 28 of 255, so full blue counts for about 0.11 in the grey.
        Assert.Equal("1C1C1CFF", At());
    }

    /// <summary>A hologram is grey, and then has one colour.</summary>
    [Fact]
    public void A_grey_picture_still_takes_a_colour()
    {
        var frame = FillCanvas();
        frame.Color = Blue;
        frame.IsGrey = true;
        Draw();
        // The picture must turn grey before it is tinted. The other way round, the blue would end
        // as a dark grey, as in the test above.
        Assert.Equal("0000FFFF", At());
    }

    /// <summary>The cases name a place in the picture that is already filled, and one that isn't.</summary>
    [Theory]
    [InlineData(FillKind.FromTop, 0.5f, 0.9f, 0.5f, 0.6f)]
    [InlineData(FillKind.FromBottom, 0.5f, 0.1f, 0.5f, 0.4f)]
    [InlineData(FillKind.FromLeft, 0.1f, 0.5f, 0.4f, 0.5f)]
    [InlineData(FillKind.FromRight, 0.9f, 0.5f, 0.6f, 0.5f)]
    public void A_round_picture_is_round_while_it_fills(FillKind kind, float x, float y, float emptyX, float emptyY)
    {
        var disc = FillCanvas();
        disc.IsRound = true;
        disc.FillKind = kind;
        // From the top, 0.3 fills the heights from 0.7 to 1, so 0.9 is filled and 0.6 is not.
        disc.Fill = 0.3f;
        Draw();
        Assert.Equal("FFFFFFFF", At(x, y));
        Assert.Equal(Black, At(emptyX, emptyY));
        // The corners stay free.
        foreach (float side in (float[])[0.1f, 0.9f])
        {
            // A corner place is about 0.57 from the centre, outside the radius of 0.5. Some of
            // them lie in the filled strip, where only the round form keeps them black.
            Assert.Equal(Black, At(side, 0.1f));
            Assert.Equal(Black, At(side, 0.9f));
        }
    }

    [Fact]
    public void Bright_things_glow_beyond_their_edge_and_dark_ones_do_not()
    {
        var camera = Look(Color.Black);
        var thing = Square(Color.White, width: 0.5f);
        camera.Node.Add<VantorPostProcess>().threshold = 0.6f;
        Draw();
        // The square ends at 0.625, so light at 0.7 can only be glow. The grey of 0.4 set below is
        // under the threshold of 0.6 and makes none.
        Assert.NotEqual(Black, At(0.7f));
        thing.Material.Values.Set("_Color", new Color(0.4f, 0.4f, 0.4f));
        Draw();
        Assert.Equal(Black, At(0.7f));
    }

    [Fact]
    public void A_picture_is_drawn_out_from_a_point_only_when_it_shall_be()
    {
        var camera = Look(Color.Black);
        Square(Color.White, width: 1);
        var blur = camera.Node.Add<VantorRadialBlur>();
        Assert.Equal(0.5f, blur.radialBlurPositionX);
        Assert.Equal(0.75f, blur.radialBlurPositionY);
        blur.radialBlurDistance = 0;
        blur.radialBlurStrength = 0;
        Draw();
        Assert.Equal("FFFFFFFF", At(0.5f, 0.3f));
        // The square begins at 0.25, so this place is just below its edge: black while the picture
        // is sharp, and lit once the blur draws the white outwards.
        Assert.Equal(Black, At(0.5f, 0.22f));
        blur.radialBlurDistance = 0.01f;
        blur.radialBlurStrength = 4;
        Draw();
        Assert.NotEqual(Black, At(0.5f, 0.22f));
    }

    [Fact]
    public void A_fade_darkens_the_picture_and_a_pass_without_material_leaves_it()
    {
        var camera = Look(Blue);
        var dark = camera.Node.Add<VantorDarkCam>();
        Draw();
        Assert.Equal("0000FFFF", At());
        // Without a material the pass has turned itself off by the end of the frame.
        Assert.False(dark.Enabled);
        camera.Node.Add<FadeOut>().fadeout = 1;
        Draw();
        Assert.Equal(Black, At());
    }

    [Fact]
    public void A_blurred_copy_is_there_for_shaders_and_the_picture_stays()
    {
        var camera = Look(Color.Black);
        Square(Color.White, width: 1);
        var blur = camera.Node.Add<BlurCam>();
        Draw();
        var first = MaterialValues.Global.GetTexture(BlurCam.BlurTex);
        Assert.NotNull(first);
        Assert.Equal("FFFFFFFF", At());
        // The square ends at 0.75. Black just beyond it shows that the blur went into the copy
        // alone.
        Assert.Equal(Black, At(0.8f));
        Draw();
        // The texture is fetched again, since the second frame may have put another in its place;
        // the one on offer must be usable.
        Assert.False(MaterialValues.Global.GetTexture(BlurCam.BlurTex)!.IsDisposed);
        blur.Enabled = false;
        // No frame passes in between, so turning the component off must take the texture away at
        // once.
        Assert.Null(MaterialValues.Global.GetTexture(BlurCam.BlurTex));
    }

    [Fact]
    public void A_still_picture_is_kept_until_it_is_reset()
    {
        var camera = Look(Blue);
        camera.SetActive(false);
        var taker = camera.Node.Add<BlurRenderTexture>();
        var first = taker.GetRenderBlurImage();
        Assert.Same(first, taker.GetRenderBlurImage());
        // After the blurred picture was taken, the plain one is null until a reset lets both be
        // made anew.
        Assert.Null(taker.GetRenderImage());
        taker.ResetTextrue();
        Assert.NotNull(taker.GetRenderImage());
        Assert.NotSame(first, taker.GetRenderBlurImage());
        var other = camera.Node.Add<BlurRenderTexture>();
        // The end of one component must not dispose the picture that another on the same camera
        // still hands out.
        World.Destroy(other);
        Draw();
        Assert.False(taker.GetRenderBlurImage()!.IsDisposed);
        World.Destroy(taker);
        Draw();
        other = camera.Node.Add<BlurRenderTexture>();
        Assert.False(other.GetRenderBlurImage()!.IsDisposed);
    }
}
