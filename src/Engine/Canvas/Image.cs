using System.Numerics;

namespace Vimra.Engine;

/// <summary>How much of an image is shown by its fill.</summary>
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

    /// <summary>The sprite by its name. For a name that nothing has, nothing is drawn.</summary>
    public string SpriteName
    {
        get => sprite?.Name ?? "";
        set
        {
            Sprite = value.Length == 0 ? null : Sprite.Find(value);
            Set(ref isMissing, value.Length > 0 && sprite is null);
        }
    }

    public FillKind FillKind
    {
        get => fillKind;
        set => Set(ref fillKind, value);
    }

    /// <summary>The share that is shown, 0 to 1.</summary>
    public float Fill
    {
        get => fill;
        set => Set(ref fill, Math.Clamp(value, 0, 1));
    }

    /// <summary>Keeps the sprite's proportions and leaves the rest of the rectangle empty.</summary>
    public bool KeepsShape
    {
        get => keepsShape;
        set => Set(ref keepsShape, value);
    }

    /// <summary>Only the ellipse in the rectangle is seen: for portraits.</summary>
    public bool IsRound
    {
        get => round;
        set => Set(ref round, value);
    }

    /// <summary>Makes the rectangle as large as the sprite is meant to be.</summary>
    public void SetNativeSize()
    {
        if (sprite is not null)
            Rect.Size = sprite.Size;
    }

    [Copied]
    Sprite? sprite;

    [Copied]
    bool isMissing;

    [Copied]
    FillKind fillKind;

    [Copied]
    float fill = 1;

    [Copied]
    bool keepsShape;

    [Copied]
    bool round;

    protected internal override void Paint(Brush brush)
    {
        var area = Rect.Area;
        if (isMissing || area.Width <= 0 || area.Height <= 0)
            return;
        if (sprite is { } shown && keepsShape)
            area = Fit(area, shown.Size);
        if (fillKind is FillKind.None || fill >= 1)
            PaintAll(brush, area);
        else if (fill <= 0)
            return;
        else if (fillKind is FillKind.Clockwise or FillKind.CounterClockwise)
            PaintPie(brush, area);
        else
            PaintPart(brush, area);
    }

    Color AtFoot => Below ?? Color;

    void PaintAll(Brush brush, Area area)
    {
        if (sprite is null && !round)
            brush.Fill(area, Color, AtFoot);
        else if (sprite is not null && !round)
            brush.Draw(area, sprite, Color, AtFoot);
        else if (PlaceIn(brush, area) is { } place)
            brush.Round(area, area, place, Own(Color), Own(AtFoot));
    }

    PagePlace? PlaceIn(Brush brush, Area area) => sprite is null ? Pages.White : brush.Find(area, sprite);

    /// <summary>The image's colour on the sprite's own.</summary>
    Color Own(Color color) => sprite is null || sprite.Tint == Color.White ? color : sprite.Tint * color;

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
        // Left, bottom, right and top, as shares.
        var part = fillKind switch
        {
            FillKind.FromLeft => new Vector4(0, 0, fill, 1),
            FillKind.FromRight => new(1 - fill, 0, 1, 1),
            FillKind.FromBottom => new(0, 0, 1, fill),
            _ => new(0, 1 - fill, 1, 1),
        };
        var shown = new Area(
            area.X + area.Width * part.X,
            area.Y + area.Height * part.Y,
            area.Width * (part.Z - part.X),
            area.Height * (part.W - part.Y)
        );
        if (sprite is { IsSliced: true })
            PaintAll(brush, shown);
        else
            brush.Quad(shown.Min, shown.Max, place.Part(part.X, part.Y, part.Z, part.W), Own(Color), Own(AtFoot));
    }

    /// <summary>A pie of up to eight pieces, cut where the border turns.</summary>
    void PaintPie(Brush brush, Area area)
    {
        if (PlaceIn(brush, area) is not { } place)
            return;
        float way = fillKind == FillKind.Clockwise ? 1 : -1,
            end = fill * MathF.Tau,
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

    /// <summary>Where the border lies in a direction; a round one is an ellipse.</summary>
    static Vector2 Edge(Area area, float turn)
    {
        var (x, y) = MathF.SinCos(turn);
        float far = 1 / MathF.Max(MathF.Abs(x) / (area.Width / 2), MathF.Abs(y) / (area.Height / 2));
        return area.Middle + new Vector2(x, y) * far;
    }
}

/// <summary>A texture in the node's rectangle: a large picture, or what a camera draws.</summary>
public sealed class RawImage : Graphic
{
    public Texture? Texture
    {
        get => texture;
        set => Set(ref texture, value);
    }

    /// <summary>The part of the texture that is shown, as shares from its lower left.</summary>
    public Area Part
    {
        get => part;
        set => Set(ref part, value);
    }

    /// <summary>What cameras draw lies the other way up than picture files.</summary>
    public bool IsUpsideDown
    {
        get => upsideDown;
        set => Set(ref upsideDown, value);
    }

    /// <summary>Shows as much of the texture's middle as fits the rectangle's shape.</summary>
    public bool Covers
    {
        get => covers;
        set => Set(ref covers, value);
    }

    /// <summary>Only the ellipse in the rectangle is seen: for portraits.</summary>
    public bool IsRound
    {
        get => round;
        set => Set(ref round, value);
    }

    public void SetNativeSize()
    {
        if (texture is not null)
            Rect.Size = new Vector2(texture.Width, texture.Height);
    }

    [Copied]
    Texture? texture;

    [Copied]
    Area part = new(0, 0, 1, 1);

    [Copied]
    bool upsideDown;

    [Copied]
    bool covers;

    [Copied]
    bool round;

    protected internal override void Paint(Brush brush)
    {
        if (texture is null || texture.IsDisposed)
            return;
        var area = Rect.Area;
        var shown = part;
        if (covers && area.Height > 0)
        {
            float wanted = area.Width / area.Height,
                has = texture.Width * part.Width / (texture.Height * part.Height);
            shown =
                has > wanted
                    ? part with
                    {
                        X = part.X + part.Width * (1 - wanted / has) / 2,
                        Width = part.Width * wanted / has,
                    }
                    : part with
                    {
                        Y = part.Y + part.Height * (1 - has / wanted) / 2,
                        Height = part.Height * has / wanted,
                    };
        }
        // The rows of a picture file begin above, what a camera has drawn begins below.
        var place = upsideDown
            ? new PagePlace(0, shown.X, shown.Top, shown.Right, shown.Y, texture)
            : new PagePlace(0, shown.X, 1 - shown.Top, shown.Right, 1 - shown.Y, texture);
        if (round)
            brush.Round(area, area, place, Color, Below ?? Color);
        else
            brush.Quad(area.Min, area.Max, place, Color, Below ?? Color);
    }
}
