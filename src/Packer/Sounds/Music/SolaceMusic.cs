/*
 * Writes a looping song of 24 bars, 80 seconds at tempo 72, by adding notes to one Song part after
 * part. Three chord lists of eight bars each feed the pad, harp and bass, and tunes written as
 * text go on top. SolaceRestMusic calls the same Write and takes out singer, keys and bell, so
 * accompaniment given to one of these would be lost there.
 */
namespace Vimra.Packer;

/// <summary>The lobby of the day, in D major: first light, and nobody in a hurry.</summary>
public class SolaceMusic : Piece
{
    /// <summary>
    /// SolaceRestMusic takes 2 off this value, so a change here moves both.
    /// </summary>
    public override double Loudness => -23;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Theme = 1,
            Answer = Theme + 8,
            Finale = Answer + 8,
            End = Finale + 8;
        var song = new Song(tempo: 72, bars: End - 1) { Room = 3.2, RoomGain = 0.9 };
        // Each list has nine chords for eight bars, because one bar is split in two. In dawn that
        // is the fourth bar, so its fifth bar starts at index 5, not 4.
        var dawn = Chord.Read("Dadd9 | Bm7 | Gmaj7 | Asus4 2 A 2 | Bm7 | Gadd9 | Em7 | A7sus4");
        var day = Chord.Read("Gadd9 | A/G | F#m7 | Bm7 | Em7 | A7sus4 | D/F# | G 2 A 2");
        var high = Chord.Read("Dadd9 | Bm7 | F#m7 | Gmaj7 | Em7 | D/F# | Gadd9 | Asus4 2 A 2");

        ChannelStrip pad = new(Gain: 0.3, Room: 0.5, Width: 0.7),
            harp = new(0.42, Pan: 0.25, Room: 0.45, Echo: 0.15, Width: 0.35),
            bass = new(0.5, Room: 0.05);
        song.Hold(Instruments.Pad, Theme, [.. dawn, .. day, .. high], pad);
        // The pattern starts anew at each chord. Its eight half beats fill a four-beat chord,
        // while a two-beat chord gets only "0 - 2 -".
        song.Break(Instruments.Harp, Theme, dawn, "0 - 2 - 3 - 1 -", step: 0.5, harp);
        song.Break(Instruments.Harp, Answer, day, "0 2 3 1 4 3 2 1", 0.5, harp);
        song.Break(Instruments.Harp, Finale, high[..6], "0 2 4 3 5 4 3 2", 0.5, harp);
        song.Break(Instruments.Harp, Finale + 6, high[6..], "0 - 2 - 3 - 1 -", 0.5, harp);
        song.Bass(Instruments.Bass, Theme + 4, dawn[5..], "0 - - -", step: 1, bass);
        song.Bass(Instruments.Bass, Answer, [.. day, .. high[..6]], "0 - - 0", 1, bass);
        // Gadd9 lasts four beats and gets a note on its first and third; Asus4 and A get one each.
        song.Bass(Instruments.Bass, Finale + 6, high[6..], "0 -", 1, bass);

        // The arc above the line, first on the keys
        song.Play(
            Instruments.Keys,
            Theme,
            """
            A4 1.5 B4 .5 E5 2 | D5 1 A4 3 | A4 1.5 B4 .5 F#5 2 | E5 1 D5 1 C#5 2 |
            D5 1.5 E5 .5 A5 2 | G5 1 D5 3 | E5 1.5 F#5 .5 B4 2 | A4 4 |
            """,
            new(1, Pan: -0.1, Room: 0.45, Echo: 0.25)
        );
        // The answer below it
        song.Play(
            Instruments.Singer,
            Answer,
            """
            A4 2 G4 1 D4 1 | E4 3 - 1 | A4 1 B4 1 C#5 2 | D5 1.5 C#5 .5 B4 2 |
            B4 2 A4 1 G4 1 | A4 4 | F#4 1 A4 1 D5 2 | E5 1.5 D5 .5 C#5 1 B4 1 |
            """,
            new(0.6, Room: 0.5, Echo: 0.2, Width: 0.15)
        );
        // Both together, and home
        const string Noon = """
            A4 1.5 B4 .5 E5 2 | D5 1 A4 3 | C#5 1 E5 1 A5 2 | F#5 1.5 E5 .5 D5 2 |
            E5 1.5 F#5 .5 B5 2 | A5 1 F#5 1 E5 2 | A4 1.5 G4 .5 D4 2 | E4 1 A4 3 |
            """;
        song.Play(Instruments.Singer, Finale, Noon, new(0.58, Room: 0.5, Echo: 0.2, Width: 0.15));
        song.Play(Instruments.Bell, Finale, Noon, new(0.22, Pan: 0.3, Room: 0.6, Echo: 0.4), move: 12);
        song.Play(
            Instruments.Keys,
            Finale,
            "F#4 4 | F#4 2 D4 2 | E4 4 | D4 2 B3 2 | G4 4 | F#4 2 A4 2 | B3 4 | D4 2 C#4 2 |",
            new(0.5, Pan: -0.3, Room: 0.4)
        );
        return song;
    }
}
