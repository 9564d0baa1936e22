namespace Vimra.Packer;

/// <summary>
/// Vigil, Afterglow: a nave between two rows of standing blades that lean together high above and leave a gap for a
/// line of cold light.
/// </summary>
public sealed class VigilLateBay : Room
{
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
        // Two blades a bay: one with a line of light, and a dark one further out
        ship.Wing(
            Outline.LitFrame,
            Coat.Hull,
            (12.8, -0.5, 1.0, 0, 1.2),
            (16.4, 12.4, 2.6, 0, 3.4, Edge),
            (8.4, 25.0, 1.8, 0, 2.0, Edge),
            (1.4, 35.0, 0.5, 0, 0.3)
        );
        ship.Wing(
            Outline.Frame,
            Coat.Metal,
            (14.0, -0.5, 8.0, 7, 1.2),
            (17.6, 12.4, 9.6, 7, 3.4, Edge),
            (9.6, 23.8, 8.8, 7, 2.0, Edge),
            (2.6, 33.8, 7.5, 7, 0.3)
        );
        Bar(ship, Coat.Glow, x: 0, y: 36.0, halfWidth: 0.5, halfHeight: 0.2);
        ship.Wing(Outline.Board, Coat.Hull, (14.6, 8.0, Length, 0, 0.4), (18.4, 8.0, Length, 0, 0.4));
        Bar(ship, Coat.Glow, 14.5, 8.0, 0.08, 0.12);
        Bar(ship, Coat.Metal, 16.9, 1.0, 0.7, 1.0);
    }
}
