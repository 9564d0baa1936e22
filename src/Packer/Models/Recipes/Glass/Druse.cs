/*
 * Builds a shell with a hollow front, fills the hollow with fixed blades that point forward, and
 * sets a crown of larger blades round it. Each crown blade is a beating part of its own. Angles
 * count from straight up towards the right, and mirroring fills the left.
 */
namespace Vimra.Packer;

/// <summary>Gunship: half a rock with a bed of blades in its hollow, which point forward.</summary>
public sealed class Druse : Crystal
{
    public override int Seed => 85;
    public override float Scale => 2;

    public override void Build(ShipBuilder ship)
    {
        // The shell
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 0),
            sides: 9,
            (Ahead: -1.2, Radius: 0.4),
            (-0.6, 3.0, Coat.Second),
            (1.6, 5.0, Coat.Hull),
            (1.9, 5.6, Coat.Second),
            (0.2, 6.4, Edge),
            (-2.8, 5.2, Edge),
            (-4.8, 2.4)
        );
        Blade(ship, from: (0, 0, -1.0), to: (0, 0.4, 7.6), width: 2.2);
        foreach (
            var (degrees, length, lean) in new[] { (18.0, 5.6, 3.2), (68, 6.2, 3.6), (118, 5.2, 3.4), (164, 6.0, 3.0) }
        )
        {
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
            // The length is the z of the tip and not a distance: from a root at -0.8, a value of
            // 5.6 gives a blade 6.4 deep.
            Blade(ship, (1.6 * sin, 1.6 * cos, -0.8), (lean * sin, lean * cos, length), 1.6);
        }
        // A crown of great blades, which break off first
        foreach (
            var (degrees, reach, breaksIn) in new[]
            {
                (16.0, 13.4, "Damage1"),
                (50, 11.8, "Damage2"),
                (84, 9.6, "Damage2"),
            }
        )
        {
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
            // The pivot is the blade's own root, sunk in the shell's wall, so it stays covered as
            // the blade beats. The axis (cos, -sin, 0) is at right angles to the blade's direction
            // (sin, cos), so the tip swings forward and back.
            using (
                ship.Beating(
                    "blade" + (int)degrees,
                    pivot: (4.4 * sin, 4.4 * cos, -0.8),
                    axis: (cos, -sin, 0),
                    degrees: 16,
                    seconds: 2.8,
                    breaksIn
                )
            )
                Blade(ship, (4.4 * sin, 4.4 * cos, -0.8), (reach * sin, reach * cos, 1.4), 2.6);
            ship.Point("tranTurrets", 0.7 * reach * sin, 0.7 * reach * cos, 2.2);
        }
        ship.Point("tranBullet", 0, 0.4, 7.8);
        ship.Flame(0, 0, -4.8, 1.2);
    }
}
