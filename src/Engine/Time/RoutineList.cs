namespace Vimra.Engine;

/// <summary>All running routines, stepped in the order in which they were started.</summary>
internal sealed class RoutineList
{
    readonly List<RoutineState> running = [];
    readonly Stack<RoutineState> ended = [];

    public Routine Start(Component? owner, IEnumerator<Wait> steps)
    {
        if (owner is not null && !owner.IsShown)
        {
            steps.Dispose();
            return default;
        }
        var state = ended.TryPop(out var free) ? free : new RoutineState();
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

    public void Step(bool endOfFrame)
    {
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
            it.Rest();
            ended.Push(it);
        }
        running.RemoveRange(kept, running.Count - kept);
    }
}
