using Vimra.Engine;

namespace Vimra.Game;

// Packages: downloaded once, then open for the whole run. An open one costs its list alone, and whoever wants a file asks for it
// by name.
public partial class ResourceManager
{
    /// <summary>Bytes that are downloaded, with those of the download under way, and how many there are.</summary>
    public long m_NowFileSize;
    public long m_TotalFileSize;

    public PackageCache Packages => packages ??= new PackageCache(Path.Combine(App.DataFolder, "cache", "packages"));

    /// <summary>Downloads a package into the cache. One that fails isn't counted, and its next try goes on where this one has ended.</summary>
    public IEnumerator<Wait> DownloadAssetBundle(string path, BundleData file, Action<string> error)
    {
        long before = m_NowFileSize;
        var load = Packages.Download(path, file);
        double reachable = Time.RealNow;
        while (!load.IsDone)
        {
            m_NowFileSize = before + load.Received;
            if (Http.IsReachable(path))
                reachable = Time.RealNow;
            else if (Time.RealNow - reachable > LongestSilence)
                load.Abort();
            yield return Wait.Frame;
        }
        m_NowFileSize = before;
        if (load.Error.Length > 0)
            error(Time.RealNow - reachable > LongestSilence ? "Network NotReachable" : load.Error);
        else if (!Packages.Keep(file))
            error($"{file.m_BundleName} has come damaged.");
        else
            m_NowFileSize += file.m_FileSize;
    }

    /// <summary>Opens a package of the cache, in place of an older version. False when it isn't there or is damaged.</summary>
    public bool SetAssetBundleRef(BundleData file)
    {
        string name = file.m_BundleName.ToLowerInvariant();
        if (open.TryGetValue(name, out var known) && known.Version == file.m_Version)
            return true;
        if (Packages.Open(file) is not { } package)
            return false;
        if (known.Package is { } old)
        {
            Assets.Unmount(old);
            old.Dispose();
        }
        open[name] = (package, file.m_Version);
        Assets.Mount(package);
        return true;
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

    // Seconds without any network after which a download is given up.
    const double LongestSilence = 10;

    readonly Dictionary<string, (PackageFile Package, int Version)> open = [];
    PackageCache? packages;
}
