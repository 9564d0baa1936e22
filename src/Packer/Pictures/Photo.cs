using SkiaSharp;

namespace Vimra.Packer;

/// <summary>What else can be made of a large picture that has been taken of a scene.</summary>
static class Photo
{
    /// <summary>Out of focus, for behind a screen full of texts. It has no edges, so it can be small.</summary>
    public static byte[] Blur(byte[] picture)
    {
        using var sharp = SKImage.FromEncodedData(picture);
        const int Width = 90;
        int height = sharp.Height * Width / sharp.Width;
        using var surface = SKSurface.Create(new SKImageInfo(Width, height));
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(3, 3, SKShaderTileMode.Clamp) };
        surface.Canvas.SaveLayer(soft);
        surface.Canvas.DrawImage(
            sharp,
            SKRect.Create(Width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        surface.Canvas.Restore();
        return Encode(surface, SKEncodedImageFormat.Png);
    }

    /// <summary>A wide part of it, for a banner.</summary>
    /// <param name="top">Where the part begins, as a share of the height.</param>
    public static byte[] Cut(byte[] picture, float top, int width, int height)
    {
        using var whole = SKImage.FromEncodedData(picture);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.DrawImage(
            whole,
            SKRect.Create(0, top * whole.Height, whole.Width, (float)whole.Width * height / width),
            SKRect.Create(width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        return Encode(surface, SKEncodedImageFormat.Jpeg);
    }

    static byte[] Encode(SKSurface surface, SKEncodedImageFormat format)
    {
        using var image = surface.Snapshot();
        using var data = image.Encode(format, 88);
        return data.ToArray();
    }
}
