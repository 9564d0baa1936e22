/*
 * Builds a half-finished hull along z: closed plates from -2 back to -34, a bare beam from -2
 * forward to 38, and ribs over that beam. The beam starts where the plates stop, so moving one end
 * means moving the other.
 */
namespace Vimra.Packer;

/// <summary>A ship that is being built: plates up to the middle, ribs from there.</summary>
public sealed class Keel : Scenery
{
    public override int Seed => 99;

    public override void Build(ShipBuilder ship)
    {
        ship.Hull(
            Outline.Half(new(0, 1), new(0.6f, 0.94f, Round: 0.6f), new(1, 0.5f), new(0.5f, 0)),
            Coat.Hull,
            x: 0,
            y: 0,
            (Z: -2, HalfWidth: 8, Top: 6, Belly: -7),
            (-20, 9, 7, -7, Coat.Second),
            (-34, 5, 4, -4)
        );
        ship.Arm(
            Outline.Beam,
            Coat.Accent,
            up: (0, 1, 0),
            (X: 0, Y: -7, Z: -2, Width: 2, Height: 2),
            (0, -6, 26, 1.6, 1.6),
            (0, 0, 38, 0.6, 0.6)
        );
        for (int i = 0; i < 5; i++)
        {
            // Ribs stand at z 2, 8, 14, 20 and 26, and each loses 0.13 of the full size: the last
            // has 0.48 of it, so its widest point falls from x 8 to 3.84.
            double small = 1 - 0.13 * i,
                z = 2 + 6 * i;
            ship.Arm(
                Bar,
                Coat.Metal,
                (0, 0, 1),
                (0.2, -7 * small, z, 1, 1.4),
                (7 * small, -4 * small, z, 1, 1.4),
                (8 * small, 3 * small, z, 0.9, 1.4),
                (3 * small, 7 * small, z, 0.8, 1.4)
            );
        }
        ship.Turned(Coat.Metal, at: (4, 0, -36), sides: 6, (Ahead: 4, Radius: 2.4), (-3, 3, Coat.Second), (-4, 2.4));
    }
}
