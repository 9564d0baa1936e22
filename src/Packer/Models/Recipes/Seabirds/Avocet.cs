/*
 * Lays out the ship from nose to tail along falling z, with x at 0 or above throughout. The hull
 * comes first, because plates, light strip and canopy are placed on the shape it returns. The
 * outer wing and its strip are built inside the moving scope and turn together; the inner blade,
 * gun, engines and legs come after it and stay fixed.
 */
namespace Vimra.Packer;

/// <summary>Interceptor of Afterglow: two shells over a line of light, wings bent like a lyre.</summary>
public sealed class Avocet : Seabird
{
    public override Palette Palette => Late;
    public override int Seed => 15;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (Z: 7.8, HalfWidth: 0.04, Top: -0.04, Belly: -0.12),
            (5.8, 0.22, 0.10, -0.24, Coat.Second),
            (3.0, 0.46, 0.36, -0.36),
            (0.0, 0.72, 0.60, -0.46),
            (-2.8, 0.90, 0.64, -0.50),
            (-4.8, 0.60, 0.44, -0.36, Coat.Metal),
            (-5.0, 0.50, 0.36, -0.28)
        );
        ship.Armour(hull, along: (6.2, 4.4), around: (0.04, 0.5), lift: 0.05);
        // Starts at 0.22 around, not near the ridge as the others do, because the canopy (width
        // 0.2) takes up the back from 4.3 to 1.4.
        ship.Armour(hull, along: (4.2, 1.5), around: (0.22, 0.5), lift: 0.08);
        ship.Armour(hull, along: (1.3, -2.0), around: (0.06, 0.49), lift: 0.14);
        ship.Armour(hull, along: (-2.2, -4.6), around: (0.06, 0.49), lift: 0.10);
        // Lies within the plate from 1.3 to -2.0, so its lift of 0.2 must stay above that plate's
        // 0.14 or it would sink into it.
        ship.Armour(hull, along: (0.8, -0.9), around: (0.14, 0.22), lift: 0.2, coat: Coat.Accent);
        // The plates beside it begin at 0.06, so a strip that ends at 0.035 stays in the open slot
        // between the two sides.
        ship.Strip(hull, along: (1.2, -4.4), around: (0, 0.035));
        ship.Canopy(hull, along: (4.3, 1.4), width: 0.2, height: 0.26);
        using (ship.Moving("wing", pivot: (0.7, 0.1, -3.4), axis: (0, 0, 1), degrees: 45))
        {
            // Accent at x 4.8 and Hull again at 4.9 leave a painted band only 0.1 wide.
            var wing = ship.Wing(
                (X: 0.5, Y: 0.05, Front: -2.8, Back: -5.2, Thickness: 0.34),
                (2.2, 0.20, -2.2, -4.2, 0.26),
                (3.9, 0.70, -0.4, -1.9, 0.20),
                (4.8, 1.25, 2.4, 1.3, 0.15, Coat.Accent),
                (4.9, 1.33, 2.8, 1.75, 0.14, Coat.Hull),
                (5.2, 1.85, 6.2, 5.4, 0.04)
            );
            ship.Strip(wing, along: (1.2, 4.4), around: (0.34, 0.37));
        }
        ship.Wing(
            Outline.Blade,
            Coat.Second,
            (0.6, 0.0, -0.4, -2.2, 0.22),
            (1.8, 0.02, 0.4, -1.0, 0.16),
            (2.8, 0.15, 2.0, 1.0, 0.1),
            (3.2, 0.30, 4.0, 3.5, 0.03)
        );
        ship.Gun(1.9, -0.08, 2.6, length: 2.6, calibre: 0.06);
        ship.Engine(0.62, 0.02, -5.8, radius: 0.42, length: 2.6, Coat.Second);
        ship.Engine(0, 0.36, -5.5, 0.28, 1.6, Coat.Second);
        ship.Legs(front: 3.0, back: -3.2, apart: 1.1, ground: -1.05);
    }
}
