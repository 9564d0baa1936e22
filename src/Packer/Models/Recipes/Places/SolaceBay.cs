namespace Vimra.Packer;

/// <summary>
/// Solace, First Light: a boat shed. Slender ribs rise like those of an upturned hull, planked with long strakes, to
/// windows along the ridge.
/// </summary>
public sealed class SolaceBay : Room
{
    public override Palette Palette => Steel;
    public override int Seed => 41;
    public override int TextureSize => 2048;
    public override PanelStyle Panels =>
        new()
        {
            Length = 0.5f,
            Width = 2.4f,
            Vents = 0.03f,
            SecondPaint = 0.02f,
        };

    public override void Build(ShipBuilder ship)
    {
        var planks = ship.Wing(
            Outline.Sheet,
            Coat.Hull,
            (X: 16.6, Y: -0.5, Front: Length, Back: 0, Thickness: 0),
            (17.6, 5.0, Length, 0, 0),
            (16.6, 12.0, Length, 0, 0),
            (13.2, 19.0, Length, 0, 0),
            (7.6, 25.6, Length, 0, 0),
            (0, 31.0, Length, 0, 0)
        );
        ship.Strip(planks, along: (25.2, 25.6), around: (0.12, 0.96));
        ship.Strip(planks, along: (28.2, 28.8), around: (0.12, 0.96));
        // A large rib with a line of light, and a small one
        var main = BuildRib(ship, z: 0, size: 1);
        ship.Strip(main, along: (3.6, 19.0), around: (0.34, 0.38));
        BuildRib(ship, 7.2, 0.6);

        // A gallery like a ledge, and the workshop below it.
        ship.Wing(Outline.Board, Coat.Hull, (12.8, 9.0, Length, 0, 0.5), (17.2, 9.0, Length, 0, 0.5));
        Bar(ship, Coat.Second, x: 12.7, y: 9.0, halfWidth: 0.10, halfHeight: 0.16);
        Bar(ship, Coat.Metal, 12.9, 10.2, 0.07, 0.07);
        Bar(ship, Coat.Metal, 16.6, 7.0, 0.4, 0.4);
        Bar(ship, Coat.Accent, 16.5, 6.0, 0.2, 0.2);
        ship.Machinery(planks, along: (0.6, 5.4), around: (0.14, 0.48), rows: 3, height: 1.0);
    }

    static Loft BuildRib(ShipBuilder ship, double z, double size)
    {
        double front = z + 1.5 * size;
        var rib = ship.Wing(
            Outline.Frame,
            Coat.Hull,
            (15.2, -0.5, front, z, 2.2 * size),
            (16.4, 5.0, front, z, 1.8 * size),
            (15.6, 11.6, front, z, 1.6 * size),
            (12.4, 18.2, front, z, 1.6 * size),
            (7.0, 24.6, front, z, 1.6 * size),
            (0, 29.6, front, z, 1.6 * size)
        );
        ship.Armour(rib, along: (0.1, 3.0), around: (0.26, 0.46), lift: 0.12, coat: Coat.Accent);
        return rib;
    }
}
