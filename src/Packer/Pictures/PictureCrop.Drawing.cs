using SkiaSharp;

namespace Vimra.Packer;

// Cuts the part out of the picture.
sealed partial record PictureCrop
{
    // The width of all scenes, in the units of the parts that are taken.
    const float ScreenWidth = 720;

    // The height at which there is most to see, as a share of the whole.
    const float Middle = 0.46f;

    /// <summary>Cuts the part out, and writes it as its name asks for.</summary>
    public byte[] Write(SKImage whole)
    {
        using var part = Cut(whole);
        if (Name.EndsWith(".png"))
            return PngFile.Write(part);
        using var data = part.Encode(SKEncodedImageFormat.Jpeg, 88);
        return data.ToArray();
    }

    /// <summary>
    /// Cuts the part out. Without <see cref="From"/> it is as wide as the whole picture, at the height where there is most to see.
    /// </summary>
    public SKBitmap Cut(SKImage whole)
    {
        var part = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(part);
        using var paint = new SKPaint();
        paint.ImageFilter = Shape.Focus();
        Shape.Clip(canvas, Width, Height);
        canvas.DrawImage(
            whole,
            PlaceIn(whole),
            SKRect.Create(Width, Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear),
            paint
        );
        Shape.Finish(canvas, Width, Height);
        return part;
    }

    SKRect PlaceIn(SKImage whole)
    {
        if (From is { } it)
        {
            float scale = whole.Width / ScreenWidth;
            return SKRect.Create(it.Left * scale, it.Top * scale, it.Width * scale, it.Height * scale);
        }
        float height = (float)whole.Width * Height / Width;
        float top = Math.Clamp(Middle * whole.Height - height / 2, 0, Math.Max(0, whole.Height - height));
        return SKRect.Create(0, top, whole.Width, height);
    }
}
