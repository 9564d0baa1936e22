namespace Vimra.Engine;

/// <summary>
/// Delayed calls of components. They run in the order of their times, in the next frame at the earliest, and also while their
/// owner is hidden.
/// </summary>
internal sealed class DelayedCalls
{
    /// <param name="every">The seconds from one call to the next; 0 for a single call.</param>
    public void Add(Component owner, Callback method, float seconds, float every)
    {
        owner.HasCalls = true;
        pending.Add(new Call(owner, method, World.NowFor(owner) + Math.Max(0, seconds), every, Time.Frame));
    }

    public bool IsPending(Component owner, Delegate method)
    {
        foreach (var it in pending)
            if (ReferenceEquals(it.Owner, owner) && it.Method.Calls(method))
                return true;
        return false;
    }

    /// <summary>Cancels the owner's calls of a method, or all its calls if the method is null.</summary>
    public void Cancel(Component owner, Delegate? method)
    {
        for (int i = 0; i < pending.Count; i++)
            if (ReferenceEquals(pending[i].Owner, owner) && (method is null || pending[i].Method.Calls(method)))
                pending[i] = default;
    }

    public void Step()
    {
        due.Clear();
        // Calls that are added meanwhile come at the end of the list, so the indices stay right.
        for (int i = 0; i < pending.Count; i++)
            if (pending[i] is { Owner: not null } it && it.Frame < Time.Frame && World.NowFor(it.Owner) >= it.Due)
                due.Add((World.NowFor(it.Owner) - it.Due, i));
        if (due.Count > 1)
            due.Sort(longestWaiting);
        foreach (var (_, at) in due)
            Run(at);
        pending.RemoveAll(static it => it.Owner is null);
    }

    public void Clear() => pending.Clear();

    /// <param name="Owner">Null once the call is over or cancelled. Its place stays until the end of the step.</param>
    /// <param name="Due">By the clock of the owner.</param>
    /// <param name="Frame">The frame in which the call was added or last made. It isn't made in that frame.</param>
    readonly record struct Call(Component? Owner, Callback Method, double Due, float Every, long Frame);

    // Owners have clocks of their own, so the calls are put in order by how late they are.
    static readonly Comparison<(double Late, int At)> longestWaiting = static (a, b) =>
        a.Late != b.Late ? b.Late.CompareTo(a.Late) : a.At.CompareTo(b.At);

    readonly List<Call> pending = [];
    readonly List<(double Late, int At)> due = [];

    void Run(int at)
    {
        // An earlier call in this frame may have cancelled this one.
        if (pending[at] is not { Owner: { } owner } it)
            return;
        if (it.Every > 0)
            pending[at] = it with { Due = Math.Max(it.Due + it.Every, World.NowFor(owner)), Frame = Time.Frame };
        else
            pending[at] = default;
        Component.Acting = owner;
        try
        {
            it.Method.Invoke();
        }
        catch (Exception error)
        {
            Log.Error(error, $"{owner}, delayed {it.Method.Name}");
        }
        Component.Acting = null;
    }
}
