using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;
using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Play;

/// <summary>One run of the program: opens the window, brings in the content and steps frame after frame.</summary>
sealed class Session(Options options)
{
    const float Frame = 1 / 60f;

    // The share of a picture's time that a frame takes at least. Sleep may last a little longer than asked for, and the screen's
    // next picture is not to be missed.
    const float Rest = 0.88f;

    // Seconds until the picture of a single screen is taken. By then everything has moved in.
    const float ShotAfterSeconds = 1.5f;

    // Without a display and without a drive file there is nobody to end the run.
    const float UnseenSeconds = 5;

    // The steps of a driven run; null without a drive file.
    readonly string[]? script = options.Drive is null ? null : File.ReadAllLines(options.Drive);

    bool IsDriven => script is not null || options.Shot is not null;

    /// <summary>The exit code: 0 when all went well.</summary>
    public int Run()
    {
        // This comes first: inside a folder that is still packed there is nothing else of the game, no libraries either.
        string packages = Content.Packages;
        if (options.Screen is not null && !Content.IsOfProject)
            throw new DirectoryNotFoundException("Only the game's project can show single screens.");
        // Single screens, and driven runs without --data, have their players in a scratch folder. Without --data driven runs have
        // their settings there, too.
        using var scratch =
            options.Screen is not null || (IsDriven && options.Data is null) ? new ScratchFolder() : null;
        App.DataFolder = options.Data ?? (IsDriven ? scratch!.Path : DefaultData);
        using var log = IsDriven ? null : new LogFile(App.DataFolder);
        OpenSettings();
        using var window = new Window("Vimra", options.Width, options.Height, keepsSize: options.HasSize);
        if (window.IsOffscreen)
            SpareDrawing();
        if (log is not null)
            Log.Info($"Vimra {Build}, {Device.System}, {Gpu.Name}");
        // A driven run steps faster than sounds can.
        using var sound = IsDriven || window.IsOffscreen ? null : new SoundDevice();
        if (IsDriven)
            MakeRepeatable();
        // The server starts while the content is opened.
        var starting = options.Server is null
            ? Task.Run(() => LocalServer.Start(scratch?.Path ?? App.DataFolder, packages))
            : null;
        OpenContent(window);
        using var server = starting?.GetAwaiter().GetResult();
        server?.HasBots = true;
        GameServices.Home = options.Server?.TrimEnd('/') ?? server!.Home;
        // The server's library would swallow these signals, which are meant for the game.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        LeaveOutGuides(server);
        Content.Start(options.Screen, server);
        int code =
            script is not null ? Drive(window, new(script, Directory.GetCurrentDirectory(), server), new Legibility())
            : options.Shot is not null || window.IsOffscreen ? Drive(window, TakeShot())
            : Play(window);
        App.TellQuitting();
        // Jobs that still read or write would be cut off, in the middle of libraries that are being closed.
        BackgroundJobs.Wait(TimeSpan.FromSeconds(2));
        return code;
    }

    /// <summary>Draws as little as possible, because the window can't be seen.</summary>
    void SpareDrawing()
    {
        Console.WriteLine("There is no display: drawing off screen.");
        Gpu.IsSeldomSeen = true;
        // Screens take pictures of what lies behind them, which costs a processor as much as all else in such a run.
        if (script is not null && !DriveFile.IsSeen(script))
            Gpu.IsOpen = false;
    }

    /// <summary>Driven runs go the same way each time, on whatever day.</summary>
    static void MakeRepeatable()
    {
        Dice.Seed = 1;
        Time.Utc = DriveFile.Date;
    }

    static void OpenSettings() => Preferences.Open(Path.Combine(App.DataFolder, "settings.json"));

    void OpenContent(Window window)
    {
        Content.Open(isWhole: options.Screen is not null);
        // Driven runs leave the project as it is: tables that they save in the stage editor go to their own folder.
        if (options.Data is null && !IsDriven)
            Content.KeepTables();
        if (Assets.Read("pictures/icon/window.png") is { } icon)
            window.SetIcon(icon);
    }

    /// <summary>The version, and the commit that the program was built from if it is known.</summary>
    static string Build =>
        typeof(Session).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion;

    /// <summary>Leaves out the first flight and the guides in runs and on single screens, unless a run asks for them.</summary>
    void LeaveOutGuides(LocalServer? server)
    {
        if (!IsDriven && options.Screen is null)
            return;
        if (script is not null && DriveFile.IsOfNewcomer(script))
            return;
        UITutorialManager.m_IsTutorialSetting = false;
        FirstFlight.IsDone = true;
        server?.IsFirstCaseOpen = true;
    }

    /// <summary>A folder that is deleted when the run ends.</summary>
    sealed class ScratchFolder : IDisposable
    {
        public string Path { get; } = Directory.CreateTempSubdirectory("vimra-").FullName;

        public void Dispose() => Directory.Delete(Path, recursive: true);
    }

    static void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        App.Quit();
    }

    // A new user of the machine may not have that folder yet.
    static string DefaultData =>
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Vimra"
        );

    /// <summary>A run that only takes a picture. Without a display that is how the game is shown.</summary>
    DriveFile TakeShot()
    {
        float seconds = options.Shot is null ? UnseenSeconds : ShotAfterSeconds;
        string file = options.Shot ?? Path.Combine(App.DataFolder, "picture.png");
        if (options.Shot is null)
            Console.WriteLine($"The last picture is in {file}");
        return new DriveFile([$"wait {seconds}", $"shot {file}"], Directory.GetCurrentDirectory());
    }

    /// <summary>Runs the game in real time, for a player.</summary>
    static int Play(Window window)
    {
        Reminders.IsOn = true;
        Time.LongestWork = TimeSpan.FromMilliseconds(12);
        // When the last frame began, and the last one in which something was drawn or loaded.
        long last = Stopwatch.GetTimestamp(),
            busy = last;
        while (!App.IsQuitting)
        {
            window.TakeEvents();
            long now = Stopwatch.GetTimestamp();
            float seconds = (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            Gpu.IsDrawing = !App.IsPaused;
            float screenRate = window.ScreenRate;
            if (Gpu.IsDrawing)
                Quality.Watch(seconds, screenRate);
            PlayManager.RunToPicture(seconds);
            last = now;
            if (Gpu.IsDrawing)
                window.Show();
            if (Gpu.IsDrawing || BackgroundJobs.Pending > 0)
                busy = now;
            // The screen sets the pace, but some drivers never wait. While nobody sees the game and nothing is being loaded, frames
            // are as long as they may be.
            float frame = Stopwatch.GetElapsedTime(busy, now).TotalSeconds < 1 ? 1 / screenRate : Time.LongestFrame;
            var left = TimeSpan.FromSeconds(Rest * frame) - Stopwatch.GetElapsedTime(now);
            if (left > TimeSpan.Zero)
                Thread.Sleep(left);
        }
        return 0;
    }

    /// <summary>Runs the game in fixed steps, as fast as they go; loads and replies take no game time.</summary>
    /// <param name="legibility">Null for a picture alone, as the gallery also shows texts that are too long.</param>
    static int Drive(Window window, DriveFile drive, Legibility? legibility = null)
    {
        var leaks = new SceneLeakCheck();
        // Errors before the game was started anew, which resets their number.
        int errors = 0;
        while (!drive.IsDone && drive.Error is null && !App.IsQuitting)
        {
            window.TakeEvents();
            drive.Step(Frame);
            if (drive.IsCutOff)
            {
                drive.IsCutOff = false;
                errors += Log.ErrorCount;
                World.Reset();
                OpenSettings();
                Content.Start(screen: null);
            }
            Gpu.IsDrawing = !window.IsOffscreen || drive.WantsPicture;
            if (!BackgroundJobs.Wait(TimeSpan.FromSeconds(60)))
                Log.Error("Something in the background has not ended for a minute.");
            World.Step(Frame);
            legibility?.Look();
            drive.TakePicture();
            if (Gpu.IsDrawing)
                window.Show();
        }
        if (App.IsQuitting)
            drive.End();
        leaks.Tell();
        if (drive.Error is not null)
            Console.Error.WriteLine(drive.Error);
        errors += Log.ErrorCount;
        if (errors > 0)
            Console.Error.WriteLine($"The run logged {errors} errors.");
        return drive.Error is null && errors == 0 ? 0 : 1;
    }
}
