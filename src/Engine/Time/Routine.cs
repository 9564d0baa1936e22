namespace Vimra.Engine;

/// <summary>
/// The handle of a routine: an iterator of <see cref="Wait"/>s that the engine steps. A refused start returns a handle, too, so
/// check <see cref="IsRunning"/>.
/// </summary>
public readonly struct Routine
{
    public bool IsRunning => Work is not null && Work.IsAt(Run);

    /// <summary>
    /// Ends the routine; its <c>finally</c> blocks always run. A routine that stops itself still finishes its current step.
    /// </summary>
    public void Stop()
    {
        if (IsRunning)
            Work!.Stop();
    }

    internal readonly RoutineWork? Work;
    internal readonly int Run;

    internal Routine(RoutineWork work, int run)
    {
        Work = work;
        Run = run;
    }
}
