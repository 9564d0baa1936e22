/*
 * Builds a stalk, then a front and a back branch in each of the thistle directions, and last the
 * places for the burrs, a crown of thorns and the engine. Branch draws one arm and its cup from a
 * z and a reach, so both rows share one shape.
 */
namespace Vimra.Packer;

/// <summary>Carrier: a stalk with three crooked branches, on which burrs ride until they are let go.</summary>
public sealed class Burdock : Thistle
{
    public override int Seed => 45;
    public override int TextureSize => 1024;

    public override PanelStyle Panels => new() { Hatches = 0.1f, Windows = 0.08f };

    public override void Build(ShipBuilder ship)
    {
        // The head opens where the stalk ends.
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 6.2, Radius: 0.3),
            (5.4, 1.5, Coat.Second),
            (4.2, 2.3, Coat.Hull),
            (2.2, 2.0, Coat.Glow),
            (1.9, 2.0, Coat.Metal),
            (0.2, 1.3, Coat.Hull),
            (-5.4, 1.1, Coat.Metal),
            (-6.0, 1.7, Coat.Hull),
            (-8.2, 1.4, Coat.Metal),
            (-9.0, 0.7)
        );
        foreach (var direction in Directions)
            using (Grasping(ship, "branch", radius: 0.9, direction))
            {
                // Both branches of a direction are built in one open part, so they open and close
                // as one.
                Branch(ship, direction, z: 0.4, reach: 7.6);
                Branch(ship, direction, -5.2, 6.0);
            }
        // Burrs ride a little outside the cups.
        foreach (var direction in Directions)
        {
            // The distances 8.0 and 6.4 are the reaches 7.6 and 6.0 plus 0.4, and must follow
            // them. The branch's part has closed by now, so the points don't move with it.
            var (frontX, frontY) = direction.At(8.0);
            ship.Point("tranWeapon", frontX, frontY, 3.2);
            var (backX, backY) = direction.At(6.4);
            ship.Point("tranWeapon", backX, backY, -3.4);
        }
        Thorns(
            ship,
            Thorn,
            Coat.Accent,
            (Radius: 1.2, Front: 5.2, Back: 3.4, Thickness: 0.5),
            (3.2, 6.4, 5.4, 0.3),
            (4.4, 8.6, 8.2, 0.05)
        );
        ship.Engine(0, 0, -9.8, radius: 0.9, length: 2.0, Coat.Second, sides: 6);
    }

    // A crooked arm with a cup at its end.
    static void Branch(ShipBuilder ship, Direction direction, double z, double reach)
    {
        // Front and back count from the branch's z. The root stays at 0.9 while the other ribs
        // scale, so reach must be above 2 to keep the second rib outside the first; 7.6 gives 0.9,
        // 3.42, 6.08 and 7.6.
        Rib At(double radius, double front, double back, double thickness) =>
            direction.Rib(radius, z + front, z + back, thickness);
        ship.Wing(
            Thorn,
            Coat.Hull,
            At(radius: 0.9, front: 0.8, back: -1.6, thickness: 0.8),
            At(0.45 * reach, 0.3, -1.3, 0.6),
            At(0.8 * reach, 1.0, -0.2, 0.5),
            At(reach, 2.6, 1.4, 0.3)
        );
        var (x, y) = direction.At(reach);
        // z + 1.4 is the back edge of the last rib, so the cup sits around the tip: for z 0.4 it
        // runs from 2.5 back to 0.6.
        ship.Turned(
            Coat.Glow,
            (x, y, z + 1.4),
            6,
            (0.7, 0.5),
            (0.3, 1.0, Coat.Accent),
            (-0.6, 0.7, Coat.Second),
            (-1.2, 0.2)
        );
    }
}
