using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures how long the way into a battle takes, and whether scenes leave memory behind when they close.</summary>
static class SceneBench
{
    const int Changes = 50;
    const int Battles = 20;
    const int Waits = 5;

    public static void ChangeOften()
    {
        Open();
        long first = Measure();
        for (int i = 1; i < Changes; i++)
            Change();
        double growth = 100.0 * (Measure() - first) / first;
        Figure.Tell($"memory after {Changes} scene changes, above the first", growth, 5, "%");
        World.Reset();
    }

    public static void Run()
    {
        Open();
        // The first one fills the caches.
        Fly();
        double[] waits = [.. Enumerable.Range(0, Waits).Select(static _ => Fly()).Order()];
        Figure.Tell("from the start press to the battle, without drawing", waits[Waits / 2], 3, "s");
        World.Reset();
    }

    public static void FlyOften()
    {
        Open();
        Fly();
        long first = Measure();
        for (int i = 1; i < Battles; i++)
            Fly();
        double growth = 100.0 * (Measure() - first) / first;
        Figure.Tell($"memory after {Battles} battles, above the first", growth, 5, "%");
        World.Reset();
    }

    static void Open()
    {
        World.Reset();
        Play.Content.Open();
        Play.Content.Start(PLAY_DATA.SCENE_LOBBY);
        LobbyBench.ClearCampaign();
        Settle();
        Change();
    }

    /// <summary>Opens a battle, and goes back to the main menu after ten seconds.</summary>
    /// <returns>How long the player waits for the battle, in seconds.</returns>
    static double Fly()
    {
        SampleBattle.Choose();
        QLSceneLoadManager.Instance.ReadyGame();
        double seconds = StartBench.SecondsUntil(static () =>
            PlayManager.ins is not null && Scenes.FindAnywhere<UILoadingScene>() is null
        );
        GameTime.Step(600);
        Change();
        return seconds;
    }

    /// <summary>Opens the main menu anew, over the loading scene, with the hangar and the ship in it.</summary>
    static void Change()
    {
        QLSceneLoadManager.Instance.LoadingScene(PLAY_DATA.SCENES.LOBBY);
        Settle();
    }

    static void Settle()
    {
        for (int i = 0; i < 200; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            GameTime.Step();
        }
    }

    /// <summary>The memory that is still in use, in bytes.</summary>
    public static long Measure()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        return GC.GetTotalMemory(forceFullCollection: true);
    }
}
