namespace Vimra.Packer;

/// <summary>The end of the nave: a tall cut in the wall, as if a blade had opened it.</summary>
public sealed class VigilLateGate : Room
{
    public override Palette Palette => VigilLateBay.Dusk;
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
        foreach (double step in new[] { 0.0, 1.0 })
            ship.Wing(
                step == 0 ? Outline.Portal : Outline.Frame,
                Coat.Hull,
                (8.0 + 1.6 * step, -0.5, 1.6 - step, -0.8 - 1.6 * step, 1.6),
                (10.4 + 1.6 * step, 9.2, 1.6 - step, -0.8 - 1.6 * step, 1.6, Edge),
                (0.3 + 1.2 * step, 29.0 + step, 1.6 - step, -0.8 - 1.6 * step, 0.5)
            );
    }
}
