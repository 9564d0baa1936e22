/*
 * Rods, bob and tip hang along y from the pivot at the origin down to -118. They overlap and do
 * not merely touch: the bob spans y -82 to -110, the rods end at -86 and -84, and the tip starts
 * at -109. Whoever moves or shrinks the bob has to move those ends too.
 */
namespace Vimra.Packer;

/// <summary>The pendulum of the great clock. It hangs from its own middle, so that it swings when it is turned.</summary>
public sealed class Pendulum : Clockwork
{
    public override int Seed => 113;

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Beam,
            Coat.Second,
            (X: 0, Y: 2, Front: 0.7, Back: -0.7, Thickness: 1.6),
            (0, -86, 0.7, -0.7, 1.6)
        );
        ship.Wing(Outline.Board, Coat.Metal, (2.6, 0, 0.5, -0.5, 0.8), (2.6, -84, 0.5, -0.5, 0.8));
        ship.Wing(Outline.Board, Coat.Accent, (0, -70, 1, -1, 1.6), (5, -70, 1, -1, 1.6));
        // Rings run from front to back, so the glow is named at radius 3 on the way out and at
        // radius 4 on the way in: the same band on both faces.
        ship.Turned(
            Coat.Accent,
            at: (0, -96, 0),
            sides: 24,
            (Ahead: 4.4, Radius: 0.2),
            (4.2, 3, Coat.Glow),
            (4.3, 4, Coat.Accent),
            (2.6, 12.6, Coat.Hull),
            (0.8, 14),
            (-0.8, 14, Coat.Accent),
            (-2.6, 12.6),
            (-4.3, 4, Coat.Glow),
            (-4.2, 3, Coat.Accent),
            (-4.4, 0.2)
        );
        ship.Wing(Outline.Beam, Coat.Second, (0, -109, 0.8, -0.8, 1.6), (0, -118, 0.1, -0.1, 0.4));
    }
}
