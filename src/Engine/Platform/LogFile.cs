namespace Vimra.Engine;

/// <summary>
/// Keeps the game's log in a file beside the settings, because after a double click there is no terminal to read it in. Each
/// start begins it anew.
/// </summary>
public sealed class LogFile : IDisposable
{
    /// <summary>The longest file in characters. An error that comes in every frame would fill the disk.</summary>
    public const int Longest = 1 << 20;

    public LogFile(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            // Without a buffer nothing is left for Dispose to write, which would fail on a full disk.
            var stream = new FileStream(
                Path.Combine(folder, "log.txt"),
                FileMode.Create,
                FileAccess.Write,
                FileShare.Read,
                bufferSize: 0
            );
            file = new StreamWriter(stream) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The disk is full or can't be written, or another game on this folder has the file. The game goes on without a log.
            file = TextWriter.Null;
        }
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += TellCrash;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        AppDomain.CurrentDomain.UnhandledException -= TellCrash;
        lock (file)
            file.Dispose();
    }

    // Locked, as all threads write to the log.
    readonly TextWriter file;

    // Characters that have been written.
    int length;

    void TellCrash(object sender, UnhandledExceptionEventArgs crash) =>
        Write(LogKind.Error, $"{crash.ExceptionObject}");

    void Write(LogKind kind, string text)
    {
        lock (file)
            try
            {
                if (length > Longest)
                    return;
                length += text.Length;
                file.WriteLine(length > Longest ? "The rest is left out." : $"{DateTime.Now:HH:mm:ss} {kind}: {text}");
            }
            catch (Exception error) when (error is IOException or ObjectDisposedException)
            {
                // The game goes on without the file.
            }
    }
}
