namespace Vimra.Packer;

/// <summary>
/// A town by the water at night, in E minor: three, three and two, as oars go. Somebody practises behind a window, and the street
/// answers an octave lower.
/// </summary>
public sealed class CanalMusic : Piece
{
    public override double Loudness => -20;

    public override Song Write()
    {
        var song = new Song(tempo: 144, bars: 48)
        {
            Room = 2.8,
            RoomGain = 0.65,
            MiddleCut = 0.4,
        };
        var night = Chord.Read("Em7 | Em7 | Cadd9 | D | Em7 | Em7 | Am7 | Bm7", low: 50, high: 67);
        var row = Chord.Read("Em7 | G | D | Am7 | Cadd9 | G | Am7 | Bm7", 50, 67);
        var turn = Chord.Read("Cadd9 | D | Bm7 | Em7 | Am7 | D | Bm7 | Bm7", 50, 67);
        var empty = Chord.Read("Am7 8 Em7 8 Cadd9 8 Bm7 8", 52, 69);
        Chord[] home = [.. row, .. turn];

        ChannelStrip lute = new(Gain: 0.56, Pan: -0.25, Room: 0.3, Echo: 0.2, Width: 0.3),
            bass = new(0.54, Room: 0.04),
            strings = new(0.44, Room: 0.25, Width: 0.55),
            keys = new(0.85, Pan: 0.25, Room: 0.5, Echo: 0.25),
            bow = new(0.62, Room: 0.45, Width: 0.15),
            horn = new(0.6, Room: 0.45, Width: 0.2),
            kick = new(0.72, Room: 0.04);

        const string Oars = "0 - 2 3 - 2 1 -";
        song.Break(Instruments.Lute, bar: 1, [.. night, .. row, .. turn, .. empty], Oars, step: 0.5, lute);
        song.Break(Instruments.Lute, 33, home, "0 2 3 0 2 3 1 2", 0.5, lute);
        song.Bass(Instruments.Bass, bar: 1, night, "0 - - 0 - - 7 -", step: 0.5, bass with { Gain = 0.5 });
        song.Bass(Instruments.Bass, 9, home, "0 - - 0 - - 7 12", 0.5, bass);
        song.Bass(Instruments.Bass, 25, empty, "0 - - -", 2, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, 33, home, "0 - 0 0 - 0 7 12", 0.5, bass);
        song.Break(Instruments.Strings, 17, turn, "0 - - 2 - - 1 -", 0.5, strings);
        song.Break(Instruments.Strings, 33, home, "0 2 1 3 2 1 3 2", 0.5, strings);
        song.Hold(
            Instruments.Mist,
            bar: 1,
            [.. night, .. row, .. turn, .. empty, .. home],
            new(0.24, Room: 0.5, Width: 0.7)
        );

        song.Beat(Drums.Kick, bar: 9, bars: 16, "x.....x.....x...", kick with { Gain = 0.6 });
        song.Beat(Drums.Kick, 33, 16, "x.....x.....x.o.", kick);
        song.Beat(Drums.Brush, 9, 16, "............x...", new(0.3, Pan: 0.05, Room: 0.3));
        song.Beat(Drums.Brush, 33, 16, "....x.......x..o", new(0.35, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Sand, 5, 20, "x.o.x.o.x.o.x.o.", new(0.44, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Sand, 29, 20, "x.o.x.o.x.o.x.o.", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Tom, 33, 16, "x.....x.....o...", new(0.4, Pan: -0.2, Room: 0.35));
        song.Beat(Drums.Boom, 25, 8, "x...............", new(0.3, Room: 0.5));
        song.Play(Drums.Wash, bar: 8, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, 32, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        const string Window =
            "E4 2 D4 2 | B3 3 - 1 | A3 3 D4 1 | E4 3 - 1 | G4 2 E4 2 | D4 3 B3 1 | C4 2 E4 2 | D4 3 - 1 |";
        const string Street =
            "C4 2 G3 2 | A3 3 F#3 1 | D3 3 F#3 1 | G3 3 - 1 | C4 2 A3 2 | A3 3 D4 1 | B3 2 A3 2 | F#3 3 - 1 |";
        song.Play(Instruments.Keys, 9, Window, keys, move: 12);
        song.Play(Instruments.Bow, 17, Street, bow);
        // The player behind the window has stopped, and begins again with the first two notes.
        song.Play(Instruments.Keys, 25, "- 4 | E5 2 D5 2 | - 4 | E5 2 D5 2 | - 4 | E5 2 D5 2 | - 4 | - 4 |", keys);
        song.Play(Instruments.Horn, 33, Window, horn);
        song.Play(Instruments.Horn, 41, Street, horn);
        song.Play(
            Instruments.Singer,
            33,
            """
            E5 4 | D5 4 | F#5 2 D5 2 | C5 4 | E5 4 | D5 2 B4 2 | C5 4 | B4 4 |
            G5 4 | F#5 4 | D5 2 F#5 2 | E5 4 | E5 2 G5 2 | F#5 4 | D5 2 B4 2 | B4 4 |
            """,
            new(0.34, Pan: 0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }
}
