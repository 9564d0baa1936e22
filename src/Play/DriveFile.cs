using System.Globalization;
using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Play;

/// <summary>
/// Plays a run. Each line of its file is a step, as <see cref="Options.Usage"/> tells. Named things are waited for until they can
/// be seen.
/// </summary>
/// <param name="folder">Where pictures and recordings are saved.</param>
/// <param name="server">The built-in server; null if another one answers.</param>
sealed partial class DriveFile(string[] lines, string folder, LocalServer? server = null)
{
    // The most pages that lie between a screen and the main menu.
    const int MostPages = 5;

    // A named thing that does not appear in this time will not appear at all.
    const float Patience = 10;

    /// <summary>Whether a run wants to be led through the first steps.</summary>
    public static bool IsOfNewcomer(string[] lines) => lines.Any(static it => it.Trim() == "newcomer");

    /// <summary>Whether a run takes pictures, or measures them.</summary>
    public static bool IsSeen(string[] lines) => lines.Any(static it => it.Trim().Split(' ')[0] is "shot" or "memory");

    /// <summary>The time at which every run begins: on a day on which the league is open.</summary>
    public static readonly DateTime Date = new(2027, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    public bool IsDone { get; private set; }

    /// <summary>The fault, with the step's line; null while all goes well.</summary>
    public string? Error { get; private set; }

    /// <summary>Whether the game has been ended from outside and has to start anew.</summary>
    public bool IsCutOff { get; set; }

    /// <summary>Whether this frame has to be drawn.</summary>
    public bool WantsPicture => shot is not null || measures;

    /// <summary>Moves on by one frame, before it is stepped.</summary>
    public void Step(float seconds)
    {
        now += seconds;
        try
        {
            while (!IsDone && Error is null && shot is null)
            {
                steps ??= Next();
                if (steps is null)
                    IsDone = true;
                else if (steps.MoveNext())
                    return;
                else
                    steps = null;
            }
        }
        catch (Exception error)
        {
            // A random player also tells what it has done until then.
            Error = AtLine(string.Join('\n', deeds.Prepend(error.Message)));
        }
    }

    /// <summary>Call it when the game has ended. That is a fault unless the last step has done it.</summary>
    public void End()
    {
        Step(0);
        if (!IsDone)
            Error ??= AtLine("The game has ended.");
    }

    /// <summary>Call it when the frame has been drawn.</summary>
    public void TakePicture()
    {
        if (shot is null)
            return;
        Screenshot.Save(Path.Combine(folder, shot));
        shot = null;
    }

    /// <summary>The words before the number that the step "memory" tells.</summary>
    internal const string MemoryMark = "The game takes ";

    // The number of the line that is being played; the first one is 1.
    int line;

    // Seconds of the game since the run began.
    double now;

    // The file for the picture of this frame; null if none is wanted.
    string? shot;

    // Whether the step "memory" needs a frame to be drawn.
    bool measures;

    // What is left of the line's step. It takes a frame from one value to the next, and what the values are doesn't matter.
    IEnumerator<bool>? steps;

    string AtLine(string fault) => $"Line {line}, \"{lines[line - 1].Trim()}\": {fault}";

    /// <summary>Begins the next step of the file; null at its end.</summary>
    IEnumerator<bool>? Next()
    {
        while (line < lines.Length)
        {
            string text = lines[line++].Trim();
            if (text.Length > 0 && text[0] != '#' && text != "newcomer")
                return Do(text.Split(' ', 2) is [var verb, var rest] ? (verb, rest.Trim()) : (text, ""));
        }
        return null;
    }

    IEnumerator<bool> Do((string Verb, string Words) it) =>
        it.Verb switch
        {
            "wait" => Wait(Number(it.Words)),
            "later" => Later(Number(it.Words)),
            "cut-off" => CutOff(),
            "network" => Network(it.Words),
            "level" => Level((int)Number(it.Words)),
            "unhurt" => Unhurt(),
            "memory" => TellMemory(),
            "lock-account" => LockAccount(),
            "wait-for" => WaitFor(it.Words.Split(' ', 2)),
            "tap" => Tap(it.Words),
            "double" => DoubleTap(it.Words),
            "double-all" => DoubleAll(it.Words.Split(' ')),
            "double-menu" => DoubleAll(it.Words.Split(' '), isFromMenu: true),
            "refuse-all" => RefuseAll(it.Words.Split(' ')),
            "roam" => Roam(it.Words.Split(' ')),
            "press" => Press(it.Words),
            "move" => Move([.. it.Words.Split(' ').Select(Number)]),
            "release" => Release(),
            "steer" => Steer(it.Words.Split(' ', 2)),
            "drag" => Drag([.. it.Words.Split(' ').Select(Number)]),
            "type" => Type(it.Words),
            "back" => Back(),
            "key" => PressKey(it.Words.Split(' ')),
            "home" => GoHome($"line {line}").Concat(Pause(1)).Concat(GoHome($"line {line}")).GetEnumerator(),
            "tour" => Tour(),
            "shot" => Shoot(it.Words),
            "expect" => Expect(it.Words),
            "record" => Record(it.Words),
            "close" => Close(),
            "quit" => Quit(),
            _ => throw new FormatException("There is no such step: \"./play --help\" lists them."),
        };

    LocalServer BuiltIn => server ?? throw new InvalidOperationException("Only the built-in server can do that.");

    IEnumerator<bool> Wait(float seconds)
    {
        for (double until = now + seconds; now < until; )
            yield return true;
    }

    /// <summary>Moves the server's clock on by some minutes, and the lobby follows.</summary>
    IEnumerator<bool> Later(float minutes)
    {
        BuiltIn.MoveOn(TimeSpan.FromMinutes(minutes));
        NetworkManager.ins.SendServerTime();
        yield return true;
    }

    static IEnumerator<bool> Network(string state)
    {
        Http.IsCut = state == "off";
        yield return true;
    }

    /// <summary>Raises the player to a level, as if he had flown on by himself, and has him come back.</summary>
    IEnumerator<bool> Level(int level)
    {
        BuiltIn.Advance(Player, level);
        return CutOff();
    }

    /// <summary>The id of the player who is logged in, for steps about an account.</summary>
    static string Player =>
        NetworkManager.ins is { userData._id: { Length: > 0 } id }
            ? id
            : throw new InvalidOperationException("Nobody is logged in yet.");

    /// <summary>Ends the game from outside. A single screen only logs its player in anew.</summary>
    IEnumerator<bool> CutOff()
    {
        IsCutOff = !SingleScreen.ComeBack();
        yield return true;
    }

    /// <summary>Switches damage to the own ships off, or on again, for runs about things that lie behind a hard flight.</summary>
    static IEnumerator<bool> Unhurt()
    {
        var options =
            PLAY_DATA.ins.OrNull()?.dicOption
            ?? throw new InvalidOperationException("The game hasn't read its options yet: wait for its first screen.");
        options[PLAY_DATA.OP_KEY.NO_DAMAGE_IS] = 1 - options.GetValueOrDefault(PLAY_DATA.OP_KEY.NO_DAMAGE_IS);
        yield return true;
    }

    IEnumerator<bool> TellMemory()
    {
        // The graphics driver keeps pictures that have gone until it draws without them.
        App.MeasureMemory();
        measures = true;
        yield return true;
        measures = false;
        long own = App.MeasureMemory(),
            managed = GC.GetGCMemoryInfo().TotalCommittedBytes;
        Console.WriteLine(
            $"{MemoryMark}{own >> 20} MB beside its pictures: {GC.GetTotalMemory(false) >> 20} of {managed >> 20} managed, {own - managed >> 20} else; pictures {Gpu.PictureBytes >> 20}"
        );
        yield return true;
    }

    /// <summary>Locks the player's account, as whoever runs the server would.</summary>
    static IEnumerator<bool> LockAccount()
    {
        File.AppendAllText(Path.Combine(App.DataFolder, LocalServer.LockedFile), NetworkManager.ins.UserID + "\n");
        yield return true;
    }

    IEnumerator<bool> WaitFor(string[] words) =>
        Appear(words[0], words.Length > 1 ? Number(words[1]) : Patience).GetEnumerator();

    /// <summary>Opens every screen that the lobby has, and goes back to the main menu by the key alone.</summary>
    IEnumerator<bool> Tour()
    {
        var lobby = LobbyManager.ins;
        foreach (var window in Enum.GetValues<BeforWindow.WindowsName>())
        {
            if (lobby.Find(window).OrNull() is not { } screen)
                continue;
            lobby.uiTop.Arrive(() => screen.Restore(new BeforWindow(window)));
            for (int steps = 0; lobby.IsAnyOpen; steps++)
            {
                if (steps > MostPages)
                    throw new TimeoutException($"There is no way back from {window}.");
                foreach (var part in (IEnumerator<bool>[])[Wait(0.5f), Back(), Wait(0.5f)])
                    while (part.MoveNext())
                        yield return true;
            }
            if (!lobby.uiLobby.obj.IsShown)
                throw new InvalidOperationException($"The main menu does not come after {window}.");
        }
    }

    IEnumerator<bool> Shoot(string file)
    {
        shot = file;
        yield return true;
    }

    IEnumerator<bool> Expect(string rest)
    {
        if (rest.Split(' ', 2) is not [var name, var wanted])
            throw new FormatException("It needs a name and a text.");
        foreach (bool step in Appear(name))
            yield return step;
        // Texts may take a moment to change after a tap.
        for (double until = now + 2; TextOf(name) != wanted; )
            yield return now < until ? true : throw new InvalidDataException($"It reads \"{TextOf(name)}\".");
    }

    /// <summary>Begins to listen, or saves what was heard since if there is a name for the file.</summary>
    IEnumerator<bool> Record(string file)
    {
        if (file.Length == 0)
            Mixer.Output = new RecordingOutput();
        else if (Mixer.Output is RecordingOutput heard)
            heard.Save(Path.Combine(folder, file));
        else
            throw new InvalidOperationException("Nothing has been recorded.");
        yield break;
    }

    /// <summary>Presses the window's cross, which has to lead to a question.</summary>
    static IEnumerator<bool> Close()
    {
        if (App.MayClose?.Invoke() != false)
            throw new InvalidOperationException("The window closes without a question.");
        yield return true;
    }

    IEnumerator<bool> Quit()
    {
        IsDone = true;
        yield break;
    }

    /// <summary>Waits until a named thing can be seen.</summary>
    IEnumerable<bool> Appear(string name, float patience = Patience)
    {
        for (double until = now + patience; Find(name) is null; )
            yield return now < until
                ? true
                : throw new TimeoutException($"\"{name}\" has not appeared in {patience} s.");
    }

    static bool IsNumber(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out _);

    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float value)
            ? value
            : throw new FormatException($"\"{text}\" is not a number.");
}
