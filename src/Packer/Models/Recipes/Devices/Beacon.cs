/*
 * Builds a spindle along z, a hoop around its middle, a spoke that joins the two, and blades on
 * the hoop.
 */
namespace Vimra.Packer;

/// <summary>A field generator: a spindle of light in a standing hoop.</summary>
public sealed class Beacon : Device
{
    public override int Seed => 53;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        // A coat holds from its ring to the next one that names another, so the glow fills 0.8 to
        // -0.8 and the ends match.
        ship.Turned(
            Coat.Second,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 2.2, Radius: 0.05),
            (1.4, 0.4, Coat.Hull),
            (0.8, 0.55, Coat.Glow),
            (-0.8, 0.55, Coat.Hull),
            (-1.4, 0.4, Coat.Second),
            (-2.2, 0.05)
        );
        var hoop = ship.Hoop(Outline.Board, Coat.Hull, middle: (0, 0, 0), radius: 2.2, length: 0.8, thickness: 0.3);
        ship.Strip(hoop, along: (2.0, -2.0), around: (0.7, 0.8));
        // The spoke starts inside the spindle, 0.4 against a radius of 0.55, and ends at 2.1
        // within the hoop's thickness, so both joints are closed.
        ship.Wing(
            Outline.Blade,
            Coat.Metal,
            (X: 0.4, Y: 0.1, Front: 0.3, Back: -0.3, Thickness: 0.16),
            (2.1, 0.1, 0.3, -0.3, 0.12)
        );
        // A blade above the hoop and one below
        foreach (int side in (int[])[1, -1])
            ship.Wing(Outline.Blade, Coat.Accent, (0, 2.2 * side, 0.7, -0.7, 0.3), (0, 3.0 * side, 0.2, -0.4, 0.1));
    }
}
