namespace Vimra.Packer;

/// <summary>After a lost stage: the arc below the line, slow, and it comes to rest. Not a punishment.</summary>
public sealed class StageFailedMusic : Piece
{
    public override double Loudness => -22;
    public override bool Loops => false;

    public override Song Write()
    {
        var song = new Song(75, 4, loops: false) { Room = 3 };
        var chords = Chord.Read("Dm7 2 Am7 2 | F6 2 Esus4 2 | Am7 3", low: 52, high: 72);
        song.Hold(Instruments.Mist, bar: 1, chords, new(Gain: 0.3, Room: 0.6, Width: 0.6));
        song.Play(
            Instruments.Keys,
            bar: 1,
            "A4 1.5 G4 .5 D4 2 | E4 2 D4 1 E4 1 | A3 3 - 1 |",
            new(0.8, Room: 0.5, Echo: 0.3)
        );
        song.Play(Instruments.Bell, 2, "- 2 A4 1 B4 1 | E5 3 - 1 |", new(0.2, Pan: 0.25, Room: 0.7, Echo: 0.4));
        song.Bass(Instruments.Bass, bar: 1, chords, "0 -", step: 1, new(0.5, Room: 0.1));
        return song;
    }
}
