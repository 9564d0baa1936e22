/*
 * Builds a long hull covered by a row of plates, then three pairs of wings at different heights.
 * Only the middle and largest pair, with its strip and gun, is in the moving scope; the upper and
 * lower pairs stay fixed. Plates, strip and canopy are placed on the hull shape, and the strip on
 * the wing shape, so those come first.
 */
namespace Vimra.Packer;

/// <summary>Heavy ship of Afterglow: three pairs of feathers fan out behind a long shelled hull.</summary>
public sealed class Petrel : Seabird
{
    public override Palette Palette => Late;
    public override int Seed => 18;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (Z: 11.0, HalfWidth: 0.08, Top: -0.10, Belly: -0.26),
            (8.6, 0.58, 0.30, -0.60, Coat.Second),
            (4.4, 1.20, 0.86, -0.94),
            (0.0, 1.80, 1.34, -1.20),
            (-4.4, 2.00, 1.36, -1.16),
            (-7.4, 1.36, 0.90, -0.80, Coat.Metal),
            (-7.8, 1.20, 0.76, -0.68)
        );
        ship.Armour(hull, along: (8.9, 6.6), around: (0.04, 0.5), lift: 0.07);
        // Begins at 0.2 around to leave room for the canopy, which is 0.18 wide and spans nearly
        // the same stretch.
        ship.Armour(hull, along: (6.4, 2.9), around: (0.2, 0.5), lift: 0.12);
        ship.Armour(hull, along: (2.6, -0.9), around: (0.05, 0.49), lift: 0.2);
        // Lift grows from plate to plate, 0.07, 0.12, 0.2 and 0.26, and falls to 0.16 at the tail.
        // The breaks of 0.2 to 0.3 in between keep them separate shells.
        ship.Armour(hull, along: (-1.2, -4.4), around: (0.07, 0.49), lift: 0.26);
        ship.Armour(hull, along: (-4.7, -7.2), around: (0.07, 0.49), lift: 0.16);
        // Sits on the plate from 2.6 to -0.9 and shows only because 0.32 is more than that plate's
        // lift of 0.2.
        ship.Armour(hull, along: (2.0, -0.3), around: (0.12, 0.2), lift: 0.32, coat: Coat.Accent);
        // The upper plates stop at 0.5 around, so the hull stays bare from there to 0.62.
        ship.Armour(hull, along: (3.0, -5.0), around: (0.62, 0.94), lift: 0.1, coat: Coat.Hull);
        ship.Strip(hull, along: (2.4, -7.2), around: (0, 0.03));
        ship.Canopy(hull, along: (6.3, 3.0), width: 0.18, height: 0.24);
        using (ship.Moving("wing", pivot: (1.2, 0.1, -5), axis: (0, 0, 1), degrees: 30))
        {
            var wing = ship.Wing(
                (X: 1.4, Y: 0.05, Front: -1.8, Back: -7.6, Thickness: 0.62),
                (3.8, 0.15, -0.8, -5.6, 0.48),
                (6.0, 0.55, 1.8, -1.8, 0.32, Coat.Accent),
                (6.2, 0.60, 2.1, -1.4, 0.31, Coat.Hull),
                (7.6, 1.10, 5.0, 2.6, 0.18),
                (8.2, 1.50, 8.0, 7.0, 0.05)
            );
            ship.Strip(wing, along: (1.8, 6.0), around: (0.34, 0.36));
            ship.Gun(4.4, 0.04, 2.8, length: 4.4, calibre: 0.12);
        }
        ship.Wing(
            (0.8, 0.60, -3.4, -7.6, 0.36),
            (3.0, 1.90, -2.0, -5.0, 0.28),
            (4.8, 3.20, 0.8, -0.8, 0.18),
            (5.6, 4.10, 4.6, 3.8, 0.04)
        );
        // The tip reaches down to y -2.20, lower than the hull, and the ground of the legs at
        // -2.75 has to stay beneath it.
        ship.Wing(
            Outline.Blade,
            Coat.Second,
            (0.8, -0.50, -3.0, -6.6, 0.32),
            (2.6, -1.30, -1.8, -4.2, 0.24),
            (4.2, -1.90, 0.6, -0.8, 0.16),
            (4.8, -2.20, 3.4, 2.8, 0.04)
        );
        ship.Engine(1.3, 0.1, -8.8, radius: 0.76, length: 4.0, Coat.Second);
        ship.Engine(0, 0.62, -8.6, 0.5, 3.0, Coat.Second);
        ship.Engine(0, -0.46, -8.4, 0.42, 3.0, Coat.Second);
        ship.Point("tranWeapon", 3.4, -0.4, -2.0);
        // The hull's top is about 1.29 here, and 0.2 of plate brings it to 1.49, so the point lies
        // just above.
        ship.Point("tranTurrets", 0, 1.5, 0.5);
        ship.Legs(front: 5.0, back: -3.6, apart: 1.4, ground: -2.75, size: 1.6);
    }
}
