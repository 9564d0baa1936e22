/*
 * Builds a short body with a hoop around its tail and the wings attached to the hoop instead of
 * the hull. A flat strut and an upright fin join body and hoop, and only the outer wing turns. The
 * numbers of hoop, struts and pivot depend on each other, though nothing in the code links them.
 */
namespace Vimra.Packer;

/// <summary>Support ship of First Light: a plump body that carries a hoop of repair light around its tail.</summary>
public sealed class Plover : Seabird
{
    public override int Seed => 13;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (Z: 5.0, HalfWidth: 0.10, Top: -0.06, Belly: -0.24),
            (4.0, 0.52, 0.34, -0.50),
            (2.0, 1.00, 0.84, -0.74),
            (-0.6, 1.16, 0.98, -0.82),
            (-3.4, 0.80, 0.70, -0.56),
            (-5.2, 0.48, 0.42, -0.34)
        );
        ship.Canopy(hull, along: (3.4, 2.1), width: 0.2, height: 0.16);
        ship.Armour(hull, along: (1.7, -3.8), around: (0, 0.2), lift: 0.12, coat: Coat.Accent);
        ship.Armour(hull, along: (1.4, -2.8), around: (0.26, 0.46), lift: 0.08, coat: Coat.Hull);
        // Spans y -1.7 to 3.9, before its thickness. The ground at -2.0 lies not far below, so a
        // larger radius needs longer legs.
        var hoop = ship.Hoop(
            Outline.Blade,
            Coat.Hull,
            middle: (0, 1.1, -3.4),
            radius: 2.8,
            length: 1.9,
            thickness: 0.42
        );
        ship.Strip(hoop, along: (2.8, -2.6), around: (0.7, 0.78));
        // At y 0.4 a circle of radius 2.8 around y 1.1 is about 2.71 wide to each side, so the
        // strut's end at x 2.7 meets the hoop.
        ship.Wing(
            Outline.Blade,
            Coat.Second,
            (X: 0.5, Y: 0.1, Front: -2.4, Back: -4.2, Thickness: 0.3),
            (2.7, 0.4, -2.7, -4.1, 0.24)
        );
        ship.Wing(Outline.Blade, Coat.Second, (0, 0.5, -2.6, -4.4, 0.26), (0, 3.7, -2.9, -4.0, 0.2));
        // The pivot lies where strut and hoop meet, so the wing's root at x 2.8 stays by the hoop
        // while it turns.
        using (ship.Moving("wing", pivot: (2.9, 0.4, -3.2), axis: (0, 0, 1), degrees: 50))
            ship.Wing(
                (2.8, 0.40, -2.4, -4.3, 0.34),
                (4.2, 0.54, -0.9, -3.1, 0.26, Coat.Accent),
                (4.4, 0.58, -0.6, -2.7, 0.24, Coat.Hull),
                (5.6, 1.05, 2.6, 1.2, 0.06)
            );
        ship.Engine(0, 0.04, -6.0, radius: 0.52, length: 1.8);
        ship.Gun(0.7, -0.5, 4.0, length: 1.8);
        ship.Paint(Coat.Second, Areas.Below(-0.3));
        ship.Legs(front: 2.4, back: -1.2, apart: 1.0, ground: -2.0);
    }
}
