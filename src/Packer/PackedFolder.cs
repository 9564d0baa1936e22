using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>
/// The folder of converted files. It remembers from which sources each was made, and makes only those anew whose sources have
/// changed. May be used by several threads.
/// </summary>
public sealed class PackedFolder
{
    const string ListName = "made.json";

    // What has been made since the list was written. If packing is interrupted, the next time goes on from there.
    const string JournalName = "made.new";

    readonly string root;
    readonly DateTime begin = DateTime.UtcNow;

    // For each file a stamp of its sources, and behind it, parted by '|', those of them that only its making has shown.
    readonly Dictionary<string, string> stampsBefore = [];
    readonly ConcurrentDictionary<string, string> stamps = [];

    // Many files have sources in common, and a large picture has many parts: each is read once.
    readonly ConcurrentDictionary<string, byte[]> fingerprints = [];

    /// <summary>The number of files that were made anew.</summary>
    public int Made => made;

    int made;

    public PackedFolder(string root)
    {
        this.root = root;
        Directory.CreateDirectory(root);
        string list = PathOf(ListName);
        if (File.Exists(list))
            stampsBefore = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(list)) ?? [];
        if (File.Exists(PathOf(JournalName)))
            foreach (string line in File.ReadLines(PathOf(JournalName)))
                if (line.Split('\t') is [var name, var stamp])
                    stampsBefore[name] = stamp;
    }

    /// <summary>The files that belong here now.</summary>
    public IEnumerable<string> Names => stamps.Keys;

    public string PathOf(string name) => Path.Combine(root, name);

    /// <param name="name">The file's name below the folder.</param>
    /// <param name="sources">The files that it is made from, and those that tell how.</param>
    public void Make(string name, IEnumerable<string> sources, Func<byte[]> make) =>
        MakeAside(
                name,
                sources,
                path =>
                {
                    Files.Write(path, make());
                    return Task.FromResult<string[]>([]);
                }
            )
            .GetAwaiter()
            .GetResult();

    /// <summary>As <see cref="Make"/>, for a file that another process writes, and whose making shows further sources.</summary>
    /// <param name="make">Gets the path of the file, and gives the sources that it has found.</param>
    /// <returns>Ends when the file is there.</returns>
    public async Task MakeAside(string name, IEnumerable<string> sources, Func<string, Task<string[]>> make)
    {
        string stamp = Stamp(sources),
            path = PathOf(name);
        if (
            stampsBefore.TryGetValue(name, out string? before)
            && before == StampWith(before.Split('|')[1..])
            && File.Exists(path)
        )
        {
            stamps[name] = before;
            return;
        }
        ShowProgress($"Packing {name}");
        Note(name, "");
        string[] files = await make(path);
        fingerprints.TryRemove(path, out _);
        stamps[name] = StampWith([.. files.Select(it => Path.GetRelativePath(root, it)).Order(StringComparer.Ordinal)]);
        Note(name, stamps[name]);
        Interlocked.Increment(ref made);

        // The stamp of all sources, as the list keeps it.
        string StampWith(string[] found) =>
            found.Length == 0
                ? stamp
                : string.Join('|', [stamp + Stamp(found.Select(PathOf).Where(File.Exists)), .. found]);
    }

    /// <summary>Removes files that aren't made any more, and remembers the rest.</summary>
    public void Close()
    {
        ShowProgress("");
        string path = PathOf(ListName);
        // Another program may be copying the folder.
        if (File.Exists(PathOf(JournalName)) || stamps.Count != stampsBefore.Count)
        {
            foreach (string gone in stampsBefore.Keys.Except(stamps.Keys))
                File.Delete(Path.Combine(root, gone));
            var list = new SortedDictionary<string, string>(stamps, StringComparer.Ordinal);
            Files.Write(path, JsonSerializer.SerializeToUtf8Bytes(list));
            File.Delete(PathOf(JournalName));
        }
        // A source that has changed in the meantime is newer.
        File.SetLastWriteTimeUtc(path, begin);
    }

    /// <summary>Whether something in the folders of sources has changed since the files here were made. Only looks at times.</summary>
    public static bool IsOlder(string root, IEnumerable<string> folders)
    {
        // In the year 1601 if nothing has been made yet
        var time = File.GetLastWriteTimeUtc(Path.Combine(root, ListName));
        return folders
            .Select(static it => new DirectoryInfo(it))
            // Folders count too: a folder is newer when a file in it is gone.
            .SelectMany(static it => it.EnumerateFileSystemInfos("*", SearchOption.AllDirectories).Prepend(it))
            .Any(it => it.LastWriteTimeUtc > time);
    }

    /// <summary>Waits until no other program makes the folder, and keeps others waiting until the result is disposed.</summary>
    public static IDisposable TakeTurn(string root)
    {
        Directory.CreateDirectory(root);
        while (true)
            try
            {
                return new FileStream(root + ".lock", FileMode.Create, FileAccess.Write, FileShare.None);
            }
            // The codes of Windows, Linux and macOS for a file that another program has for itself
            catch (IOException error) when ((error.HResult & 0xFFFF) is 32 or 11 or 35)
            {
                Thread.Sleep(100);
            }
    }

    /// <summary>Writes into the journal how a file was made. An empty stamp tells that its making has begun.</summary>
    void Note(string name, string stamp)
    {
        lock (stampsBefore)
            File.AppendAllText(PathOf(JournalName), $"{name}\t{stamp}\n");
    }

    /// <summary>Writes all progress into one line, if the output is a terminal.</summary>
    internal static void ShowProgress(string text)
    {
        if (!Console.IsOutputRedirected)
            Console.Write("\r" + text.PadRight(60) + (text.Length == 0 ? "\r" : ""));
    }

    string Stamp(IEnumerable<string> sources)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in sources.Order(StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetFileName(file)));
            hash.AppendData(fingerprints.GetOrAdd(file, FingerprintOf));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    static byte[] FingerprintOf(string file)
    {
        using var content = Files.Open(file);
        return SHA256.HashData(content);
    }
}
