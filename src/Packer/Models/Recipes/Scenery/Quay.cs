namespace Vimra.Packer;

/// <summary>The floor: two quays and the water between them.</summary>
public sealed class Quay : Sluice
{
    public override int Seed => 111;
    public override PanelStyle Panels => base.Panels with { Windows = 0 };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(Outline.Beam, Coat.Glass, (X: 0, Y: -4, Front: Long, Back: 0, Thickness: 1), (11, -4, Long, 0, 1));
        ship.Wing(Outline.Beam, Coat.Second, (11, -1.5, Long, 0, 5), (13, -1.5, Long, 0, 5));
        ship.Wing(Outline.Beam, Coat.Hull, (13, -1, Long, 0, 2), (20, -1, Long, 0, 2));
        // A beam under water, and steps down to it
        ship.Wing(Outline.Board, Coat.Metal, (0, -3.1, 2, -2, 1.2), (11, -3.1, 2, -2, 1.2));
        ship.Arm(
            Bar,
            Coat.Accent,
            up: (0, 1, 0),
            (X: 10.4, Y: -2.6, Z: 9, Width: 2, Height: 1.6),
            (10.4, -2.6, 15, 2, 1.6)
        );
        // A rail for cranes, a little shorter than the piece
        ship.Arm(Bar, Coat.Metal, (0, 1, 0), (16.5, 0.2, -19.9, 0.7, 0.5), (16.5, 0.2, 19.9, 0.7, 0.5));
    }
}
