namespace Vimra.Packer;

/// <summary>Pieces of hangars: large, so that bevels and seams are too, and lit by their own lamps.</summary>
public abstract class Room : ModelRecipe
{
    /// <summary>The light side's hangars: cool grey steel under white light.</summary>
    protected static readonly Palette Steel = new()
    {
        Hull = Finish.Of(0x7d8894, 0.45f, 0.5f),
        Second = Finish.Of(0x3c4651, 0.5f, 0.5f),
        Accent = Finish.Of(0xc76a2e, 0.5f, 0.2f),
        Metal = Finish.Of(0x50565d, 0.4f, 0.9f),
        Worn = Finish.Of(0xa6acb2, 0.35f, 1),
        Wear = 0.3f,
        Glow = new(0.72f, 0.90f, 1),
    };

    /// <summary>The dark side's hangars: soot and bronze in violet light.</summary>
    protected static readonly Palette Bronze = Steel with
    {
        Hull = Finish.Of(0x4b4345, 0.42f, 0.6f),
        Second = Finish.Of(0x2a2629, 0.45f, 0.6f),
        Accent = Finish.Of(0x3c3f78, 0.45f, 0.4f),
        Metal = Finish.Of(0x4a3d34, 0.38f, 0.9f),
        Worn = Finish.Of(0xa8794e, 0.3f, 1),
        Wear = 0.5f,
        Glow = new(0.52f, 0.54f, 1),
    };

    /// <summary>The same steel where people work, under warm light.</summary>
    protected static readonly Palette WarmSteel = Steel with { Glow = new(1, 0.66f, 0.34f) };

    public override float Scale => 3;
    public override float Reach => 14;
}
