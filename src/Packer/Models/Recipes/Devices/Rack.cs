/*
 * Stacks five dished plates along the flight axis and holds them with rails and two hoops, with a
 * light above and below at the back.
 */
namespace Vimra.Packer;

/// <summary>Plates for the domes of a town, one behind the other between four rails.</summary>
public sealed class Rack : Device
{
    public override int Seed => 56;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        // Steps of 2.5 are exact in a double, so z reaches 5 and the last plate is not lost to
        // rounding.
        for (double z = -5; z <= 5; z += 2.5)
            ship.Turned(
                Coat.Hull,
                at: (0, 0, z),
                sides: 16,
                (Ahead: 0.5, Radius: 0.4, Edge: Coat.Accent),
                (0.4, 2.2, Coat.Hull),
                (0.1, 4.2, Coat.Second),
                (-0.2, 4.2, Coat.Hull),
                (-0.1, 0.4)
            );
        // Here the sides are up and down; left and right come from mirroring, which makes four
        // rails of two. They run 4.5 from the axis, just outside the plates' 4.2.
        foreach (int side in new[] { 1, -1 })
        {
            ship.Arm(
                Outline.Slab,
                Coat.Metal,
                up: (0, 1, 0),
                (X: 3.2, Y: 3.2 * side, Z: 6.4, Width: 0.6, Height: 0.6),
                (3.2, 3.2 * side, -6.4, 0.6, 0.6)
            );
            ship.Turned(Coat.Glow, (0, 4.6 * side, -6), 8, (0.5, 0.1), (0.2, 0.5), (-0.2, 0.5), (-0.5, 0.1));
        }
        ship.Hoop(Outline.Board, Coat.Second, middle: (0, 0, 6.4), radius: 4.6, length: 0.6, thickness: 0.4);
        ship.Hoop(Outline.Board, Coat.Second, (0, 0, -5.8), radius: 4.6, length: 0.6, thickness: 0.4);
    }
}
