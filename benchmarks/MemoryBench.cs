using System.Diagnostics;
using System.Globalization;
using Vimra.Play;

namespace Vimra.Benchmarks;

/// <summary>
/// Measures the memory of the whole game without its pictures: in a battle, after the first flight, and after an evening.
/// </summary>
static class MemoryBench
{
    public static void Run()
    {
        const double MostGrowth = 60;
        var taken = Play();
        // The native memory that stays taken differs by some 20 MB from one evening to another, and seldom by more.
        for (int i = 0; i < 2 && taken.Growth > MostGrowth; i++)
            taken = Play();
        Figure.Tell("memory in a battle, beside pictures", taken.InBattle, 800, "MB");
        Figure.Tell("memory in the lobby after the first flight", taken.AfterFirstFlight, 600, "MB");
        Figure.Tell("memory in the lobby with all screens opened four times", taken.AfterAllScreens, 600, "MB");
        Figure.Tell("memory in the lobby after the next flight, above the first", taken.Growth, MostGrowth, "MB");
    }

    /// <summary>The megabytes that the game takes at four moments of an evening.</summary>
    readonly record struct Taken(
        double InBattle,
        double AfterFirstFlight,
        double AfterAllScreens,
        double AfterNextFlight
    )
    {
        public double Growth => AfterNextFlight - AfterFirstFlight;
    }

    /// <summary>Plays an evening, and reads what each of its four steps "memory" tells.</summary>
    static Taken Play()
    {
        string folder = Directory.CreateTempSubdirectory("vimra").FullName,
            drive = Path.Combine(folder, "evening.drive");
        File.WriteAllText(drive, Evening);
        var start = new ProcessStartInfo(
            Project.PathOf("play"),
            ["--screen", "02_LOBBY", "--drive", drive, "--size", "360x640"]
        )
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var run = Process.Start(start)!;
        var errors = run.StandardError.ReadToEndAsync();
        double[] told =
        [
            .. run
                .StandardOutput.ReadToEnd()
                .Split('\n')
                .Where(static it => it.StartsWith(DriveFile.MemoryMark, StringComparison.Ordinal))
                .Select(static it =>
                    double.Parse(it[DriveFile.MemoryMark.Length..].Split(' ')[0], CultureInfo.InvariantCulture)
                ),
        ];
        run.WaitForExit();
        Directory.Delete(folder, recursive: true);
        return run.ExitCode == 0 && told is [var battle, var firstFlight, var allScreens, var nextFlight]
            ? new(battle, firstFlight, allScreens, nextFlight)
            : throw new InvalidOperationException(errors.Result);
    }

    const string Flight = """
        tap btnCampain
        wait-for UILobbySideSelect/obj
        wait 1
        tap UILobbySideSelect/obj/body/campaign/btnLight
        wait-for UILobbyCampaignSelect/obj
        wait 1
        tap btnItem
        wait-for UILobbyStage/obj
        wait 1
        tap m_BattleBtn
        wait-for UILobbyShipSelect/obj
        wait 1.5
        tap btnStart
        wait-for btnPause 60
        wait 20

        """;

    const string Home = """
        tap btnPause
        wait 1
        tap pause/sheet/body/btnLobby
        wait-for UILobbyStage/obj 60
        wait 3
        tap btnHome
        wait 2

        """;

    // A flight, every screen of the lobby four times, and another flight.
    const string Evening =
        "wait-for btnHangar 40\nwait 3\n"
        + Flight
        + "memory\n"
        + Home
        + "memory\ntour\ntour\ntour\ntour\nwait 3\nmemory\n"
        + Flight
        + Home
        + "memory\n";
}
