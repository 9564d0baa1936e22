using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Whether scenes leave anything behind when they close.</summary>
static class SceneBench
{
    const int Changes = 50;

    public static void Run()
    {
        World.Reset();
        Play.Content.Open();
        Play.Content.Start(PLAY_DATA.SCENE_LOBBY);
        Settle();
        Change();
        long first = Measure();
        for (int i = 1; i < Changes; i++)
            Change();
        double growth = 100.0 * (Measure() - first) / first;
        Figure.Tell($"memory after {Changes} scene changes, above the first", growth, 5, "%");
        World.Reset();
    }

    /// <summary>The main menu anew, over the loading scene, with the hangar and the ship in it.</summary>
    static void Change()
    {
        QLSceneLoadManager.Instance.LoadingScene(PLAY_DATA.SCENES.LOBBY);
        Settle();
    }

    static void Settle()
    {
        for (int i = 0; i < 200; i++)
        {
            Background.Wait(TimeSpan.FromSeconds(30));
            World.Step(1 / 60f);
        }
    }

    static long Measure()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        return GC.GetTotalMemory(forceFullCollection: true);
    }
}
