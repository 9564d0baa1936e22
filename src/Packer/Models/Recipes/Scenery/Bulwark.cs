/*
 * Stacks courses into a wall whose heights join without gaps (0, 6, 58, 61, 74), sets two piers
 * against it, and hangs a shut gate between them. The gate and its fittings lie at x below 0, so
 * they are built on one side only.
 */
namespace Vimra.Packer;

/// <summary>The wall where a side gate is shut, and rusts.</summary>
public sealed class Bulwark : Sluice
{
    public override int Seed => 113;

    public override void Build(ShipBuilder ship)
    {
        Back(ship);
        Course(ship, Coat.Second, from: 0, to: 6, behind: 0);
        Course(ship, Coat.Hull, 6, 58, 5);
        Course(ship, Coat.Second, 58, 61, 1.5);
        Course(ship, Coat.Hull, 61, 74, 7, leans: 2);
        Pier(ship, Coat.Hull, z: -14, wide: 5, high: 70, reach: 2.6);
        Pier(ship, Coat.Hull, 14, 5, 70, 2.6);
        // The gate, and what lifted it
        ship.Wing(Outline.Board, Coat.Accent, (X: -4, Y: 36, Front: 9, Back: -9, Thickness: 3), (-4, 6, 9, -9, 3));
        foreach (double y in new[] { 13.0, 21, 29 })
            ship.Arm(
                Outline.Beam,
                Coat.Metal,
                up: (0, 1, 0),
                (X: -2.4, Y: y, Z: -9, Width: 1.2, Height: 1.4),
                (-2.4, y, 9, 1.2, 1.4)
            );
        // The rods run from the gate's upper edge at 36 to 58, where the next course begins; move
        // them along with either.
        foreach (double z in new[] { -6.0, 6 })
            ship.Arm(Bar, Coat.Metal, (0, 0, 1), (-3, 36, z, 1.2, 1.2), (-3, 58, z, 1.2, 1.2));
        // A lamp above the gate
        ship.Arm(Outline.Beam, Coat.Glow, (0, 1, 0), (-3.4, 40, -2, 0.3, 0.5), (-3.4, 40, 2, 0.3, 0.5));
    }
}
