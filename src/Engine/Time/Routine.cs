using System.Collections;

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
    public static Wait For(Routine other) => new(Kind.Routine, 0, other.Work, other.Run);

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
    internal readonly int Run;

    Wait(Kind what, float length = 0, object? on = null, int run = 0)
    {
        What = what;
        Length = length;
        On = on;
        Run = run;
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

/// <summary>
/// Steps that a component takes again and again, each time with something else. Made when the component is, they leave no garbage
/// when they begin. What a run was given is to be read before its first wait.
/// </summary>
public sealed class Steps<T>
{
    public T Given { get; private set; } = default!;

    /// <param name="atOnce">So many runs can go on at once without garbage. More are made when they are needed, and kept.</param>
    public Steps(Func<Steps<T>, IEnumerable<Wait>> write, int atOnce = 1)
    {
        this.write = write;
        while (runs.Count < atOnce)
            runs.Add(new Run(this, write(this)));
    }

    /// <summary>For <see cref="Component.StartRoutine(IEnumerable{Wait})"/>, which has to come next.</summary>
    public IEnumerable<Wait> With(T given)
    {
        Given = given;
        foreach (var it in runs)
            if (!it.IsUnderWay)
                return it;
        var more = new Run(this, write(this));
        runs.Add(more);
        return more;
    }

    readonly Func<Steps<T>, IEnumerable<Wait>> write;
    readonly List<Run> runs = [];

    /// <summary>Written steps, which know whether they are being taken.</summary>
    sealed class Run(Steps<T> its, IEnumerable<Wait> steps) : IEnumerable<Wait>, IEnumerator<Wait>
    {
        public bool IsUnderWay => now is not null;

        public Wait Current => now!.Current;

        public IEnumerator<Wait> GetEnumerator()
        {
            now = steps.GetEnumerator();
            return this;
        }

        public bool MoveNext() => now!.MoveNext();

        public void Dispose()
        {
            now?.Dispose();
            now = null;
            // It may belong to a scene that has gone.
            its.Given = default!;
        }

        IEnumerator<Wait>? now;

        object IEnumerator.Current => Current;

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        void IEnumerator.Reset() => throw new NotSupportedException();
    }
}

/// <summary>What is behind a handle. Once it has ended, it serves the next routine.</summary>
internal sealed class RoutineWork
{
    public Component? Owner { get; private set; }
    public bool IsRunning { get; private set; }

    IEnumerator<Wait>? steps;
    Wait wait;
    double due;
    long notBefore;
    int run;
    bool inStep;

    /// <summary>Also if it was stopped, but is still in its last step.</summary>
    public bool IsBusy => IsRunning || inStep;

    public bool IsAt(int other) => IsRunning && run == other;

    /// <summary>Takes it for a new routine, which has yet to begin.</summary>
    public Routine Take(Component? owner, IEnumerator<Wait> steps)
    {
        (Owner, this.steps, wait, IsRunning) = (owner, steps, default, true);
        return new(this, ++run);
    }

    /// <summary>Holds on to nothing.</summary>
    public void Rest() => (Owner, wait) = (null, default);

    public void Stop()
    {
        IsRunning = false;
        if (!inStep)
            CleanUp();
    }

    /// <summary>Takes the next step if what it waits for has come.</summary>
    public void Advance(bool endOfFrame)
    {
        if (IsRunning && wait.What == Wait.Kind.EndOfFrame == endOfFrame && Time.Frame >= notBefore && IsDue())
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
            Wait.Kind.Routine => wait.On is not RoutineWork other || !other.IsAt(wait.Run),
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
            while (true)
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

    /// <summary>Once only, as steps that are taken again may soon be another's.</summary>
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

/// <summary>All routines under way, stepped in the order in which they were started.</summary>
internal sealed class RoutineList
{
    readonly List<RoutineWork> running = [];
    readonly Stack<RoutineWork> ended = [];

    public Routine Start(Component? owner, IEnumerator<Wait> steps)
    {
        if (owner is not null && !owner.IsShown)
        {
            steps.Dispose();
            return default;
        }
        var work = ended.TryPop(out var free) ? free : new RoutineWork();
        var it = work.Take(owner, steps);
        // Listed before its first step, so that stopping all of the owner's reaches it from inside.
        running.Add(work);
        work.Step();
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
