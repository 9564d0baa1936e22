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
        var song = new Song(tempo: 150, bars: 48)
        {
            Room = 3.2,
            RoomGain = 0.7,
            MiddleCut = 0.4,
        };
        var drift = Chord.Read("Bm7 8 Bm7 8 Gadd9 8 Em7 8", low: 50, high: 67);
        var arc = Chord.Read("Bm7 8 Em7 8 Gadd9 8 D 8 Bm7 8 Em7 8 Gadd9 8 Asus4 4 A 4", 50, 67);
        var letters = Chord.Read("Gadd9 8 D/F# 8 Em7 8 Bm7 8", 53, 71);

        ChannelStrip strings = new(Gain: 0.52, Room: 0.25, Width: 0.55),
            bass = new(0.62, Room: 0.03),
            bow = new(0.7, Room: 0.5, Width: 0.15),
            horn = new(0.5, Room: 0.45, Width: 0.2),
            hull = new(0.5, Pan: -0.15, Room: 0.45),
            kick = new(0.75, Room: 0.04);

        const string Limp = "0 - - 2 - - 1 - - 3 - - 2 - 1 -";
        song.Break(Instruments.Strings, bar: 1, drift, Limp, step: 0.5, strings with { Gain = 0.54 });
        song.Break(Instruments.Strings, 9, arc, Limp, 0.5, strings);
        song.Break(
            Instruments.Harp,
            25,
            letters,
            "0 2 3 4 3 2 1 2",
            0.5,
            new(0.4, Pan: 0.3, Room: 0.4, Echo: 0.3, Width: 0.3)
        );
        song.Break(Instruments.Strings, 33, arc, "0 2 1 3 2 1 3 2 1 3 2 1 3 2 0 2", 0.5, strings);
        song.Hold(Instruments.Pad, bar: 1, [.. drift, .. arc, .. letters, .. arc], new(0.25, Room: 0.45, Width: 0.8));
        song.Bass(Instruments.Bass, bar: 1, drift, "0 - - -", step: 2, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, 9, arc, "0 - 0 0 - 0 0 - 0 0 - 0 12 - 7 -", 0.5, bass);
        song.Bass(Instruments.Bass, 25, letters, "0 - 0 -", 2, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, 33, arc, "0 0 12 0 0 12 0 0 12 0 0 12 0 12 7 12", 0.5, bass);

        const string Thuds = "A4 1.5 A4 1.5 A4 1.5 A4 1.5 A4 2 |";
        for (int bar = 5; bar <= 48; bar += 2)
            if (bar is < 25 or > 32)
                song.Play(Drums.Hull, bar, Thuds, bar < 9 ? hull with { Gain = 0.38 } : hull);
        song.Beat(Drums.Kick, bar: 9, bars: 16, "x.......x.......", kick);
        song.Beat(Drums.Kick, 33, 16, "x...x...x...x...", kick);
        song.Beat(Drums.Brush, 9, 16, "........x.......", new(0.34, Pan: 0.05, Room: 0.35));
        song.Beat(Drums.Brush, 33, 16, "........x.....o.", new(0.38, Pan: 0.05, Room: 0.3));
        song.Beat(Drums.Sand, 9, 16, "x...x...x...x...", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Sand, 29, 20, "o.x.o.x.o.x.o.x.", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Boom, 25, 8, "x...............", new(0.32, Room: 0.5));
        song.Beat(Drums.Tom, 32, 1, "x.....x...x.x.xx", new(0.5, Pan: 0.3, Room: 0.35));
        song.Play(Drums.Wash, bar: 8, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, 32, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        for (int bar = 1; bar <= 32; bar += 2)
            song.Play(Instruments.Keys, bar, "- 4 | - 1 B4 .5 B4 .5 - 2 |", new(0.5, Pan: 0.5, Room: 0.6, Echo: 0.5));

        const string Arc = """
            A3 6 B3 2 | E4 8 | D4 6 A3 2 | A3 8 |
            B3 3 D4 3 F#4 2 | E4 6 G4 2 | D4 3 B3 3 G3 2 | D4 4 C#4 4 |
            """;
        song.Play(Instruments.Bow, 9, Arc, bow);
        // Letters that were never sent: the answer below the line
        song.Play(
            Instruments.Keys,
            25,
            "A4 3 G4 1 D4 4 | F#4 3 A4 5 | B4 3 G4 1 E4 4 | F#4 4 D4 4 |",
            new(0.62, Pan: -0.15, Room: 0.45, Echo: 0.3)
        );
        song.Play(Instruments.Bow, 33, Arc, bow);
        song.Play(Instruments.Horn, 33, Arc, horn);
        song.Play(
            Instruments.Singer,
            33,
            """
            F#5 6 D5 2 | G5 6 B4 2 | B4 4 D5 4 | F#5 6 D5 2 |
            D5 3 F#5 3 A5 2 | G5 6 B4 2 | G5 4 D5 4 | E5 8 |
            """,
            new(0.38, Pan: 0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }
}
