using SkiaSharp;

namespace Vimra.Engine;

/// <summary>A square texture of a model, still packed. Its size is a power of two.</summary>
public sealed record ModelPicture(int Size, byte[] Packed)
{
    /// <summary>
    /// The texels as plain RGBA with 8 bits each, not multiplied: first the whole picture, then each half size down to
    /// one texel. Slow, so call it where files are loaded, not in a frame.
    /// </summary>
    public byte[][] Unpack()
    {
        var info = new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var bitmap =
            SKBitmap.Decode(Packed, info) ?? throw new InvalidDataException("A model's picture can't be read.");
        var levels = new List<byte[]> { bitmap.GetPixelSpan().ToArray() };
        for (int size = Size; size > 1; size /= 2)
            levels.Add(Halve(levels[^1], size));
        return [.. levels];
    }

    static byte[] Halve(byte[] texels, int size)
    {
        int row = size * 4;
        var half = new byte[texels.Length / 4];
        for (int y = 0, to = 0; y < size; y += 2)
        for (int x = 0, from = y * row; x < size; x += 2, from += 4)
        for (int channel = 0; channel < 4; channel++, from++, to++)
            half[to] = (byte)((texels[from] + texels[from + 4] + texels[from + row] + texels[from + row + 4] + 2) / 4);
        return half;
    }
}
