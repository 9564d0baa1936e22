namespace Vimra.Packer;

/// <summary>The harbour's water with berths: a hull that waits, and freight on the quay.</summary>
public sealed class Dock : Basin
{
    public override int Seed => 152;

    public override void Build(ShipBuilder ship)
    {
        Water(ship);
        Mole(ship, NearMole);
        // The quay, in place of the far mole
        Wall(ship, FarMole, wide: 19, pavement: 17);
        // Freight in three rows, never higher than a house
        foreach (
            var (x, z, high, coat) in new[]
            {
                (FarMole + 5, -13.0, 3.0, Coat.Accent),
                (FarMole + 5, -6, 5.4, Coat.Second),
                (FarMole, -13, 5.4, Coat.Second),
                (FarMole - 5, 3, 3, Coat.Accent),
                (FarMole - 5, 10, 3, Coat.Metal),
            }
        )
            ship.Arm(
                Outline.Slab,
                coat,
                up: (0, 1, 0),
                (X: x, Y: Pavement - 0.1 + high / 2, Z: z - 2.8, Width: 3.6, Height: high),
                (x, Pavement - 0.1 + high / 2, z + 2.8, 3.6, high)
            );
        // A lighter in its berth, and its cabin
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
        // A line of light along the edge of the quay
        const double edge = FarMole + 9;
        ship.Arm(
            Outline.Beam,
            Coat.Glow,
            (0, 1, 0),
            (edge, Pavement + 1, -18, 0.4, 0.3),
            (edge, Pavement + 1, 18, 0.4, 0.3)
        );
    }
}
