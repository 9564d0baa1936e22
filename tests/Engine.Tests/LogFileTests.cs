namespace Vimra.Engine.Tests;

/// <summary>Files that the game writes, also on a full disk.</summary>
public sealed class LogFileTests : FolderTest
{
    [Fact]
    public void A_log_that_finds_no_room_does_not_stop_the_game()
    {
        // On Linux this file is always full.
        const string full = "/dev/full";
        File.CreateSymbolicLink(Path.Combine(folder, "log.txt"), full);
        var terminal = Console.Error;
        using var fullTerminal = new StreamWriter(
            new FileStream(full, FileMode.Open, FileAccess.Write, FileShare.ReadWrite, 0)
        );
        fullTerminal.AutoFlush = true;
        Console.SetError(fullTerminal);
        try
        {
            using var log = new LogFile(folder);
            Assert.Null(Record.Exception(static () => Log.Warning("The disk is full.")));
        }
        finally
        {
            Console.SetError(terminal);
        }
    }

    [Fact]
    public void An_error_that_comes_in_every_frame_does_not_fill_the_disk()
    {
        using (new LogFile(folder))
            for (int i = 0; i < 24; i++)
                Log.Info(new string('x', LogFile.Longest / 8));
        string log = File.ReadAllText(Path.Combine(folder, "log.txt"));
        Assert.InRange(log.Length, LogFile.Longest / 2, LogFile.Longest * 3 / 2);
    }

    [Fact]
    public void A_file_for_which_the_disk_has_no_room_takes_none_from_others()
    {
        string file = Path.Combine(folder, "map.csv");
        File.WriteAllText(file, "old");
        File.CreateSymbolicLink(file + ".new", "/dev/full");
        Assert.False(Files.TryWrite(file, new byte[9000]));
        Assert.Equal("old", File.ReadAllText(file));
        Assert.False(Path.Exists(file + ".new"));
    }
}
