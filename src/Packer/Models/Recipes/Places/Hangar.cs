namespace Vimra.Packer;

/// <summary>
/// One bay of a hangar, 14 m long. Rows of it make a hall of any depth; its lights are baked into its walls.
/// </summary>
public class Hangar : Room
{
    public override Palette Palette => Steel;
    public override int Seed => 41;
    public override int TextureSize => 2048;
    public override PanelStyle Panels =>
        new()
        {
            Length = 1.3f,
            Width = 0.8f,
            Windows = 0.03f,
            Vents = 0.1f,
        };

    public override void Build(ShipBuilder ship)
    {
        // The walls lean in and meet above; the first wall panel stands back to make room for machines.
        var wall = ship.Wing(
            Outline.Board,
            Coat.Second,
            (17.0, -0.5, 14, 0, 0.6),
            (18.4, 8.5, 14, 0, 0.6, Edge),
            (16.6, 9.0, 14, 0, 0.6, Coat.Hull),
            (16.8, 20.0, 14, 0, 0.6, Coat.Second),
            (9.5, 29.0, 14, 0, 0.6, Edge),
            (0, 31.0, 14, 0, 0.6)
        );
        var rib = ship.Wing(
            Outline.Board,
            Coat.Hull,
            (15.4, -0.5, 2.6, 0.2, 2.0),
            (16.4, 8.6, 2.6, 0.2, 1.8, Edge),
            (14.8, 20.0, 2.6, 0.2, 1.8, Edge),
            (8.4, 27.4, 2.6, 0.2, 1.8, Edge),
            (0, 29.2, 2.6, 0.2, 1.8)
        );
        ship.Strip(rib, along: (1.2, 8.0), around: (0.17, 0.21));
        ship.Strip(rib, along: (9.2, 19.4), around: (0.17, 0.21));
        ship.Armour(rib, along: (20.4, 27.0), around: (0.12, 0.26), lift: 0.3, coat: Coat.Accent);

        // A gallery with a lit edge, and pipes below it.
        ship.Wing(Outline.Board, Coat.Hull, (13.2, 9.0, 14, 0, 0.5), (17.4, 9.0, 14, 0, 0.5));
        Beam(ship, Coat.Glow, 13.1, 9.0, 0.10, 0.16);
        Beam(ship, Coat.Metal, 13.3, 10.2, 0.08, 0.08);
        Beam(ship, Coat.Metal, 16.6, 6.8, 0.45, 0.45);
        Beam(ship, Coat.Accent, 16.4, 5.6, 0.25, 0.25);
        Beam(ship, Coat.Metal, 16.2, 1.0, 0.5, 0.8);
        Beam(ship, Coat.Glow, 15.4, 0.16, 0.14, 0.10);
        for (int i = 0; i < 5; i++)
            ship.Turned(Coat.Metal, (13.3, 9.6, 0.8 + 2.8 * i), 6, (0.06, 0.06), (-0.06, 0.06));

        // Lamps across the roof.
        foreach (double z in new[] { 5.5, 10.5 })
        {
            ship.Wing(Outline.Board, Coat.Metal, (0, 27.6, z + 0.9, z - 0.9, 0.7), (7.4, 26.4, z + 0.9, z - 0.9, 0.7));
            ship.Wing(Outline.Board, Coat.Glow, (0.6, 27.1, z + 0.5, z - 0.5, 0.2), (6.6, 26.1, z + 0.5, z - 0.5, 0.2));
        }
        ship.Armour(wall, along: (10.0, 19.0), around: (0.2, 0.34), lift: 0.5);
        ship.Machinery(wall, along: (1.4, 7.6), around: (0.12, 0.42), rows: 4, height: 1.1);
    }

    static void Beam(ShipBuilder ship, Coat coat, double x, double y, double halfWidth, double halfHeight) =>
        ship.Hull(
            Outline.Slot,
            coat,
            x,
            y,
            (14, halfWidth, halfHeight, -halfHeight),
            (0, halfWidth, halfHeight, -halfHeight)
        );
}
