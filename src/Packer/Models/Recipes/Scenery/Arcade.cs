namespace Vimra.Packer;

/// <summary>A workshop of the lower town, with arches on the canal where boats were loaded.</summary>
public sealed class Arcade : Tenement
{
    public override int Seed => 132;

    public override void Build(ShipBuilder ship)
    {
        Course(ship, Coat.Second, from: 0, to: 5, behind: 0);
        Course(ship, Coat.Metal, 5, 20, 7);
        foreach (double z in new[] { -20.0, -10, 0, 10 })
            House(ship, Coat.Hull, back: z, front: z + 3, high: 19, behind: 0.5, from: 4);
        Course(ship, Coat.Second, 19, 23, 0);
        House(ship, Coat.Hull, -20, 20, 50, 3, from: 22);
        House(ship, Coat.Accent, -12, 8, 57, 4, from: 50);
        House(ship, Coat.Metal, -20.5, 20.5, 51.5, 2, from: 50);
        // A lamp in the middle arch, and the crane above it
        ship.Arm(
            Outline.Beam,
            Coat.Glow,
            up: (0, 1, 0),
            (X: -6.7, Y: 15, Z: 4.5, Width: 0.3, Height: 1),
            (-6.7, 15, 8.5, 0.3, 1)
        );
        ship.Arm(Bar, Coat.Accent, (0, 1, 0), (-4, 46, -6, 1.6, 1.6), (-0.2, 48, -6, 1.2, 1.2));
        foreach (double y in new[] { 31.0, 41 })
            Bay(ship, Coat.Second, back: -17, front: -8, y, behind: 1.6);
    }
}
