namespace Vimra.Game;

/// <summary>How much fuel there is between two words of the server.</summary>
public static class FuelClock
{
    /// <param name="told">What the server last told.</param>
    /// <param name="next">The time until the next piece; below zero when it is due.</param>
    /// <param name="period">Seconds for each piece; 0 when none comes back.</param>
    /// <returns>The fuel now, and the seconds to the next piece; -1 when none is to come.</returns>
    public static (int Count, int Left) At(int told, int most, TimeSpan next, double period)
    {
        if (told >= most || period <= 0)
            return (told, -1);
        if (next > TimeSpan.Zero)
            return (told, (int)next.TotalSeconds);
        double late = -next.TotalSeconds;
        long come = 1 + (long)(late / period);
        return told + come >= most ? (most, -1) : ((int)(told + come), (int)(period - late % period));
    }
}
