/*
 * Builds a moth from a fixed body, an upper wing and a lower wing, with side parts given on the
 * right and mirrored. The body comes first; then each wing gets one moving scope that holds its
 * surface, glowing veins, eyes and points, so that they fold and break off together. The lower
 * wing goes in Damage1 and the upper in Damage2, while the body belongs to no scope and remains.
 */
namespace Vimra.Packer;

/// <summary>
/// Boss: the largest moth. It folds its wings ahead, so that only their edges can be hit, and has to spread them to look. Its
/// lower wings burn off first, then the upper ones; the lamps in its body are left.
/// </summary>
public sealed class Atlas : Moth
{
    public override Palette Palette => Dust with { Spill = 0.45f };
    public override int Seed => 67;
    public override float Scale => 5;
    public override int TextureSize => 2048;

    public override void Build(ShipBuilder ship)
    {
        BuildBody(ship);
        // The pivot is 6.4 from the body's axis, where the body's radius is 8.2, so the hinge
        // stays covered while the wing folds.
        using (ship.Moving("wing", pivot: (5, 4, 8), axis: (0.35, 1, 0), degrees: -74, breaksIn: "Damage2"))
        {
            // Takes no name or pivot, as it adds to the part whose scope is open. It shares the
            // fold's axis, and both wings beat in 3 seconds to stay in step.
            ship.Beat(axis: (0.35, 1, 0), degrees: 14, seconds: 3);
            var wing = ship.Arm(
                Leaf,
                Coat.Second,
                up: (0, 0, 1),
                (X: 4, Y: 4, Z: 8, Width: 6, Height: 2.6),
                (13, 12, 7, 17, 2.4, Coat.Hull),
                (24, 21, 3.4, 23, 1.8, Coat.Second),
                (27, 23.4, 2.2, 23, 1.7, Coat.Accent),
                (30, 25.6, 0.8, 22, 1.5, Coat.Hull),
                (38, 30, -4, 13, 1.1, Coat.Second),
                (42, 31, -7.5, 5, 0.6, Coat.Accent),
                (46, 29, -10, 1.4, 0.3)
            );
            foreach (double vein in new[] { 0.13, 0.36 })
                ship.Strip(wing, along: (7, 40), around: (vein, vein + 0.012));
            // Kept in variables because the eye and its point must share one place, about midway
            // between the wing's sections at (13, 12) and (24, 21).
            var (largeX, largeY) = (18.5, 16.6);
            Eye(ship, largeX, largeY, 6.2, radius: 5.4, sides: 18);
            var (smallX, smallY) = (33.0, 27.4);
            Eye(ship, smallX, smallY, -0.6, 2.2, sides: 12);
            ship.Gun(9, 8, 17, length: 9, calibre: 0.6);
            // The large eye can be hit, and the small one shoots.
            ship.Point("tranMultiTarget", largeX, largeY, 7);
            ship.Point("tranTurrets", smallX, smallY, 1);
        }
        // The axis points down and the angle is positive, so this wing folds ahead like the upper
        // one: 70 degrees about -y equal -70 about y.
        using (ship.Moving("hindwing", pivot: (5, -3, 2), axis: (0.35, -1, 0), degrees: 70, breaksIn: "Damage1"))
        {
            ship.Beat((0.35, -1, 0), 10, 3);
            var wing = ship.Arm(
                Leaf,
                Coat.Second,
                (0, 0, 1),
                (4, -3, 2, 5, 2.2),
                (11, -10, 1, 14, 2, Coat.Hull),
                (19, -17, -2.4, 18, 1.5, Coat.Second),
                (21, -19, -3.4, 18, 1.4, Coat.Accent),
                (23, -21, -4.4, 16, 1.3, Coat.Hull),
                (25, -30, -9, 5, 1, Coat.Second),
                (21, -40, -14, 3.4, 0.8, Coat.Accent),
                (25, -49, -18, 5, 0.4)
            );
            // The range fits this wing's y, which falls steadily from -3 to -49 while its x turns
            // back; on the upper wing, 7 to 40 fits x.
            ship.Strip(wing, along: (-6, -28), around: (0.13, 0.142));
            Eye(ship, 15, -14, 0.4, 3.6, sides: 14);
            ship.Point("tranMultiTarget", 15, -14, 1);
        }
    }

    static void BuildBody(ShipBuilder ship)
    {
        // Each glowing band lies in a groove: at the first, the radius drops from 7 to 5.6 and
        // then rises to 7.2.
        ship.Turned(
            Coat.Metal,
            at: (0, 0, 0),
            sides: 16,
            (Ahead: 24, Radius: 1.4),
            (22, 4, Coat.Hull),
            (17, 5.6, Coat.Second),
            (16.4, 4.8, Coat.Second),
            (15.6, 6.6, Coat.Hull),
            (8, 8.2, Coat.Second),
            (3, 7, Coat.Second),
            (2.2, 5.6, Coat.Glow),
            (0.6, 5.6, Coat.Second),
            (-0.4, 7.2, Coat.Accent),
            (-6, 7.6, Coat.Second),
            (-6.8, 6.2, Coat.Glow),
            (-8.2, 6.2, Coat.Second),
            (-9, 7.2, Coat.Accent),
            (-14, 6.6, Coat.Second),
            (-14.8, 5.2, Coat.Glow),
            (-16, 5.2, Coat.Second),
            (-16.8, 6, Coat.Accent),
            (-25, 3.6, Coat.Metal),
            (-30, 1.2)
        );
        // Two eyes of its own beside the mouth, and feathers that comb the dark
        ship.Turned(
            Coat.Glow,
            (3.4, 1.6, 19.6),
            12,
            (2.4, 0.3),
            (1.6, 1.6, Coat.Metal),
            (0.6, 2.3, Coat.Second),
            (-2, 2.4)
        );
        var feather = ship.Arm(
            Leaf,
            Coat.Metal,
            (0, 0, 1),
            (2, 4, 19, 1, 0.8),
            (6, 10, 25, 4.4, 0.8, Edge),
            (11, 15, 27, 3.6, 0.6, Edge),
            (16, 18, 26, 0.5, 0.3)
        );
        ship.Strip(feather, along: (3, 14), around: (0.24, 0.26));
        ship.Gun(0, -2, 30, 9, 0.9);
        ship.Point("tranMultiTarget", 0, 0, 12);
        // The x follows the body's taper: 7.6, 6.8 and 6.0 from front to back.
        foreach (double z in new[] { -4.0, -12, -20 })
            ship.Point("tranWeapon", 8 + 0.1 * z, -1, z);
        ship.Engine(3.2, -1, -31, radius: 2.2, length: 7, Coat.Second, sides: 10);
    }
}
