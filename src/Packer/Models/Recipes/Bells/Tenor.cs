namespace Vimra.Packer;

/// <summary>Gunship: a great bell under a crown of small ones, which fall first.</summary>
public sealed class Tenor : Bell
{
    public override int Seed => 75;
    public override float Scale => 2;

    public override void Build(ShipBuilder ship)
    {
        Cup(ship, 0, 0, 3.6, 4.4, sides: 18);
        using (ship.Beating("clapper", pivot: (0, 0, -0.6), axis: (0, 1, 0), degrees: 26, seconds: 1.6))
            Clapper(ship, 0, 0, 3.8, 4.0);
        var hoop = ship.Hoop(Outline.Board, Coat.Second, (0, 0, -0.6), 5.4, 1.6, 0.8, from: 50, to: 180);
        ship.Strip(hoop, along: (3.2, -5.0), around: (0.62, 0.68));
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(48 * i));
            using (
                ship.Beating(
                    "bell" + "ABC"[i],
                    pivot: (6.6 * sin, 6.6 * cos, -1.4),
                    axis: (1, 0, 0),
                    degrees: 30,
                    seconds: 1.6,
                    breaksIn: "Damage" + (3 - i)
                )
            )
            {
                ship.Arm(
                    Outline.Slab,
                    Coat.Accent,
                    (0, 0, 1),
                    (4.0 * sin, 4.0 * cos, -1.4, 0.9, 1.2),
                    (6.6 * sin, 6.6 * cos, -1.2, 0.6, 0.8)
                );
                Cup(ship, 7.0 * sin, 7.0 * cos, 1.0, 1.5, sides: 10);
                ship.Point("tranTurrets", 7.0 * sin, 7.0 * cos, 1.4);
            }
        }
        ship.Engine(1.6, -0.6, -6.2, 0.9, 2.6, Coat.Second, sides: 10);
    }
}
