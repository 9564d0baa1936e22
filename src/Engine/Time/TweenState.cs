using System.Numerics;

namespace Vimra.Engine;

/// <summary>A kind of tween: how the value that it moves is read and written.</summary>
/// <param name="Read">Gives the start value. It is called once, and may still change the end value.</param>
internal sealed record TweenKind(Func<TweenState, Vector4> Read, Action<TweenState, Vector4> Write);

/// <summary>The running state behind a <see cref="Tween"/>. It is reused by other tweens after the end.</summary>
internal sealed class TweenState
{
    /// <summary>The number of tweens that have used this state, so that an old handle can't change a new tween.</summary>
    public int Use { get; private set; }

    public Node Owner { get; private set; } = null!;
    public bool IsRunning { get; set; }
    public bool IsHeld { get; set; }

    /// <summary>The number of rounds; -1 for ever. There and back are two.</summary>
    public int Loops { get; set; }

    /// <summary>Whether every second round leads back.</summary>
    public bool Swings { get; set; }

    /// <summary>The start value. How many of the four numbers count depends on the kind, also at the end.</summary>
    public Vector4 From { get; private set; }

    public Vector4 To { get; set; }

    /// <summary>The component that fades or is coloured, or the first argument of a static <see cref="Step"/>.</summary>
    public object? Target { get; private set; }

    /// <summary>The method that receives a free value.</summary>
    public Delegate? Step { get; private set; }

    public Callback Done { get; set; }

    /// <summary>The rotation at the start of a spin.</summary>
    public Quaternion Turned { get; set; }

    /// <summary>Takes a free state for a new tween. It doesn't run before <see cref="Begin"/>.</summary>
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
        it.Owner = on;
        it.kind = kind;
        it.To = to;
        it.ease = ease;
        it.Done = Callback.Of(done);
        it.seconds = Math.Max(0, seconds);
        it.waiting = Math.Max(0, delay);

        // States are used again, so each begins with what a new one has.
        it.passed = 0;
        it.rounds = 0;
        it.Loops = 1;
        it.Swings = false;
        it.IsHeld = false;
        it.hasArrived = false;
        it.IsRunning = true;
        return it;
    }

    /// <param name="from">The start value; null to read it in the first step.</param>
    public void Begin(object? target, Delegate? step, Vector4? from)
    {
        Target = target;
        Step = step;
        From = from ?? default;
        hasStart = from is not null;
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

    // Whether the start value is known.
    bool hasStart;

    // Whether the end value was set at once, so that the next step only ends the round.
    bool hasArrived;

    // Seconds that are left of the delay.
    float waiting;

    // Seconds of this round that are over.
    float passed;

    // The number of rounds that are over.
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

    /// <summary>Sets the end value at once, for a tween of zero seconds.</summary>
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
