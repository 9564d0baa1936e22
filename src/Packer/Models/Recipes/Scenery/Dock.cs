namespace Vimra.Packer;

/// <summary>The harbour's water with berths: a hull that waits, and freight on the quay.</summary>
public sealed class Dock : Basin
{
    public override int Seed => 152;

    public override void Build(ShipBuilder ship)
    {
        Water(ship);
        Mole(ship, x: -1.5, wide: 7);
        Slab(ship, Coat.Second, x: -33, wide: 19, high: 1);
        Slab(ship, Coat.Hull, -33, 17, 1.7);
        // Freight, never higher than a house
        foreach (
            var (x, z, high, coat) in new[]
            {
                (-28.0, -13.0, 3.0, Coat.Accent),
                (-28, -6, 5.4, Coat.Second),
                (-33, -13, 5.4, Coat.Second),
                (-38, 3, 3, Coat.Accent),
                (-38, 10, 3, Coat.Metal),
            }
        )
            ship.Arm(
                Outline.Slab,
                coat,
                up: (0, 1, 0),
                (X: x, Y: 1.6 + high / 2, Z: z - 2.8, Width: 3.6, Height: high),
                (x, 1.6 + high / 2, z + 2.8, 3.6, high)
            );
        // A lighter in its berth
        ship.Arm(
            Outline.Slab,
            Coat.Metal,
            (0, 1, 0),
            (-14, 0, -12, 4, 2),
            (-14, 0.4, -6, 8, 3.4, Edge),
            (-14, 0.4, 8, 8, 3.4, Edge),
            (-14, 0.8, 15, 2, 2)
        );
        ship.Arm(Outline.Slab, Coat.Accent, (0, 1, 0), (-14, 3, -8, 5, 3), (-14, 3, -3, 5, 3));
        ship.Arm(Outline.Beam, Coat.Glow, (0, 1, 0), (-24, 2.7, -18, 0.4, 0.3), (-24, 2.7, 18, 0.4, 0.3));
    }
}
