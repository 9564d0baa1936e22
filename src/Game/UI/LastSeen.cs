using System.Runtime.InteropServices;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How long ago somebody was here: in words, and as the light that stands behind their head.</summary>
public static class LastSeen
{
    /// <summary>"12 min ago".</summary>
    public static string Words(DateTime seen)
    {
        var (unit, count) = Largest(Since(seen));
        // Long lists say the same few things again and again.
        ref string? known = ref CollectionsMarshal.GetValueRefOrAddDefault(
            words,
            (Text.Strings(unit), Text.Strings(PLAY_DATA.SM_Time_Ago), count),
            out _
        );
        return known ??= Utility.Fill(Text.Strings(PLAY_DATA.SM_Time_Ago), Utility.Fill(Text.Strings(unit), count));
    }

    /// <summary>From 1 for who has been here within the hour down to 0.</summary>
    public static float Light(DateTime seen) =>
        IsHere(seen) ? 1
        : Since(seen).TotalDays < 1 ? 0.5f
        : Since(seen).TotalDays < 7 ? 0.2f
        : 0;

    public static bool IsHere(DateTime seen) => Since(seen).TotalHours < 1;

    /// <summary>A time in its largest unit, and never less than a minute.</summary>
    public static string Rounded(TimeSpan time)
    {
        var (unit, count) = Largest(time);
        return Utility.Fill(Text.Strings(unit), count);
    }

    static readonly Dictionary<(string Unit, string Ago, int Count), string> words = [];

    static (string Unit, int Count) Largest(TimeSpan time) =>
        Math.Round(time.TotalMinutes) switch
        {
            < 1 => ("SM_Time_Min", 1),
            < 60 and var minutes => ("SM_Time_Min", (int)minutes),
            < 1440 => ("SM_Time_Hour", (int)Math.Round(time.TotalHours)),
            _ => ("SM_Time_Day", (int)Math.Round(time.TotalDays)),
        };

    static TimeSpan Since(DateTime seen) => NetworkManager.ins.GetCurrentTime() - seen;
}

/// <summary>Words about a time, for rows that are drawn again and again: they are made anew every few seconds at most.</summary>
public sealed class TimeWords(Func<string> make)
{
    public string Text
    {
        get
        {
            var now = NetworkManager.ins.GetCurrentTime();
            if (now >= until || now < until - Patience)
                (text, until) = (make(), now + Patience);
            return text;
        }
    }

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);
    string text = "";
    DateTime until;
}
