using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The downloaded packages on this device: each a file that bears its name and version.</summary>
public sealed class PackageCache(string folder)
{
    /// <summary>Whether a package is here, whole and of this version. A damaged one is thrown away.</summary>
    public bool Has(BundleData package)
    {
        string path = PathOf(package);
        if (!File.Exists(path))
            return false;
        // Once a run is enough.
        if (!whole.Contains(path) && IsWhole(path, package))
            whole.Add(path);
        return whole.Contains(path);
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
            whole.Remove(PathOf(package));
            return null;
        }
    }

    /// <summary>Fetches a package, or the rest of it when an earlier download has broken off.</summary>
    public FileDownload Download(string address, BundleData package) =>
        Http.Download(address, PartOf(package), package.m_FileSize);

    /// <summary>Takes in what was downloaded, in place of older versions. False when it isn't what the list has promised.</summary>
    public bool Keep(BundleData package)
    {
        string part = PartOf(package),
            path = PathOf(package);
        if (!IsWhole(part, package) || !Files.TryMove(part, path))
            return false;
        whole.Add(path);
        foreach (string old in Directory.GetFiles(Path.GetDirectoryName(path)!, NameOf(package) + ".*"))
            if (old != path)
                File.Delete(old);
        return true;
    }

    readonly HashSet<string> whole = [];

    string PathOf(BundleData package) =>
        package.IsSound()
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
            File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The package {package.m_BundleName} can't be read: {error.Message}");
        }
        return false;
    }
}
