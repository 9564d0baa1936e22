/*
 * Builds a fixed body with three fins and, as a part of its own, a head with the guns.
 */
namespace Vimra.Packer;

/// <summary>A gun that is left behind: three fins, and a head with two barrels.</summary>
public sealed class Sentry : Device
{
    public override int Seed => 54;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Second,
            at: (0, 0, -0.9),
            sides: 8,
            (Ahead: 0.5, Radius: 0.5, Edge: Coat.Metal),
            (0.3, 0.9, Coat.Hull),
            (-0.5, 0.8, Coat.Metal),
            (-0.8, 0.4)
        );
        ship.Wing(
            Outline.Blade,
            Coat.Hull,
            (X: 0, Y: 0.7, Front: -0.6, Back: -1.6, Thickness: 0.24),
            (0, 2.2, -1.2, -2.2, 0.1)
        );
        // The root is 0.69 from the axis and 30 degrees below level, so this fin, its mirror image
        // and the upright one stand 120 degrees apart.
        ship.Wing(Outline.Blade, Coat.Hull, (0.6, -0.35, -0.6, -1.6, 0.24), (1.9, -1.1, -1.2, -2.2, 0.1));
        // The head lies on the middle line and is not paired; the gun in it is mirrored to x =
        // -0.62, which gives the second barrel.
        using (ship.Separate("head", paired: false))
        {
            ship.Turned(
                Coat.Hull,
                (0, 0, 0.3),
                8,
                (1.2, 0.2, Coat.Glow),
                (1.1, 0.36, Coat.Accent),
                (0.7, 0.6, Coat.Hull),
                (-0.3, 0.74, Coat.Metal),
                (-0.6, 0.5)
            );
            ship.Gun(0.62, 0, 2.6, length: 2.2, calibre: 0.09);
        }
        ship.Point("tranHead", 0, 0, 0.3);
    }
}
