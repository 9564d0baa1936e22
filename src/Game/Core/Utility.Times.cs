using System.Runtime.CompilerServices;
using Vimra.Engine;

namespace Vimra.Game;

// Remaining times as text. A time that is over counts as zero.
public static partial class Utility
{
    /// <summary>"27:05:09".</summary>
    public static string RemainTimeString(TimeSpan remainTime) => ClockOf(remainTime).ToStringAndClear();

    /// <summary>Writes a remaining time into a running clock, without garbage.</summary>
    public static void WriteRemainTime(Text clock, TimeSpan remainTime)
    {
        var letters = ClockOf(remainTime);
        clock.Write(ref letters);
    }

    /// <summary>The two largest units, at least one minute.</summary>
    public static string RemainDateTimeString(TimeSpan ts)
    {
        var left = Left(ts);
        return left.TotalHours < 1 ? Fill(Text.Strings("SM_Time_Min_S"), Math.Max(1, left.Minutes)) : InHours(left);
    }

    /// <summary>The two largest units, down to seconds.</summary>
    public static string RemainDateTimeStringSec(TimeSpan ts)
    {
        var left = Left(ts);
        return left.TotalMinutes < 1 ? Fill(Text.Strings("SM_Time_Sec_S"), left.Seconds)
            : left.TotalHours < 1 ? Fill(Text.Strings("SM_Time_MinSec_S"), left.Minutes, left.Seconds)
            : InHours(left);
    }

    /// <summary>A short form for buttons, with one unit: 3 d, 5 h, 42 min.</summary>
    public static string RemainShortString(TimeSpan ts)
    {
        var left = Left(ts);
        return left.TotalHours < 1 ? RemainDateTimeString(left)
            : left.Days == 0 ? Fill(Text.Strings("SM_Time_Hour_S"), left.Hours)
            : Fill(Text.Strings("SM_Time_Day_S"), left.Days);
    }

    /// <summary>"5 h left", for a time that is already a text.</summary>
    public static string TimeLeft(string time) => Fill(Text.Strings(PLAY_DATA.SM_Time_Remain), time);

    /// <summary>The time left in the short form, and the seconds after which to read it again.</summary>
    public static (string Text, float NextLook) ShortTimeLeft(DateTime end)
    {
        var left = end - NetworkManager.ins.GetCurrentTime();
        return (TimeLeft(RemainShortString(left)), NextLook(RemainShortSame(left)));
    }

    /// <summary>The time until <see cref="RemainShortString"/> gives another text.</summary>
    static TimeSpan RemainShortSame(TimeSpan ts)
    {
        var left = Left(ts);
        long unit =
            left.TotalHours < 1 ? TimeSpan.TicksPerMinute
            : left.Days == 0 ? TimeSpan.TicksPerHour
            : TimeSpan.TicksPerDay;
        return new(left.Ticks % unit + 1);
    }

    /// <summary>
    /// The seconds after which to look again at something that changes after <paramref name="change"/>: at most 10, because the
    /// game's clock stands still while the computer sleeps, and the server's doesn't.
    /// </summary>
    public static float NextLook(TimeSpan change) => (float)Math.Min(change.TotalSeconds, 10);

    static DefaultInterpolatedStringHandler ClockOf(TimeSpan time)
    {
        var left = Left(time);
        string form = Text.Strings("SM_TimeCount");
        var letters = new DefaultInterpolatedStringHandler(form.Length, 3);
        for (int i = 0; i < form.Length; i++)
            if (form.AsSpan(i) is ['{', >= '0' and <= '2' and var unit, '}', ..])
            {
                int count =
                    unit == '0' ? (int)left.TotalHours
                    : unit == '1' ? left.Minutes
                    : left.Seconds;
                letters.AppendFormatted(count, "D2");
                i += 2;
            }
            else
                letters.AppendFormatted(form.AsSpan(i, 1));
        return letters;
    }

    static string InHours(TimeSpan left) =>
        left.Days > 0
            ? Fill(Text.Strings("SM_Time_DayHour_S"), left.Days, left.Hours)
            : Fill(Text.Strings("SM_Time_HourMin_S"), left.Hours, left.Minutes);

    static TimeSpan Left(TimeSpan time) => time > TimeSpan.Zero ? time : TimeSpan.Zero;
}
