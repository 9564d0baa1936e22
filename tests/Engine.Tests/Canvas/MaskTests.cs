/*
 * Puts widgets across or beyond the edges of a mask that spans -50 to 50 both ways, and checks the
 * corners that reach the canvas's brush. Painted rebuilds the canvas before it reads them, so
 * tests that look at the vertices themselves call it first.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Masks, which cut off what reaches over their edges.</summary>
public sealed class MaskTests : CanvasTest
{
    /// <summary>Makes a mask of 100 by 100 in the middle of the canvas.</summary>
    Mask MakeMask() => Widget<Mask>(canvas, 0, 0, 100, 100);

    [Fact]
    public void A_mask_cuts_what_reaches_over_its_edge_until_it_is_switched_off()
    {
        var mask = MakeMask();
        // Spans 20 to 80 across, so the mask must cut it at 50.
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
        // Each of the three widgets lies on an edge of the mask: the text on the upper, the turned
        // image on the lower and the sparks on the left one.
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
        // Child 0 is the mask, the first node put on the canvas. The picture spans 40 to 60 in
        // height and is cut at 50.
        Widget<Image>(canvas.Node.Child(0), 0, 50, 60, 20);
        Assert.NotEmpty(Painted());
        var atEdge = canvas.Brush.Vertices.ToArray().Where(static it => it.Place.Y == 50).ToArray();
        Assert.NotEmpty(atEdge);
        // The top byte of the colour is its opacity, which has to reach zero right at the edge.
        Assert.All(atEdge, static it => Assert.Equal(0u, it.Color >> 24));
    }
}
