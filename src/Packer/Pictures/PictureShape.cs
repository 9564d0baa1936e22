using SkiaSharp;

namespace Vimra.Packer;

/// <summary>How a crop ends, so that it can lie in a card or a list as it is.</summary>
enum PictureShape
{
    Plain,

    /// <summary>A stretch of sky between two bows, with room for a text on the left.</summary>
    Flight,

    /// <summary>The quiet ground of a tall card, out of focus.</summary>
    Card,

    /// <summary>The head of a sheet, into which the picture fades.</summary>
    Sheet,

    /// <summary>A row with its text on the left, where the picture is faint.</summary>
    Row,

    /// <summary>A broad picture with a bow as its upper edge, dark on the left and at the foot.</summary>
    Band,

    /// <summary>A <see cref="Band"/> in a list: it ends below as the next one begins.</summary>
    Belt,

    /// <summary>Sharp, with a dark foot for a title.</summary>
    Poster,
}

static class PictureShapes
{
    /// <summary>Keeps the following drawing inside the shape.</summary>
    public static void Clip(this PictureShape shape, SKCanvas canvas, float width, float height)
    {
        using var path = new SKPathBuilder();
        switch (shape)
        {
            case PictureShape.Plain:
                return;
            case PictureShape.Flight:
                // Both bows are as high as each other.
                float upperEnds = height * 0.16f,
                    lowerHandle = height * 0.84f;
                path.MoveTo(0, upperEnds);
                path.QuadTo(width / 2, 0, width, upperEnds);
                path.LineTo(width, height);
                path.QuadTo(width / 2, lowerHandle, 0, height);
                path.Close();
                break;
            case PictureShape.Band:
                float bandEnds = height * 0.2f,
                    bandHandle = height * 0.013f;
                path.MoveTo(0, bandEnds);
                path.QuadTo(width / 2, bandHandle, width, bandEnds);
                path.LineTo(width, height);
                path.LineTo(0, height);
                path.Close();
                break;
            case PictureShape.Belt:
                // 28 of 344 units are the bow; the quadratic curve's handle lies twice as far up.
                float bow = height * 28 / 344;
                path.MoveTo(0, 2 * bow);
                path.QuadTo(width / 2, 0, width, 2 * bow);
                path.LineTo(width, height);
                path.QuadTo(width / 2, height - 2 * bow, 0, height);
                path.Close();
                break;
            default:
                float corner = Corner(shape);
                // A sheet goes on below.
                float foot = shape == PictureShape.Sheet ? height + corner : height;
                path.AddRoundRect(new SKRoundRect(SKRect.Create(width, foot), corner));
                break;
        }
        using var outline = path.Detach();
        canvas.ClipPath(outline, antialias: true);
    }

    /// <summary>The blur of a picture behind texts; null for a sharp one.</summary>
    public static SKImageFilter? Focus(this PictureShape shape) =>
        shape == PictureShape.Card ? SKImageFilter.CreateBlur(4, 4, SKShaderTileMode.Clamp) : null;

    /// <summary>Darkens or fades parts of the picture, to make room for texts.</summary>
    public static void Finish(this PictureShape shape, SKCanvas canvas, float width, float height)
    {
        // From the upper left corner to a place. Stops are shares of the way; with DstIn alpha is what stays of the picture, else how
        // dark it becomes.
        void Fade(float toX, float toY, SKBlendMode mode, params (float At, float Alpha)[] stops)
        {
            var night = mode == SKBlendMode.DstIn ? SKColors.White : new SKColor(7, 8, 13);
            using var paint = new SKPaint { BlendMode = mode };
            paint.Shader = SKShader.CreateLinearGradient(
                SKPoint.Empty,
                new SKPoint(toX, toY),
                [.. stops.Select(it => night.WithAlpha((byte)(it.Alpha * 255)))],
                [.. stops.Select(it => it.At)],
                SKShaderTileMode.Clamp
            );
            canvas.DrawRect(SKRect.Create(width, height), paint);
        }

        switch (shape)
        {
            case PictureShape.Flight:
                Fade(width, 0, SKBlendMode.SrcATop, (0, 0.8f), (0.32f, 0.6f), (0.62f, 0));
                break;
            case PictureShape.Sheet:
                Fade(0, height, SKBlendMode.DstIn, (0.3f, 1), (1, 0));
                break;
            case PictureShape.Row:
                Fade(width, 0, SKBlendMode.DstIn, (0.34f, 0.16f), (0.6f, 1));
                break;
            case PictureShape.Band:
            case PictureShape.Belt:
                Fade(width, 0, SKBlendMode.SrcATop, (0, 0.86f), (0.44f, 0.5f), (0.7f, 0));
                Fade(0, height, SKBlendMode.SrcATop, (0.5f, 0), (1, 0.92f));
                break;
            case PictureShape.Poster:
                Fade(0, height, SKBlendMode.SrcATop, (0.42f, 0), (0.66f, 0.82f), (1, 0.95f));
                break;
        }
    }

    static float Corner(PictureShape shape) =>
        shape switch
        {
            PictureShape.Card => 6.5f,
            PictureShape.Row => 13,
            PictureShape.Sheet => 19,
            _ => 20,
        };
}
