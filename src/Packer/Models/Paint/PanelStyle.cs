namespace Vimra.Packer;

/// <summary>How a skin is divided into panels. Lengths are metres.</summary>
public sealed record PanelStyle
{
    /// <summary>The length to which panels are cut, roughly.</summary>
    public float Length { get; init; } = 1.7f;

    /// <summary>The width to which panels are cut, roughly.</summary>
    public float Width { get; init; } = 0.65f;

    /// <summary>The width of a seam.</summary>
    public float Line { get; init; } = 0.022f;

    /// <summary>How far neighbouring panels differ in brightness, as a share of it.</summary>
    public float Contrast { get; init; } = 0.14f;

    /// <summary>Share of panels in the second paint.</summary>
    public float SecondPaint { get; init; } = 0.07f;

    /// <summary>Share of panels that carry a hatch.</summary>
    public float Hatches { get; init; } = 0.08f;

    /// <summary>Share of panels with slits.</summary>
    public float Vents { get; init; } = 0.05f;

    /// <summary>Share of panels with rows of small lit windows, for large ships.</summary>
    public float Windows { get; init; }

    /// <summary>A single piece, for small things.</summary>
    public static PanelStyle Smooth { get; } =
        new()
        {
            Length = 99,
            Width = 99,
            Line = 0,
            Contrast = 0,
            SecondPaint = 0,
            Hatches = 0,
            Vents = 0,
        };

    /// <summary>The same panels on a ship of another size.</summary>
    public PanelStyle Scaled(float scale) =>
        this with
        {
            Length = Length * scale,
            Width = Width * scale,
            Line = Line * scale,
        };
}
