using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>
/// Measures the largest battle in every place that a stage of the tables is flown in. Only the slowest place counts.
/// </summary>
static class PlaceBench
{
    // The number of pictures of each place, as hits, shields and explosions come and go.
    const int Pictures = 5;

    public static void Run()
    {
        World.Reset();
        double limit = 1 * MemorySpeed.Lag();
        Tell((place, time) => Figure.Tell($"the largest battle anywhere ({place}), a frame", time, limit, "ms"), Time);
    }

    /// <summary>
    /// The milliseconds of a frame in a place. Only the slowest place is told, so one that has been faster than another needs no
    /// longer look.
    /// </summary>
    /// <param name="most">The time of the slowest place so far.</param>
    static double Time(double most)
    {
        // Until shots and explosions come and go.
        for (int i = 0; i < 200; i++)
            Step();
        double least = Figure.Median(100, Step);
        if (least <= most)
            return least;
        Figure.Warm(Step);
        return Math.Min(least, Figure.Calmest(Step, enough: most));
    }

    /// <summary>Measures the draw calls of the largest battle in every place, at the highest quality.</summary>
    public static void Draw()
    {
        World.Reset();
        // The window is small, as only the draw calls count.
        using var window = new Window("Benchmark", 180, 320, offscreen: true);
        Gpu.IsDrawing = false;
        Tell(
            static (place, calls) => Figure.TellCalls($"the largest battle anywhere ({place})", (int)calls, 80),
            static _ => Enumerable.Range(0, Pictures).Max(static _ => Calls())
        );
    }

    static int Calls()
    {
        Quality.Step = 0;
        for (int i = 0; i < 100; i++)
            Step();
        Gpu.IsDrawing = true;
        Step();
        Gpu.IsDrawing = false;
        return Gpu.DrawCalls;
    }

    /// <param name="measure">Measures a battle. Its parameter is the highest value so far.</param>
    static void Tell(Action<string, double> tell, Func<double, double> measure)
    {
        Play.Content.Open();
        SampleAccount.Open();
        (string Place, double Value) most = ("", double.NaN);
        foreach (var (place, stage) in Places())
        {
            // With this seed the battle is the same each time.
            Dice.Seed = 1;
            BattleBench.Open(stage);
            BattleBench.Fill(BattleBench.Enemies);
            double value = measure(most.Value);
            if (!(value <= most.Value))
                most = (place, value);
        }
        (Gpu.IsDrawing, Dice.Seed) = (true, null);
        tell(most.Place, most.Value);
        World.Reset();
    }

    /// <summary>The first stage of each place.</summary>
    static Dictionary<string, string> Places()
    {
        var places = new Dictionary<string, string>();
        foreach (string name in SampleBattle.Names)
        {
            SampleBattle.Choose(name);
            if (PLAY_DATA.ins.dataMap.dic.TryGetValue(PLAY_DATA.ins.COMMON_STAGE_DATA!.MapId, out var map))
                places.TryAdd(map.Map, name);
        }
        return places;
    }

    static void Step() => BattleBench.Step(1);
}
