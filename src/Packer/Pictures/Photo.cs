using SkiaSharp;

namespace Vimra.Packer;

/// <summary>Makes other pictures out of one that has been taken of a scene.</summary>
static class Photo
{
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
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, 88);
        return data.ToArray();
    }
}
