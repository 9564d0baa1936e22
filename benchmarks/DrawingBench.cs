using Vimra.Engine;
using Vimra.Play;

namespace Vimra.Benchmarks;

/// <summary>What a picture costs. On a machine without a graphics chip the processor draws, and this measures that.</summary>
static class DrawingBench
{
    const float Frame = 1 / 60f;

    public static void Run()
    {
        using var window = new Window("Benchmark", 720, 1280, offscreen: true);
        Content.Open();
        Picture("Show", "the hangar", 50);
    }

    static void Picture(string scene, string name, double limit)
    {
        World.Reset();
        Scenes.Open(scene);
        for (int i = 0; i < 20; i++)
        {
            Background.Wait(TimeSpan.FromSeconds(60));
            Draw();
        }
        var used = Environment.CpuUsage.TotalTime;
        long before = GC.GetAllocatedBytesForCurrentThread();
        double time = Figure.Median(41, Draw);
        long garbage = GC.GetAllocatedBytesForCurrentThread() - before - 41 * 8 - 200;
        Figure.Tell($"{name}: a frame, {Gpu.DrawCalls} draw calls", time, limit, "ms");
        used = Environment.CpuUsage.TotalTime - used;
        Figure.Tell($"{name}: processor time a frame", used.TotalMilliseconds / 41, 300, "ms");
        Figure.Tell($"{name}: garbage a frame", Math.Max(0, garbage) / 41.0, 0, "B");
    }

    static void Draw()
    {
        World.Step(Frame);
        Gpu.Finish();
    }
}
