namespace Vimra.Packer;

/// <summary>
/// Parts of the great clock: blackened brass under the dust of a hundred years, with lamps for those who wind it.
/// </summary>
public abstract class Clockwork : Scenery
{
    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x57472f, roughness: 0.46f, metal: 0.7f),
            Second = Finish.Of(0x282320, 0.5f, 0.6f),
            Accent = Finish.Of(0x6b5230, 0.4f, 0.8f),
            Metal = Finish.Of(0x2c2a34, 0.4f, 0.8f),
            Worn = Finish.Of(0x8c7448, 0.35f, 1),
            Wear = 0.4f,
            Glow = new(0.62f, 0.40f, 0.16f),
        };

    public override PanelStyle Panels =>
        new()
        {
            Length = 5,
            Width = 3,
            Hatches = 0,
            Vents = 0,
            SecondPaint = 0.04f,
        };

    /// <summary>
    /// A bar from the middle outwards. If it lies at x above 0, it is built on the other side too, like all parts of a model; bars
    /// from 180 to 360 degrees, or below 0, are built only once.
    /// </summary>
    /// <param name="degrees">Clockwise from the top.</param>
    /// <param name="joints">Each with its distance from the middle, its width and its depth.</param>
    protected static void Spoke(
        ShipBuilder ship,
        Outline outline,
        Coat coat,
        double degrees,
        params ReadOnlySpan<(double Out, double Width, double Depth)> joints
    )
    {
        var (sin, cos) = Math.SinCos(double.DegreesToRadians(degrees));
        // The sine of a half turn is not quite 0, and would build the bar twice.
        sin = Math.Round(sin, 6);
        var way = new Joint[joints.Length];
        for (int i = 0; i < joints.Length; i++)
            way[i] = new(joints[i].Out * sin, joints[i].Out * cos, 0, joints[i].Width, joints[i].Depth);
        ship.Arm(outline, coat, up: (0, 0, 1), way);
    }
}
