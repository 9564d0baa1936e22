using SkiaSharp;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>A picture on its way into a sheet, where it is disposed.</summary>
/// <param name="Slice">Left, bottom, right and top edge that keep their width when it is stretched, in canvas units.</param>
public sealed record SpriteDrawing(string Name, SKBitmap Picture, float[]? Slice = null);

/// <summary>Joins small pictures into one sheet, twice as large as on the canvas.</summary>
public static class SheetPacker
{
    /// <summary>Pixels for one unit of the canvas.</summary>
    public const int Scale = 2;

    /// <summary>Writes a sheet, and disposes the pictures.</summary>
    public static byte[] Join(IEnumerable<SpriteDrawing> drawings) =>
        SpriteSheet.Write(
            Scale,
            drawings.OrderBy(it => it.Name, StringComparer.Ordinal).ToArray().AsParallel().AsOrdered().Select(Pack)
        );

    static (string, SpriteEntry, byte[]) Pack(SpriteDrawing it)
    {
        using var picture = it.Picture;
        return (it.Name, new SpriteEntry(picture.Width, picture.Height) { Slice = it.Slice }, PngFile.Write(picture));
    }
}
