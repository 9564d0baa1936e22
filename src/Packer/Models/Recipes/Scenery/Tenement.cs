namespace Vimra.Packer;

/// <summary>
/// Two houses of the lower town, side by side over its canal. Most windows are dark: people are on their way out.
/// </summary>
public class Tenement : Sluice
{
    public override int Seed => 131;

    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x4a4852, roughness: 0.8f, metal: 0.1f),
            Second = Finish.Of(0x34333d, 0.8f, 0.1f),
            Accent = Finish.Of(0x54403a, 0.8f, 0.1f),
            Metal = Finish.Of(0x24242c, 0.6f, 0.5f),
            Glow = new(0.5f, 0.30f, 0.13f),
            Lamp = new(0.85f, 0.5f, 0.2f),
        };

    public override PanelStyle Panels =>
        new()
        {
            Length = 2,
            Width = 1.2f,
            Line = 0.03f,
            Contrast = 0.07f,
            SecondPaint = 0.04f,
            Hatches = 0,
            Vents = 0.02f,
            Windows = 0.2f,
        };

    public override void Build(ShipBuilder ship)
    {
        Course(ship, Coat.Second, from: 0, to: 8, behind: 0);
        House(ship, Coat.Hull, back: -20, front: -3, high: 60, behind: 2);
        House(ship, Coat.Accent, -3, 20, 45, 4.5);
        // Roofs, and the tank on one of them
        House(ship, Coat.Second, -20.5, -2.5, 62, 1, from: 60);
        House(ship, Coat.Metal, -3, 20.5, 47, 3, from: 45);
        ship.Turned(
            Coat.Metal,
            at: (-10, 52, 12),
            sides: 8,
            (Ahead: 4, Radius: 3.2),
            (3.4, 4, Edge),
            (-3.4, 4, Edge),
            (-4, 3.2)
        );
        // Balconies
        foreach (double y in new[] { 17.0, 28, 39 })
            Bay(ship, Coat.Second, back: -16, front: -7, y, behind: 1.2);
        foreach (double y in new[] { 16.0, 30 })
            Bay(ship, Coat.Metal, 2, 16, y, 2.6);
        ship.Arm(Bar, Coat.Metal, up: (0, 0, 1), (X: -3.6, Y: 8, Z: -1.6, Width: 1, Height: 1), (-3.6, 58, -1.6, 1, 1));
    }

    /// <summary>
    /// A house or a part of it, between two places along the way. Its face lies some metres behind the line of the quay.
    /// </summary>
    /// <param name="high">The height of its upper edge.</param>
    /// <param name="from">The height of its lower edge.</param>
    protected static void House(
        ShipBuilder ship,
        Coat coat,
        double back,
        double front,
        double high,
        double behind,
        double from = 7
    )
    {
        const double thick = 13;
        double x = -behind - thick / 2,
            // A beam lies around its back.
            middle = (front + back) / 2,
            length = front - back;
        ship.Wing(
            Outline.Beam,
            coat,
            (X: x, Y: high, Front: middle + length, Back: middle, Thickness: thick),
            (x, from, middle + length, middle, thick)
        );
    }

    /// <summary>A floor that stands out, with a rail.</summary>
    protected static void Bay(ShipBuilder ship, Coat coat, double back, double front, double y, double behind)
    {
        ship.Arm(Outline.Beam, coat, (0, 1, 0), (-behind, y, back, 3, 0.8), (-behind, y, front, 3, 0.8));
        ship.Arm(
            Outline.Beam,
            Coat.Metal,
            (0, 1, 0),
            (-behind + 1.3, y + 2, back, 0.3, 0.3),
            (-behind + 1.3, y + 2, front, 0.3, 0.3)
        );
    }
}
