using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Vimra.Packer;

/// <summary>
/// Draws the SVG files of a folder. A file in a folder of its own is named with it: "icon/back". Its "data-slice" tells the
/// edges that keep their width: left, top, right, bottom.
/// </summary>
public static class VectorSprites
{
    public static IEnumerable<SpriteDrawing> DrawAll(string folder) =>
        Directory
            .EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
            .AsParallel()
            .Select(file => Draw(file, NameOf(file, folder)));

    /// <summary>The game's name for a drawing in a folder.</summary>
    public static string NameOf(string file, string folder) =>
        Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');

    public static SpriteDrawing Draw(string file, string name)
    {
        const int Scale = SheetPacker.Scale;
        var root = XDocument.Load(file).Root!;
        using var svg = new SKSvg();
        svg.Load(file);
        var box = svg.Picture?.CullRect ?? throw new InvalidDataException($"{file} can't be drawn.");
        int width = (int)MathF.Ceiling(box.Width * Scale),
            height = (int)MathF.Ceiling(box.Height * Scale);
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Scale(Scale);
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPicture(svg.Picture);
        return new SpriteDrawing(name, picture, ReadSlice(file, root.Attribute("data-slice")?.Value));
    }

    /// <summary>The edges in the order of the game: left, bottom, right, top. Null for a drawing without them.</summary>
    static float[]? ReadSlice(string file, string? text)
    {
        if (text is null)
            return null;
        float[] edges =
        [
            .. text.Split(' ')
                .Select(it => float.TryParse(it, CultureInfo.InvariantCulture, out float edge) ? edge : float.NaN),
        ];
        return edges is [>= 0 and var left, >= 0 and var top, >= 0 and var right, >= 0 and var bottom]
            ? [left, bottom, right, top]
            : throw new InvalidDataException(
                $"{file}: data-slice=\"{text}\" must be four widths: left, top, right, bottom."
            );
    }
}
