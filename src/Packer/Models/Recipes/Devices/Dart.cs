/*
 * Turns a slim body along the flight axis and adds a flame and fins at its tail, the fins for the
 * right side only, since the builder mirrors them.
 */
namespace Vimra.Packer;

/// <summary>A missile in flight.</summary>
public sealed class Dart : Device
{
    public override int Seed => 51;

    public override void Build(ShipBuilder ship)
    {
        // The last ring steps forward again, from -1.3 to -1.25, which makes the glowing tail
        // hollow.
        ship.Turned(
            Coat.Hull,
            at: (0, 0, 0),
            sides: 10,
            (Ahead: 1.7, Radius: 0.02),
            (1.3, 0.17),
            (0.9, 0.25, Coat.Accent),
            (0.7, 0.26, Coat.Hull),
            (-1.1, 0.26, Coat.Metal),
            (-1.3, 0.2, Coat.Glow),
            (-1.25, 0.02)
        );
        ship.Wing(
            Outline.Blade,
            Coat.Second,
            (X: 0.2, Y: 0.1, Front: -0.3, Back: -1.1, Thickness: 0.06),
            (0.7, 0.4, -0.9, -1.4, 0.03)
        );
        ship.Wing(Outline.Blade, Coat.Second, (0.2, -0.1, -0.3, -1.1, 0.06), (0.7, -0.4, -0.9, -1.4, 0.03));
        ship.Flame(0, 0, -1.3, 0.2);
    }
}
