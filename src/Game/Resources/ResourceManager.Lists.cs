using Vimra.Engine;

namespace Vimra.Game;

// Lists that the packer writes beside the packages.
public partial class ResourceManager
{
    /// <summary>The names of all bullets, and of all things that skills put into the field.</summary>
    public static string[] GetPlayBulletData() => Names("playbullets.json");

    public static string[] GetPlaySetupObjectModelData() => Names("playsetupobjectmodel.json");

    public static string[] GetPlaySetupObjectBulletData() => Names("playsetupobjectbullet.json");

    /// <summary>What a stage shows: ships, maps and things on the ground.</summary>
    /// <param name="str">The stage's kind, such as "stageload".</param>
    public static string? GetStageLoadData(string str, int stageidx) => ReadList($"{str}{stageidx}.json");

    Dictionary<string, string[]>? needs;

    /// <summary>The packages without which one is of no use.</summary>
    string[] NeedsOf(string bundlename)
    {
        if (needs is null && !Json.TryRead(ReadList("bundledependencies.json"), out needs!))
            needs = [];
        return needs.TryGetValue(bundlename.ToLowerInvariant(), out string[]? all) ? all : [];
    }

    static string[] Names(string list) => Json.TryRead(ReadList(list), out string[] names) ? names : [];

    static string? ReadList(string file) => Assets.ReadText(JSONANDCVS_BASE_PATH.Replace("??", file));
}
