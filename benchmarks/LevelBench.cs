using Vimra.Engine;
using Vimra.Game;
using Vimra.Play;
using Vimra.Server;

namespace Vimra.Benchmarks;

/// <summary>
/// Checks that the game takes no more memory after a long time than soon after its start: with its pictures, and with the memory
/// of its libraries.
/// </summary>
static class LevelBench
{
    /// <summary>Flies in all modes, and returns to the lobby after each flight.</summary>
    public static void Flights()
    {
        const int count = 40;
        using var evening = new Evening(PLAY_DATA.SCENE_LOBBY);
        evening.Until(static () => LobbyManager.ins is not null);
        LobbyBench.ClearCampaign();
        string[] all = [.. SampleBattle.Names];
        evening.Compare(
            $"memory in the lobby after {count} flights, above the third",
            [.. Enumerable.Range(0, count).Select(i => (Action)(() => evening.Fly(all[i * all.Length / count])))],
            looks: 5
        );
    }

    /// <summary>Opens all screens of the lobby again and again.</summary>
    public static void Rooms()
    {
        using var evening = new Evening(PLAY_DATA.SCENE_LOBBY);
        evening.Until(static () => LobbyManager.ins is not null);
        evening.Compare(
            "memory with all screens opened six times, above the third",
            [.. Enumerable.Repeat(() => evening.Drive("tour", "wait 2"), 4)]
        );
    }

    /// <summary>Shows the waves of many scripts in the stage editor.</summary>
    public static void Scripts()
    {
        const int count = 58;
        using var evening = new Evening(PLAY_DATA.SCENE_TOOL_NAME);
        evening.Until(static () => ToolManager.ins is { uiStage: not null });
        ToolManager.ins.ClickBtn(ToolManager.Waves);
        string[] all =
        [
            .. PLAY_DATA
                .ins.dataWave.data.Select(static it => it.file_name)
                .Where(static it => UIStageList.Holds(UIStageList.TYPE.STAGE, it))
                .Take(count),
        ];
        evening.Compare(
            $"memory in the editor after {all.Length} scripts, above the third",
            [.. all.Select(it => (Action)(() => evening.Edit(it)))],
            looks: 5
        );
    }

    sealed class Evening : IDisposable
    {
        public Evening(string screen)
        {
            World.Reset();
            // The window is small, as its own size isn't what is measured.
            window = new Window("Benchmarks", 180, 320, offscreen: true);
            folder = App.DataFolder = Directory.CreateTempSubdirectory("vimra").FullName;
            Preferences.Open(Path.Combine(folder, "settings.json"));
            Time.Utc = DriveFile.Date;
            server = LocalServer.Start(folder, Content.Packages);
            GameServices.Home = server.Home;
            UITutorialManager.m_IsTutorialSetting = false;
            FirstFlight.IsDone = true;
            server.IsFirstCaseOpen = true;
            Content.Open();
            Content.Start(screen, server);
        }

        public void Dispose()
        {
            World.Reset();
            server.Dispose();
            window.Dispose();
            Directory.Delete(folder, recursive: true);
        }

        /// <summary>
        /// Compares the memory after the third action with that at the end. The second and the third are repeated there, so that
        /// the same is in sight both times.
        /// </summary>
        /// <param name="looks">
        /// How often the two are repeated each time. The least figure counts, as libraries keep some tens of megabytes by chance.
        /// </param>
        public void Compare(string name, Action[] all, int looks = 1)
        {
            all[0]();
            double third = Least();
            foreach (var next in all[3..])
                next();
            Figure.Tell(name, 100 * (Least() / third - 1), 5, "%");

            double Least()
            {
                double[] taken = new double[looks];
                for (int i = 0; i < looks; i++)
                {
                    all[1]();
                    all[2]();
                    taken[i] = Taken();
                }
                return taken.Min();
            }
        }

        public void Until(Func<bool> isThere)
        {
            while (!isThere())
                Step();
        }

        public void Fly(string stage)
        {
            SampleBattle.Choose(stage);
            QLSceneLoadManager.Instance.ReadyGame();
            Until(static () => PlayManager.ins is not null && Scenes.FindAnywhere<UILoadingScene>() is null);
            Steps(2);
            PLAY_DATA.ins.Flight = PLAY_DATA.ins.Flight with { Side = SideType.LightSide };
            // Each time the lobby looks the same, and the same moments of the way there are drawn.
            (Dice.Seed, frame) = (1, 0);
            QLSceneLoadManager.Instance.LoadingScene(PLAY_DATA.SCENES.LOBBY);
            Until(static () => LobbyManager.ins is not null && Scenes.FindAnywhere<UILoadingScene>() is null);
            LobbyManager.ins.uiTop.OnClickHome();
            Steps(1);
        }

        public void Edit(string script)
        {
            var tool = ToolManager.ins;
            // Each time the same moments are drawn, so that the same pictures are loaded.
            frame = 0;
            tool.uiStage.listFile.Choose(script);
            foreach (var wave in tool.uiStage.File!.Waves)
            {
                tool.viewWave.Show(tool.uiStage, wave);
                tool.view.ClickCamAll();
                Steps(0.2f);
                tool.view.Back();
            }
        }

        public void Drive(params string[] lines)
        {
            var drive = new DriveFile(lines, folder, server);
            while (!drive.IsDone && drive.Error is null)
            {
                drive.Step(GameTime.Frame);
                Step();
            }
            if (drive.Error is { } error)
                throw new InvalidOperationException(error);
        }

        readonly Window window;
        readonly string folder;
        readonly LocalServer server;
        int frame;

        /// <summary>
        /// The memory that is taken, without models that are kept for another use: they go with their scene, and which of them
        /// are there is chance.
        /// </summary>
        static double Taken()
        {
            Assets.ForgetAll<Model>();
            // Collects until nothing more goes: some things are free only after others.
            GC.GetTotalMemory(forceFullCollection: true);
            return App.MeasureMemory() + Gpu.PictureBytes;
        }

        void Steps(float seconds)
        {
            for (int i = 0; i < seconds / GameTime.Frame; i++)
                Step();
        }

        /// <summary>Runs a frame. One frame a second is drawn, so that the pictures are loaded.</summary>
        void Step()
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(60));
            Gpu.IsDrawing = frame++ % 60 == 0;
            window.TakeEvents();
            GameTime.Step();
            if (Gpu.IsDrawing)
                window.Show();
        }
    }
}
