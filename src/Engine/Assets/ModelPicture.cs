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
    /// <summary>The number of copies, each half as wide as the one before.</summary>
    public int Levels => BitOperations.Log2((uint)Size) + 1;

    /// <summary>Bytes that all copies take.</summary>
    public int Length => At(Levels);

    /// <summary>The bytes of one copy among those of all; 0 is the largest.</summary>
    public Range this[int level] => At(level)..At(level + 1);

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
        using var room = new PixelBuffer(Size * Size * 4);
        // Colours cover all four channels, greys then put theirs in.
        foreach (var it in Layers.OrderBy(static it => it.Channel != ModelLayer.Colour))
            it.Unpack(copies[this[0]], Size, room.Bytes);
        for (int level = 1; level < Levels; level++)
            Halve(copies[this[level - 1]], copies[this[level]], Size >> level);
    }

    // Each copy takes a quarter of the one before. Painters ask for every point.
    int At(int level) => (16 * Size * Size - (16 * Size * Size >> 2 * level)) / 3;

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
    /// <summary>Stands for red, green and blue together.</summary>
    public const int Colour = 255;

    /// <param name="room">Memory that is written over, as long as the texels.</param>
    internal void Unpack(Span<byte> texels, int size, Span<byte> room)
    {
        if (Channel == Colour)
            Decode(texels, size);
        else if (Channel < 3)
            Copy(Unpack(room, size), texels[Channel..], step: 1);
        else if (Decode(room, size) < size)
            Stretch(room, size / 2, texels[3..]);
        else
            Copy(room, texels[3..], step: 4);
    }

    ReadOnlySpan<byte> Unpack(Span<byte> room, int size) =>
        BrotliDecoder.TryDecompress(Packed, room, out int length) && length == size * size
            ? room[..length]
            : throw Broken();

    /// <summary>Returns the picture's own size: the wanted one, or half of it.</summary>
    unsafe int Decode(Span<byte> texels, int size)
    {
        // Copied, because the decoder keeps the data as long as it needs it.
        using var data = SKData.CreateCopy(Packed);
        using var codec = SKCodec.Create(data) ?? throw Broken();
        int own = codec.Info.Width;
        if (own != codec.Info.Height || own != size && (own * 2 != size || Channel == Colour))
            throw Broken();
        var info = new SKImageInfo(own, own, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (byte* to = texels)
            if (codec.GetPixels(info, (nint)to) != SKCodecResult.Success)
                throw Broken();
        return own;
    }

    static InvalidDataException Broken() => new("A model's picture can't be read.");

    static void Copy(ReadOnlySpan<byte> from, Span<byte> to, int step)
    {
        for (int i = 0, at = 0; i < from.Length && at < to.Length; i += step, at += 4)
            to[at] = from[i];
    }

    // Each texel of the half picture becomes four, each three parts itself and one part its neighbour, first up and down, then
    // sideways.
    static void Stretch(ReadOnlySpan<byte> from, int own, Span<byte> to)
    {
        Span<int> row = own <= 2048 ? stackalloc int[own] : new int[own];
        for (int y = 0, at = 0; y < own * 2; y++)
        {
            var near = from.Slice(y / 2 * own * 4, own * 4);
            var far = from.Slice(Math.Clamp(y / 2 + (y & 1) * 2 - 1, 0, own - 1) * own * 4, own * 4);
            for (int x = 0; x < row.Length; x++)
                row[x] = 3 * near[x * 4] + far[x * 4];
            for (int x = 0, before = row[0]; x < row.Length; x++, at += 8)
            {
                int here = row[x] * 3 + 8;
                to[at] = (byte)((here + before) / 16);
                to[at + 4] = (byte)((here + row[Math.Min(x + 1, own - 1)]) / 16);
                before = row[x];
            }
        }
    }
}
