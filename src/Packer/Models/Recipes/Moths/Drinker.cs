/*
 * Builds a round body, then two beating wing groups, then a gun and feelers that belong to neither
 * group. Whatever is added inside a Beating block moves with that wing, so the eye and the missile
 * have to stay within their braces. Wing sections are written for positive X only.
 */
namespace Vimra.Packer;

/// <summary>Bomber: a heavy belly full of stolen light under four round wings.</summary>
public sealed class Drinker : Moth
{
    public override int Seed => 64;

    public override void Build(ShipBuilder ship)
    {
        // Body() is not used because it is widest ahead of the middle; this profile swells to 1.72
        // behind it, at -1.6.
        ship.Turned(
            Coat.Second,
            at: (0, 0, 0),
            sides: 10,
            (Ahead: 4.2, Radius: 0.3),
            (3.6, 0.8, Coat.Hull),
            (2.0, 1.3, Coat.Hull),
            (0.8, 1.15, Coat.Second),
            (0.5, 1.0, Coat.Second),
            (0.2, 1.3, Coat.Glow),
            (-0.5, 1.62, Coat.Second),
            (-0.8, 1.68, Coat.Glow),
            (-1.6, 1.72, Coat.Second),
            (-1.9, 1.66, Coat.Glow),
            (-2.6, 1.46, Coat.Second),
            (-2.9, 1.34, Coat.Accent),
            (-4.2, 0.5)
        );
        // The jet repeats the last ring of the body, Z -4.2 and radius 0.5, so change both
        // together.
        ship.Flame(0, 0, -4.2, 0.5);
        using (ship.Beating("wing", pivot: (0.9, 0.7, 1.6), axis: (0.4, 1, 0), degrees: 34, seconds: 0.9))
        {
            ship.Arm(
                Leaf,
                Coat.Second,
                up: (0, 0, 1),
                (X: 0.7, Y: 0.7, Z: 1.7, Width: 1.0, Height: 0.4),
                (2.2, 1.9, 1.4, 2.8, 0.36, Coat.Hull),
                (3.9, 3.1, 0.7, 3.5, 0.28, Coat.Second),
                (4.4, 3.4, 0.4, 3.4, 0.24, Coat.Hull),
                (5.7, 4.1, -0.6, 1.8, 0.06)
            );
            // Halfway between the second and third wing sections, (3.05, 2.5, 1.05), and 0.2
            // further forward to stand out from the leaf.
            Eye(ship, 3.05, 2.5, 1.25, radius: 1.0);
        }
        using (ship.Beating("hindwing", pivot: (0.9, -0.5, 0.6), axis: (0.4, -1, 0), degrees: 26, seconds: 0.9))
        {
            ship.Arm(
                Leaf,
                Coat.Second,
                (0, 0, 1),
                (0.7, -0.5, 0.6, 0.9, 0.34),
                (1.9, -1.6, 0.3, 2.4, 0.3, Coat.Hull),
                (3.2, -2.7, -0.4, 2.6, 0.22, Coat.Accent),
                (4.1, -3.6, -1.3, 1.1, 0.06)
            );
            ship.Missile(1.6, -1.2, 1.9, length: 2.4, radius: 0.3);
        }
        ship.Gun(0.5, -0.8, 4.8, length: 2.0, calibre: 0.1);
        Feelers(ship, z: 3.0, length: 2.2);
    }
}
