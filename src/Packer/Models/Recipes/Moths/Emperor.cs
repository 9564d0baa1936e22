/*
 * Builds a gunship from a long turned body with engines, two beating wing groups that can break
 * away, and a separate turret. Each block owns the parts added before its closing brace: eyes and
 * the wing gun go with their wing, and the turret's gun with the head. The body, engine, feelers
 * and the head's mounting point lie outside all three blocks, so they stay when a wing is lost.
 */
namespace Vimra.Packer;

/// <summary>Gunship: four great eyes on its wings, and a turret on its neck. The wings burn off before it falls.</summary>
public sealed class Emperor : Moth
{
    public override int Seed => 66;
    public override float Scale => 2;

    public override void Build(ShipBuilder ship)
    {
        // Body() is not used here: this profile has its own waist, narrowing from 2.1 at 3.6 to
        // 1.5 around the Glow ring at 1.0, and it ends without a Flame.
        ship.Turned(
            Coat.Second,
            at: (0, 0, 0),
            sides: 10,
            (Ahead: 7.2, Radius: 0.5),
            (6.4, 1.3, Coat.Hull),
            (3.6, 2.1, Coat.Hull),
            (1.4, 1.8, Coat.Second),
            (1.0, 1.5, Coat.Glow),
            (0.6, 1.5, Coat.Second),
            (0.2, 1.8, Coat.Accent),
            (-1.8, 1.8, Coat.Second),
            (-2.1, 1.6, Coat.Glow),
            (-2.5, 1.6, Coat.Second),
            (-2.9, 1.7, Coat.Accent),
            (-5.2, 1.2, Coat.Second),
            (-7.6, 0.7)
        );
        ship.Engine(0.9, 0.0, -6.6, radius: 0.7, length: 3.0, Coat.Second, sides: 8);
        // The front pair breaks in "Damage1" and the hind pair in "Damage2", so the two can be
        // lost separately. Both beat in 1.6 seconds and so keep step.
        using (
            ship.Beating(
                "wing",
                pivot: (1.4, 1.2, 3.2),
                axis: (0.4, 1, 0),
                degrees: 24,
                seconds: 1.6,
                breaksIn: "Damage1"
            )
        )
        {
            ship.Arm(
                Leaf,
                Coat.Second,
                up: (0, 0, 1),
                (X: 1.2, Y: 1.2, Z: 3.3, Width: 1.8, Height: 0.7),
                (3.2, 3.0, 3.0, 4.4, 0.66, Coat.Hull),
                (4.0, 3.7, 2.9, 5.2, 0.64, Coat.Accent),
                (4.5, 4.1, 2.8, 5.7, 0.62, Coat.Hull),
                (7.2, 6.1, 1.6, 6.8, 0.5, Coat.Second),
                (8.2, 6.8, 1.1, 6.9, 0.46, Coat.Hull),
                (8.8, 7.2, 0.7, 6.5, 0.44, Coat.Accent),
                (10.4, 8.0, -0.8, 4.6, 0.34, Coat.Second),
                (12.2, 8.4, -2.4, 0.9, 0.1)
            );
            // Eye() scales its rings by the radius: with 2.0 the ember starts 0.6 ahead of this
            // point at radius 0.8, and the rim lies 0.6 behind it at radius 2.0. More sides than
            // the default 10 keep so large a circle round.
            Eye(ship, 5.9, 5.2, 2.3, radius: 2.0, sides: 14);
            ship.Gun(2.6, 2.3, 6.6, length: 4.4, calibre: 0.2);
        }
        using (
            ship.Beating(
                "hindwing",
                pivot: (1.4, -0.8, 1.0),
                axis: (0.4, -1, 0),
                degrees: 18,
                seconds: 1.6,
                breaksIn: "Damage2"
            )
        )
        {
            // The last three sections turn the wing into a tail: X goes in from 6.4 to 5.2 and out
            // again to 6.0 while Y drops to -13.0.
            ship.Arm(
                Leaf,
                Coat.Second,
                (0, 0, 1),
                (1.2, -0.8, 1.0, 1.6, 0.6),
                (3.2, -2.8, 0.6, 4.2, 0.54, Coat.Hull),
                (5.4, -4.8, -0.6, 4.6, 0.4, Coat.Second),
                (5.9, -5.3, -0.9, 4.4, 0.36, Coat.Hull),
                (6.4, -7.6, -2.6, 1.6, 0.3, Coat.Accent),
                (5.2, -10.4, -4.4, 1.0, 0.24),
                (6.0, -13.0, -5.6, 1.3, 0.08)
            );
            Eye(ship, 4.2, -3.7, 0.55, 1.4, sides: 12);
        }
        // The roots lie inside the body: at Z 5.2 they are about 1.0 from the axis, where the
        // body's radius is about 1.6.
        Feelers(ship, z: 5.2, length: 4.2);
        // The turret sits on the centre line, hence no pair.
        using (ship.Separate("head", paired: false))
        {
            // The turret
            ship.Turned(
                Coat.Accent,
                (0, 2.2, 3.6),
                8,
                (1.3, 0.5),
                (0.8, 1.0, Edge),
                (-0.9, 1.1, Coat.Second),
                (-1.4, 0.6)
            );
            ship.Gun(0.45, 2.4, 7.4, 3.0, 0.18);
        }
        // Same place as the centre of the turret above; move one and the other must follow.
        ship.Point("tranHead", 0, 2.2, 3.6);
    }
}
