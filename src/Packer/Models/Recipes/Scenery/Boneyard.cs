namespace Vimra.Packer;

/// <summary>
/// The ground of <see cref="Scoria"/> where ships came down and stayed: keels and ribs in the ash, on which the iron still glows.
/// </summary>
public sealed class Boneyard : Scoria
{
    public override int Seed => 123;

    public override Palette Palette =>
        base.Palette with
        {
            Second = Finish.Of(0x4a4d52, roughness: 0.7f, metal: 0.4f),
            Metal = Finish.Of(0x33363b, 0.6f, 0.5f),
            Worn = Finish.Of(0x5f5a55, 0.6f, 0.5f),
            Lamp = new(0.5f, 0.13f, 0.02f),
        };

    public override void Build(ShipBuilder ship)
    {
        base.Build(ship);
        Keel(ship, x: -13, stern: -15, bow: 15, size: 1);
        Keel(ship, -38, 16, -12, 0.8);
        // A plate that stands in the ash
        ship.Arm(
            Outline.Slab,
            Coat.Second,
            up: (0, 0, 1),
            (X: -26, Y: 0, Z: 10, Width: 9, Height: 1),
            (-28, 4.6, 11, 6, 0.8, Edge),
            (-29, 6, 11, 3, 0.6)
        );
    }

    /// <summary>The remains of a ship, from its stern to its bow.</summary>
    static void Keel(ShipBuilder ship, double x, double stern, double bow, double size)
    {
        ship.Arm(
            Outline.Beam,
            Coat.Metal,
            (0, 1, 0),
            (x, 2.4, stern, 2.4 * size, 2),
            (x - 1, 2.8, (stern + bow) / 2, 2.2 * size, 2),
            (x + 1, 3.4, bow, 1 * size, 1)
        );
        // The ribs become smaller towards the bow.
        const int ribs = 5;
        for (int i = 0; i < ribs; i++)
        {
            double z = double.Lerp(stern, bow, (i + 0.5) / ribs),
                wide = size * (7 - 0.9 * i),
                high = size * (4.6 - 0.4 * i);
            foreach (int side in new[] { -1, 1 })
                // Every third rib has broken off.
                if ((i + side) % 3 != 0)
                    ship.Arm(
                        Bar,
                        Coat.Second,
                        (0, 0, 1),
                        (x, 2.2, z, 1.2, 1.3),
                        (x + 0.8 * side * wide, 3, z, 1.1, 1.3),
                        (x + side * wide, 3 + 0.6 * high, z + 0.4, 0.9, 1.2),
                        (x + 0.6 * side * wide, 3 + 1.2 * high, z + 0.8, 0.5, 0.8)
                    );
        }
        // The iron glows along the backbone.
        ship.Arm(
            Outline.Beam,
            Coat.Glow,
            (0, 1, 0),
            (x, 3.5, stern, 0.6 * size, 0.4),
            (x - 1, 3.9, (stern + bow) / 2, 0.6 * size, 0.4)
        );
    }
}
