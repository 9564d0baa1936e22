/*
 * Builds a 48-bar piece at 144 beats a minute on a grid of three steps to a beat. Write names the
 * sections, reads their chords, and adds patterns, bass, mist and drums to one Song before the
 * lamps and the tunes. Keys and wood carry the tune through Theme and Answer, the singer is alone
 * with it in Calm, and horn and singer share the sixteen bars of Finale. Most drums and the wood
 * fall silent at Calm and come back by the finale, so the ranges of their calls have to move
 * together when a section does.
 */
namespace Vimra.Packer;

/// <summary>
/// Lamps in the dark, in A minor with a bright sixth. The bass walks, wood answers it off the beat, and lamps light up left
/// and right; in every fourth bar there is one too many.
/// </summary>
public sealed class LampMusic : Piece
{
    /// <summary>
    /// Twelve of these steps make a bar. At this tempo one step lasts about 0.14 seconds.
    /// </summary>
    const double Third = 1.0 / 3;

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
        var dark = Chord.Read("Am7 | D/A | Am7 | D/A | Am7 | D/A | Fmaj7 | Em7", low: 52, high: 69);
        var row = Chord.Read("Am7 | D | Em7 | Am7 | Fmaj7 | G | Em7 | Am7", 50, 67);
        var turn = Chord.Read("Fmaj7 | G | Em7 | Am7 | Dm7 | G | Bm7 | Em7", 50, 67);
        // Four chords of eight beats each make 32 beats, the eight bars of Calm. Counting the
        // chords gives half the number of bars here, so the length of this section has to be
        // checked in beats. The singer's line over it is written the same way, with eight beats
        // between its bar marks.
        var outage = Chord.Read("Am7 8 Fmaj7 8 Dm7 8 Em7 8", 52, 69);
        Chord[] home = [.. row, .. turn];

        ChannelStrip wood = new(Gain: 0.58, Pan: -0.2, Room: 0.3, Echo: 0.15, Width: 0.3),
            bass = new(0.52, Room: 0.04),
            strings = new(0.42, Room: 0.25, Width: 0.55),
            keys = new(0.95, Pan: 0.1, Room: 0.4, Echo: 0.2),
            horn = new(0.66, Room: 0.45, Width: 0.2),
            kick = new(0.7, Room: 0.04);

        // The last three steps start nothing, which leaves the fourth beat to the lamps. The
        // finale has no lamps, and its own pattern fills that beat.
        const string Steps = "0 - 2 - - 3 - - 1 - - -";
        song.Break(Instruments.Wood, Intro, [.. dark, .. row, .. turn], Steps, step: Third, wood);
        song.Break(Instruments.Wood, Finale, home, "0 - 2 - - 3 - - 1 3 - 2", Third, wood);
        song.Bass(Instruments.Bass, Intro, dark, "0 - 7 -", step: 1, bass with { Gain = 0.5 });
        song.Bass(Instruments.Bass, Theme, [.. row, .. turn], "0 7 12 7", 1, bass);
        // Four steps of two beats span one chord of eight, so the bass starts a single note in two
        // bars.
        song.Bass(Instruments.Bass, Calm, outage, "0 - - -", 2, bass with { Gain = 0.5 });
        song.Bass(Instruments.Drive, Finale, home, "0 - 0 7 - - 12 - 0 7 - 12", Third, bass);
        // The notes stand at steps 3, 6, 9 and 12, the last third of each beat, and so lean into
        // the beat that follows.
        song.Break(Instruments.Strings, Answer, turn, "- - 1 - - 2 - - 3 - - 2", Third, strings);
        song.Break(Instruments.Strings, Finale, home, "0 - 2 1 - 3 2 - 1 3 - 2", Third, strings);
        // The mist ties the sections together, so its chords must fill the piece: 8 + 8 + 8 + 8 +
        // 16 = 48 bars, with outage counting eight bars for its four chords.
        song.Hold(
            Instruments.Mist,
            Intro,
            [.. dark, .. row, .. turn, .. outage, .. home],
            new(0.24, Room: 0.5, Width: 0.7)
        );

        // Steps 1 and 7 are the first and third beats. The brush answers on steps 4 and 10, the
        // second and fourth.
        song.Beat(Drums.Kick, Theme, until: Calm, "x.....x.....", kick);
        song.Beat(Drums.Kick, Finale, End, "x..x..x..x.o", kick);
        song.Beat(Drums.Brush, Intro + 4, Calm, "...x.....x..", new(0.3, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Brush, Finale - 1, Finale, "o..o..o.oxxx", new(0.28, Room: 0.3));
        song.Beat(Drums.Brush, Finale, End, "...x.....x.o", new(0.35, Pan: 0.05, Room: 0.25));
        song.Beat(Drums.Sand, Theme, Calm, "x..x.ox..x.o", new(0.48, Pan: -0.3, Room: 0.1));
        // The sand stays out for the first four bars of Calm, where only Boom strikes, and returns
        // halfway through to lead back to the finale.
        song.Beat(Drums.Sand, Calm + 4, End, "x..x.ox..x.o", new(0.48, Pan: -0.3, Room: 0.1));
        song.Beat(Drums.Tom, Finale, End, "x....x.....o", new(0.42, Pan: -0.2, Room: 0.35));
        song.Beat(Drums.Boom, Calm, Calm + 4, "x...........", new(0.34, Room: 0.5));
        song.Play(Drums.Wash, Theme - 1, "A4 4", new(0.3, Room: 0.3, Width: 0.6));
        song.Play(Drums.Wash, Finale - 1, "A4 4", new(0.5, Room: 0.3, Width: 0.6));

        // The lamps glow instead of ringing, as sounds that ring are signals
        for (int bar = Intro; bar < Finale; bar += 4)
        {
            // E5 lights up on the fourth beat of the first and third bars of each group of four.
            // Rim needs 0.16 seconds to rise, so a note of one beat, about 0.42 seconds, glows
            // without a stroke.
            ChannelStrip lamp = new(0.4, Pan: -0.6, Room: 0.6, Echo: 0.35);
            song.Play(Instruments.Rim, bar, "- 3 E5 1 | - 4 | - 3 E5 1 |", lamp);
            // Starting a bar later on the other side, A5 answers in the second and fourth bars.
            // The E5 on the third beat of the last bar is the extra lamp. The loop ends with the
            // group at bar 29, whose last lamp falls in bar 32, just before the finale.
            song.Play(Instruments.Rim, bar + 1, "- 3 A5 1 | - 4 | - 2 E5 1 A5 1 |", lamp with { Pan = 0.6 });
        }

        // The arc below the line, on tiptoe
        const string Below =
            "A3 2 G3 2 | D3 3 - 1 | E3 3 G3 1 | A3 3 - 1 | C4 2 A3 2 | D4 3 B3 1 | G3 2 E3 2 | A3 3 - 1 |";
        const string Higher =
            "A4 2 C5 2 | B4 3 - 1 | G4 3 B4 1 | E4 3 - 1 | F4 2 D4 2 | B4 3 D5 1 | D5 2 A4 2 | B4 3 - 1 |";
        // Below is written low and raised an octave, A3 becoming A4. Wood doubles the same notes:
        // it gives a short knock whatever their length, while Keys holds them.
        song.Play(Instruments.Keys, Theme, Below, keys, move: 12);
        song.Play(Instruments.Wood, Theme, Below, wood, move: 12);
        song.Play(Instruments.Keys, Answer, Higher, keys);
        song.Play(Instruments.Wood, Answer, Higher, wood);
        // The light is out; somebody hums the other arc
        song.Play(
            Instruments.Singer,
            Calm,
            "A4 3 B4 1 E5 4 | A4 3 C5 1 G4 4 | F4 3 A4 1 D5 4 | B4 8 |",
            new(0.46, Room: 0.6, Echo: 0.35)
        );
        // The tune of Theme fits again because home begins with the same chords, row. It ends
        // after eight bars, and the next call takes over for the eight bars of turn.
        song.Play(Instruments.Horn, Finale, Below, horn, move: 12);
        song.Play(
            Instruments.Horn,
            Finale + 8,
            "A3 2 C4 2 | D4 3 B3 1 | E4 3 G4 1 | E4 3 - 1 | F4 2 A4 2 | G4 3 D4 1 | D4 2 F#4 2 | E4 3 - 1 |",
            horn
        );
        // Sixteen bars in one string, eight to a line, across both of the horn's phrases.
        song.Play(
            Instruments.Singer,
            Finale,
            """
            E5 4 | F#5 4 | G5 2 D5 2 | C5 4 | D5 4 | D5 2 G5 2 | B4 4 | C5 4 |
            A5 2 E5 2 | D5 4 | G5 2 B4 2 | C5 4 | D5 2 F5 2 | G5 4 | F#5 2 D5 2 | B4 4 |
            """,
            new(0.34, Pan: 0.2, Room: 0.55, Echo: 0.25)
        );
        return song;
    }
}
