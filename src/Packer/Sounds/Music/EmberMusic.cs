/*
 * Builds a 32-bar piece at 90 beats a minute by layering parts on one Song. Write fixes the first
 * bar of each section, reads the chords, sets up a channel strip for the parts that recur, and
 * then adds riff, bass, chord patterns, drums and tunes, each call naming its own starting bar.
 * The sections last eight, eight, four and twelve bars, and the chord lists and note strings are
 * written to exactly these lengths. Whoever moves a section has to lengthen or shorten its chords
 * and tunes with it.
 */
namespace Vimra.Packer;

/// <summary>
/// Ember and forge, in A minor, slow and heavy. One, two, three, and the fourth beat belongs to the hammer: no tune ever
/// stands there.
/// </summary>
public sealed class EmberMusic : Piece
{
    public override double Loudness => -20;

    public override Song Write()
    {
        // The bars in which the parts begin.
        const int Intro = 1,
            Theme = Intro + 8,
            Calm = Theme + 8,
            Finale = Calm + 4,
            End = Finale + 12;
        // Bars count from 1 and End is the first bar after the music, so the length is End - 1,
        // here 33 - 1 = 32.
        var song = new Song(tempo: 90, bars: End - 1)
        {
            Room = 2.4,
            RoomGain = 0.7,
            MiddleCut = 0.4,
        };
        var coals = Chord.Read("Am | Am | G/A | Am | F/A | G/A | Am | Am", low: 48, high: 65);
        var forge = Chord.Read("A5 | Dm7 | A5 | Em7 | F | C | Dm7 | Em7", 45, 69);
        var glow = Chord.Read("F6 | G | Am7 | Em7", 53, 72);
        var last = Chord.Read("F | G | Am | Em7", 48, 65);
        // Eight bars of forge and four of last fill the twelve bars from Finale to End.
        Chord[] home = [.. forge, .. last];

        ChannelStrip bass = new(Gain: 0.6, Room: 0.03),
            strings = new(0.46, Room: 0.25, Width: 0.55),
            horn = new(0.72, Room: 0.4, Width: 0.2),
            anvil = new(0.55, Pan: 0.25, Room: 0.55, Echo: 0.1),
            kick = new(0.75, Room: 0.04),
            tom = new(0.5, Pan: -0.2, Room: 0.35);

        // Each of the two bars adds up to four beats: .75 + .75 + .5 + .75 + .25 + 1, then .75 +
        // .75 + .5 + 1 + 1. The loop below steps by 2 because the riff is two bars long.
        const string Riff = "A1 .75 A1 .75 C2 .5 D2 .75 E2 .25 - 1 | A1 .75 A1 .75 G1 .5 A1 1 - 1 |";
        for (int bar = Intro; bar < Theme; bar += 2)
            song.Play(Instruments.Drive, bar, Riff, bass with { Gain = 0.78 });
        // Sixteen steps of a quarter beat fill a bar. The last four start nothing, which leaves
        // the fourth beat to the anvil.
        song.Bass(Instruments.Drive, Theme, forge, "0 - 0 0 - 0 12 - 0 - 7 0 - - - -", step: 0.25, bass);
        song.Bass(Instruments.Bass, Calm, glow, "0 - - -", 1, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, Finale, home, "0 - 0 0 - 0 12 - 0 - 7 0 12 0 - -", 0.25, bass);
        // There is one chord to a bar here, so coals[4..] begins with the chord of bar 5, where
        // the strings enter.
        song.Break(Instruments.Strings, Intro + 4, coals[4..], "0 - - 1 - - 2 - - - - - - - - -", step: 0.25, strings);
        song.Break(Instruments.Strings, Theme, forge, "0 - 2 1 - 2 3 - 2 - 1 2 - - - -", 0.25, strings);
        song.Break(Instruments.Strings, Finale, home, "0 2 1 3 2 1 3 2 0 3 1 2 - - - -", 0.25, strings);
        song.Break(
            Instruments.Harp,
            Calm,
            glow,
            "0 1 2 3 4 3 2 1",
            0.5,
            new(0.46, Pan: 0.3, Room: 0.4, Echo: 0.3, Width: 0.3)
        );
        // The pad sounds from the first bar to the last, so its chords must add up to the whole
        // piece: 8 + 8 + 4 + 12 = 32 bars. A missing chord would shift the later ones against the
        // other parts.
        song.Hold(Instruments.Pad, Intro, [.. coals, .. forge, .. glow, .. home], new(0.27, Room: 0.4, Width: 0.8));

        song.Beat(Drums.Anvil, Intro, until: Theme, "............x...", anvil with { Gain = 0.42 });
        song.Beat(Drums.Anvil, Theme, Calm, "............x...", anvil);
        song.Beat(Drums.Anvil, Calm, Finale, "............o...", anvil with { Gain = 0.45 });
        song.Beat(Drums.Anvil, Finale, End, "............x..o", anvil);
        song.Beat(Drums.Kick, Theme - 4, Theme, "x.......x.......", kick with { Gain = 0.55 });
        song.Beat(Drums.Kick, Theme, Calm, "x...x...x.......", kick);
        song.Beat(Drums.Kick, Finale, End, "x..ox..ox..o....", kick);
        song.Beat(Drums.Tom, Theme, Calm, "x.....x...x.....", tom);
        // One bar of fill, bar 20, leads into the finale.
        song.Beat(Drums.Tom, Finale - 1, Finale, "x.....x...x.oxxx", tom);
        song.Beat(Drums.Tom, Finale, End, "x..x..x...x.....", tom);
        song.Beat(Drums.Boom, Theme, End, "............x...", new(0.34, Room: 0.35));
        song.Beat(Drums.Sand, Theme, Calm, "o.x.o.x.o.x.....", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Sand, Finale, End, "ooxoooxoooxo....", new(0.48, Pan: -0.3, Room: 0.1));
        // Wash ignores its pitch, so A4 only fills the place of a note. The length matters: over
        // four beats the noise swells through the bar before Theme, and it breaks on Theme's first
        // beat.
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        // The arc above the line, hammered
        const string Arc = """
            A3 1 B3 1 E4 1 - 1 | D4 1 C4 1 A3 1 - 1 | A3 1 B3 1 E4 1 - 1 | G4 1 E4 1 D4 1 - 1 |
            A3 1 C4 1 F4 1 - 1 | E4 1 D4 1 C4 1 - 1 | D4 1 D4 1 F4 1 - 1 | E4 3 - 1 |
            """;
        song.Play(Instruments.Horn, Theme, Arc, horn);
        // The answer below it, over the glow
        song.Play(
            Instruments.Keys,
            Calm,
            "A4 1.5 G4 .5 D4 2 | D4 1 B4 3 | C5 1.5 G4 .5 E4 2 | G4 4 |",
            new(0.62, Pan: -0.15, Room: 0.45, Echo: 0.3)
        );
        // Arc covers eight bars and the four added here complete the twelve of the finale. Arc
        // ends with its own bar mark, so the two strings join cleanly at a bar line.
        song.Play(
            Instruments.Horn,
            Finale,
            Arc + "C4 1 A3 1 F4 1 - 1 | D4 1 B3 1 G4 1 - 1 | E4 1 C4 1 A3 1 - 1 | B3 3 - 1 |",
            horn
        );
        // Eight bars and four, as in the horn's line. These long notes sound on through the fourth
        // beat, where the horn rests.
        song.Play(
            Instruments.Singer,
            Finale,
            """
            E5 4 | F5 2 D5 2 | E5 2 C5 2 | B4 4 | C5 2 A4 2 | G4 2 E5 2 | F5 2 A5 2 | G5 4 |
            A5 3 G5 1 | D5 4 | E5 3 C5 1 | D5 2 B4 2 |
            """,
            new(0.36, Pan: 0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }
}
