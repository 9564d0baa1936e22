namespace Vimra.Packer;

/// <summary>The end of the nave: a tall cut in the wall, as if a blade had opened it.</summary>
public sealed class VigilLateGate : Room
{
    public override Palette Palette => Dusk;
    public override int Seed => 48;
    public override PanelStyle Panels =>
        new()
        {
            Length = 1.8f,
            Width = 0.9f,
            Windows = 0.04f,
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Board,
            Coat.Second,
            (X: 14.2, Y: -0.5, Front: 2, Back: 0.6, Thickness: 11),
            (16.2, 9.6, 2, 0.6, 11, Edge),
            (6.6, 32.0, 2, 0.6, 11)
        );
        ship.Wing(Outline.Board, Coat.Second, (0, 35.6, 2, 0.6, 12), (7, 35.6, 2, 0.6, 12));
        // The edges of the cut, and a frame around them
        ship.Wing(
            Outline.Portal,
            Coat.Hull,
            (8.0, -0.5, 1.6, -0.8, 1.6),
            (10.4, 9.2, 1.6, -0.8, 1.6, Edge),
            (0.3, 29.0, 1.6, -0.8, 0.5)
        );
        ship.Wing(
            Outline.Frame,
            Coat.Hull,
            (9.6, -0.5, 0.6, -2.4, 1.6),
            (12.0, 9.2, 0.6, -2.4, 1.6, Edge),
            (1.5, 30.0, 0.6, -2.4, 0.5)
        );
    }
}
