/*
 * Builds the fruit first, then goes through the thistle directions and sets a shell in each and a
 * thorn in its opposite, which puts shells and thorns in turn, 60 degrees apart. Shells and thorns
 * are parts with their own stage for breaking off: the thorns first, then the upper shell, then
 * the lower ones.
 */
namespace Vimra.Packer;

/// <summary>Gunship: a dark fruit behind three shells, with long thorns between them. The shells open before it shoots.</summary>
public sealed class Sloe : Thistle
{
    /// <summary>
    /// The with expression makes a changed copy, so the Dry palette that other thistles share stays
    /// as it is.
    /// </summary>
    public override Palette Palette => Dry with { Second = Finish.Of(0x2c3350, roughness: 0.3f, metal: 0.2f) };
    public override int Seed => 38;
    public override float Scale => 2;

    static readonly Outline Shell = Outline.Loop(
        new(-0.5f, -0.4f),
        new(-0.3f, 0.2f),
        new(0, 0.5f),
        new(0.3f, 0.2f),
        new(0.5f, -0.4f),
        new(0, 0)
    );

    public override void Build(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 4.6, Radius: 0.3),
            (4.3, 1.0, Coat.Second),
            (2.6, 2.7),
            (0, 3.3, Coat.Glow),
            (-0.3, 3.3, Coat.Second),
            (-3.0, 2.6, Coat.Metal),
            (-4.4, 1.6)
        );
        foreach (var direction in Directions)
        {
            BuildShell(ship, direction);
            // Thorns grow between the shells.
            BuildThorn(ship, direction.Opposite);
        }
        ship.Engine(0, 0, -5.6, radius: 1.2, length: 1.8, Coat.Second, sides: 6);
    }

    static void BuildShell(ShipBuilder ship, Direction direction)
    {
        var (x, y) = direction;
        var (pivotX, pivotY) = direction.At(3);
        // The hinge lies near the shell's back end, and the axis (y, -x) is at right angles to the
        // direction, so the front end at z 6.4 swings outwards or inwards, not sideways.
        using var _ = ship.Moving(
            direction.Name("shell"),
            pivot: (pivotX, pivotY, -3),
            axis: (y, -x, 0),
            degrees: 22,
            breaksIn: direction.IsUpright ? "Damage2" : "Damage3"
        );
        // Uses the same axis as the opening, and must come while the shell's part is open.
        ship.Beat(axis: (y, -x, 0), degrees: 8, seconds: 2.6);
        ship.Arm(
            Shell,
            Coat.Hull,
            up: (x, y, 0),
            direction.Joint(radius: 2.6, z: -4.4, width: 2.2, height: 1.0),
            direction.Joint(4.4, -1.4, 5.0, 1.4, Edge),
            direction.Joint(4.8, 2.4, 4.8, 1.4, Coat.Accent),
            direction.Joint(4.5, 3.0, 4.4, 1.2, Coat.Hull),
            direction.Joint(3.2, 6.4, 0.4, 0.4)
        );
    }

    static void BuildThorn(ShipBuilder ship, Direction direction)
    {
        var (muzzleX, muzzleY) = direction.At(5.2);
        const double muzzleZ = 5.6;
        // Here upright means straight down, since the direction is an opposite one; Direction.Name
        // would call that thorn "Top". It stands once and so isn't paired, while the side thorn
        // is.
        using (
            ship.Separate(direction.IsUpright ? "thornLow" : "thorn", paired: !direction.IsUpright, breaksIn: "Damage1")
        )
        {
            ship.Wing(
                Thorn,
                Coat.Accent,
                direction.Rib(radius: 2.6, front: 0.6, back: -2.0, thickness: 1.0),
                direction.Rib(5.6, 0.8, -1.2, 0.8, Edge),
                direction.Rib(8.6, 3.4, 2.2, 0.5),
                direction.Rib(9.6, 6.6, 6.2, 0.1)
            );
            ship.Gun(muzzleX, muzzleY, muzzleZ, length: 4.6, calibre: 0.24);
        }
        // Shares its place with the gun's muzzle, but is set after the thorn's part has closed.
        ship.Point("tranTurrets", muzzleX, muzzleY, muzzleZ);
    }
}
