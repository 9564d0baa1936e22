/*
 * Describes an interceptor through calls on the ShipBuilder, with z growing towards the nose. The
 * hull comes first, because the canopy and the armour are laid on what ship.Hull returns. Wing,
 * brace and gun are built while the moving part is open and so swing together; tail, engines,
 * paint and legs follow once it has closed.
 */
namespace Vimra.Packer;

/// <summary>
/// Interceptor of First Light: a needle between two wings that touch it only at the tail, and a forked tail behind.
/// </summary>
public sealed class Tern : Seabird
{
    public override int Seed => 11;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (Z: 7.6, HalfWidth: 0.04, Top: -0.06, Belly: -0.14),
            (5.6, 0.26, 0.12, -0.28),
            (3.0, 0.56, 0.42, -0.42),
            (0.2, 0.74, 0.60, -0.50),
            (-2.8, 0.86, 0.66, -0.52),
            (-4.8, 0.72, 0.54, -0.42),
            (-5.6, 0.56, 0.42, -0.32, Coat.Metal),
            (-5.6, 0.46, 0.34, -0.24, Coat.Metal),
            (-5.9, 0.42, 0.30, -0.20)
        );
        ship.Canopy(hull, along: (4.2, 2.5), width: 0.2, height: 0.12);
        ship.Armour(hull, along: (2.2, -4.6), around: (0, 0.16), lift: 0.09, coat: Coat.Second);
        // This plate lies within the length of the first, 1.6 to -1.6 against 2.2 to -4.6. They
        // keep apart only around the hull, where one ends at 0.16 and the other starts at 0.26.
        ship.Armour(hull, along: (1.6, -1.6), around: (0.26, 0.44), lift: 0.06, taper: 0.3);
        // The pivot at x 0.9 is just outside the hull, whose half width is about 0.78 at z -4. The
        // wing starts at x 0.4, so its root is hidden inside.
        using (ship.Moving("wing", pivot: (0.9, 0.1, -4), axis: (0, 0, 1), degrees: 40))
        {
            ship.Wing(
                (X: 0.4, Y: 0.10, Front: -3.2, Back: -5.6, Thickness: 0.42),
                (1.9, 0.16, -2.7, -5.2, 0.36),
                (3.4, 0.46, -0.7, -3.5, 0.26),
                (4.5, 0.92, 1.9, -0.8, 0.17, Coat.Accent),
                (5.4, 1.60, 5.2, 3.6, 0.05)
            );
            // A brace leads back to the wing and leaves a window before it.
            ship.Wing(
                Outline.Blade,
                Coat.Second,
                (0.3, 0.08, 3.0, 1.3, 0.24),
                (1.7, 0.20, 1.2, 0.2, 0.18),
                (3.5, 0.50, -0.5, -1.4, 0.14)
            );
            ship.Gun(2.4, 0.14, 2.6, length: 3.4);
        }
        ship.Wing(
            Outline.Blade,
            Coat.Hull,
            (0.5, 0.12, -4.8, -6.4, 0.18),
            (1.0, 0.22, -6.2, -7.6, 0.11, Coat.Accent),
            (1.7, 0.42, -8.6, -9.0, 0.03)
        );
        ship.Engine(0, 0.06, -6.4, radius: 0.40, length: 1.2);
        ship.Engine(1.3, -0.06, -6.2, 0.42, 3.0);
        ship.Paint(Coat.Second, Areas.Below(-0.25));
        ship.Paint(Coat.Accent, Areas.Band(front: 5.2, back: 4.8).Or(Areas.Band(4.66, 4.56)));
        ship.Legs(front: 2.6, back: -3.0, apart: 1.0, ground: -1.1);
    }
}
