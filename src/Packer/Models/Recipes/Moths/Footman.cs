/*
 * Builds the shared body and feelers, then an upper and a lower wing group that beat in the same
 * 0.6 seconds. The upper wings rise to Y 3.6 and the lower ones fall to -3.2, which makes the X.
 * Eye and gun are added inside the upper group, so they swing with it.
 */
namespace Vimra.Packer;

/// <summary>Fighter: two pairs of wings that stand like an X, with a gun under each upper one.</summary>
public sealed class Footman : Moth
{
    public override int Seed => 62;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        // Gives a body from Z 2.2 to -2.2 with its jet at the rear end.
        Body(ship, length: 4.4, radius: 0.6);
        Feelers(ship, z: 1.6, length: 1.5);
        using (ship.Beating("wing", pivot: (0.4, 0.3, 0.6), axis: (0.5, 1, 0), degrees: 40, seconds: 0.6))
        {
            ship.Arm(
                Leaf,
                Coat.Second,
                up: (0, 0, 1),
                (X: 0.3, Y: 0.3, Z: 0.7, Width: 0.7, Height: 0.26),
                (1.5, 1.5, 0.5, 1.5, 0.24, Coat.Hull),
                (3.0, 2.7, -0.1, 2.3, 0.18, Coat.Second),
                (3.5, 3.0, -0.3, 2.2, 0.14, Coat.Hull),
                (4.6, 3.6, -1.0, 0.9, 0.05)
            );
            Eye(ship, 2.2, 2.05, 0.35, radius: 0.7);
            // At X 1.0 the wing's middle line is at Y 1.0, so the gun hangs 0.25 below it.
            ship.Gun(1.0, 0.75, 2.4, length: 1.8, calibre: 0.09);
        }
        using (ship.Beating("hindwing", pivot: (0.4, -0.2, -0.2), axis: (0.5, -1, 0), degrees: 30, seconds: 0.6))
            ship.Arm(
                Leaf,
                Coat.Second,
                (0, 0, 1),
                (0.3, -0.2, -0.2, 0.6, 0.22),
                (1.3, -1.1, -0.4, 1.5, 0.2, Coat.Hull),
                (2.3, -2.1, -0.9, 1.7, 0.14, Coat.Accent),
                (2.9, -3.2, -1.7, 0.4, 0.05)
            );
    }
}
