namespace Vimra.Packer;

/// <summary>A ring of a station's tunnel, wide enough to fight in.</summary>
public sealed class Throat : Scenery
{
    public override int Seed => 92;
    public override float Reach => 30;
    public override PanelStyle Panels => new() { Windows = 0.1f, Hatches = 0.1f };

    public override void Build(ShipBuilder ship)
    {
        ship.Hoop(Outline.Board, Coat.Second, middle: (0, 0, 0), radius: 74, length: 52, thickness: 8);
        ship.Hoop(Outline.Frame, Coat.Hull, (0, 0, 20), radius: 69, length: 9, thickness: -8);
        foreach (double degrees in new[] { 22.0, 67, 112, 157 })
        {
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
            double x = 67 * sin,
                y = 67 * cos;
            // Beams along the wall, with a lamp at their end
            ship.Arm(
                Bar,
                Coat.Metal,
                up: (sin, cos, 0),
                (X: x, Y: y, Z: -24, Width: 7, Height: 5, Edge: Coat.Glow),
                (x, y, -22.5, 7, 5, Coat.Accent),
                (x, y, -16, 7, 5, Coat.Metal),
                (x, y, 18, 7, 5)
            );
        }
        // A box under the ceiling
        ship.Wing(Outline.Board, Coat.Metal, (X: 0, Y: 69, Front: 6, Back: -6, Thickness: 6), (9, 67, 6, -6, 6));
    }
}
