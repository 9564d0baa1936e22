/*
 * Raises one shaft from y -1000 to 60 in a single run of sections, then adds blades at its sides
 * and a line of light along their outer edge. The panels are set up anew here, with windows but no
 * second paint, hatches or vents.
 */
namespace Vimra.Packer;

/// <summary>A tower of the wall: it stands in the clouds, and people live in it.</summary>
public sealed class Pylon : Scenery
{
    public override int Seed => 96;
    public override PanelStyle Panels =>
        new()
        {
            Length = 3,
            Width = 1.6f,
            Line = 0.05f,
            Contrast = 0.06f,
            SecondPaint = 0,
            Hatches = 0,
            Vents = 0,
            Windows = 0.12f,
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Board,
            Coat.Hull,
            (X: 0, Y: -1000, Front: 8, Back: -8, Thickness: 18),
            (0, -90, 7, -7, 16, Edge),
            (0, -24, 7, -7, 15, Coat.Second),
            (0, -18, 6, -6, 12, Coat.Hull),
            (0, 20, 5, -5, 10, Edge),
            (0, 34, 7, -7, 15, Coat.Accent),
            (0, 36, 7, -7, 15, Coat.Second),
            (0, 60, 1, -1, 2)
        );
        // The blade starts at x 5, inside a shaft that is about 15 thick at this height, so its
        // root stays hidden when either is changed only a little.
        ship.Wing(Outline.Blade, Coat.Second, (5, -30, 5, -5, 4), (22, -8, 3, -3, 2, Edge), (26, 18, 1, -1, 1));
        ship.Arm(
            Outline.Beam,
            Coat.Glow,
            up: (0, 0, 1),
            (X: 24.5, Y: 4, Z: 0, Width: 1, Height: 1),
            (26.5, 20, 0, 0.6, 0.6)
        );
    }
}
