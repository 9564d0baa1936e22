using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Moves a value over time. It belongs to a node: it goes on while that is hidden and ends when it is destroyed. The
/// start value is read in the first step after the delay; one of zero seconds sets its value inside the call.
/// </summary>
public sealed partial class Tween
{
    public bool IsRunning { get; private set; } = true;

    /// <summary>It stands still until it may go on.</summary>
    public bool IsHeld;

    /// <summary>Ends all tweens of a node where they are, without their completions.</summary>
    public static void Cancel(Node? on)
    {
        if (on is null)
            return;
        foreach (var it in running)
            if (ReferenceEquals(it.owner, on))
                it.IsRunning = false;
    }

    /// <summary>Runs it again from its start value; -1 for ever.</summary>
    public Tween Repeat(int times = -1)
    {
        loops = times;
        return this;
    }

    /// <summary>Goes there and back, so many times; -1 for ever.</summary>
    public Tween Swing(int times = -1)
    {
        loops = times < 0 ? -1 : times * 2;
        swings = true;
        return this;
    }

    public void Cancel() => IsRunning = false;

    /// <summary>Runs a free value once more, between others. Leaves no garbage: for gauges that change in every frame.</summary>
    public void Again(float from, float to)
    {
        (this.from, this.to) = (new Vector4(from), new Vector4(to));
        (passed, rounds, hasArrived) = (0, 0, false);
        IsRunning = !owner.IsDestroyed;
        if (IsRunning && !running.Contains(this))
            running.Add(this);
    }

    static readonly List<Tween> running = [];

    readonly Node owner;
    readonly Channel channel;
    readonly float seconds;
    readonly Ease ease;
    readonly Action? done;
    Vector4 to;
    Vector4 from;
    bool fromIsGiven;
    bool hasArrived;
    float waiting;
    float passed;
    int loops = 1;
    int rounds;
    bool swings;

    Tween(Node on, Channel channel, Vector4 to, float seconds, Ease ease, float delay, Action? done)
    {
        owner = on;
        this.channel = channel;
        this.to = to;
        this.seconds = Math.Max(0, seconds);
        this.ease = ease;
        this.done = done;
        waiting = Math.Max(0, delay);
    }

    static Tween Start(Tween it)
    {
        if (it.owner is null || it.owner.IsDestroyed)
        {
            it.IsRunning = false;
            return it;
        }
        running.Add(it);
        if (it.seconds == 0 && it.waiting == 0)
            it.Guard(static t => t.Arrive());
        return it;
    }

    internal static void StepAll()
    {
        for (int i = 0, end = running.Count; i < end; i++)
            if (running[i] is { IsRunning: true, IsHeld: false } it)
                it.Guard(static t => t.Advance());
        running.RemoveAll(static it => !it.IsRunning);
    }

    internal static void Clear() => running.Clear();

    void Guard(Action<Tween> what)
    {
        try
        {
            what(this);
        }
        catch (Exception error)
        {
            IsRunning = false;
            Log.Error(error, $"A tween of {owner.Path}");
        }
    }

    void Advance()
    {
        float delta = owner.Clock.Delta;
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

    /// <summary>Sets the goal inside the call that starts it. Its first step then only ends the round.</summary>
    void Arrive()
    {
        ReadStart();
        hasArrived = true;
        Write(1);
    }

    float Share(float time) => ease.At(swings && (rounds & 1) == 1 ? 1 - time : time);

    void EndRound()
    {
        // What it has moved may have cancelled it.
        if (!IsRunning)
            return;
        rounds++;
        if (loops < 0 || rounds < loops)
        {
            passed = seconds > 0 ? (passed - seconds) % seconds : 0;
            return;
        }
        IsRunning = false;
        done?.Invoke();
    }

    void ReadStart()
    {
        if (!fromIsGiven)
            from = channel.Read(this);
        fromIsGiven = true;
    }

    void Write(float share) => channel.Write(this, from + (to - from) * share);
}
