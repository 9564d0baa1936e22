using System.Collections.Concurrent;

namespace Vimra.Engine;

/// <summary>How one kind of asset is read: the slow part in another thread, the last step on the game's own.</summary>
public interface IAssetReader<T>
    where T : class
{
    /// <summary>Unpacks and decodes; must not touch the game or the graphics chip.</summary>
    object Decode(string path, byte[] content);

    /// <summary>Makes the asset from what was decoded, at the start of a frame.</summary>
    T Finish(string path, object decoded);

    /// <summary>The kind of the log's entry if there is no such file.</summary>
    LogKind Missing => LogKind.Error;
}

/// <summary>
/// Loads everything that comes from files. <c>Load</c> gives a ticket at once. The load goes on when its caller is gone, and
/// always answers: with null if there is no such file, which is logged once.
/// </summary>
/// <remarks>
/// <see cref="Has"/>, <see cref="Read"/> and <see cref="ReadText"/> may be called from any thread, all else only from the game's
/// own.
/// </remarks>
public static class Assets
{
    /// <summary>Adds a place to look in; later ones are asked first. What was missing until now is looked for again.</summary>
    public static void Mount(IAssetStore store)
    {
        stores = [store, .. stores];
        LookAgain();
    }

    /// <summary>
    /// Call it when a store has more files than before: assets that were missing until now are looked for again.
    /// </summary>
    public static void LookAgain()
    {
        foreach (var forget in forgetMissing)
            forget();
    }

    /// <summary>
    /// Forgets the assets of every kind that were loaded from these files. Those still in use stay in memory until their users
    /// are gone.
    /// </summary>
    public static void Release(IEnumerable<string> paths)
    {
        foreach (string path in paths)
        foreach (var cache in caches)
            cache.Remove(Clean(path));
    }

    /// <summary>Takes a place away again, and forgets all assets, because they may have come from there.</summary>
    public static void Unmount(IAssetStore store)
    {
        stores = [.. stores.Where(it => !ReferenceEquals(it, store))];
        foreach (var cache in caches)
            cache.Clear();
    }

    /// <summary>Sets how assets of a kind are read.</summary>
    public static void SetReader<T>(IAssetReader<T> reader)
        where T : class => Kind<T>.Reader = reader;

    /// <summary>The names of all files whose path begins with <paramref name="folder"/>.</summary>
    public static IEnumerable<string> NamesBelow(string folder) =>
        stores
            .SelectMany(it => it.Names)
            .Where(it => it.StartsWith(folder, StringComparison.OrdinalIgnoreCase))
            .Distinct(StringComparer.OrdinalIgnoreCase);

    public static bool Has(string path)
    {
        path = Clean(path);
        foreach (var store in stores)
            if (store.Has(path))
                return true;
        return false;
    }

    /// <summary>The bytes of a file, now; null when there is none.</summary>
    public static byte[]? Read(string path)
    {
        path = Clean(path);
        foreach (var store in stores)
            if (store.Has(path))
                return store.Read(path);
        return null;
    }

    /// <summary>The text of a file, now; null if there is none.</summary>
    public static string? ReadText(string path) =>
        Read(path) is { } bytes ? new StreamReader(new MemoryStream(bytes)).ReadToEnd() : null;

    /// <summary>
    /// Loads an asset in the background. The answer comes at the start of a frame, or inside this call if it is there already.
    /// </summary>
    public static Ticket<T> Load<T>(string path, Action<T?>? answer = null)
        where T : class
    {
        path = Clean(path);
        var ticket = new Ticket<T>(answer);
        var known = Kind<T>.Known;
        if (known.TryGetValue(path, out var entry))
        {
            if (entry.IsDone)
                ticket.Answer(entry.Result);
            else
                entry.Waiting.Add(ticket);
            return ticket;
        }
        var asked = known[path] = new Kind<T>.Entry();
        asked.Waiting.Add(ticket);
        object? decoded = null;
        BackgroundJobs.Run(() => decoded = DecodeOrNull<T>(path), () => Answer(path, asked, decoded));
        return ticket;
    }

    /// <summary>Loads an asset inside this call. For what is small or must be there for the first picture.</summary>
    public static T? LoadNow<T>(string path)
        where T : class
    {
        path = Clean(path);
        var known = Kind<T>.Known;
        if (known.TryGetValue(path, out var entry) && entry.IsDone)
            return entry.Result;
        var result = Finish<T>(path, DecodeOrNull<T>(path));
        // Those that already wait for the asset get the same one.
        entry ??= known[path] = new Kind<T>.Entry();
        (entry.IsDone, entry.Result) = (true, result);
        return result;
    }

    /// <summary>Forgets what was loaded under a name, so that the next one who asks reads it anew.</summary>
    public static void Forget<T>(string path)
        where T : class => Kind<T>.Known.TryRemove(Clean(path), out _);

    /// <summary>Forgets all assets of a kind. Those still in use stay in memory until their users are gone.</summary>
    public static void ForgetAll<T>()
        where T : class => Kind<T>.Known.Clear();

    /// <summary>Whether a path is a plain name below the content: without a root, a drive or "..".</summary>
    public static bool IsPlain(string path) =>
        path.Length > 0
        && path[0] is not ('/' or '\\')
        && !path.Contains(':')
        && !path.Contains('\0')
        && !path.Split('/', '\\').Contains("..");

    // In the order in which they are asked. Replaced as a whole, because other threads may be reading.
    static IAssetStore[] stores = [];

    // For each kind its assets by their paths.
    static readonly List<System.Collections.IDictionary> caches = [];

    // For each kind what forgets the assets that were missing.
    static readonly List<Action> forgetMissing = [];

    static Assets()
    {
        SetReader(new TextureReader());
        SetReader(new SpriteSheet.Reader());
        SetReader(new Model.Reader());
        SetReader(new SoundClip.Reader());
    }

    /// <summary>All that belongs to one kind of assets: how they are read, and those that have been asked for.</summary>
    static class Kind<T>
        where T : class
    {
        public static IAssetReader<T>? Reader;
        public static readonly ConcurrentDictionary<string, Entry> Known = new(StringComparer.OrdinalIgnoreCase);

        static Kind()
        {
            caches.Add(Known);
            forgetMissing.Add(ForgetMissing);
        }

        static void ForgetMissing()
        {
            foreach (var (path, entry) in Known)
                if (entry is { IsDone: true, Result: null })
                    Known.TryRemove(path, out _);
        }

        /// <summary>An asset that has been asked for. If it is done without a result, there is none.</summary>
        public sealed class Entry
        {
            public bool IsDone;
            public T? Result;
            public readonly List<Ticket<T>> Waiting = [];
        }
    }

    // Names from Windows have the other slash.
    static string Clean(string path) => path.Replace('\\', '/');

    static void Answer<T>(string path, Kind<T>.Entry entry, object? decoded)
        where T : class
    {
        if (!entry.IsDone)
            (entry.IsDone, entry.Result) = (true, Finish<T>(path, decoded));
        foreach (var ticket in entry.Waiting)
            ticket.Answer(entry.Result);
        entry.Waiting.Clear();
    }

    static object? DecodeOrNull<T>(string path)
        where T : class
    {
        try
        {
            if (IsPlain(path) && Read(path) is { } content)
                return Reader<T>().Decode(path, content);
            Log.Once(Reader<T>().Missing, $"There is no {typeof(T).Name} \"{path}\".");
        }
        catch (Exception error)
        {
            Log.Once(
                LogKind.Error,
                $"The {typeof(T).Name} \"{path}\" can't be read: {error.GetBaseException().Message}"
            );
        }
        return null;
    }

    static T? Finish<T>(string path, object? decoded)
        where T : class
    {
        try
        {
            return decoded is null ? null : Reader<T>().Finish(path, decoded);
        }
        catch (Exception error)
        {
            Log.Error(error, $"The {typeof(T).Name} \"{path}\"");
            return null;
        }
    }

    static IAssetReader<T> Reader<T>()
        where T : class =>
        Kind<T>.Reader ?? throw new InvalidOperationException($"Nobody can read a {typeof(T).Name}.");
}

/// <summary>One caller's claim on a load that is under way. Dropping it drops the answer, not the load.</summary>
public sealed class Ticket<T>(Action<T?>? answer) : ILoad
    where T : class
{
    public bool IsDone { get; private set; }

    /// <summary>The asset; null while it loads, and if there is none.</summary>
    public T? Result { get; private set; }

    public void Drop() => answer = null;

    internal void Answer(T? result)
    {
        IsDone = true;
        Result = result;
        try
        {
            answer?.Invoke(result);
        }
        catch (Exception error)
        {
            Log.Error(error, $"The answer to a load of a {typeof(T).Name}");
        }
    }
}
