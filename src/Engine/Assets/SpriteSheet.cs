using System.Text.Json;

namespace Vimra.Engine;

/// <summary>A line in the list of a sheet: the size of a sprite in pixels, its edges, and where its picture is.</summary>
public sealed record SpriteEntry(int Width, int Height)
{
    /// <summary>
    /// The left, bottom, right and top edge that keep their width when the sprite is stretched, in canvas units; null if it has
    /// none.
    /// </summary>
    public float[]? Slice { get; init; }

    /// <summary>The place of the sprite's picture file among those of the sheet, in bytes.</summary>
    public int Begin { get; init; }

    /// <summary>The length of the picture file; 0 if there is nothing to see.</summary>
    public int Length { get; init; }
}

/// <summary>
/// Many small pictures in one file: a list in JSON, then their own files, which stay packed until they are drawn. Sprites are
/// drawn larger than on the canvas, so that they stay sharp on fine screens.
/// </summary>
public sealed class SpriteSheet
{
    /// <summary>Pixels of the pictures for one unit on the canvas.</summary>
    public float Scale { get; }

    public IReadOnlyDictionary<string, Sprite> Sprites { get; }

    /// <param name="pictures">The files of all pictures, one after the other; null for a sheet of names alone.</param>
    public SpriteSheet(float scale, IReadOnlyDictionary<string, SpriteEntry> entries, byte[]? pictures = null)
    {
        (Scale, this.pictures) = (scale, pictures ?? []);
        Sprites = entries.ToDictionary(
            it => it.Key,
            it => new Sprite(it.Key, this, it.Value),
            StringComparer.OrdinalIgnoreCase
        );
    }

    /// <summary>Makes the file of a sheet: the length of the list, the list, and the pictures.</summary>
    public static byte[] Write(float scale, IEnumerable<(string Name, SpriteEntry Entry, byte[] Picture)> sprites)
    {
        var entries = new Dictionary<string, SpriteEntry>();
        using var pictures = new MemoryStream();
        foreach (var (name, entry, picture) in sprites)
        {
            entries[name] = entry with { Begin = (int)pictures.Length, Length = picture.Length };
            pictures.Write(picture);
        }
        byte[] list = JsonSerializer.SerializeToUtf8Bytes(new Head(scale, entries));
        return [.. BitConverter.GetBytes(list.Length), .. list, .. pictures.ToArray()];
    }

    /// <summary>The pixels of a sprite, valid until the next call. Those of a damaged picture are transparent.</summary>
    internal Span<byte> Unpack(Sprite sprite, SpriteEntry entry)
    {
        int size = entry.Width * entry.Height * 4;
        if (unpacked.Length < size)
            unpacked = new byte[size];
        var pixels = unpacked.AsSpan(0, size);
        try
        {
            if (entry.Length > 0)
            {
                ImageCodec.Decode(pictures.AsSpan(entry.Begin, entry.Length), entry.Width, entry.Height, pixels);
                return pixels;
            }
        }
        catch (Exception error) when (error is InvalidDataException or ArgumentException)
        {
            Log.Once(LogKind.Error, $"The sprite \"{sprite.Name}\" can't be read: {error.Message}");
        }
        pixels.Clear();
        return pixels;
    }

    readonly byte[] pictures;

    // Shared by all sheets, because one thread draws one sprite after the other.
    static byte[] unpacked = [];

    sealed record Head(float Scale, IReadOnlyDictionary<string, SpriteEntry> Sprites);

    internal sealed class Reader : IAssetReader<SpriteSheet>
    {
        public object Decode(string path, byte[] content)
        {
            int length = BitConverter.ToInt32(content);
            var head =
                JsonSerializer.Deserialize<Head>(content.AsSpan(sizeof(int), length))
                ?? throw new InvalidDataException("The sheet has no list.");
            return new SpriteSheet(head.Scale, head.Sprites, content[(sizeof(int) + length)..]);
        }

        public SpriteSheet Finish(string path, object decoded) => (SpriteSheet)decoded;
    }
}
