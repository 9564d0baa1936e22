using System.Numerics;

namespace Vimra.Engine;

/// <summary>Reads and writes the value that a kind of tween moves.</summary>
internal sealed record TweenKind(Func<TweenState, Vector4> Read, Action<TweenState, Vector4> Write);

/// <summary>The running state behind a <see cref="Tween"/>. It is reused by other tweens after the end.</summary>
internal sealed class TweenState
{
    /// <summary>The number of tweens that have used this state, so that an old handle can't change a new tween.</summary>
    public int Use { get; private set; }

    public Node Owner { get; private set; } = null!;
    public bool IsRunning { get; set; }
    public bool IsHeld { get; set; }
    public int Loops { get; set; }
    public bool Swings { get; set; }

    public Vector4 From { get; private set; }
    public Vector4 To { get; set; }

    /// <summary>The component that fades or is coloured, or the first argument of a static <see cref="Step"/>.</summary>
    public object? Target { get; private set; }

    /// <summary>The method that receives a free value.</summary>
    public Delegate? Step { get; private set; }

    public Callback Done { get; set; }

    /// <summary>The rotation at the start of a spin.</summary>
    public Quaternion Turned { get; set; }

    public static TweenState Take(
        Node on,
        TweenKind kind,
        Vector4 to,
        float seconds,
        Ease ease,
        float delay,
        Action? done
    )
    {
        var it = free.TryPop(out var used) ? used : new TweenState();
        (it.Owner, it.kind, it.To, it.ease, it.Done) = (on, kind, to, ease, Callback.Of(done));
        (it.seconds, it.waiting, it.passed) = (Math.Max(0, seconds), Math.Max(0, delay), 0);
        (it.Loops, it.rounds, it.Swings) = (1, 0, false);
        (it.IsRunning, it.IsHeld, it.hasArrived) = (true, false, false);
        return it;
    }

    /// <param name="from">The start value; null to read it in the first step.</param>
    public void Begin(object? target, Delegate? step, Vector4? from)
    {
        (Target, Step, From, hasStart) = (target, step, from ?? default, from is not null);
        running.Add(this);
        if (seconds == 0 && waiting == 0)
            Guard(static it => it.Arrive());
    }

    public static void Cancel(Node on)
    {
        foreach (var it in running)
            if (ReferenceEquals(it.Owner, on))
                it.IsRunning = false;
    }

    public static void StepAll()
    {
        for (int i = 0, end = running.Count; i < end; i++)
            if (running[i] is { IsRunning: true, IsHeld: false } it)
                it.Guard(static state => state.Advance());
        int left = 0;
        for (int i = 0; i < running.Count; i++)
            if (running[i].IsRunning)
                running[left++] = running[i];
            else
                running[i].Release();
        running.RemoveRange(left, running.Count - left);
    }

    public static void Clear()
    {
        foreach (var it in running)
            it.Release();
        running.Clear();
    }

    static readonly List<TweenState> running = [];
    static readonly Stack<TweenState> free = new();

    TweenKind kind = null!;
    float seconds;
    Ease ease;
    bool hasStart;
    bool hasArrived;
    float waiting;
    float passed;
    int rounds;

    void Release()
    {
        Use++;
        (Owner, Target, Step, Done) = (null!, null, null, default);
        free.Push(this);
    }

    void Guard(Action<TweenState> what)
    {
        try
        {
            what(this);
        }
        catch (Exception error)
        {
            IsRunning = false;
            Log.Error(error, $"A tween of {Owner.Path}");
        }
    }

    void Advance()
    {
        float delta = Owner.Clock.Delta;
        if (waiting > 0)
        {
            waiting -= delta;
            if (waiting > 0)
                return;
            delta = -waiting;
            waiting = 0;
        }
        ReadStart();
        passed += delta;
        if (passed < seconds)
        {
            Write(Share(passed / seconds));
            return;
        }
        if (!hasArrived)
            Write(Share(1));
        hasArrived = false;
        EndRound();
    }

    /// <summary>Sets the end value at once, for a tween of zero seconds. The first step then only ends the round.</summary>
    void Arrive()
    {
        ReadStart();
        hasArrived = true;
        Write(1);
    }

    float Share(float time) => ease.At(Swings && (rounds & 1) == 1 ? 1 - time : time);

    void EndRound()
    {
        // Setting the value may have cancelled the tween.
        if (!IsRunning)
            return;
        rounds++;
        if (Loops < 0 || rounds < Loops)
        {
            passed = seconds > 0 ? (passed - seconds) % seconds : 0;
            return;
        }
        IsRunning = false;
        Done.Invoke();
    }

    void ReadStart()
    {
        if (!hasStart)
            From = kind.Read(this);
        hasStart = true;
    }

    void Write(float share) => kind.Write(this, From + (To - From) * share);
}
