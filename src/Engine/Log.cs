namespace Vimra.Engine;

/// <summary>
/// Messages of the game to its developers, from any thread. Errors are counted, so that a test or a driven run can fail on them.
/// </summary>
public static class Log
{
    public static int ErrorCount => errors;

    /// <summary>Every line, as it is written: its kind and its text.</summary>
    public static event Action<LogKind, string>? Written;

    public static void Info(string text) => Write(LogKind.Info, text);

    public static void Warning(string text) => Write(LogKind.Warning, text);

    public static void Error(string text)
    {
        Interlocked.Increment(ref errors);
        Write(LogKind.Error, text);
    }

    public static void Error(Exception error, string where) => Error($"{where}: {error}");

    /// <summary>Writes a message only the first time. For those that would otherwise come every frame.</summary>
    public static void Once(LogKind kind, string text)
    {
        lock (said)
            if (!said.Add(text))
                return;
        if (kind == LogKind.Error)
            Error(text);
        else
            Write(kind, text);
    }

    internal static void Reset()
    {
        errors = 0;
        lock (said)
            said.Clear();
    }

    static readonly HashSet<string> said = [];
    static int errors;

    static void Write(LogKind kind, string text)
    {
        try
        {
            var writer = kind == LogKind.Info ? Console.Out : Console.Error;
            writer.WriteLine(kind == LogKind.Info ? text : $"{kind}: {text}");
        }
        catch (IOException)
        {
            // Desktops write the output of programs to a file, and the disk may be full. The game goes on without.
        }
        Written?.Invoke(kind, text);
    }
}

public enum LogKind
{
    Info,
    Warning,
    Error,
}
