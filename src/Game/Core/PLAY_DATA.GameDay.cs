namespace Vimra.Game;

// The day of the game, which begins some hours after midnight. All that happens once a day follows it.
public partial class PLAY_DATA
{
    /// <summary>Whether two dates are on the same day. A date that was never set is on no day.</summary>
    public bool IsSameDay(DateTime date1, DateTime date2) =>
        IsSet(date1) && IsSet(date2) && DaysBetween(date1, date2) == 0;

    public int DaysBetween(DateTime from, DateTime to) => DayOf(to) - DayOf(from);

    /// <summary>The beginning of the next day.</summary>
    public DateTime NextDay(DateTime now) => now.AddHours(-dailyResetTime).Date.AddDays(1).AddHours(dailyResetTime);

    static bool IsSet(DateTime date) => date != DateTime.MinValue && date != DateTime.MaxValue;

    int DayOf(DateTime date) => (int)((date.Ticks - dailyResetTime * TimeSpan.TicksPerHour) / TimeSpan.TicksPerDay);
}
