namespace Vimra.Engine;

/// <summary>What a component can put off: routines end when it is hidden, delayed calls go on until it is destroyed.</summary>
public abstract partial class Component
{
    /// <summary>
    /// Starts waiting work. Its first step runs inside this call. On a hidden component it is refused, quietly; the
    /// handle then tells that it isn't running.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        HasRoutines = true;
        return World.Routines.Start(this, steps);
    }

    /// <summary>The same with steps that are kept: as long as they don't run twice at once, they begin without garbage.</summary>
    public Routine StartRoutine(IEnumerable<Wait> steps) => StartRoutine(steps.GetEnumerator());

    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Stops all that this component has started. A routine that calls it finishes its step.</summary>
    public void StopRoutines()
    {
        if (HasRoutines)
            World.Routines.StopAll(this);
    }

    /// <summary>Calls a method after some seconds, also if this is hidden by then.</summary>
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

    /// <summary>Calls a method again and again.</summary>
    public void Every(float seconds, Action method) => Every(seconds, seconds, method);

    public void Every(float first, float seconds, Action method)
    {
        if (!IsDestroyed)
            World.Calls.Add(this, Callback.Of(method), first, Math.Max(seconds, 0.0001f));
    }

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

    internal bool HasRoutines;
    internal bool HasCalls;

    /// <summary>It has been hidden: its routines end, and a pooled one drops all that would come late.</summary>
    internal void EndWaiting()
    {
        StopRoutines();
        if (!Hooks.IsPooled)
            return;
        CancelCalls();
        Tween.Cancel(Node);
    }

    internal void MarkDestroyed(List<Component> dying)
    {
        enabled = false;
        SyncHooks();
        // Its "disabled" hook may have destroyed it already.
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        StopRoutines();
        CancelCalls();
        if (WasCreated && Hooks.Has(Hook.Destroyed))
            dying.Add(this);
    }
}
