/*
 * Builds a seed in the middle, five wagons on a circle of Radius around it, and the vine, thorns
 * and roots that tie them together. Angles count from the top towards the side, so x comes from
 * the sine and y from the cosine. What stands at the side appears on both sides, which closes the
 * half circle given here into a whole wreath. Husks and wagons are parts of their own; the vine
 * and the roots belong to the ship.
 */
namespace Vimra.Packer;

/// <summary>
/// Boss: a convoy that was lost. A vine has strung its wagons to a wreath around one seed, and feeds on what is in them. Each
/// wagon that breaks takes a gun along; the seed opens when the wreath has fallen.
/// </summary>
public sealed class Garland : Thistle
{
    public override int Seed => 39;
    public override float Scale => 5;
    public override int TextureSize => 2048;
    public override PanelStyle Panels => new() { Hatches = 0.12f, Windows = 0.05f };

    // The radius of the wreath.
    const double Radius = 27;

    public override void Build(ShipBuilder ship)
    {
        BuildSeed(ship);
        // The wagons at the ends break off first.
        BuildWagon(ship, "wagonA", degrees: 18, breaksIn: "Damage1", hasBarrel: true);
        BuildWagon(ship, "wagonB", 54, "Damage2", hasBarrel: false);
        BuildWagon(ship, "wagonC", 90, "Damage3", hasBarrel: true);
        BuildWagon(ship, "wagonD", 126, "Damage2", hasBarrel: false);
        BuildWagon(ship, "wagonE", 162, "Damage1", hasBarrel: false);
        // The vine, with a thorn every 18 degrees: long and short ones in turn
        ship.Hoop(Thorn, Coat.Second, middle: (0, 0, -3), radius: Radius - 1, length: 3, thickness: 2.4);
        const int thorns = 10;
        for (int i = 0; i <= thorns; i++)
        {
            var (sin, cos) = Math.SinCos(Math.PI * i / thorns);
            // Even steps reach 40 and stand between the wagons. Odd ones reach 34 and fall on the
            // wagons' own angles, 18, 54, 90, 126 and 162, where they still show beyond the outer
            // face at 27 + 3.7 = 30.7.
            double reach = Radius + (i % 2 == 0 ? 13 : 7);
            ship.Arm(
                Thorn,
                Coat.Accent,
                up: (0, 0, 1),
                (X: Radius * sin, Y: Radius * cos, Z: -3, Width: 3, Height: 2.4),
                ((reach - 4) * sin, (reach - 4) * cos, -1, 1.8, 1.4, Edge),
                (reach * sin, reach * cos, 4, 0.2, 0.2)
            );
        }
        // Roots, from the seed to the vine
        foreach (var direction in Directions)
            ship.Arm(
                Thorn,
                Coat.Second,
                (0, 0, 1),
                direction.Joint(radius: 6, z: -2, width: 4, height: 3),
                direction.Joint(15, -5, 2.6, 2.2, Edge),
                direction.Joint(Radius, -3, 2.4, 2)
            );
    }

    static void BuildSeed(ShipBuilder ship)
    {
        ship.Turned(
            Coat.Glow,
            at: (0, 0, 0),
            sides: 12,
            (Ahead: 7, Radius: 0.6),
            (6, 3.4, Coat.Second),
            (3, 6.4, Coat.Metal),
            (0, 7.4, Coat.Glow),
            (-0.8, 7.4, Coat.Second),
            (-8, 6, Coat.Hull),
            (-16, 2.4)
        );
        ship.Point("tranMultiTarget", 0, 0, 7);
        foreach (var direction in Directions)
        {
            var (x, y) = direction;
            var (pivotX, pivotY) = direction.At(7);
            // The part closes at the end of each pass, so each husk turns by itself. Its axis (y,
            // -x) is at right angles to the direction, and the hinge lies near the husk's back
            // end, so the front swings widest.
            using var _ = ship.Moving(
                direction.Name("husk"),
                pivot: (pivotX, pivotY, -4),
                axis: (y, -x, 0),
                degrees: 52
            );
            ship.Arm(
                Outline.Slab,
                Coat.Hull,
                (x, y, 0),
                direction.Joint(radius: 7, z: -7, width: 6, height: 1.6),
                direction.Joint(9.6, 0, 12, 1.8, Edge),
                direction.Joint(8.8, 6, 10, 1.7, Coat.Accent),
                direction.Joint(8.2, 7.4, 9, 1.6, Coat.Hull),
                direction.Joint(3, 14, 0.6, 0.6)
            );
        }
        ship.Engine(0, 0, -18, radius: 2.4, length: 5, Coat.Second, sides: 6);
    }

    static void BuildWagon(ShipBuilder ship, string name, double degrees, string breaksIn, bool hasBarrel)
    {
        var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
        double x = Radius * sin,
            y = Radius * cos;
        // Open until the method returns, so nose, barrel and both points rock with the wagon and
        // leave with it. The axis points outwards from the seed.
        using var _ = ship.Beating(name, pivot: (x, y, 0), axis: (sin, cos, 0), degrees: 12, seconds: 3, breaksIn);
        ship.Arm(
            Outline.Slab,
            Coat.Hull,
            (sin, cos, 0),
            (x, y, 11, 7.4, 6.4, Coat.Accent),
            (x, y, 7.8, 8.4, 7.4, Coat.Hull),
            (x, y, 1, 8.4, 7.4, Coat.Glow),
            (x, y, 0.4, 8.2, 7.2, Coat.Hull),
            (x, y, -7.8, 8.4, 7.4, Coat.Accent),
            (x, y, -11, 7.4, 6.4)
        );
        ship.Turned(Coat.Accent, (x, y, 11), 6, (2.6, 0.5), (1.8, 1.8, Edge), (-0.6, 2.3));
        // The barrel runs from 16.6 back to 11.6, which is inside the nose that ends at 11 + 2.6 =
        // 13.6.
        if (hasBarrel)
            ship.Gun(x, y, 16.6, length: 5, calibre: 0.44);
        // Set with or without a barrel, so the number of these points doesn't depend on hasBarrel.
        ship.Point("tranTurrets", x, y, 17);
        ship.Point("tranMultiTarget", x, y, 6);
    }
}
