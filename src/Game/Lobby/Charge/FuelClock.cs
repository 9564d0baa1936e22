namespace Vimra.Game;

/// <summary>Works out how much fuel there is between two answers of the server.</summary>
public static class FuelClock
{
    /// <param name="lastCount">The fuel in the server's last answer.</param>
    /// <param name="next">The time until the next piece of fuel, counted from now; negative if it is overdue.</param>
    /// <param name="period">Seconds for each piece; 0 if fuel doesn't come back.</param>
    /// <returns>The fuel now, and the seconds to the next piece; -1 if none is to come.</returns>
    public static (int Count, int Left) At(int lastCount, int most, TimeSpan next, double period)
    {
        if (lastCount >= most || period <= 0)
            return (lastCount, -1);
        if (next > TimeSpan.Zero)
            return (lastCount, (int)next.TotalSeconds);
        double late = -next.TotalSeconds;
        long come = 1 + (long)(late / period);
        return lastCount + come >= most ? (most, -1) : ((int)(lastCount + come), (int)(period - late % period));
    }

    /// <summary>How long the player's fuel takes to fill up by itself; zero if it is full.</summary>
    public static TimeSpan UntilFull()
    {
        var (count, left) = Now();
        return left < 0 ? TimeSpan.Zero : TimeSpan.FromSeconds(left + (Most - count - 1) * Period);
    }

    /// <summary>The player's fuel now, and the seconds to the next piece; -1 if none is to come.</summary>
    public static (int Count, int Left) Now()
    {
        var hub = NetworkManager.ins;
        return At(hub.userData.PlayToken, Most, hub.userData.NextPlayTokenTime - hub.GetCurrentTime(), Period);
    }

    /// <summary>The fuel up to which the player's tank refills with time.</summary>
    public static int Most =>
        PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(NetworkManager.ins.userData.Level)?.PlayToken_Max ?? 0;

    /// <summary>The seconds in which a piece of fuel comes back; 0 if none does. The table has milliseconds.</summary>
    static double Period => PLAY_DATA.ins.dataSystem.GetValue("PlayTokenRecoveryTime", 0) / 1000;
}
