/*
 * Builds half of a gate wall, which the builder mirrors at X 0. Thick boards fill the wall around
 * the opening, a portal lines its edge, and teeth and a barred slit of light are set on top. The
 * portal's Front of 1.6 lies between the boards' 0.6 and 2, so it is sunk into them and leaves no
 * gap.
 */
namespace Vimra.Packer;

/// <summary>The mouth of the forge: wide and low, with iron teeth above and below it.</summary>
public sealed class VigilGate : Room
{
    public override Palette Palette => Bronze;
    public override int Seed => 46;
    public override PanelStyle Panels =>
        new()
        {
            Length = 1.2f,
            Width = 0.9f,
            Windows = 0.05f,
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Board,
            Coat.Second,
            (X: 16.6, Y: -0.5, Front: 2, Back: 0.6, Thickness: 8),
            (17.6, 18.0, 2, 0.6, 8)
        );
        ship.Wing(Outline.Board, Coat.Second, (0, 19.6, 2, 0.6, 9), (18, 19.6, 2, 0.6, 9));
        // Fills the slanted corner, 0.1 further back than the boards it overlaps, so that their
        // faces don't share a plane.
        ship.Wing(Outline.Board, Coat.Second, (15.2, 7.0, 1.9, 0.5, 6), (9.6, 16.4, 1.9, 0.5, 6));
        ship.Wing(
            Outline.Portal,
            Coat.Hull,
            (10.4, -0.5, 1.6, -2.2, 2.4),
            (13.2, 6.4, 1.6, -2.2, 2.4, Edge),
            (9.4, 13.4, 1.6, -2.2, 2.4, Edge),
            (0, 14.2, 1.6, -2.2, 2.4)
        );
        // Teeth stand at X 1.2, 3.5, 5.8 and 8.1; their tips rise from 10.4 to 11.9 away from the
        // middle. Starting at 1.2 keeps the first 2.4 from its mirror image, close to the step of
        // 2.3.
        for (int i = 0; i < 4; i++)
            ship.Wing(
                Outline.Frame,
                Coat.Metal,
                (1.2 + 2.3 * i, 13.6, 0.9, -0.7, 1.5),
                (1.2 + 2.3 * i, 10.4 + 0.5 * i, 0.4, -0.2, 0.3)
            );

        // A slit for the watch, under an iron brow.
        ship.Wing(Outline.Board, Coat.Glow, (0, 17.8, 0.8, -0.6, 0.9), (8.2, 17.4, 0.8, -0.2, 0.7));
        ship.Wing(Outline.Board, Coat.Hull, (0, 19.2, 0.8, -2.8, 1.2), (9.6, 18.4, 0.8, -1.8, 1.2));
        for (int i = 0; i < 4; i++)
            ship.Wing(Outline.Board, Coat.Metal, (1.2 + 2 * i, 17.0, 0, -1.1, 0.2), (1.2 + 2 * i, 18.4, 0, -1.1, 0.2));
    }
}
