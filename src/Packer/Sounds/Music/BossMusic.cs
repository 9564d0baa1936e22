/*
 * Builds a boss track of 36 bars, 72 seconds, whose quick parts step in thirds of a beat. Write
 * passes Third to the driving bass and the broken chords, and the drum patterns match it with
 * twelve characters to a bar, or four where one for each beat is enough. The progressions are read
 * first, then each layer is placed by bar number. In the four bars of Calm the strings, kick and
 * brush are gone, and horn and bell play over a bass that stays on D.
 */
namespace Vimra.Packer;

/// <summary>
/// The boss: the tempo of the battle, so the game can change over at any bar, but each beat falls into three. The
/// steps of the theme are bent down by half a tone: A Bb Eb D A.
/// </summary>
public sealed class BossMusic : Piece
{
    /// <summary>
    /// It must be 1.0, since 1 / 3 divides whole numbers and gives 0. Twelve of these steps make a
    /// bar, so patterns of three, six or twelve repeat evenly within it.
    /// </summary>
    const double Third = 1.0 / 3;

    public override double Loudness => -19;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 4,
            Answer = Theme + 8,
            Calm = Answer + 8,
            Finale = Calm + 4,
            End = Finale + 12;
        var song = new Song(tempo: 120, bars: End - 1)
        {
            Room = 2.6,
            RoomGain = 0.8,
            MiddleCut = 0.3,
        };
        var dark = Chord.Read("Dm | Dm | Dm | Dm", low: 48, high: 65);
        var arc = Chord.Read("Dm | Eb | Gm | Asus4 2 A 2 | Dm | Eb | Bb | A7", 48, 65);
        var below = Chord.Read("F | Bb | Eb/G | A | Dm | Gm | Eb | A7sus4 2 A7 2", 48, 65);
        // While the bass stays on D, the four voices slide from 50, 53, 57, 62 in Dm to 51, 55,
        // 58, 63 in Eb. The rub of Eb against that D costs nothing, because Effort compares only
        // the upper voices with one another.
        var hole = Chord.Read("Dm 2 Eb/D 2 | Dm | Dm 2 Eb/D 2 | Dm", 48, 65);
        var last = Chord.Read("Gm | Eb | Gm/Bb | A7sus4 2 A7 2", 48, 65);
        Chord[] home = [.. arc, .. last];

        ChannelStrip bass = new(Gain: 0.56, Room: 0.03),
            strings = new(0.52, Room: 0.3, Width: 0.6),
            horn = new(0.66, Room: 0.45, Width: 0.3),
            drums = new(0.62, Room: 0.3);

        song.Bass(Instruments.Drive, Intro, [.. dark, .. arc, .. below], "0 - 0 0 - 0 0 - 0 0 12 0", step: Third, bass);
        song.Bass(Instruments.Bass, Calm, hole, "0 -", 2, bass);
        song.Bass(Instruments.Drive, Finale, home, "0 - 0 0 - 0 0 - 0 12 0 12", Third, bass);
        // The slice leaves two bars of Dm, just enough to reach Theme from Intro + 2.
        song.Break(Instruments.Strings, Intro + 2, dark[2..], "0 1 2", step: Third, strings with { Gain = 0.36 });
        song.Break(Instruments.Strings, Theme, [.. arc, .. below], "0 2 1 3 2 1", Third, strings);
        song.Break(Instruments.Strings, Finale, home, "0 2 3 4 3 2 1 3 4 5 4 3", Third, strings);
        song.Hold(Instruments.Pad, Theme, [.. arc, .. below, .. hole, .. home], new(0.28, Room: 0.45, Width: 0.8));
        song.Hold(Instruments.Mist, Calm, hole, new(0.24, Room: 0.6, Width: 0.9), move: 12);

        song.Beat(Drums.Boom, Intro, until: Theme, "x...", drums);
        // Four groups of three put the kick on the first third of each beat, in step with the bass
        // and strings.
        song.Beat(Drums.Kick, Theme, Calm, "x..x..x..x..", new(0.68, Room: 0.05));
        song.Beat(Drums.Tom, Theme, Calm, "x....x..x.o.", drums with { Pan = -0.25, Gain = 0.5 });
        song.Beat(Drums.Brush, Theme + 4, Calm, "......x.....", new(0.42, Room: 0.35));
        song.Beat(Drums.Boom, Answer, Calm, "x...", drums with { Gain = 0.4 });
        song.Beat(Drums.Boom, Calm, Finale, "x.o.", drums);
        song.Beat(Drums.Tom, Finale - 1, Finale, "......o.oxxx", drums);
        song.Beat(Drums.Kick, Finale, End, "x..x..x..x.o", new(0.68, Room: 0.05));
        song.Beat(Drums.Tom, Finale, End, "x.o..x..x.ox", drums with { Pan = -0.25, Gain = 0.5 });
        song.Beat(Drums.Brush, Finale, End, "......x....o", new(0.44, Room: 0.35));
        song.Beat(Drums.Sand, Answer, Calm, "x.ox.ox.ox.o", new(0.45, Pan: 0.3, Room: 0.1));
        song.Beat(Drums.Sand, Finale, End, "x.ox.ox.ox.o", new(0.45, Pan: 0.3, Room: 0.1));
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.4, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        // Bb3 comes one beat ahead of the Eb chord, as its fifth. C#4 can fill the eighth bar
        // because arc stands on A7 there, whose third it is.
        const string Arc = "A3 3 Bb3 1 | Eb4 4 | D4 3 A3 1 | A3 4 | A3 2 A3 1 Bb3 1 | Eb4 3 G4 1 | F4 2 D4 2 | C#4 4 |";
        song.Play(Instruments.Horn, Theme, Arc, horn);
        song.Play(Instruments.Horn, Theme, Arc, horn with { Gain = 0.5 }, move: -12);
        song.Play(
            Instruments.Horn,
            Answer,
            "A4 3 G4 1 | D4 4 | Eb4 3 G4 1 | A4 4 | A4 3 F4 1 | D4 4 | Eb4 2 G4 2 | D4 2 C#4 2 |",
            horn
        );
        // The warning of the boss: one half step, over nothing
        song.Play(Instruments.Horn, Calm, "A2 2 Bb2 2 | A2 4 | A2 2 Bb2 2 | A2 4 |", horn);
        // Eb6 falls on beat three, where hole turns to Eb/D, together with the Bb2 of the horn. If
        // that change moves in hole, both tunes must move with it.
        song.Play(
            Instruments.Bell,
            Calm,
            "A5 1.5 Bb5 .5 Eb6 2 | D6 1 A5 3 | A5 1.5 G5 .5 Eb5 2 | F5 1 A5 3 |",
            new(0.24, Room: 0.7, Echo: 0.6)
        );

        const string Last = "D4 3 G4 1 | Eb4 4 | D4 3 Bb3 1 | D4 2 C#4 2 |";
        song.Play(Instruments.Horn, Finale, Arc + Last, horn);
        song.Play(Instruments.Horn, Finale, Arc + Last, horn with { Gain = 0.5 }, move: -12);
        song.Play(
            Instruments.Singer,
            Finale,
            """
            F5 3 D5 1 | G5 4 | G5 3 D5 1 | E5 4 | F5 3 D5 1 | Bb4 3 Eb5 1 | D5 3 F5 1 | E5 4 |
            Bb5 3 G5 1 | G5 4 | D5 3 G5 1 | A5 4 |
            """,
            new(0.38, Pan: 0.2, Room: 0.6, Echo: 0.2)
        );
        return song;
    }
}
