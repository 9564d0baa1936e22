namespace Vimra.Engine;

/// <summary>The running state behind a <see cref="Routine"/>. It is reused by other routines after the end.</summary>
internal sealed class RoutineState
{
    public Component? Owner { get; private set; }
    public bool IsRunning { get; private set; }

    // Null once the routine has been cleaned up.
    IEnumerator<Wait>? steps;

    // The condition for the next step.
    Wait wait;

    // When a wait for seconds is over, by the clock that it counts by.
    double due;

    // The first frame in which the next step may come.
    long notBefore;

    // The number of routines that have used this state.
    int run;

    // Whether the routine is in the middle of a step, which may stop the routine itself.
    bool inStep;

    /// <summary>Whether the routine runs, or was stopped but is still in its last step.</summary>
    public bool IsBusy => IsRunning || inStep;

    /// <summary>Whether the routine that was given this number is still running.</summary>
    public bool IsAt(int number) => IsRunning && run == number;

    /// <summary>Prepares this object for a new routine, which hasn't taken its first step yet.</summary>
    public Routine Take(Component? owner, IEnumerator<Wait> steps)
    {
        (Owner, this.steps, wait, IsRunning) = (owner, steps, default, true);
        return new(this, ++run);
    }

    /// <summary>Drops all references, so that nothing is kept alive.</summary>
    public void Forget() => (Owner, wait) = (null, default);

    public void Stop()
    {
        IsRunning = false;
        // A routine that stops itself is cleaned up at the end of its step.
        if (!inStep)
            CleanUp();
    }

    /// <summary>Takes the next step if the wait is over.</summary>
    /// <param name="endOfFrame">Whether it is the turn of the routines that wait for the end of the frame, or of all others.</param>
    public void Advance(bool endOfFrame)
    {
        bool waitsForEnd = wait.What == Wait.Kind.EndOfFrame;
        if (!IsRunning || waitsForEnd != endOfFrame || Time.Frame < notBefore)
            return;
        // The condition that it waits for may end the routine.
        if (IsDue() && IsRunning)
            Step();
    }

    bool IsDue()
    {
        try
        {
            return wait.What switch
            {
                Wait.Kind.Seconds => World.NowFor(Owner) >= due,
                Wait.Kind.Clock => ((IClock)wait.On!).Now >= due,
                _ => IsOver(wait),
            };
        }
        catch (Exception error)
        {
            Fail(error);
            return false;
        }
    }

    static bool IsOver(in Wait wait) =>
        wait.What switch
        {
            Wait.Kind.Until => ((Func<bool>)wait.On!)(),
            Wait.Kind.Load => ((ILoad)wait.On!).IsDone,
            Wait.Kind.Routine => wait.On is not RoutineState other || !other.IsAt(wait.Run),
            _ => true,
        };

    /// <summary>Runs the steps up to the next wait that isn't over yet.</summary>
    public void Step()
    {
        inStep = true;
        var before = Component.Acting;
        Component.Acting = Owner;
        try
        {
            // Waiting for what has already ended costs no frame.
            while (IsRunning)
            {
                if (!steps!.MoveNext())
                    IsRunning = false;
                if (!IsRunning)
                    break;
                wait = steps.Current;
                if (wait.What is Wait.Kind.Until or Wait.Kind.Load or Wait.Kind.Routine && IsOver(wait))
                    continue;
                due = wait.What switch
                {
                    Wait.Kind.Seconds => World.NowFor(Owner) + wait.Length,
                    Wait.Kind.Clock => ((IClock)wait.On!).Now + wait.Length,
                    _ => 0,
                };
                notBefore = wait.What == Wait.Kind.EndOfFrame ? 0 : Time.Frame + 1;
                break;
            }
        }
        catch (Exception error)
        {
            Fail(error);
        }
        Component.Acting = before;
        inStep = false;
        if (!IsRunning)
            CleanUp();
    }

    void Fail(Exception error)
    {
        IsRunning = false;
        Log.Error(error, $"A routine of {Owner?.ToString() ?? "the engine"}");
        CleanUp();
    }

    /// <summary>Disposes the steps, but only once: kept steps may already belong to a new run.</summary>
    void CleanUp()
    {
        var ended = steps;
        steps = null;
        try
        {
            ended?.Dispose();
        }
        catch (Exception error)
        {
            Log.Error(error, $"The end of a routine of {Owner?.ToString() ?? "the engine"}");
        }
    }
}
