/*
 * Sets a standing hoop, a missile and jets around one swinging part, which holds the arm, the cup
 * and the clapper.
 */
namespace Vimra.Packer;

/// <summary>Bomber: one heavy bell that swings over its head in a standing hoop and throws what it carries.</summary>
public sealed class Tocsin : Bell
{
    public override int Seed => 74;

    public override void Build(ShipBuilder ship)
    {
        var hoop = ship.Hoop(Outline.Board, Coat.Second, middle: (0, 0, 0), radius: 3.6, length: 1.0, thickness: 0.5);
        ship.Strip(hoop, along: (3.2, -3.2), around: (0.62, 0.68));
        ship.Wing(
            Outline.Blade,
            Coat.Accent,
            (X: 0, Y: 3.9, Front: 0.9, Back: -0.9, Thickness: 0.6),
            (0, 5.2, 0.1, -0.8, 0.16)
        );
        // What is built in this block swings as one. The clapper has no beat of its own here, so
        // it and its bullet point keep their place in the mouth.
        using (ship.Beating("bell", pivot: (0, 1.2, 0), axis: (1, 0, 0), degrees: 64, seconds: 1.8))
        {
            ship.Arm(
                Outline.Slab,
                Coat.Accent,
                up: (0, 0, 1),
                (X: 0, Y: 1.5, Z: 0, Width: 0.5, Height: 0.7),
                (3.4, 1.3, 0, 0.4, 0.5)
            );
            Cup(ship, 0, -0.3, 2.0, radius: 2.0);
            Clapper(ship, 0, -0.3, 2.0, radius: 2.0);
        }
        ship.Missile(3.4, -2.3, 2.2, length: 3.0, radius: 0.34, Coat.Accent);
        // Both jets lie 2.6 * √2 = 3.68 from the middle, in line with the hoop's radius of 3.6.
        Jet(ship, 2.6, -2.6, -1.4, radius: 0.5);
        Jet(ship, 2.6, 2.6, -1.4, 0.5);
    }
}
