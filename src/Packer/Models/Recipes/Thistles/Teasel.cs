/*
 * Builds a still body with a cup in front, a heart in that cup, and around it petals in the
 * thistle directions with spines in the opposite ones. Heart, petals and spines are parts of their
 * own, each open until its method returns, so whatever is built in there moves and breaks off with
 * it. The petals' armour, ribs and teeth depend on the joints of the petal and have to be changed
 * along with them.
 */
namespace Vimra.Packer;

/// <summary>
/// Boss: a fortress like a flower head. Three armoured petals close over its heart. The spines between them break off
/// first, then the upper petal, then the others.
/// </summary>
public sealed class Teasel : Thistle
{
    public override int Seed => 34;
    public override float Scale => 5;
    public override int TextureSize => 2048;

    public override PanelStyle Panels =>
        new()
        {
            Length = 0.7f,
            Width = 0.36f,
            Line = 0.012f,
            Windows = 0.12f,
        };

    /// <summary>
    /// The last two points lie higher than the corners beside them, -0.1 against -0.5, which makes
    /// the inner side hollow. They also give it a coat of its own.
    /// </summary>
    static readonly Outline Petal = Outline.Loop(
        new(-0.5f, -0.5f),
        new(-0.36f, 0.12f),
        new(-0.1f, 0.5f),
        new(0.1f, 0.5f),
        new(0.36f, 0.12f),
        new(0.5f, -0.5f),
        new(0.16f, -0.1f, Round: 0.3f, Coat.Second),
        new(-0.16f, -0.1f, 0.3f, Coat.Second)
    );

    public override void Build(ShipBuilder ship)
    {
        BuildBody(ship);
        BuildHeart(ship);
        ship.Point("tranMultiTarget", 0, 0, 5);
        foreach (var direction in Directions)
        {
            BuildPetal(ship, direction);
            // Spines grow between the petals.
            BuildSpine(ship, direction.Opposite);
        }
    }

    static void BuildBody(ShipBuilder ship)
    {
        // The rows first run forward, from 0.4 to the rim at 5.4, and then back along the outside.
        // This order makes the cup that holds the heart.
        ship.Turned(
            Coat.Second,
            at: (0, 0, 0),
            sides: 18,
            (Ahead: 0.4, Radius: 4.4, Edge: Coat.Metal),
            (4.0, 4.8, Coat.Hull),
            (5.4, 5.2, Coat.Hull),
            (5.2, 6.4, Coat.Second),
            (2.4, 7.6, Coat.Metal),
            (2.0, 6.8, Coat.Glow),
            (1.5, 6.8, Coat.Metal),
            (1.0, 7.8, Coat.Hull),
            (-4.0, 9.0, Coat.Metal),
            (-4.4, 7.8, Coat.Glow),
            (-4.9, 7.6, Coat.Metal),
            (-5.4, 8.4, Coat.Hull),
            (-9.0, 7.4, Coat.Metal),
            (-9.4, 6.4, Coat.Metal),
            (-10.4, 6.2, Coat.Second),
            (-10.8, 7.0, Coat.Second),
            (-17.0, 4.6, Coat.Metal),
            (-17.4, 3.4, Coat.Metal),
            (-24.0, 2.2),
            (-38.0, 0.2)
        );
        // Where fighters hang until they are let go.
        foreach (double z in new[] { -7.0, -14.0, -20.0 })
            ship.Point("tranWeapon", 9.5 + 0.1 * z, -1, z);

        // Small turrets around the collar.
        for (int i = 0; i < 5; i++)
        {
            // The angles are 12, 51, 90, 129 and 168, even about the side and clear of the middle
            // line, where a turret would meet its mirror image.
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(12 + 39 * i));
            // Radius 7.0 is halfway along the collar's slope, at z 3.8. The turret's back is at
            // 4.2 - 0.8 = 3.4, so it is sunk into the collar.
            ship.Turned(Coat.Accent, (7.0 * sin, 7.0 * cos, 4.2), 8, (1.2, 0.2), (0.9, 0.75, Edge), (-0.8, 0.95));
            ship.Gun(7.0 * sin, 7.0 * cos, 7.2, length: 2.8, calibre: 0.16);
        }
    }

    // A ball of light behind six shutters, like an eye.
    static void BuildHeart(ShipBuilder ship)
    {
        using var _ = ship.Separate("heart", paired: false);
        // The ball's front is at 2.6 + 2.2 = 4.8, below the rim of the cup at 5.4.
        ship.Turned(Coat.Glow, (0, 0, 2.6), 18, (2.2, 0.4), (1.7, 1.8), (0.6, 2.9), (-0.6, 3.0));
        for (int i = 0; i < 3; i++)
        {
            // 30, 90 and 150 degrees, with their mirror images, make six shutters that are 60
            // degrees apart. Their roots at radius 5.0 are sunk in the wall of the cup, and their
            // tips end level with its rim.
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(30 + 60 * i));
            ship.Arm(
                Outline.Slab,
                Coat.Metal,
                up: (0, 0, 1),
                (X: 5.0 * sin, Y: 5.0 * cos, Z: 3.4, Width: 3.4, Height: 0.7),
                (3.8 * sin, 3.8 * cos, 4.4, 2.0, 0.7, Edge),
                (2.0 * sin, 2.0 * cos, 5.4, 0.2, 0.3)
            );
        }
    }

    static void BuildPetal(ShipBuilder ship, Direction direction)
    {
        var (x, y) = direction;
        var (pivotX, pivotY) = direction.At(7.5);
        // The hinge is near the petal's root, and the axis is at right angles to the direction, so
        // the far end at z 25 swings widest.
        using var _ = ship.Moving(
            direction.Name("petal"),
            pivot: (pivotX, pivotY, -2),
            axis: (y, -x, 0),
            degrees: 48,
            breaksIn: direction.IsUpright ? "Damage2" : "Damage3"
        );
        var petal = ship.Arm(
            Petal,
            Coat.Hull,
            (x, y, 0),
            direction.Joint(radius: 7.0, z: -3.4, width: 5.0, height: 3.0),
            direction.Joint(10.5, -0.6, 11.0, 4.2, Edge),
            direction.Joint(15.6, 4.6, 13.0, 4.4, Edge),
            direction.Joint(18.6, 11.0, 10.4, 3.6, Edge),
            direction.Joint(18.8, 17.4, 5.6, 2.4),
            direction.Joint(17.2, 25.0, 0.5, 0.5)
        );
        ship.Point("tranMultiTarget", 16 * x, 16 * y, 8);
        // Each plate stays between two joints, where the petal doesn't bend: 5.2 to 10.6 fits
        // between the joints at 4.6 and 11.0, and the next between 11.0 and 17.4.
        ship.Armour(petal, along: (5.2, 10.6), around: (0.24, 0.33), lift: 0.6, coat: Coat.Accent);
        ship.Armour(petal, along: (11.3, 16.8), around: (0.23, 0.34), lift: 0.5, coat: Coat.Accent);
        // This pair lies between the joints at -0.6 and 4.6. Around the petal the two mirror each
        // other about 0.285, which is also the middle of the plates above.
        ship.Armour(petal, along: (0.2, 4.4), around: (0.14, 0.23), lift: 0.5);
        ship.Armour(petal, along: (0.2, 4.4), around: (0.34, 0.43), lift: 0.5);
        // Centred at about 0.78 around, as the ribs are, so it runs along the middle of the inner
        // side.
        ship.Strip(petal, along: (0.5, 16.0), around: (0.775, 0.79));

        // Ribs on the inside
        foreach (double z in new[] { 1.5, 5.0, 8.5, 12.0 })
            ship.Armour(petal, along: (z, z + 1.3), around: (0.62, 0.94), lift: 0.5, coat: Coat.Metal, cut: 0);
        // Teeth along both edges, which lean inwards
        foreach (int edge in new[] { -1, 1 })
            for (int i = 0; i < 4; i++)
            {
                // Radius grows and side shrinks with z, to follow the petal as it leans out and
                // narrows. The first tooth is at 6.0 from the middle line, where the petal's half
                // width is about 6.5.
                double radius = 14.5 + 1.2 * i,
                    z = 4.5 + 3.6 * i,
                    side = edge * (6.0 - 0.9 * i);
                var (outX, outY) = direction.At(radius);
                // (y, -x) points along the petal's width. For the upper petal, the first tooth on
                // the positive side goes from (6.0, 14.5, 4.5) to (7.8, 12.9, 7.1): outwards past
                // the edge, 1.6 nearer the middle and 2.6 ahead.
                ship.Arm(
                    Thorn,
                    Coat.Second,
                    (x, y, 0),
                    (outX + y * side, outY - x * side, z, 2.6, 1.0),
                    (outX + y * side * 1.3 - x * 1.6, outY - x * side * 1.3 - y * 1.6, z + 2.6, 0.2, 0.2)
                );
            }
    }

    static void BuildSpine(ShipBuilder ship, Direction direction)
    {
        // Upright is the spine that points straight down, which stands once; the side one is
        // paired. The name is chosen here because Direction.Name would end it in "Top".
        using var _ = ship.Separate(
            direction.IsUpright ? "spineBottom" : "spine",
            paired: !direction.IsUpright,
            breaksIn: "Damage1"
        );
        ship.Wing(
            Thorn,
            Coat.Second,
            direction.Rib(radius: 7.0, front: 1.0, back: -5.0, thickness: 3.0),
            direction.Rib(12.0, 0.6, -3.6, 2.6, Edge),
            direction.Rib(17.0, 1.8, -1.4, 1.8, Coat.Accent),
            direction.Rib(22.0, 5.0, 2.6, 1.0),
            direction.Rib(26.0, 12.0, 10.6, 0.2)
        );
        var (x, y) = direction.At(11);
        // The barrel reaches from 12 back to 0, which is inside the spine, whose front edge is at
        // about 0.7 at this distance.
        ship.Gun(x, y, 12.0, length: 12.0, calibre: 0.6);
        ship.Point("tranTurrets", x, y, 12);
    }
}
