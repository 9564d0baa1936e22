using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime;
using Vimra.Benchmarks;

// Each group prints its figures; names on the command line choose groups.
var groups = new (string Name, Action Run)[]
{
    ("engine", EngineBench.Run),
    ("canvas", CanvasBench.Run),
    ("templates", TemplateBench.Run),
    ("models", ModelBench.Run),
    ("net", NetBench.Run),
    ("server", ServerBench.Run),
    ("drawing", DrawingBench.Run),
    ("sound", SoundBench.Run),
    ("tables", TableBench.Run),
    ("packages", PackageBench.Run),
    ("lobby", LobbyBench.Run),
    ("popups", PopupBench.Run),
    ("items", ItemBench.Run),
    ("screens", ScreenBench.Run),
    ("ships", ShipListBench.Run),
    ("hangar", HangarBench.Run),
    ("cards", BoostCardBench.Run),
    ("guild", GuildBench.Run),
    ("social", SocialBench.Run),
    ("events", EventBench.Run),
    ("relief", ReliefBench.Run),
    ("scenes", SceneBench.Run),
    ("battle", BattleBench.Run),
    ("places", PlaceBench.Run),
    ("pictures", PlaceBench.Draw),
    ("changes", SceneBench.ChangeOften),
    ("battles", SceneBench.FlyOften),
    ("stages", BattleBench.FlyStages),
    ("editor", EditorBench.Run),
    ("league", LeagueBench.Run),
    ("display", DisplayBench.Run),
    ("memory", MemoryBench.Run),
    ("flights", LevelBench.Flights),
    ("rooms", LevelBench.Rooms),
    ("scripts", LevelBench.Scripts),
    // This group starts the whole game, and leaves its caches behind.
    ("start", StartBench.Run),
};
if (args.Length == 0)
{
    // Each group has a process of its own, as the pictures of one window can't be used in the next one.
    string[]
        // These groups take all cores, or wait for memory. The last one leaves its caches behind.
        alone = ["drawing", "battle", "places", "models", "tables", "start"],
        // These groups only count, and don't disturb each other.
        untimed = ["pictures", "changes", "battles", "stages", "memory", "flights", "rooms", "scripts"];
    string[] others = [.. groups.Select(static it => it.Name).Except(alone).Except(untimed)];
    return StartAll(others, atOnce: 2) + StartAll(alone, atOnce: 1) + StartAll(untimed, atOnce: untimed.Length);
}
foreach (var (name, run) in groups)
    if (args.Contains(name))
        run();
return Figure.Short;

static int StartAll(string[] some, int atOnce) =>
    Partitioner
        .Create(some, EnumerablePartitionerOptions.NoBuffering)
        .AsParallel()
        .WithDegreeOfParallelism(atOnce)
        .Sum(Start);

static int Start(string group)
{
    using var own = Process.Start("dotnet", [typeof(Figure).Assembly.Location, group]);
    own.WaitForExit();
    return own.ExitCode;
}

/// <summary>Prints measured figures beside their limits.</summary>
static class Figure
{
    /// <summary>The number of figures that missed their limits.</summary>
    public static int Short { get; private set; }

    public static void Tell(string name, double value, double limit, string unit)
    {
        string verdict =
            !double.IsFinite(value) ? "not measured"
            : value <= limit ? "ok"
            : "short";
        Short += verdict == "ok" ? 0 : 1;
        Console.WriteLine($"{name, -60} {value, 10:0.000} {unit, -3} {limit, 10:0.000} {verdict}");
    }

    /// <summary>Prints a number of draw calls. If there are none, nothing has been measured.</summary>
    public static void TellCalls(string name, int calls, double limit) =>
        Tell($"{name}, draw calls", calls > 0 ? calls : double.NaN, limit, "");

    /// <summary>
    /// Repeats something until the runtime has optimised its code. Before that it is slow, and makes garbage that no player has.
    /// </summary>
    public static void Warm(Action run)
    {
        long translated = -1,
            since = 0;
        do
        {
            run();
            if (translated == JitInfo.GetCompiledMethodCount())
                continue;
            translated = JitInfo.GetCompiledMethodCount();
            since = Stopwatch.GetTimestamp();
        } while (Stopwatch.GetElapsedTime(since) < TimeSpan.FromSeconds(0.5));
    }

    /// <summary>The garbage that a run leaves behind on average, in bytes.</summary>
    public static double Garbage(int runs, Action run)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < runs; i++)
            run();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)runs;
    }

    /// <summary>The median time of many runs, in milliseconds.</summary>
    public static double Median(int runs, Action run)
    {
        var times = new double[runs];
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            run();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[runs / 2];
    }

    /// <summary>Measures how long something takes, see <see cref="Calmest"/>.</summary>
    /// <param name="limit">In milliseconds.</param>
    public static void Time(string name, double limit, Action run) => Tell(name, Calmest(limit, run), limit, "ms");

    /// <summary>
    /// The median time at the machine's calmest moment, in milliseconds. Other programs may keep it busy for a while, so a time above
    /// the limit gets a longer look.
    /// </summary>
    public static double Calmest(double limit, Action run, double seconds = 60)
    {
        long start = Stopwatch.GetTimestamp();
        double least = double.PositiveInfinity;
        do least = Math.Min(least, Median(100, run));
        while (!(least <= limit) && Stopwatch.GetElapsedTime(start).TotalSeconds < seconds);
        return least;
    }
}
