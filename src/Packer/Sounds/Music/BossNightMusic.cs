namespace Vimra.Packer;

/// <summary>
/// A boss in the dark, after the manner of Vigil: slow, wide and awake. Wood ticks like a clock, low voices sing the
/// arc below the line, and a half step above A (Bb) is the only door.
/// </summary>
public sealed class BossNightMusic : Piece
{
    public override double Loudness => -19;

    public override Song Write()
    {
        var song = new Song(tempo: 96, bars: 32)
        {
            Room = 3.6,
            RoomGain = 0.7,
            MiddleCut = 0.35,
        };
        var watch = Chord.Read("Am | Am | Gm/A | Am | Am | F/A | Gm/A | Am", low: 48, high: 65);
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

        const string Ticks = "0 - 0 - 3 - 0 - 0 - 0 - 3 - 2 1";
        song.Break(Instruments.Wood, bar: 1, [.. watch, .. below], Ticks, step: 0.25, clock);
        song.Break(Instruments.Wood, 17, abyss, "0 - - - 3 - - -", 0.5, clock);
        song.Break(Instruments.Wood, 21, home, Ticks, 0.25, clock);
        song.Break(Instruments.Strings, 9, below, "0 - - 1 - - 2 - - 1 - - 2 - 3 -", 0.25, strings);
        song.Break(
            Instruments.Strings,
            21,
            home,
            "0 1 2 1 3 2 1 2 0 1 2 1 3 2 3 2",
            0.25,
            strings with
            {
                Gain = 0.38,
            }
        );
        song.Hold(Instruments.Mist, bar: 1, [.. watch, .. below, .. abyss, .. home], new(0.24, Room: 0.6, Width: 0.8));
        song.Hold(Instruments.Pad, 9, below, new(0.24, Room: 0.45, Width: 0.8));
        song.Hold(Instruments.Pad, 21, home, new(0.26, Room: 0.45, Width: 0.8));
        song.Bass(Instruments.Bass, bar: 1, watch, "0 -", step: 2, bass with { Gain = 0.46 });
        song.Bass(Instruments.Drive, 9, below, "0 - - 0 - - 0 - 0 - 0 - - - 12 0", 0.25, bass);
        song.Bass(Instruments.Bass, 17, abyss, "0 -", 2, bass);
        song.Bass(Instruments.Drive, 21, home, "0 0 - 0 0 - 0 0 - 0 0 - 0 0 12 0", 0.25, bass with { Gain = 0.5 });

        song.Beat(Drums.Boom, bar: 1, bars: 8, "x...............", drums with { Gain = 0.34 });
        song.Beat(Drums.Boom, 9, 8, "x.........x.....", drums);
        song.Beat(Drums.Boom, 17, 4, "x.o.............", drums);
        song.Beat(Drums.Boom, 21, 12, "x.........x.....", drums);
        song.Beat(Drums.Kick, 9, 8, "x.....x...x.....", new(0.68, Room: 0.05));
        song.Beat(Drums.Kick, 21, 12, "x..x..x...x..x..", new(0.6, Room: 0.05));
        song.Beat(Drums.Brush, 9, 8, "........x.......", new(0.42, Room: 0.45));
        song.Beat(Drums.Brush, 21, 12, "........x......o", new(0.46, Room: 0.45));
        song.Beat(Drums.Tom, 20, 1, "........x..x..xx", drums);
        song.Beat(Drums.Tom, 21, 12, "....x..x....x.ox", drums with { Pan = -0.25, Gain = 0.42 });
        song.Beat(Drums.Sand, 13, 4, "x.o.x.o.x.o.x.o.", new(0.45, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Sand, 21, 12, "xoo.xoo.xoo.xoo.", new(0.45, Pan: -0.3, Room: 0.1));
        song.Play(Drums.Wash, bar: 8, "A4 4", new(0.4, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, 20, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        song.Play(
            Instruments.Choir,
            1,
            "- 4 | - 4 | A3 2 Bb3 2 | A3 4 | - 4 | - 4 | A3 2 Bb3 2 | A3 4 |",
            choir with
            {
                Gain = 0.62,
            }
        );
        const string Below = "A3 2 G3 2 | D3 4 | E3 3 G3 1 | A3 4 | C4 2 A3 2 | Bb3 2 G3 2 | F3 2 D3 2 | E3 4 |";
        song.Play(Instruments.Choir, 9, Below, choir);
        song.Play(Instruments.Horn, 9, Below, horn);
        // Nothing but the clock, and far above it the other arc
        song.Play(
            Instruments.Bell,
            17,
            "A4 1.5 B4 .5 E5 2 | D5 1 Bb4 3 | A4 1.5 G4 .5 E4 2 | D4 1 F4 3 |",
            new(0.36, Room: 0.7, Echo: 0.6)
        );
        const string Last = "D4 2 A3 2 | C4 2 F4 2 | D4 2 Bb3 2 | F3 2 D4 2 |";
        song.Play(Instruments.Choir, 21, Below + Last, choir with { Gain = 0.66 });
        song.Play(Instruments.Horn, 21, Below + Last, horn);
        song.Play(Instruments.Horn, 21, Below + Last, horn with { Gain = 0.22 }, move: -12);
        song.Play(
            Instruments.Singer,
            21,
            """
            E5 2 D5 2 | F5 3 D5 1 | G5 4 | E5 2 C5 2 | A5 2 F5 2 | G5 2 D5 2 | F5 4 | E5 4 |
            F5 2 D5 2 | A5 4 | G5 2 Bb4 2 | D5 4 |
            """,
            new(0.38, Pan: 0.2, Room: 0.6, Echo: 0.3)
        );
        return song;
    }
}
