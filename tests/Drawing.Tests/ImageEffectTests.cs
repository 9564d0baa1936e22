using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Drawing.Tests;

/// <summary>Effects on finished pictures.</summary>
public class ImageEffectTests : DrawingTest
{
    static readonly Color Blue = new(0, 0, 1);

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
        Assert.Equal((steps, scale), (plan.Steps, MathF.Round(plan.SampleScale, 3)));
    }

    [Theory]
    [InlineData(7, 7, 1.407f)]
    [InlineData(10, 10, 1.407f)]
    [InlineData(20, 10, 1.407f)]
    public void A_wide_glow_takes_more_steps_up_to_a_limit(float diffusion, int levels, float scale)
    {
        var plan = VantorPostProcess.Plan(1920, 1080, diffusion);
        Assert.Equal((levels, scale), (plan.Levels, MathF.Round(plan.SampleScale, 3)));
    }

    [Fact]
    public void Light_lies_over_a_widget_where_its_component_says()
    {
        var camera = Look(Color.Black);
        var canvas = new Node("canvas").Add<Canvas>();
        canvas.Camera = camera;
        var card = new Node("card", canvas.Node).Add<Image>();
        card.Rect.Size = new(720, 1280);
        card.Material = Material.Parse("shine");
        card.Node.Add<CardUV1Set>();
        Draw();
        Assert.Equal("000000FF", At(0.5f, 0.1f));
        Assert.NotEqual("000000FF", At());
        Assert.Equal("000000FF", At(0.5f, 0.9f));
        World.Destroy(card.Get<CardUV1Set>());
        card.Node.Add<CardUV1Rotation>().angle = 90;
        Draw();
        Assert.Equal("000000FF", At(0.1f));
        Assert.NotEqual("000000FF", At(0.5f, 0.9f));
    }

    [Theory]
    [InlineData(0.25f, 0.25f)]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void A_gauge_glows_where_it_ends(float fill, float end)
    {
        var camera = Look(Color.Black);
        var canvas = new Node("canvas").Add<Canvas>();
        canvas.Camera = camera;
        var gauge = new Node("gauge").Add<Image>();
        gauge.Fill = fill;
        var glow = new Node("glow", canvas.Node).Add<Image>();
        glow.Rect.Size = new(720, 1280);
        glow.Material = Material.Parse("gauge-glow");
        glow.Node.Add<GaugeBloom>().gaugeImage = gauge;
        Draw();
        Draw();
        for (float x = 0.02f; x < 1; x += 0.04f)
            if (MathF.Abs(x - end) is < 0.15f or > 0.25f)
                Assert.Equal(MathF.Abs(x - end) < 0.2f, At(x) != "000000FF");
    }

    [Fact]
    public void A_thing_out_of_reach_also_loses_the_colour_of_its_grade()
    {
        var canvas = new Node("canvas").Add<Canvas>();
        canvas.Camera = Look(Color.Black);
        var frame = new Node("frame", canvas.Node).Add<Image>();
        frame.Rect.Size = new(720, 1280);
        frame.Color = Blue;
        frame.Material = Material.Grey;
        Draw();
        Assert.Equal("1C1C1CFF", At());
        // A hologram is grey, and then has one colour.
        frame.IsGrey = true;
        frame.Material = null;
        Draw();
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
        var canvas = new Node("canvas").Add<Canvas>();
        canvas.Camera = Look(Color.Black);
        var disc = new Node("disc", canvas.Node).Add<Image>();
        disc.Rect.Size = new(720, 1280);
        disc.IsRound = true;
        disc.FillKind = kind;
        disc.Fill = 0.3f;
        Draw();
        Assert.Equal(("FFFFFFFF", "000000FF"), (At(x, y), At(emptyX, emptyY)));
        foreach (float side in (ReadOnlySpan<float>)[0.1f, 0.9f])
            Assert.Equal(("000000FF", "000000FF"), (At(side, 0.1f), At(side, 0.9f)));
    }

    [Fact]
    public void Bright_things_glow_beyond_their_edge_and_dark_ones_do_not()
    {
        var camera = Look(Color.Black);
        var thing = Square(Color.White, width: 0.5f);
        camera.Node.Add<VantorPostProcess>().threshold = 0.6f;
        Draw();
        Assert.NotEqual("000000FF", At(0.7f));
        thing.Material.Values.Set("_Color", new Color(0.4f, 0.4f, 0.4f));
        Draw();
        Assert.Equal("000000FF", At(0.7f));
    }

    [Fact]
    public void A_picture_is_drawn_out_from_a_point_only_when_it_shall_be()
    {
        var camera = Look(Color.Black);
        Square(Color.White, width: 1);
        var blur = camera.Node.Add<VantorRadialBlur>();
        Assert.Equal((0.5f, 0.75f), (blur.radialBlurPositionX, blur.radialBlurPositionY));
        blur.radialBlurDistance = 0;
        blur.radialBlurStrength = 0;
        Draw();
        Assert.Equal(("FFFFFFFF", "000000FF"), (At(0.5f, 0.3f), At(0.5f, 0.22f)));
        blur.radialBlurDistance = 0.01f;
        blur.radialBlurStrength = 4;
        Draw();
        Assert.NotEqual("000000FF", At(0.5f, 0.22f));
    }

    [Fact]
    public void A_fade_darkens_the_picture_and_a_pass_without_material_leaves_it()
    {
        var camera = Look(Blue);
        var dark = camera.Node.Add<VantorDarkCam>();
        Draw();
        Assert.Equal(("0000FFFF", false), (At(), dark.Enabled));
        camera.Node.Add<FadeOut>().fadeout = 1;
        Draw();
        Assert.Equal("000000FF", At());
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
        Assert.Equal(("FFFFFFFF", "000000FF"), (At(), At(0.8f)));
        Draw();
        Assert.False(MaterialValues.Global.GetTexture(BlurCam.BlurTex)!.IsDisposed);
        blur.Enabled = false;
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
        Assert.Null(taker.GetRenderImage());
        taker.ResetTextrue();
        Assert.NotNull(taker.GetRenderImage());
        Assert.NotSame(first, taker.GetRenderBlurImage());
        var other = camera.Node.Add<BlurRenderTexture>();
        World.Destroy(other);
        Draw();
        Assert.False(taker.GetRenderBlurImage()!.IsDisposed);
        World.Destroy(taker);
        Draw();
        other = camera.Node.Add<BlurRenderTexture>();
        Assert.False(other.GetRenderBlurImage()!.IsDisposed);
    }
}
