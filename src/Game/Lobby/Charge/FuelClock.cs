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
        var hub = NetworkManager.ins;
        var data = PLAY_DATA.ins;
        int most = data.lvAccount.dic.GetValueOrDefault(hub.userData.Level)?.PlayToken_Max ?? 0;
        double period = data.dataSystem.GetValue("PlayTokenRecoveryTime", 0) / 1000;
        var next = hub.userData.NextPlayTokenTime - hub.GetCurrentTime();
        var (count, left) = At(hub.userData.PlayToken, most, next, period);
        return left < 0 ? TimeSpan.Zero : TimeSpan.FromSeconds(left + (most - count - 1) * period);
    }
}
