using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// Moves a value over time. A tween belongs to a node: it goes on while the node is hidden, and ends when the node is destroyed.
/// The start value is read in the first step after the delay; a tween of zero seconds sets its end value at once. This struct is
/// only a handle. Tweens cause no garbage if their methods are static or kept.
/// </summary>
public readonly partial struct Tween
{
    public bool IsRunning => Own is { IsRunning: true };

    /// <summary>Stops all tweens of a node where they are. The methods for their ends aren't called.</summary>
    public static void Cancel(Node? on)
    {
        if (on is not null)
            TweenState.Cancel(on);
    }

    /// <summary>Pauses the tween, or lets it go on.</summary>
    public void Hold(bool isHeld) => Own?.IsHeld = isHeld;

    /// <summary>Runs the tween several times from its start value; -1 repeats it for ever.</summary>
    public Tween Repeat(int times = -1)
    {
        Own?.Loops = times;
        return this;
    }

    /// <summary>Runs the tween there and back several times; -1 repeats it for ever.</summary>
    public Tween Swing(int times = -1)
    {
        if (Own is not { } state)
            return this;
        state.Loops = times < 0 ? -1 : times * 2;
        state.Swings = true;
        return this;
    }

    /// <summary>
    /// Sets the method to call at the end. This causes no garbage: <c>.Then(this, static it => it.Close())</c>.
    /// </summary>
    public Tween Then<T>(T with, Action<T> done)
        where T : class
    {
        Own?.Done = Callback.Of(with, done);
        return this;
    }

    public void Cancel() => Own?.IsRunning = false;

    readonly TweenState? state;
    readonly int use;

    Tween(TweenState state) => (this.state, use) = (state, state.Use);

    /// <summary>The state of this tween; null once it has ended, because the state may then belong to another one.</summary>
    TweenState? Own => state?.Use == use ? state : null;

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
        var state = TweenState.Take(on, kind, to, seconds, ease, delay, done);
        // The handle is made first, because a tween of zero seconds already calls the game's methods when it begins.
        var tween = new Tween(state);
        state.Begin(target, step, from);
        return tween;
    }
}
