namespace Vimra.Engine;

/// <summary>
/// The handle of waiting work: an iterator of <see cref="Wait"/>s that the engine steps. Ask it <see cref="IsRunning"/>;
/// a start that was refused gives a handle too.
/// </summary>
public readonly struct Routine
{
    public bool IsRunning => Work is not null && Work.IsAt(Run);

    /// <summary>Ends it. From inside its own step, that step still finishes; its <c>finally</c> blocks always run.</summary>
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
