/*
 * Turns its own shell instead of calling Cup, with 8 sides and 7 rings against Cup's usual 14 and
 * 10, and adds the ear and the beating clapper as separate parts.
 */
namespace Vimra.Packer;

/// <summary>Swarm: a small bell with an ear on its crown. Cheap, because forty fly at once.</summary>
public sealed class Chime : Bell
{
    public override int Seed => 71;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        // The order of the rings folds the shell: forward inside from -0.9 to the lip at 0, then
        // back over the outside to -2.5.
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 1.0),
            sides: 8,
            (Ahead: -0.9, Radius: 0.1),
            (-0.8, 0.6, Coat.Second),
            (0, 1.25, Coat.Accent),
            (-0.25, 1.35, Coat.Hull),
            (-1.2, 0.85),
            (-2.2, 0.6, Coat.Metal),
            (-2.5, 0.4)
        );
        using (ship.Separate("ear", paired: false))
            ship.Wing(
                Outline.Beam,
                Coat.Accent,
                (X: 0.5, Y: 0.7, Front: 0.4, Back: -0.3, Thickness: 0.2),
                (0.9, 1.9, 0.3, -0.3, 0.2),
                (0, 2.5, 0.2, -0.3, 0.2)
            );
        using (ship.Beating("clapper", pivot: (0, 0, 0.2), axis: (0, 1, 0), degrees: 50, seconds: 0.5))
            ship.Turned(Coat.Accent, (0, 0, 1.2), 6, (0.35, 0.1), (0, 0.34, Edge), (-0.35, 0.1));
        // The shell ends here: 1.0 - 2.5 = -1.5.
        ship.Point("throttles", 0, 0, -1.5, 0.4);
        // Just ahead of the clapper's tip at 1.2 + 0.35 = 1.55.
        ship.Point("tranBullet", 0, 0, 1.6);
    }
}
