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
        if (ordered == items.Count && (items.Count == 0 || items[^1] is { } last && last.Serial < it.Serial))
            ordered++;
        Slot(it) = items.Count;
        items.Add(it);
        Count++;
    }

    public void Remove(Component it)
    {
        int at = Slot(it);
        if (at >= items.Count || !ReferenceEquals(items[at], it))
            return;
        items[at] = null;
        gaps = true;
        Count--;
    }

    /// <summary>Calls all that have had their first frame.</summary>
    public void Run()
    {
        Tidy();
        for (int i = 0, end = items.Count; i < end; i++)
            if (items[i] is { WasStarted: true } it)
                it.Guard(hook);
    }

    /// <summary>Takes all out and gives them their first frame. Those that come in meanwhile have theirs in the same frame too.</summary>
    public void RunOnce()
    {
        while (Count > 0)
        {
            Tidy();
            for (int i = 0, end = items.Count; i < end; i++)
            {
                if (items[i] is not { } it)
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
        Count = ordered = 0;
    }

    static readonly Comparison<Component> byCreation = static (a, b) => a.Serial.CompareTo(b.Serial);

    readonly List<Component?> items = [];
    readonly List<Component> late = [];

    // So many are in order; behind them stand those that have come in since.
    int ordered;
    bool gaps;

    ref int Slot(Component it)
    {
        if (hook == Hook.Update)
            return ref it.UpdateSlot;
        if (hook == Hook.LateUpdate)
            return ref it.LateUpdateSlot;
        return ref it.StartSlot;
    }

    void Tidy()
    {
        if (!gaps && ordered == items.Count)
            return;
        var all = CollectionsMarshal.AsSpan(items);
        foreach (var it in all[ordered..])
            if (it is not null)
                late.Add(it);
        int kept = 0;
        foreach (var it in all[..ordered])
            if (it is not null)
                all[kept++] = it;
        items.RemoveRange(kept, items.Count - kept);
        TakeInLate();
        for (int i = 0; i < items.Count; i++)
            Slot(items[i]!) = i;
        gaps = false;
        ordered = items.Count;
    }

    /// <summary>In a battle hundreds come in and leave in every frame: only they are sorted, not all.</summary>
    void TakeInLate()
    {
        late.Sort(byCreation);
        int from = items.Count - 1;
        items.AddRange(late);
        for (int to = items.Count - 1, next = late.Count - 1; next >= 0; to--)
            items[to] = from >= 0 && items[from]!.Serial > late[next].Serial ? items[from--] : late[next--];
        late.Clear();
    }
}
