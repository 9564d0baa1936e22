using Vimra.Engine;

namespace Vimra.Game;

// Large pictures that several screens show, kept by their file names: those on show, and the last ones before them.
public partial class ResourceManager
{
    public const string TEXTURE_DECALSHIP_PATH = "pictures/decalship/";
    public const string TEXTURE_SHIP = "pictures/ship/{0}.png";
    public const string TEXTURE_PILOT_BIG_PATH = "pictures/pilot_big/";
    public const string TEXTURE_COLLECTION_PATH = "pictures/collection/";
    public const string TEXTURE_BATTELRECROD_PATH = "pictures/battlerecord/";
    public const string TEXTURE_BOOSTCARD_BIG_PATH = "pictures/boostcard_big/";
    public const string TEXTURE_LOBBY_PATH = "pictures/lobby_big/";
    public const string TEXTURE_DAILY_BATTLE_PATH = "pictures/dailybattle/";
    public const string TEXTURE_LOADINGIMAGE_PATH = "pictures/loadingimages/";
    public const string TEXTURE_SHOP_PATH = "pictures/shop/";

    /// <summary>All holders of pictures, shown or hidden.</summary>
    public static readonly HashSet<IPictureHolder> PictureHolders = [];

    public bool CheckSprite(string key) => m_Sprites.ContainsKey(key);

    public Sprite? GetSprite(string key) => m_Sprites.GetValueOrDefault(key);

    /// <summary>Adds a sprite. The first one under a name stays.</summary>
    public void SetSprite(string key, Sprite sprite)
    {
        m_Sprites.TryAdd(key, sprite);
        Used(key);
    }

    public void RemoveSprite(string key) => m_Sprites.Remove(key);

    /// <summary>Forgets all sprites and frees their pictures.</summary>
    public void SpriteAllRemove()
    {
        foreach (var it in m_Sprites.Values)
            Free(it.Texture);
        m_Sprites.Clear();
    }

    public bool CheckTexture(string key) => m_Texture2D.ContainsKey(key);

    public Texture? GetTexture(string key) => m_Texture2D.GetValueOrDefault(key);

    public void SetTexture(string key, Texture texture)
    {
        m_Texture2D.TryAdd(key, texture);
        Used(key);
    }

    public void RemoveTexture(string key) => m_Texture2D.Remove(key);

    /// <summary>Forgets a picture and frees it.</summary>
    public void ForgetPicture(string key)
    {
        if (m_Sprites.Remove(key, out var sprite))
            Free(sprite.Texture);
        if (m_Texture2D.Remove(key, out var texture))
            Free(texture);
    }

    /// <summary>Forgets all pictures but one, and frees them.</summary>
    public void TextureAllRemove(string valueException)
    {
        foreach (var (key, texture) in m_Texture2D.ToArray())
            if (key != valueException)
            {
                m_Texture2D.Remove(key);
                Free(texture);
            }
    }

    /// <summary>Loads a picture inside this call, such as a ship's icon; null if there is none.</summary>
    public Texture? BundleLoadTexture2D(string path)
    {
        if (m_Texture2D.TryGetValue(path, out var known))
            return known;
        if (!Assets.Has(path) || Assets.LoadNow<Texture>(path) is not { } texture)
            return null;
        files[texture] = path;
        return m_Texture2D[path] = texture;
    }

    /// <summary>Loads the picture <paramref name="str"/> of a folder and always answers, with null if there is none.</summary>
    public IEnumerator<Wait> BundleLoadSpriteAsync(string dir, string str, Action<Texture?, string> result)
    {
        string file = dir + str;
        using var open = BundleLoadAsync(BundleOf(file));
        while (open.MoveNext())
            yield return open.Current;
        if (!Assets.Has(file))
        {
            result(null, str);
            yield break;
        }
        var load = Assets.Load<Texture>(file);
        yield return Wait.For(load);
        if (load.Result is { } texture)
            files[texture] = file;
        result(load.Result, str);
    }

    /// <summary>
    /// Call it when a screen shows a picture or has just let go of it. Of the pictures that nobody shows, the last ones stay.
    /// </summary>
    internal void Used(string key)
    {
        if (!CheckSprite(key) && !CheckTexture(key))
            return;
        lastUsed.Remove(key);
        lastUsed.Add(key);
        // Later, because screens hide and show their lists again when they fill them.
        if (!IsPending(ForgetUnseen))
            After(RestSeconds, ForgetUnseen);
    }

    /// <summary>Frees a picture that nobody shows any more.</summary>
    public void Free(Texture? texture)
    {
        if (texture is null || !files.Remove(texture, out string? file))
            return;
        Assets.Forget<Texture>(file);
        texture.Dispose();
    }

    /// <summary>
    /// Collects garbage beside the game, when large pictures have been let go. Left to itself the collector would wait for long,
    /// because it knows nothing of the graphics chip's memory.
    /// </summary>
    public static void Collect() => GC.Collect(2, GCCollectionMode.Forced, blocking: false);

    /// <summary>
    /// Makes the small pictures of all sheets known, by their own names and by those that stand beside the sheets.
    /// </summary>
    public static void OpenSheets()
    {
        foreach (string sheet in Assets.NamesBelow("sprites/").Where(it => it.EndsWith(".sheet")))
            if (Assets.LoadNow<SpriteSheet>(sheet) is { } sprites)
                Sprite.AddSheet(sprites);
        foreach (string names in Assets.NamesBelow("sprites/").Where(it => it.EndsWith(".xml")))
            StyleFile.Load(names);
    }

    // The most texels of pictures that nobody shows, and that stay for the next screen.
    const int MostResting = 16 << 20;

    // Seconds until pictures that nobody shows any more are forgotten.
    const float RestSeconds = 1;

    readonly Dictionary<string, Sprite> m_Sprites = [];
    readonly Dictionary<string, Texture> m_Texture2D = [];

    /// <summary>The file of each picture that was loaded here. Only those are freed.</summary>
    readonly Dictionary<Texture, string> files = [];

    /// <summary>The keys of the pictures, the one that was used last at the end.</summary>
    readonly List<string> lastUsed = [];

    // Texels of pictures that were forgotten since the last garbage collection.
    long forgottenTexels;

    /// <summary>Forgets the pictures that nobody shows, but for the last ones.</summary>
    void ForgetUnseen()
    {
        var visible = PictureHolders.Select(static it => it.Picture).OfType<Texture>().ToHashSet();
        long resting = 0;
        for (int i = lastUsed.Count - 1; i >= 0; i--)
        {
            string key = lastUsed[i];
            Texture[] textures = [.. new[] { GetSprite(key)?.Texture, GetTexture(key) }.OfType<Texture>()];
            if (textures.Any(visible.Contains))
                continue;
            resting += textures.Sum(static it => (long)it.Width * it.Height);
            if (textures.Length > 0 && resting <= MostResting)
                continue;
            lastUsed.RemoveAt(i);
            m_Sprites.Remove(key);
            m_Texture2D.Remove(key);
            // Not disposed, because something else may still show it, such as a copy of a widget.
            foreach (var texture in textures)
                if (files.Remove(texture, out string? file))
                {
                    Assets.Forget<Texture>(file);
                    forgottenTexels += (long)texture.Width * texture.Height;
                }
        }
        if (forgottenTexels < MostResting)
            return;
        forgottenTexels = 0;
        Collect();
    }

    void ForgetPictures()
    {
        SpriteAllRemove();
        TextureAllRemove(Service<IPictureKeeper>.Found?.KeptPicture ?? "");
    }
}
