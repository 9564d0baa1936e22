using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>
/// The live components that have one hook, in the order of their creation. Both ways are cheap, also in mid-walk:
/// what comes in during a walk waits for the next one, what leaves is skipped.
/// </summary>
internal sealed class LiveList(Hook hook)
{
    public int Count { get; private set; }

    public void Add(Component it)
    {
        LateSlot(it) = late.Count;
        late.Add(new Entry(it));
        Count++;
    }

    public void Remove(Component it)
    {
        int at = LateSlot(it);
        if (at < late.Count && ReferenceEquals(late[at].It, it))
            late[at] = default;
        else if (Find(it) is var place and >= 0)
        {
            items[place] = items[place] with { It = null };
            gaps = true;
        }
        else
            return;
        Count--;
    }

    /// <summary>Calls all that have had their first frame.</summary>
    public void Run()
    {
        Tidy();
        for (int i = 0, end = items.Count; i < end; i++)
        {
            if (i + 16 < end)
                Ahead.Fetch(items[i + 16].It, items[i + 8].It);
            if (items[i].It is { WasStarted: true } it)
                it.Guard(hook);
        }
    }

    /// <summary>Takes all out and gives them their first frame. Those that come in meanwhile have theirs in the same frame too.</summary>
    public void RunOnce()
    {
        while (Count > 0)
        {
            Tidy();
            for (int i = 0, end = items.Count; i < end; i++)
            {
                if (items[i].It is not { } it)
                    continue;
                Remove(it);
                it.WasStarted = true;
                it.Guard(hook);
            }
        }
    }

    public void Clear()
    {
        items.Clear();
        late.Clear();
        Count = 0;
    }

    /// <summary>The number stands beside its component, so that putting thousands in order doesn't fetch them all from memory.</summary>
    readonly record struct Entry(Component? It, long Serial)
    {
        public Entry(Component it)
            : this(it, it.Serial) { }
    }

    static readonly Comparison<Entry> byCreation = static (a, b) => a.Serial.CompareTo(b.Serial);

    // In order. Those that have come in since the last walk stand apart.
    readonly List<Entry> items = [];
    readonly List<Entry> late = [];
    bool gaps;

    ref int LateSlot(Component it)
    {
        if (hook == Hook.Update)
            return ref it.UpdateSlot;
        if (hook == Hook.LateUpdate)
            return ref it.LateUpdateSlot;
        return ref it.StartSlot;
    }

    /// <summary>Its place among those in order; below 0 when it isn't there.</summary>
    int Find(Component it)
    {
        int at = CollectionsMarshal.AsSpan(items).BinarySearch(new Sought(it.Serial));
        return at >= 0 && items[at].It is null ? -1 : at;
    }

    readonly record struct Sought(long Serial) : IComparable<Entry>
    {
        public int CompareTo(Entry other) => Serial.CompareTo(other.Serial);
    }

    void Tidy()
    {
        if (gaps)
            items.RemoveAll(static it => it.It is null);
        gaps = false;
        if (late.Count > 0)
            TakeInLate();
    }

    /// <summary>In a battle hundreds come in and leave in every frame: only they are sorted, not all.</summary>
    void TakeInLate()
    {
        late.RemoveAll(static it => it.It is null);
        late.Sort(byCreation);
        int from = items.Count - 1;
        items.AddRange(late);
        for (int to = items.Count - 1, next = late.Count - 1; next >= 0; to--)
            items[to] = from >= 0 && items[from].Serial > late[next].Serial ? items[from--] : late[next--];
        late.Clear();
    }
}
