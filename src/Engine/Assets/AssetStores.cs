using System.Collections.Concurrent;

namespace Vimra.Engine;

/// <summary>A place that holds files by name, such as a folder or a package. Names have '/' and are found in any case.</summary>
public interface IAssetStore
{
    bool Has(string path);

    /// <summary>The file's content, or null. Called from several threads.</summary>
    byte[]? Read(string path);

    /// <summary>The names of all files, with their folders.</summary>
    IEnumerable<string> Names { get; }
}

/// <summary>The files below a folder.</summary>
public sealed class FolderStore : IAssetStore
{
    readonly string root;

    // The full path of each file by its name.
    readonly ConcurrentDictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);

    public FolderStore(string root)
    {
        this.root = root;
        if (Directory.Exists(root))
            foreach (string file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories))
                files[System.IO.Path.GetRelativePath(root, file).Replace('\\', '/')] = file;
    }

    public IEnumerable<string> Names => files.Keys;

    public bool Has(string path) => files.ContainsKey(path);

    public byte[]? Read(string path)
    {
        if (!files.TryGetValue(path, out string? file))
            return null;
        try
        {
            return Files.Read(file);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            // The file or its folder has been deleted since the folder was listed.
            files.TryRemove(path, out _);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Another program has the file for itself, it may not be read, or the disk is broken.
            Log.Warning(error.Message);
            return null;
        }
    }

    public override string ToString() => root;
}

/// <summary>The files of another store that a rule lets through.</summary>
public sealed class PartStore(IAssetStore whole, Func<string, bool> holds) : IAssetStore
{
    public IEnumerable<string> Names => whole.Names.Where(holds);

    public bool Has(string path) => holds(path) && whole.Has(path);

    public byte[]? Read(string path) => holds(path) ? whole.Read(path) : null;
}
