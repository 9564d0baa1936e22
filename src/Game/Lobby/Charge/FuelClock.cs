using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Works out how much fuel, or how many tickets, there are between two answers of the server.</summary>
public static class FuelClock
{
    /// <summary>The fuel up to which the player's tank fills by itself.</summary>
    public static int MostFuel =>
        PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(NetworkManager.ins.userData.Level)?.PlayToken_Max ?? 0;

    /// <summary>The player's fuel now, and the seconds to the next piece; -1 if none is to come.</summary>
    public static (int Count, int Left) Fuel() =>
        At(NetworkManager.ins.userData.PlayToken, MostFuel, UntilNextFuel, PeriodOf(FuelPeriod));

    /// <summary>The seconds in which a piece comes back; 0 if it doesn't.</summary>
    /// <param name="key">The tuning value, which is in milliseconds.</param>
    public static double PeriodOf(string key) => PLAY_DATA.ins.dataSystem.GetValue(key, 0) / 1000;

    /// <summary>Writes the time to the next piece as "04:59", without garbage.</summary>
    public static void Write(Text clock, int seconds) => clock.Write($"{seconds / 60 % 60:D2}:{seconds % 60:D2}");

    /// <param name="lastCount">The fuel or tickets in the server's last answer.</param>
    /// <param name="next">The time until the next piece of fuel, counted from now; negative if it is overdue.</param>
    /// <param name="period">Seconds for each piece; 0 if none comes back.</param>
    /// <returns>The number now, and the seconds to the next piece; -1 if none is to come.</returns>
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
        var (count, left) = Fuel();
        return left < 0 ? TimeSpan.Zero : TimeSpan.FromSeconds(left + (MostFuel - count - 1) * PeriodOf(FuelPeriod));
    }

    const string FuelPeriod = "PlayTokenRecoveryTime";

    static TimeSpan UntilNextFuel =>
        NetworkManager.ins.userData.NextPlayTokenTime - NetworkManager.ins.GetCurrentTime();
}
