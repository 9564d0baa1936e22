/*
 * Writes a looping song of 40 bars, 80 seconds at tempo 120, in five parts whose first bars are
 * constants. Write adds chords, bass, drums and tunes to one Song, and Changes works out the bell
 * tune as text that Song.Play reads like any other. The lengths of the chord lists and tunes must
 * fit the distances between the constants, as nothing checks this. The mixing desk draws its small
 * shifts in time and strength in the order of the notes, so moving a call alters the shifts of all
 * notes behind it.
 */
namespace Vimra.Packer;

/// <summary>
/// Bells and towers, on the notes of G around D. Eight bells ring changes: first down the scale, then in every bar
/// each bell trades places with a neighbour, until they come home after sixteen. The theme walks below in long notes.
/// </summary>
public sealed class TowerMusic : Piece
{
    public override double Loudness => -20;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 8,
            Answer = Theme + 8,
            Calm = Answer + 8,
            Finale = Calm + 4,
            End = Finale + 12;
        var song = new Song(tempo: 120, bars: End - 1)
        {
            Room = 2.6,
            RoomGain = 0.65,
            MiddleCut = 0.4,
        };
        var far = Chord.Read("D | G/D | C/D | G/D | D | Em7 | C | D", low: 50, high: 67);
        var arc = Chord.Read("D | G | C | G/B | D | Em7 | C | D", 50, 67);
        var below = Chord.Read("Am7 | G | Em7 | Am7 | C | D | Em7 | D", 50, 67);
        var ninth = Chord.Read("Bm7 | Gadd9 | Em7 | Asus4", 50, 69);
        var last = Chord.Read("Em7 | C | G | Asus4", 50, 67);
        // Twelve chords, one to a bar, to fill the twelve bars from Finale to End.
        Chord[] home = [.. arc, .. last];

        ChannelStrip bells = new(Gain: 0.42, Pan: 0.2, Room: 0.4, Width: 0.35),
            strings = new(0.46, Room: 0.25, Width: 0.55),
            bass = new(0.62, Room: 0.03),
            choir = new(1, Room: 0.5, Width: 0.4),
            horn = new(0.3, Room: 0.4, Width: 0.2),
            kick = new(0.75, Room: 0.04);

        // Sixteen rows, one to a bar, ring through Intro and Theme. The next change would bring
        // back the first row, but there the bells stop.
        song.Play(Instruments.Chime, Intro, Changes(bars: Answer - Intro), bells);
        song.Play(
            Instruments.Chime,
            Calm,
            "D3 4 | D3 4 | D3 4 | D3 2 D3 2 |",
            new(0.62, Room: 0.6, Echo: 0.2, Width: 0.2)
        );
        // Begins down the scale again, as each call starts from a fresh row, and ends after twelve
        // of the sixteen rows.
        song.Play(Instruments.Chime, Finale, Changes(End - Finale), bells);
        song.Break(Instruments.Strings, Theme, arc, "0 - - 2 - - 1 -", step: 0.5, strings);
        song.Break(Instruments.Strings, Answer, below, "0 2 1 3 2 1 3 2", 0.5, strings);
        song.Break(Instruments.Strings, Finale, home, "0 - 2 1 0 - 2 3 0 - 2 1 3 - 2 1", 0.25, strings);
        // The lists last 8, 8, 8, 4 and 12 bars, together the 40 of the song, so the pad never
        // pauses. A part that grows needs more chords here as well.
        song.Hold(
            Instruments.Pad,
            Intro,
            [.. far, .. arc, .. below, .. ninth, .. home],
            new(0.25, Room: 0.4, Width: 0.8)
        );
        song.Bass(Instruments.Bass, Intro, far, "0 - - -", step: 1, bass with { Gain = 0.5 });
        // Numbers in a bass pattern are semitones, not voices as in Break: 12 is the octave above
        // the bass of the chord, and 7 in the Finale is the fifth.
        song.Bass(Instruments.Drive, Theme, [.. arc, .. below], "0 - 0 0 - 0 12 -", 0.5, bass);
        song.Bass(Instruments.Bass, Calm, ninth, "0 -", 2, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, Finale, home, "0 0 12 0 0 0 12 7", 0.5, bass);

        // Sixteen signs to a bar make each a quarter of a beat. This one gives a single soft kick
        // per bar in the four bars before Theme.
        song.Beat(Drums.Kick, Theme - 4, until: Theme, "x...............", kick with { Gain = 0.5 });
        song.Beat(Drums.Kick, Theme, Calm, "x.......x..o....", kick);
        song.Beat(Drums.Kick, Finale, End, "x...x...x...x...", kick);
        song.Beat(Drums.Brush, Theme, Calm, "....x.......x...", new(0.34, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Brush, Finale, End, "....x.......x..o", new(0.36, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Sand, Theme, Calm, "..x...x...x...x.", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Sand, Finale, End, "oox.oox.oox.oox.", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Boom, Calm, Finale, "x...............", new(0.36, Room: 0.5));
        // A fill in the last bar before Calm, with hits 2.5, 3, 3.5 and 3.75 beats after its
        // start.
        song.Beat(Drums.Tom, Calm - 1, Calm, "..........x.x.xx", new(0.5, Pan: 0.3, Room: 0.35));
        // Hits at 0, 1.5 and 3 beats, which cuts the bar into three, three and two half beats
        // against the even kick.
        song.Beat(Drums.Tom, Finale, End, "x.....x.....x...", new(0.42, Pan: -0.2, Room: 0.35));
        // Played as a tune, the drum gets a note of four beats that ends where Theme begins; Beat
        // would give it only the length of one step.
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        const string Arc = "A3 4 | B3 4 | E4 4 | D4 4 | A3 4 | B3 4 | G4 4 | F#4 4 |";
        song.Play(Instruments.Choir, Theme, Arc, choir);
        song.Play(
            Instruments.Singer,
            Answer,
            "A4 3 G4 1 | D4 4 | E4 3 G4 1 | A4 4 | G4 2 E5 2 | D5 3 A4 1 | B4 2 G4 2 | A4 4 |",
            new(0.54, Pan: -0.1, Room: 0.5, Echo: 0.2)
        );
        // The ninth bell, alone
        song.Play(Instruments.Singer, Calm, "- 2 A4 2 | B4 4 | - 2 D5 2 | E5 4 |", new(0.34, Room: 0.6, Echo: 0.3));
        // Four bars more than Arc, to last as long as home. Arc must end with its bar line, or its
        // last bar would run into the first one added here.
        const string Whole = Arc + "G4 4 | E4 4 | D4 4 | E4 4 |";
        song.Play(Instruments.Choir, Finale, Whole, choir with { Gain = 0.8 });
        song.Play(Instruments.Horn, Finale, Whole, horn);
        song.Play(Instruments.Horn, Finale, Whole, horn, move: -12);
        song.Play(
            Instruments.Singer,
            Finale,
            """
            F#5 3 A5 1 | G5 2 D5 2 | G5 4 | D5 3 B4 1 | F#5 3 A5 1 | G5 2 B4 2 | E5 4 | D5 4 |
            B4 2 D5 2 | G5 4 | B4 2 D5 2 | A4 4 |
            """,
            new(0.36, Pan: -0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }

    /// <summary>Eight bells, a row to a bar. Neighbours trade places, from the first bell and from the second in turn.</summary>
    static string Changes(int bars)
    {
        // Highest bell first, so the unchanged row is the scale going down.
        string[] row = ["D5", "C5", "B4", "A4", "G4", "F#4", "E4", "D4"];
        string tune = "";
        for (int bar = 0; bar < bars; bar++)
        {
            // Eight bells of half a beat make the four beats that Play demands of a bar. The space
            // behind each length keeps it apart from the next bell.
            tune += string.Concat(row.Select(static bell => $"{bell} .5 ")) + "|";
            // Even bars swap places 0-1, 2-3, 4-5 and 6-7; odd bars swap 1-2, 3-4 and 5-6 and
            // leave both ends alone. D5 C5 B4 A4 thus becomes C5 D5 A4 B4, and after the next swap
            // the row begins C5 A4 D5. Without the turn between even and odd, the second swap
            // would only undo the first.
            for (int i = bar % 2; i + 1 < row.Length; i += 2)
                (row[i], row[i + 1]) = (row[i + 1], row[i]);
        }
        return tune;
    }
}
