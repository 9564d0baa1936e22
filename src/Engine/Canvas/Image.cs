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
            if (ReferenceEquals(sprite, value))
                return;
            sprite = value;
            Changed();
        }
    }

    /// <summary>The sprite by its name.</summary>
    public string SpriteName
    {
        get => sprite?.Name ?? "";
        set => Sprite = value.Length == 0 ? null : Sprite.Find(value);
    }

    public FillKind FillKind
    {
        get => fillKind;
        set
        {
            fillKind = value;
            Changed();
        }
    }

    /// <summary>The share that is shown, 0 to 1.</summary>
    public float Fill
    {
        get => fill;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (fill == value)
                return;
            fill = value;
            Changed();
        }
    }

    /// <summary>Keeps the sprite's proportions and leaves the rest of the rectangle empty.</summary>
    public bool KeepsShape
    {
        get => keepsShape;
        set
        {
            keepsShape = value;
            Changed();
        }
    }

    /// <summary>The colour at the lower edge; the same as above when none is set.</summary>
    public Color? Below
    {
        get => below;
        set
        {
            below = value;
            Changed();
        }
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
    FillKind fillKind;

    [Copied]
    float fill = 1;

    [Copied]
    bool keepsShape;

    [Copied]
    Color? below;

    /// <summary>The image's colour on the sprite's own.</summary>
    Color Seen => sprite is null || sprite.Tint == Color.White ? Color : sprite.Tint * Color;

    internal override void Paint(Brush brush)
    {
        var area = Rect.Area;
        if (sprite is { } shown && keepsShape)
            area = Fit(area, shown.Size);
        if (sprite is { Texture: { } texture })
        {
            Span<Vector2> whole = [Vector2.Zero, Vector2.One];
            Cut(ref area, whole);
            var part = new Area(whole[0].X, whole[0].Y, whole[1].X - whole[0].X, whole[1].Y - whole[0].Y);
            brush.Picture(area.Min, area.Max, texture, part, Seen, ink, upsideDown: false);
            return;
        }
        PagePlace place;
        if (sprite is null)
            place = Pages.White;
        else if (sprite.PlaceFor(PixelsPerUnit(brush, area)) is { } found)
            place = found;
        else
            return;
        if (fillKind is FillKind.Clockwise or FillKind.CounterClockwise && fill < 1)
            PaintRound(brush, area, place);
        else if (sprite is { IsSliced: true })
            PaintSliced(brush, area, place, sprite);
        else
            PaintWhole(brush, area, place);
    }

    float PixelsPerUnit(Brush brush, Area area) =>
        sprite!.IsSliced
            ? brush.Pixels
            : brush.Pixels * MathF.Max(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);

    static Area Fit(Area area, Vector2 size)
    {
        float scale = MathF.Min(area.Width / size.X, area.Height / size.Y);
        var fitted = size * scale;
        var min = area.Middle - fitted / 2;
        return new Area(min.X, min.Y, fitted.X, fitted.Y);
    }

    /// <summary>Takes off what the fill does not show, from the area and from the shares of the picture alike.</summary>
    void Cut(ref Area area, Span<Vector2> shares)
    {
        float hidden = 1 - fill;
        switch (fillKind)
        {
            case FillKind.FromLeft:
                area = area with { Width = area.Width * fill };
                shares[1].X -= hidden;
                break;
            case FillKind.FromRight:
                area = area with { X = area.X + area.Width * hidden, Width = area.Width * fill };
                shares[0].X += hidden;
                break;
            case FillKind.FromBottom:
                area = area with { Height = area.Height * fill };
                shares[1].Y -= hidden;
                break;
            case FillKind.FromTop:
                area = area with { Y = area.Y + area.Height * hidden, Height = area.Height * fill };
                shares[0].Y += hidden;
                break;
        }
    }

    void PaintWhole(Brush brush, Area area, in PagePlace place)
    {
        Span<Vector2> shares = [Vector2.Zero, Vector2.One];
        Cut(ref area, shares);
        float wide = place.U1 - place.U0,
            high = place.V1 - place.V0;
        var part = new PagePlace(
            place.Page,
            place.U0 + wide * shares[0].X,
            place.V1 - high * shares[1].Y,
            place.U0 + wide * shares[1].X,
            place.V1 - high * shares[0].Y
        );
        brush.Quad(area.Min, area.Max, part, Seen, below ?? Seen, ink);
    }

    /// <summary>Nine parts: the corners keep their size, the edges stretch one way, the middle both.</summary>
    void PaintSliced(Brush brush, Area area, in PagePlace place, Sprite sprite)
    {
        var slice = sprite.Slice;
        float squeezeX = MathF.Min(1, area.Width / MathF.Max(1, slice.X + slice.Z)),
            squeezeY = MathF.Min(1, area.Height / MathF.Max(1, slice.Y + slice.W)),
            wide = place.U1 - place.U0,
            high = place.V1 - place.V0;
        ReadOnlySpan<float> xs = [area.X, area.X + slice.X * squeezeX, area.Right - slice.Z * squeezeX, area.Right];
        ReadOnlySpan<float> ys = [area.Y, area.Y + slice.Y * squeezeY, area.Top - slice.W * squeezeY, area.Top];
        ReadOnlySpan<float> us =
        [
            place.U0,
            place.U0 + wide * slice.X / sprite.Size.X,
            place.U1 - wide * slice.Z / sprite.Size.X,
            place.U1,
        ];
        ReadOnlySpan<float> vs =
        [
            place.V1,
            place.V1 - high * slice.Y / sprite.Size.Y,
            place.V0 + high * slice.W / sprite.Size.Y,
            place.V0,
        ];
        var shown = area;
        Span<Vector2> shares = [Vector2.Zero, Vector2.One];
        Cut(ref shown, shares);
        var clip = brush.Clip;
        if (fillKind != FillKind.None && fill < 1)
        {
            Vector2 a = brush.Place(shown.Min),
                b = brush.Place(shown.Max);
            brush.Clip = clip.Within(
                new Area(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Abs(b.X - a.X), MathF.Abs(b.Y - a.Y))
            );
        }
        var full = Seen;
        var low = below ?? full;
        for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++)
        {
            if (xs[x + 1] <= xs[x] || ys[y + 1] <= ys[y])
                continue;
            var part = new PagePlace(place.Page, us[x], vs[y + 1], us[x + 1], vs[y]);
            Color top = full,
                bottom = full;
            if (below is not null)
            {
                top = Color.Between(low, full, (ys[y + 1] - area.Y) / area.Height);
                bottom = Color.Between(low, full, (ys[y] - area.Y) / area.Height);
            }
            brush.Quad(new(xs[x], ys[y]), new(xs[x + 1], ys[y + 1]), part, top, bottom, ink);
        }
        brush.Clip = clip;
    }

    /// <summary>A pie of up to eight pieces, cut where the border turns.</summary>
    void PaintRound(Brush brush, Area area, in PagePlace place)
    {
        float way = fillKind == FillKind.Clockwise ? 1 : -1,
            end = fill * MathF.Tau,
            corner = MathF.Atan2(area.Width, area.Height);
        Span<float> turns =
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
        float from = 0;
        foreach (float turn in turns)
        {
            float to = MathF.Min(turn, end);
            if (to > from)
                Piece(brush, area, place, from * way, to * way);
            from = turn;
        }
    }

    void Piece(Brush brush, Area area, in PagePlace place, float from, float to)
    {
        Vector2 a = Edge(area, from),
            b = Edge(area, to);
        brush.Triangle(area, area.Middle, a, b, place, Seen, ink);
    }

    static Vector2 Edge(Area area, float turn)
    {
        float x = MathF.Sin(turn),
            y = MathF.Cos(turn),
            far = 1 / MathF.Max(MathF.Abs(x) / (area.Width / 2), MathF.Abs(y) / (area.Height / 2));
        return area.Middle + new Vector2(x, y) * far;
    }
}

/// <summary>A texture in the node's rectangle: a large picture, or what a camera draws.</summary>
public sealed class RawImage : Graphic
{
    public Texture? Texture
    {
        get => texture;
        set
        {
            texture = value;
            Changed();
        }
    }

    /// <summary>The part of the texture that is shown, as shares from its lower left.</summary>
    public Area Part
    {
        get => part;
        set
        {
            part = value;
            Changed();
        }
    }

    /// <summary>What cameras draw lies the other way up than picture files.</summary>
    public bool IsUpsideDown
    {
        get => upsideDown;
        set
        {
            upsideDown = value;
            Changed();
        }
    }

    /// <summary>Shows as much of the texture's middle as fits the rectangle's shape.</summary>
    public bool Covers
    {
        get => covers;
        set
        {
            covers = value;
            Changed();
        }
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

    internal override void Paint(Brush brush)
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
        brush.Picture(area.Min, area.Max, texture, shown, Color, ink, upsideDown);
    }
}
