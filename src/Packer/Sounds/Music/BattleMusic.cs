/*
 * Builds a combat track of 40 bars, 80 seconds at its tempo. Write names the bar where each part
 * begins, reads the chords and mixes, then lays bass, broken and held chords, drums and melodies
 * over the same bars and returns the finished Song. Only arithmetic ties the layers together: a
 * progression must last as long as the bars it is laid over, and a melody must fit the chords
 * beneath it.
 */
namespace Vimra.Packer;

/// <summary>
/// The battle, in D minor at 120 beats a minute. The theme is sung low and the bows are short, so the middle stays
/// free for shots and signals.
/// </summary>
public sealed class BattleMusic : Piece
{
    public override double Loudness => -20;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 4,
            Answer = Theme + 8,
            Calm = Answer + 8,
            Finale = Calm + 8,
            End = Finale + 12;
        var song = new Song(tempo: 120, bars: End - 1)
        {
            Room = 2,
            RoomGain = 0.7,
            MiddleCut = 0.4,
        };
        // Each Read starts its voices afresh from low, here at 53, 57, 61 and 65. The cheapest Dm
        // within 50 to 67 is 53, 57, 62 and 65, where one voice moves by a half tone, and the
        // repeats keep it.
        var start = Chord.Read("Dm | Dm | Dm | Dm", low: 50, high: 67);
        // A number sets the beats of the chord before it, so F 2 C 2 shares one bar and nine
        // chords fill eight bars. The horn counts on it in bar seven, moving from F to E just as F
        // gives way to C.
        var arc = Chord.Read("Dm | Am7 | G | F | Dm | Am7 | F 2 C 2 | G", 50, 67);
        var below = Chord.Read("F | Dm | C | Am | F | Dm | G | Asus4 2 A 2", 50, 67);
        var calm = Chord.Read("Bbmaj7 | C | Dm7 | Dm7 | Bbmaj7 | C | Gm7 | Asus4 2 A 2", 53, 74);
        var last = Chord.Read("Bb | C | Dm | Asus4 2 A 2", 50, 67);
        // In bars, drive is 4 + 8 + 8 = 20, from Intro up to Calm, and home is 8 + 4 = 12, the
        // length of the finale.
        Chord[] drive = [.. start, .. arc, .. below],
            home = [.. arc, .. last];

        ChannelStrip strings = new(Gain: 0.5, Room: 0.25, Width: 0.55),
            bass = new(0.62, Room: 0.02),
            horn = new(0.72, Room: 0.4, Width: 0.2),
            kick = new(0.75, Room: 0.04);

        song.Bass(Instruments.Drive, Intro, drive, "0 0 12 0 0 12 0 7", step: 0.5, bass);
        song.Bass(Instruments.Bass, Calm, calm, "0 - - 0", 1, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, Finale, home, "0 0 12 0 0 12 0 7", 0.5, bass);

        // Three, three and two: the pulse that drives
        song.Break(Instruments.Strings, Intro, start, "0 - - 2 - - 1 -", step: 0.5, strings);
        song.Break(Instruments.Strings, Theme, [.. arc, .. below], "0 2 1 3 2 1 3 2", 0.5, strings);
        song.Break(
            Instruments.Harp,
            Calm,
            calm,
            "0 2 3 4 3 2 1 2",
            0.5,
            new(0.42, Pan: 0.3, Room: 0.4, Echo: 0.3, Width: 0.3)
        );
        // The slice counts chords, not bars. It meets Calm + 4 only because the first four chords
        // of calm fill a bar each.
        song.Break(Instruments.Strings, Calm + 4, calm[4..], "0 - - 2 - - 1 -", 0.5, strings);
        song.Break(
            Instruments.Strings,
            Finale,
            home,
            "0 2 1 3 2 1 3 2 0 3 1 2 3 1 2 3",
            0.25,
            strings with
            {
                Gain = 0.42,
            }
        );
        song.Hold(Instruments.Pad, Answer, [.. below, .. calm], new(0.24, Room: 0.4, Width: 0.8));
        song.Hold(Instruments.Pad, Finale, home, new(0.24, Room: 0.4, Width: 0.8));

        song.Beat(Drums.Kick, Intro, until: Calm, "x...x...x...x...", kick);
        // Stops at bar 28, so the brush roll there has no kick under it.
        song.Beat(Drums.Kick, Calm + 4, Finale - 1, "x.......x.......", kick);
        song.Beat(Drums.Kick, Finale, End, "x...x...x...x.o.", kick);
        song.Beat(Drums.Brush, Theme, Calm, "....x.......x...", new(0.34, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Brush, Finale - 1, Finale, "o.o.o.o.ooooxxxx", new(0.26, Room: 0.3));
        song.Beat(Drums.Brush, Finale, End, "....x.......x..o", new(0.36, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Sand, Intro + 2, Calm, "o.x.o.x.o.x.o.x.", new(0.5, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Sand, Calm + 4, End, "oox.oox.oox.ooxo", new(0.5, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Tom, Answer - 1, Answer, "..........x.x.xx", new(0.5, Pan: 0.3, Room: 0.35));
        song.Beat(Drums.Tom, Calm - 1, Calm, "x.....x.....x...", new(0.55, Pan: -0.2, Room: 0.4));
        song.Beat(Drums.Tom, Finale, End, "x.....x.....x...", new(0.42, Pan: -0.2, Room: 0.35));
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        // The arc above the line, in long notes
        const string Arc = """
            A3 3 B3 1 | E4 4 | D4 3 A3 1 | A3 4 |
            A3 1.5 A3 .5 B3 2 | E4 3 G4 1 | F4 1.5 F4 .5 E4 2 | D4 4 |
            """;
        // The finale appends four bars to Arc. That works because Arc ends in a bar mark: no line
        // break follows it in the raw string, so without the mark its last 4 would run into F4.
        song.Play(Instruments.Horn, Theme, Arc, horn);
        // The answer below it
        song.Play(
            Instruments.Horn,
            Answer,
            "A4 3 G4 1 | D4 4 | E4 1.5 E4 .5 G4 2 | A4 4 | A4 1.5 A4 .5 C5 2 | D5 4 | D5 1.5 D5 .5 B4 2 | D5 2 C#5 2 |",
            horn with
            {
                Gain = 0.6,
            }
        );
        song.Play(
            Instruments.Keys,
            Calm,
            """
            A4 1.5 Bb4 .5 F5 2 | E5 1 C5 3 | D5 1.5 E5 .5 A5 2 | G5 1 F5 3 |
            A4 1.5 Bb4 .5 F5 2 | E5 1 G5 3 | F5 1.5 D5 .5 Bb4 2 | A4 4 |
            """,
            new(0.55, Pan: -0.15, Room: 0.45, Echo: 0.3)
        );
        // Both at once: the arc in the horns, its mirror high above them
        song.Play(Instruments.Horn, Finale, Arc + "F4 3 G4 1 | E4 4 | A4 4 | D4 2 C#4 2 |", horn);
        song.Play(
            Instruments.Singer,
            Finale,
            """
            A5 3 G5 1 | E5 4 | D5 3 G5 1 | A5 4 | A5 3 F5 1 | G5 3 E5 1 | C5 2 G4 2 | B4 4 |
            D5 3 F5 1 | G5 4 | F5 3 E5 1 | E5 4 |
            """,
            new(0.36, Pan: 0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }
}
