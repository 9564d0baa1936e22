/*
 * Builds a still body with a flame at its end, and around it a wreath that turns about the line of
 * flight. The hoop and the outer thorns are built while the turning part is open. The body's own
 * thorns come after it has closed, so they stand still and end at 3.1, just short of the hoop's
 * radius of 3.2.
 */
namespace Vimra.Packer;

/// <summary>Minelayer: a wreath of thorns that rolls around its seed.</summary>
public sealed class Bramble : Thistle
{
    public override int Seed => 37;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Hull,
            at: (0, 0, 0),
            sides: 6,
            (Ahead: 2.2, Radius: 0.1),
            (1.7, 0.5, Coat.Glow),
            (1.4, 0.7, Coat.Hull),
            (0.2, 1.2, Edge),
            (-1.6, 0.9, Coat.Metal),
            (-2.0, 0.5)
        );
        ship.Flame(0, 0, -2.0, 0.5);
        // The thorns of the left side lean the other way, so only a whole turn looks the same.
        using (ship.Turning("wreath", pivot: (0, 0, 0), axis: (0, 0, 1), alike: 1, seconds: 6.6))
        {
            ship.Hoop(Thorn, Coat.Second, middle: (0, 0, 0), radius: 3.2, length: 0.9, thickness: 0.7);
            foreach (double degrees in new[] { 0.0, 30, 60, 90, 120, 150, 180 })
            {
                var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
                // Multiples of 60 get the long reach of 5.4; 30, 90 and 150 get 4.5.
                double reach = degrees % 60 == 0 ? 5.4 : 4.5;
                // The tip is shifted by 0.5 along the circle: at 90 degrees the root is at (3, 0)
                // and the tip at (4.5, -0.5).
                ship.Arm(
                    Thorn,
                    Coat.Accent,
                    up: (0, 0, 1),
                    (X: 3.0 * sin, Y: 3.0 * cos, Z: 0, Width: 0.9, Height: 0.6),
                    (reach * sin + 0.5 * cos, reach * cos - 0.5 * sin, 0.9, 0.06, 0.06)
                );
            }
        }
        Thorns(ship, Thorn, Coat.Hull, (Radius: 0.9, Front: 0.5, Back: -0.7, Thickness: 0.3), (3.1, 0.3, -0.3, 0.24));
    }
}
