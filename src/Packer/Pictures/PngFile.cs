using SkiaSharp;

namespace Vimra.Packer;

/// <summary>Writes pictures that keep every pixel.</summary>
static class PngFile
{
    /// <summary>Packs a little less than it could: the file is some percent larger, but written in a third of the time.</summary>
    public static byte[] Write(SKBitmap picture)
    {
        using var pixels = picture.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 4));
        return data!.ToArray();
    }
}
