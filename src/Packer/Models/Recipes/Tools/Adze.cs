/*
 * Builds the ship by calls on the builder: a lofted hull and its trim, then a hinged arm, then
 * engines and legs. Hull and Wing return the loft that trim is laid on, so each must come before
 * its trim. Here `along` is z on the hull and x on the arm, while `around` is a share of the way
 * round the outline.
 */
namespace Vimra.Packer;

/// <summary>Interceptor of First Light: a chisel head whose arms bend down and back.</summary>
public sealed class Adze : Tool
{
    public override int Seed => 21;

    public override void Build(ShipBuilder ship)
    {
        // Stations run from nose to tail. The two at z -4.2 make a flat step, from half width 0.70
        // to 0.60; Loft.StationAt skips such a span, so no z leads to a place on it.
        var hull = ship.Hull(
            Block,
            (Z: 4.9, HalfWidth: 0.75, Top: 0.02, Belly: -0.22),
            (3.4, 1.15, 0.52, -0.55, Edge),
            (1.0, 1.30, 0.86, -0.74, Edge),
            (-1.6, 1.02, 0.80, -0.66, Edge),
            (-4.2, 0.70, 0.50, -0.46, Coat.Metal),
            (-4.2, 0.60, 0.42, -0.38, Coat.Metal),
            (-4.8, 0.56, 0.36, -0.34)
        );
        ship.Canopy(hull, along: (2.9, 0.9), width: 0.16, height: 0.16, crown: 0.7);
        ship.Strip(hull, along: (4.5, 3.2), around: (0.50, 0.54));
        ship.Armour(hull, along: (0.6, -3.8), around: (0, 0.2), lift: 0.12, taper: 0.4);
        ship.Machinery(hull, along: (0.2, -3.9), around: (0.3, 0.62), rows: 6);
        using (ship.Moving("wing", pivot: (1.2, 0.2, 1.5), axis: (0, 0, 1), degrees: -35))
        {
            var arm = ship.Wing(
                Pick,
                Coat.Hull,
                (X: 0.9, Y: 0.10, Front: 3.3, Back: 0.3, Thickness: 0.95),
                (2.6, 0.45, 2.9, 0.4, 0.80, Edge),
                (4.1, 0.15, 1.5, -1.2, 0.56, Edge),
                (4.9, -0.65, -0.8, -3.2, 0.36),
                (5.1, -1.25, -3.6, -5.2, 0.06)
            );
            ship.Armour(arm, along: (1.3, 2.5), around: (0.12, 0.4), lift: 0.1);
            // The two plates stop 0.1 either side of the crease at x 2.6, so neither has to bend
            // over it.
            ship.Armour(arm, along: (2.7, 4.0), around: (0.1, 0.42), lift: 0.08, coat: Coat.Accent);
            ship.Gun(2.4, 0.0, 4.6, length: 2.4, calibre: 0.1);
        }
        ship.Engine(0.85, 0.05, -5.0, radius: 0.5, length: 2.6, Coat.Second, sides: 6);
        ship.Engine(0, 0.05, -5.4, 0.42, 1.2, Coat.Second, sides: 6);
        ship.Legs(front: 2.6, back: -2.4, apart: 0.9, ground: -2.2);
    }
}
