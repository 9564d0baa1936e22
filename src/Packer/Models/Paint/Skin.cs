namespace Vimra.Packer;

/// <summary>The finished textures of a ship, one byte a channel, rows from the top.</summary>
public sealed class Skin(int size)
{
    public int Size { get; } = size;

    /// <summary>Paint colour, three bytes a texel plus one unused.</summary>
    public byte[] Colour { get; } = new byte[size * size * 4];

    /// <summary>Small relief: seams, hatches, slits.</summary>
    public byte[] Normal { get; } = new byte[size * size * 4];

    /// <summary>Occlusion, roughness, metal.</summary>
    public byte[] Surface { get; } = new byte[size * size * 4];

    /// <summary>Strength of the ship's own light.</summary>
    public byte[] Light { get; } = new byte[size * size * 4];
}
