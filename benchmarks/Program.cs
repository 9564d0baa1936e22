using System.Collections.Concurrent;
using System.Diagnostics;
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
