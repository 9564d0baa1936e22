namespace Vimra.Engine;

/// <summary>
/// The handle of a routine: an iterator of <see cref="Wait"/>s that the engine steps. A refused start returns a handle, too, so
/// check <see cref="IsRunning"/>.
/// </summary>
public readonly struct Routine
{
    public bool IsRunning => State is not null && State.IsAt(Run);

    /// <summary>
    /// Ends the routine; its <c>finally</c> blocks always run. A routine that stops itself still finishes its current step.
    /// </summary>
    public void Stop()
    {
        if (IsRunning)
            State!.Stop();
    }

    // The state is used again by later routines. The handle is only good for its own run of it.
    internal readonly RoutineState? State;
    internal readonly int Run;

    internal Routine(RoutineState state, int run)
    {
        State = state;
        Run = run;
    }
}
