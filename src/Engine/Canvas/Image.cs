using System.Numerics;

namespace Vimra.Engine;

/// <summary>The direction in which the fill of an image grows; with None all of it is shown.</summary>
public enum FillKind
{
    None,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Round the middle, clockwise from the top.</summary>
    Clockwise,
    CounterClockwise,
}

/// <summary>A sprite in the node's rectangle; a plain surface without one.</summary>
public sealed class Image : Graphic
{
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            Set(ref sprite, value);
            Set(ref isMissing, false);
        }
    }

    /// <summary>The name of the sprite. An unknown name draws nothing.</summary>
    public string SpriteName
    {
        get => sprite?.Name ?? "";
        set
        {
            Sprite = value.Length == 0 ? null : Sprite.Find(value);
            Set(ref isMissing, value.Length > 0 && sprite is null);
        }
    }

    [field: Copied]
    public FillKind FillKind
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The share that is shown, 0 to 1.</summary>
    [field: Copied]
    public float Fill
    {
        get;
        set => Set(ref field, Math.Clamp(value, 0, 1));
    } = 1;

    /// <summary>Keeps the sprite's proportions and leaves the rest of the rectangle empty.</summary>
    [field: Copied]
    public bool KeepsShape
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Shows only the ellipse within the rectangle, for portraits. A fill round the middle ignores it.</summary>
    [field: Copied]
    public bool IsRound
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Makes the rectangle as large as the sprite is meant to be.</summary>
    public void SetNativeSize()
    {
        if (sprite is not null)
            Rect.Size = sprite.Size;
    }

    [Copied]
    Sprite? sprite;

    // Whether a name was given that no sprite has. Nothing is drawn then, because a white surface would be worse.
    [Copied]
    bool isMissing;

    protected internal override void Paint(Brush brush)
    {
        var area = Rect.Area;
        if (isMissing || area.Width <= 0 || area.Height <= 0 || !brush.Sees(area))
            return;
        if (sprite is { } shown && KeepsShape)
            area = Fit(area, shown.Size);
        if (FillKind is FillKind.None || Fill >= 1)
            PaintAll(brush, area);
        else if (Fill <= 0)
            return;
        else if (FillKind is FillKind.Clockwise or FillKind.CounterClockwise)
            PaintPie(brush, area);
        else
            PaintPart(brush, area);
    }

    /// <summary>The colour at the lower edge.</summary>
    Color AtFoot => Below ?? Color;

    void PaintAll(Brush brush, Area area)
    {
        if (sprite is null && !IsRound)
            brush.Fill(area, Color, AtFoot);
        else if (sprite is not null && !IsRound)
            brush.Draw(area, sprite, Color, AtFoot);
        else if (PlaceIn(brush, area) is { } place)
            brush.Ellipse(area, area, place, Own(Color), Own(AtFoot));
    }

    /// <summary>The place of the sprite in the atlas, or of a plain surface; null if the atlas has begun anew.</summary>
    AtlasRegion? PlaceIn(Brush brush, Area area) => sprite is null ? TextureAtlas.White : brush.Find(area, sprite);

    /// <summary>One of the image's colours, multiplied with the sprite's tint.</summary>
    Color Own(Color color) => sprite is null || sprite.Tint == Color.White ? color : sprite.Tint * color;

    /// <summary>The largest rectangle of these proportions in the middle of an area.</summary>
    static Area Fit(Area area, Vector2 size)
    {
        float scale = MathF.Min(area.Width / size.X, area.Height / size.Y);
        var fitted = size * scale;
        var min = area.Middle - fitted / 2;
        return new Area(min.X, min.Y, fitted.X, fitted.Y);
    }

    /// <summary>A sliced sprite becomes shorter and keeps its edges at both ends; any other is cut.</summary>
    void PaintPart(Brush brush, Area area)
    {
        if (PlaceIn(brush, area) is not { } place)
            return;
        // The part that is shown, in shares of the area.
        var (left, bottom, right, top) = FillKind switch
        {
            FillKind.FromLeft => (0f, 0f, Fill, 1f),
            FillKind.FromRight => (1 - Fill, 0, 1, 1),
            FillKind.FromBottom => (0, 0, 1, Fill),
            _ => (0, 1 - Fill, 1, 1),
        };
        var shown = new Area(
            area.X + area.Width * left,
            area.Y + area.Height * bottom,
            area.Width * (right - left),
            area.Height * (top - bottom)
        );
        if (sprite is { IsSliced: true })
            PaintAll(brush, shown);
        else if (IsRound)
            brush.Ellipse(area, shown, place, Own(Color), Own(AtFoot));
        else
            brush.Quad(shown.Min, shown.Max, place.Part(left, bottom, right, top), Own(Color), Own(AtFoot));
    }

    /// <summary>Paints a pie of up to eight triangles, split at the corners and at the middles of the sides.</summary>
    void PaintPie(Brush brush, Area area)
    {
        if (PlaceIn(brush, area) is not { } place)
            return;
        float way = FillKind == FillKind.Clockwise ? 1 : -1,
            end = Fill * MathF.Tau,
            // The direction of the first corner, clockwise from the top.
            corner = MathF.Atan2(area.Width, area.Height),
            from = 0;
        ReadOnlySpan<float> turns =
        [
            corner,
            MathF.PI / 2,
            MathF.PI - corner,
            MathF.PI,
            MathF.PI + corner,
            MathF.PI * 1.5f,
            MathF.Tau - corner,
            MathF.Tau,
        ];
        foreach (float turn in turns)
        {
            float to = MathF.Min(turn, end);
            if (to > from)
                brush.Triangle(area, area.Middle, Edge(area, from * way), Edge(area, to * way), place, Own(Color));
            from = turn;
        }
    }

    /// <summary>The place on the rectangle's border in a direction, in radians clockwise from the top.</summary>
    static Vector2 Edge(Area area, float turn)
    {
        var (x, y) = MathF.SinCos(turn);
        float far = 1 / MathF.Max(MathF.Abs(x) / (area.Width / 2), MathF.Abs(y) / (area.Height / 2));
        return area.Middle + new Vector2(x, y) * far;
    }
}
