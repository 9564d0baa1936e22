/*
 * Builds a long hull whose narrow middle carries a row of plates with a line of light between
 * them, then three pairs of arms. The first arm is written out in full and built inside a Moving
 * block with its trim and gun. The two behind it come from one formula, scaled by a single size,
 * and are built outside that block. Engines, named points and legs are then placed by coordinates.
 */
namespace Vimra.Packer;

/// <summary>Heavy ship of Afterglow: a long spine with three pairs of arms, each smaller than the last.</summary>
public sealed class Mandrel : Tool
{
    public override Palette Palette => Late;
    public override int Seed => 28;

    public override void Build(ShipBuilder ship)
    {
        // The metal coat set at z 2.2 runs along the whole spine until the station at -6.0 names
        // the hull coat again.
        var hull = ship.Hull(
            Block,
            (Z: 10.8, HalfWidth: 0.70, Top: 0.06, Belly: -0.24),
            (8.6, 1.50, 0.76, -0.76, Edge),
            (5.2, 1.90, 1.30, -1.10, Edge),
            (2.2, 1.50, 1.16, -0.94, Coat.Metal),
            (-6.0, 1.00, 0.80, -0.66, Coat.Hull),
            (-6.4, 1.50, 1.00, -0.84, Edge),
            (-9.0, 1.20, 0.76, -0.66, Coat.Metal),
            (-9.4, 1.05, 0.64, -0.56)
        );
        ship.Canopy(hull, along: (6.8, 5.6), width: 0.09, height: 0.12, crown: 0.8);
        ship.Strip(hull, along: (10.4, 8.7), around: (0.50, 0.54));
        ship.Armour(hull, along: (5.0, 2.4), around: (0, 0.18), lift: 0.34);
        ship.Armour(hull, along: (8.4, 5.4), around: (0.24, 0.44), lift: 0.12, coat: Coat.Accent);
        // The plates are 1.7 long and start 2 apart, which leaves gaps of 0.3; the last runs from
        // z -4.1 to -5.8, just inside the spine's end at -6.0. Lift falls from 0.34 to 0.22.
        // Starting at 0.03 around keeps the top free for the strip that follows, which ends at
        // 0.025.
        for (int i = 0; i < 4; i++)
            ship.Armour(hull, along: (1.9 - 2 * i, 0.2 - 2 * i), around: (0.03, 0.46), lift: 0.34 - 0.04 * i);
        ship.Strip(hull, along: (2.0, -5.8), around: (0, 0.025));
        using (ship.Moving("wing", pivot: (1.7, 0.3, 5), axis: (0, 0, 1), degrees: -20))
        {
            var arm = ship.Wing(
                Pick,
                Coat.Hull,
                (X: 1.2, Y: 0.30, Front: 7.8, Back: 3.6, Thickness: 1.20),
                (4.0, 0.85, 7.0, 3.4, 1.00, Edge),
                (6.4, 0.40, 4.8, 1.0, 0.74, Edge),
                (7.7, -0.80, 0.8, -2.4, 0.46),
                (7.9, -1.70, -4.0, -6.0, 0.08)
            );
            ship.Strip(arm, along: (2.2, 6.2), around: (0.06, 0.085));
            ship.Armour(arm, along: (4.2, 6.3), around: (0.12, 0.42), lift: 0.12, coat: Coat.Accent);
            ship.Gun(3.4, 0.0, 9.2, length: 4.0, calibre: 0.14);
        }
        for (int pair = 0; pair < 2; pair++)
        {
            // The pairs get z -0.6 with size 0.66 and z -4.2 with size 0.48, so the second
            // stations lie at x 3.11 and 2.54.
            double z = -0.6 - 3.6 * pair,
                // The size, compared with the first pair
                s = 0.66 - 0.18 * pair;
            // The root stays at x 0.8 whatever the size, inside the hull, so a smaller arm still
            // joins it. The tip's thickness of 0.06 is not scaled either.
            ship.Wing(
                Pick,
                Coat.Second,
                (0.8, 0.10, z + 2.6 * s, z - 1.6 * s, 1.00 * s),
                (1.0 + 3.2 * s, 0.30, z + 2.2 * s, z - 1.6 * s, 0.80 * s, Edge),
                (1.0 + 5.6 * s, -0.50, z - 0.6 * s, z - 4.2 * s, 0.50 * s),
                (1.0 + 6.0 * s, -1.20, z - 5.0 * s, z - 7.0 * s, 0.06)
            );
        }
        ship.Engine(1.2, 0.06, -10.0, radius: 0.80, length: 3.4, Coat.Second, sides: 6);
        ship.Engine(0, 0.06, -10.2, 0.6, 1.8, Coat.Second, sides: 6);
        ship.Point("tranWeapon", 3.4, -0.4, 3.0);
        ship.Point("tranTurrets", 0, 1.8, 3.6);
        ship.Legs(front: 7.0, back: -7.0, apart: 1.2, ground: -2.9, size: 1.7);
    }
}
