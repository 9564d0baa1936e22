/*
 * Builds a small five-sided core and a turning set of splinters round it.
 */
namespace Vimra.Packer;

/// <summary>Swarm: five splinters that hold together. Cheap, because forty fly at once.</summary>
public sealed class Spall : Crystal
{
    public override int Seed => 81;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 0),
            sides: 5,
            (Ahead: 1.0, Radius: 0.05),
            (0.2, 0.55, Coat.Second),
            (-0.8, 0.1)
        );
        // Stays open until the method ends, so the points are in it too, but on the axis they keep
        // their place. The blades differ in length, so the set looks the same only after a full
        // turn, hence 1.
        using var _ = ship.Turning("shards", pivot: (0, 0, 0), axis: (0, 0, 1), alike: 1, seconds: 3);
        // Stands in the middle and counts once; the next two are mirrored, which makes five.
        Blade(ship, from: (0, 0.1, 0), to: (0, 2.7, 0.5), width: 0.8, outline: Splinter);
        Blade(ship, (0.1, 0, 0), (2.4, 0.6, 0.3), 0.7, outline: Splinter);
        Blade(ship, (0.1, -0.1, 0), (1.3, -2.1, 0.4), 0.75, outline: Splinter);
        ship.Point("throttles", 0, 0, -0.8, 0.3);
        ship.Point("tranBullet", 0, 0, 1.1);
    }
}
