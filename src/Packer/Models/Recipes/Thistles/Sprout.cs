namespace Vimra.Packer;

/// <summary>
/// A thistle that has taken root: a bud on a stem, with a collar of leaves flat on the ground. It looks up, and spits thorns.
/// </summary>
public sealed class Sprout : Thistle
{
    public override int Seed => 40;
    public override int TextureSize => 512;

    public override void Build(ShipBuilder ship)
    {
        // The stem runs down into the ash.
        ship.Turned(
            Coat.Accent,
            at: (0, 0, 0),
            sides: 6,
            (Ahead: 4.4, Radius: 0.1),
            (3.4, 0.9, Coat.Glow),
            (2.9, 1.2, Coat.Hull),
            (1.4, 1.9, Edge),
            (-0.6, 1.2, Coat.Second),
            (-1.4, 0.6),
            (-5, 0.8)
        );
        // Three sepals that open and close round the bud
        LooseThorns(
            ship,
            "sepal",
            pivot: 1.4,
            Coat.Hull,
            (Radius: 1.5, Front: 1.6, Back: -0.6, Thickness: 1.4),
            (3.1, 3.4, 1.8, 1.2),
            (3, 5.4, 4.9, 0.2)
        );
        // The collar: broad leaves, low and ragged
        foreach (double degrees in new[] { 0.0, 60, 120, 180 })
        {
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
            ship.Arm(
                Thorn,
                Coat.Second,
                up: (0, 0, 1),
                (X: 0.6 * sin, Y: 0.6 * cos, Z: -2.6, Width: 1.6, Height: 0.6),
                (3.6 * sin, 3.6 * cos, -1.6, 2.8, 0.5, Edge),
                (6.6 * sin, 6.6 * cos, -2.8, 0.1, 0.1)
            );
        }
        ship.Point("tranTurrets", 0, 0, 4.4);
    }
}
