namespace Vimra.Packer;

public enum PanelKind
{
    Plain,
    Hatch,
    Vent,
    Windows,

    /// <summary>Painted in the second colour.</summary>
    SecondPaint,
}

/// <summary>One panel of a skin: a rectangle in metres on the unrolled patch.</summary>
public sealed record Panel(float Left, float Top, float Right, float Bottom, float Shade, PanelKind Kind)
{
    public float Width => Right - Left;
    public float Height => Bottom - Top;
}
