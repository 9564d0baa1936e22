/*
 * Builds half of one bay of a hall, at X from 0 upwards; the builder mirrors such parts to the
 * other side. A thin outer sheet runs the bay's whole Length, and inside it stands one heavy arm
 * near the start, then a hearth, then rails and lamps. The arm is kept in a variable because
 * plates and a strip are laid on it afterwards.
 */
namespace Vimra.Packer;

/// <summary>
/// Vigil, First Light: a forge. Arms of iron reach out from the ceiling and close around the hall like tongs; fire
/// glows behind grates between them.
/// </summary>
public sealed class VigilBay : Room
{
    public override Palette Palette => Bronze;
    public override int Seed => 45;
    public override int TextureSize => 2048;
    public override PanelStyle Panels =>
        new()
        {
            Length = 1.1f,
            Width = 1.1f,
            Vents = 0.12f,
        };

    public override void Build(ShipBuilder ship)
    {
        // The last point lies at X 0, where the sheet meets its mirror image and closes the
        // ceiling.
        ship.Wing(
            Outline.Sheet,
            Coat.Second,
            (X: 17.4, Y: -0.5, Front: Length, Back: 0, Thickness: 0),
            (19.6, 9.0, Length, 0, 0, Edge),
            (18.4, 16.0, Length, 0, 0, Edge),
            (12.0, 22.6, Length, 0, 0, Edge),
            (0, 23.4, Length, 0, 0)
        );
        var arm = ship.Wing(
            Outline.Frame,
            Coat.Hull,
            (13.6, -0.5, 3.0, 0, 1.6),
            (16.8, 5.2, 3.4, 0, 2.6, Edge),
            (17.4, 12.4, 3.8, 0, 3.0, Edge),
            (12.6, 19.0, 3.8, 0, 3.0, Edge),
            (4.6, 21.0, 3.2, 0, 2.6, Edge),
            (0, 21.0, 3.2, 0, 2.6)
        );
        // Plates and strip take their place from the arm, so they follow when its points move.
        // Their ranges along it don't overlap.
        ship.Armour(arm, along: (6.0, 11.6), around: (0.22, 0.42), lift: 0.5, coat: Coat.Accent);
        ship.Armour(arm, along: (13.2, 18.4), around: (0.2, 0.44), lift: 0.5);
        ship.Strip(arm, along: (0.6, 4.6), around: (0.3, 0.35));

        // The hearth: fire behind bars, in a deep frame.
        ship.Wing(Outline.Sheet, Coat.Glow, (17.0, 1.6, 12.2, 5.4, 0), (18.0, 6.0, 12.2, 5.4, 0));
        ship.Wing(Outline.Board, Coat.Metal, (15.0, 1.2, 12.8, 4.8, 0.7), (17.8, 1.2, 12.8, 4.8, 0.7));
        ship.Wing(Outline.Board, Coat.Metal, (16.0, 6.5, 12.8, 4.8, 0.7), (19.0, 6.5, 12.8, 4.8, 0.7));
        // Bar i spans 5.7 + 1.4 * i to 6.1 + 1.4 * i: the five reach from 5.7 to 11.7 with gaps of
        // 1.0, within the fire's 5.4 to 12.2.
        for (int i = 0; i < 5; i++)
            ship.Wing(
                Outline.Frame,
                Coat.Metal,
                (15.9, 1.4, 6.1 + 1.4 * i, 5.7 + 1.4 * i, 0.4),
                (17.0, 6.4, 6.1 + 1.4 * i, 5.7 + 1.4 * i, 0.4)
            );

        // Crane rails, and lamps that hang between them.
        Bar(ship, Coat.Metal, x: 8.4, y: 18.4, halfWidth: 0.35, halfHeight: 0.5);
        Bar(ship, Coat.Accent, 17.2, 8.2, 0.3, 0.3);
        Bar(ship, Coat.Metal, 17.0, 14.2, 0.5, 0.5);
        ship.Wing(Outline.Board, Coat.Metal, (2.8, 19.8, 13.4, 4.4, 0.7), (4.8, 19.6, 13.4, 4.4, 0.7));
        // Ends 0.6 short of its casing in front and behind, and hangs lower, so that the light
        // shows below the iron.
        ship.Wing(Outline.Board, Coat.Glow, (3.5, 19.3, 12.8, 5.0, 0.2), (4.1, 19.2, 12.8, 5.0, 0.2));
    }
}
