/*
 * Builds a boss track of 40 bars, about 77 seconds at 125 beats a minute. Write reads five
 * progressions and hands them to strings, harp, pad and bass, while horn and singer play melodies
 * written out to fit those same chords. Some chords stand for half a bar, and the tunes turn with
 * them on beat three, so a changed progression has to be carried into the melodies above it. Kick,
 * brush and sand fall silent for the four bars of Calm and return with the finale.
 */
namespace Vimra.Packer;

/// <summary>
/// A boss in the light, after the manner of Solace: a gallop, and a fanfare that hurries through the arc above the
/// line. It begins in D minor far away, and ends in the sun.
/// </summary>
public sealed class BossDawnMusic : Piece
{
    public override double Loudness => -19;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 8,
            Answer = Theme + 8,
            Calm = Answer + 8,
            Finale = Calm + 4,
            End = Finale + 12;
        var song = new Song(tempo: 125, bars: End - 1)
        {
            Room = 2.6,
            RoomGain = 0.75,
            MiddleCut = 0.35,
        };
        // Dsus4 has only four keys between 48 and 65: 50, 55, 57 and 62. They are its one possible
        // voicing, so a low above 50 or a high below 62 would leave Nearest without a candidate,
        // and First would throw.
        var far = Chord.Read("Dsus4 | G/D | Bb | C | Dsus4 | G/D | G | Asus4", low: 48, high: 65);
        // Thirteen chords in eight bars. In the first, the horn passes A and B over Dm and reaches
        // E4 on beat three with Am7, whose fifth it is.
        var arc = Chord.Read("Dm 2 Am7 2 | G 2 Dm 2 | Dm 2 F 2 | C | Dm 2 Am7 2 | Bb | C | Asus4 2 A 2", 48, 65);
        var below = Chord.Read("F | Dm | C | Am7 | Bb | F | Gm7 | Asus4 2 A 2", 50, 67);
        // The bass walks down G, F#, E and then A. Read puts it between A1 and G#2, so these lie
        // 10, 9, 7 and 0 half tones above A1.
        var sun = Chord.Read("Gadd9 | D/F# | Em7 | Asus4 2 A 2", 54, 72);
        // The plain D is major, and the finale counts on it: horn and singer both have an F# in
        // that bar, which the F of a Dm would rub against.
        var last = Chord.Read("Bb | C | D | Asus4 2 A 2", 48, 65);
        Chord[] home = [.. arc, .. last];

        ChannelStrip strings = new(Gain: 0.42, Room: 0.3, Width: 0.6),
            bass = new(0.58, Room: 0.03),
            horn = new(0.66, Room: 0.45, Width: 0.3),
            drums = new(0.42, Pan: -0.2, Room: 0.35),
            kick = new(0.72, Room: 0.05);

        const string Gallop = "0 - 1 2 1 - 2 3 2 - 1 2 1 - 0 1";
        // Dropping two chords of a bar each from far lets the strings enter at Intro + 2 and still
        // end at Theme.
        song.Break(
            Instruments.Strings,
            Intro + 2,
            far[2..],
            "0 - 0 1 0 - 0 1 0 - 0 1 0 - 0 1",
            step: 0.25,
            strings with
            {
                Gain = 0.26,
            }
        );
        song.Break(Instruments.Strings, Theme, [.. arc, .. below], Gallop, 0.25, strings);
        song.Break(
            Instruments.Harp,
            Calm,
            sun,
            "0 2 3 4 5 4 3 2",
            0.5,
            new(0.46, Pan: 0.3, Room: 0.45, Echo: 0.2, Width: 0.3)
        );
        song.Break(Instruments.Strings, Finale, home, "0 2 1 3 2 3 1 2 0 2 1 3 2 3 1 2", 0.25, strings);
        // One hold for the whole piece: 8 + 8 + 8 + 4 + 12 bars make 40. If a section changes its
        // length without its progression, the pad is out of place from there on.
        song.Hold(
            Instruments.Pad,
            Intro,
            [.. far, .. arc, .. below, .. sun, .. home],
            new(0.27, Room: 0.45, Width: 0.8)
        );
        song.Bass(
            Instruments.Drive,
            Intro,
            far,
            "0 - - - 0 - 0 0 0 - - - - - - -",
            step: 0.25,
            bass with
            {
                Gain = 0.46,
            }
        );
        song.Bass(Instruments.Drive, Theme, [.. arc, .. below], "0 - 0 0 0 - 0 0 12 - 0 0 0 - 7 0", 0.25, bass);
        song.Bass(Instruments.Bass, Calm, sun, "0 -", 2, bass);
        song.Bass(Instruments.Drive, Finale, home, "0 - 0 0 12 - 0 0 0 - 0 0 12 - 7 12", 0.25, bass);

        song.Beat(Drums.Tom, Intro, until: Theme, "x...x.oox.......", drums with { Gain = 0.36 });
        song.Beat(Drums.Kick, Theme, Calm, "x...x...x...x...", kick);
        song.Beat(Drums.Tom, Theme, Calm, "x..xx.....x.x.ox", drums);
        song.Beat(Drums.Brush, Theme, Calm, "....x.......x.oo", new(0.38, Room: 0.3));
        song.Beat(Drums.Boom, Answer, Calm, "x...............", new(0.4, Room: 0.35));
        song.Beat(Drums.Boom, Calm, Finale, "x.......o.......", new(0.5, Room: 0.4));
        song.Beat(Drums.Tom, Finale - 1, Finale, "........o.ooxxxx", drums);
        song.Beat(Drums.Kick, Finale, End, "x...x...x...x.o.", kick);
        song.Beat(Drums.Tom, Finale, End, "x..xx..xx.x.x.ox", drums);
        song.Beat(Drums.Brush, Finale, End, "....x..o....x.oo", new(0.42, Room: 0.3));
        song.Beat(Drums.Sand, Answer, Calm, "x.oox.oox.oox.oo", new(0.45, Pan: 0.3, Room: 0.1));
        song.Beat(Drums.Sand, Finale, End, "x.oox.oox.oox.oo", new(0.45, Pan: 0.3, Room: 0.1));
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.4, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        // Far away first
        const string Call = "A3 .75 A3 .25 B3 1 E4 2 | D4 1 A3 3 |";
        // The call lasts two bars. It fits again at Intro + 4 because far repeats Dsus4 and G/D in
        // bars five and six.
        song.Play(Instruments.Horn, Intro, Call, horn with { Gain = 0.3, Room = 0.7 });
        song.Play(Instruments.Horn, Intro + 4, Call, horn with { Gain = 0.4, Room = 0.7 });

        const string Arc = """
            A3 .75 A3 .25 B3 1 E4 2 | D4 1.5 B3 .5 A3 2 | A3 .75 A3 .25 D4 1 F4 2 | E4 3 G4 1 |
            A3 .75 A3 .25 B3 1 E4 2 | D4 1.5 D4 .5 F4 2 | G4 1.5 E4 .5 C4 2 | D4 2 C#4 2 |
            """;
        song.Play(Instruments.Horn, Theme, Arc, horn);
        song.Play(Instruments.Horn, Theme, Arc, horn with { Gain = 0.4 }, move: -12);
        song.Play(
            Instruments.Horn,
            Answer,
            "A4 1.5 G4 .5 C4 2 | D4 4 | E4 1.5 E4 .5 G4 2 | A4 4 | F4 1.5 D4 .5 Bb3 2 | C4 2 A4 2 | G4 1.5 F4 .5 D4 2 | D4 2 C#4 2 |",
            horn with
            {
                Gain = 0.62,
            }
        );
        // The clouds open
        song.Play(
            Instruments.Singer,
            Calm,
            "A4 1.5 B4 .5 D5 2 | F#5 1 D5 1 A4 2 | B4 1.5 D5 .5 G5 2 | E5 4 |",
            new(0.52, Room: 0.6, Echo: 0.25, Width: 0.15)
        );
        // Eight bars of Arc and these four give the twelve of home. The bar mark that ends Arc
        // keeps its last 2 apart from this D4.
        const string Last = "D4 1.5 D4 .5 F4 2 | E4 1.5 E4 .5 G4 2 | F#4 1.5 F#4 .5 A4 2 | D4 2 C#4 2 |";
        song.Play(Instruments.Horn, Finale, Arc + Last, horn);
        song.Play(Instruments.Horn, Finale, Arc + Last, horn with { Gain = 0.4 }, move: -12);
        song.Play(
            Instruments.Singer,
            Finale,
            """
            F5 2 G5 2 | G5 2 F5 2 | F5 2 A5 2 | G5 4 | A5 2 G5 2 | F5 2 D5 2 | E5 2 G5 2 | E5 4 |
            F5 2 Bb4 2 | G5 2 C5 2 | A5 2 F#5 2 | E5 4 |
            """,
            new(0.38, Pan: 0.2, Room: 0.6, Echo: 0.2)
        );
        return song;
    }
}
