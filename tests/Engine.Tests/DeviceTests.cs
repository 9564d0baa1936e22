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

    [Fact]
    public void A_reminder_comes_at_its_time_of_day_and_names_in_it_are_no_marks()
    {
        // Elsewhere there are no reminders.
        if (!OperatingSystem.IsLinux())
            return;
        // Stands in for the system's own program, and notes what it is told.
        string note = Path.Combine(folder, "note"),
            program = Path.Combine(folder, "systemd-run"),
            places = Environment.GetEnvironmentVariable("PATH")!;
        File.WriteAllText(program, $"#!/bin/sh\nprintf '%s\\n' \"$@\" > {note}.new && mv {note}.new {note}\n");
        File.SetUnixFileMode(program, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        Environment.SetEnvironmentVariable("PATH", $"{folder}:{places}");
        Reminders.IsOn = true;
        try
        {
            long due = DateTimeOffset.UtcNow.AddHours(2).ToUnixTimeSeconds();
            var reminder = new Reminder(TimeSpan.FromHours(2), "Your guild", "<b>Wren</b> & Ann wait.");
            Reminders.Add(reminder);
            Assert.True(SpinWait.SpinUntil(() => File.Exists(note), TimeSpan.FromSeconds(30)));
            string[] told = File.ReadAllLines(note);
            const string at = "--on-calendar=@";
            Assert.InRange(long.Parse(told.Single(static it => it.StartsWith(at))[at.Length..]) - due, 0, 30);
            Assert.Equal(["Your guild", "&lt;b>Wren&lt;/b> &amp; Ann wait."], told[^2..]);
            // A system without such a program has no reminders, and the game goes on.
            Environment.SetEnvironmentVariable("PATH", "");
            Reminders.Add(reminder);
            Assert.False(Reminders.IsOn);
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", places);
            Reminders.IsOn = false;
        }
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
        Assert.Equal(opened, Device.OpenAddress(address));
        Device.Opened -= Take;
        Assert.Equal(opened ? address : null, seen);
    }
}
