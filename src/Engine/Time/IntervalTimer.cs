namespace Vimra.Engine;

/// <summary>
/// Waits for a routine that repeats something. Each wait counts from when the last one was due, so that slow screens repeat it as
/// often as fast ones.
/// </summary>
public struct IntervalTimer(IClock clock)
{
    public Wait After(float seconds)
    {
        double now = clock.Now;
        due = Time.IntervalStart(due, now) + seconds;
        return Wait.Seconds((float)(due - now), clock);
    }

    double due = clock.Now;
}
