using System.Numerics;

namespace Vimra.Engine;

/// <summary>A texture in the node's rectangle: a large picture, or what a camera draws.</summary>
public sealed class RawImage : Graphic
{
    [field: Copied]
    public Texture? Texture
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The part of the texture that is shown, as shares from its lower left.</summary>
    [field: Copied]
    public Area Part
    {
        get;
        set => Set(ref field, value);
    } = new(0, 0, 1, 1);

    /// <summary>Whether the rows of the texture begin at the bottom, as in pictures drawn by cameras.</summary>
    [field: Copied]
    public bool IsUpsideDown
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Whether the picture keeps its proportions and is cut to those of the rectangle. Otherwise it is stretched.
    /// </summary>
    [field: Copied]
    public bool Covers
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Shows only the ellipse within the rectangle, for portraits.</summary>
    [field: Copied]
    public bool IsRound
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Makes the rectangle one canvas unit large for each pixel of the texture.</summary>
    public void SetNativeSize()
    {
        if (Texture is not null)
            Rect.Size = new Vector2(Texture.Width, Texture.Height);
    }

    protected internal override void Paint(Brush brush)
    {
        if (Texture is null || Texture.IsDisposed)
            return;
        var area = Rect.Area;
        var shown = Covers && area.Height > 0 ? PartThatFits(area, Texture) : Part;
        // The rows of a picture file begin above, what a camera has drawn begins below.
        var place = IsUpsideDown
            ? new AtlasRegion(Page: 0, shown.X, shown.Top, shown.Right, shown.Y, Texture)
            : new AtlasRegion(Page: 0, shown.X, 1 - shown.Top, shown.Right, 1 - shown.Y, Texture);
        if (IsRound)
            brush.Ellipse(area, area, place, Color, Below ?? Color);
        else
            brush.Quad(area.Min, area.Max, place, Color, Below ?? Color);
    }

    /// <summary>The middle of the part, cut at two sides to the proportions of a rectangle.</summary>
    Area PartThatFits(Area area, Texture texture)
    {
        float wanted = area.Width / area.Height,
            has = texture.Width * Part.Width / (texture.Height * Part.Height);
        if (has > wanted)
            return Part with { X = Part.X + Part.Width * (1 - wanted / has) / 2, Width = Part.Width * wanted / has };
        return Part with { Y = Part.Y + Part.Height * (1 - has / wanted) / 2, Height = Part.Height * has / wanted };
    }
}
