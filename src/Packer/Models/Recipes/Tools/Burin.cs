/*
 * Builds a slim metal core and a separate blade beside it, each a loft with its own trim. An arm
 * with its strip, plate and gun is built inside a Moving block, so they belong to one motion;
 * engines and legs come last, outside it.
 */
namespace Vimra.Packer;

/// <summary>Interceptor of Afterglow: a head split into two blades over a hot core.</summary>
public sealed class Burin : Tool
{
    /// <summary>
    /// Decals starts from this property, so its variants take the late glow and wear too; they
    /// replace only the finishes they name.
    /// </summary>
    public override Palette Palette => Late;
    public override int Seed => 25;

    public override void Build(ShipBuilder ship)
    {
        var core = ship.Hull(
            Block,
            Coat.Metal,
            x: 0,
            y: 0,
            (Z: 3.2, HalfWidth: 0.30, Top: 0.16, Belly: -0.16),
            (1.8, 0.62, 0.46, -0.42, Edge),
            (-1.2, 0.74, 0.62, -0.52, Edge),
            (-4.0, 0.54, 0.40, -0.36, Edge),
            (-4.8, 0.46, 0.30, -0.28)
        );
        ship.Strip(core, along: (2.6, -3.6), around: (0, 0.07));
        ship.Machinery(core, along: (1.4, -3.8), around: (0.16, 0.6), rows: 7, height: 0.2);
        // Cut is a closed loop, so x places the blade's middle, not its inner side. At z 3.6 that
        // side is at 1.0 - 0.42 = 0.58, leaving an open split ahead of the core; at z 1.2 it is at
        // 0.38, inside the core, which joins the two.
        var blade = ship.Hull(
            Outline.Cut,
            Coat.Hull,
            x: 1.0,
            y: 0.05,
            (6.4, 0.06, 0.04, -0.08),
            (3.6, 0.42, 0.46, -0.34, Edge),
            (1.2, 0.62, 0.66, -0.50, Edge),
            (-1.0, 0.44, 0.52, -0.42, Edge),
            (-3.2, 0.10, 0.16, -0.12)
        );
        ship.Armour(blade, along: (3.4, 1.3), around: (0.16, 0.36), lift: 0.07, coat: Coat.Accent);
        using (ship.Moving("wing", pivot: (1.4, 0.1, 1.4), axis: (0, 0, 1), degrees: -40))
        {
            var arm = ship.Wing(
                Pick,
                Coat.Hull,
                (X: 1.0, Y: 0.10, Front: 2.6, Back: 0.2, Thickness: 0.60),
                (2.8, 0.52, 2.7, 0.9, 0.50, Edge),
                (4.3, 0.30, 1.5, -0.4, 0.38, Edge),
                (5.1, -0.50, -1.2, -2.8, 0.26),
                (5.0, -1.30, -4.8, -6.0, 0.05)
            );
            ship.Strip(arm, along: (1.9, 4.2), around: (0.07, 0.10));
            ship.Armour(arm, along: (2.9, 4.2), around: (0.16, 0.42), lift: 0.07, coat: Coat.Accent);
            ship.Gun(2.5, 0.16, 4.4, length: 2.4, calibre: 0.08);
        }
        ship.Engine(0.66, 0, -5.6, radius: 0.42, length: 2.4, Coat.Second, sides: 6);
        ship.Engine(0, 0.02, -5.4, 0.34, 1.0, Coat.Second, sides: 6);
        ship.Legs(front: 2.2, back: -2.8, apart: 0.9, ground: -2.2);
    }
}
