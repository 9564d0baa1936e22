using SkiaSharp;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>A picture on its way into a sheet.</summary>
/// <param name="Slice">Left, bottom, right and top edge that keep their width when it is stretched, in canvas units.</param>
public sealed record SpriteDrawing(string Name, SKBitmap Picture, float[]? Slice = null);

/// <summary>Joins small pictures into one sheet, twice as large as on the canvas.</summary>
public static class SheetPacker
{
    /// <summary>Pixels for one unit of the canvas.</summary>
    public const int Scale = 2;

    const int Width = 2048;

    // So much stays empty around each sprite.
    const int Gap = 2;

    public static byte[] Join(IEnumerable<SpriteDrawing> drawings)
    {
        var places = new Dictionary<string, SpriteEntry>();
        int x = 0,
            y = 0,
            row = 0;
        SpriteDrawing[] all =
        [
            .. drawings.OrderByDescending(it => it.Picture.Height).ThenBy(it => it.Name, StringComparer.Ordinal),
        ];
        foreach (var it in all)
        {
            if (x + it.Picture.Width > Width)
                (x, y, row) = (0, y + row + Gap, 0);
            places[it.Name] = new SpriteEntry(x, y, it.Picture.Width, it.Picture.Height) { Slice = it.Slice };
            x += it.Picture.Width + Gap;
            row = Math.Max(row, it.Picture.Height);
        }
        return SpriteSheet.Write(Paint(all, places, y + row), Scale, places);
    }

    static byte[] Paint(IEnumerable<SpriteDrawing> drawings, Dictionary<string, SpriteEntry> places, int height)
    {
        using var sheet = new SKBitmap(new SKImageInfo(Width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(sheet))
            foreach (var it in drawings)
            {
                canvas.DrawBitmap(it.Picture, places[it.Name].X, places[it.Name].Y, SKSamplingOptions.Default);
                it.Picture.Dispose();
            }
        using var data = sheet.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
