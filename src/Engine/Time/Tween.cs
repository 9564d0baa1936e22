using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Moves a value over time. It belongs to a node: it goes on while that is hidden and ends when it is destroyed. The
/// start value is read in the first step after the delay; one of zero seconds sets its value inside the call.
/// </summary>
public sealed class Tween
{
    public bool IsRunning { get; private set; } = true;
    public bool IsPaused { get; set; }

    /// <summary>A free value, handed to <paramref name="step"/> each frame.</summary>
    public static Tween Value(
        Node on,
        float from,
        float to,
        float seconds,
        Action<float> step,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) =>
        Start(
            new Tween(on, Channel.Value, new Vector4(to), seconds, ease, delay, done)
            {
                from = new Vector4(from),
                fromIsGiven = true,
                step = step,
            }
        );

    /// <summary>The local position.</summary>
    public static Tween Move(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Move, new Vector4(to, 0), seconds, ease, delay, done));

    /// <summary>The place in the world.</summary>
    public static Tween MoveInWorld(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.MoveInWorld, new Vector4(to, 0), seconds, ease, delay, done));

    /// <summary>The local x alone.</summary>
    public static Tween X(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.X, new Vector4(to), seconds, ease, delay, done));

    public static Tween Y(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Y, new Vector4(to), seconds, ease, delay, done));

    public static Tween Z(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Z, new Vector4(to), seconds, ease, delay, done));

    /// <summary>The place on the canvas, from the anchors.</summary>
    public static Tween Anchored(
        Node on,
        Vector2 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Anchored, new Vector4(to, 0, 0), seconds, ease, delay, done));

    /// <summary>The size of the rectangle on the canvas.</summary>
    public static Tween Size(
        Node on,
        Vector2 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Size, new Vector4(to, 0, 0), seconds, ease, delay, done));

    public static Tween Scale(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Scale, new Vector4(to, 0), seconds, ease, delay, done));

    public static Tween Scale(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Scale(on, new Vector3(to), seconds, ease, delay, done);

    /// <summary>The local Euler angles, each the short way round.</summary>
    public static Tween Rotate(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Rotate, new Vector4(to, 0), seconds, ease, delay, done));

    /// <summary>A turn about an own axis by so many degrees, also several times round.</summary>
    public static Tween Spin(
        Node on,
        Vector3 axis,
        float degrees,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Spin, new Vector4(Vector3.Normalize(axis), degrees), seconds, ease, delay, done));

    /// <summary>The opacity of the first thing on the node that can fade: a group, else a picture or text.</summary>
    public static Tween Alpha(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Alpha, new Vector4(to), seconds, ease, delay, done) { target = FadeOf(on) });

    /// <summary>The opacity of this one thing.</summary>
    public static Tween Alpha(
        Component on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) =>
        Start(
            new Tween(on, Channel.Alpha, new Vector4(to), seconds, ease, delay, done)
            {
                target = on as IFades ?? FadeOf(on),
            }
        );

    public static Tween Color(
        Component on,
        Color to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, Channel.Color, to.ToVector(), seconds, ease, delay, done) { target = on as IColored });

    /// <summary>Ends all tweens of a node where they are, without their completions.</summary>
    public static void Cancel(Node? on)
    {
        if (on is null)
            return;
        foreach (var it in running)
            if (ReferenceEquals(it.owner, on))
                it.IsRunning = false;
    }

    public static bool Any(Node on)
    {
        foreach (var it in running)
            if (it.IsRunning && ReferenceEquals(it.owner, on))
                return true;
        return false;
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

    enum Channel : byte
    {
        Value,
        Move,
        MoveInWorld,
        X,
        Y,
        Z,
        Anchored,
        Size,
        Scale,
        Rotate,
        Spin,
        Alpha,
        Color,
    }

    static readonly List<Tween> running = [];

    readonly Node owner;
    readonly Channel channel;
    readonly Vector4 to;
    readonly float seconds;
    readonly Ease ease;
    readonly Action? done;
    Vector4 from;
    Quaternion turned;
    bool fromIsGiven;
    bool hasArrived;
    Action<float>? step;
    object? target;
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

    static object? FadeOf(Node on)
    {
        object? found = null;
        foreach (var it in on.Components)
            if (it is IFades && (found is null || it is not IColored))
                found = it;
        return found;
    }

    internal static void StepAll()
    {
        for (int i = 0, end = running.Count; i < end; i++)
            if (running[i] is { IsRunning: true, IsPaused: false } it)
                it.Guard(static t => t.Advance());
        running.RemoveAll(static it => !it.IsRunning);
    }

    internal static void Drop(Node destroyed) => Cancel(destroyed);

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
        float delta = World.DeltaFor(owner);
        if (waiting > 0)
        {
            waiting -= delta;
            if (waiting > 0)
                return;
            delta = -waiting;
            waiting = 0;
        }
        if (!fromIsGiven)
        {
            from = ReadStart();
            fromIsGiven = true;
        }
        passed += delta;
        if (passed < seconds)
        {
            Write(from, Share(passed / seconds));
            return;
        }
        if (!hasArrived)
            Write(from, Share(1));
        hasArrived = false;
        EndRound();
    }

    /// <summary>Sets the goal inside the call that starts it. Its first step then only ends the round.</summary>
    void Arrive()
    {
        (from, fromIsGiven, hasArrived) = (ReadStart(), true, true);
        Write(from, 1);
    }

    float Share(float time) => ease.At(swings && (rounds & 1) == 1 ? 1 - time : time);

    void EndRound()
    {
        rounds++;
        if (IsRunning && (loops < 0 || rounds < loops))
        {
            passed = seconds > 0 ? (passed - seconds) % seconds : 0;
            return;
        }
        if (!IsRunning)
            return;
        IsRunning = false;
        done?.Invoke();
    }

    Vector4 ReadStart()
    {
        switch (channel)
        {
            case Channel.Move:
                return new Vector4(owner.LocalPosition, 0);
            case Channel.MoveInWorld:
                return new Vector4(owner.Position, 0);
            case Channel.X:
                return new Vector4(owner.LocalPosition.X);
            case Channel.Y:
                return new Vector4(owner.LocalPosition.Y);
            case Channel.Z:
                return new Vector4(owner.LocalPosition.Z);
            case Channel.Anchored:
                return new Vector4(owner.Rect.Anchored, 0, 0);
            case Channel.Size:
                return new Vector4(owner.Rect.Size, 0, 0);
            case Channel.Scale:
                return new Vector4(owner.LocalScale, 0);
            case Channel.Rotate:
                return new Vector4(owner.LocalEuler, 0);
            case Channel.Spin:
                turned = owner.LocalRotation;
                return default;
            case Channel.Alpha:
                return new Vector4((target as IFades)?.Alpha ?? 1);
            case Channel.Color:
                return (target as IColored)?.Color.ToVector() ?? Vector4.One;
            default:
                return from;
        }
    }

    void Write(Vector4 start, float share)
    {
        var now = start + (to - start) * share;
        switch (channel)
        {
            case Channel.Value:
                step!(now.X);
                break;
            case Channel.Move:
                owner.LocalPosition = new Vector3(now.X, now.Y, now.Z);
                break;
            case Channel.MoveInWorld:
                owner.Position = new Vector3(now.X, now.Y, now.Z);
                break;
            case Channel.X:
                owner.LocalPosition = owner.LocalPosition with { X = now.X };
                break;
            case Channel.Y:
                owner.LocalPosition = owner.LocalPosition with { Y = now.X };
                break;
            case Channel.Z:
                owner.LocalPosition = owner.LocalPosition with { Z = now.X };
                break;
            case Channel.Anchored:
                owner.Rect.Anchored = new Vector2(now.X, now.Y);
                break;
            case Channel.Size:
                owner.Rect.Size = new Vector2(now.X, now.Y);
                break;
            case Channel.Scale:
                owner.LocalScale = new Vector3(now.X, now.Y, now.Z);
                break;
            case Channel.Rotate:
                owner.LocalEuler = new Vector3(
                    start.X + Turn.Short(start.X, to.X) * share,
                    start.Y + Turn.Short(start.Y, to.Y) * share,
                    start.Z + Turn.Short(start.Z, to.Z) * share
                );
                break;
            case Channel.Spin:
                owner.LocalRotation = turned * Turn.About(new Vector3(to.X, to.Y, to.Z), to.W * share);
                break;
            case Channel.Alpha when target is IFades fades:
                fades.Alpha = now.X;
                break;
            case Channel.Color when target is IColored colored:
                colored.Color = new Color(now.X, now.Y, now.Z, now.W);
                break;
        }
    }
}
