/*
 * Builds a heart, separate upright blades that start inside it, and on each side a fixed blade
 * that points forward and carries the shots.
 */
namespace Vimra.Packer;

/// <summary>Interceptor: an upright blade as thin as a line until it turns.</summary>
public sealed class Sliver : Crystal
{
    public override int Seed => 82;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        Heart(ship, z: 0.2, radius: 0.8);
        // At x = 0 the blade has no mirror image, so it must not be paired; the smaller side
        // blades keep the default and come in pairs.
        using (ship.Separate("bladeTop", paired: false))
            Blade(ship, from: (0, 0.2, 0.2), to: (0, 5.4, -0.8), width: 1.3);
        using (ship.Separate("bladeLow", paired: false))
            Blade(ship, (0, -0.2, 0.2), (0, -4.2, -0.6), 1.2);
        using (ship.Separate("blades"))
        {
            Blade(ship, (0.2, 0.4, 0.2), (1.5, 3.0, -0.8), 0.8);
            Blade(ship, (0.2, -0.4, 0.2), (1.4, -2.4, -0.6), 0.7, Coat.Second);
        }
        Blade(ship, (0.55, 0, 0.4), (0.75, 0, 3.8), 0.5);
        ship.Point("tranBullet", 0.75, 0, 3.9);
    }
}
