using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>The largest battle in every place that a stage of the tables is flown in: the dearest one counts.</summary>
static class PlaceBench
{
    // So many are drawn, as hits, shields and explosions come and go.
    const int Pictures = 5;

    /// <summary>Milliseconds that a frame may take.</summary>
    const double Most = 1;

    public static void Run()
    {
        World.Reset();
        Tell(
            static (place, time) => Figure.Tell($"the largest battle anywhere ({place}), a frame", time, Most, "ms"),
            Calmest
        );
    }

    /// <summary>
    /// Other guests of the machine may keep a place busy for seconds: its calmest moment counts, and above the limit it gets a longer look.
    /// Only the dearest place is told, so one that has been cheaper than another once needs no further look.
    /// </summary>
    static double Calmest(double most)
    {
        // Until shots and explosions come and go.
        for (int i = 0; i < 200; i++)
            Step();
        double least = Figure.Median(100, Step);
        if (least <= most)
            return least;
        Figure.Warm(Step);
        for (int i = 0; i < (least > Most ? 60 : 6) && !(least <= most); i++)
            least = Math.Min(least, Figure.Median(100, Step));
        return least;
    }

    /// <summary>What it asks of the graphics chip, with all fine points.</summary>
    public static void Draw()
    {
        World.Reset();
        // Small, as only the calls count.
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

    /// <param name="measure">Is told the most so far.</param>
    static void Tell(Action<string, double> tell, Func<double, double> measure)
    {
        Play.Content.Open();
        SampleAccount.Open();
        (string Place, double Value) most = ("", double.NaN);
        foreach (var (place, stage) in Places())
        {
            // The same battle each time.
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

    /// <summary>Each place, and the first stage there.</summary>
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
