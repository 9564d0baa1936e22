using System.IO.Compression;
using System.Numerics;
using SkiaSharp;
using Vimra.Engine;
using Material = SharpGLTF.Schema2.Material;

namespace Vimra.Packer;

/// <summary>
/// Packs the pictures of a glTF material into the two that the ship shader reads. Every channel is packed on its own, as
/// small as the eye allows: colours may blur a little, seams may not.
/// </summary>
public sealed class SkinPacker
{
    readonly Material material;
    readonly int size;

    SkinPacker(Material material)
    {
        this.material = material;
        var sides = material
            .Channels.Where(it => it.Texture != null)
            .Select(it => SKBitmap.DecodeBounds(it.Texture.PrimaryImage.Content.Content.Span))
            .Select(it => Math.Max(it.Width, it.Height));
        size = (int)BitOperations.RoundUpToPowerOf2((uint)sides.Append(4).Max());
    }

    // Channels of a texel, in the order of its bytes.
    const int Red = 0,
        Green = 1,
        Blue = 2,
        Alpha = 3;

    /// <summary>Colour, and the ship's own light.</summary>
    public static ModelPicture Paint(Material material) => new SkinPacker(material).Paint();

    /// <summary>The normal's x and y, roughness, and open sky.</summary>
    public static ModelPicture Relief(Material material) => new SkinPacker(material).Relief();

    ModelPicture Paint() =>
        new(
            size,
            [
                Picture(ModelLayer.Colour, Texels("BaseColor"), quality: 90),
                Picture(Alpha, Greys(Texels("Emissive"), Red), quality: 85),
            ]
        );

    ModelPicture Relief()
    {
        byte[] normal = Texels("Normal"),
            surface = Texels("MetallicRoughness"),
            sky = Texels("Occlusion");
        return new(
            size,
            [
                // Coarser steps pack much smaller and don't show in a relief.
                Exact(Red, normal, from: Red, step: 4),
                Exact(Green, normal, from: Green, step: 4),
                Exact(Blue, surface, from: Green, step: 8),
                Picture(Alpha, Halved(Greys(sky, Red)), quality: 90),
            ]
        );
    }

    // The picture of one of the material's channels at the common size, or its plain colour where it has none.
    byte[] Texels(string channel)
    {
        var info = new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque);
        if (material.FindChannel(channel)?.Texture is not { } texture)
        {
            using var plain = new SKBitmap(info);
            plain.Erase(Plain(channel));
            return plain.GetPixelSpan().ToArray();
        }
        using var original =
            SKBitmap.Decode(texture.PrimaryImage.Content.Content.Span)
            ?? throw new InvalidDataException(
                $"The picture \"{channel}\" of the material \"{material.Name}\" is broken."
            );
        using var picture = original.Resize(info, SKSamplingOptions.Default);
        return picture.GetPixelSpan().ToArray();
    }

    SKColor Plain(string channel)
    {
        static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255);
        // Plain colours are linear, those of pictures are not.
        static byte Shown(float light) =>
            Byte(light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f);
        var found = material.FindChannel(channel);
        return channel switch
        {
            // Flat
            "Normal" => new(128, 128, 255),
            "MetallicRoughness" => new(0, Byte(found?.GetFactor("RoughnessFactor") ?? 0.5f), 0),
            // Open to the whole sky
            "Occlusion" => SKColors.White,
            "BaseColor" when found is { } paint => new(
                Shown(paint.Color.X),
                Shown(paint.Color.Y),
                Shown(paint.Color.Z)
            ),
            _ => SKColors.Black,
        };
    }

    // A picture in greys, from one channel of another picture.
    static byte[] Greys(byte[] texels, int channel)
    {
        var greys = new byte[texels.Length];
        for (int i = 0; i < texels.Length; i += 4)
        {
            greys.AsSpan(i, 3).Fill(texels[i + channel]);
            greys[i + 3] = 255;
        }
        return greys;
    }

    // The picture at half its width and height.
    static byte[] Halved(byte[] texels)
    {
        int side = (int)Math.Sqrt(texels.Length / 4),
            row = side * 4,
            next = 0;
        var half = new byte[texels.Length / 4];
        for (int y = 0; y < side; y += 2)
        for (int x = 0; x < side; x += 2)
        for (int channel = 0; channel < 4; channel++)
        {
            // The mean of four texels, two in this row and two in the next
            int at = y * row + x * 4 + channel,
                sum = texels[at] + texels[at + 4] + texels[at + row] + texels[at + row + 4];
            half[next++] = (byte)((sum + 2) / 4);
        }
        return half;
    }

    // A layer without loss but for rounding to steps, from one channel of a picture.
    static ModelLayer Exact(int channel, byte[] texels, int from, int step)
    {
        var greys = new byte[texels.Length / 4];
        for (int i = 0; i < greys.Length; i++)
            greys[i] = (byte)Math.Min(255, (texels[i * 4 + from] + step / 2) / step * step);
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(greys.Length)];
        // The best quality would save a tenth and take twice the time.
        BrotliEncoder.TryCompress(greys, packed, out int length, quality: 10, window: 18);
        return new(channel, packed[..length]);
    }

    // A layer that may blur a little.
    static ModelLayer Picture(int channel, byte[] texels, float quality)
    {
        int side = (int)Math.Sqrt(texels.Length / 4);
        var info = new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var picture = SKImage.FromPixelCopy(info, texels);
        using var pixels = picture.PeekPixels();
        using var packed = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, quality));
        return new(channel, packed!.ToArray());
    }
}
