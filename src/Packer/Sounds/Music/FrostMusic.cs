/*
 * Builds a 44-bar piece at 128 beats a minute, with a held mist beneath and broken chords of glass
 * above. Write names the first bar of each section, reads one chord list per section, and places
 * the parts on a single Song that it returns. Intro and Calm have chords and drums but no tune;
 * the rim leads in Theme and Answer, and the horn joins it in Finale. The finale reuses the chords
 * of Theme and Answer in a row, which is why the horn can take up the theme again there.
 */
namespace Vimra.Packer;

/// <summary>
/// Glass and ice, around E. A pattern of glass runs and stops before each fourth beat; the theme is rubbed on the rim of a glass.
/// </summary>
public sealed class FrostMusic : Piece
{
    public override double Loudness => -20;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 8,
            Answer = Theme + 8,
            Calm = Answer + 8,
            Finale = Calm + 4,
            End = Finale + 16;
        var song = new Song(tempo: 128, bars: End - 1)
        {
            Room = 3,
            RoomGain = 0.7,
            RoomDark = 5500,
            MiddleCut = 0.4,
        };
        // The chords of the two sections without a tune, still and crack, are read into a higher
        // range than arc and below: 57 to 76 against 52 to 69.
        var still = Chord.Read("Em7 | Em7 | Cadd9 | Cadd9 | Am7 | Am7 | Bm7 | Bm7", low: 57, high: 76);
        var arc = Chord.Read("D | Em7 | Gadd9 | Bm7 | Am7 | Cadd9 | Em7 | D", 52, 69);
        var below = Chord.Read("Cadd9 | G | Am7 | Em7 | Cadd9 | G | Am7 | Bm7", 52, 69);
        var crack = Chord.Read("Em7 | Cadd9 | Am7 | Bm7", 57, 76);
        Chord[] home = [.. arc, .. below];

        // Sixteen steps of a quarter beat make a bar. The last note starts at 2.75 beats, and the
        // four empty steps after it keep the fourth beat free.
        const string Runs = "0 2 3 - 1 3 2 - 0 2 3 1 - - - -";
        ChannelStrip glass = new(Gain: 0.25, Pan: 0.15, Room: 0.45, Echo: 0.25, Width: 0.45),
            rim = new(0.55, Room: 0.5, Echo: 0.2, Width: 0.2),
            strings = new(0.48, Room: 0.25, Width: 0.55),
            bass = new(0.62, Room: 0.03),
            horn = new(0.62, Room: 0.4, Width: 0.2),
            kick = new(0.75, Room: 0.04);

        song.Break(Instruments.Bell, Intro, still, Runs, step: 0.25, glass);
        // The bells step back from 0.25 to 0.2 once the rim has the tune. The with expression
        // makes a changed copy, so glass itself keeps its gain for the later calls.
        song.Break(Instruments.Bell, Theme, [.. arc, .. below], Runs, 0.25, glass with { Gain = 0.2 });
        song.Break(Instruments.Harp, Calm, crack, "3 - - 2 - - 1 - - - - - - - - -", 0.25, glass with { Gain = 0.42 });
        song.Break(Instruments.Bell, Finale, home, Runs, 0.25, glass with { Gain = 0.2 });
        song.Break(Instruments.Strings, Answer, below, "0 - 2 - 1 - - -", 0.5, strings);
        song.Break(Instruments.Strings, Finale, home, "0 2 1 3 2 1 3 2 0 3 1 2 - - - -", 0.25, strings);
        // The lists follow the order of the sections and must cover them without a gap: 8 + 8 + 8
        // + 4 + 16 = 44 bars.
        song.Hold(
            Instruments.Mist,
            Intro,
            [.. still, .. arc, .. below, .. crack, .. home],
            new(0.24, Room: 0.5, Width: 0.7)
        );

        song.Bass(Instruments.Bass, Intro, still, "0 - - -", step: 1, bass with { Gain = 0.5 });
        // Steps of half a beat put the bass between the beats, at 0.5, 1.5, 2.5 and 3.5, while the
        // kick strikes on the first three beats themselves.
        song.Bass(Instruments.Drive, Theme, [.. arc, .. below], "- 0 - 0 - 0 - 12", 0.5, bass);
        song.Bass(Instruments.Bass, Calm, crack, "0 -", 2, bass with { Gain = 0.5 });
        // Two groups of three half beats run across the beat, and two empty steps complete the
        // eight, so the fourth beat stays open here too.
        song.Bass(Instruments.Drive, Finale, home, "0 0 12 0 0 12 - -", 0.5, bass);

        song.Beat(Drums.Kick, Theme - 4, until: Theme, "x...............", kick with { Gain = 0.5 });
        song.Beat(Drums.Kick, Theme, Calm, "x...x...x.......", kick);
        song.Beat(Drums.Kick, Finale, End, "x...x...x.....o.", kick);
        // The brush strikes on the fourth beat, which Runs leaves empty. In the finale it takes
        // the second beat as well.
        song.Beat(Drums.Brush, Theme, Calm, "............x...", new(0.36, Pan: 0.05, Room: 0.35));
        song.Beat(Drums.Brush, Finale, End, "....x.......x...", new(0.36, Pan: 0.05, Room: 0.3));
        song.Beat(Drums.Sand, Intro + 4, Calm, "o.x.o.x.o.x.....", new(0.48, Pan: -0.3, Room: 0.15));
        song.Beat(Drums.Sand, Finale, End, "oox.oox.oox.....", new(0.48, Pan: -0.3, Room: 0.15));
        // Kick, brush and sand all stop where Calm begins, so this single stroke at the head of
        // each bar carries the section alone until the Wash in its last bar.
        song.Beat(Drums.Boom, Calm, Finale, "x...............", new(0.4, Room: 0.5));
        song.Beat(Drums.Tom, Finale, End, "x.....x.........", new(0.42, Pan: -0.2, Room: 0.35));
        // At this tempo four beats last 1.875 seconds. The noise grows for that long and breaks as
        // Theme begins.
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        const string Arc = "A4 3 B4 1 | E5 4 | D5 3 A4 1 | B4 4 | A4 3 C5 1 | E5 3 G5 1 | D5 2 B4 2 | A4 4 |";
        song.Play(Instruments.Rim, Theme, Arc, rim);
        song.Play(
            Instruments.Rim,
            Answer,
            "A4 2 G4 2 | D4 4 | E4 3 G4 1 | B4 4 | E5 2 D5 2 | B4 4 | C5 2 A4 2 | F#4 4 |",
            rim
        );
        // The theme returns an octave lower, A4 becoming A3, beneath a new line for the rim. It
        // fills only eight of the finale's sixteen bars, so the next call goes on at Finale + 8.
        song.Play(Instruments.Horn, Finale, Arc, horn, move: -12);
        song.Play(
            Instruments.Horn,
            Finale + 8,
            "G3 3 A3 1 | D4 4 | C4 3 A3 1 | B3 4 | G3 3 C4 1 | D4 4 | E4 3 C4 1 | D4 4 |",
            horn
        );
        song.Play(
            Instruments.Rim,
            Finale,
            """
            E5 4 | G5 2 D5 2 | B4 4 | F#5 2 D5 2 | E5 4 | G5 4 | B5 2 G5 2 | F#5 4 |
            A5 2 G5 2 | D5 4 | E5 3 G5 1 | B5 4 | G5 2 E5 2 | D5 4 | E5 2 A5 2 | F#5 4 |
            """,
            rim with
            {
                Gain = 0.42,
                Pan = 0.2,
            }
        );
        return song;
    }
}
