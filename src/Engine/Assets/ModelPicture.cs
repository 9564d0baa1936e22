using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vimra.Engine;

/// <summary>
/// A square texture of a model, still packed in layers of one or three channels, because each packs best on its own.
/// Its size is a power of two.
/// </summary>
public sealed record ModelPicture(int Size, ModelLayer[] Layers)
{
    // Texels that are worth a thread of their own.
    const int TexelsAtOnce = 1 << 17;

    /// <summary>
    /// The texels as plain RGBA with 8 bits each, not multiplied: first the whole picture, then each half size down to
    /// one texel. Takes milliseconds, so call it where files are loaded, not in a frame.
    /// </summary>
    /// <exception cref="InvalidDataException">A layer is damaged.</exception>
    public byte[][] Unpack()
    {
        var levels = new List<byte[]> { new byte[Size * Size * 4] };
        var greys = new SKBitmap?[Layers.Length];
        try
        {
            // Colours cover all four channels, greys then put theirs in.
            Parallel.For(0, greys.Length, i => greys[i] = Layers[i].Decode(levels[0], Size));
            Parallel.For(0, greys.Length, i => Layers[i].Put(greys[i], levels[0], Size));
        }
        catch (AggregateException error)
        {
            throw new InvalidDataException(error.GetBaseException().Message, error);
        }
        finally
        {
            foreach (var it in greys)
                it?.Dispose();
        }
        for (int size = Size; size > 1; size /= 2)
            levels.Add(Halve(levels[^1], size));
        return [.. levels];
    }

    static byte[] Halve(byte[] texels, int size)
    {
        byte[] half = GC.AllocateUninitializedArray<byte>(texels.Length / 4);
        Parallel.ForEach(
            Partitioner.Create(0, size / 2, Math.Max(1, TexelsAtOnce / size)),
            rows =>
            {
                for (int y = rows.Item1; y < rows.Item2; y++)
                    Halve(Row(texels, 2 * y, size), Row(texels, 2 * y + 1, size), Row(half, y, size / 2));
            }
        );
        return half;
    }

    static void Halve(ReadOnlySpan<uint> upper, ReadOnlySpan<uint> lower, Span<uint> to)
    {
        for (int i = 0, x = 0; i < to.Length && x + 1 < upper.Length && x + 1 < lower.Length; i++, x += 2)
            to[i] = Pictures.Mix(upper[x], upper[x + 1], lower[x], lower[x + 1]);
    }

    static Span<uint> Row(byte[] texels, int y, int size) =>
        MemoryMarshal.Cast<byte, uint>(texels.AsSpan(y * size * 4, size * 4));
}

/// <summary>
/// Part of a texture as a picture file: colours for the first three channels, or greys for one. A layer of half the
/// size is stretched.
/// </summary>
public sealed record ModelLayer(int Channel, byte[] Packed)
{
    /// <summary>Stands for red, green and blue together.</summary>
    public const int Colour = 255;

    /// <summary>Colours go right into the texels; greys come as a picture of their own, to be put in later.</summary>
    internal SKBitmap? Decode(byte[] texels, int size)
    {
        using var codec = Open();
        if (Channel == Colour)
        {
            Decode(codec, texels, size);
            return null;
        }
        int own = codec.Info.Width;
        if (own != size && own * 2 != size)
            throw Broken();
        // Many load at once, and pooled arrays would keep as much memory for ever.
        var greys = new SKBitmap(Info(own));
        Decode(codec, greys.GetPixelSpan(), own);
        return greys;
    }

    internal void Put(SKBitmap? greys, byte[] texels, int size)
    {
        if (greys is null)
            return;
        var channel = texels.AsSpan(Channel);
        if (greys.Width == size)
            Copy(greys.GetPixelSpan(), channel);
        else
            Stretch(greys.GetPixelSpan(), greys.Width, channel);
    }

    SKCodec Open()
    {
        // The decoder keeps it as long as it needs it.
        using var data = SKData.CreateCopy(Packed);
        return SKCodec.Create(data) ?? throw Broken();
    }

    static SKImageInfo Info(int size) => new(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    static unsafe void Decode(SKCodec codec, Span<byte> texels, int size)
    {
        var info = Info(size);
        if (codec.Info.Size != info.Size)
            throw Broken();
        fixed (byte* to = texels)
            if (codec.GetPixels(info, (nint)to) != SKCodecResult.Success)
                throw Broken();
    }

    static InvalidDataException Broken() => new("A model's picture can't be read.");

    static void Copy(ReadOnlySpan<byte> from, Span<byte> to)
    {
        for (int i = 0; i < from.Length && i < to.Length; i += 4)
            to[i] = from[i];
    }

    // Each texel of the half picture becomes four, each three parts itself and one part its neighbour, first up and down, then sideways.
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
