namespace Vimra.Packer;

/// <summary>The wall between its piers, with a gallery on which people once stood to see the tide come in.</summary>
public sealed class Rampart : Sluice
{
    public override int Seed => 112;

    public override void Build(ShipBuilder ship)
    {
        Back(ship);
        Course(ship, Coat.Second, from: 0, to: 9, behind: 0);
        Course(ship, Coat.Hull, 9, 44, 4);
        Course(ship, Coat.Second, 44, 47, 0.5);
        Course(ship, Coat.Hull, 47, 66, 5, leans: 3);
        Course(ship, Coat.Accent, 66, 68.5, 6);
        Pier(ship, Coat.Second, z: -11, wide: 6, high: 62, reach: 2);
        Pier(ship, Coat.Second, 9, 6, 62, 2);
        // Drains, dark and deep
        foreach (double z in new[] { -4.0, 2 })
            ship.Arm(
                Outline.Beam,
                Coat.Metal,
                up: (0, 1, 0),
                (X: -3.8, Y: 14, Z: z - 1.6, Width: 1, Height: 5),
                (-3.8, 14, z + 1.6, 1, 5)
            );
        // The light of the gallery
        ship.Arm(Outline.Beam, Coat.Glow, (0, 1, 0), (-3.7, 40, -5, 0.3, 0.35), (-3.7, 40, 3, 0.3, 0.35));
    }
}
