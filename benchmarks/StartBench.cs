using System.Diagnostics;
using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Benchmarks;

/// <summary>How long a player waits between the login and the main menu, with everything on this machine.</summary>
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
            Figure.Tell("from the login press to the main menu, without drawing", Login(), 3, "s");
            World.Reset();
        }
        Directory.Delete(folder, recursive: true);
    }

    static double Login()
    {
        Preferences.Set(UILoginScene.AgreementKey, 1);
        Preferences.Delete(UILoginScene.AutoLoginKey);
        Scenes.Open(PLAY_DATA.SCENE_LOADING);
        UILoginScene? login = null;
        SecondsUntil(() => (login = Scenes.FindAnywhere<UILoginScene>()) is { m_AllBtnparent.IsShown: true });
        login!.ClickGuest();
        login.popup.ClickOK();
        return SecondsUntil(static () =>
            LobbyManager.ins is { m_IsInint: true } && Scenes.FindAnywhere<UILoadingScene>() is null
        );
    }

    static double SecondsUntil(Func<bool> isThere)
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
