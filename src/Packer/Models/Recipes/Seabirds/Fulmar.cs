/*
 * Builds a middle hull and a side hull at x 3.0, joined by two bridges. The rear wing grows out of
 * the side hull and turns with its gun in the moving scope, while the front wing is fixed to the
 * middle hull. Engines, weapon and turret points, paint and legs follow, with coordinates chosen
 * to match those shapes, so a change to a hull must be carried over to them by hand.
 */
namespace Vimra.Packer;

/// <summary>
/// Heavy ship of First Light: three hulls side by side with open water between them, carried by two pairs of wings.
/// </summary>
public sealed class Fulmar : Seabird
{
    public override int Seed => 14;

    public override void Build(ShipBuilder ship)
    {
        // Two sections share z -8.4 while the half width drops from 0.86 to 0.72. That makes a
        // flat step around the tail, and their order decides that it narrows towards the back.
        var hull = ship.Hull(
            Body,
            (Z: 10.4, HalfWidth: 0.10, Top: -0.16, Belly: -0.36),
            (8.4, 0.66, 0.36, -0.80),
            (5.0, 1.20, 1.00, -1.14),
            (0.6, 1.44, 1.40, -1.36),
            (-4.2, 1.40, 1.36, -1.20),
            (-7.4, 1.04, 0.96, -0.86),
            (-8.4, 0.86, 0.78, -0.66, Coat.Metal),
            (-8.4, 0.72, 0.66, -0.54, Coat.Metal),
            (-8.8, 0.66, 0.60, -0.48)
        );
        ship.Canopy(hull, along: (7.6, 6.2), width: 0.14, height: 0.14);
        ship.Armour(hull, along: (5.6, 1.6), around: (0, 0.22), lift: 0.2);
        ship.Armour(hull, along: (1.2, -6.8), around: (0, 0.2), lift: 0.36, coat: Coat.Second);
        // Sections are relative to x 3.0 and y -0.1. At its widest (0.80) the inner side lies at x
        // 2.2, against 1.44 for the middle hull, so about 0.76 stays open. The bridges run from x
        // 0.9 to 2.9 and so end inside both hulls.
        var pontoon = ship.Hull(
            Outline.Pod,
            Coat.Hull,
            x: 3.0,
            y: -0.1,
            (5.6, 0.06, 0.04, -0.12),
            (3.4, 0.56, 0.50, -0.56),
            (-1.0, 0.80, 0.80, -0.80),
            (-5.6, 0.74, 0.74, -0.74),
            (-7.6, 0.60, 0.60, -0.60)
        );
        ship.Armour(pontoon, along: (1.8, -5.0), around: (0.12, 0.36), lift: 0.12, coat: Coat.Second);
        // Bridges between the hulls.
        foreach (var (front, back) in new[] { (2.2, 0.4), (-4.6, -7.0) })
            ship.Wing(
                Outline.Blade,
                Coat.Second,
                (X: 0.9, Y: 0.2, Front: front, Back: back, Thickness: 0.5),
                (2.9, 0.05, front - 0.2, back + 0.2, 0.42)
            );
        using (ship.Moving("wing", pivot: (3.4, 0.1, -5), axis: (0, 0, 1), degrees: 30))
        {
            ship.Wing(
                (3.2, 0.10, -3.0, -7.2, 0.60),
                (4.8, 0.34, -2.0, -6.2, 0.50),
                (6.8, 0.90, 0.6, -3.4, 0.34, Coat.Accent),
                (7.2, 1.04, 1.2, -2.6, 0.32, Coat.Hull),
                (8.8, 2.00, 5.4, 3.0, 0.08)
            );
            // Inside the scope so that it turns with the wing it hangs from; its y of 0.16 is
            // about 0.24 below the wing's line at x 5.0.
            ship.Gun(5.0, 0.16, 2.4, length: 4.2, calibre: 0.12);
        }
        ship.Wing(
            (0.8, -0.10, 5.8, 3.4, 0.42),
            (2.4, 0.02, 6.4, 4.2, 0.34),
            (4.0, 0.34, 7.8, 6.0, 0.20, Coat.Accent),
            (4.2, 0.40, 8.1, 6.4, 0.19, Coat.Hull),
            (5.2, 0.80, 10.2, 9.2, 0.05)
        );
        // Repeats the side hull's x and y, so both must change together.
        ship.Engine(3.0, -0.1, -8.6, radius: 0.62, length: 1.6);
        ship.Engine(0, 0.5, -9.4, 0.52, 1.6);
        ship.Engine(0, -0.5, -9.4, 0.52, 1.6);
        ship.Gun(0.6, -0.9, 9.2, 3.0, 0.11);
        ship.Point("tranWeapon", 4.2, -0.6, -2.4);
        // The hull's top is about 1.39 here and its plate is lifted by 0.36, so 1.8 sits just
        // above the plate.
        ship.Point("tranTurrets", 0, 1.8, -1);
        ship.Paint(Coat.Second, Areas.Below(-0.6));
        // Two rings around the nose with 0.2 between them. The front wing also crosses these z
        // values, between x 4.2 and 5.2.
        ship.Paint(Coat.Accent, Areas.Band(front: 8.8, back: 8.4).Or(Areas.Band(8.2, 8.05)));
        ship.Legs(front: 6.0, back: -4.4, apart: 2.8, ground: -2.0, size: 1.6);
    }
}
