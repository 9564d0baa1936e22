namespace Vimra.Packer;

/// <summary>A stretch of the water tank. It has burst, and the ice winds about its inside.</summary>
public sealed class TankWagon : Convoy
{
    public override int Seed => 143;

    const double Radius = 31;

    public override void Build(ShipBuilder ship)
    {
        ship.Hoop(Outline.Board, Coat.Hull, middle: (0, 0, Length / 2), Radius, Length, thickness: 2, from: 0, to: 24);
        ship.Hoop(Outline.Board, Coat.Second, (0, 0, Length / 2), Radius, Length, 2, from: 52, to: 128);
        ship.Hoop(Outline.Board, Coat.Hull, (0, 0, Length / 2), Radius, Length, 2, from: 156, to: 180);
        ship.Hoop(Outline.Frame, Coat.Metal, (0, 0, 1.5), Radius - 0.4, 3, -2.4);
        ship.Hoop(Outline.Board, Coat.Accent, (0, 0, 13), Radius + 2, 2, 1, from: 52, to: 128);
        // Parts at x below 0 stand on one side only: there the ice has burst the tank, and winds on.
        Ice(ship, (X: -26, Y: -14, Z: 2, Size: 7), (-21, -21, 8, 9), (-13, -27, 14, 6));
        Ice(ship, (-29, 6, 4, 5), (-28, -4, 9, 6), (-25, -13, 15, 4));
        Ice(ship, (-10, -28, 0, 4), (-3, -29, 7, 5), (-1, -29.5, 14, 3));
    }

    static void Ice(ShipBuilder ship, params ReadOnlySpan<(double X, double Y, double Z, double Size)> way)
    {
        var joints = new Joint[way.Length];
        for (int i = 0; i < way.Length; i++)
            joints[i] = new(way[i].X, way[i].Y, way[i].Z, way[i].Size, 0.6 * way[i].Size, Edge);
        ship.Arm(Outline.Slab, Coat.Glass, up: (0, 1, 0), joints);
    }
}
