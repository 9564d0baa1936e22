namespace Vimra.Packer;

/// <summary>
/// Pieces of the sluice in the tide wall. All are equally long and fit in any order, also the other way round. Walls stand at x below
/// 0, with their face towards the middle of the way.
/// </summary>
public abstract class Sluice : Scenery
{
    /// <summary>The length of a piece; its middle lies at z 0.</summary>
    protected const double Long = 40;

    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x5a666c, roughness: 0.75f, metal: 0.1f),
            Second = Finish.Of(0x39454b, 0.8f, 0.1f),
            Accent = Finish.Of(0x5c4230, 0.75f, 0.1f),
            Metal = Finish.Of(0x2c3438, 0.55f, 0.6f),
            Glass = Finish.Of(0x0b1a1e, 0.42f, 0),
            Glow = new(0.42f, 0.30f, 0.16f),
        };

    public override PanelStyle Panels =>
        new()
        {
            Length = 2.4f,
            Width = 1.3f,
            Line = 0.03f,
            Contrast = 0.1f,
            SecondPaint = 0.1f,
            Hatches = 0.03f,
            Vents = 0.03f,
            Windows = 0.04f,
        };

    /// <summary>
    /// A course of the wall, from one height to another. Its face lies some metres behind the line of the quay.
    /// </summary>
    protected static void Course(ShipBuilder ship, Coat coat, double from, double to, double behind, double leans = 0)
    {
        const double thick = 12;
        double x = -behind - thick / 2;
        // A beam lies around its back, so these reach from one end of the piece to the other.
        ship.Wing(
            Outline.Beam,
            coat,
            (X: x - leans, Y: to, Front: Long, Back: 0, Thickness: thick),
            (x, from, Long, 0, thick)
        );
    }

    /// <summary>A wall behind all courses, so that no light falls through.</summary>
    protected static void Back(ShipBuilder ship) =>
        ship.Wing(Outline.Beam, Coat.Second, (-14, 64, Long, 0, 6), (-14, 0, Long, 0, 6));

    /// <summary>A pier before the wall. Its face lies on the line of the quay.</summary>
    protected static void Pier(ShipBuilder ship, Coat coat, double z, double wide, double high, double reach)
    {
        double x = -reach;
        ship.Wing(
            Outline.Board,
            coat,
            (x - 0.5 * reach, high, z + 0.4 * wide, z - 0.4 * wide, reach),
            (x, 0.8 * high, z + wide / 2, z - wide / 2, 2 * reach, Edge),
            (x, 0, z + wide / 2, z - wide / 2, 2 * reach)
        );
    }
}
