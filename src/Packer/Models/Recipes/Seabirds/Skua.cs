/*
 * Builds a hull with plates and canopy, then three wings one before the other on each side. The
 * rear and middle ones share the moving scope and turn together, while the front blade and the
 * missiles are built after it and stay with the hull. Each wing sweeps forward more steeply than
 * the one behind it, which spreads them apart towards the tips.
 */
namespace Vimra.Packer;

/// <summary>Bomber of Afterglow: broad feathers spread like a hand, with light in the gaps.</summary>
public sealed class Skua : Seabird
{
    public override Palette Palette => Late;
    public override int Seed => 16;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (Z: 6.4, HalfWidth: 0.10, Top: -0.04, Belly: -0.24),
            (4.8, 0.52, 0.32, -0.56, Coat.Second),
            (2.0, 1.06, 0.86, -0.90),
            (-1.2, 1.36, 1.04, -1.04),
            (-4.4, 0.96, 0.70, -0.70, Coat.Metal),
            (-4.8, 0.82, 0.58, -0.58)
        );
        // Starts at 0.26 around, just past the canopy's width of 0.24, since both cover the
        // stretch from 4.0 to 1.7.
        ship.Armour(hull, along: (4.6, 1.6), around: (0.26, 0.5), lift: 0.08);
        ship.Armour(hull, along: (1.3, -3.9), around: (0.06, 0.48), lift: 0.16);
        ship.Strip(hull, along: (1.2, -4.2), around: (0, 0.03));
        ship.Canopy(hull, along: (4.0, 1.7), width: 0.24, height: 0.22);
        using (ship.Moving("wing", pivot: (1.2, 0, -2), axis: (0, 0, 1), degrees: 35))
        {
            var rear = ship.Wing(
                (X: 0.8, Y: 0.00, Front: -1.4, Back: -5.0, Thickness: 0.50),
                (3.2, 0.15, -0.9, -4.0, 0.40),
                (5.4, 0.60, 0.6, -1.6, 0.24, Coat.Accent),
                (5.6, 0.66, 0.9, -1.2, 0.23, Coat.Hull),
                (6.9, 1.20, 3.2, 2.0, 0.06)
            );
            ship.Strip(rear, along: (1.8, 5.2), around: (0.40, 0.43));
            // Overlaps the rear wing by 0.4 in z at the root (back -1.8, the other's front -1.4).
            // At x 5.6 the two are 3.1 apart (4.0 against 0.9), so the gap opens like spread
            // fingers.
            ship.Wing(
                (0.8, -0.10, 1.0, -1.8, 0.40),
                (2.8, 0.00, 1.4, -0.9, 0.32),
                (4.6, 0.32, 2.9, 1.1, 0.20),
                (5.6, 0.70, 5.0, 4.0, 0.05)
            );
        }
        ship.Wing(
            Outline.Blade,
            Coat.Second,
            (0.6, -0.20, 3.0, 0.8, 0.30),
            (2.2, -0.16, 3.5, 1.7, 0.22),
            (3.5, 0.02, 5.0, 3.9, 0.12),
            (4.0, 0.16, 6.6, 6.0, 0.04)
        );
        // Further out they hang higher and further forward: x 1.9, 3.0 and 4.1 give z 1.55, 2.1
        // and 2.65, following the sweep of the wings. The step of 1.1 leaves 0.46 between bodies
        // 0.64 thick.
        foreach (double x in new[] { 1.9, 3.0, 4.1 })
            ship.Missile(x, -0.46 + 0.05 * x, 0.6 + 0.5 * x, length: 3.2, radius: 0.32);
        ship.Engine(1.2, 0.02, -5.9, radius: 0.62, length: 3.0);
        ship.Engine(0, 0.04, -5.6, 0.44, 1.6);
        ship.Gun(0.5, -0.62, 5.6, length: 2.0, calibre: 0.08);
        ship.Legs(front: 3.4, back: -2.4, apart: 1.1, ground: -1.6, size: 1.1);
    }
}
