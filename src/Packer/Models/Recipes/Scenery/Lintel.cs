namespace Vimra.Packer;

/// <summary>A bridge high over the sluice, with the hoist that once pulled its gate up.</summary>
public sealed class Lintel : Sluice
{
    public override int Seed => 114;

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Board,
            Coat.Second,
            (X: 0, Y: 3, Front: 5, Back: -5, Thickness: 5),
            (26, 3, 5, -5, 5, Edge),
            (44, -4, 6, -6, 8)
        );
        ship.Wing(Outline.Board, Coat.Hull, (0, 7, 4, -4, 2), (44, 7, 4, -4, 2));
        ship.Arm(
            Bar,
            Coat.Accent,
            up: (0, 1, 0),
            (X: 0, Y: 9.4, Z: 3.4, Width: 0.5, Height: 0.5),
            (44, 9.4, 3.4, 0.5, 0.5)
        );
        // Posts of the railing
        for (int i = 0; i < 4; i++)
            ship.Arm(Bar, Coat.Metal, (0, 0, 1), (4 + 11 * i, 7.5, 3.4, 0.5, 0.5), (4 + 11 * i, 9.4, 3.4, 0.5, 0.5));
        // The hoist stands on one side, and holds what is left of a gate.
        ship.Wing(Outline.Board, Coat.Accent, (-12, 16, 3, -3, 9), (-12, 8, 4, -4, 12));
        ship.Arm(Outline.Beam, Coat.Glow, (0, 1, 0), (-9, 12, -3.9, 0.4, 0.5), (-15, 12, -3.9, 0.4, 0.5));
    }
}
