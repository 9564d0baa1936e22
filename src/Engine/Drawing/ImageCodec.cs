using SkiaSharp;

namespace Vimra.Engine;

/// <summary>Pictures as plain bytes: four a pixel, colours multiplied with their opacity, the top row first.</summary>
internal static class ImageCodec
{
    /// <summary>Reads a picture file. The caller disposes the pixels.</summary>
    /// <exception cref="InvalidDataException">The file is no picture, or a damaged one.</exception>
    public static unsafe (int Width, int Height, PixelBuffer Pixels) Decode(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("This is no picture.");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new PixelBuffer(info.BytesSize);
        // Pixels that are missing in a file that ends too early stay transparent.
        pixels.Bytes.Clear();
        if (codec.GetPixels(info, (nint)pixels.At) is SKCodecResult.Success or SKCodecResult.IncompleteInput)
            return (info.Width, info.Height, pixels);
        pixels.Dispose();
        throw new InvalidDataException("The picture is damaged.");
    }

    /// <summary>Reads a picture whose size is known already.</summary>
    public static unsafe void Decode(ReadOnlySpan<byte> file, int width, int height, Span<byte> pixels)
    {
        fixed (
            byte* from = file,
                to = pixels
        )
        {
            using var data = SKData.Create((nint)from, file.Length);
            using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("This is no picture.");
            var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            if (codec.Info.Size != info.Size || codec.GetPixels(info, (nint)to) != SKCodecResult.Success)
                throw new InvalidDataException("The picture is damaged.");
        }
    }

    /// <summary>Mixes four pixels, all channels at once: the even bytes in one number, the odd ones in another.</summary>
    public static uint Mix(uint a, uint b, uint c, uint d)
    {
        const uint Even = 0x00ff00ff,
            Half = 0x00020002;
        uint even = (a & Even) + (b & Even) + (c & Even) + (d & Even) + Half,
            odd = (a >> 8 & Even) + (b >> 8 & Even) + (c >> 8 & Even) + (d >> 8 & Even) + Half;
        return even >> 2 & Even | (odd >> 2 & Even) << 8;
    }

    /// <summary>The size of a picture file, without unpacking it; null if it is no picture.</summary>
    public static (int Width, int Height)? Measure(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        return codec is null ? null : (codec.Info.Width, codec.Info.Height);
    }

    /// <summary>
    /// Writes a PNG file without the opacity. The file is a quarter larger than it could be, but made in an eighth of the time.
    /// </summary>
    public static unsafe byte[] EncodePng(int width, int height, byte[] pixels)
    {
        fixed (byte* from = pixels)
        {
            var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
            using var image = new SKPixmap(info, (nint)from);
            using var data = image.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
            return data!.ToArray();
        }
    }
}

/// <summary>Reads picture files of any common kind.</summary>
internal sealed class TextureReader : IAssetReader<Texture>
{
    public object Decode(string path, byte[] content)
    {
        // Most pictures of such runs are never drawn, so they stay packed until then.
        if (Gpu.IsSeldomSeen && ImageCodec.Measure(content) is var (width, height))
            return new Texture(width, height, content);
        (width, height, var pixels) = ImageCodec.Decode(content);
        return new Texture(width, height, pixels);
    }

    public Texture Finish(string path, object decoded) => (Texture)decoded;
}
