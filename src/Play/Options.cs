/*
 * Turns the command line into the settings of one start, and holds the help text that explains
 * them. Program calls Read once; Read walks through the arguments in pairs of a name and its
 * value, and hands a size on to ReadSize. What can't be understood ends in a FormatException,
 * whose message Program prints above Usage before it leaves with exit code 2. The setters are
 * private, so the values stay as Read has left them.
 */
using System.Globalization;

namespace Vimra.Play;

/// <summary>The options of the command line.</summary>
sealed record Options
{
    /// <summary>
    /// Program prints this for --help and after a wrong option. Nothing ties it to the switch in
    /// Read, so a new option needs a line here and a case there. The indentation of the closing
    /// quotes is cut from each line, so no words may begin further left than they do.
    /// </summary>
    public const string Usage = """
        ./play                  opens the game
          --drive FILE          does what the file says, a step a line, and ends
          --screen NAME         shows one screen, widget, ship or effect alone; screens of the lobby with a filled account
          --shot FILE           saves a picture and ends
          --data DIR            where settings, the local account and edited tables live
          --server URL          plays on another server than the built-in one
          --size WIDTHxHEIGHT   the window's size in pixels

        The NAME of a screen is that of its file in content/, content/ui/ or content/scenes/, such as shop/shop. Variables before
        the command tell what it shows:
          VIMRA_SHIP=11         the flagship, by its row of ShipData
          VIMRA_STAGE=111002    the battle of 03_PLAY; 111002@7 begins at wave 7
          VIMRA_COUNT=14        the number of rewards in a popup

        A run that begins with the step "newcomer" is shown the first flight and the guides. Runs go the same way each time: all
        begin on the same day, with the same luck and, without --data, as a new player with settings of his own. Other steps of a
        drive file, as in tests/runs; NAME is a node, its path or the class of a component on it; NAME#2 the second one:
          wait 2                wait-for NAME 10         seconds of the game
          later 90              so many minutes of the server's clock
          cut-off               the game is ended from outside and starts anew; with --screen its player logs in anew
          network off           network on               the cable is pulled out, and put in again
          level 12              the player flies on by himself, up to a level, and comes back another time
          lock-account          the server locks the account of who plays
          unhurt                own ships take no damage until this is said again
          memory                tells how much the game takes
          tap NAME              tap 360 900              once nothing lies in front of it; places count from the upper left
          double NAME           double 360 900           two taps at once, the second on whatever is there by then
          press NAME            press 360 900            a finger that stays down: move 500 900 0.5, release
          drag 360 900 360 400 0.5
          steer NAME 200        a finger flies the ship to and fro until it appears
          type TEXT             back                     back is the Escape key
          key Tab               key LeftShift down       a key of the keyboard; with "down" it is held until "up"
          expect NAME TEXT      what it reads
          shot FILE             saves a picture
          record                record FILE              listens, and saves what was heard since
          home                  to the main menu by the key, past all that comes up there by itself
          tour                  opens every screen of the lobby, and goes back from each
          double-all NAME ?NAME two taps at once on every button of the lobby; not on the first, and the second need not answer
          double-menu NAME      the same with what the main menu leads to, for this player and at this level
          refuse-all NAME       every button of the lobby while the server refuses: no page may stay empty
          roam SEED 64          64 rounds of random presses with a bad line: the player can go on after each
          close                 the window's cross, while something isn't saved: the game has to ask
          quit
        """;

    /// <summary>
    /// Null means that the option wasn't given, here and in the other texts below.
    /// </summary>
    public string? Drive { get; private set; }
    public string? Screen { get; private set; }
    public string? Shot { get; private set; }
    public string? Data { get; private set; }
    public string? Server { get; private set; }
    public int Width { get; private set; } = 540;
    public int Height { get; private set; } = 960;
    /// <summary>
    /// True only after --size, which tells a size of 540x960 that was asked for from the same
    /// numbers as defaults.
    /// </summary>
    public bool HasSize { get; private set; }

    /// <exception cref="FormatException">Tells what can't be understood.</exception>
    public static Options Read(string[] args)
    {
        var it = new Options();
        for (int i = 0; i < args.Length; i += 2)
        {
            // The value is fetched before the name is looked at, so an unknown name at the very
            // end is reported as one that needs a value. A value may begin with dashes: "--screen
            // --shot a.png" takes "--shot" as the screen, then fails at "a.png", which has nothing
            // after it.
            string value = i + 1 < args.Length ? args[i + 1] : throw new FormatException($"{args[i]} needs a value.");
            // An option that is given twice keeps its last value.
            switch (args[i])
            {
                case "--drive":
                    // A mistyped path is told here, before a session begins. File.Exists is false
                    // for a folder too.
                    it.Drive = File.Exists(value) ? value : throw new FormatException($"There is no file {value}.");
                    break;
                case "--screen":
                    it.Screen = value;
                    break;
                case "--shot":
                    it.Shot = value;
                    break;
                case "--data":
                    it.Data = value;
                    break;
                case "--server":
                    it.Server = value;
                    break;
                case "--size":
                    it.ReadSize(value);
                    break;
                default:
                    throw new FormatException($"{args[i]} is unknown.");
            }
        }
        return it;
    }

    void ReadSize(string text)
    {
        // There must be exactly two parts, so "720", "1x2x3" and "720X1280" with a capital X fail.
        // TryParse returns false for a number too large for an int, where Parse would throw. The
        // limits themselves pass: 100x8000 is a size, 99x500 isn't.
        if (
            text.Split('x') is not [var wide, var high]
            || !int.TryParse(wide, CultureInfo.InvariantCulture, out int width)
            || !int.TryParse(high, CultureInfo.InvariantCulture, out int height)
            || width is < 100 or > 8000
            || height is < 100 or > 8000
        )
            throw new FormatException($"{text} is no size such as 720x1280.");
        // Nothing is set until both numbers have passed, so a refused text leaves no half of a
        // size behind.
        Width = width;
        Height = height;
        HasSize = true;
    }
}
