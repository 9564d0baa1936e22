using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using Vimra.Game;
using Vimra.Server;

namespace Vimra.Play;

/// <summary>
/// Plays a run. Each line of its file is a step, as <see cref="Options.Usage"/> tells. Named things are waited for until they can
/// be seen.
/// </summary>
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
            Error = $"Line {line}, \"{lines[line - 1].Trim()}\": {string.Join('\n', deeds.Prepend(error.Message))}";
        }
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

    int line;
    double now;

    // Where the finger is, in pixels of the screen.
    Vector2 finger;
    string? shot;
    bool measures;
    IEnumerator<bool>? steps;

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

    IEnumerator<bool> Tap(string where)
    {
        foreach (bool step in Aim(where))
            yield return step;
        foreach (bool step in TapThere())
            yield return step;
    }

    /// <summary>The second tap hits whatever is there by then, as an impatient finger does.</summary>
    IEnumerator<bool> DoubleTap(string where)
    {
        foreach (bool step in Aim(where))
            yield return step;
        foreach (bool step in TapThere().Concat(TapThere()))
            yield return step;
    }

    /// <summary>The finger stays down until it is released.</summary>
    IEnumerator<bool> Press(string where)
    {
        foreach (bool step in Aim(where))
            yield return step;
        Put(InputKind.Down);
        yield return true;
    }

    IEnumerator<bool> Move(float[] v)
    {
        if (v.Length is not (2 or 3))
            throw new FormatException("It needs a place, and can have seconds.");
        float seconds = v.Length == 3 ? v[2] : 0;
        Vector2 from = finger,
            to = Pixel(v[0], v[1]);
        for (double start = now; now < start + seconds; )
        {
            finger = Vector2.Lerp(from, to, (float)((now - start) / seconds));
            Put(InputKind.Move);
            yield return true;
        }
        // If the finger is released in the same frame, a list still has its swing.
        finger = to;
        Put(InputKind.Move);
    }

    IEnumerator<bool> Release()
    {
        Put(InputKind.Up);
        yield return true;
    }

    /// <summary>Flies to and fro by hand, as a new player does, until a named thing appears.</summary>
    IEnumerator<bool> Steer(string[] words)
    {
        double start = now;
        finger = Pixel(360, 860);
        Put(InputKind.Down);
        foreach (bool step in Appear(words[0], words.Length > 1 ? Number(words[1]) : Patience))
        {
            finger = Pixel(360 + 120 * MathF.Sin((float)(now - start)), 860);
            Put(InputKind.Move);
            yield return step;
        }
        Put(InputKind.Up);
        yield return true;
    }

    IEnumerator<bool> Drag(float[] v)
    {
        if (v.Length is not (4 or 5))
            throw new FormatException("A drag needs two places, and can have seconds.");
        finger = Pixel(v[0], v[1]);
        Put(InputKind.Down);
        yield return true;
        for (var way = Move([v[2], v[3], v.Length == 5 ? v[4] : 0.3f]); way.MoveNext(); )
            yield return true;
        Put(InputKind.Up);
        yield return true;
    }

    /// <summary>Brings the finger over a place, or over a named thing once nothing lies in front of it.</summary>
    IEnumerable<bool> Aim(string where)
    {
        if (where.Split(' ') is [var x, var y] && IsNumber(x) && IsNumber(y))
            finger = Pixel(Number(x), Number(y));
        else
        {
            foreach (bool step in Appear(where))
                yield return step;
            // Things that are still moving in, or wait for something, can't be pressed yet.
            for (double until = now + Patience; !IsInFront(Find(where)); )
                yield return now < until ? true : throw new TimeoutException(WhatCovers(where));
            finger = MiddleOf(Find(where)!);
        }
        Put(InputKind.Move);
    }

    IEnumerable<bool> TapThere()
    {
        Put(InputKind.Down);
        yield return true;
        yield return true;
        Put(InputKind.Up);
        yield return true;
    }

    void Put(InputKind kind) => Input.Push(new(kind, finger));

    static IEnumerator<bool> Type(string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            Input.Push(new(InputKind.Text, Text: letter.ToString()));
            yield return true;
        }
    }

    static IEnumerator<bool> Back() => PressKey([nameof(Key.Escape)]);

    /// <summary>Presses a key of the keyboard. With "down" behind its name, it is held until the same step with "up".</summary>
    static IEnumerator<bool> PressKey(string[] words)
    {
        var key = Enum.Parse<Key>(words[0]);
        string? part = words.ElementAtOrDefault(1);
        if (part != "up")
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            yield return true;
        }
        if (part != "down")
        {
            Input.Push(new(InputKind.KeyUp, Key: key));
            yield return true;
        }
    }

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
