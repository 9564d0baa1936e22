namespace Vimra.Packer;

/// <summary>
/// Shots. The player's are heard thousands of times, so they are short, round and without highs; the enemy's lie
/// lower and rougher, so that danger can be told by ear.
/// </summary>
public sealed class WeaponSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            .. Variants(
                "shot-light-solace",
                loudness: -23.5,
                count: 3,
                i => Drop(seconds: 0.15, from: 598 + 12 * i, to: 425 + 8 * i, air: 0.5 + 0.05 * i)
            ),
            .. Variants(
                "shot-light-vigil",
                -23.5,
                3,
                i => Strike(seconds: 0.14, pitch: 474 + 10 * i, ratio: 1.39 + 0.01 * i)
            ),
            new(
                "shot-heavy-solace",
                Loudness: -22,
                () => Drop(0.34, 440, 147, 0.8).With(Push(seconds: 0.3), gain: 0.7)
            ),
            new("shot-heavy-vigil", -22, () => Strike(0.32, 294, 1.41).With(Push(0.3), gain: 0.45)),
            .. Variants("shot-enemy", -23, 3, Enemy),
            .. Variants("shot-bell", -23, 3, Bell),
            .. Variants("shot-glass", -23.5, 3, Splinter),
            .. Variants("shot-moth", -23, 3, Moth),
            new("wall", -21, Wall),
            new("shot-scatter", -25, Scatter),
            new("missile-launch", -21, Missile),
            new("bomb-launch", -23, Bomb),
            new(
                "beam-start",
                -24,
                () =>
                    Beam(seconds: 0.5, speed: Curve.Slide(from: 0.5, to: 1, seconds: 0.35))
                        .LowPass(2200)
                        .Times(Curve.Breath(rise: 0.3, hold: 0.1, fall: 0.1))
                        .With(Push(0.3), at: 0.25, gain: 0.6)
            ),
            new("beam-loop", -27, BeamLoop, Loops: true),
        ];

    /// <summary>Solace throws light: a soft falling note with some air.</summary>
    static Wave Drop(double seconds, double from, double to, double air) =>
        Tone.Triangle(seconds, pitch: Curve.Drop(from, to, seconds))
            .Times(Curve.Hit(rise: 0.003, fall: seconds))
            .With(
                Tone.Wind(seconds, middle: Curve.Slide(2200, 700, seconds), seed: 11)
                    .Times(Curve.Hit(0.002, seconds * 0.6)),
                gain: air
            )
            .LowPass(3200);

    /// <summary>Vigil strikes: a short blow on muffled metal.</summary>
    static Wave Strike(double seconds, double pitch, double ratio) =>
        Tone.Fm(
                seconds,
                pitch: Curve.Drop(from: pitch * 1.5, to: pitch, seconds: 0.06),
                ratio,
                depth: Curve.Hit(0.001, seconds) * 2.6
            )
            .Times(Curve.Hit(0.003, seconds))
            .LowPass(2800);

    static Wave Enemy(int variant) =>
        Tone.Fm(0.2, Curve.Drop(282 + 6 * variant, 157 + 4 * variant, 0.2), 0.5, Curve.Hit(0.002, 0.4) * 4)
            .Times(Curve.Hit(0.004, 0.2))
            .LowPass(2800);

    /// <summary>Struck and held at once, so that it doesn't ring.</summary>
    static Wave Bell(int variant) =>
        Tone.Struck(
                fall: 0.26,
                pitch: 233 + 5 * variant,
                (Ratio: 0.5, Gain: 0.7, Fall: 1),
                (1, 1, 0.7),
                (2.4, 0.5, 0.4),
                (3.8, 0.2, 0.2)
            )
            .Times(Curve.Hit(0.003, 0.26))
            .LowPass(2600);

    /// <summary>A thin plate that breaks.</summary>
    static Wave Splinter(int variant) =>
        Tone.Fm(0.15, Curve.Drop(370 + 9 * variant, 262 + 6 * variant, 0.1), 3.3, Curve.Hit(0.001, 0.12) * 2)
            .With(
                Tone.Noise(seconds: 0.06, seed: 40 + variant)
                    .BandPass(middle: 2100, resonance: 1.2)
                    .Times(Curve.Hit(0.001, 0.05)),
                gain: 0.8
            )
            .Times(Curve.Hit(0.002, 0.15))
            .LowPass(3200);

    /// <summary>Two beats of a wing.</summary>
    static Wave Moth(int variant) => Beat(variant).With(Beat(variant), at: 0.07, gain: 0.7).LowPass(2400);

    static Wave Beat(int variant) =>
        Tone.Wind(0.11, Curve.Slide(1100 + 40 * variant, 450, 0.1), 44 + variant)
            .With(Tone.Triangle(0.11, Curve.Drop(233 + 7 * variant, 165, 0.08)), gain: 0.7)
            .Times(Curve.Breath(0.015, 0.01, 0.08));

    /// <summary>A wall of shots rises across the whole way, on the open fifth of all warnings: look where it is open.</summary>
    static Wave Wall() =>
        Tone.Wind(0.75, Curve.Slide(450, 1900, 0.6), 48)
            .With(Tone.Fm(0.75, Note.Pitch("D4"), 1, 1.8), gain: 0.5)
            .With(Tone.Fm(0.75, Note.Pitch("A4"), 1, 1.4), gain: 0.35)
            .Times(Curve.Breath(0.12, 0.18, 0.42))
            .With(Push(0.35), gain: 0.9)
            .LowPass(3600);

    /// <summary>A handful of drops, none quite at the time of the others.</summary>
    static Wave Scatter()
    {
        var shot = Push(0.25).Times(0.8);
        for (int i = 0; i < 5; i++)
            shot = shot.With(Drop(0.12, 520 + 60 * i, 300 + 25 * i, 0.8), at: 0.011 * i, gain: 0.5);
        return shot.LowPass(2800);
    }

    /// <summary>Something heavy leaves its rail and falls away, humming lower and lower.</summary>
    static Wave Bomb() =>
        Push(0.4)
            .With(Strike(0.2, 196, 1.41), gain: 0.5)
            .With(
                Tone.Triangle(0.9, Curve.Slide(330, 147, 0.8)).Times(Curve.Breath(0.15, 0.1, 0.65)),
                at: 0.05,
                gain: 0.4
            )
            .With(
                Tone.Wind(0.9, Curve.Slide(900, 350, 0.8), 14).Times(Curve.Breath(0.15, 0.1, 0.65)),
                at: 0.05,
                gain: 0.7
            );

    /// <summary>A push, then a flame that leaves.</summary>
    static Wave Missile() =>
        Tone.Wind(1.1, Curve.Slide(350, 1500, 0.6), 12)
            .Times(Curve.Breath(0.06, 0.1, 0.9))
            .With(Tone.Triangle(0.9, Curve.Slide(110, 260, 0.8)).Times(Curve.Breath(0.05, 0.1, 0.7)), gain: 0.35)
            .With(Push(0.35), gain: 0.9)
            .LowPass(4000);

    /// <summary>D and A, the open fifth on which both sides agree, drawn as a line of light.</summary>
    static Wave Beam(double seconds, Curve speed) =>
        Tone.Fm(seconds, new(t => 294 * speed.At(t)), 1, 1.6)
            .With(Tone.Fm(seconds, new(t => 440 * speed.At(t)), 1, 1.2), gain: 0.6)
            .With(Tone.Sine(seconds, pitch: new(t => 147 * speed.At(t))), gain: 0.5)
            .With(Tone.Sine(seconds, new(t => 882 * speed.At(t))), gain: 0.2);

    static Wave BeamLoop() =>
        Beam(2, 1)
            .Looped(beam => beam.LowPass(Curve.Sway(middle: 1900, depth: 500, rate: 3)))
            .With(Tone.Noise(2, 13).Looped(air => air.BandPass(1300, 0.8)), gain: 0.25)
            .Times(Curve.Sway(1, 0.12, 7.5));

    static Wave Push(double seconds) => Tone.Sine(seconds, Curve.Drop(150, 55, 0.15)).Times(Curve.Hit(0.004, seconds));
}
