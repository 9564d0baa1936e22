/*
 * Writes a looping song of 24 bars, 90 seconds at tempo 64, in three parts of eight bars. One
 * chord list per part carries mist, pad, bass and harp, while bell and singer share the tunes.
 * VigilRestMusic reuses Write and removes just these two, so whatever should stay in the rest
 * version must be given to other instruments.
 */
namespace Vimra.Packer;

/// <summary>The lobby of the night, on the white keys around A: wide, cool, and awake.</summary>
public class VigilMusic : Piece
{
    /// <summary>
    /// VigilRestMusic is set 2 below this value and follows it.
    /// </summary>
    public override double Loudness => -23;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Theme = 1,
            Answer = Theme + 8,
            Finale = Answer + 8,
            End = Finale + 8;
        var song = new Song(tempo: 64, bars: End - 1)
        {
            Room = 4.5,
            RoomGain = 0.75,
            RoomDark = 5500,
        };
        // Only the last bar of each list is split, so up to there an index is also the number of
        // bars from the start: watch[2..] belongs at Theme + 2, and watch[4..] at Theme + 4.
        var watch = Chord.Read("Dm7 | Am7 | Fmaj7 | Em7 | Dm7 | F6 | Am7 | Esus4 2 Em 2");
        var lamp = Chord.Read("Fmaj7 | G | Em7 | Am7 | Dm7 | Em7 | Fmaj7 | Gsus4 2 G 2");
        var round = Chord.Read("Dm7 | Am7 | Fmaj7 | Em7 | Dm7 | Am7 | Fmaj7 | Em7 2 Am7 2");

        ChannelStrip mist = new(Gain: 0.28, Room: 0.6, Width: 0.45),
            bells = new(0.5, Pan: 0.15, Room: 0.6, Echo: 0.5),
            bass = new(0.55, Room: 0.1);
        song.Hold(Instruments.Mist, Theme, [.. watch, .. lamp, .. round], mist);
        // Eight bars of lamp and six of round: the pad leaves two bars before the end, together
        // with the boom, so the loop returns to the thin sound of its start.
        song.Hold(Instruments.Pad, Answer, [.. lamp, .. round[..6]], new(0.22, Room: 0.5, Width: 0.5));
        song.Bass(Instruments.Bass, Theme + 2, [.. watch[2..], .. lamp, .. round], "0 - - -", step: 1, bass);
        // A four-beat chord gets voice 3 after one beat and voice 1 after two and a half. The
        // two-beat chords of the last bar end before voice 1 is reached.
        song.Break(
            Instruments.Harp,
            Theme + 4,
            watch[4..],
            "- - 3 - - 1 - -",
            step: 0.5,
            new(0.3, Pan: -0.4, Room: 0.6, Echo: 0.5)
        );
        song.Break(Instruments.Harp, Answer, lamp, "0 - 3 - 2 - 5 -", 0.5, new(0.34, Pan: -0.3, Room: 0.6, Echo: 0.4));
        // Opens each chord on its lowest voice an octave up, since 4 is voice 0 plus twelve
        // semitones.
        song.Break(Instruments.Harp, Finale, round, "4 2 3 1 - - 2 -", 0.5, new(0.34, Pan: -0.3, Room: 0.6, Echo: 0.4));
        song.Beat(Drums.Boom, Answer, until: Finale + 6, "x...............", new(0.25, Room: 0.6));

        // The arc below the line
        const string Below = """
            A4 1.5 G4 .5 D4 2 | E4 1 A4 3 | A4 1.5 G4 .5 C4 2 | D4 1 E4 1 G4 2 |
            D5 3 C5 1 | A4 4 | E5 2 D5 1 A4 1 | B4 4 |
            """;
        // The tune is written in the range of the singer and sounds an octave higher.
        song.Play(Instruments.Bell, Theme, Below, bells, move: 12);
        // A lower voice answers; in its fifth bar the arc of the day appears
        song.Play(
            Instruments.Singer,
            Answer,
            """
            C5 3 B4 1 | D5 2 B4 2 | G4 1.5 A4 .5 B4 2 | C5 1 G4 3 |
            A4 1.5 B4 .5 E5 2 | D5 1 B4 3 | A4 2 G4 1 E4 1 | D4 3 - 1 |
            """,
            new(0.52, Pan: -0.1, Room: 0.6, Echo: 0.35, Width: 0.15)
        );
        // The first two bars repeat those of Below, then the tune goes its own way and sinks to
        // its last note, while the singer holds long notes beneath it.
        song.Play(
            Instruments.Bell,
            Finale,
            """
            A4 1.5 G4 .5 D4 2 | E4 1 A4 3 | C5 2 A4 2 | G4 1 E4 3 |
            D5 1.5 C5 .5 G4 2 | E4 1 A4 3 | A4 2 G4 1 C4 1 | B3 2 A3 2 |
            """,
            bells,
            move: 12
        );
        song.Play(
            Instruments.Singer,
            Finale,
            "F4 4 | E4 2 C4 2 | E4 3 D4 1 | B3 4 | A3 4 | C4 4 | A3 4 | B3 2 C4 2 |",
            new(0.5, Pan: -0.15, Room: 0.55, Echo: 0.2)
        );
        return song;
    }
}
