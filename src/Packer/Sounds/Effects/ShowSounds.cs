namespace Vimra.Packer;

/// <summary>
/// The entrance of a ship that is celebrated: light that rises, a flight close past the ear, and a place taken.
/// </summary>
public sealed class ShowSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("show-light", -27, () => Light(2.6, "D4", "A4", "D5")),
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
            .With(Tone.Wind(seconds, Curve.Slide(300, 1100, seconds), 61).Times(Curve.Breath(1.2, 0.2, 1.2)), 0, 0.4)
            .InRoom(1.8, 0.35);

    /// <summary>A large bell below, and the theme in the light above it.</summary>
    static Wave Sunrise() =>
        Tone.Struck(3, 147, (1, 1, 1), (2, 0.5, 0.8), (2.99, 0.3, 0.5), (4.2, 0.2, 0.3))
            .With(Light(3, "D4", "A4", "E5", "A5"), 0.2, 0.5)
            .With(Glass.Run(0.28, 1.2, Glass.Theme), 0.7, 0.35)
            .InRoom(2.2, 0.35);

    /// <summary>The ship's pitch falls while it passes, as with everything that is fast.</summary>
    static Wave Pass()
    {
        var speed = new Curve(static t => 1.35 - 0.6 * Math.Tanh((t - Near) * 9));
        var loudness = new Curve(static t => 1 / (1 + Math.Pow((t - Near) * (t < Near ? 5 : 3.2), 2)));
        return EngineHum
            .Seabird.Sweep(2, speed, loudness * Curve.Breath(0.3, 1, 0.7))
            .With(Tone.Sine(0.6, Curve.Drop(120, 45, 0.3)).Times(Curve.Hit(0.02, 0.6)), Near, 0.8)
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
            .With(Tone.Fm(Seconds, Curve.Slide(73.5, 147, Seconds), 2, 0.8), 0, 0.35)
            .Times(Curve.Breath(Seconds - 0.15, 0, 0.15));
        for (int i = 0; i < notes.Length; i++)
            // The notes come faster towards the end.
            built = built.With(Glass.Touch(notes[i], 0.3), Seconds * Math.Sqrt((i + 1.0) / (notes.Length + 1)), 0.5);
        return built.InRoom(1.2, 0.25);
    }

    /// <summary>The last line closes. It has no notes, because the reward for the grade follows at once.</summary>
    static Wave Built() =>
        Tone.Sine(0.8, Curve.Drop(150, 49, 0.2))
            .Times(Curve.Hit(0.004, 0.8))
            .With(Tone.Wind(0.6, Curve.Slide(1900, 500, 0.5), 64).Times(Curve.Hit(0.01, 0.6)), 0, 0.6)
            .InRoom(0.8, 0.2);

    static Wave Stand() =>
        Tone.Sine(1.1, Curve.Drop(150, 49, 0.2))
            .Times(Curve.Hit(0.004, 1.1))
            .With(Glass.Run(0.02, 1.8, "D4", "A4", "D5", "A5"), 0, 0.8)
            .With(Glass.Shine(2.2, "D4", "A4", "D5"), 0.05, 0.15)
            .InRoom(2, 0.35);
}
