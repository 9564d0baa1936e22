/*
 * Builds a slow boss track of 32 bars, 80 seconds at 96 beats a minute. Write reads the chords and
 * mixes, then adds ticking wood, strings, held chords, bass and drums, and the tunes last. Through
 * watch and abyss the bass stays on A while the chords change above it; in the theme and the
 * finale it follows their roots. Choir and horn share one low tune, Below, and the finale
 * lengthens it by Last just as home lengthens below by last.
 */
namespace Vimra.Packer;

/// <summary>
/// The fight with a boss in the dark, slow and wide, with the second half of the theme of <see cref="Piece"/>: low voices sing
/// it in A minor while wood ticks like a clock. Only the half step from A to Bb sounds sharp.
/// </summary>
public sealed class BossNightMusic : Piece
{
    public override double Loudness => -19;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 8,
            Calm = Theme + 8,
            Finale = Calm + 4,
            End = Finale + 12;
        var song = new Song(tempo: 96, bars: End - 1)
        {
            Room = 3.6,
            RoomGain = 0.7,
            MiddleCut = 0.35,
        };
        // The names after the slash hold the bass on A1, the lowest key Read can give it. Bars
        // three and seven need their Gm, since the choir, after its written rests, sings Bb there.
        var watch = Chord.Read("Am | Am | Gm/A | Am | Am | F/A | Gm/A | Am", low: 48, high: 65);
        // Below takes each of its notes from the chord under it: A and G over Am and Gm, D over
        // Dm, E and G over C. Change a chord and the tune has to follow.
        var below = Chord.Read("Am 2 Gm 2 | Dm | C | Am | F | Gm | Bb | Am", 48, 65);
        var abyss = Chord.Read("Am | Bb/A | Am | Bb/A", 52, 69);
        var last = Chord.Read("Dm | F | Gm | Bb", 48, 65);
        Chord[] home = [.. below, .. last];

        ChannelStrip clock = new(Gain: 0.5, Pan: 0.3, Room: 0.4, Echo: 0.2),
            strings = new(0.46, Room: 0.3, Width: 0.6),
            bass = new(0.58, Room: 0.03),
            choir = new(0.8, Room: 0.5, Width: 0.35),
            horn = new(0.44, Room: 0.45, Width: 0.3),
            drums = new(0.36, Room: 0.35);

        // A number stands on each half beat, with one more on the last quarter step, so the clock
        // runs evenly and hurries only into the next bar. In Calm two strokes a bar remain of
        // these nine.
        const string Ticks = "0 - 0 - 3 - 0 - 0 - 0 - 3 - 2 1";
        song.Break(Instruments.Wood, Intro, [.. watch, .. below], Ticks, step: 0.25, clock);
        song.Break(Instruments.Wood, Calm, abyss, "0 - - - 3 - - -", 0.5, clock);
        song.Break(Instruments.Wood, Finale, home, Ticks, 0.25, clock);
        // The numbers split the sixteen steps into 3 + 3 + 3 + 3 + 2 + 2, so the strings lean
        // across the even clock and meet it again at each new bar.
        song.Break(Instruments.Strings, Theme, below, "0 - - 1 - - 2 - - 1 - - 2 - 3 -", 0.25, strings);
        song.Break(
            Instruments.Strings,
            Finale,
            home,
            "0 1 2 1 3 2 1 2 0 1 2 1 3 2 3 2",
            0.25,
            strings with
            {
                Gain = 0.38,
            }
        );
        song.Hold(Instruments.Mist, Intro, [.. watch, .. below, .. abyss, .. home], new(0.24, Room: 0.6, Width: 0.8));
        song.Hold(Instruments.Pad, Theme, below, new(0.24, Room: 0.45, Width: 0.8));
        song.Hold(Instruments.Pad, Finale, home, new(0.26, Room: 0.45, Width: 0.8));
        song.Bass(Instruments.Bass, Intro, watch, "0 -", step: 2, bass with { Gain = 0.46 });
        song.Bass(Instruments.Drive, Theme, below, "0 - - 0 - - 0 - 0 - 0 - - - 12 0", 0.25, bass);
        song.Bass(Instruments.Bass, Calm, abyss, "0 -", 2, bass);
        song.Bass(Instruments.Drive, Finale, home, "0 0 - 0 0 - 0 0 - 0 0 - 0 0 12 0", 0.25, bass with { Gain = 0.5 });

        // The four Boom ranges leave no gap and no overlap, as each stops at the bar where the
        // next begins.
        song.Beat(Drums.Boom, Intro, until: Theme, "x...............", drums with { Gain = 0.34 });
        song.Beat(Drums.Boom, Theme, Calm, "x.........x.....", drums);
        song.Beat(Drums.Boom, Calm, Finale, "x.o.............", drums);
        song.Beat(Drums.Boom, Finale, End, "x.........x.....", drums);
        song.Beat(Drums.Kick, Theme, Calm, "x.....x...x.....", new(0.68, Room: 0.05));
        song.Beat(Drums.Kick, Finale, End, "x..x..x...x..x..", new(0.6, Room: 0.05));
        song.Beat(Drums.Brush, Theme, Calm, "........x.......", new(0.42, Room: 0.45));
        song.Beat(Drums.Brush, Finale, End, "........x......o", new(0.46, Room: 0.45));
        song.Beat(Drums.Tom, Finale - 1, Finale, "........x..x..xx", drums);
        song.Beat(Drums.Tom, Finale, End, "....x..x....x.ox", drums with { Pan = -0.25, Gain = 0.42 });
        // Enters in bar 13, halfway through the theme, and breaks off where the calm begins.
        song.Beat(Drums.Sand, Calm - 4, Calm, "x.o.x.o.x.o.x.o.", new(0.45, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Sand, Finale, End, "xoo.xoo.xoo.xoo.", new(0.45, Pan: -0.3, Room: 0.1));
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.4, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        song.Play(
            Instruments.Choir,
            Intro,
            "- 4 | - 4 | A3 2 Bb3 2 | A3 4 | - 4 | - 4 | A3 2 Bb3 2 | A3 4 |",
            choir with
            {
                Gain = 0.62,
            }
        );
        const string Below = "A3 2 G3 2 | D3 4 | E3 3 G3 1 | A3 4 | C4 2 A3 2 | Bb3 2 G3 2 | F3 2 D3 2 | E3 4 |";
        song.Play(Instruments.Choir, Theme, Below, choir);
        song.Play(Instruments.Horn, Theme, Below, horn);
        // Nothing but the clock, and far above it the other arc
        song.Play(
            Instruments.Bell,
            Calm,
            "A4 1.5 B4 .5 E5 2 | D5 1 Bb4 3 | A4 1.5 G4 .5 E4 2 | D4 1 F4 3 |",
            new(0.36, Room: 0.7, Echo: 0.6)
        );
        // Four bars over last, which bring the tune to the twelve bars of home. Its final F and D
        // both belong to the closing Bb.
        const string Last = "D4 2 A3 2 | C4 2 F4 2 | D4 2 Bb3 2 | F3 2 D4 2 |";
        song.Play(Instruments.Choir, Finale, Below + Last, choir with { Gain = 0.66 });
        song.Play(Instruments.Horn, Finale, Below + Last, horn);
        song.Play(Instruments.Horn, Finale, Below + Last, horn with { Gain = 0.22 }, move: -12);
        song.Play(
            Instruments.Singer,
            Finale,
            """
            E5 2 D5 2 | F5 3 D5 1 | G5 4 | E5 2 C5 2 | A5 2 F5 2 | G5 2 D5 2 | F5 4 | E5 4 |
            F5 2 D5 2 | A5 4 | G5 2 Bb4 2 | D5 4 |
            """,
            new(0.38, Pan: 0.2, Room: 0.6, Echo: 0.3)
        );
        return song;
    }
}
