using System.Numerics;
using SkiaSharp;

namespace Vimra.Engine;

/// <summary>A drawn letter: where it lies in the atlas, and its box in pixels from the pen, y upwards.</summary>
internal readonly record struct DrawnGlyph(AtlasRegion Place, Vector2 Min, Vector2 Max)
{
    public bool IsEmpty => Min == Max;
}

/// <summary>
/// Letters at their final size in pixels, made when they are first drawn. Each can stand at four places within a pixel, so that
/// small text is evenly spaced.
/// </summary>
internal static unsafe class Glyphs
{
    /// <summary>The number of places that a letter can have within a pixel.</summary>
    public const int Parts = 4;

    /// <summary>The drawn letter; null if the atlas had to begin anew.</summary>
    /// <param name="edge">
    /// The pixels by which the letter is made wider on each side, for outlines; 0 for the plain letter.
    /// </param>
    /// <param name="part">Quarters of a pixel by which the letter is shifted to the right, 0 to 3.</param>
    public static DrawnGlyph? Get(int face, ushort id, int pixels, int edge, int part)
    {
        if (generation != TextureAtlas.Generation)
        {
            drawn.Clear();
            generation = TextureAtlas.Generation;
        }
        var key = new Key(face, id, pixels, edge, part);
        if (drawn.TryGetValue(key, out var glyph))
            return glyph;
        if (Draw(face, id, pixels, edge, part) is not { } made)
            return null;
        // Drawing the very first letter opens the atlas, which changes its generation.
        generation = TextureAtlas.Generation;
        drawn[key] = made;
        return made;
    }

    readonly record struct Key(int Face, ushort Id, int Pixels, int Edge, int Part);

    static int generation;
    static readonly Dictionary<Key, DrawnGlyph> drawn = [];
    static readonly Dictionary<(int Face, int Pixels), SKFont> fonts = [];
    static readonly SKPaint paint = new()
    {
        IsAntialias = true,
        // Letters are drawn in white and tinted later, because black ones come out thinner.
        Color = SKColors.White,
        StrokeJoin = SKStrokeJoin.Round,
    };

    static DrawnGlyph? Draw(int face, ushort id, int pixels, int edge, int part)
    {
        if (!fonts.TryGetValue((face, pixels), out var font))
            fonts[(face, pixels)] = font = new SKFont(Fonts.Face(face), pixels)
            {
                Edging = SKFontEdging.Antialias,
                Hinting = SKFontHinting.Slight,
                Subpixel = true,
            };
        font.MeasureText([id], out var box);
        if (box.IsEmpty)
            return default(DrawnGlyph);
        int margin = edge + 1,
            left = (int)MathF.Floor(box.Left) - margin,
            top = (int)MathF.Floor(box.Top) - margin,
            width = (int)MathF.Ceiling(box.Right + (float)part / Parts) + margin - left,
            height = (int)MathF.Ceiling(box.Bottom) + margin - top;
        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        paint.StrokeWidth = edge * 2;
        paint.Style = edge > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        using var run = new SKTextBlobBuilder();
        run.AddRun([id], font);
        using var blob = run.Build();
        canvas.DrawText(blob, -left + (float)part / Parts, -top, paint);
        if (TextureAtlas.Put(width, height, (byte*)picture.GetPixels(), picture.RowBytes) is not { } place)
            return null;
        return new DrawnGlyph(place, new(left, -top - height), new(left + width, -top));
    }
}
