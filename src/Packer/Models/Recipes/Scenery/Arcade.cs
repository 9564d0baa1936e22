namespace Vimra.Packer;

/// <summary>A workshop of the lower town, with arches on the canal where boats were loaded.</summary>
public sealed class Arcade : Tenement
{
    public override int Seed => 132;

    public override void Build(ShipBuilder ship)
    {
        Course(ship, Coat.Second, 0, 5, 0);
        Course(ship, Coat.Metal, 5, 20, 7);
        foreach (double z in new[] { -20.0, -10, 0, 10 })
            House(ship, Coat.Hull, z, z + 3, 19, 0.5, from: 4);
        Course(ship, Coat.Second, 19, 23, 0);
        House(ship, Coat.Hull, -20, 20, 50, 3, from: 22);
        House(ship, Coat.Accent, -12, 8, 57, 4, from: 50);
        House(ship, Coat.Metal, -20.5, 20.5, 51.5, 2, from: 50);
        // A lamp in the middle arch, and the crane above it
        ship.Arm(Outline.Beam, Coat.Glow, (0, 1, 0), (-6.7, 15, 4.5, 0.3, 1), (-6.7, 15, 8.5, 0.3, 1));
        ship.Arm(Bar, Coat.Accent, (0, 1, 0), (-4, 46, -6, 1.6, 1.6), (-0.2, 48, -6, 1.2, 1.2));
        foreach (double y in new[] { 31.0, 41 })
            Bay(ship, Coat.Second, -17, -8, y, 1.6);
    }
}
