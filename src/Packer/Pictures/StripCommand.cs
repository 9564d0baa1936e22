/*
 * Scales pictures to one height, lays them left to right in the order given, and writes them as
 * one JPEG; a missing or unreadable file ends it with 1 before the target is touched.
 */
using SkiaSharp;

namespace Vimra.Packer;

/// <summary>`strip`: pictures of the game side by side in one small file, for pages that tell about it.</summary>
static class StripCommand
{
    const int Height = 640,
        Gap = 12;

    public static int Run(string target, string[] files)
    {
        if (files.FirstOrDefault(it => !File.Exists(it)) is { } missing)
        {
            Console.Error.WriteLine($"There is no {missing}.");
            return 1;
        }
        SKBitmap?[] decoded = [.. files.Select(SKBitmap.Decode)];
        // Decode gives null for a file it can't read; the arrays run in step, so the index also
        // finds the name.
        if (Array.IndexOf(decoded, null) is >= 0 and var broken)
        {
            Console.Error.WriteLine($"{files[broken]} is no picture.");
            return 1;
        }
        SKBitmap[] pictures = [.. decoded.OfType<SKBitmap>()];
        // Keeps the proportions, rounded down: 1920 x 1080 becomes 1920 * 640 / 1080 = 1137 wide.
        int[] widths = [.. pictures.Select(it => it.Width * Height / it.Height)];
        // Gaps lie only between pictures: three need two, 24 pixels.
        using var strip = new SKBitmap(widths.Sum() + Gap * (widths.Length - 1), Height);
        using var canvas = new SKCanvas(strip);
        canvas.Clear(SKColors.Black);
        int x = 0;
        foreach (var (picture, width) in pictures.Zip(widths))
        {
            using var image = SKImage.FromBitmap(picture);
            canvas.DrawImage(
                image,
                SKRect.Create(x, 0, width, Height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
            x += width + Gap;
            picture.Dispose();
        }
        using var file = strip.Encode(SKEncodedImageFormat.Jpeg, 85);
        File.WriteAllBytes(target, file.ToArray());
        return 0;
    }
}
