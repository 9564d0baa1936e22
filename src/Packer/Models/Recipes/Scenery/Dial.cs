namespace Vimra.Packer;

/// <summary>The face of the great clock. It has no middle: one can fly through it, at two minutes to twelve.</summary>
public sealed class Dial : Clockwork
{
    public override int Seed => 112;
    public override int TextureSize => 1024;

    public override void Build(ShipBuilder ship)
    {
        ship.Hoop(Outline.Board, Coat.Hull, middle: (0, 0, 0), radius: 66, length: 5, thickness: 5);
        ship.Hoop(Outline.Frame, Coat.Accent, (0, 0, 0), radius: 48, length: 3, thickness: 2);
        for (int hour = 0; hour <= 6; hour++)
        {
            double width = hour % 3 == 0 ? 4.4 : 2.6;
            Spoke(
                ship,
                Outline.Slab,
                Coat.Metal,
                degrees: 30 * hour,
                (Out: 49, Width: width + 2, Depth: 2.4),
                (67, width + 3, 2.4)
            );
            Spoke(ship, Bar, Coat.Glow, 30 * hour, (52, 0.4 * width, 3.4), (63, 0.6 * width, 3.4));
        }
        for (int minute = 6; minute < 180; minute += 6)
            if (minute % 30 != 0)
                Spoke(ship, Bar, Coat.Second, minute, (62, 0.7, 2), (67, 0.7, 2));
        // Both hands hang from the rim. Parts at x below 0 stand on one side only.
        Spoke(ship, Outline.Slab, Coat.Accent, -5, (70, 3, 2), (58, 5, 2.4), (50, 2, 2), (30, 0.6, 1.2));
        Spoke(ship, Outline.Slab, Coat.Accent, -13, (70, 3, 2), (60, 7, 2.4), (52, 3, 2), (40, 0.8, 1.2));
    }
}
