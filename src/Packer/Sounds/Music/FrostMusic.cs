namespace Vimra.Packer;

/// <summary>
/// Glass and ice, around E. A pattern of glass runs and stops before each fourth beat; the theme is rubbed on the rim of a glass.
/// </summary>
public sealed class FrostMusic : Piece
{
    public override double Loudness => -20;

    public override Song Write()
    {
        var song = new Song(tempo: 128, bars: 44)
        {
            Room = 3,
            RoomGain = 0.7,
            RoomDark = 5500,
            MiddleCut = 0.4,
        };
        var still = Chord.Read("Em7 | Em7 | Cadd9 | Cadd9 | Am7 | Am7 | Bm7 | Bm7", low: 57, high: 76);
        var arc = Chord.Read("D | Em7 | Gadd9 | Bm7 | Am7 | Cadd9 | Em7 | D", 52, 69);
        var below = Chord.Read("Cadd9 | G | Am7 | Em7 | Cadd9 | G | Am7 | Bm7", 52, 69);
        var crack = Chord.Read("Em7 | Cadd9 | Am7 | Bm7", 57, 76);
        Chord[] home = [.. arc, .. below];

        const string Runs = "0 2 3 - 1 3 2 - 0 2 3 1 - - - -";
        ChannelStrip glass = new(Gain: 0.25, Pan: 0.15, Room: 0.45, Echo: 0.25, Width: 0.45),
            rim = new(0.55, Room: 0.5, Echo: 0.2, Width: 0.2),
            strings = new(0.48, Room: 0.25, Width: 0.55),
            bass = new(0.62, Room: 0.03),
            horn = new(0.62, Room: 0.4, Width: 0.2),
            kick = new(0.75, Room: 0.04);

        song.Break(Instruments.Bell, bar: 1, still, Runs, step: 0.25, glass);
        song.Break(Instruments.Bell, 9, [.. arc, .. below], Runs, 0.25, glass with { Gain = 0.2 });
        song.Break(Instruments.Harp, 25, crack, "3 - - 2 - - 1 - - - - - - - - -", 0.25, glass with { Gain = 0.42 });
        song.Break(Instruments.Bell, 29, home, Runs, 0.25, glass with { Gain = 0.2 });
        song.Break(Instruments.Strings, 17, below, "0 - 2 - 1 - - -", 0.5, strings);
        song.Break(Instruments.Strings, 29, home, "0 2 1 3 2 1 3 2 0 3 1 2 - - - -", 0.25, strings);
        song.Hold(
            Instruments.Mist,
            bar: 1,
            [.. still, .. arc, .. below, .. crack, .. home],
            new(0.24, Room: 0.5, Width: 0.7)
        );

        song.Bass(Instruments.Bass, bar: 1, still, "0 - - -", step: 1, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, 9, [.. arc, .. below], "- 0 - 0 - 0 - 12", 0.5, bass);
        song.Bass(Instruments.Bass, 25, crack, "0 -", 2, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, 29, home, "0 0 12 0 0 12 - -", 0.5, bass);

        song.Beat(Drums.Kick, bar: 5, bars: 4, "x...............", kick with { Gain = 0.5 });
        song.Beat(Drums.Kick, 9, 16, "x...x...x.......", kick);
        song.Beat(Drums.Kick, 29, 16, "x...x...x.....o.", kick);
        song.Beat(Drums.Brush, 9, 16, "............x...", new(0.36, Pan: 0.05, Room: 0.35));
        song.Beat(Drums.Brush, 29, 16, "....x.......x...", new(0.36, Pan: 0.05, Room: 0.3));
        song.Beat(Drums.Sand, 5, 20, "o.x.o.x.o.x.....", new(0.48, Pan: -0.3, Room: 0.15));
        song.Beat(Drums.Sand, 29, 16, "oox.oox.oox.....", new(0.48, Pan: -0.3, Room: 0.15));
        song.Beat(Drums.Boom, 25, 4, "x...............", new(0.4, Room: 0.5));
        song.Beat(Drums.Tom, 29, 16, "x.....x.........", new(0.42, Pan: -0.2, Room: 0.35));
        song.Play(Drums.Wash, bar: 8, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, 28, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        const string Arc = "A4 3 B4 1 | E5 4 | D5 3 A4 1 | B4 4 | A4 3 C5 1 | E5 3 G5 1 | D5 2 B4 2 | A4 4 |";
        song.Play(Instruments.Rim, 9, Arc, rim);
        song.Play(
            Instruments.Rim,
            17,
            "A4 2 G4 2 | D4 4 | E4 3 G4 1 | B4 4 | E5 2 D5 2 | B4 4 | C5 2 A4 2 | F#4 4 |",
            rim
        );
        song.Play(Instruments.Horn, 29, Arc, horn, move: -12);
        song.Play(
            Instruments.Horn,
            37,
            "G3 3 A3 1 | D4 4 | C4 3 A3 1 | B3 4 | G3 3 C4 1 | D4 4 | E4 3 C4 1 | D4 4 |",
            horn
        );
        song.Play(
            Instruments.Rim,
            29,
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
