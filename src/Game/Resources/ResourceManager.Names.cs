namespace Vimra.Game;

// The places of all files. The name of a file tells its package, so callers need to know nothing else.
public partial class ResourceManager
{
    // Files, with "??" for the name of the thing.
    public const string SHIPMODEL_BASE_PATH = "models/??.model";
    public const string SCENEMODEL_BASE_PATH = "scenes/??.xml";
    public const string MAPMODEL_BASE_PATH = "maps/??.xml";
    public const string PLAYEFFECT_BASE_PATH = "effects/??.xml";
    public const string PLAYBULLET_BASE_PATH = "bullets/??.xml";
    public const string LENDOBJ_BASE_PATH = "landobjs/??.xml";
    public const string PLAY_SETUP_OBJECT_MODEL_BASE_PATH = "setupobjectmodel/??.xml";
    public const string PLAY_SETUP_OBJECT_BULLET_BASE_PATH = "setupobjectbullet/??.xml";
    public const string LOBBY_LOBBYSPACE_BASE_PATH = "lobbyspaces/??.xml";
    public const string CUTSCENEPREFAB_BASE_PATH = "cutscenes/??.xml";
    public const string JSONANDCVS_BASE_PATH = "loadingjsondata/??";

    // The packages of these files, with "??" for the same name in small letters.
    public const string SHIPMODEL_BASE_BUNDLE_PATH = "arcwing/material_fightermodel_??.bdlx";
    public const string MAPMODEL_BASE_BUNDLE_PATH = "stagemaps/material_map_??.bdlx";
    public const string SCENEMODEL_BASE_BUNDLE_PATH = "material_scene_??.bdlx";
    public const string PLAYEFFECT_BASE_BUNDLE_PATH = "effects/material_effect_??.bdlx";
    public const string PLAYBULLET_BASE_BUNDLE_PATH = "playbullets/material_bullet_??.bdlx";
    public const string LENDOBJ_BASE_BUNDLE_PATH = "landobjs/material_landobj_??.bdlx";
    public const string PLAY_SETUP_OBJECT_MODEL_BASE_BUNDLE_PATH = "setupobjectmodel/material_setupobjectmodel_??.bdlx";
    public const string PLAY_SETUP_OBJECT_BULLET_BASE_BUNDLE_PATH =
        "setupobjectbullet/material_setupobjectbullet_??.bdlx";
    public const string LOBBY_LOBBYSPACE_BASE_BUNDLE_PATH = "lobbyspaces/material_lobbyspaces_??.bdlx";
    public const string CUTSCENEPREFAB_BASE_BUNDLE_PATH = "cutsceneprefab/material_cutsceneprefab_??.bdlx";

    public const string TEXTURE_BUNDEL_LOADINGIMAGE = "sprite/sprite_loadingimages.bdlx";

    /// <summary>The beginning of the names of simpler effects, for players who want them.</summary>
    public const string SIMPLER_EFFECT = "low_";

    /// <summary>The file of a thing.</summary>
    /// <param name="template">The kind of its file, such as <see cref="SHIPMODEL_BASE_PATH"/>.</param>
    public static string PathOf(string template, string name) => template.Replace("??", name);

    /// <summary>The package of a thing.</summary>
    /// <param name="template">The kind of its package, such as <see cref="SHIPMODEL_BASE_BUNDLE_PATH"/>.</param>
    public static string BundleOf(string template, string key) => template.Replace("??", key.ToLowerInvariant());

    /// <summary>The package in which a file lies.</summary>
    public static string BundleOf(string file)
    {
        string key = Path.GetFileNameWithoutExtension(file).ToLowerInvariant();
        string[] folders = file.ToLowerInvariant().Split('/');
        return folders[0] switch
        {
            "models" => BundleOf(SHIPMODEL_BASE_BUNDLE_PATH, key),
            "maps" => BundleOf(MAPMODEL_BASE_BUNDLE_PATH, key),
            "scenes" => BundleOf(SCENEMODEL_BASE_BUNDLE_PATH, key),
            // A simpler copy comes with the effect for which it stands.
            "effects" when key.StartsWith(SIMPLER_EFFECT) => BundleOf(
                PLAYEFFECT_BASE_BUNDLE_PATH,
                key[SIMPLER_EFFECT.Length..]
            ),
            "effects" => BundleOf(PLAYEFFECT_BASE_BUNDLE_PATH, key),
            "bullets" => BundleOf(PLAYBULLET_BASE_BUNDLE_PATH, key),
            "landobjs" => BundleOf(LENDOBJ_BASE_BUNDLE_PATH, key),
            "setupobjectmodel" => BundleOf(PLAY_SETUP_OBJECT_MODEL_BASE_BUNDLE_PATH, key),
            "setupobjectbullet" => BundleOf(PLAY_SETUP_OBJECT_BULLET_BASE_BUNDLE_PATH, key),
            "lobbyspaces" => BundleOf(LOBBY_LOBBYSPACE_BASE_BUNDLE_PATH, key),
            "cutscenes" => BundleOf(CUTSCENEPREFAB_BASE_BUNDLE_PATH, key),
            "pictures" => $"sprite/sprite_{folders[1]}.bdlx",
            "sprites" => $"sprite/dontrelease_spriteatlas_{key}.bdlx",
            "tables" => "dontrelease_csv.bdlx",
            "sounds" when key.Split('_') is ["se", var kind, ..] => $"dontrelease_sound_se_{kind}.bdlx",
            "sounds" when key.StartsWith("music") => "dontrelease_sound_bgm.bdlx",
            "sounds" => "dontrelease_sound_prefab_sound.bdlx",
            var folder => $"dontrelease_{folder}.bdlx",
        };
    }
}
