namespace Vimra.Engine;

/// <summary>
/// Calls that components have put off. They come also while their owner is hidden, in the order of their times, and in
/// the next frame at the earliest.
/// </summary>
internal sealed class DelayedCalls
{
    public void Add(Component owner, Action method, float seconds, float every)
    {
        owner.HasCalls = true;
        pending.Add(new Call(owner, method, World.NowFor(owner) + Math.Max(0, seconds), every, Time.Frame));
    }

    public bool IsPending(Component owner, Action method)
    {
        foreach (var it in pending)
            if (it.Method is not null && ReferenceEquals(it.Owner, owner) && it.Method == method)
                return true;
        return false;
    }

    /// <summary>Cancels all of this method, or all of the owner's when none is given.</summary>
    public void Cancel(Component owner, Action? method)
    {
        for (int i = 0; i < pending.Count; i++)
            if (ReferenceEquals(pending[i].Owner, owner) && (method is null || pending[i].Method == method))
                pending[i] = default;
    }

    public void Step()
    {
        due.Clear();
        for (int i = 0; i < pending.Count; i++)
            if (pending[i] is { Method: not null } it && it.Frame < Time.Frame && World.NowFor(it.Owner!) >= it.Due)
                due.Add((World.NowFor(it.Owner!) - it.Due, i));
        if (due.Count > 1)
            due.Sort(longestWaiting);
        foreach (var (_, at) in due)
            Run(at);
        pending.RemoveAll(static it => it.Method is null);
    }

    public void Clear() => pending.Clear();

    readonly record struct Call(Component? Owner, Action? Method, double Due, float Every, long Frame);

    static readonly Comparison<(double Late, int At)> longestWaiting = static (a, b) =>
        a.Late != b.Late ? b.Late.CompareTo(a.Late) : a.At.CompareTo(b.At);

    readonly List<Call> pending = [];
    readonly List<(double Late, int At)> due = [];

    void Run(int at)
    {
        // An earlier call of this frame may have cancelled it.
        if (pending[at] is not { Method: { } method, Owner: { } owner } it)
            return;
        if (it.Every > 0)
            pending[at] = it with { Due = Math.Max(it.Due + it.Every, World.NowFor(owner)), Frame = Time.Frame };
        else
            pending[at] = default;
        Component.Acting = owner;
        try
        {
            method();
        }
        catch (Exception error)
        {
            Log.Error(error, $"{owner}, delayed {method.Method.Name}");
        }
        Component.Acting = null;
    }
}
