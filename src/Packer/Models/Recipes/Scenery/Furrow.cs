namespace Vimra.Packer;

/// <summary>The ground of <see cref="Scoria"/>, dug over: bed beside bed, with stakes for the plants to come.</summary>
public sealed class Furrow : Scoria
{
    public override int Seed => 122;

    public override void Build(ShipBuilder ship)
    {
        Embers(ship);
        const int beds = 5;
        const double deep = Long / beds;
        for (int i = 0; i < beds; i++)
        {
            double z = deep * (i + 0.5) - Long / 2;
            ship.Arm(
                Bar,
                i % 2 == 0 ? Coat.Accent : Coat.Hull,
                up: (0, 1, 0),
                (X: 0, Y: 0.2, Z: z, Width: 0.93 * deep, Height: 2.2),
                (-24, 0.4, z + 0.3, 0.92 * deep, 2.6, Edge),
                (-Wide, 0.2, z, 0.93 * deep, 2.2)
            );
            // Stakes along the bed, all at one height
            for (int k = 0; k < 4; k++)
                ship.Arm(
                    Outline.Beam,
                    Coat.Metal,
                    (0, 0, 1),
                    (-6.5 - 12 * k, 1, z, 0.5, 0.5),
                    (-6.5 - 12 * k, 4.2, z, 0.4, 0.4)
                );
        }
    }
}
