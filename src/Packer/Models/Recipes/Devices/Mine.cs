/*
 * Builds a glowing ball, puts a cap over each end and lays bars from cap to cap, so that the light
 * shows through the gaps.
 */
namespace Vimra.Packer;

/// <summary>A charge that waits: a ball of light in a cage.</summary>
public sealed class Mine : Device
{
    public override int Seed => 52;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 0.7, Radius: 0.05),
            (0.5, 0.5),
            (0, 0.7),
            (-0.5, 0.5),
            (-0.7, 0.05)
        );
        // Caps in front and behind
        ship.Turned(Coat.Hull, (0, 0, 0.45), 6, (0.5, 0.25, Coat.Second), (0, 0.75));
        // Ring positions count from the given middle, so this cap is widest at z = -0.45 and the
        // front one at 0.45.
        ship.Turned(Coat.Hull, (0, 0, -0.95), 6, (0.5, 0.75, Coat.Second), (0, 0.25));
        for (int i = 0; i < 3; i++)
        {
            // Angles 30, 90 and 150 lie on the right; their mirror images make six bars, 60
            // degrees apart.
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(30 + 60 * i));
            ship.Arm(
                Outline.Slab,
                Coat.Accent,
                up: (sin, cos, 0),
                (X: 0.55 * sin, Y: 0.55 * cos, Z: 0.75, Width: 0.26, Height: 0.16),
                (1.0 * sin, 1.0 * cos, 0, 0.34, 0.2, Edge),
                (0.55 * sin, 0.55 * cos, -0.75, 0.26, 0.16)
            );
        }
    }
}
