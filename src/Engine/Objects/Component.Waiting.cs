namespace Vimra.Engine;

// Routines and delayed calls of a component. Routines end when it is hidden, delayed calls go on until it is destroyed.
public abstract partial class Component
{
    /// <summary>
    /// Starts a routine. Its first step runs inside this call. On a hidden component nothing starts, without an error, and the
    /// handle tells that it isn't running.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        HasRoutines = true;
        return World.Routines.Start(this, steps);
    }

    /// <summary>Starts steps that are kept. This causes no garbage as long as they don't run twice at once.</summary>
    public Routine StartRoutine(IEnumerable<Wait> steps) => StartRoutine(steps.GetEnumerator());

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Stops all routines of this component. A routine that calls this finishes its current step.</summary>
    public void StopRoutines()
    {
        if (HasRoutines)
            World.Routines.StopAll(this);
    }

    /// <summary>Calls a method after some seconds, also if the component is hidden by then.</summary>
    public void After(float seconds, Action method)
    {
        if (!IsDestroyed)
            World.Calls.Add(this, Callback.Of(method), seconds, 0);
    }

    /// <summary>The same without garbage: <c>After(2, this, static it => it.Close())</c>.</summary>
    public void After<T>(float seconds, T with, Action<T> method)
        where T : class
    {
        if (!IsDestroyed)
            World.Calls.Add(this, Callback.Of(with, method), seconds, 0);
    }

    /// <summary>Calls a method after some seconds. Calls of it that are still to come are dropped.</summary>
    public void RestartCall(float seconds, Action method)
    {
        CancelCall(method);
        After(seconds, method);
    }

    /// <summary>The same without garbage.</summary>
    public void RestartCall<T>(float seconds, T with, Action<T> method)
        where T : class
    {
        CancelCall(method);
        After(seconds, with, method);
    }

    /// <summary>
    /// Calls a method repeatedly, with this many seconds in between. Calls of it that are still to come are dropped.
    /// </summary>
    public void Every(float seconds, Action method) => Every(seconds, seconds, method);

    /// <param name="first">The seconds until the first call.</param>
    /// <param name="seconds">The seconds from one call to the next; 0 for one in each frame.</param>
    public void Every(float first, float seconds, Action method)
    {
        CancelCall(method);
        if (!IsDestroyed)
            World.Calls.Add(this, Callback.Of(method), first, Math.Max(seconds, ShortestInterval));
    }

    // A call without an interval would come only once.
    const float ShortestInterval = 0.0001f;

    /// <summary>Whether a delayed call of this method is still to come.</summary>
    public bool IsPending(Action method) => HasCalls && World.Calls.IsPending(this, method);

    public bool IsPending<T>(Action<T> method) => HasCalls && World.Calls.IsPending(this, method);

    /// <summary>Drops all pending calls of a method.</summary>
    public void CancelCall(Action method)
    {
        if (HasCalls)
            World.Calls.Cancel(this, method);
    }

    public void CancelCall<T>(Action<T> method)
    {
        if (HasCalls)
            World.Calls.Cancel(this, method);
    }

    public void CancelCalls()
    {
        if (HasCalls)
            World.Calls.Cancel(this, null);
    }

    // Whether the component has ever started a routine or a delayed call. All others are spared the search for theirs.
    internal bool HasRoutines;
    internal bool HasCalls;

    /// <summary>Ends the routines of a component that was hidden. A pooled one loses its delayed calls and tweens, too.</summary>
    internal void EndWaiting()
    {
        StopRoutines();
        if (!Hooks.IsPooled)
            return;
        CancelCalls();
        Tween.Cancel(Node);
    }
}
