namespace Vimra.Packer;

/// <summary>A piece of a ring of ice and salt glass.</summary>
public sealed class Berg : Scenery
{
    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x4c6874, 0.3f, 0.1f),
            Second = Finish.Of(0x263c48, 0.35f, 0.1f),
            Accent = Finish.Of(0x6e8890, 0.25f, 0.1f),
            Worn = Finish.Of(0x7c949c, 0.4f, 0),
            Glow = new(0.2f, 0.4f, 0.5f),
        };
    public override int Seed => 93;
    public override PanelStyle Panels =>
        new()
        {
            Length = 40,
            Width = 40,
            Odd = 0,
            Hatches = 0,
            Vents = 0,
        };

    static readonly Outline Splinter = Outline.Loop(
        new(-0.5f, 0.08f),
        new(0.06f, 0.5f),
        new(0.5f, -0.06f),
        new(-0.1f, -0.5f)
    );

    public override void Build(ShipBuilder ship)
    {
        // What lies at x below 0 stands on one side only, so that no two sides are alike.
        foreach (
            var (x, y, z, width, coat) in new[]
            {
                (-0.1, 22.0, 5.0, 9.0, Coat.Hull),
                (-17, 8, -7, 8, Coat.Accent),
                (-9, -17, 7, 9, Coat.Hull),
                (-5, -4, -20, 8, Coat.Second),
                (-4, 6, 17, 7, Coat.Second),
            }
        )
            ship.Arm(
                Splinter,
                coat,
                Math.Abs(z) > 10 ? (0, 1, 0) : (0, 0, 1),
                (-0.01, -0.2 * y, -0.2 * z, 0.7 * width, 0.6 * width),
                (0.34 * x, 0.34 * y, 0.34 * z, width, 0.9 * width, Edge),
                (x, y, z, 0.2, 0.2)
            );
    }
}
