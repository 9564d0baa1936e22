using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How long ago somebody was here: in words, and as the light that stands behind their head.</summary>
public static class LastSeen
{
    /// <summary>"12 min ago".</summary>
    public static string Words(DateTime seen) => $"{Rounded(Since(seen))} {Text.Strings(PLAY_DATA.SM_Time_Ago)}";

    /// <summary>From 1 for who has been here within the hour down to 0.</summary>
    public static float Light(DateTime seen) =>
        IsHere(seen) ? 1
        : Since(seen).TotalDays < 1 ? 0.5f
        : Since(seen).TotalDays < 7 ? 0.2f
        : 0;

    public static bool IsHere(DateTime seen) => Since(seen).TotalHours < 1;

    /// <summary>A time in its largest unit, and never less than a minute.</summary>
    public static string Rounded(TimeSpan time) =>
        Math.Round(time.TotalMinutes) switch
        {
            < 1 => Utility.Fill(Text.Strings("SM_Time_Min"), 1),
            < 60 and var minutes => Utility.Fill(Text.Strings("SM_Time_Min"), minutes),
            < 1440 => Utility.Fill(Text.Strings("SM_Time_Hour"), Math.Round(time.TotalHours)),
            _ => Utility.Fill(Text.Strings("SM_Time_Day"), Math.Round(time.TotalDays)),
        };

    static TimeSpan Since(DateTime seen) => NetworkManager.ins.GetCurrentTime() - seen;
}
