using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Things of one kind that are made before they are needed: as many as any battle has taken since the program was started. So a
/// fight doesn't wait for them, and leaves no garbage.
/// </summary>
/// <param name="kind">The name of this kind. Reserves of the same class and kind remember their numbers together.</param>
/// <param name="make">Makes one of that kind, still hidden; null if there is no such thing.</param>
public sealed class Reserve<T>(string kind, Func<string, T?> make)
    where T : Component
{
    /// <summary>Makes as many as the largest battle has taken.</summary>
    /// <param name="least">The number that this battle needs in any case.</param>
    /// <returns>How many more can be taken now.</returns>
    public int Prewarm(int least = 0)
    {
        int most = Math.Max(least, Most.GetValueOrDefault(kind));
        for (int missing = most - taken - ready.Count; missing > 0; missing--)
            if (make(kind).OrNull() is { } made)
                ready.Enqueue(made);
        return ready.Count;
    }

    /// <summary>Takes one that nobody has used yet. The caller keeps it, and uses it again.</summary>
    public T? Take()
    {
        var it = ready.TryDequeue(out var made) ? made : make(kind);
        if (it == null)
            return null;
        if (++taken > Most.GetValueOrDefault(kind))
            Most[kind] = taken;
        return it;
    }

    /// <summary>Begins anew, when those that were taken are gone.</summary>
    public void Clear()
    {
        foreach (var it in ready)
            World.Destroy(it.Node);
        ready.Clear();
        taken = 0;
    }

    /// <summary>The highest number that a battle has taken, by kind. Each test begins without any.</summary>
    static Dictionary<string, int> Most
    {
        get
        {
            if (world != World.TimesEmptied)
                most.Clear();
            world = World.TimesEmptied;
            return most;
        }
    }

    static readonly Dictionary<string, int> most = [];

    // The World.TimesEmptied for which these numbers hold.
    static int world;

    readonly Queue<T> ready = [];
    int taken;
}
