namespace Vimra.Packer;

/// <summary>The end of the round hall: a ring that opens to space like an eye, with six lids drawn back around it.</summary>
public sealed class SolaceLateGate : Room
{
    public override Palette Palette => Porcelain with { Glow = new(0.66f, 0.42f, 0.30f) };
    public override int Seed => 44;
    public override PanelStyle Panels => new() { Windows = 0.03f, SecondPaint = 0 };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(Outline.Board, Coat.Second, Arc(radius: 15.4, front: 2, back: 0.6, thickness: 7));
        ship.Wing(Outline.Portal, Coat.Hull, Arc(11.2, 1.8, -1.8, 2.2, steps: 24));
        // The lids. Between its ends each bulges outwards a little.
        for (int i = 0; i < 3; i++)
        {
            double turn = 18 + 46 * i;
            var (fromX, fromY) = Round(radius: 12.6, degrees: turn);
            var (toX, toY) = Round(14.6, turn + 30);
            ship.Arm(
                Outline.Slab,
                Coat.Hull,
                up: (0, 0, 1),
                (X: fromX, Y: fromY, Z: 0.2, Width: 0.6, Height: 0.8),
                ((fromX + toX) / 2 * 1.06, (fromY + toY - 2 * Middle) / 2 * 1.06 + Middle, -0.3, 2.6, 0.9, Edge),
                (toX, toY, 0.2, 0.4, 0.8)
            );
        }
    }
}
