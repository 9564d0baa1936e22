/*
 * Checks curves and gradients that are read from text, and the bounce among the ready-made eases.
 * Points are written as place:value with spaces between them, and a curve point may add its slopes
 * after a slash. Before the first point and after the last one, their values hold.
 */
namespace Vimra.Engine.Tests;

/// <summary>Curves and gradients that are written as text.</summary>
public sealed class CurveTests
{
    /// <summary>
    /// Without slopes the way between two points is straight. With slopes of 0 at both ends it is
    /// 3t² - 2t³, which gives 0.1875 - 0.03125 = 0.15625 at 0.25. Of two slopes the first is for
    /// arriving and the second for leaving, so the 5 does not touch the value at 0.5.
    /// </summary>
    [Theory]
    [InlineData("0:1", 5, 1)]
    [InlineData("0:0 1:2", -1, 0)]
    [InlineData("0:0 1:2", 0.25f, 0.5f)]
    [InlineData("0:0 1:2", 3, 2)]
    [InlineData("0:0 2:4 4:0", 3, 2)]
    [InlineData("0:0/0 1:1/0", 0.25f, 0.15625f)]
    [InlineData("0:0/0 1:1/0,5 2:1/0", 0.5f, 0.5f)]
    public void A_curve_leads_through_its_points(string text, float time, float value) =>
        Assert.Equal(value, Curve.Parse(text).At(time), 5);

    [Fact]
    public void A_bounce_leaps_lower_each_time()
    {
        // Times are in elevenths. The leaps take 4, 2 and 1 of them, and each dips a quarter as
        // deep as the one before: 1/4, 1/16, 1/64.
        float[] times = [0, 4, 6, 8, 9, 10, 10.5f, 11];
        float[] way = [0, 1, 0.75f, 1, 0.9375f, 1, 0.984375f, 1];
        for (int i = 0; i < times.Length; i++)
        {
            Assert.Equal(way[i], Ease.OutBounce.At(times[i] / 11), 4);
            // InBounce is the same way turned round in both time and value.
            Assert.Equal(1 - way[i], Ease.InBounce.At(1 - times[i] / 11), 4);
        }
    }

    /// <summary>
    /// Alpha flows like the colours: halfway from opaque white to black with alpha 0, all four
    /// parts are 80. ToHex leaves alpha out when the colour is opaque.
    /// </summary>
    [Theory]
    [InlineData("0:#ff0000 1:#0000ff", -1, "FF0000")]
    [InlineData("0:#ff0000 1:#0000ff", 0.5f, "800080")]
    [InlineData("0:#ff0000 0.5:white 1:black/0", 0.75f, "80808080")]
    public void A_gradient_flows_from_one_colour_to_the_next(string text, float at, string color) =>
        Assert.Equal(color, Gradient.Parse(text).At(at).ToHex());

    /// <summary>
    /// A point without a value, a value or a time that is no number, and three slopes where two are
    /// the most.
    /// </summary>
    [Theory]
    [InlineData("1")]
    [InlineData("0:x")]
    [InlineData("x:0")]
    [InlineData("0:1/2,3,4")]
    public void Curves_with_wrong_points_are_refused(string text) =>
        Assert.Throws<FormatException>(() => Curve.Parse(text));
}
