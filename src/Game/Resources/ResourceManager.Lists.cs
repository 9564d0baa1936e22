using Vimra.Engine;

namespace Vimra.Game;

// Lists that the packer writes beside the packages.
public partial class ResourceManager
{
    /// <summary>All bullets, by name.</summary>
    public IEnumerable<string> GetPlayBulletData() => NamesOf(PLAYBULLET_BASE_BUNDLE_PATH);

    /// <summary>All things that skills put into the field.</summary>
    public IEnumerable<string> GetPlaySetupObjectModelData() => NamesOf(PLAY_SETUP_OBJECT_MODEL_BASE_BUNDLE_PATH);

    /// <summary>The bullets of those things, by name.</summary>
    public IEnumerable<string> GetPlaySetupObjectBulletData() => NamesOf(PLAY_SETUP_OBJECT_BULLET_BASE_BUNDLE_PATH);

    /// <summary>The names of all things that a stage shows; null if it isn't listed.</summary>
    /// <param name="str">The stage's kind, such as "stageload".</param>
    public static LoadData? GetStageLoadData(string str, int stageidx) =>
        Json.TryRead(ReadList(str + ".json"), out Dictionary<int, LoadData> all)
            ? all.GetValueOrDefault(stageidx)
            : null;

    /// <summary>The packages that each package needs; null until the list has been read.</summary>
    Dictionary<string, string[]>? needs;

    /// <summary>The packages that a package needs.</summary>
    internal string[] NeedsOf(string bundlename)
    {
        if (needs is null && !Json.TryRead(ReadList("bundledependencies.json"), out needs!))
            needs = [];
        return needs.TryGetValue(bundlename.ToLowerInvariant(), out string[]? all) ? all : [];
    }

    /// <summary>The names of all things of a kind, taken from their packages: each thing has one of its own.</summary>
    /// <param name="kind">The name of such a package, with "??" for that of the thing.</param>
    IEnumerable<string> NamesOf(string kind)
    {
        int name = kind.IndexOf("??");
        string before = kind[..name],
            after = kind[(name + 2)..];
        return mAssetBundleRefs
            .Keys.Where(it => it.StartsWith(before) && it.EndsWith(after))
            .Select(it => it[before.Length..^after.Length]);
    }

    static string? ReadList(string file) => Assets.ReadText(PathOf(JSONANDCVS_BASE_PATH, file));
}
