using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>
/// The live components with one hook, in the order of their creation. They can be added and removed at any time, also during a
/// run: a new one waits for the next run, a removed one is skipped.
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
        // The slot may be an old one, from before the component was merged into items.
        if (at < late.Count && ReferenceEquals(late[at].It, it))
            late[at] = default;
        else if (Find(it) is var place and >= 0)
        {
            // The serial number stays, as the search goes by it.
            items[place] = items[place] with
            {
                It = null,
            };
            hasGaps = true;
        }
        else
            return;
        Count--;
    }

    // The distance in entries at which components are fetched from memory, by measurements.
    const int PrefetchAhead = 16;

    /// <summary>Calls the hook of all components that have been started.</summary>
    public void Run()
    {
        Tidy();
        for (int i = 0, end = items.Count; i < end; i++)
        {
            if (i + PrefetchAhead < end)
                Prefetch.Fetch(items[i + PrefetchAhead].It, items[i + PrefetchAhead / 2].It);
            if (items[i].It is { WasStarted: true } it)
                it.Guard(hook);
        }
    }

    /// <summary>Starts all components and removes them from the list, also those that are added meanwhile.</summary>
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

    /// <summary>
    /// Holds the serial number beside the component, so that sorting thousands doesn't fetch them all from memory.
    /// </summary>
    readonly record struct Entry(Component? It, long Serial)
    {
        public Entry(Component it)
            : this(it, it.Serial) { }
    }

    static readonly Comparison<Entry> byCreation = static (a, b) => a.Serial.CompareTo(b.Serial);

    // items is sorted; late holds the components added since the last run.
    readonly List<Entry> items = [];
    readonly List<Entry> late = [];

    // Whether components have been removed from items, and have left empty entries there.
    bool hasGaps;

    /// <summary>The index in late at which the component was added. Each of the three lists has a field for it.</summary>
    ref int LateSlot(Component it)
    {
        if (hook == Hook.Update)
            return ref it.UpdateSlot;
        if (hook == Hook.LateUpdate)
            return ref it.LateUpdateSlot;
        return ref it.StartSlot;
    }

    /// <summary>The index in items; below 0 if the component isn't there.</summary>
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
        if (hasGaps)
            items.RemoveAll(static it => it.It is null);
        hasGaps = false;
        if (late.Count > 0)
            TakeInLate();
    }

    /// <summary>
    /// Merges late into items. In a battle hundreds are added and removed in every frame, so only those are sorted.
    /// </summary>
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
