/*
 * Checks that LogFile bears a full disk and keeps its file within bounds. Both tests write through
 * the shared Log while a LogFile on the test's folder is open.
 */
namespace Vimra.Engine.Tests;

/// <summary>The file to which the game writes its log.</summary>
public sealed class LogFileTests : FolderTest
{
    [Fact]
    public void A_log_that_finds_no_room_does_not_stop_the_game()
    {
        File.CreateSymbolicLink(Path.Combine(folder, "log.txt"), FullDisk);
        // The terminal, which gets the log too, can be a file on the same disk.
        var terminal = Console.Error;
        // A buffer size of 0, with AutoFlush, sends each write to the full disk at once.
        using var fullTerminal = new StreamWriter(
            new FileStream(FullDisk, FileMode.Open, FileAccess.Write, FileShare.ReadWrite, 0)
        );
        fullTerminal.AutoFlush = true;
        Console.SetError(fullTerminal);
        try
        {
            Assert.Null(Record.Exception(WriteLog));
        }
        finally
        {
            // Console.Error belongs to the whole process, so it is put back even after a failure.
            Console.SetError(terminal);
        }

        void WriteLog()
        {
            using var log = new LogFile(folder);
            Log.Warning("The disk is full.");
        }
    }

    [Fact]
    public void An_error_that_comes_in_every_frame_does_not_fill_the_disk()
    {
        // Writes 24 / 8 = 3 times Longest; at most one and a half may remain.
        using (new LogFile(folder))
            for (int i = 0; i < 24; i++)
                Log.Info(new string('x', LogFile.Longest / 8));
        string log = File.ReadAllText(Path.Combine(folder, "log.txt"));
        Assert.InRange(log.Length, LogFile.Longest / 2, LogFile.Longest * 3 / 2);
    }
}
