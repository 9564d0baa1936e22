/*
 * Builds an eight-sided mast with three tubes round it, each drawn as two nested bodies, and marks
 * the point for shots ahead of them.
 */
namespace Vimra.Packer;

/// <summary>Three tubes about a mast, which aim by themselves.</summary>
public sealed class Launcher : Device
{
    public override int Seed => 56;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Second,
            at: (0, 0, 0),
            sides: 8,
            (Ahead: 1.2, Radius: 0.1),
            (0.9, 0.4, Coat.Accent),
            (0.5, 0.45, Coat.Second),
            (-1.4, 0.45, Coat.Glow),
            (-1.7, 0.3)
        );
        for (int i = 0; i < 3; i++)
        {
            // At 1.05 from the axis, a tube of radius 0.62 reaches in to 0.43 and so touches the
            // mast of 0.45, while neighbours stand 1.82 apart and stay clear of each other.
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(120 * i));
            (double, double, double) place = (1.05 * sin, 1.05 * cos, 0);
            // A tube, and the missile that looks out of it
            Tube(ship, Coat.Hull, place, ahead: 1.5, radius: 0.62);
            // Starts 0.06 ahead of the tube, so that its front shows.
            Tube(ship, Coat.Second, place, 1.56, 0.4);
        }
        ship.Point("tranBullet", 0, 0, 1.8);
    }

    static void Tube(ShipBuilder ship, Coat coat, (double, double, double) place, double ahead, double radius) =>
        ship.Turned(coat, place, 8, (ahead, radius), (-1.3, radius), (-1.5, radius * 0.6));
}
