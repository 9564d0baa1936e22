/*
 * Builds one turned body and three fixed thorns, with no moving parts. The body's last rows run
 * forward again, from -1.3 to -1.0, and so fold into a hollow, glowing tail.
 */
namespace Vimra.Packer;

/// <summary>Swarm fighter: a seed that grasps ahead with three thorns. Cheap, because forty fly at once.</summary>
public sealed class Mite : Thistle
{
    public override int Seed => 31;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Hull,
            at: (0, 0, 0),
            sides: 6,
            (Ahead: 1.9, Radius: 0.05),
            (1.5, 0.34, Coat.Glow),
            (1.3, 0.44, Coat.Hull),
            (0.4, 0.86, Edge),
            (-1.1, 0.62, Coat.Metal),
            (-1.3, 0.50, Coat.Metal),
            (-1.2, 0.38, Coat.Glow),
            (-1.0, 0.02)
        );
        Thorns(
            ship,
            Thorn,
            Coat.Accent,
            (Radius: 0.5, Front: 0.7, Back: -1.1, Thickness: 0.42),
            (1.5, 0.7, -0.6, 0.34),
            (2.2, 1.7, 0.7, 0.24),
            (2.1, 3.6, 3.2, 0.04)
        );
        // On the rim of the hollow tail: z -1.3 and 0.5 repeat that row's place and radius.
        ship.Point("throttles", 0, 0, -1.3, 0.5);
        ship.Point("tranBullet", 0, 0, 2);
    }
}
