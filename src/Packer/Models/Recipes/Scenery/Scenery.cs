namespace Vimra.Packer;

/// <summary>
/// Things that pass by behind a battle. Large, dark and simple, they give a place its depth, and nothing on them is as bright as
/// a shot.
/// </summary>
public abstract class Scenery : ModelRecipe
{
    /// <summary>Weathered steel with a few lamps.</summary>
    protected static readonly Palette Steel = new()
    {
        Hull = Finish.Of(0x667078, roughness: 0.6f, metal: 0.3f),
        Second = Finish.Of(0x2e363e, 0.6f, 0.4f),
        Accent = Finish.Of(0x74492a, 0.6f, 0.2f),
        Metal = Finish.Of(0x3e444a, 0.5f, 0.8f),
        Worn = Finish.Of(0x8c9298, 0.5f, 0.8f),
        Wear = 0.4f,
        Glow = new(0.55f, 0.42f, 0.26f),
        Lamp = new(0.6f, 0.42f, 0.25f),
        Spill = 1.2f,
    };

    /// <summary>Panels for rock, ice and glass: nothing that has grown has seams.</summary>
    protected static readonly PanelStyle Rock = new()
    {
        Length = 40,
        Width = 40,
        SecondPaint = 0,
        Hatches = 0,
        Vents = 0,
    };

    /// <summary>A bar without bevels, of which there can be many.</summary>
    protected static readonly Outline Bar = Outline.Loop(
        new(-0.5f, 0.5f, Corner.Soft),
        new(0.5f, 0.5f, Corner.Soft),
        new(0.5f, -0.5f, Corner.Soft),
        new(-0.5f, -0.5f, Corner.Soft)
    );

    public override Palette Palette => Steel;
    public override bool IsShip => false;
    public override float Scale => 4;
    public override int TextureSize => 512;
}
