namespace Vimra.Engine;

/// <summary>The running program: where it keeps its files, and when it rests, wakes and ends.</summary>
public static class App
{
    public static string Version { get; set; } = "1.0";

    /// <summary>The folder for settings, caches and saved files. The program sets it; tests have one for each user.</summary>
    public static string DataFolder { get; set; } = Path.Combine(Path.GetTempPath(), $"vimra-{Environment.UserName}");

    /// <summary>Whether nobody sees the game, because its window is minimised.</summary>
    public static bool IsPaused { get; private set; }

    public static bool IsQuitting { get; private set; }

    /// <summary>Frees unused memory and returns the bytes that the game takes beside its pictures.</summary>
    public static long MeasureMemory()
    {
        Memory.ReturnToSystem();
        return Memory.OwnBytes;
    }

    /// <summary>The window was minimised.</summary>
    public static event Action? Paused;

    /// <summary>The window is back.</summary>
    public static event Action? Resumed;

    /// <summary>The player turned to another program: a good moment to save, no reason to stop.</summary>
    public static event Action? FocusLost;

    public static event Action? Quitting;

    /// <summary>Asked when the player closes the window; false keeps it open, for a question first.</summary>
    public static Func<bool>? MayClose { get; set; }

    /// <summary>Ends the program after this frame. Nobody is asked any more.</summary>
    public static void Quit() => IsQuitting = true;

    public static void TellPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        Signal.InvokeAll(paused ? Paused : Resumed);
    }

    internal static void TellFocusLost() => Signal.InvokeAll(FocusLost);

    /// <summary>Call it once, when the last frame has been drawn.</summary>
    public static void TellQuitting()
    {
        Signal.InvokeAll(Quitting);
        Preferences.Save();
    }
}
