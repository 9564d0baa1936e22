/*
 * Builds a ship from a wide forebody and a wide stern joined by a narrower waist, then adds
 * plates, machinery and a hinged arm that carries missiles. The hull comes first because the trim
 * is placed on the loft it returns. What is built inside the Moving block belongs to the arm's
 * motion; engines, gun and legs are built outside it.
 */
namespace Vimra.Packer;

/// <summary>Bomber of First Light: a horn, a broad flat face, a waist and a base, with short heavy arms.</summary>
public sealed class Anvil : Tool
{
    public override int Seed => 22;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Block,
            (Z: 6.4, HalfWidth: 0.30, Top: 0.10, Belly: -0.12),
            (4.6, 0.95, 0.62, -0.50, Edge),
            (3.0, 2.00, 1.05, -0.80, Edge),
            (-0.8, 2.10, 1.15, -0.95, Edge),
            (-2.2, 1.15, 0.95, -0.80, Edge),
            (-3.8, 1.20, 0.85, -0.75, Edge),
            (-5.0, 1.75, 0.90, -0.72, Edge),
            (-5.9, 1.55, 0.70, -0.56, Coat.Metal),
            (-5.9, 1.40, 0.60, -0.46, Coat.Metal),
            (-6.1, 1.30, 0.50, -0.40)
        );
        ship.Canopy(hull, along: (4.4, 3.1), width: 0.16, height: 0.12, crown: 0.8);
        ship.Strip(hull, along: (4.5, 3.2), around: (0.50, 0.54));
        ship.Armour(hull, along: (2.7, -0.6), around: (0, 0.17), lift: 0.16);
        ship.Armour(hull, along: (2.6, -0.5), around: (0.2, 0.34), lift: 0.12, coat: Coat.Accent);
        ship.Machinery(hull, along: (-1.0, -4.8), around: (0.08, 0.5), rows: 6, height: 0.3);
        using (ship.Moving("wing", pivot: (1.8, 0.1, 1), axis: (0, 0, 1), degrees: -25))
        {
            // The last two stations share x 5.6, so the tip drops from y -1.25 to -1.75 without
            // going outwards. Loft.StationAt skips that span, so no x leads to a place on it.
            var arm = ship.Wing(
                Pick,
                Coat.Hull,
                (X: 1.4, Y: 0.15, Front: 2.4, Back: -1.0, Thickness: 1.2),
                (3.6, 0.35, 1.9, -1.4, 1.1, Edge),
                (5.0, -0.25, 0.4, -3.0, 0.85, Edge),
                (5.6, -1.25, -1.8, -4.4, 0.5),
                (5.6, -1.75, -3.6, -5.4, 0.1)
            );
            ship.Armour(arm, along: (2.1, 3.5), around: (0.1, 0.42), lift: 0.12);
            ship.Armour(arm, along: (3.7, 4.9), around: (0.1, 0.42), lift: 0.1, coat: Coat.Accent);
            // Each missile's top is at -0.55 + 0.36 = -0.19, a little above the arm's underside at
            // about -0.30 and -0.23, so no gap shows between them.
            foreach (double x in new[] { 2.7, 3.7 })
                ship.Missile(x, -0.55, 2.6, length: 3.8, radius: 0.36, Coat.Accent);
        }
        ship.Engine(1.1, 0.08, -6.6, radius: 0.62, length: 2.0, Coat.Second, sides: 6);
        ship.Engine(0, 0.08, -6.8, 0.5, 1.4, Coat.Second, sides: 6);
        ship.Gun(0.7, -0.3, 6.2, length: 2.4, calibre: 0.1);
        ship.Legs(front: 3.0, back: -3.6, apart: 1.2, ground: -2.7, size: 1.3);
    }
}
