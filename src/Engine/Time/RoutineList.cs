namespace Vimra.Engine;

/// <summary>All running routines, stepped in the order in which they were started.</summary>
internal sealed class RoutineList
{
    readonly List<RoutineState> running = [];

    // States whose routines have ended, for the next ones.
    readonly Stack<RoutineState> free = [];

    /// <summary>Starts a routine and takes its first step. If the owner is hidden, the steps end at once.</summary>
    /// <param name="owner">Null for routines of the engine.</param>
    public Routine Start(Component? owner, IEnumerator<Wait> steps)
    {
        if (owner is not null && !owner.IsShown)
        {
            steps.Dispose();
            return default;
        }
        var state = free.TryPop(out var used) ? used : new RoutineState();
        var it = state.Take(owner, steps);
        // Added before its first step, so that a StopAll inside this step finds it.
        running.Add(state);
        state.Step();
        return it;
    }

    public void StopAll(Component owner)
    {
        for (int i = 0; i < running.Count; i++)
            if (running[i].IsRunning && ReferenceEquals(running[i].Owner, owner))
                running[i].Stop();
    }

    /// <param name="endOfFrame">Whether to step the routines that wait for the end of the frame, or all others.</param>
    public void Step(bool endOfFrame)
    {
        // Routines that start meanwhile take their first step by themselves.
        int end = running.Count;
        for (int i = 0; i < end; i++)
            running[i].Advance(endOfFrame);
        if (!endOfFrame)
            RemoveEnded();
    }

    public void Clear()
    {
        foreach (var it in running.ToArray())
            if (it.IsRunning)
                it.Stop();
        running.Clear();
    }

    void RemoveEnded()
    {
        int kept = 0;
        for (int i = 0; i < running.Count; i++)
        {
            var it = running[i];
            if (it.IsBusy)
            {
                running[kept++] = it;
                continue;
            }
            it.Forget();
            free.Push(it);
        }
        running.RemoveRange(kept, running.Count - kept);
    }
}
