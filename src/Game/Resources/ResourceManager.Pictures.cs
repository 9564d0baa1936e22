using Vimra.Engine;

namespace Vimra.Game;

// Large pictures that several screens show, kept by their file names until the scene changes.
public partial class ResourceManager
{
    public const string TEXTURE_BUNDEL_DECALSHIP = "sprite/sprite_decalship.bdlx";
    public const string TEXTURE_BUNDEL_SHIP = "sprite/dontrelease_sprite_ship.bdlx";
    public const string TEXTURE_BUNDEL_PILOT_BIG = "sprite/sprite_pilot_big.bdlx";
    public const string TEXTURE_BUNDEL_COLLECTION = "sprite/sprite_collection.bdlx";
    public const string TEXTURE_BUNDEL_BATTLERECORD = "sprite/sprite_battlerecord.bdlx";
    public const string TEXTURE_BUNDEL_BOOSTCARD = "sprite/sprite_boostcard_big.bdlx";
    public const string TEXTURE_BUNDEL_LOBBY = "sprite/sprite_lobby_big.bdlx";
    public const string TEXTURE_BUNDEL_DAILY_BATTLE = "sprite/sprite_dailybattle.bdlx";
    public const string TEXTURE_BUNDEL_LOADINGIMAGE = "sprite/sprite_loadingimages.bdlx";
    public const string TEXTURE_BUNDEL_SHOP = "sprite/sprite_shop.bdlx";

    public const string TEXTURE_DECALSHIP_PATH = "Assets/04_Sprites/etc/decalship/";
    public const string TEXTURE_SHIP = "Assets/04_Sprites/etc/ship/{0}.png";
    public const string TEXTURE_PILOT_BIG_PATH = "Assets/04_Sprites/etc/pilot_big/";
    public const string TEXTURE_COLLECTION_PATH = "Assets/04_Sprites/collection/";
    public const string TEXTURE_BATTELRECROD_PATH = "Assets/04_Sprites/etc/battlerecord/";
    public const string TEXTURE_BOOSTCARD_BIG_PATH = "Assets/04_Sprites/etc/boostcard_big/";
    public const string TEXTURE_LOBBY_PATH = "Assets/04_Sprites/etc/lobby_big/";
    public const string TEXTURE_DAILY_BATTLE_PATH = "Assets/04_Sprites/etc/dailybattle/";
    public const string TEXTURE_LOADINGIMAGE_PATH = "Assets/04_Sprites/etc/loadingimages/";
    public const string TEXTURE_SHOP_PATH = "Assets/04_Sprites/etc/shop/";

    public bool CheckSprite(string key) => m_Sprites.ContainsKey(key);

    public Sprite? GetSprite(string key) => m_Sprites.GetValueOrDefault(key);

    /// <summary>The first one under a name stays.</summary>
    public void SetSprite(string key, Sprite sprite) => m_Sprites.TryAdd(key, sprite);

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

    public void SetTexture(string key, Texture texture) => m_Texture2D.TryAdd(key, texture);

    public void RemoveTexture(string key) => m_Texture2D.Remove(key);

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

    /// <summary>A picture inside this call, such as a ship's icon; none when there is none.</summary>
    public Texture? BundleLoadTexture2D(string bundlename, string path)
    {
        if (m_Texture2D.TryGetValue(path, out var known))
            return known;
        string file = PictureFile(path);
        if (!Assets.Has(file) || Assets.LoadNow<Texture>(file) is not { } texture)
            return null;
        files[texture] = file;
        return m_Texture2D[path] = texture;
    }

    /// <summary>Loads the picture <paramref name="str"/> of a folder and always answers, with nothing when there is none.</summary>
    public IEnumerator<Wait> BundleLoadSpriteAsync(
        string bundlename,
        string dir,
        string str,
        Action<Texture?, string> result
    )
    {
        string file = PictureFile(dir + str);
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

    void ForgetPictures()
    {
        SpriteAllRemove();
        TextureAllRemove(QLSceneLoadManager.Instance.KeptPicture);
    }

    /// <summary>Makes the small pictures of all sheets known, by their own names and by those that stand beside the sheets.</summary>
    public static void OpenSheets()
    {
        foreach (string sheet in Assets.NamesBelow("sprites/").Where(it => it.EndsWith(".sheet")))
            if (Assets.LoadNow<SpriteSheet>(sheet) is { } sprites)
                Sprite.AddSheet(sprites);
        foreach (string names in Assets.NamesBelow("sprites/").Where(it => it.EndsWith(".xml")))
            StyleFile.Load(names);
    }

    readonly Dictionary<string, Sprite> m_Sprites = [];
    readonly Dictionary<string, Texture> m_Texture2D = [];

    /// <summary>Where each picture has come from.</summary>
    readonly Dictionary<Texture, string> files = [];

    /// <summary>Pictures lie below "pictures", in the last folder of their old path.</summary>
    static string PictureFile(string path)
    {
        string[] parts = path.Split('/');
        return parts.Length > 1 ? $"pictures/{parts[^2]}/{parts[^1]}" : $"pictures/{path}";
    }

    void Free(Texture? texture)
    {
        if (texture is null || !files.Remove(texture, out string? file))
            return;
        Assets.Forget<Texture>(file);
        texture.Dispose();
    }
}
