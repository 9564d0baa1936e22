using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The downloaded packages on this device: each a file that bears its name and version.</summary>
public sealed class PackageCache(string folder)
{
    /// <summary>Whether a package is here, whole and of this version. A damaged one is thrown away.</summary>
    public bool Has(BundleData package)
    {
        string path = PathOf(package);
        // Several threads may open packages.
        lock (whole)
            return File.Exists(path) && (whole.Contains(path) || IsWhole(path, package) && whole.Add(path));
    }

    /// <summary>Opens a package that is here; null when it isn't, or is damaged.</summary>
    public PackageFile? Open(BundleData package)
    {
        try
        {
            return Has(package) ? PackageFile.Open(PathOf(package)) : null;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Warning($"The package {package.m_BundleName} can't be opened: {error.Message}");
            lock (whole)
                whole.Remove(PathOf(package));
            return null;
        }
    }

    /// <summary>Fetches a package, or the rest of it when an earlier download has broken off.</summary>
    public FileDownload Download(string address, BundleData package) =>
        Http.Download(address, PartOf(package), package.m_FileSize);

    /// <summary>Bytes that a package still needs on the disk: an earlier download may have left a part.</summary>
    public long RoomFor(BundleData package)
    {
        var part = new FileInfo(PartOf(package));
        return part.Exists && part.Length <= package.m_FileSize ? package.m_FileSize - part.Length : package.m_FileSize;
    }

    /// <summary>Takes a finished download into the cache. False if its size or version isn't that of the list.</summary>
    public bool Keep(BundleData package)
    {
        if (!IsWhole(PartOf(package), package) || !Files.TryMove(PartOf(package), PathOf(package)))
            return false;
        lock (whole)
            whole.Add(PathOf(package));
        return true;
    }

    /// <summary>Makes room: deletes the files that the list doesn't name, such as older versions.</summary>
    public void DeleteOthers(IEnumerable<BundleData> list)
    {
        if (!Directory.Exists(folder))
            return;
        var kept = list.SelectMany(it => new[] { PathOf(it), PartOf(it) }).ToHashSet();
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            if (!kept.Contains(file))
                Files.TryDelete(file);
    }

    /// <summary>The paths of the packages that were found whole in this run.</summary>
    readonly HashSet<string> whole = [];

    string PathOf(BundleData package) =>
        package.IsValid()
            ? Path.Combine(
                folder,
                Path.GetDirectoryName(package.m_BundleName)!.ToLowerInvariant(),
                $"{NameOf(package)}.{package.m_Version}"
            )
            : throw new ArgumentException($"\"{package.m_BundleName}\" is no name of a package.");

    string PartOf(BundleData package) => PathOf(package) + ".part";

    static string NameOf(BundleData package) => Path.GetFileName(package.m_BundleName).ToLowerInvariant();

    static bool IsWhole(string path, BundleData package)
    {
        try
        {
            if (new FileInfo(path).Length == package.m_FileSize && PackageFile.VersionOf(path) == package.m_Version)
                return true;
            Log.Warning($"The package {package.m_BundleName} is damaged.");
            Files.TryDelete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The package {package.m_BundleName} can't be read: {error.Message}");
        }
        return false;
    }
}
