/*
 * Lays a glowing sheet under three rows of four rough slabs, so that light shows in the gaps
 * between them. Place, size and coat of the slabs come from one generator started with Seed, which
 * repeats the same ground at each build. Furrow shares the palette, the panels and the sheet, but
 * lays beds in place of slabs.
 */
namespace Vimra.Packer;

/// <summary>
/// Ground of the Cinder Steps: slabs of burnt rock that drift on embers. It fits to itself and to <see cref="Furrow"/>.
/// </summary>
public class Scoria : Ground
{
    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x2a2728, roughness: 0.95f, metal: 0),
            Second = Finish.Of(0x1d191a, 0.95f, 0),
            Accent = Finish.Of(0x35302f, 0.95f, 0),
            Metal = Finish.Of(0x151213, 0.95f, 0),
            Worn = Finish.Of(0x46372f, 0.95f, 0),
            Glow = new(0.11f, 0.02f, 0.004f),
            Lamp = new(0.2f, 0.05f, 0.01f),
            Spill = 0.5f,
        };
    public override int Seed => 121;

    // Cracks, not seams
    public override PanelStyle Panels =>
        Rock with
        {
            Length = 1.5f,
            Width = 1.1f,
            Line = 0.05f,
            Contrast = 0.16f,
            SecondPaint = 0.12f,
        };

    public override void Build(ShipBuilder ship)
    {
        Embers(ship);
        // The draws depend on their order: one more or one fewer changes all slabs that follow.
        var dice = new Random(Seed);
        const int across = 4,
            along = 3;
        const double wide = Wide / across,
            deep = Long / along;
        for (int k = 0; k < along; k++)
        for (int i = 0; i < across; i++)
        {
            // Rows are shifted like bricks: even ones start at x -3.75, odd ones at -8.75, with
            // 12.5 from slab to slab, give or take 0.8.
            double x = -wide * (i + (k % 2 == 0 ? 0.3 : 0.7)) + Off(0.8),
                z = deep * (k + 0.5) - Long / 2 + Off(0.8),
                high = 1.2 + 1.6 * dice.NextDouble();
            var coat = dice.Next(3) switch
            {
                0 => Coat.Second,
                1 => Coat.Accent,
                _ => Coat.Hull,
            };
            // The middle is 0.98 to 1.1 of the 12.5 between slabs, so neighbours nearly meet or
            // overlap there; the narrower ends leave the cracks open.
            ship.Arm(
                Bar,
                coat,
                up: (0, 1, 0),
                (X: x + Off(1.5), Y: 0, Z: z - 0.5 * deep, Width: wide * Share(0.75, 1), Height: high),
                (x, 0.1, z + Off(2), wide * Share(0.98, 1.1), high + 0.4, Edge),
                (x + Off(1.5), 0, z + 0.5 * deep, wide * Share(0.75, 1), high)
            );
        }

        // Spreads evenly to both sides of 0: a draw of 0.75 turns 0.8 into 0.4.
        double Off(double most) => most * (2 * dice.NextDouble() - 1);
        double Share(double from, double to) => double.Lerp(from, to, dice.NextDouble());
    }

    /// <summary>The glow in all cracks.</summary>
    protected static void Embers(ShipBuilder ship) =>
        ship.Wing(
            Outline.Beam,
            Coat.Glow,
            (X: -Wide, Y: -0.6, Front: Long, Back: 0, Thickness: 1),
            (0, -0.6, Long, 0, 1)
        );
}
