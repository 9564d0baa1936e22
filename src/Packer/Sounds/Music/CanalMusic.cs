/*
 * Builds a town track of 48 bars, 80 seconds at 144 beats a minute. Two tunes belong to two
 * progressions: Window lies over row and Street over turn, first on keys and bow, then one after
 * the other on the horn in the finale. Write joins row and turn into home, which serves the bass
 * from Theme on and the chords of the finale. In Calm the chords slow to two bars each, and the
 * keys play only the start of their tune.
 */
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
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 8,
            Answer = Theme + 8,
            Calm = Answer + 8,
            Finale = Calm + 8,
            End = Finale + 16;
        var song = new Song(tempo: 144, bars: End - 1)
        {
            Room = 2.8,
            RoomGain = 0.65,
            MiddleCut = 0.4,
        };
        var night = Chord.Read("Em7 | Em7 | Cadd9 | D | Em7 | Em7 | Am7 | Bm7", low: 50, high: 67);
        var row = Chord.Read("Em7 | G | D | Am7 | Cadd9 | G | Am7 | Bm7", 50, 67);
        var turn = Chord.Read("Cadd9 | D | Bm7 | Em7 | Am7 | D | Bm7 | Bm7", 50, 67);
        // The 8 makes each chord stand for two bars, so four chords fill the eight of Calm.
        // Without it each would last one bar, and lute and bass would run out of chords at bar 29.
        var empty = Chord.Read("Am7 8 Em7 8 Cadd9 8 Bm7 8", 52, 69);
        Chord[] home = [.. row, .. turn];

        ChannelStrip lute = new(Gain: 0.56, Pan: -0.25, Room: 0.3, Echo: 0.2, Width: 0.3),
            bass = new(0.54, Room: 0.04),
            strings = new(0.44, Room: 0.25, Width: 0.55),
            keys = new(0.85, Pan: 0.25, Room: 0.5, Echo: 0.25),
            bow = new(0.62, Room: 0.45, Width: 0.15),
            horn = new(0.6, Room: 0.45, Width: 0.2),
            kick = new(0.72, Room: 0.04);

        // Eight half beats in groups of 3 + 3 + 2, with a number opening each group, at steps one,
        // four and seven.
        const string Oars = "0 - 2 3 - 2 1 -";
        song.Break(Instruments.Lute, Intro, [.. night, .. row, .. turn, .. empty], Oars, step: 0.5, lute);
        song.Break(Instruments.Lute, Finale, home, "0 2 3 0 2 3 1 2", 0.5, lute);
        song.Bass(Instruments.Bass, Intro, night, "0 - - 0 - - 7 -", step: 0.5, bass with { Gain = 0.5 });
        song.Bass(Instruments.Bass, Theme, home, "0 - - 0 - - 7 12", 0.5, bass);
        // Four steps of two beats last as long as one chord of eight, so the bass strikes once for
        // each.
        song.Bass(Instruments.Bass, Calm, empty, "0 - - -", 2, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, Finale, home, "0 - 0 0 - 0 7 12", 0.5, bass);
        song.Break(Instruments.Strings, Answer, turn, "0 - - 2 - - 1 -", 0.5, strings);
        song.Break(Instruments.Strings, Finale, home, "0 2 1 3 2 1 3 2", 0.5, strings);
        song.Hold(
            Instruments.Mist,
            Intro,
            [.. night, .. row, .. turn, .. empty, .. home],
            new(0.24, Room: 0.5, Width: 0.7)
        );

        song.Beat(Drums.Kick, Theme, until: Calm, "x.....x.....x...", kick with { Gain = 0.6 });
        song.Beat(Drums.Kick, Finale, End, "x.....x.....x.o.", kick);
        song.Beat(Drums.Brush, Theme, Calm, "............x...", new(0.3, Pan: 0.05, Room: 0.3));
        song.Beat(Drums.Brush, Finale, End, "....x.......x..o", new(0.35, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Sand, Intro + 4, Calm, "x.o.x.o.x.o.x.o.", new(0.44, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Sand, Calm + 4, End, "x.o.x.o.x.o.x.o.", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Tom, Finale, End, "x.....x.....o...", new(0.4, Pan: -0.2, Room: 0.35));
        song.Beat(Drums.Boom, Calm, Finale, "x...............", new(0.3, Room: 0.5));
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        // The rests count too: B3 3 and a rest of 1 make the four beats of a bar. Leave one out
        // and the tune runs ahead of row from there on.
        const string Window =
            "E4 2 D4 2 | B3 3 - 1 | A3 3 D4 1 | E4 3 - 1 | G4 2 E4 2 | D4 3 B3 1 | C4 2 E4 2 | D4 3 - 1 |";
        const string Street =
            "C4 2 G3 2 | A3 3 F#3 1 | D3 3 F#3 1 | G3 3 - 1 | C4 2 A3 2 | A3 3 D4 1 | B3 2 A3 2 | F#3 3 - 1 |";
        // Raised by twelve half tones, E4 and D4 sound as E5 and D5. The keys in Calm write these
        // two notes at that height and so need no move.
        song.Play(Instruments.Keys, Theme, Window, keys, move: 12);
        song.Play(Instruments.Bow, Answer, Street, bow);
        // The player behind the window has stopped, and begins again with the first two notes.
        song.Play(Instruments.Keys, Calm, "- 4 | E5 2 D5 2 | - 4 | E5 2 D5 2 | - 4 | E5 2 D5 2 | - 4 | - 4 |", keys);
        song.Play(Instruments.Horn, Finale, Window, horn);
        // At Finale + 8 home passes from row to turn, so Street meets the same chords as in
        // Answer.
        song.Play(Instruments.Horn, Finale + 8, Street, horn);
        song.Play(
            Instruments.Singer,
            Finale,
            """
            E5 4 | D5 4 | F#5 2 D5 2 | C5 4 | E5 4 | D5 2 B4 2 | C5 4 | B4 4 |
            G5 4 | F#5 4 | D5 2 F#5 2 | E5 4 | E5 2 G5 2 | F#5 4 | D5 2 B4 2 | B4 4 |
            """,
            new(0.34, Pan: 0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }
}
