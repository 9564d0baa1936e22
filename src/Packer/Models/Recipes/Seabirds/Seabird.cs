namespace Vimra.Packer;

/// <summary>
/// Ships of Solace: slender rounded bodies, widest behind the middle; thin wings that start at the tail and reach
/// forward and up, with open air between wing and body.
/// </summary>
public abstract class Seabird : ModelRecipe
{
    /// <summary>Warm white, slate and coral, with clear blue light.</summary>
    protected static readonly Palette Early = new()
    {
        Hull = Finish.Of(0xd9d4c8, roughness: 0.42f, metal: 0.1f),
        Second = Finish.Of(0x5b6b78, 0.45f, 0.4f),
        Accent = Finish.Of(0xe2632c, 0.4f, 0.1f),
        Metal = Finish.Of(0x454a50, 0.38f, 0.9f),
        Worn = Finish.Of(0x9a9ea2, 0.3f, 1),
        Wear = 0.42f,
        Glow = new(0.30f, 0.78f, 1),
    };

    /// <summary>Porcelain over night blue, with gold.</summary>
    protected static readonly Palette Late = Early with
    {
        Hull = Finish.Of(0xe4e6e8, 0.3f, 0.1f),
        Second = Finish.Of(0x27374f, 0.35f, 0.5f),
        Accent = Finish.Of(0xd9a441, 0.3f, 0.8f),
        Wear = 0.25f,
        Glow = new(0.22f, 0.85f, 0.95f),
    };

    public override Palette Palette => Early;

    /// <summary>Fine panels that follow the flow, a few of them in the second paint.</summary>
    public override PanelStyle Panels =>
        new()
        {
            Length = 1.5f,
            Width = 0.62f,
            Line = 0.022f,
            Contrast = 0.17f,
            SecondPaint = 0.08f,
            Hatches = 0.16f,
            Vents = 0.07f,
        };

    public override IReadOnlyDictionary<string, Palette> Decals =>
        new Dictionary<string, Palette>
        {
            ["Dusk"] = Palette with
            {
                Hull = Finish.Of(0x34465f, 0.35f, 0.3f),
                Second = Finish.Of(0xc9c2b2, 0.4f, 0.1f),
                Accent = Finish.Of(0xe8743a, 0.4f, 0.1f),
            },
            ["Reed"] = Palette with
            {
                Hull = Finish.Of(0xa9b48f, 0.42f, 0.1f),
                Second = Finish.Of(0x3f4a3a, 0.45f, 0.2f),
                Accent = Finish.Of(0xe0b23c, 0.4f, 0.2f),
            },
        };

    /// <summary>A rounded back over a sharp waterline and a shallow keel.</summary>
    protected static readonly Outline Body = Outline.Half(
        new(0, 1),
        new(0.5f, 0.94f, Round: 0.9f),
        new(1, 0.5f, 0.2f),
        new(0.72f, 0.12f, 0.5f),
        new(0, 0)
    );
}
