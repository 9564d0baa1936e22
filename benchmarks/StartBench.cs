using System.Diagnostics;
using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Benchmarks;

/// <summary>Measures how long a player waits for the login and for the main menu, with everything on this machine.</summary>
static class StartBench
{
    public static void Run()
    {
        World.Reset();
        string folder = Directory.CreateTempSubdirectory("vimra").FullName;
        App.DataFolder = folder;
        Preferences.Open(Path.Combine(folder, "settings.json"));
        Play.Content.Open(isWhole: false);
        using (var server = LocalServer.Start(folder, Play.Content.Packages))
        {
            GameServices.Home = server.Home;
            // The first time brings everything into the caches.
            Login();
            var (toLogin, toMenu) = Login();
            Figure.Tell("from ./play to the login, without drawing", SecondsOfPlay(folder) + toLogin, 3, "s");
            Figure.Tell("from the login press to the main menu, without drawing", toMenu, 3, "s");
            World.Reset();
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The seconds of a run that ends at once: it looks for changes, and starts the program.</summary>
    static double SecondsOfPlay(string folder)
    {
        string drive = Path.Combine(folder, "quit.drive");
        File.WriteAllText(drive, "quit");
        // The first time may build something.
        Run();
        return Figure.Median(3, Run) / 1000;

        void Run()
        {
            var start = new ProcessStartInfo(
                Project.PathOf("play"),
                ["--drive", drive, "--data", Path.Combine(folder, "other")]
            );
            start.RedirectStandardOutput = start.RedirectStandardError = true;
            using var run = Process.Start(start)!;
            run.WaitForExit();
            if (run.ExitCode != 0)
                throw new InvalidOperationException(run.StandardError.ReadToEnd());
        }
    }

    static (double ToLogin, double ToMenu) Login()
    {
        Preferences.Set(UILoginScene.AgreementKey, 1);
        FirstFlight.IsDone = true;
        Preferences.Delete(NetworkConnector.AutoLoginKey);
        Scenes.Open(PLAY_DATA.SCENE_LOADING);
        UILoginScene? login = null;
        double toLogin = SecondsUntil(() =>
            (login = Scenes.FindAnywhere<UILoginScene>()) is { m_AllBtnparent.IsShown: true }
        );
        login!.ClickGuest();
        login.popup.ClickOK();
        double toMenu = SecondsUntil(static () =>
            LobbyManager.ins is { m_IsInint: true } && Scenes.FindAnywhere<UILoadingScene>() is null
        );
        return (toLogin, toMenu);
    }

    /// <summary>Steps the game as fast as possible until something is so.</summary>
    public static void StepUntil(Func<bool> isThere)
    {
        while (!isThere())
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(30));
            GameTime.Step();
        }
    }

    /// <summary>Steps the game in real time until something is so, and returns the seconds.</summary>
    public static double SecondsUntil(Func<bool> isThere)
    {
        long start = Stopwatch.GetTimestamp(),
            last = start;
        while (!isThere())
        {
            Thread.Sleep(16);
            long now = Stopwatch.GetTimestamp();
            World.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
