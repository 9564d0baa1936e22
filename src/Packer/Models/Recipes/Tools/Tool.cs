namespace Vimra.Packer;

/// <summary>
/// Ships of Vigil: heavy faceted heads with the mass in front; thick arms that start at the head and bend back and
/// down, closing around the body like a grip.
/// </summary>
public abstract class Tool : ModelRecipe
{
    /// <summary>Blackened iron and worn bronze, with the violet light of late dusk.</summary>
    protected static readonly Palette Early = new()
    {
        Hull = Finish.Of(0x3a3a44, roughness: 0.4f, metal: 0.6f),
        Second = Finish.Of(0x24242b, 0.45f, 0.6f),
        Accent = Finish.Of(0x4c50a0, 0.38f, 0.4f),
        Metal = Finish.Of(0x5a4a3c, 0.35f, 0.9f),
        Worn = Finish.Of(0xb08050, 0.3f, 1),
        Wear = 0.56f,
        Glow = new(0.40f, 0.42f, 1),
    };

    /// <summary>Violet black with pale edges, split open over cold light.</summary>
    protected static readonly Palette Late = Early with
    {
        Hull = Finish.Of(0x2e2b38, 0.32f, 0.6f),
        Second = Finish.Of(0x1d1b25, 0.4f, 0.6f),
        Accent = Finish.Of(0x3f3a78, 0.3f, 0.6f),
        Worn = Finish.Of(0xc9b79a, 0.25f, 1),
        Wear = 0.5f,
        Glow = new(0.36f, 0.30f, 1),
    };

    public override Palette Palette => Early;

    public override IReadOnlyDictionary<string, Palette> Decals =>
        new Dictionary<string, Palette>
        {
            ["Bone"] = Palette with
            {
                Hull = Finish.Of(0xa89f8c, 0.45f, 0.2f),
                Second = Finish.Of(0x2b2a2e, 0.45f, 0.5f),
                Accent = Finish.Of(0x2b2a2e, 0.35f, 0.5f),
                Worn = Finish.Of(0x4a3a2c, 0.5f, 0.6f),
            },
            ["Verdigris"] = Palette with
            {
                Hull = Finish.Of(0x2c4a48, 0.4f, 0.6f),
                Second = Finish.Of(0x1d2a2c, 0.45f, 0.6f),
                Accent = Finish.Of(0x9a5a2e, 0.35f, 0.8f),
            },
        };

    /// <summary>A flat top, cut shoulders and a narrower sole.</summary>
    protected static readonly Outline Block = Outline.Half(
        new(0, 1),
        new(0.5f, 1),
        new(0.92f, 0.7f),
        new(1, 0.42f),
        new(0.7f, 0.08f),
        new(0.3f, 0),
        new(0, 0)
    );

    /// <summary>The section of an arm: a thick wedge with flat cuts.</summary>
    protected static readonly Outline Pick = Outline.Loop(
        new(0, 0),
        new(0.3f, 0.5f),
        new(0.72f, 0.4f),
        new(1, 0),
        new(0.72f, -0.4f),
        new(0.3f, -0.5f)
    );
}
