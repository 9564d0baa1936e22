using System.Numerics;
using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>
/// A light reference to a picture: a part of a sheet, or a whole texture. It goes to the graphics chip when it is first drawn,
/// in the size that it then needs.
/// </summary>
public sealed unsafe class Sprite
{
    public string Name { get; private set; }

    /// <summary>The size on the canvas at which it was made to be seen.</summary>
    public Vector2 Size { get; }

    /// <summary>
    /// The edges that keep their width when the sprite is stretched: left, bottom, right, top; zero if there are none.
    /// </summary>
    public Vector4 Slice { get; }

    public bool IsSliced => Slice != Vector4.Zero;

    /// <summary>The texture that the sprite was made from; null if it comes from a sheet.</summary>
    public Texture? Texture { get; }

    internal Sprite(string name, SpriteSheet sheet, SpriteEntry entry)
    {
        Name = name;
        Size = new Vector2(entry.Width, entry.Height) / sheet.Scale;
        if (entry.Slice is [var left, var bottom, var right, var top])
            Slice = new Vector4(left, bottom, right, top);
        (this.sheet, this.entry) = (sheet, entry);
    }

    public Sprite(string name, Texture texture)
        : this(name, texture, new Area(0, 0, texture.Width, texture.Height)) { }

    /// <summary>A part of a texture, in its pixels from the lower left.</summary>
    public Sprite(string name, Texture texture, Area part)
    {
        (Name, Texture) = (name, texture);
        Size = new Vector2(part.Width, part.Height);
        float width = texture.Width,
            height = texture.Height;
        place = new AtlasRegion(
            Page: 0,
            U0: part.X / width,
            V0: 1 - part.Top / height,
            U1: part.Right / width,
            V1: 1 - part.Y / height,
            texture
        );
    }

    /// <summary>The sprite's own colour, which is multiplied with that of the image.</summary>
    public Color Tint { get; private set; } = Color.White;

    /// <summary>The same picture without a colour of its own, for images that give it another one.</summary>
    public Sprite Plain => plain ?? this;

    /// <summary>Finds a sprite by name in the aliases and sheets that are known; null if there is none.</summary>
    public static Sprite? Find(string name)
    {
        if (aliases.TryGetValue(name, out var alias))
            return alias;
        foreach (var it in sheets)
            if (it.Sprites.TryGetValue(name, out var found))
                return found;
        return null;
    }

    /// <summary>Makes the sprites of a sheet known by name.</summary>
    public static void AddSheet(SpriteSheet sheet)
    {
        if (!sheets.Contains(sheet))
            sheets.Add(sheet);
    }

    /// <summary>Takes the sprites of a sheet away again. Images that show them keep them.</summary>
    public static void RemoveSheet(SpriteSheet sheet) => sheets.Remove(sheet);

    /// <summary>Makes the picture of a sprite known by another name, too, with a colour of its own.</summary>
    internal static void AddAlias(string name, Sprite sprite, Color tint)
    {
        var alias = (Sprite)sprite.MemberwiseClone();
        (alias.Name, alias.Tint, alias.plain) = (name, tint, sprite.Plain);
        alias.levels = new AtlasRegion?[sprite.levels.Length];
        aliases[name] = alias;
    }

    static readonly List<SpriteSheet> sheets = [];
    static readonly Dictionary<string, Sprite> aliases = new(StringComparer.OrdinalIgnoreCase);

    // The sprite that an alias colours; null for a sprite that isn't one.
    Sprite? plain;

    // The place in the texture; unused if the sprite comes from a sheet.
    readonly AtlasRegion place;

    // The sheet that holds the picture; null for a part of a texture.
    readonly SpriteSheet? sheet;

    // The entry in the sheet.
    readonly SpriteEntry? entry;

    // The places of the whole picture in the atlas, of the halved one, and so on; null while it isn't there.
    AtlasRegion?[] levels = new AtlasRegion?[4];

    // The generation of the atlas in which these places hold.
    int generation = -1;

    // How many times larger than on the screen a picture may be before it is halved. A little more than 2, because the scale of
    // the screen is seldom exact.
    const float LargestRatio = 2.01f;

    /// <summary>
    /// The sprite's place in the atlas. If it is drawn much smaller, its picture is halved once or more, so that it doesn't
    /// flicker.
    /// </summary>
    /// <param name="pixels">Pixels on the screen for one canvas unit of the sprite.</param>
    /// <returns>Null if the atlas has begun anew: then everything must be painted again.</returns>
    internal AtlasRegion? PlaceFor(float pixels)
    {
        if (sheet is null)
            return place;
        ForgetVoid();
        int level = 0;
        for (float ratio = sheet.Scale / pixels; ratio > LargestRatio && level < levels.Length - 1; ratio /= 2)
            level++;
        while (TextureAtlas.IsTooLarge(entry!.Width >> level, entry.Height >> level))
            level++;
        if (levels[level] is { } known)
            return known;
        var put = Put(level);
        // Put may have made the atlas begin anew.
        ForgetVoid();
        return levels[level] = put;
    }

    /// <summary>Forgets the places if the atlas has begun anew since they were given.</summary>
    void ForgetVoid()
    {
        if (generation == TextureAtlas.Generation)
            return;
        Array.Clear(levels);
        generation = TextureAtlas.Generation;
    }

    /// <summary>Puts the picture into the atlas, halved as many times as the level says.</summary>
    AtlasRegion? Put(int level)
    {
        int width = entry!.Width,
            height = entry.Height;
        var pixels = sheet!.Unpack(this, entry);
        for (; level > 0; level--)
            Halve(pixels, ref width, ref height);
        fixed (byte* from = pixels)
            return TextureAtlas.Put(width, height, from, width * 4);
    }

    /// <summary>Halves a picture in place, which is safe because pixels are read before they are overwritten.</summary>
    static void Halve(Span<byte> pixels, ref int width, ref int height)
    {
        var all = MemoryMarshal.Cast<byte, uint>(pixels);
        int wide = width,
            right = width > 1 ? 1 : 0,
            below = height > 1 ? wide : 0;
        (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        for (int y = 0, to = 0; y < height; y++)
        for (int x = 0, at = y * 2 * wide; x < width; x++, at += 2)
            all[to++] = ImageCodec.Mix(all[at], all[at + right], all[at + below], all[at + right + below]);
    }
}
