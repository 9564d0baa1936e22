using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vimra.Engine;

/// <summary>
/// A square texture of a model, still packed in layers of one or three channels, because each packs best on its own.
/// Its size is a power of two.
/// </summary>
public sealed record ModelPicture(int Size, ModelLayer[] Layers)
{
    /// <summary>The most texels from one edge to the other.</summary>
    public const int LargestSize = 4096;

    /// <summary>The number of copies, from the whole picture down to one texel. Each is half as wide as the one before.</summary>
    public int Levels => BitOperations.Log2((uint)Size) + 1;

    /// <summary>Bytes that all copies take.</summary>
    public int Length => StartOf(Levels);

    /// <summary>The bytes of one copy among those of all; 0 is the largest.</summary>
    public Range this[int level] => StartOf(level)..StartOf(level + 1);

    public byte[] Unpack()
    {
        byte[] copies = new byte[Length];
        Unpack(copies);
        return copies;
    }

    /// <summary>
    /// The texels as plain RGBA with 8 bits each, not multiplied: first the whole picture, then each half size down to
    /// one texel. Takes milliseconds, so call it where files are loaded, not in a frame.
    /// </summary>
    /// <param name="copies">As long as <see cref="Length"/>.</param>
    /// <exception cref="InvalidDataException">A layer is damaged.</exception>
    public void Unpack(Span<byte> copies)
    {
        using var scratch = new PixelBuffer(Size * Size * 4);
        // Colours first, because they write all four channels. Greys then write over their own.
        foreach (var it in Layers.OrderBy(static it => it.Channel != ModelLayer.Colour))
            it.Unpack(copies[this[0]], Size, scratch.Bytes);
        for (int level = 1; level < Levels; level++)
            Halve(copies[this[level - 1]], copies[this[level]], Size >> level);
    }

    /// <summary>
    /// The bytes of all copies before this one. The first takes four for each texel, each further one a quarter of the one
    /// before; their sum is worked out at once, because the packer asks for it at every texel that it draws.
    /// </summary>
    int StartOf(int level) => (16 * Size * Size - (16 * Size * Size >> 2 * level)) / 3;

    /// <summary>Makes a copy of half the width: each of its texels is the mean of four.</summary>
    /// <param name="size">The width of the copy.</param>
    static void Halve(ReadOnlySpan<byte> from, Span<byte> to, int size)
    {
        var texels = MemoryMarshal.Cast<byte, uint>(from);
        var half = MemoryMarshal.Cast<byte, uint>(to);
        for (int y = 0; y < size; y++)
            Halve(
                texels.Slice(4 * y * size, 2 * size),
                texels.Slice((4 * y + 2) * size, 2 * size),
                half.Slice(y * size, size)
            );
    }

    static void Halve(ReadOnlySpan<uint> upper, ReadOnlySpan<uint> lower, Span<uint> to)
    {
        for (int i = 0, x = 0; i < to.Length && x + 1 < upper.Length && x + 1 < lower.Length; i++, x += 2)
            to[i] = ImageCodec.Mix(upper[x], upper[x + 1], lower[x], lower[x + 1]);
    }
}

/// <summary>
/// Part of a texture: colours for the first three channels, or greys for one. Colours and the last channel may blur a little:
/// they are picture files, and the last one can have half the size. Slopes and roughness may not, and are a byte each, packed
/// without loss.
/// </summary>
public sealed record ModelLayer(int Channel, byte[] Packed)
{
    /// <summary>The channel that stands for red, green and blue together.</summary>
    public const int Colour = 255;

    // The last of the four channels, which is packed like colours.
    const int Alpha = 3;

    /// <summary>Writes the layer into its channels of a picture.</summary>
    /// <param name="size">The width of the picture.</param>
    /// <param name="scratch">Memory that is written over, as long as the texels.</param>
    internal void Unpack(Span<byte> texels, int size, Span<byte> scratch)
    {
        if (Channel == Colour)
            Decode(texels, size);
        else if (Channel < Alpha)
            Copy(Decompress(scratch, size), texels[Channel..], step: 1);
        else if (Decode(scratch, size) < size)
            Stretch(scratch, size / 2, texels[Alpha..]);
        else
            Copy(scratch, texels[Alpha..], step: 4);
    }

    /// <summary>The bytes of a layer that is packed without loss: one for each texel.</summary>
    ReadOnlySpan<byte> Decompress(Span<byte> to, int size) =>
        BrotliDecoder.TryDecompress(Packed, to, out int length) && length == size * size
            ? to[..length]
            : throw Broken();

    /// <summary>Reads a layer that is a picture file, with four bytes for each texel.</summary>
    /// <returns>The file's own width: the wanted one, or half of it.</returns>
    unsafe int Decode(Span<byte> texels, int size)
    {
        // Copied, because the decoder keeps the data as long as it needs it.
        using var data = SKData.CreateCopy(Packed);
        using var codec = SKCodec.Create(data) ?? throw Broken();
        int width = codec.Info.Width;
        bool fits = width == size || width * 2 == size && Channel != Colour;
        if (!fits || width != codec.Info.Height)
            throw Broken();
        var info = new SKImageInfo(width, width, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (byte* to = texels)
            if (codec.GetPixels(info, (nint)to) != SKCodecResult.Success)
                throw Broken();
        return width;
    }

    static InvalidDataException Broken() => new("A model's picture can't be read.");

    /// <summary>Copies bytes into one channel, which is every fourth byte.</summary>
    /// <param name="step">The distance from one byte to the next in the source.</param>
    static void Copy(ReadOnlySpan<byte> from, Span<byte> to, int step)
    {
        for (int i = 0, at = 0; i < from.Length && at < to.Length; i += step, at += 4)
            to[at] = from[i];
    }

    /// <summary>
    /// Doubles the width of a picture and writes it into one channel. Each texel becomes four, which are three parts itself and
    /// one part its neighbour, first up and down, then sideways.
    /// </summary>
    /// <param name="width">The width before it is doubled.</param>
    static void Stretch(ReadOnlySpan<byte> from, int width, Span<byte> to)
    {
        Span<int> row = width <= 2048 ? stackalloc int[width] : new int[width];
        for (int y = 0, at = 0; y < width * 2; y++)
        {
            var near = from.Slice(y / 2 * width * 4, width * 4);
            var far = from.Slice(Math.Clamp(y / 2 + (y & 1) * 2 - 1, 0, width - 1) * width * 4, width * 4);
            for (int x = 0; x < row.Length; x++)
                row[x] = 3 * near[x * 4] + far[x * 4];
            for (int x = 0, before = row[0]; x < row.Length; x++, at += 8)
            {
                // All parts together are sixteen; half of that rounds.
                int here = row[x] * 3 + 8;
                to[at] = (byte)((here + before) / 16);
                to[at + 4] = (byte)((here + row[Math.Min(x + 1, width - 1)]) / 16);
                before = row[x];
            }
        }
    }
}
