/*
 * Builds a ten-sided weight and places four equal hooks round it by turning one list of points
 * about the flight axis.
 */
namespace Vimra.Packer;

/// <summary>A weight with four hooks, which hold what they reach.</summary>
public sealed class Claw : Device
{
    public override int Seed => 57;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Second,
            at: (0, 0, -0.4),
            sides: 10,
            (Ahead: 0.9, Radius: 0.2, Edge: Coat.Glow),
            (0.7, 0.6),
            (0, 1, Coat.Hull),
            (-0.8, 0.5),
            (-1, 0.1)
        );
        for (int i = 0; i < 4; i++)
        {
            // Angles of 45, 135, 225 and 315 degrees. Along a hook the radius goes 0.7, 2.0, 1.7,
            // 0.9 while z climbs from -0.7 to 2.0, so it bends out first and then closes in ahead.
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(45 + 90 * i));
            ship.Arm(
                Outline.Slab,
                Coat.Hull,
                up: (sin, cos, 0),
                (X: 0.7 * sin, Y: 0.7 * cos, Z: -0.7, Width: 0.5, Height: 0.4),
                (2.0 * sin, 2.0 * cos, 0.2, 0.42, 0.34),
                (1.7 * sin, 1.7 * cos, 1.5, 0.3, 0.26),
                (0.9 * sin, 0.9 * cos, 2.0, 0.1, 0.1)
            );
        }
    }
}
