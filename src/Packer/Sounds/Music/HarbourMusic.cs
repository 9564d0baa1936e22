/*
 * Builds a 32-bar piece at 100 beats a minute from four sections of eight bars. Patterns for lute,
 * strings and driving bass move in thirds of a beat, and the drum patterns have twelve marks to a
 * bar to match. Write reads three chord lists, lays the accompaniment over them, and then adds the
 * chime in a loop over every second bar, the horn and the singer. Theme and Finale share the
 * chords of sail, so the horn's arc fits both, and the singer joins it the second time.
 */
namespace Vimra.Packer;

/// <summary>
/// A harbour at dawn, in D with a low seventh. Each beat falls into three, so that everything rocks like moored boats,
/// and a ship's bell strikes two.
/// </summary>
public sealed class HarbourMusic : Piece
{
    /// <summary>
    /// The 1.0 matters: 1 / 3 would be a division of integers and give 0. Twelve of these steps
    /// make a bar of four beats.
    /// </summary>
    const double Third = 1.0 / 3;

    public override double Loudness => -20;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 8,
            Answer = Theme + 8,
            Finale = Answer + 8,
            End = Finale + 8;
        var song = new Song(tempo: 100, bars: End - 1)
        {
            Room = 2.2,
            RoomGain = 0.7,
            MiddleCut = 0.4,
        };
        // A bar can hold two chords with their lengths in beats. Asus4 and A take two each and
        // together fill the eighth bar.
        var dawn = Chord.Read("Dadd9 | C/D | G/D | Dadd9 | Bm7 | C | Gadd9 | Asus4 2 A 2", low: 52, high: 69);
        var sail = Chord.Read("Dadd9 | Gadd9 | D | C | Bm7 | Gadd9 | Em7 | Asus4 2 A 2", 50, 67);
        var answer = Chord.Read("Gadd9 | Am7 | C | G/B | Em7 | D/F# | Gadd9 | Asus4 2 A 2", 50, 67);

        ChannelStrip lute = new(Gain: 0.42, Pan: 0.2, Room: 0.35, Echo: 0.1, Width: 0.35),
            strings = new(0.5, Room: 0.25, Width: 0.55),
            bass = new(0.62, Room: 0.03),
            horn = new(0.7, Room: 0.4, Width: 0.2),
            bell = new(0.42, Pan: -0.35, Room: 0.5, Echo: 0.2),
            kick = new(0.75, Room: 0.04);

        // Six thirds make two beats, so the pattern fits twice into a bar and once into each chord
        // of the divided last bar. The step only decides when notes start, 0.2 seconds apart at
        // this tempo: Lute ignores the length of its note and rings for two seconds.
        song.Break(Instruments.Lute, Intro, [.. dawn, .. sail], "0 1 2 3 2 1", step: Third, lute);
        song.Break(Instruments.Lute, Answer, [.. answer, .. sail], "0 2 3 4 3 2", Third, lute);
        song.Break(Instruments.Strings, Theme, sail, "0 - 1 2 - 1", Third, strings);
        // The one divided bar of answer is its last, so index 4 is still the chord of the fifth
        // bar and agrees with Answer + 4. A divided bar among the first four would break this,
        // here and in the bass.
        song.Break(Instruments.Strings, Answer + 4, [.. answer[4..], .. sail], "0 2 1 3 2 1", Third, strings);
        song.Hold(Instruments.Pad, Intro, [.. dawn, .. sail, .. answer, .. sail], new(0.24, Room: 0.4, Width: 0.8));
        song.Bass(Instruments.Bass, Intro, dawn, "0 - - 0", step: 1, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, Theme, sail, "0 - 0 7 - 12", Third, bass);
        song.Bass(Instruments.Bass, Answer, answer[..4], "0 - - 0", 1, bass with { Gain = 0.55 });
        song.Bass(Instruments.Drive, Answer + 4, [.. answer[4..], .. sail], "0 - 0 7 - 12", Third, bass);

        song.Beat(Drums.Kick, Theme - 4, until: Theme, "x...........", kick with { Gain = 0.55 });
        song.Beat(Drums.Kick, Theme, Answer, "x....ox.....", kick);
        // The answer opens thinly. For four bars there is one kick to a bar, and strings, brush
        // and driving bass wait until Answer + 4.
        song.Beat(Drums.Kick, Answer, Answer + 4, "x...........", kick);
        song.Beat(Drums.Kick, Answer + 4, End, "x..x.ox..x..", kick);
        song.Beat(Drums.Brush, Theme, Answer, "...x.....x..", new(0.34, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Brush, Answer + 4, End, "...x.....x.o", new(0.36, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Sand, Intro + 4, End, "x.ox.ox.ox.o", new(0.48, Pan: -0.3, Room: 0.1));
        // A fill in bar 16 alone, crowded into its last beat, to lead into the answer.
        song.Beat(Drums.Tom, Answer - 1, Answer, "......x.oxxx", new(0.5, Pan: 0.3, Room: 0.35));
        song.Beat(Drums.Tom, Finale, End, "x....x...x.o", new(0.42, Pan: -0.2, Room: 0.35));
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.35, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        // Two strokes, every other bar, and the horn of a ship that comes home
        for (int bar = Intro; bar < End; bar += 2)
            song.Play(Instruments.Chime, bar, "- 1 D4 .5 D4 2.5 |", bell);
        // The horn calls across bars 2 and 3, and again across 6 and 7. The rests are written out
        // because they put the calls in their places.
        song.Play(
            Instruments.Horn,
            Intro,
            "- 4 | - 2 A3 2 | D3 4 | - 4 | - 4 | - 2 G3 2 | D3 4 | - 4 |",
            horn with
            {
                Gain = 0.4,
            }
        );

        // The arc above the line, without haste
        const string Arc = """
            A3 1 B3 1 E4 2 | D4 1 A3 3 | A3 1 B3 1 F#4 2 | E4 2 C4 2 |
            D4 1 E4 1 F#4 2 | G4 2 D4 2 | E4 1 G4 1 B3 2 | D4 2 C#4 2 |
            """;
        // The last bar moves with its two chords: D4 is the fourth in Asus4, and C#4 is the third
        // of A.
        song.Play(Instruments.Horn, Theme, Arc, horn);
        // The answer below it, and then both
        song.Play(
            Instruments.Singer,
            Answer,
            """
            A4 1 G4 1 D4 2 | E4 1 A4 3 | C5 1 G4 1 D4 2 | D4 1 B4 3 |
            B4 1 D5 1 E5 2 | F#5 1 D5 1 A4 2 | B4 2 A4 2 | D5 2 C#5 2 |
            """,
            new(0.56, Pan: -0.1, Room: 0.5, Echo: 0.2)
        );
        song.Play(Instruments.Horn, Finale, Arc, horn);
        // Unlike the horn, the singer holds one note through the last bar; E belongs to both Asus4
        // and A.
        song.Play(
            Instruments.Singer,
            Finale,
            "F#5 2 A5 2 | D5 4 | D5 2 A5 2 | G5 4 | F#5 2 D5 2 | B4 2 D5 2 | G5 2 E5 2 | E5 4 |",
            new(0.38, Pan: 0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }
}
