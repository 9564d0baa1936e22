using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Moves a value over time. It belongs to a node: it goes on while that is hidden and ends when it is destroyed. The start value is
/// read in the first step after the delay; one of zero seconds sets its value inside the call. This is only its handle: a tween
/// leaves no garbage, as long as the methods that it is given are static or kept.
/// </summary>
public readonly partial struct Tween
{
    public bool IsRunning => Own is { IsRunning: true };

    /// <summary>Ends all tweens of a node where they are, without their completions.</summary>
    public static void Cancel(Node? on)
    {
        if (on is not null)
            Motion.Cancel(on);
    }

    /// <summary>Lets it stand still until it may go on.</summary>
    public void Hold(bool isHeld) => Own?.IsHeld = isHeld;

    /// <summary>Runs it again from its start value; -1 for ever.</summary>
    public Tween Repeat(int times = -1)
    {
        Own?.Loops = times;
        return this;
    }

    /// <summary>Goes there and back, so many times; -1 for ever.</summary>
    public Tween Swing(int times = -1)
    {
        if (Own is not { } motion)
            return this;
        motion.Loops = times < 0 ? -1 : times * 2;
        motion.Swings = true;
        return this;
    }

    /// <summary>What follows when it has arrived: <c>.Then(this, static it => it.Close())</c> leaves no garbage.</summary>
    public Tween Then<T>(T with, Action<T> done)
        where T : class
    {
        Own?.Done = Callback.Of(with, done);
        return this;
    }

    public void Cancel() => Own?.IsRunning = false;

    readonly Motion? motion;
    readonly int use;

    Tween(Motion motion) => (this.motion, use) = (motion, motion.Use);

    /// <summary>None once it has ended and others may move with it.</summary>
    Motion? Own => motion?.Use == use ? motion : null;

    static Tween Start(
        Node on,
        TweenKind kind,
        Vector4 to,
        float seconds,
        Ease ease,
        float delay,
        Action? done,
        object? target = null,
        Delegate? step = null,
        Vector4? from = null
    )
    {
        if (on is null || on.IsDestroyed)
            return default;
        var motion = Motion.Take(on, kind, to, seconds, ease, delay, done);
        (motion.Target, motion.Step, motion.From, motion.FromIsGiven) = (
            target,
            step,
            from ?? default,
            from is not null
        );
        var tween = new Tween(motion);
        motion.Begin();
        return tween;
    }
}
