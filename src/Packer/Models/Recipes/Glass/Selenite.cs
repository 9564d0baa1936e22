namespace Vimra.Packer;

/// <summary>
/// Boss: no ship but a wall, grown across the way. Its beams hold each other in four knots, each with a light between blades that
/// close over it while it rests. Once the knots are broken, the way is free.
/// </summary>
public sealed class Selenite : Crystal
{
    public override int Seed => 86;
    public override float Scale => 5;
    public override int TextureSize => 2048;

    public override void Build(ShipBuilder ship)
    {
        // The beams that stay: one in the middle, and two that begin there on each side
        Beam(ship, from: (0, -34, -3), to: (0, 40, -6), width: 7);
        // These begin a little beyond the middle, so that each crosses its mirror image there.
        Beam(ship, (-0.01, 2, 0), (38, 22, -7), 6);
        Beam(ship, (-0.01, -2, 1), (40, -20, -5), 6);
        Knot(ship, x: 0, y: 0, z: 5, radius: 7, name: "shutter", breaksIn: "Damage3");
        // A pivot to the right gives each side a knot of its own.
        using (ship.Beating("knot", pivot: (24, 2, 0), axis: (0, 0, 1), degrees: 7, seconds: 4, breaksIn: "Damage1"))
        {
            Beam(ship, (12, -30, 0), (32, 30, -6), 5);
            Beam(ship, (17, 30, 1), (30, -26, -8), 4);
        }
        Knot(ship, 24, 2, 3, 5, "shutterSide", "Damage1");
        // This one is in the middle, but its beams are at the sides: only a pivot at x above 0 lets each side swing on its own.
        using (
            ship.Beating("knotTop", pivot: (0.1, 24, 0), axis: (0, 0, 1), degrees: 7, seconds: 4, breaksIn: "Damage2")
        )
        {
            Beam(ship, (2, 22, 1), (24, 34, -6), 4.4);
            Beam(ship, (3, 34, 0), (20, 14, -4), 3.6);
        }
        Knot(ship, 0, 24, 2, 4.4, "shutterTop", "Damage2");
        foreach (double y in new[] { -16.0, 12 })
            ship.Point("tranWeapon", 34, y, 0);
        ship.Flame(0, 0, -9, 2);
    }

    static void Beam(
        ShipBuilder ship,
        (double X, double Y, double Z) from,
        (double X, double Y, double Z) to,
        double width
    )
    {
        Joint At(double share, double size, Coat? edge = null) =>
            new(
                double.Lerp(from.X, to.X, share),
                double.Lerp(from.Y, to.Y, share),
                double.Lerp(from.Z, to.Z, share),
                size * width,
                0.7 * size * width,
                edge
            );
        ship.Arm(
            Facets,
            Coat.Accent,
            up: (0, 0, 1),
            At(share: 0, size: 0.06),
            At(0.1, 0.8, Coat.Hull),
            At(0.34, 1, Edge),
            At(0.36, 0.94, Edge),
            At(0.7, 1.06, Edge),
            At(0.88, 0.8, Coat.Accent),
            At(1, 0.05)
        );
    }

    /// <summary>A light in a dark socket, between blades that can cover it.</summary>
    static void Knot(ShipBuilder ship, double x, double y, double z, double radius, string name, string breaksIn)
    {
        double r = radius;
        using (ship.Separate(name + "Heart", paired: x > 0, breaksIn))
        {
            ship.Turned(
                Coat.Glow,
                at: (x, y, z),
                sides: 8,
                (Ahead: 0.5 * r, Radius: 0.1 * r),
                (0.2 * r, 0.62 * r, Coat.Second),
                (0.5 * r, 0.8 * r, Coat.Accent),
                (0.4 * r, 0.96 * r, Coat.Second),
                (-0.7 * r, 1.1 * r, Edge),
                (-1.3 * r, 0.4 * r)
            );
            ship.Point("tranMultiTarget", x, y, z + 0.5 * r);
            ship.Point("tranBullet", x, y, z + 0.8 * r);
        }
        // One lid above and one below, of three blades each
        foreach (int way in new[] { 1, -1 })
        {
            using var _ = ship.Moving(
                name + (way > 0 ? "Top" : "Low"),
                pivot: (x, y + way * r, z),
                axis: (1, 0, 0),
                degrees: 68 * way,
                breaksIn
            );
            // In the middle of the ship the blade at 44 degrees appears on both sides.
            foreach (double degrees in x > 0 ? new[] { -44.0, 0, 44 } : [0, 44])
            {
                var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
                double up = way * cos;
                Blade(
                    ship,
                    from: (x + 0.86 * r * sin, y + 0.86 * r * up, z - 0.18 * r),
                    to: (x + 1.6 * r * sin, y + 1.77 * r * up, z + 1.38 * r),
                    width: 1.15 * r
                );
            }
        }
    }
}
