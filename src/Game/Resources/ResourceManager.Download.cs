using Vimra.Engine;

namespace Vimra.Game;

public partial class ResourceManager
{
    /// <summary>The bytes that have been downloaded, those of the downloads under way included.</summary>
    public long m_NowFileSize;

    /// <summary>The bytes of all packages that are to be downloaded.</summary>
    public long m_TotalFileSize;

    /// <summary>The folder of everything that can be downloaded again.</summary>
    public static string CacheFolder => Path.Combine(App.DataFolder, "cache");

    public PackageCache Packages => packages ??= new PackageCache(Path.Combine(CacheFolder, "packages"));

    /// <summary>
    /// Downloads a package into the cache. One that fails isn't counted, and its next try goes on where this one has ended.
    /// </summary>
    public IEnumerator<Wait> DownloadAssetBundle(string path, BundleData file, Action<string> error)
    {
        var load = Packages.Download(path, file);
        long counted = 0;
        double lastNetwork = Time.RealNow,
            lastProgress = lastNetwork;
        bool hasNoNetwork = false;
        while (!load.IsDone)
        {
            if (load.Received != counted)
                lastProgress = Time.RealNow;
            Count(load.Received);
            if (Http.IsReachable(path))
                lastNetwork = Time.RealNow;
            hasNoNetwork = Time.RealNow - lastNetwork > LongestWithoutNetwork;
            if (hasNoNetwork || Time.RealNow - lastProgress > LongestWithoutBytes)
                load.Abort();
            yield return Wait.Frame;
        }
        bool isKept = load.Error.Length == 0 && Packages.Keep(file);
        Count(isKept ? file.m_FileSize : 0);
        if (!isKept)
            error(
                hasNoNetwork ? "Network NotReachable"
                : load.Error.Length > 0 ? load.Error
                : $"{file.m_BundleName} has come damaged."
            );

        void Count(long received)
        {
            m_NowFileSize += received - counted;
            counted = received;
        }
    }

    // Seconds without any network after which a download is given up.
    const double LongestWithoutNetwork = 10;

    // Seconds without a byte after which a download is given up, although there is a network.
    const double LongestWithoutBytes = 30;

    PackageCache? packages;
}
