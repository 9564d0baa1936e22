namespace Vimra.Packer;

/// <summary>
/// Small things that ships of both sides set down or send off in battle: turned bodies in plain steel, so that nobody
/// takes them for a ship.
/// </summary>
public abstract class Device : ModelRecipe
{
    public override Palette Palette { get; } =
        new()
        {
            Hull = Finish.Of(0xaab0b6, roughness: 0.4f, metal: 0.4f),
            Second = Finish.Of(0x3b434d, 0.45f, 0.5f),
            Accent = Finish.Of(0xd8a23c, 0.4f, 0.2f),
            Metal = Finish.Of(0x4a4f56, 0.38f, 0.9f),
            Worn = Finish.Of(0xb4babf, 0.3f, 1),
            Glow = new(0.55f, 0.85f, 1),
        };

    public override PanelStyle Panels => new() { Length = 0.9f, Width = 0.5f };
    public override int TextureSize => 256;
}
