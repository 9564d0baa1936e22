/*
 * Writes a looping song of 48 bars, 76.8 seconds at tempo 150. Nearly everything is thought in
 * pairs of bars: most chords last eight beats, and patterns and tunes run across the bar line
 * between them. Strings, drive and hull share one limping rhythm in Theme, Calm drops the hull and
 * drive, and Finale brings them back under an even kick. Parts start on odd bars, which keeps the
 * pairs aligned; a part with an odd number of bars would shift all that follow.
 */
namespace Vimra.Packer;

/// <summary>
/// Among wrecks and in tunnels, in B minor: three, three, three, three and four on an empty hull, and far away a buoy that
/// still blinks.
/// </summary>
public sealed class WreckMusic : Piece
{
    public override double Loudness => -20;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 8,
            Calm = Theme + 16,
            Finale = Calm + 8,
            End = Finale + 16;
        var song = new Song(tempo: 150, bars: End - 1)
        {
            Room = 3.2,
            RoomGain = 0.7,
            MiddleCut = 0.4,
        };
        // Lengths are given in beats: drift and letters fill 8 bars each, arc 16. The last pair of
        // arc is split into two chords of four beats.
        var drift = Chord.Read("Bm7 8 Bm7 8 Gadd9 8 Em7 8", low: 50, high: 67);
        var arc = Chord.Read("Bm7 8 Em7 8 Gadd9 8 D 8 Bm7 8 Em7 8 Gadd9 8 Asus4 4 A 4", 50, 67);
        var letters = Chord.Read("Gadd9 8 D/F# 8 Em7 8 Bm7 8", 53, 71);

        ChannelStrip strings = new(Gain: 0.52, Room: 0.25, Width: 0.55),
            bass = new(0.62, Room: 0.03),
            bow = new(0.7, Room: 0.5, Width: 0.15),
            horn = new(0.5, Room: 0.45, Width: 0.2),
            hull = new(0.5, Pan: -0.15, Room: 0.45),
            kick = new(0.75, Room: 0.04);

        // Sixteen half beats with notes at 0, 3, 6, 9, 12 and 14. On the split pair at the end of
        // arc the pattern starts anew after eight, so each of the two chords gets just 0, 3 and 6.
        const string Limp = "0 - - 2 - - 1 - - 3 - - 2 - 1 -";
        song.Break(Instruments.Strings, Intro, drift, Limp, step: 0.5, strings with { Gain = 0.54 });
        song.Break(Instruments.Strings, Theme, arc, Limp, 0.5, strings);
        song.Break(
            Instruments.Harp,
            Calm,
            letters,
            "0 2 3 4 3 2 1 2",
            0.5,
            new(0.4, Pan: 0.3, Room: 0.4, Echo: 0.3, Width: 0.3)
        );
        song.Break(Instruments.Strings, Finale, arc, "0 2 1 3 2 1 3 2 1 3 2 1 3 2 0 2", 0.5, strings);
        song.Hold(Instruments.Pad, Intro, [.. drift, .. arc, .. letters, .. arc], new(0.25, Room: 0.45, Width: 0.8));
        // With a step of two beats the pattern spans a whole chord, so one note of two beats
        // sounds every second bar.
        song.Bass(Instruments.Bass, Intro, drift, "0 - - -", step: 2, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, Theme, arc, "0 - 0 0 - 0 0 - 0 0 - 0 12 - 7 -", 0.5, bass);
        song.Bass(Instruments.Bass, Calm, letters, "0 - 0 -", 2, bass with { Gain = 0.5 });
        // The octave falls on every third half beat four times, then on every second, which keeps
        // the limp audible over the even kick.
        song.Bass(Instruments.Drive, Finale, arc, "0 0 12 0 0 12 0 0 12 0 0 12 0 12 7 12", 0.5, bass);

        // One measure of eight beats. Play accepts it because it asks only for a multiple of four.
        // The hits at 0, 1.5, 3, 4.5 and 6 beats meet the first five notes of Limp.
        const string Thuds = "A4 1.5 A4 1.5 A4 1.5 A4 1.5 A4 2 |";
        // Steps by two bars because Thuds is that long. It starts at bar 5, pauses from 25 to 32
        // and is softer before Theme.
        for (int bar = Intro + 4; bar < End; bar += 2)
            if (bar is < Calm or >= Finale)
                song.Play(Drums.Hull, bar, Thuds, bar < Theme ? hull with { Gain = 0.38 } : hull);
        song.Beat(Drums.Kick, Theme, until: Calm, "x.......x.......", kick);
        song.Beat(Drums.Kick, Finale, End, "x...x...x...x...", kick);
        song.Beat(Drums.Brush, Theme, Calm, "........x.......", new(0.34, Pan: 0.05, Room: 0.35));
        song.Beat(Drums.Brush, Finale, End, "........x.....o.", new(0.38, Pan: 0.05, Room: 0.3));
        song.Beat(Drums.Sand, Theme, Calm, "x...x...x...x...", new(0.48, Pan: -0.3, Room: 0.1));
        // Enters halfway through Calm and runs on through Finale, so the beat is already moving
        // when the kick returns.
        song.Beat(Drums.Sand, Calm + 4, End, "o.x.o.x.o.x.o.x.", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Boom, Calm, Finale, "x...............", new(0.32, Room: 0.5));
        song.Beat(Drums.Tom, Finale - 1, Finale, "x.....x...x.x.xx", new(0.5, Pan: 0.3, Room: 0.35));
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        // Two short notes in every second bar, from the start until Finale. In Calm they sound
        // along with the tune that the same instrument plays there, but with a place and echo of
        // their own.
        for (int bar = Intro; bar < Finale; bar += 2)
            song.Play(Instruments.Keys, bar, "- 4 | - 1 B4 .5 B4 .5 - 2 |", new(0.5, Pan: 0.5, Room: 0.6, Echo: 0.5));

        // Eight measures of eight beats make 16 bars, the length of both Theme and Finale, so the
        // bow can play it in either.
        const string Arc = """
            A3 6 B3 2 | E4 8 | D4 6 A3 2 | A3 8 |
            B3 3 D4 3 F#4 2 | E4 6 G4 2 | D4 3 B3 3 G3 2 | D4 4 C#4 4 |
            """;
        song.Play(Instruments.Bow, Theme, Arc, bow);
        // Letters that were never sent: the answer below the line
        song.Play(
            Instruments.Keys,
            Calm,
            "A4 3 G4 1 D4 4 | F#4 3 A4 5 | B4 3 G4 1 E4 4 | F#4 4 D4 4 |",
            new(0.62, Pan: -0.15, Room: 0.45, Echo: 0.3)
        );
        song.Play(Instruments.Bow, Finale, Arc, bow);
        song.Play(Instruments.Horn, Finale, Arc, horn);
        song.Play(
            Instruments.Singer,
            Finale,
            """
            F#5 6 D5 2 | G5 6 B4 2 | B4 4 D5 4 | F#5 6 D5 2 |
            D5 3 F#5 3 A5 2 | G5 6 B4 2 | G5 4 D5 4 | E5 8 |
            """,
            new(0.38, Pan: 0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }
}
