namespace Vimra.Packer;

/// <summary>
/// The entrance of a ship that is celebrated: light that rises, a flight close past the ear, and a place taken.
/// </summary>
public sealed class ShowSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("show-light", Loudness: -27, () => Light(seconds: 2.6, "D4", "A4", "D5")),
            new("show-sunrise", -23, Sunrise),
            new("show-pass", -23, Pass),
            // Flights begin with quiet music.
            new("show-arrive", -26, Pass),
            new("show-follow", -32, Follow),
            new("show-build", -27, Build),
            new("show-built", -28, Built),
            new("show-stand", -25, Stand),
        ];

    // The second at which the ship passes the ear.
    const double Near = 0.75;

    static Wave Light(double seconds, params string[] notes) =>
        Glass
            .Shine(seconds, notes)
            .With(
                Tone.Wind(seconds, middle: Curve.Slide(from: 300, to: 1100, seconds), seed: 61)
                    .Times(Curve.Breath(rise: 1.2, hold: 0.2, fall: 1.2)),
                gain: 0.4
            )
            .InRoom(seconds: 1.8, amount: 0.35);

    /// <summary>A large bell below, and the theme in the light above it.</summary>
    static Wave Sunrise() =>
        Tone.Struck(fall: 3, pitch: 147, (Ratio: 1, Gain: 1, Fall: 1), (2, 0.5, 0.8), (2.99, 0.3, 0.5), (4.2, 0.2, 0.3))
            .With(Light(3, "D4", "A4", "E5", "A5"), at: 0.2, gain: 0.5)
            .With(Glass.Run(step: 0.28, fall: 1.2, Glass.Theme), at: 0.7, gain: 0.35)
            .InRoom(2.2, 0.35);

    /// <summary>The ship's pitch falls while it passes, as with everything that is fast.</summary>
    static Wave Pass()
    {
        var speed = new Curve(static t => 1.35 - 0.6 * Math.Tanh((t - Near) * 9));
        var loudness = new Curve(static t => 1 / (1 + Math.Pow((t - Near) * (t < Near ? 5 : 3.2), 2)));
        return EngineHum
            .Seabird.Sweep(2, speed, loudness * Curve.Breath(0.3, 1, 0.7))
            .With(
                Tone.Sine(seconds: 0.6, pitch: Curve.Drop(from: 120, to: 45, seconds: 0.3))
                    .Times(Curve.Hit(rise: 0.02, fall: 0.6)),
                at: Near,
                gain: 0.8
            )
            .InRoom(1.2, 0.15);
    }

    /// <summary>A wingman that passes after the lead: only its air is heard.</summary>
    static Wave Follow() =>
        Tone.Wind(0.7, Curve.Slide(1300, 320, 0.6), 63).Times(Curve.Breath(0.15, 0.02, 0.5)).InRoom(0.8, 0.15);

    /// <summary>Line by line, faster and faster.</summary>
    static Wave Build()
    {
        const double Seconds = 2.3;
        string[] notes = ["D4", "A4", "E4", "B4", "G4", "D5", "A4", "E5", "B4", "G5", "D5", "A5"];
        var built = Tone.Wind(Seconds, Curve.Slide(250, 1900, Seconds), 62)
            .With(Tone.Fm(Seconds, pitch: Curve.Slide(73.5, 147, Seconds), ratio: 2, depth: 0.8), gain: 0.35)
            .Times(Curve.Breath(Seconds - 0.15, 0, 0.15));
        for (int i = 0; i < notes.Length; i++)
            // The notes come faster towards the end.
            built = built.With(
                Glass.Touch(notes[i], fall: 0.3),
                at: Seconds * Math.Sqrt((i + 1.0) / (notes.Length + 1)),
                gain: 0.5
            );
        return built.InRoom(1.2, 0.25);
    }

    /// <summary>The last line closes. It has no notes, because the reward for the grade follows at once.</summary>
    static Wave Built() =>
        Tone.Sine(0.8, Curve.Drop(150, 49, 0.2))
            .Times(Curve.Hit(0.004, 0.8))
            .With(Tone.Wind(0.6, Curve.Slide(1900, 500, 0.5), 64).Times(Curve.Hit(0.01, 0.6)), gain: 0.6)
            .InRoom(0.8, 0.2);

    static Wave Stand() =>
        Tone.Sine(1.1, Curve.Drop(150, 49, 0.2))
            .Times(Curve.Hit(0.004, 1.1))
            .With(Glass.Run(0.02, 1.8, "D4", "A4", "D5", "A5"), gain: 0.8)
            .With(Glass.Shine(seconds: 2.2, "D4", "A4", "D5"), at: 0.05, gain: 0.15)
            .InRoom(2, 0.35);
}
