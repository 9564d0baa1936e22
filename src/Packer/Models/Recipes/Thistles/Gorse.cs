/*
 * Builds a seed-shaped body and, in each of the thistle directions, a grasping branch that carries
 * two pods. Pod draws a pod and marks its tip; as it is called while the branch is open, pods and
 * marks move along with the branch. The places for riders are set later, outside that part, and
 * stay still.
 */
namespace Vimra.Packer;

/// <summary>Bomber: pods ripen on its three branches until they burst.</summary>
public sealed class Gorse : Thistle
{
    public override int Seed => 36;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Second,
            at: (0, 0, 0),
            sides: 6,
            (Ahead: 2.6, Radius: 0.2),
            (1.9, 0.8, Coat.Hull),
            (0.2, 1.3, Edge),
            (-2.2, 1.0, Coat.Metal),
            (-2.8, 0.7)
        );
        foreach (var direction in Directions)
            using (Grasping(ship, "branch", radius: 0.9, direction))
            {
                // The root rib lies on the hinge: its radius of 0.9 is the one given to Grasping,
                // and its middle, between 0.4 and -1.4, is the hinge's z of -0.5.
                ship.Wing(
                    Thorn,
                    Coat.Hull,
                    direction.Rib(radius: 0.9, front: 0.4, back: -1.4, thickness: 0.5),
                    direction.Rib(2.6, 0.5, -0.9, 0.4),
                    direction.Rib(4.4, 1.4, 0.2, 0.3),
                    direction.Rib(5.2, 3.4, 2.8, 0.05)
                );
                Pod(ship, at: direction.At(2.4), z: 0.4, size: 0.9);
                // The pods just clear each other: the inner one ends at 2.4 + 0.9 = 3.3, where the
                // outer one begins, 4.0 - 0.7.
                Pod(ship, direction.At(4.0), 1.0, 0.7);
            }
        // Other enemies ride on its branches until it falls.
        foreach (var direction in Directions)
        {
            var (x, y) = direction.At(4.8);
            ship.Point("tranWeapon", x, y, 3.4);
        }
        ship.Engine(0, 0, -3.2, radius: 0.6, length: 1.2, Coat.Second, sides: 6);
    }

    static void Pod(ShipBuilder ship, (double X, double Y) at, double z, double size)
    {
        ship.Turned(
            Coat.Glow,
            (at.X, at.Y, z),
            6,
            (1.3 * size, 0.1 * size),
            (0.9 * size, 0.6 * size, Coat.Accent),
            (0, size, Coat.Hull),
            (-1.2 * size, 0.3 * size)
        );
        // The first row's height, so the point stays on the tip at any size: 0.4 + 1.3 * 0.9 =
        // 1.57 for the inner pod.
        ship.Point("tranMissile", at.X, at.Y, z + 1.3 * size);
    }
}
