/*
 * Builds one swinging bell at x = 1.7, whose mirror image is the second, and a fixed yoke and hull
 * that carry both.
 */
namespace Vimra.Packer;

/// <summary>Fighter: two bells side by side under one yoke, which ring in turn.</summary>
public sealed class Treble : Bell
{
    public override int Seed => 72;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        // The pivot lies close to the yoke, which passes x = 1.7 at y = 1.7, so the arm's upper
        // end hardly leaves it during a swing.
        using (ship.Beating("bell", pivot: (1.7, 1.6, -0.6), axis: (1, 0, 0), degrees: 30, seconds: 0.9))
        {
            ship.Arm(
                Outline.Slab,
                Coat.Accent,
                up: (0, 0, 1),
                (X: 1.7, Y: 1.8, Z: -0.5, Width: 0.5, Height: 0.7),
                (1.7, 0.3, -0.1, 0.36, 0.5)
            );
            // The widest ring is 1.02 * 1.35 = 1.38, which leaves 0.32 between the bell and the
            // middle line.
            Cup(ship, 1.7, -0.3, 1.5, radius: 1.35, sides: 10);
            Clapper(ship, 1.7, -0.3, 1.5, radius: 1.35);
        }
        ship.Arm(
            Outline.Slab,
            Coat.Accent,
            (0, 0, 1),
            (0, 1.9, -0.5, 0.7, 1.4),
            (1.7, 1.7, -0.5, 0.5, 1.0, Coat.Second),
            (3.3, 1.0, -0.8, 0.4, 0.8, Coat.Hull),
            (4.0, -0.6, -1.4, 0.1, 0.3)
        );
        ship.Hull(
            Outline.Cut,
            Coat.Hull,
            x: 0,
            y: 1.6,
            (Z: 1.6, HalfWidth: 0.2, Top: 0.3, Belly: 0.0),
            (0.4, 0.6, 0.7, -0.3, Edge),
            (-1.6, 0.5, 0.6, -0.2, Coat.Metal),
            (-2.4, 0.4, 0.4, 0)
        );
        // Centred on the hull's tail, halfway between belly 1.6 and top 2.0. Its front rim at -2.8
        // + 0.405 meets the tail's end at -2.4.
        Jet(ship, 0, 1.8, -2.8, radius: 0.45);
    }
}
