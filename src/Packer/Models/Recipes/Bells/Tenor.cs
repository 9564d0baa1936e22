/*
 * Builds the right half and the middle of the ship: a great cup with a beating clapper, an arc of
 * hoop, and small bells that swing and break one by one. One loop index picks the angle, the
 * part's letter and the damage stage of each small bell, so these must stay in step.
 */
namespace Vimra.Packer;

/// <summary>Gunship: a great bell under a crown of small ones, which fall first.</summary>
public sealed class Tenor : Bell
{
    public override int Seed => 75;
    public override float Scale => 2;

    public override void Build(ShipBuilder ship)
    {
        Cup(ship, 0, 0, 3.6, radius: 4.4, sides: 18);
        // The pivot lies just behind the clapper's rear end at 3.8 - 0.96 * 4.0 = -0.04, so the
        // tip makes the widest swing.
        using (ship.Beating("clapper", pivot: (0, 0, -0.6), axis: (0, 1, 0), degrees: 26, seconds: 1.6))
            Clapper(ship, 0, 0, 3.8, radius: 4.0);
        var hoop = ship.Hoop(
            Outline.Board,
            Coat.Second,
            middle: (0, 0, -0.6),
            radius: 5.4,
            length: 1.6,
            thickness: 0.8,
            from: 50,
            to: 180
        );
        ship.Strip(hoop, along: (3.2, -5.0), around: (0.62, 0.68));
        // The small bells, from the top to the sides. The lowest ones fall first.
        string[] breaksIn = ["Damage3", "Damage2", "Damage1"];
        // A fourth stage would also need a fourth letter, or "ABC"[3] throws.
        for (int i = 0; i < breaksIn.Length; i++)
        {
            // Gives 0, 48 and 96 degrees from the top. The first bell sits on the middle line at x
            // = 0, the last just below half height: 7.0 * cos 96° = -0.73.
            var (sin, cos) = Math.SinCos(double.DegreesToRadians(48 * i));
            using (
                ship.Beating(
                    "bell" + "ABC"[i],
                    pivot: (6.6 * sin, 6.6 * cos, -1.4),
                    axis: (1, 0, 0),
                    degrees: 30,
                    seconds: 1.6,
                    breaksIn[i]
                )
            )
            {
                // The arm ends at the pivot's distance of 6.6, within the crown of the small cup,
                // so the joint stays covered as the bell swings.
                ship.Arm(
                    Outline.Slab,
                    Coat.Accent,
                    up: (0, 0, 1),
                    (X: 4.0 * sin, Y: 4.0 * cos, Z: -1.4, Width: 0.9, Height: 1.2),
                    (6.6 * sin, 6.6 * cos, -1.2, 0.6, 0.8)
                );
                Cup(ship, 7.0 * sin, 7.0 * cos, 1.0, 1.5, sides: 10);
                ship.Point("tranTurrets", 7.0 * sin, 7.0 * cos, 1.4);
            }
        }
        ship.Engine(1.6, -0.6, -6.2, radius: 0.9, length: 2.6, Coat.Second, sides: 10);
    }
}
