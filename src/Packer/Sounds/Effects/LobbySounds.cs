/*
 * Builds each effect in code by laying short waves over one another. Effects pairs a name and a
 * loudness with a method that makes the wave; such a method starts from one layer, mixes in others
 * with With at offsets in seconds, and calls InRoom last where it wants an echo, so that all
 * layers share one room. Knock and Thud supply the blows, Glass the notes and Tone.Wind the air.
 * No state is kept between them, and the noise has fixed seeds.
 */
namespace Vimra.Packer;

/// <summary>
/// The great moments between two battles: boxes, upgrades, the league and the start of a flight. Glass over wood and air, on the
/// notes of the interface.
/// </summary>
public sealed class LobbySounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("upgrade", Loudness: -25, Upgrade),
            new("card-turn", -30, CardTurn),
            new("box-land", -22, BoxLand),
            new("box-open", -20, BoxOpen),
            new("league-rise", -22, () => League("D4", "G4", "A4", "D5", "G5")),
            new("guild-call", -26, GuildCall),
            new(
                "countdown-go",
                -22,
                () =>
                    Count("D5", fall: 1.1)
                        .With(Glass.Shine(seconds: 1, "D4", "A4"), gain: 0.15)
                        .InRoom(seconds: 1.2, amount: 0.25)
            ),
        ];

    /// <summary>The pieces gather faster and faster, and are one.</summary>
    static Wave Upgrade()
    {
        string[] notes = ["D4", "E4", "G4", "A4", "B4", "D5"];
        // The air swells for 0.65 s, so it peaks just before the blow at 0.66. That time is set by
        // hand: other notes or steps below move the blow but not the swell.
        var gathering = Tone.Wind(seconds: 0.75, middle: Curve.Slide(from: 300, to: 1600, seconds: 0.7), seed: 15)
            .Times(Curve.Breath(rise: 0.65, hold: 0, fall: 0.1) * 0.6);
        double at = 0;
        // The gaps shrink from 0.17 to 0.05, so the notes start at 0, 0.17, 0.316, 0.438, 0.536
        // and 0.61, and the last pass leaves the time at 0.66 for the blow. From a ninth note on
        // the gap would be negative and time would run backwards.
        for (int i = 0; i < notes.Length; at += 0.17 - 0.024 * i++)
            gathering = gathering.With(Glass.Touch(notes[i], fall: 0.2), at, gain: 0.4 + 0.08 * i);
        // The four notes start within 0.045 s and so are heard as one chord on the blow.
        return gathering
            .With(Thud(seconds: 0.5), at, gain: 0.9)
            .With(Glass.Run(step: 0.015, fall: 1.3, "D4", "A4", "D5", "A5"), at, gain: 0.8)
            .With(Glass.Shine(1.5, "D5", "A5"), at, gain: 0.1)
            .InRoom(1.6, 0.3);
    }

    /// <summary>
    /// The knock comes at 0.15, when the air has passed its peak at 0.1 and is dying away.
    /// </summary>
    static Wave CardTurn() =>
        Tone.Wind(0.22, Curve.Slide(700, 1900, 0.2), 16)
            .Times(Curve.Breath(0.1, 0, 0.12))
            .With(Knock(pitch: 520, fall: 0.06), at: 0.15, gain: 0.5);

    /// <summary>
    /// The second knock, higher and much quieter, follows like a small rebound.
    /// </summary>
    static Wave BoxLand() =>
        Thud(0.6).With(Knock(196, 0.25), gain: 0.7).With(Knock(233, 0.2), at: 0.09, gain: 0.25).InRoom(1, 0.2);

    /// <summary>Two latches give, the lid breathes out, and light comes up: the reward itself sounds after it.</summary>
    static Wave BoxOpen() =>
        Knock(330, 0.12)
            .With(Knock(392, 0.12), at: 0.11)
            .With(Thud(0.4), at: 0.28, gain: 0.7)
            .With(
                Tone.Wind(1.2, Curve.Slide(400, 2000, 0.9), 17).Times(Curve.Breath(0.12, 0.1, 0.95)),
                at: 0.26,
                gain: 0.7
            )
            .With(Glass.Shine(1.8, "G4", "D5", "G5", "B5"), at: 0.3, gain: 0.2)
            .InRoom(1.8, 0.35);

    /// <summary>
    /// Needs at least one note, as the shine takes the first and the last. With five, the last is
    /// struck at 0.48, while the shine is still swelling towards its peak at 0.65.
    /// </summary>
    static Wave League(params string[] steps) =>
        Glass.Run(0.12, 0.9, steps).With(Glass.Shine(1.5, steps[0], steps[^1]), at: 0.2, gain: 0.14).InRoom(1.8, 0.35);

    /// <summary>One large bell, far away, for all who belong to it.</summary>
    static Wave GuildCall() =>
        Tone.Struck(
                fall: 2.4,
                pitch: 196,
                (Ratio: 1, Gain: 1, Fall: 1),
                (2, 0.6, 0.8),
                (2.99, 0.35, 0.5),
                (4.2, 0.25, 0.35),
                (5.4, 0.15, 0.2)
            )
            .With(Tone.Struck(2, 294, (1, 0.7, 1), (2, 0.3, 0.7)), at: 0.5)
            .InRoom(2.4, 0.4);

    /// <summary>
    /// Half the pitch puts the sine an octave below the glass, and it lasts as long as the note's
    /// fall.
    /// </summary>
    static Wave Count(string note, double fall) =>
        Glass
            .Touch(note, fall)
            .With(Thud(0.25), gain: 0.5)
            .With(Tone.Sine(seconds: fall, pitch: Note.Pitch(note) / 2).Times(Curve.Hit(rise: 0.003, fall)), gain: 0.4);

    /// <summary>
    /// The tap of noise lies at four times the pitch, 784 Hz for 196, so that it moves with the
    /// note.
    /// </summary>
    static Wave Knock(double pitch, double fall) =>
        Tone.Struck(fall, pitch, (1, 1, 1), (2.4, 0.5, 0.5), (4.1, 0.2, 0.25))
            .With(Tone.Noise(seconds: 0.03, seed: 19).BandPass(pitch * 4).Times(Curve.Hit(0.001, 0.03)), gain: 0.6);

    /// <summary>
    /// The length changes only the tail: the drop in pitch takes 0.15 s in short and long thuds
    /// alike.
    /// </summary>
    static Wave Thud(double seconds) =>
        Tone.Sine(seconds, Curve.Drop(from: 130, to: 55, seconds: 0.15)).Times(Curve.Hit(0.004, seconds));
}
