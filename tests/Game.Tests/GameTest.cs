using System.Collections.Concurrent;
using Vimra.Engine;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Vimra.Game.Tests;

/// <summary>An empty world before each test, tables from texts of the test's own, and no error that it did not expect.</summary>
public abstract class GameTest : IDisposable
{
    protected readonly Dictionary<string, string> Tables = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The web pages that the game has opened.</summary>
    protected readonly List<string> OpenedPages = [];

    static readonly string usualDataFolder = App.DataFolder;
    static readonly Func<string, string> usualStrings = Text.Strings;

    readonly ConcurrentQueue<string> loggedErrors = [];
    readonly List<string> expectedErrors = [];

    protected GameTest()
    {
        World.Reset();
        Log.Written += NoteError;
        TableText.Package = name => Tables.GetValueOrDefault(name);
        Device.Opened += OpenedPages.Add;
    }

    /// <summary>Names the errors that the game has to log in this test, by a part of each.</summary>
    protected void ExpectErrors(params string[] parts) => expectedErrors.AddRange(parts);

    /// <summary>The text of a table whose rows name only the cells that they need, like "Id=1 Level=5". All others are 0.</summary>
    protected static string TableOf(params IEnumerable<string> rows)
    {
        var cells = rows.Select(static row =>
                row.Split(' ')
                    .Select(static cell => cell.Split('='))
                    .ToDictionary(static it => it[0], static it => it[1])
            )
            .ToList();
        var columns = cells.SelectMany(static row => row.Keys).Distinct().ToList();
        var lines = cells.Select(row => string.Join(',', columns.Select(column => row.GetValueOrDefault(column, "0"))));
        return string.Join('\n', lines.Prepend(string.Join(',', columns)));
    }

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

    /// <summary>Gives the game an empty folder for its data, which goes with the test.</summary>
    protected static void UseOwnDataFolder() =>
        App.DataFolder = Directory.CreateTempSubdirectory("vimra-test").FullName;

    public virtual void Dispose()
    {
        Log.Written -= NoteError;
        World.Reset();
        // Settings that outlive a world. Tests may change them.
        Text.Strings = usualStrings;
        TableText.Package = null;
        TableText.Written = null;
        Scenes.Source = null;
        Preferences.Open(null);
        if (App.DataFolder != usualDataFolder)
            DeleteDataFolder();
        App.DataFolder = usualDataFolder;
        Device.Opened -= OpenedPages.Add;
        GC.SuppressFinalize(this);
        CheckErrors(loggedErrors, expectedErrors);
    }

    void NoteError(LogKind kind, string text)
    {
        if (kind == LogKind.Error)
            loggedErrors.Enqueue(text);
    }

    /// <summary>Fails unless the game has logged just the errors that a test expects.</summary>
    /// <param name="expected">A part of each error's text.</param>
    internal static void CheckErrors(IEnumerable<string> logged, IEnumerable<string> expected)
    {
        var unexpected = logged.ToList();
        foreach (string part in expected)
        {
            int place = unexpected.FindIndex(it => it.Contains(part));
            Assert.True(place >= 0, $"The game hasn't logged the error \"{part}\".");
            unexpected.RemoveAt(place);
        }
        Assert.Empty(unexpected);
    }

    /// <summary>A download that nobody waits for any more may still write its last bytes.</summary>
    static void DeleteDataFolder()
    {
        for (int left = 100; ; left--)
        {
            try
            {
                Directory.Delete(App.DataFolder, recursive: true);
                return;
            }
            catch (IOException) when (left > 0)
            {
                Thread.Sleep(10);
            }
        }
    }
}
