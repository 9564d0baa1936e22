/*
 * Builds a broken ship as a closed hull in front and bare framework behind. The hull sections run
 * from z 34 back to 3, and four ribs and two beams carry the shape on from there to z -30. Two
 * named points at the end give a place for the whole model.
 */
namespace Vimra.Packer;

/// <summary>Half a freighter. Its ribs stand open where it broke. Some fly through battles, and can be hit.</summary>
public sealed class Wreck : Scenery
{
    public override int Seed => 95;
    public override PanelStyle Panels =>
        new()
        {
            SecondPaint = 0.16f,
            Hatches = 0.14f,
            Vents = 0.1f,
        };

    /// <summary>
    /// The bend of the ribs comes only from the factors of i: between root and tip the first sweeps
    /// back by 1 (z -2.7 to -3.7), the last by 4 (-20.7 to -24.7).
    /// </summary>
    public override void Build(ShipBuilder ship)
    {
        ship.Hull(
            Outline.Half(new(0, 1), new(0.7f, 1), new(1, 0.7f), new(1, 0.3f), new(0.7f, 0), new(0, 0)),
            (Z: 34, HalfWidth: 3, Top: 3, Belly: -2),
            (28, 7, 7, -5, Edge),
            (4, 10, 9, -9, Coat.Metal),
            (3, 8, 7, -7)
        );
        ship.Hull(Outline.Cut, Coat.Accent, x: 0, y: 9, (24, 3, 4, 0), (14, 4, 6, 0, Edge), (8, 3, 4, 0));
        // Ribs, the further the more bent
        for (int i = 0; i < 4; i++)
            ship.Arm(
                Bar,
                Coat.Second,
                up: (0, 0, 1),
                (X: 0.2, Y: 9 - i, Z: -2.7 - 6 * i, Width: 1.2, Height: 1.4),
                (9 + i, 7, -2.7 - 6.4 * i, 1.2, 1.4),
                (10 + 1.6 * i, -4 + 2 * i, -3.7 - 7 * i, 1, 1.4)
            );
        // Begins at z 4, one unit inside the hull, which ends at 3, so that no gap opens where it
        // comes out.
        ship.Arm(Outline.Beam, Coat.Metal, (0, 1, 0), (0, -8, 4, 3, 2), (0, -9, -16, 2.4, 1.6), (0, -6, -30, 1, 1));
        ship.Arm(
            Outline.Beam,
            Coat.Metal,
            (0, 1, 0),
            (7, 8, 4, 1.4, 1.4),
            (9, 10, -12, 1.2, 1.2),
            (14, 14, -24, 0.6, 0.6)
        );
        ship.Point("tranColSphere", 0, 1, 2, 16);
        ship.Point("tranTopViewColSphere", 0, 1, 2, 20);
    }
}
