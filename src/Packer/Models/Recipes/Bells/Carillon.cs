namespace Vimra.Packer;

/// <summary>
/// Boss: the ninth bell, in three hoops that tumble around it. Shots reach the bell only between them. The hoops break from the
/// outermost inwards, and without them the bell rings by itself.
/// </summary>
public sealed class Carillon : Bell
{
    public override int Seed => 76;
    public override float Scale => 5;
    public override int TextureSize => 2048;

    // Seconds in which the inner hoop turns once. All other motions fit into two of its turns.
    const double Round = 12;

    public override void Build(ShipBuilder ship)
    {
        Cup(ship, 0, 0, 7, radius: 10, sides: 24);
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(22.5 + 45 * i));
            ship.Arm(
                Outline.Slab,
                Coat.Accent,
                up: (sin, cos, 0),
                (X: 9.6 * sin, Y: 9.6 * cos, Z: 5.4, Width: 1.6, Height: 1.4),
                (7.4 * sin, 7.4 * cos, 0.4, 1.4, 1.2, Edge),
                (6 * sin, 6 * cos, -5, 1, 1)
            );
        }
        using (ship.Beating("clapper", pivot: (0, 0, -3), axis: (0, 1, 0), degrees: 30, seconds: Round / 4))
            Clapper(ship, 0, 0, 8, radius: 10);
        ship.Point("tranMultiTarget", 0, 0, 8);
        BuildHoop(ship, "hoopInner", radius: 14, axis: (0, 1, 0.1), seconds: Round, breaksIn: "Damage3", guns: 2);
        BuildHoop(ship, "hoopMiddle", 19.5, (1, 0.1, 0), 2 * Round, "Damage2", guns: 3);
        BuildHoop(ship, "hoopOuter", 25.5, (0.7, 0.7, 0), 2 * Round, "Damage1", guns: 4);
        ship.Engine(3.4, 0, -16, radius: 2, length: 6, Coat.Second, sides: 12);
        foreach (double y in new[] { -6.0, 0, 6 })
            ship.Point("tranWeapon", 9, y, -4);
    }

    // The lamps shine to one side only, so a hoop looks the same after a whole turn, not after half of one.
    static void BuildHoop(
        ShipBuilder ship,
        string name,
        double radius,
        (double, double, double) axis,
        double seconds,
        string breaksIn,
        int guns
    )
    {
        // A pivot at 0,0,0 would stand for the middle of what is built, which is only the right half of the hoop.
        using var _ = ship.Turning(name, pivot: (0, 0, 0.01), axis, alike: 1, seconds, breaksIn);
        var hoop = ship.Hoop(Outline.Board, Coat.Second, middle: (0, 0, 0), radius, length: 3.4, thickness: 1.8);
        ship.Strip(hoop, along: (0.98 * radius, -0.98 * radius), around: (0.62, 0.68));
        for (int i = 0; i < guns; i++)
        {
            var (sin, cos) = Math.SinCos(Math.PI * (i + 0.5) / guns);
            ship.Turned(
                Coat.Glow,
                at: (radius * sin, radius * cos, 1.4),
                sides: 10,
                (Ahead: 1.8, Radius: 0.4),
                (1.4, 1.2, Coat.Accent),
                (0.8, 2.0, Coat.Hull),
                (-1.6, 2.4, Coat.Accent),
                (-4.4, 1.4)
            );
            ship.Point("tranTurrets", radius * sin, radius * cos, 3.4);
        }
        ship.Point("tranMultiTarget", 0, radius, 0);
    }
}
