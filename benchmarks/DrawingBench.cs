using System.Diagnostics;
using System.Numerics;
using Vimra.Engine;
using Vimra.Game;
using Vimra.Play;

namespace Vimra.Benchmarks;

/// <summary>
/// Measures how long a picture takes. On a machine without a graphics chip the processor draws, and the picture is as simple as
/// <see cref="Quality"/> makes it there.
/// </summary>
static class DrawingBench
{
    const int Frames = 21;

    public static void Run()
    {
        using var window = new Window("Benchmark", 720, 1280, offscreen: true);
        Content.Open();
        Bullets();
        Picture("Show", "the hangar", 50);
        Picture("ShowFight", "a fight", 50);
        Picture(PLAY_DATA.SCENE_LOGIN, "the login", 50);
    }

    static void Bullets()
    {
        World.Reset();
        new Node("camera").Add<Camera>();
        Draw();
        int before = Gpu.DrawCalls;
        new Node("volley").Add<Volley>();
        Draw();
        Figure.TellCalls("500 bullets of five kinds", Gpu.DrawCalls - before, 10);
    }

    sealed class Volley : Component
    {
        protected internal override void OnLateUpdate()
        {
            for (int i = 0; i < 100; i++)
            {
                var at = new Vector3(i % 10 - 5, i / 10 - 5, 20);
                Billboards.Orb(at, 0.2f, Vector3.One);
                Billboards.Bolt(at, Vector3.UnitY, 1, 0.1f, Vector3.One);
                Billboards.Glow(at, 0.2f, Vector3.One);
                Billboards.Flare(at, 0.2f, Vector3.One);
                Billboards.Flame(at, Vector3.UnitY, 1, 0.1f, Vector3.One);
            }
        }
    }

    static void Picture(string scene, string name, double limit)
    {
        World.Reset();
        Content.Start(scene);
        float seconds = 0;
        for (int i = 0; i < 250; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(60));
            // Each tenth picture tells how long the others would take. The last ones are all drawn, so that the runtime optimises
            // all code.
            Gpu.IsDrawing = i % 10 == 0 || i >= 215;
            long start = Stopwatch.GetTimestamp();
            Draw();
            if (Gpu.IsDrawing)
                seconds = (float)Stopwatch.GetElapsedTime(start).TotalSeconds;
            Quality.Watch(seconds, screenRate: 60);
        }
        Gpu.IsDrawing = true;
        // Without a loudspeaker this thread would read the music.
        SoundManager.Instance.BGMStop();
        Draw();
        long before = GC.GetAllocatedBytesForCurrentThread();
        double time = Figure.Median(Frames, Draw);
        // The list of times that Median makes is no garbage of the game.
        const int listOfTimes = Frames * sizeof(double) + 200;
        long garbage = GC.GetAllocatedBytesForCurrentThread() - before - listOfTimes;
        Figure.Tell($"{name}: a frame at step {Quality.Step}, {Gpu.DrawCalls} calls", time, limit, "ms");
        Figure.Tell($"{name}: garbage a frame", Math.Max(0, garbage) / (double)Frames, 0, "B");
    }

    static void Draw()
    {
        GameTime.Step();
        Gpu.Finish();
    }
}
