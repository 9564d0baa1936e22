/*
 * Builds an open frame from separate lofts: a wide head, a beam at the side and a block at the
 * stern, with a turned charge in the space between. No call ties these shapes together; they join
 * only because their z ranges overlap, so moving one means checking its neighbours. A hinged arm
 * with plates and a missile follows, then engines, gun and legs.
 */
namespace Vimra.Packer;

/// <summary>Bomber of Afterglow: a heavy frame with a charge burning in its open middle.</summary>
public sealed class Swage : Tool
{
    public override Palette Palette => Late;
    public override int Seed => 26;

    public override void Build(ShipBuilder ship)
    {
        var head = ship.Hull(
            Block,
            (Z: 6.2, HalfWidth: 0.90, Top: 0.10, Belly: -0.16),
            (4.6, 1.90, 0.72, -0.62, Edge),
            (2.6, 2.40, 1.00, -0.82, Edge),
            (1.6, 2.30, 0.90, -0.76, Coat.Metal),
            (1.4, 2.00, 0.70, -0.60)
        );
        ship.Canopy(head, along: (4.5, 3.4), width: 0.1, height: 0.1, crown: 0.8);
        ship.Strip(head, along: (5.9, 4.7), around: (0.50, 0.54));
        ship.Armour(head, along: (4.4, 2.7), around: (0.18, 0.42), lift: 0.12, coat: Coat.Accent);
        // The beam starts at z 2.0 inside the head, which ends at 1.4, and ends at -3.8 inside the
        // stern block, which starts at -2.6. Its inner side is at 1.9 - 0.62 = 1.28 at the widest,
        // clear of the charge's radius of 1.02.
        var beam = ship.Hull(
            Outline.Cut,
            Coat.Hull,
            x: 1.9,
            y: 0.05,
            (2.0, 0.50, 0.56, -0.48),
            (0.0, 0.62, 0.70, -0.56, Edge),
            (-2.4, 0.56, 0.62, -0.52, Edge),
            (-3.8, 0.46, 0.50, -0.44)
        );
        // Cut is counted from its upper inner corner over the top and round the outside, so a
        // share of 0.80 is back on the low inner cut, facing the charge.
        ship.Strip(beam, along: (1.2, -2.8), around: (0.80, 0.84));
        ship.Armour(beam, along: (-0.1, -2.3), around: (0.12, 0.36), lift: 0.1);
        // The ends reach z 1.7 and -3.1, inside the head and the stern block, which hide them. The
        // glow coat holds from z 0.4 to -1.8, where metal takes over.
        ship.Turned(
            Coat.Metal,
            at: (0, 0, -0.7),
            sides: 10,
            (Ahead: 2.4, Radius: 0.3),
            (1.1, 0.42, Coat.Glow),
            (0.8, 0.8),
            (0, 1.02),
            (-0.8, 0.8),
            (-1.1, 0.42, Coat.Metal),
            (-2.4, 0.3)
        );
        ship.Hull(
            Block,
            (-2.6, 1.50, 0.52, -0.44),
            (-3.2, 2.20, 0.84, -0.70, Edge),
            (-5.0, 1.80, 0.74, -0.62, Coat.Metal),
            (-5.4, 1.60, 0.60, -0.50)
        );
        using (ship.Moving("wing", pivot: (2.4, 0.1, 2.6), axis: (0, 0, 1), degrees: -25))
        {
            var arm = ship.Wing(
                Pick,
                Coat.Hull,
                (X: 1.8, Y: 0.10, Front: 4.0, Back: 1.4, Thickness: 1.00),
                (4.0, 0.40, 3.4, 0.6, 0.92, Edge),
                (5.4, -0.20, 1.6, -1.6, 0.70, Edge),
                (6.0, -1.20, -1.2, -3.8, 0.42),
                (5.9, -1.80, -4.0, -5.6, 0.08)
            );
            ship.Armour(arm, along: (2.6, 3.9), around: (0.1, 0.42), lift: 0.1);
            // This plate and the one before it leave the crease at x 4.0 bare, 0.1 on each side.
            ship.Armour(arm, along: (4.1, 5.3), around: (0.1, 0.42), lift: 0.1, coat: Coat.Accent);
            ship.Missile(3.4, -0.5, 4.4, length: 3.8, radius: 0.34);
        }
        ship.Engine(1.2, 0.05, -6.2, radius: 0.64, length: 1.6, Coat.Second, sides: 6);
        ship.Engine(0, 0.05, -6.2, 0.5, 1.4, Coat.Second, sides: 6);
        ship.Gun(0.9, -0.34, 6.6, length: 2.0, calibre: 0.09);
        ship.Legs(front: 3.8, back: -4.0, apart: 1.6, ground: -2.7, size: 1.3);
    }
}
