namespace Vimra.Engine;

/// <summary>What a routine waits for before its next step.</summary>
public readonly struct Wait
{
    /// <summary>The next frame; the same as <c>yield return default</c>.</summary>
    public static Wait Frame => default;

    /// <summary>The end of this frame, after drawing.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Engine seconds; however few, the next frame at the earliest.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    /// <summary>Seconds of another clock.</summary>
    public static Wait Seconds(float seconds, IClock clock) => new(Kind.Clock, seconds, clock);

    /// <summary>Until this is true. If it is already, it costs no frame.</summary>
    public static Wait Until(Func<bool> done) => new(Kind.Until, 0, done);

    /// <summary>Until a load has answered.</summary>
    public static Wait For(ILoad load) => new(Kind.Load, 0, load);

    /// <summary>Until another routine has ended, in whatever way.</summary>
    public static Wait For(Routine other) => new(Kind.Routine, 0, other);

    internal enum Kind : byte
    {
        Frame,
        EndOfFrame,
        Seconds,
        Clock,
        Until,
        Load,
        Routine,
    }

    internal readonly Kind What;
    internal readonly float Length;
    internal readonly object? On;

    Wait(Kind what, float length = 0, object? on = null)
    {
        What = what;
        Length = length;
        On = on;
    }
}

/// <summary>Something that is under way and always answers.</summary>
public interface ILoad
{
    bool IsDone { get; }
}

/// <summary>
/// The handle of waiting work: an iterator of <see cref="Wait"/>s that the engine steps. Ask it <see cref="IsRunning"/>;
/// a start that was refused gives a handle too.
/// </summary>
public sealed class Routine
{
    public bool IsRunning { get; private set; }

    internal Component? Owner { get; }

    readonly IEnumerator<Wait> steps;
    Wait wait;
    double due;
    long notBefore;
    bool inStep;
    bool stopped;

    internal Routine(Component? owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    internal void Begin()
    {
        IsRunning = true;
        Step();
    }

    /// <summary>Ends it. From inside its own step, that step still finishes; its <c>finally</c> blocks always run.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        stopped = true;
        if (!inStep)
            CleanUp();
    }

    /// <summary>Takes the next step if what it waits for has come. False once it has ended.</summary>
    internal bool Advance(bool endOfFrame)
    {
        if (!IsRunning)
            return false;
        if (wait.What == Wait.Kind.EndOfFrame != endOfFrame || Time.Frame < notBefore || !IsDue())
            return true;
        Step();
        return IsRunning;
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
            Wait.Kind.Routine => !((Routine)wait.On!).IsRunning,
            _ => true,
        };

    void Step()
    {
        inStep = true;
        var before = Component.Acting;
        Component.Acting = Owner;
        try
        {
            // Waiting for what has already ended costs no frame.
            while (true)
            {
                if (!steps.MoveNext())
                {
                    IsRunning = false;
                    break;
                }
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
        if (stopped)
            CleanUp();
    }

    void Fail(Exception error)
    {
        IsRunning = false;
        Log.Error(error, $"A routine of {Owner?.ToString() ?? "the engine"}");
        CleanUp();
    }

    void CleanUp()
    {
        try
        {
            steps.Dispose();
        }
        catch (Exception error)
        {
            Log.Error(error, $"The end of a routine of {Owner?.ToString() ?? "the engine"}");
        }
    }
}

/// <summary>All routines under way, stepped in the order in which they were started.</summary>
internal sealed class RoutineList
{
    readonly List<Routine> running = [];

    public Routine Start(Component? owner, IEnumerator<Wait> steps)
    {
        var it = new Routine(owner, steps);
        if (owner is not null && !owner.IsShown)
            return it;
        // Listed before its first step, so that stopping all of the owner's reaches it from inside.
        running.Add(it);
        it.Begin();
        return it;
    }

    public void StopAll(Component owner)
    {
        for (int i = 0; i < running.Count; i++)
            if (ReferenceEquals(running[i].Owner, owner))
                running[i].Stop();
    }

    public void Step(bool endOfFrame)
    {
        int end = running.Count;
        for (int i = 0; i < end; i++)
            running[i].Advance(endOfFrame);
        if (!endOfFrame)
            running.RemoveAll(static it => !it.IsRunning);
    }

    public void Clear()
    {
        foreach (var it in running.ToArray())
            it.Stop();
        running.Clear();
    }
}
