using System.Numerics;

namespace Vimra.Packer;

/// <summary>A paint: colour as written in style guides (sRGB), roughness, and how metallic it is.</summary>
public readonly record struct Finish(Vector3 Colour, float Roughness, float Metal)
{
    public static Finish Of(uint rgb, float roughness, float metal) =>
        new(new Vector3((rgb >> 16) & 255, (rgb >> 8) & 255, rgb & 255) / 255, roughness, metal);
}

/// <summary>The colours of a family. A decal is the same ship painted from another palette.</summary>
public sealed record Palette
{
    public required Finish Hull { get; init; }
    public required Finish Second { get; init; }
    public required Finish Accent { get; init; }
    public required Finish Metal { get; init; }
    public Finish Glass { get; init; } = Finish.Of(0x0c1420, 0.06f, 0.6f);

    /// <summary>The metal that shows where paint has worn off the edges.</summary>
    public required Finish Worn { get; init; }

    /// <summary>How much of the edges is worn, 0 to 1.</summary>
    public float Wear { get; init; } = 0.4f;

    /// <summary>Colour of all light on the ship.</summary>
    public required Vector3 Glow { get; init; }

    /// <summary>The paint of lamps, which the light of the place falls on.</summary>
    public Vector3 Lamp { get; init; } = Vector3.One;

    /// <summary>How strongly lamps light the surfaces around them.</summary>
    public float Spill { get; init; } = 1.6f;

    public Finish this[Coat coat] =>
        coat switch
        {
            Coat.Second => Second,
            Coat.Accent => Accent,
            Coat.Metal => Metal,
            Coat.Glass => Glass,
            Coat.Glow => new(Lamp, 0.4f, 0),
            _ => Hull,
        };
}
