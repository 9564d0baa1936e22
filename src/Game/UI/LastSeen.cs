using System.Runtime.InteropServices;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How long ago another player was online, in words and as the light behind the portrait.</summary>
public static class LastSeen
{
    /// <summary>The time since then in words: "12 min ago".</summary>
    public static string Words(DateTime seen)
    {
        var (unit, count) = Largest(Since(seen));
        // Cached: long lists show the same few texts again and again.
        ref string? known = ref CollectionsMarshal.GetValueRefOrAddDefault(
            words,
            (Text.Strings(unit), Text.Strings(PLAY_DATA.SM_Time_Ago), count),
            out _
        );
        return known ??= Utility.Fill(Text.Strings(PLAY_DATA.SM_Time_Ago), Utility.Fill(Text.Strings(unit), count));
    }

    /// <summary>The brightness: 1 for a player who was online in the last hour, 0 after a week.</summary>
    public static float Light(DateTime seen) =>
        IsHere(seen) ? 1
        : Since(seen).TotalDays < 1 ? 0.5f
        : Since(seen).TotalDays < 7 ? 0.2f
        : 0;

    /// <summary>The shade of a player's pictures: 1 for a player who was online in the last day, and less for others.</summary>
    /// <param name="darkest">The shade after a week.</param>
    public static float Shade(DateTime seen, float darkest) => float.Lerp(darkest, 1, Math.Min(1, 2 * Light(seen)));

    public static bool IsHere(DateTime seen) => Since(seen).TotalHours < 1;

    /// <summary>Writes a time in its largest unit; less than a minute counts as one.</summary>
    public static string Rounded(TimeSpan time)
    {
        var (unit, count) = Largest(time);
        return Utility.Fill(Text.Strings(unit), count);
    }

    const int MinutesOfHour = 60;

    static readonly Dictionary<(string Unit, string Ago, int Count), string> words = [];

    static (string Unit, int Count) Largest(TimeSpan time) =>
        Math.Round(time.TotalMinutes) switch
        {
            < 1 => ("SM_Time_Min", 1),
            < MinutesOfHour and var minutes => ("SM_Time_Min", (int)minutes),
            < 24 * MinutesOfHour => ("SM_Time_Hour", (int)Math.Round(time.TotalHours)),
            _ => ("SM_Time_Day", (int)Math.Round(time.TotalDays)),
        };

    static TimeSpan Since(DateTime seen) => NetworkManager.ins.GetCurrentTime() - seen;
}
