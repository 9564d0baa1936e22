using System.Diagnostics;

namespace Vimra.Engine;

/// <summary>A short message for a later time.</summary>
public readonly record struct Reminder(TimeSpan After, string Title, string Text);

/// <summary>
/// Messages that the system shows when their time has come, also when the game has ended. The service manager of Linux desktops
/// keeps them; elsewhere there are none.
/// </summary>
public static class Reminders
{
    /// <summary>Whether messages are kept. Only a player's own run may leave some behind.</summary>
    public static bool IsOn { get; set; }

    public static void Add(Reminder it) =>
        Run(
            "systemd-run",
            "--user",
            "--quiet",
            "--collect",
            $"--unit={Unit}{Guid.NewGuid():N}",
            // By the clock on the wall: a stretch of time would stand still while the computer sleeps.
            $"--on-calendar=@{new DateTimeOffset(Time.Utc + it.After).ToUnixTimeSeconds() + 1}",
            "--timer-property=AccuracySec=1s",
            "notify-send",
            "--app-name=Vimra",
            "--",
            it.Title,
            // The text may hold names of other players, which must not count as mark-up.
            it.Text.Replace("&", "&amp;").Replace("<", "&lt;")
        );

    /// <summary>Takes back all waiting messages, those of earlier runs too.</summary>
    public static void Clear() => Run("systemctl", "--user", "--quiet", "stop", Unit + "*.timer");

    const string Unit = "vimra-reminder-";

    static void Run(string program, params string[] arguments)
    {
        if (!IsOn || !OperatingSystem.IsLinux())
            return;
        try
        {
            var start = new ProcessStartInfo(program, arguments)
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            };
            using var running = Process.Start(start);
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // This system has no such service.
            IsOn = false;
        }
    }
}
