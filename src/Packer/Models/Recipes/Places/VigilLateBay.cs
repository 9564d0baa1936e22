namespace Vimra.Packer;

/// <summary>
/// Dark side, later era: a nave between two rows of standing blades that lean together high above and leave a gap for a
/// line of cold light.
/// </summary>
public sealed class VigilLateBay : Room
{
    internal static readonly Palette Dusk = Bronze with
    {
        Hull = Finish.Of(0x3b3744, roughness: 0.3f, metal: 0.6f),
        Second = Finish.Of(0x201d28, 0.4f, 0.6f),
        Worn = Finish.Of(0xc9b79a, 0.25f, 1),
        Wear = 0.4f,
        Glow = new(0.24f, 0.19f, 0.70f),
    };

    public override Palette Palette => Dusk;
    public override int Seed => 47;
    public override int TextureSize => 2048;
    public override PanelStyle Panels =>
        new()
        {
            Length = 2.6f,
            Width = 1.0f,
            Hatches = 0.04f,
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Sheet,
            Coat.Second,
            (X: 17.0, Y: -0.5, Front: Length, Back: 0, Thickness: 0),
            (18.8, 13.0, Length, 0, 0, Edge),
            (1.2, 38.0, Length, 0, 0)
        );
        // Two blades a bay: a bright edge in front, a dark one behind.
        foreach (bool front in new[] { true, false })
        {
            double z = front ? 0 : 7,
                x = front ? 0 : 1.2;
            ship.Wing(
                front ? Outline.LitFrame : Outline.Frame,
                front ? Coat.Hull : Coat.Metal,
                (12.8 + x, -0.5, z + 1.0, z, 1.2),
                (16.4 + x, 12.4, z + 2.6, z, 3.4, Edge),
                (8.4 + x, 25.0 - x, z + 1.8, z, 2.0, Edge),
                (1.4 + x, 35.0 - x, z + 0.5, z, 0.3)
            );
        }
        Bar(ship, Coat.Glow, x: 0, y: 36.0, halfWidth: 0.5, halfHeight: 0.2);
        ship.Wing(Outline.Board, Coat.Hull, (14.6, 8.0, Length, 0, 0.4), (18.4, 8.0, Length, 0, 0.4));
        Bar(ship, Coat.Glow, 14.5, 8.0, 0.08, 0.12);
        Bar(ship, Coat.Metal, 16.9, 1.0, 0.7, 1.0);
    }
}
