namespace Vimra.Packer;

/// <summary>A rib of a shipyard: ships lie between many of them while they are built.</summary>
public sealed class Slip : Scenery
{
    public override int Seed => 91;

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Frame,
            Coat.Hull,
            (X: 24, Y: -30, Front: 3, Back: -3, Thickness: 5),
            (34, -12, 3, -3, 6, Edge),
            (36, 10, 3, -3, 6, Edge),
            (22, 30, 3, -3, 6, Edge),
            (0, 34, 3, -3, 5)
        );
        // Cranes that reach in
        ship.Arm(
            Outline.Slab,
            Coat.Accent,
            up: (0, 0, 1),
            (X: 33, Y: 6, Z: 0, Width: 3, Height: 3),
            (29, 9, 0, 2.4, 2.4, Edge),
            (27, 4, 0, 1, 1)
        );
        ship.Arm(Outline.Slab, Coat.Second, (0, 0, 1), (31, -14, 0, 3, 3), (21, -16, 0, 2, 2));
        // Lamps on the side that ships come from
        foreach (var (x, y) in new[] { (25.0, -24.0), (33.4, -4), (31, 16), (14, 31) })
            ship.Turned(Coat.Glow, at: (x, y, -3.4), sides: 6, (Ahead: 0.6, Radius: 0.9), (-0.6, 0.5));
        ship.Wing(Outline.Board, Coat.Second, (36, 12, 8, -8, 3), (48, 16, 6, -6, 2));
    }
}
