/*
 * Builds a deep hull, then a wing group that turns as one, then the fixed tail, engines, gun,
 * paint and legs. The group holds a main wing swept forward, a blade swept back to meet it, and
 * three missiles in the gap the two enclose. Canopy and plates need the hull shape, so it is made
 * first.
 */
namespace Vimra.Packer;

/// <summary>Bomber of First Light: a deep chest between broad wings, with its load hung in the open gaps beside it.</summary>
public sealed class Gannet : Seabird
{
    public override int Seed => 12;

    public override void Build(ShipBuilder ship)
    {
        // The two sections at z -5.8 narrow from 0.70 to 0.58 without any length, which gives a
        // flat step around the tail.
        var hull = ship.Hull(
            Body,
            (Z: 7.0, HalfWidth: 0.06, Top: -0.16, Belly: -0.32),
            (5.4, 0.50, 0.26, -0.70),
            (3.0, 0.98, 0.80, -1.10),
            (0.0, 1.20, 1.02, -1.24),
            (-3.0, 1.16, 0.96, -1.02),
            (-5.2, 0.86, 0.72, -0.62),
            (-5.8, 0.70, 0.56, -0.46, Coat.Metal),
            (-5.8, 0.58, 0.46, -0.36, Coat.Metal),
            (-6.1, 0.52, 0.40, -0.32)
        );
        ship.Canopy(hull, along: (4.8, 3.4), width: 0.17, height: 0.14);
        // Starts at 3.0 because the canopy ends at 3.4, and both use the middle of the back.
        ship.Armour(hull, along: (3.0, 0.4), around: (0, 0.2), lift: 0.12, coat: Coat.Second);
        ship.Armour(hull, along: (0.1, -4.8), around: (0, 0.2), lift: 0.2, coat: Coat.Hull);
        ship.Armour(hull, along: (2.4, -2.6), around: (0.62, 0.9), lift: 0.1, coat: Coat.Second);
        using (ship.Moving("wing", pivot: (1.2, 0.2, -4), axis: (0, 0, 1), degrees: 35))
        {
            ship.Wing(
                (X: 0.7, Y: 0.20, Front: -2.4, Back: -6.0, Thickness: 0.66),
                (2.6, 0.30, -1.9, -5.6, 0.58),
                (4.7, 0.70, 0.4, -3.4, 0.38, Coat.Accent),
                (5.0, 0.78, 0.8, -2.8, 0.36, Coat.Hull),
                (6.6, 1.50, 4.4, 2.0, 0.08)
            );
            // Ends at x 4.7 and y 0.72, where the main wing has a section at y 0.70 whose depth
            // (0.4 to -3.4) takes in the blade's tip. Move one and the other has to follow, or the
            // frame around the missiles opens.
            ship.Wing(
                Outline.Blade,
                Coat.Second,
                (0.6, 0.30, 3.9, 1.7, 0.40),
                (2.5, 0.42, 1.6, 0.1, 0.30),
                (4.7, 0.72, -0.2, -1.5, 0.22)
            );
            // Each missile hangs further back and a little higher: x 1.8, 2.7 and 3.6 give z 1.25,
            // 0.575 and -0.1. The step of 0.9 leaves 0.22 between bodies 0.68 thick.
            foreach (double x in new[] { 1.8, 2.7, 3.6 })
                ship.Missile(x, -0.16 + 0.1 * (x - 1.8), 2.6 - 0.75 * x, length: 3.4, radius: 0.34);
        }
        ship.Wing(
            Outline.Blade,
            Coat.Hull,
            (0.6, 0.16, -4.8, -6.8, 0.26),
            (1.6, 0.24, -5.8, -7.6, 0.18, Coat.Accent),
            (2.4, 0.36, -7.4, -8.2, 0.05)
        );
        ship.Engine(0, 0.06, -6.6, radius: 0.5, length: 1.4);
        ship.Engine(1.8, 0.1, -6.6, 0.62, 3.0);
        ship.Gun(0.5, -0.82, 6.6, length: 2.2);
        // The innermost missile reaches down to -0.16 - 0.34 = -0.5, so this limit just spares the
        // load.
        ship.Paint(Coat.Second, Areas.Below(-0.5));
        ship.Paint(Coat.Accent, Areas.Band(front: 5.7, back: 5.3));
        ship.Legs(front: 4.0, back: -3.4, apart: 1.3, ground: -1.75, size: 1.2);
    }
}
