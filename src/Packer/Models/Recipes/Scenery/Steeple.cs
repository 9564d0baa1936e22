namespace Vimra.Packer;

/// <summary>One of the nine bells, in the frame that has held it for longer than anyone remembers.</summary>
public sealed class Steeple : Scenery
{
    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x3e6a60, roughness: 0.6f, metal: 0.3f),
            Accent = Finish.Of(0x8a5c34, 0.5f, 0.6f),
            Glow = new(0.5f, 0.3f, 0.12f),
        };
    public override int Seed => 97;

    public override void Build(ShipBuilder ship)
    {
        // The bell hangs with its mouth down; it is built of rings one above the other.
        double[] heights = [-14, -12, -6, 4, 10, 12],
            radii = [14, 13, 9, 7.4, 5, 1];
        for (int i = 0; i + 1 < heights.Length; i++)
        for (int k = 0; k < 4; k++)
        {
            double from = Math.PI * k / 4,
                to = Math.PI * (k + 1) / 4;
            ship.Arm(
                Outline.Beam,
                i == 0 ? Coat.Accent : Coat.Hull,
                up: (Math.Sin((from + to) / 2), 0.4, Math.Cos((from + to) / 2)),
                (
                    X: radii[i] * Math.Sin((from + to) / 2),
                    Y: heights[i],
                    Z: radii[i] * Math.Cos((from + to) / 2),
                    Width: 0.8 * radii[i],
                    Height: 1
                ),
                (
                    radii[i + 1] * Math.Sin((from + to) / 2),
                    heights[i + 1],
                    radii[i + 1] * Math.Cos((from + to) / 2),
                    0.8 * radii[i + 1],
                    1
                )
            );
        }
        ship.Wing(
            Outline.Board,
            Coat.Second,
            (X: 0, Y: 15, Front: 2.5, Back: -2.5, Thickness: 4),
            (24, 15, 2.5, -2.5, 4, Edge),
            (26, -40, 3.5, -3.5, 3)
        );
        ship.Wing(Outline.Blade, Coat.Accent, (0, 17, 2, -2, 2), (0, 30, 0.4, -0.4, 0.4));
    }
}
