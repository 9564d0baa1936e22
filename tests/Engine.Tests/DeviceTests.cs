/*
 * Checks what the game tells and asks of the system: pausing and resuming, reminders, and opening
 * addresses. Reminders go out through a program found on PATH, so a test swaps in a script that
 * writes its arguments to a note, or empties PATH. PATH, the switch for reminders and the events
 * belong to the whole process, so Dispose and the tests themselves undo what they set.
 */
namespace Vimra.Engine.Tests;

/// <summary>The window, reminders and web pages of the player's system.</summary>
public sealed class DeviceTests : FolderTest
{
    [Fact]
    public void A_window_that_is_put_away_and_comes_back_tells_each_once()
    {
        var told = new List<string>();
        void Leave() => told.Add("away");
        void Return() => told.Add("back");
        App.Paused += Leave;
        App.Resumed += Return;
        // Each input gets a frame of its own. The first Restored has no Minimised before it and
        // the repeated ones change nothing, so five inputs give two entries.
        foreach (
            var it in (InputKind[])
                [InputKind.Restored, InputKind.Minimised, InputKind.Minimised, InputKind.Restored, InputKind.Restored]
        )
        {
            Input.Push(new(it));
            Step();
        }
        App.Paused -= Leave;
        App.Resumed -= Return;
        Assert.Equal(["away", "back"], told);
    }

    /// <summary>
    /// Gives the system a program of ours in the place of the one that shows reminders. It notes what it is told in a file.
    /// </summary>
    string ReplaceReminderProgram()
    {
        string note = Path.Combine(folder, "note");
        string program = Path.Combine(folder, "systemd-run");
        // The script writes each argument on its own line, under another name first. The move then
        // makes the note appear only when it is complete, so a test may read it as soon as it
        // exists.
        File.WriteAllText(program, $"#!/bin/sh\nprintf '%s\\n' \"$@\" > {note}.new && mv {note}.new {note}\n");
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(program, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        // Our folder comes first and hides the system's program of that name. The usual folders
        // stay, because the script needs mv.
        Environment.SetEnvironmentVariable("PATH", $"{folder}:{usualPrograms}");
        return note;
    }

    static readonly string usualPrograms = Environment.GetEnvironmentVariable("PATH")!;

    public override void Dispose()
    {
        // This comes before the base method, whose check of the error count may throw and skip
        // whatever follows it.
        Environment.SetEnvironmentVariable("PATH", usualPrograms);
        Reminders.IsOn = false;
        base.Dispose();
    }

    // Tests run on Linux, the only system with reminders.
    [Fact]
    public void A_reminder_comes_at_its_time_of_day_and_names_in_it_are_no_marks()
    {
        const string Time = "--on-calendar=@";
        string note = ReplaceReminderProgram();
        Reminders.IsOn = true;
        // Taken before the reminder is made, so the time it is given can't be earlier. The range
        // of 30 seconds leaves room for a slow machine.
        long due = DateTimeOffset.UtcNow.AddHours(2).ToUnixTimeSeconds();
        Reminders.Add(new Reminder(TimeSpan.FromHours(2), "Your guild", "<b>Wren</b> & Ann wait."));
        Assert.True(SpinWait.SpinUntil(() => File.Exists(note), TimeSpan.FromSeconds(30)));
        string[] told = File.ReadAllLines(note);
        Assert.InRange(long.Parse(told.Single(static it => it.StartsWith(Time))[Time.Length..]) - due, 0, 30);
        // Title and text are the last two arguments. In the text < and & are escaped, while >
        // stays as it is.
        Assert.Equal(["Your guild", "&lt;b>Wren&lt;/b> &amp; Ann wait."], told[^2..]);
    }

    [Fact]
    public void A_system_that_cannot_show_reminders_has_none_and_the_game_goes_on()
    {
        Environment.SetEnvironmentVariable("PATH", "");
        Reminders.IsOn = true;
        Reminders.Add(new Reminder(TimeSpan.FromHours(2), "Your guild", "Ann waits."));
        // The failed attempt switches reminders off. It must not log an error either, as the base
        // class expects none.
        Assert.False(Reminders.IsOn);
    }

    [Theory]
    [InlineData("https://example.org/a?b=c d", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("example.org", false)]
    [InlineData("javascript:alert(1)", false)]
    public void Only_web_addresses_are_opened(string address, bool opened)
    {
        string? seen = null;
        void Take(string it) => seen = it;
        Device.Opened += Take;
        // The result and the event must agree: a refused address leaves seen at null, and an
        // accepted one arrives unchanged, even with its space.
        Assert.Equal(opened, Device.OpenAddress(address));
        Device.Opened -= Take;
        Assert.Equal(opened ? address : null, seen);
    }
}
