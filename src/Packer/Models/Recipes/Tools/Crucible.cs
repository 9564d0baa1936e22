/*
 * Builds a short head and, behind a gap, a glowing turned ball with a metal ring around it; the
 * arms start in the head and reach back past both. The side arm and its trim turn about an upright
 * axis, while the upper arm is built outside the Moving block. These are separate shapes, so a
 * change to one size means checking the clearances of the others.
 */
namespace Vimra.Packer;

/// <summary>Support ship of Afterglow: tongs that hold a ball of molten light.</summary>
public sealed class Crucible : Tool
{
    public override Palette Palette => Late;
    public override int Seed => 27;

    public override void Build(ShipBuilder ship)
    {
        var head = ship.Hull(
            Block,
            (Z: 5.8, HalfWidth: 0.60, Top: 0.10, Belly: -0.16),
            (4.4, 1.20, 0.62, -0.56, Edge),
            (2.6, 1.40, 0.86, -0.74, Edge),
            (1.2, 0.90, 0.60, -0.52, Coat.Metal),
            (0.6, 0.50, 0.36, -0.30)
        );
        ship.Canopy(head, along: (4.2, 3.0), width: 0.14, height: 0.12, crown: 0.8);
        ship.Strip(head, along: (5.5, 4.5), around: (0.50, 0.54));
        ship.Turned(
            Coat.Glow,
            at: (0, 0, -1.9),
            sides: 14,
            (Ahead: 1.5, Radius: 0.05),
            (1.2, 0.85),
            (0.5, 1.42),
            (-0.3, 1.48),
            (-1.0, 1.1),
            (-1.5, 0.1)
        );
        // The ring's ends have radius 1.40, just under the ball's surface of about 1.43 there, so
        // they stay hidden and only the rim at 1.66 stands out.
        ship.Turned(Coat.Metal, (0, 0, -1.9), 14, (0.34, 1.40), (0.26, 1.66, Edge), (-0.26, 1.66, Edge), (-0.34, 1.40));
        using (ship.Moving("wing", pivot: (1.1, 0.1, 2.8), axis: (0, 1, 0), degrees: 16))
        {
            var arm = ship.Arm(
                Outline.Slab,
                Coat.Hull,
                up: (0, 1, 0),
                (X: 0.8, Y: 0.15, Z: 3.2, Width: 1.20, Height: 0.80),
                (2.4, 0.25, 2.2, 1.10, 0.76, Edge),
                (3.5, 0.05, -0.4, 0.90, 0.64, Edge),
                (3.2, -0.25, -3.4, 0.66, 0.48, Edge),
                (1.5, -0.45, -5.8, 0.14, 0.14)
            );
            ship.Strip(arm, along: (1.6, -4.4), around: (0.62, 0.66));
            ship.Armour(arm, along: (1.9, -0.3), around: (0.1, 0.36), lift: 0.08, coat: Coat.Accent);
        }
        // Above the ball the arm's middle is at y 2.3 and half its width is 0.23, so it clears the
        // ring by about 0.4.
        ship.Arm(
            Outline.Slab,
            Coat.Second,
            (0, 0, 1),
            (0.5, 0.50, 2.0, 0.70, 0.50),
            (0.9, 1.90, 0.6, 0.60, 0.46, Edge),
            (0.9, 2.30, -2.0, 0.46, 0.36, Edge),
            (0.5, 1.50, -4.4, 0.10, 0.10)
        );
        ship.Engine(1.5, -0.5, -3.6, radius: 0.40, length: 2.0, Coat.Second, sides: 6);
        ship.Gun(0.5, -0.34, 6.2, length: 1.8, calibre: 0.08);
        // The ground must lie below the ring's lowest point at y -1.66; -2.1 leaves 0.44.
        ship.Legs(front: 3.6, back: -3.8, apart: 1.6, ground: -2.1, size: 1.1);
    }
}
