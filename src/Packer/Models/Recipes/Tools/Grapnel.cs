/*
 * Builds a long hull with a heavy head, a thin shaft and a wider stern, then two pairs of hooked
 * arms. The front arm, its plates and its gun are built inside a Moving block; the rear arm is
 * built after it closes and takes no part in that motion. Engines, two named points and the legs
 * finish the ship, placed by coordinates rather than on a loft, so they do not follow when the
 * hull changes.
 */
namespace Vimra.Packer;

/// <summary>Heavy ship of First Light: two pairs of hooks on a long shaft.</summary>
public sealed class Grapnel : Tool
{
    public override int Seed => 24;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Block,
            (Z: 9.4, HalfWidth: 0.90, Top: 0.10, Belly: -0.30),
            (7.4, 1.60, 0.80, -0.80, Edge),
            (4.0, 2.00, 1.40, -1.20, Edge),
            (1.2, 1.70, 1.40, -1.20, Edge),
            (-0.6, 1.00, 1.00, -0.80, Edge),
            (-5.4, 0.95, 0.90, -0.75, Edge),
            (-6.4, 1.70, 1.10, -0.95, Edge),
            (-8.6, 1.45, 0.90, -0.80, Coat.Metal),
            (-8.6, 1.30, 0.78, -0.68, Coat.Metal),
            (-9.0, 1.20, 0.70, -0.60)
        );
        ship.Canopy(hull, along: (5.8, 4.6), width: 0.1, height: 0.12, crown: 0.7);
        ship.Strip(hull, along: (9.0, 7.6), around: (0.50, 0.54));
        ship.Armour(hull, along: (3.8, 1.4), around: (0, 0.2), lift: 0.3);
        ship.Armour(hull, along: (7.2, 4.2), around: (0.24, 0.44), lift: 0.12, coat: Coat.Accent);
        // The rows stay on the thin shaft, 0.2 short of the creases at z -0.6 and -5.4 where the
        // hull widens.
        ship.Machinery(hull, along: (-0.8, -5.2), around: (0.04, 0.5), rows: 8, height: 0.4);
        using (ship.Moving("wing", pivot: (1.8, 0.3, 4), axis: (0, 0, 1), degrees: -20))
        {
            var arm = ship.Wing(
                Pick,
                Coat.Hull,
                (X: 1.4, Y: 0.40, Front: 6.8, Back: 2.4, Thickness: 1.4),
                (4.2, 0.95, 6.0, 2.0, 1.2, Edge),
                (6.6, 0.40, 3.6, -0.8, 0.85, Edge),
                (7.8, -0.70, -0.6, -4.2, 0.5),
                (8.0, -1.50, -5.0, -7.4, 0.08)
            );
            ship.Armour(arm, along: (2.2, 4.1), around: (0.1, 0.42), lift: 0.14);
            ship.Armour(arm, along: (4.4, 6.5), around: (0.1, 0.42), lift: 0.12, coat: Coat.Accent);
            ship.Gun(3.6, 0.1, 8.6, length: 4.4, calibre: 0.15);
        }
        // The tip turns back inwards, from x 5.8 to 5.6. Loft.StationAt takes the first span that
        // reaches an x, so 5.7 would give a place before the bend, not after it.
        ship.Wing(
            Pick,
            Coat.Second,
            (1.2, -0.20, -4.8, -8.0, 1.0),
            (3.4, -0.10, -5.0, -8.0, 0.9, Edge),
            (5.2, -0.80, -6.6, -9.8, 0.6, Edge),
            (5.8, -1.90, -9.6, -11.6, 0.34),
            (5.6, -2.60, -12.2, -13.4, 0.08)
        );
        ship.Engine(1.5, 0.1, -9.4, radius: 0.85, length: 3.6, Coat.Second, sides: 6);
        ship.Engine(0, 0.6, -9.6, 0.6, 2.0, Coat.Second, sides: 6);
        ship.Engine(0, -0.6, -9.6, 0.6, 2.0, Coat.Second, sides: 6);
        ship.Point("tranWeapon", 3.6, -0.4, 2.0);
        // The plate below tops out at about 1.40 + 0.30 = 1.70, so y 1.8 stays just clear of it.
        ship.Point("tranTurrets", 0, 1.8, 2.4);
        // The rear hooks reach down to about y -2.64, so the ground has to stay lower than that.
        ship.Legs(front: 6.0, back: -6.6, apart: 1.4, ground: -3.2, size: 1.8);
    }
}
