/*
 * Builds a lighthouse round a lens body in the middle, with a tower below, a crown above and a
 * mirror dish on an arm at the side. Fixed parts go straight to the builder; each part that moves
 * or breaks off has a scope, and what is added before the scope ends belongs to it. The parts
 * break in three stages: mirrors in Damage1, crown in Damage2, lids in Damage3. What stands at x
 * above 0 is given once and mirrored.
 */
namespace Vimra.Packer;

/// <summary>
/// Boss: a lighthouse that was told to keep ships away, and still does. Two mirrors throw its light to the sides; without them
/// the lens looks straight ahead. It closes its lids when it is dazzled.
/// </summary>
public sealed class Pharos : Device
{
    public override Palette Palette { get; } =
        new()
        {
            Hull = Finish.Of(0xc8c4b8, roughness: 0.5f, metal: 0.1f),
            Second = Finish.Of(0x343a44, 0.5f, 0.4f),
            Accent = Finish.Of(0xa83428, 0.45f, 0.1f),
            Metal = Finish.Of(0x4a4f56, 0.38f, 0.9f),
            Worn = Finish.Of(0x8a8578, 0.5f, 0.6f),
            Wear = 0.5f,
            Glow = new(1, 0.86f, 0.6f),
            Spill = 1.1f,
        };
    public override bool BreaksUp => true;
    public override int Seed => 55;
    public override float Scale => 5;
    public override int TextureSize => 2048;
    public override PanelStyle Panels => new() { Windows = 0.08f, Hatches = 0.08f };

    public override void Build(ShipBuilder ship)
    {
        BuildTower(ship);
        // The lens: rings of glass around a flame
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 3),
            sides: 24,
            (Ahead: 6, Radius: 0.6),
            (5.4, 3.2, Coat.Metal),
            (4.6, 3.6, Coat.Glow),
            (4.9, 5.2, Coat.Metal),
            (4.0, 5.6, Coat.Glow),
            (4.2, 7.4, Coat.Metal),
            (3.4, 8.0, Coat.Accent),
            (4.4, 10.2, Coat.Hull),
            (3.2, 11.2, Coat.Second),
            (-3, 11.2, Coat.Hull),
            (-10, 7, Coat.Metal),
            (-12, 5)
        );
        ship.Point("tranMultiTarget", 0, 0, 9);
        ship.Point("tranBullet", 0, 0, 9.4);
        foreach (bool up in new[] { true, false })
        {
            // The sign flips heights, pivot and angle together, so the low lid is the top one
            // upside down and swings the opposite way.
            int way = up ? 1 : -1;
            // The scope ends with each pass of the loop, which keeps the lids two parts. The hinge
            // at 11.5 lies just outside the lens body's radius of 11.2.
            using var _ = ship.Moving(
                up ? "lidTop" : "lidLow",
                pivot: (0, 11.5 * way, 4),
                axis: (1, 0, 0),
                degrees: 105 * way,
                breaksIn: "Damage3"
            );
            ship.Arm(
                Outline.Slab,
                Coat.Second,
                up: (0, 0.3 * way, 1),
                (X: 0, Y: 11.4 * way, Z: 5, Width: 19, Height: 1.4),
                (0, 15.5 * way, 8, 17, 1.4, Coat.Accent),
                (0, 17 * way, 9, 15, 1.4, Coat.Second),
                (0, 20.5 * way, 9.6, 7, 1)
            );
        }
        BuildMirror(ship);
        ship.Engine(5, 3, -14, radius: 2.2, length: 6, Coat.Second);
    }

    static void BuildTower(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Board,
            Coat.Hull,
            (X: 0, Y: -10, Front: 2, Back: -9, Thickness: 13),
            (0, -22, 1, -8, 11, Coat.Accent),
            (0, -31, 0.4, -7.4, 9.6, Coat.Hull),
            (0, -40, 0, -7, 8.4, Coat.Accent),
            (0, -49, -0.4, -6.4, 7.4, Coat.Second),
            (0, -58, -2, -4, 2)
        );
        // Stands across the middle, so it is one part and not a pair.
        using (ship.Separate("crown", paired: false, breaksIn: "Damage2"))
            ship.Wing(
                Outline.Board,
                Coat.Second,
                (0, 10, 0, -8, 12),
                (0, 18, -1, -7, 15, Coat.Accent),
                (0, 20, -1, -7, 15, Coat.Hull),
                (0, 27, -3, -5, 3, Edge),
                (0, 40, -3.7, -4.3, 0.6)
            );
        foreach (double y in new[] { -18.0, -34, -46 })
        {
            // The tower becomes narrower further down.
            double x = 7.5 + 0.05 * y;
            // With x = 6.6 at y = -18 and 5.2 at y = -46, a mount's middle is about 1 outside the
            // wall, so its radius of 2 keeps it sunk in the tower.
            ship.Turned(Coat.Second, (x, y, 1), 8, (2, 0.5), (1.2, 1.6, Edge), (-1, 2));
            ship.Gun(x, y, 8, length: 6, calibre: 0.5);
            ship.Point("tranTurrets", x, y, 8);
        }
        foreach (double y in new[] { -26.0, -42 })
            ship.Point("tranWeapon", 6, y, -4);
    }

    static void BuildMirror(ShipBuilder ship)
    {
        // Added before the scope opens, so the arm stays on the body when the mirror breaks off.
        // Its root at x = 9 is inside the lens body.
        ship.Arm(Outline.Slab, Coat.Metal, (0, 1, 0), (9, 0, -2, 3, 4), (19, 0, -4, 2.4, 3, Edge), (27, 0, -2, 2, 2.4));
        // Open until the method ends, so dish, strut, lamp and points all belong to the mirror.
        using var _ = ship.Beating(
            "mirror",
            pivot: (27, 0, -1),
            axis: (0, 1, 0),
            degrees: 56,
            seconds: 6,
            breaksIn: "Damage1"
        );
        // The rings move forward from -0.6 to 3.4 as they widen, which makes a dish open to the
        // front; the later ones close its back.
        ship.Turned(
            Coat.Glow,
            (27, 0, 0),
            18,
            (-0.6, 0.5),
            (-0.2, 3, Coat.Hull),
            (2.6, 8.6, Coat.Accent),
            (3.4, 10.2, Coat.Accent),
            (2.4, 10.6, Coat.Second),
            (-2.4, 5, Coat.Metal),
            (-4, 2)
        );
        // The feet stand 6 from the dish's axis at z = 1.4, where its face is at about 1.3. A
        // change to the dish's rings needs a change here, or they float or sink in.
        ship.Arm(
            Outline.Beam,
            Coat.Metal,
            (0, 1, 0),
            (21, 0, 1.4, 0.6, 0.6),
            (27, 0, 7, 0.8, 0.8),
            (33, 0, 1.4, 0.6, 0.6)
        );
        ship.Turned(Coat.Glow, (27, 0, 6.6), 8, (1.6, 0.3), (0.6, 1.3, Coat.Metal), (-1.2, 0.8));
        ship.Point("tranMultiTarget", 27, 0, 4);
        ship.Point("tranTurrets", 27, 0, 8);
    }
}
