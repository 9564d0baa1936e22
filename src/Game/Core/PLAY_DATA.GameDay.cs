namespace Vimra.Game;

/// <summary>The game's day begins some hours after midnight. Everything that happens once a day goes by it.</summary>
public partial class PLAY_DATA
{
    /// <summary>A date that was never set is on no day.</summary>
    public bool IsSameDay(DateTime date1, DateTime date2) =>
        IsSet(date1) && IsSet(date2) && DaysBetween(date1, date2) == 0;

    public int DaysBetween(DateTime from, DateTime to) => DayOf(to) - DayOf(from);

    /// <summary>When the day after this moment's begins.</summary>
    public DateTime NextDay(DateTime now) => now.AddHours(-dailyResetTime).Date.AddDays(1).AddHours(dailyResetTime);

    static bool IsSet(DateTime date) => date != DateTime.MinValue && date != DateTime.MaxValue;

    int DayOf(DateTime date) => (int)((date.Ticks - dailyResetTime * TimeSpan.TicksPerHour) / TimeSpan.TicksPerDay);
}
