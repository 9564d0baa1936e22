using Vimra.Engine;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Vimra.Game.Tests;

/// <summary>
/// An empty world and no settings before each test, tables from texts of the test's own, and no error that it did not expect.
/// </summary>
public abstract class GameTest : IDisposable
{
    protected readonly Dictionary<string, string> Tables = new(StringComparer.OrdinalIgnoreCase);

    protected GameTest()
    {
        World.Reset();
        TableText.Package = name => Tables.GetValueOrDefault(name);
    }

    protected int ExpectedErrors { get; set; }

    protected static void Step(int frames = 1, float seconds = 1 / 64f)
    {
        for (int i = 0; i < frames; i++)
            World.Step(seconds);
    }

    /// <summary>
    /// The bytes that an action leaves for the collector each time. The runtime adds some of its own now and then, so the least
    /// of several rounds counts.
    /// </summary>
    protected static long GarbageOf(Action act)
    {
        long least = long.MaxValue;
        for (int round = 0; round < 5; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            act();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    public virtual void Dispose()
    {
        int errors = Log.ErrorCount;
        Scenes.Source = null;
        World.Reset();
        TableText.Package = null;
        Preferences.DeleteAll();
        GC.SuppressFinalize(this);
        Assert.Equal(ExpectedErrors, errors);
    }
}
