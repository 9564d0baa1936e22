namespace Vimra.Engine;

/// <summary>The running state behind a <see cref="Routine"/>. It is reused by other routines after the end.</summary>
internal sealed class RoutineState
{
    public Component? Owner { get; private set; }
    public bool IsRunning { get; private set; }

    IEnumerator<Wait>? steps;
    Wait wait;
    double due;
    long notBefore;
    int run;
    bool inStep;

    /// <summary>Whether the routine runs, or was stopped but is still in its last step.</summary>
    public bool IsBusy => IsRunning || inStep;

    public bool IsAt(int other) => IsRunning && run == other;

    /// <summary>Prepares this object for a new routine, which hasn't taken its first step yet.</summary>
    public Routine Take(Component? owner, IEnumerator<Wait> steps)
    {
        (Owner, this.steps, wait, IsRunning) = (owner, steps, default, true);
        return new(this, ++run);
    }

    /// <summary>Drops all references, so that nothing is kept alive.</summary>
    public void Rest() => (Owner, wait) = (null, default);

    public void Stop()
    {
        IsRunning = false;
        if (!inStep)
            CleanUp();
    }

    /// <summary>Takes the next step if the wait is over.</summary>
    public void Advance(bool endOfFrame)
    {
        if (!IsRunning || wait.What == Wait.Kind.EndOfFrame != endOfFrame || Time.Frame < notBefore)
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
