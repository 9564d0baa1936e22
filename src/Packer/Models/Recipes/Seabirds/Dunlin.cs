/*
 * Builds a small body and a long curved arm that comes out of its tail and bends round to the
 * front. Canopy, plates and strip are placed on the hull shape, and a second strip on the arm, so
 * each shape must exist before its fittings. There is no moving scope here, so the whole ship is
 * rigid.
 */
namespace Vimra.Packer;

/// <summary>Support ship of Afterglow: two arms that almost close to a ring, with repair light inside.</summary>
public sealed class Dunlin : Seabird
{
    public override Palette Palette => Late;
    public override int Seed => 17;

    public override void Build(ShipBuilder ship)
    {
        var hull = ship.Hull(
            Body,
            (Z: 2.6, HalfWidth: 0.12, Top: 0.02, Belly: -0.12),
            (1.4, 0.46, 0.40, -0.32),
            (-0.8, 0.82, 0.74, -0.54),
            (-3.2, 0.96, 0.80, -0.56),
            (-5.2, 0.56, 0.46, -0.36)
        );
        ship.Canopy(hull, along: (1.9, -0.4), width: 0.3, height: 0.24);
        // Begins at -0.7, behind the canopy's end at -0.4, so it can reach up to 0.05 around
        // without cutting into the glass.
        ship.Armour(hull, along: (-0.7, -4.8), around: (0.05, 0.48), lift: 0.12);
        ship.Strip(hull, along: (-0.8, -4.7), around: (0, 0.035));
        // The path goes out to x 4.7 and back in to 1.6 at z 6.0. With its mirror image that
        // leaves 3.2 between the two tips, which keeps the ring open in front.
        var arm = ship.Arm(
            Outline.Pod,
            Coat.Hull,
            up: (0, 1, 0),
            (X: 0.4, Y: -0.20, Z: -3.6, Width: 1.10, Height: 0.50),
            (2.6, -0.10, -3.2, 0.80, 0.46),
            (4.3, 0.10, -1.2, 0.62, 0.42),
            (4.7, 0.30, 1.4, 0.52, 0.38, Coat.Accent),
            (4.6, 0.34, 1.9, 0.50, 0.37, Coat.Hull),
            (3.7, 0.55, 4.2, 0.40, 0.30),
            (1.6, 0.80, 6.0, 0.12, 0.12)
        );
        // Measured along z here, not x: the arm never gets further out than 4.7, but runs from z
        // -3.6 to 6.0.
        ship.Strip(arm, along: (-2.6, 5.2), around: (0.82, 0.88));
        ship.Wing(
            (X: 0.7, Y: 0.3, Front: -3.4, Back: -5.2, Thickness: 0.16),
            (1.5, 1.4, -4.6, -5.9, 0.1),
            (1.9, 1.9, -5.3, -6.2, 0.04)
        );
        ship.Engine(0, 0.04, -6.0, radius: 0.5, length: 1.8, Coat.Second);
        ship.Engine(1.0, -0.1, -5.2, 0.34, 2.0, Coat.Second);
        ship.Gun(0.5, -0.34, 3.2, length: 1.6, calibre: 0.06);
        ship.Legs(front: 0.8, back: -3.4, apart: 0.9, ground: -1.15);
    }
}
