using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>
/// Draws the SVG files of a folder into one sheet, twice as large as on the canvas. A file in a folder of its own is named with
/// it: "icon/back".
/// </summary>
public static class SheetPacker
{
    const float Scale = 2;
    const int Width = 2048;

    // So much stays empty around each sprite.
    const int Gap = 2;

    public static byte[] Pack(string folder)
    {
        var drawings = Directory
            .EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
            .AsParallel()
            .AsOrdered()
            .Select(file => Draw(file, NameOf(file, folder)))
            .ToList();
        var entries = new Dictionary<string, SpriteEntry>();
        int x = 0,
            y = 0,
            row = 0;
        foreach (
            var it in drawings.OrderByDescending(it => it.Picture.Height).ThenBy(it => it.Name, StringComparer.Ordinal)
        )
        {
            if (x + it.Picture.Width > Width)
                (x, y, row) = (0, y + row + Gap, 0);
            entries[it.Name] = new SpriteEntry(x, y, it.Picture.Width, it.Picture.Height) { Slice = it.Slice };
            x += it.Picture.Width + Gap;
            row = Math.Max(row, it.Picture.Height);
        }
        return SpriteSheet.Write(Join(drawings, entries, y + row), Scale, entries);
    }

    /// <summary>What a drawing in a folder is called in the game.</summary>
    public static string NameOf(string file, string folder) =>
        Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');

    sealed record Drawing(string Name, SKBitmap Picture, float[]? Slice);

    static Drawing Draw(string file, string name)
    {
        var root = XDocument.Load(file).Root!;
        using var svg = new SKSvg();
        svg.Load(file);
        var box = svg.Picture?.CullRect ?? throw new InvalidDataException($"{file} can't be drawn.");
        var picture = new SKBitmap(
            new SKImageInfo(
                (int)MathF.Ceiling(box.Width * Scale),
                (int)MathF.Ceiling(box.Height * Scale),
                SKColorType.Rgba8888,
                SKAlphaType.Premul
            )
        );
        using var canvas = new SKCanvas(picture);
        canvas.Scale(Scale);
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPicture(svg.Picture);
        return new Drawing(name, picture, ReadSlice(root.Attribute("data-slice")?.Value));
    }

    /// <summary>Written as left, top, right, bottom; kept with the bottom before the top.</summary>
    static float[]? ReadSlice(string? text) =>
        text?.Split(' ').Select(float.Parse).ToArray() is [var left, var top, var right, var bottom]
            ? [left, bottom, right, top]
            : null;

    static byte[] Join(List<Drawing> drawings, Dictionary<string, SpriteEntry> entries, int height)
    {
        using var sheet = new SKBitmap(new SKImageInfo(Width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(sheet))
            foreach (var it in drawings)
            {
                canvas.DrawBitmap(it.Picture, entries[it.Name].X, entries[it.Name].Y, SKSamplingOptions.Default);
                it.Picture.Dispose();
            }
        using var data = sheet.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
