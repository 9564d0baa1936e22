/*
 * Writes a short song that does not loop: three bars of notes at half a second a beat, then an
 * empty fourth bar in which the last chord can ring out.
 */
namespace Vimra.Packer;

/// <summary>The sting after a won stage: both arcs of the theme in four seconds, and a chord that opens.</summary>
public sealed class StageClearMusic : Piece
{
    public override double Loudness => -16;
    public override bool Loops => false;

    public override Song Write()
    {
        var song = new Song(120, 4, loops: false) { Room = 2.6 };
        var chords = Chord.Read("Gadd9 2 A/G 2 | D/F# 1 Gadd9 1 Asus4 2 | Dadd9 3", low: 57, high: 76);
        const string Theme = "A4 .75 B4 .25 E5 1 D5 .5 A4 1.5 | A4 .75 G4 .25 D4 1 E4 .5 A4 1.5 | D5 3 - 1 |";
        song.Hold(Instruments.Pad, bar: 1, chords, new(Gain: 0.3, Room: 0.5, Width: 0.7));
        song.Play(Instruments.Horn, bar: 1, Theme, new(0.6, Room: 0.45, Width: 0.2));
        song.Play(Instruments.Bell, 1, Theme, new(0.28, Pan: 0.2, Room: 0.6, Echo: 0.2), move: 12);
        // The three-beat Dadd9 gets two notes, on its first and third beat; the shorter chords get
        // one.
        song.Bass(Instruments.Bass, bar: 1, chords, "0 -", step: 1, new(0.6, Room: 0.1));
        // Twelve quarter beats fill the last chord exactly: eight notes climb through two octaves,
        // then one beat is silent.
        song.Break(
            Instruments.Harp,
            bar: 3,
            chords[^1..],
            "0 1 2 3 4 5 6 7 - - - -",
            step: 0.25,
            new(0.4, Pan: -0.2, Room: 0.5)
        );
        song.Beat(Drums.Boom, bar: 3, until: 4, "x...", new(0.5, Room: 0.4));
        song.Play(Drums.Wash, 2, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        return song;
    }
}
