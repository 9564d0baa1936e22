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
        if (items.Count > 0 && items[^1] is { } last && last.Serial > it.Serial)
            sorted = false;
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
        Count = 0;
    }

    static readonly Comparison<Component?> byCreation = static (a, b) => a!.Serial.CompareTo(b!.Serial);

    readonly List<Component?> items = [];
    bool sorted = true;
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
        if (!gaps && sorted)
            return;
        items.RemoveAll(static it => it is null);
        if (!sorted)
            items.Sort(byCreation);
        for (int i = 0; i < items.Count; i++)
            Slot(items[i]!) = i;
        gaps = false;
        sorted = true;
    }
}
