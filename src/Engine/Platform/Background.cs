namespace Vimra.Engine;

/// <summary>
/// Counts what is under way outside the game's thread. A stepped run waits for it between two frames, so that loads and
/// replies take no game time there.
/// </summary>
public static class Background
{
    public static int Pending => pending;

    public static void Begin() => Interlocked.Increment(ref pending);

    public static void End() => Interlocked.Decrement(ref pending);

    /// <summary>Does something that nobody waits for, such as writing a file.</summary>
    public static void Run(Action work)
    {
        Begin();
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try
            {
                work();
            }
            catch (Exception error)
            {
                Log.Error(error, "Work in the background");
            }
            End();
        });
    }

    /// <summary>
    /// Waits until nothing is under way, so long at most. False when the time ran out. What others hand over meanwhile is done here:
    /// a reply may be waiting for it.
    /// </summary>
    public static bool Wait(TimeSpan longest)
    {
        var since = System.Diagnostics.Stopwatch.StartNew();
        while (pending > 0)
        {
            if (since.Elapsed > longest)
                return false;
            World.TakePosted();
            Thread.Sleep(1);
        }
        return true;
    }

    static int pending;
}
