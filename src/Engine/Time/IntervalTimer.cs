namespace Vimra.Engine;

/// <summary>
/// Waits for a routine that repeats something. Each wait counts from when the last one was due, so that slow screens repeat it as
/// often as fast ones. A struct, so that it leaves no garbage: keep it in a variable of the routine, because a readonly field or a copy
/// would forget when the last wait was due.
/// </summary>
public struct IntervalTimer(IClock clock)
{
    /// <summary>Moves the timer on by some seconds, and gives the wait until then.</summary>
    public Wait After(float seconds)
    {
        double now = clock.Now;
        due = Time.IntervalStart(due, now) + seconds;
        return Wait.Seconds((float)(due - now), clock);
    }

    double due = clock.Now;
}
