/*
 * Builds a slim body with feelers and one gun on the centre line, a beating pair of swept wings
 * with eyes, and a lower pair of fins. The fins are added after the Beating block has closed, so
 * they stay still while the wings move.
 */
namespace Vimra.Packer;

/// <summary>Interceptor: long pointed wings that lean back, and a sting.</summary>
public sealed class Sphinx : Moth
{
    public override int Seed => 63;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        Body(ship, length: 7.0, radius: 0.62);
        Feelers(ship, z: 2.6, length: 1.2);
        // The sting: it lies ahead of the body's nose, which is at Z 3.5.
        ship.Gun(0, -0.1, 5.4, length: 2.2, calibre: 0.12);
        using (ship.Beating("wing", pivot: (0.4, 0.1, 1.4), axis: (0, 1, 0.2), degrees: 26, seconds: 0.3))
        {
            // Sweeps back 4.3 in Z, from 1.5 to -2.8, over a span of 6.3.
            ship.Arm(
                Leaf,
                Coat.Accent,
                up: (0, 0.3, 1),
                (X: 0.3, Y: 0.1, Z: 1.5, Width: 0.9, Height: 0.3),
                (1.8, 0.7, 1.2, 1.8, 0.28, Coat.Hull),
                (3.8, 1.4, 0.0, 1.7, 0.2, Coat.Second),
                (4.3, 1.55, -0.4, 1.5, 0.18, Coat.Hull),
                (6.6, 2.1, -2.8, 0.2, 0.05)
            );
            Eye(ship, 2.3, 0.9, 1.1, radius: 0.5);
        }
        ship.Arm(
            Leaf,
            Coat.Second,
            (0, 0, 1),
            (0.3, -0.3, -0.6, 0.8, 0.2),
            (1.5, -0.9, -1.1, 1.2, 0.16, Coat.Accent),
            (2.6, -1.3, -2.2, 0.2, 0.05)
        );
    }
}
