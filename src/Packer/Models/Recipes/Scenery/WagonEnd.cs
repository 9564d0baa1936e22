namespace Vimra.Packer;

/// <summary>The end of a wagon: its doors stand open, and below them hangs what once held the next one.</summary>
public sealed class WagonEnd : Convoy
{
    public override int Seed => 144;
    public override Palette Palette =>
        base.Palette with
        {
            Glow = new(0.7f, 0.34f, 0.12f),
            Lamp = new(0.7f, 0.34f, 0.12f),
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Frame,
            Coat.Hull,
            (X: 0.2, Y: Floor - 4, Front: 2, Back: -2, Thickness: 5),
            (Wall - 2, Floor - 4, 2, -2, 5, Edge),
            (Wall + 4, Floor + 4, 2, -2, 6, Edge),
            (Wall + 5, Eaves, 2, -2, 6, Edge),
            (Wall - 9, Eaves + 14, 2, -2, 5, Edge),
            (0, Eaves + 19, 2, -2, 4)
        );
        // Doors, slid aside
        ship.Wing(Outline.Board, Coat.Second, (Wall + 11, Floor, 1, -1, 12), (Wall + 11, Eaves, 1, -1, 12));
        // Buffers, hoses and the broken coupling
        ship.Turned(
            Coat.Metal,
            at: (16, Floor - 7, -4),
            sides: 10,
            (Ahead: 4, Radius: 1.6),
            (-3, 1.6),
            (-3.4, 3.4, Coat.Second),
            (-4.4, 3)
        );
        ship.Arm(
            Outline.Slab,
            Coat.Metal,
            up: (0, 1, 0),
            (X: 0, Y: Floor - 7, Z: 4, Width: 6, Height: 3),
            (0, Floor - 7, -8, 4, 2.4, Edge),
            (0, Floor - 9, -13, 2, 1.4)
        );
        ship.Arm(
            Bar,
            Coat.Accent,
            (0, 1, 0),
            (5, Floor - 6, 0, 1, 1),
            (6, Floor - 10, -5, 1, 1),
            (5, Floor - 12, -12, 0.7, 0.7)
        );
        // Lamps beside the floor and under the roof
        foreach (var (x, y) in new[] { (Wall + 1.0, Floor + 2.0), (Wall + 2, Eaves - 2) })
            ship.Turned(Coat.Glow, (x, y, -2.8), 8, (0.6, 1.3), (-0.5, 1));
    }
}
