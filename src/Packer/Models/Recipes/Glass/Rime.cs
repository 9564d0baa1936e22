/*
 * Builds a heart that stays still and, in a turning scope, six petals of one long blade and two
 * short ones each.
 */
namespace Vimra.Packer;

/// <summary>Support: a flower of frost that turns, and slows what comes near.</summary>
public sealed class Rime : Crystal
{
    public override int Seed => 83;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        Heart(ship, z: 0.4, radius: 1.1, sides: 12);
        // Three petals and their mirror images repeat every 60 degrees, hence 6 alike; another
        // number of petals needs another value.
        using (ship.Turning("flower", pivot: (0, 0, 0), axis: (0, 0, 1), alike: 6, seconds: 2.4))
            foreach (double degrees in new[] { 30.0, 90, 150 })
            {
                // The function below turns a petal's own directions into x and y: at 90 degrees,
                // 3.6 outwards and 1.3 aside give (3.6, -1.3).
                var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
                (double, double, double) At(double outwards, double aside, double z) =>
                    (outwards * sin + aside * cos, outwards * cos - aside * sin, z);
                Blade(ship, from: At(outwards: 0.9, aside: 0, z: 0), to: At(4.8, 0, 0.2), width: 0.8);
                Blade(ship, At(2.3, 0, 0), At(3.6, 1.3, 0.2), 0.5, outline: Splinter);
                Blade(ship, At(2.3, 0, 0), At(3.6, -1.3, 0.2), 0.5, outline: Splinter);
            }
        ship.Point("tranBullet", 0, 0, 1.7);
    }
}
