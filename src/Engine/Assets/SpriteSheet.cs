using System.Text.Json;

namespace Vimra.Engine;

/// <summary>Where a sprite lies in its sheet, in pixels from the top left, and its unstretched edges in canvas units.</summary>
public sealed record SpriteEntry(int X, int Y, int Width, int Height)
{
    /// <summary>Left, bottom, right and top edge that a nine-slice keeps.</summary>
    public float[]? Slice { get; init; }
}

/// <summary>
/// Many small pictures in one file: a list in JSON, then the picture. Sprites are drawn larger than on the canvas, so that
/// they stay sharp on fine screens.
/// </summary>
public sealed class SpriteSheet
{
    /// <summary>Pixels of the picture for one unit on the canvas.</summary>
    public float Scale { get; }

    public IReadOnlyDictionary<string, Sprite> Sprites { get; }

    internal int Width => picture.Result.Width;
    internal byte[] Pixels => picture.Result.Pixels;

    public SpriteSheet(int width, byte[] pixels, float scale, IReadOnlyDictionary<string, SpriteEntry> entries)
        : this(Task.FromResult((width, 0, pixels)), scale, entries) { }

    SpriteSheet(Task<(int, int, byte[])> picture, float scale, IReadOnlyDictionary<string, SpriteEntry> entries)
    {
        (this.picture, Scale) = (picture, scale);
        Sprites = entries.ToDictionary(
            it => it.Key,
            it => new Sprite(it.Key, this, it.Value),
            StringComparer.OrdinalIgnoreCase
        );
    }

    public static byte[] Write(byte[] picture, float scale, IReadOnlyDictionary<string, SpriteEntry> entries)
    {
        byte[] list = JsonSerializer.SerializeToUtf8Bytes(new Head(scale, entries));
        return [.. BitConverter.GetBytes(list.Length), .. list, .. picture];
    }

    // Names and sizes are wanted at once, the pixels with the first sprite that is drawn.
    readonly Task<(int Width, int Height, byte[] Pixels)> picture;

    sealed record Head(float Scale, IReadOnlyDictionary<string, SpriteEntry> Sprites);

    internal sealed class Reader : IAssetReader<SpriteSheet>
    {
        public object Decode(string path, byte[] content)
        {
            int length = BitConverter.ToInt32(content);
            var head =
                JsonSerializer.Deserialize<Head>(content.AsSpan(4, length))
                ?? throw new InvalidDataException("The sheet has no list.");
            var picture = Task.Run(() => Unpack(path, content[(4 + length)..], head.Sprites.Values));
            return new SpriteSheet(picture, head.Scale, head.Sprites);
        }

        /// <summary>The sprites of a damaged sheet can't be seen.</summary>
        static (int, int, byte[]) Unpack(string path, byte[] file, IEnumerable<SpriteEntry> sprites)
        {
            try
            {
                return Pictures.Decode(file);
            }
            catch (InvalidDataException error)
            {
                Log.Once(LogKind.Error, $"The sheet \"{path}\" can't be read: {error.Message}");
                int width = sprites.Max(static it => it.X + it.Width),
                    height = sprites.Max(static it => it.Y + it.Height);
                return (width, height, new byte[width * height * 4]);
            }
        }

        public SpriteSheet Finish(string path, object decoded) => (SpriteSheet)decoded;
    }
}
