namespace Vimra.Engine;

/// <summary>The condition for the next step of a routine.</summary>
public readonly struct Wait
{
    /// <summary>The next frame; the same as <c>yield return default</c>.</summary>
    public static Wait Frame => default;

    /// <summary>The end of this frame, after drawing.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Seconds by the clock of the owner's node, but at least until the next frame.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    /// <summary>Seconds of another clock.</summary>
    public static Wait Seconds(float seconds, IClock clock) => new(Kind.Clock, seconds, clock);

    /// <summary>Until a condition is true. If it already is, no frame is lost.</summary>
    public static Wait Until(Func<bool> done) => new(Kind.Until, 0, done);

    /// <summary>Until a load is done.</summary>
    public static Wait For(ILoad load) => new(Kind.Load, 0, load);

    /// <summary>Until another routine has ended or was stopped.</summary>
    public static Wait For(Routine other) => new(Kind.Routine, 0, other.State, other.Run);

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

    /// <summary>The seconds of a wait for time.</summary>
    internal readonly float Length;

    /// <summary>The clock, condition, load or routine that is waited for.</summary>
    internal readonly object? On;

    /// <summary>The number of the routine, as its state may belong to another one later.</summary>
    internal readonly int Run;

    Wait(Kind what, float length = 0, object? on = null, int run = 0)
    {
        What = what;
        Length = length;
        On = on;
        Run = run;
    }
}

/// <summary>A load in progress. It always gets done, also when it fails.</summary>
public interface ILoad
{
    bool IsDone { get; }
}
