namespace Vimra.Packer;

/// <summary>A piece of a ring of ice and salt glass.</summary>
public sealed class Berg : Scenery
{
    public override Palette Palette =>
        Steel with
        {
            Hull = Finish.Of(0x2c3e47, roughness: 0.3f, metal: 0.1f),
            Second = Finish.Of(0x1a2a33, 0.35f, 0.1f),
            Accent = Finish.Of(0x42545b, 0.25f, 0.1f),
            Worn = Finish.Of(0x4a5c63, 0.4f, 0),
            Glow = new(0.2f, 0.4f, 0.5f),
        };
    public override int Seed => 93;
    public override PanelStyle Panels => Rock;

    static readonly Outline Splinter = Outline.Loop(
        new(-0.5f, 0.08f),
        new(0.06f, 0.5f),
        new(0.5f, -0.06f),
        new(-0.1f, -0.5f)
    );

    public override void Build(ShipBuilder ship)
    {
        // Slabs that have grown side by side. They are blunt at both ends, as points all around are a mark of enemies. Parts at x
        // below 0 stand on one side only, so that no two sides are alike.
        foreach (
            var (x, z, low, high, width, coat) in new[]
            {
                (-3.0, 0.0, -17.0, 20.0, 15.0, Coat.Hull),
                (-10, 4, -20, 8, 13, Coat.Second),
                (-7, -7, -9, 14, 12, Coat.Accent),
                (-4, 8, -13, 5, 11, Coat.Hull),
            }
        )
            ship.Arm(
                Splinter,
                coat,
                up: (0, 0, 1),
                (X: x + 0.1 * low, Y: low, Z: z, Width: 0.5 * width, Height: 0.35 * width),
                (x + 0.07 * low, 0.7 * low, z, width, 0.8 * width, Edge),
                (x + 0.07 * high, 0.7 * high, z, 0.9 * width, 0.75 * width, Edge),
                (x + 0.1 * high, high, z, 0.4 * width, 0.25 * width)
            );
    }
}
