namespace Vimra.Packer;

/// <summary>The end of the boat shed: a pointed arch inside a larger one, and the harbour master's window above.</summary>
public sealed class SolaceGate : Room
{
    public override Palette Palette => Steel with { Glow = new(0.66f, 0.42f, 0.30f) };
    public override int Seed => 42;
    public override PanelStyle Panels =>
        new()
        {
            Length = 0.9f,
            Width = 0.7f,
            Windows = 0.04f,
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Board,
            Coat.Second,
            (X: 14.2, Y: -0.5, Front: 2, Back: 0.6, Thickness: 9),
            (14.6, 6.0, 2, 0.6, 9),
            (12.8, 13.0, 2, 0.6, 9),
            (8.6, 19.6, 2, 0.6, 9),
            (0, 26.4, 2, 0.6, 10)
        );
        // The inner arch, and behind it the larger one
        ship.Wing(
            Outline.Portal,
            Coat.Hull,
            (9.4, -0.5, 1.4, -0.4, 1.5),
            (9.8, 6.0, 1.4, -0.4, 1.5),
            (8.0, 11.6, 1.4, -0.4, 1.5),
            (4.6, 16.4, 1.4, -0.4, 1.5),
            (0, 20.2, 1.4, -0.4, 1.5)
        );
        ship.Wing(
            Outline.Frame,
            Coat.Hull,
            (10.9, -0.5, 0.4, -1.8, 1.5),
            (11.3, 6.0, 0.4, -1.8, 1.5),
            (9.6, 11.6, 0.4, -1.8, 1.5),
            (6.0, 17.2, 0.4, -1.8, 1.5),
            (0, 22.1, 0.4, -1.8, 1.5)
        );
        // The harbour master's window, and its bars
        ship.Turned(
            Coat.Hull,
            at: (0, 25.4, 0),
            sides: 20,
            (Ahead: 0.2, Radius: 2.4),
            (-0.9, 2.4, Edge),
            (-1.3, 1.9, Coat.Glow),
            (-1.1, 1.7)
        );
        foreach (double x in new[] { 0.0, 0.9 })
            ship.Wing(Outline.Board, Coat.Metal, (x, 23.6, -1.1, -1.5, 0.14), (x, 27.2, -1.1, -1.5, 0.14));
    }
}
