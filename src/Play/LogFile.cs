using Vimra.Engine;

namespace Vimra.Play;

/// <summary>
/// Keeps the game's log in a file beside the settings, because after a double click there is no terminal to read it in. Each
/// start begins it anew.
/// </summary>
sealed class LogFile : IDisposable
{
    public LogFile(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            file = TextWriter.Synchronized(new StreamWriter(Path.Combine(folder, "log.txt")) { AutoFlush = true });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The disk is full or closed, or another game on this folder has the file. It isn't worth more words.
            file = TextWriter.Null;
        }
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += TellCrash;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        AppDomain.CurrentDomain.UnhandledException -= TellCrash;
        file.Dispose();
    }

    readonly TextWriter file;

    void TellCrash(object sender, UnhandledExceptionEventArgs crash) =>
        Write(LogKind.Error, $"{crash.ExceptionObject}");

    void Write(LogKind kind, string text)
    {
        try
        {
            file.WriteLine($"{DateTime.Now:HH:mm:ss} {kind}: {text}");
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException)
        {
            // The game goes on without the file.
        }
    }
}
