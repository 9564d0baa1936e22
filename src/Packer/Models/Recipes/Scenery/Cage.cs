namespace Vimra.Packer;

/// <summary>
/// A stretch of the frame that holds the wheels of the great clock. It has no beam below: in the view from above that would lie
/// behind the ships.
/// </summary>
public sealed class Cage : Clockwork
{
    // Half the width of the frame. Its columns and lamps stand a little further in.
    const double Half = 38;

    public override int Seed => 114;

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(
            Outline.Frame,
            Coat.Hull,
            (X: 30, Y: -44, Front: 2, Back: -2, Thickness: 2),
            (Half, -24, 3, -3, 5, Edge),
            (Half, 20, 3, -3, 5, Edge),
            (29, 31, 3, -3, 5, Edge),
            (0, 33, 3, -3, 4)
        );
        foreach (int y in (int[])[-26, 28])
        {
            const double x = Half - 2;
            ship.Arm(
                Outline.Slab,
                Coat.Second,
                up: (0, 1, 0),
                (X: x, Y: y, Z: 2, Width: 3.4, Height: 3.4),
                (x, y, 58, 3.4, 3.4)
            );
            foreach (int z in (int[])[10, 30, 50])
                ship.Arm(Bar, Coat.Accent, (0, 1, 0), (x, y, z, 4.6, 4.6), (x, y, z + 2.4, 4.6, 4.6));
        }
        foreach (int y in (int[])[-8, 10])
            ship.Turned(Coat.Glow, at: (Half - 3, y, -2.6), sides: 6, (Ahead: 0, Radius: 0.1), (-0.7, 0.6), (-1, 0.1));
    }
}
