/*
 * Builds a spinning disc as a breakable part and, outside its block, the body with its jets and
 * muzzle, which therefore stay when the disc goes. The disc's count of like positions, its sides
 * and its notches depend on each other and must change together.
 */
namespace Vimra.Packer;

/// <summary>Shield bearer: a great disc that turns in front of the others and takes their hits.</summary>
public sealed class Gong : Bell
{
    public override int Seed => 73;

    public override void Build(ShipBuilder ship)
    {
        // The disc may count as alike after each sixth of a turn because its 18 sides and its six
        // notches both divide by 6.
        using (ship.Turning("disc", pivot: (0, 0, 1.2), axis: (0, 0, 1), alike: 6, seconds: 1.6, breaksIn: "Damage1"))
        {
            ship.Turned(
                Coat.Glow,
                at: (0, 0, 1.2),
                sides: 18,
                (Ahead: 0.9, Radius: 0.1),
                (0.8, 0.6, Coat.Accent),
                (0.5, 1.1, Coat.Hull),
                (0.2, 1.3, Coat.Hull),
                (0.35, 2.4, Coat.Accent),
                (0.36, 2.6, Coat.Hull),
                (0.1, 3.9, Coat.Accent),
                (-0.1, 4.1, Coat.Second),
                (-0.3, 3.8),
                (-0.1, 1.2)
            );
            // Six notches with light in them
            foreach (double degrees in new[] { 30.0, 90, 150 })
            {
                // Angles count from the top, as x takes the sine. These three lie on the right
                // half, and their mirror images at 210, 270 and 330 complete the steps of 60.
                var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
                ship.Arm(
                    Outline.Slab,
                    Coat.Accent,
                    up: (0, 0, 1),
                    (X: 3.3 * sin, Y: 3.3 * cos, Z: 1.4, Width: 1.1, Height: 0.5),
                    (4.3 * sin, 4.3 * cos, 1.2, 0.9, 0.6, Coat.Glow),
                    (4.7 * sin, 4.7 * cos, 1.1, 0.5, 0.4)
                );
            }
        }
        // The face that shows once the disc has been shot away
        ship.Turned(
            Coat.Glow,
            (0, 0, 0),
            10,
            (1.5, 0.1),
            (1.2, 0.8, Coat.Accent),
            (1.0, 1.0, Coat.Second),
            (0, 1.3, Coat.Hull),
            (-2.0, 1.0, Coat.Metal),
            (-2.6, 0.7)
        );
        // The front rim, at -2.9 + 0.9 * 0.4 = -2.54, reaches into the body, which ends at -2.6,
        // so no gap shows.
        Jet(ship, 0.9, 0.6, -2.9, radius: 0.4);
        Jet(ship, 0, -0.9, -2.9, 0.4);
        // Ahead of the disc's tip at 1.2 + 0.9 = 2.1.
        ship.Point("tranBullet", 0, 0, 2.2);
    }
}
