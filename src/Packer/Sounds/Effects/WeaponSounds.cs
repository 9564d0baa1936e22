namespace Vimra.Packer;

/// <summary>
/// Shots. The player's are heard thousands of times, so they are short, round and without highs; the enemy's lie
/// lower and rougher, so that danger can be told by ear.
/// </summary>
public sealed class WeaponSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            .. Variants("shot-light-solace", -23.5, 3, i => Drop(0.15, 598 + 12 * i, 425 + 8 * i, 0.5 + 0.05 * i)),
            .. Variants("shot-light-vigil", -23.5, 3, i => Strike(0.14, 474 + 10 * i, 1.39 + 0.01 * i)),
            new("shot-heavy-solace", -22, () => Drop(0.34, 440, 147, 0.8).With(Push(0.3), 0, 0.7)),
            new("shot-heavy-vigil", -22, () => Strike(0.32, 294, 1.41).With(Push(0.3), 0, 0.45)),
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
                    Beam(0.5, Curve.Slide(0.5, 1, 0.35))
                        .LowPass(2200)
                        .Times(Curve.Breath(0.3, 0.1, 0.1))
                        .With(Push(0.3), 0.25, 0.6)
            ),
            new("beam-loop", -27, BeamLoop, Loops: true),
        ];

    /// <summary>Solace throws light: a soft falling note with some air.</summary>
    static Wave Drop(double seconds, double from, double to, double air) =>
        Tone.Triangle(seconds, Curve.Drop(from, to, seconds))
            .Times(Curve.Hit(0.003, seconds))
            .With(
                Tone.Wind(seconds, Curve.Slide(2200, 700, seconds), 11).Times(Curve.Hit(0.002, seconds * 0.6)),
                0,
                air
            )
            .LowPass(3200);

    /// <summary>Vigil strikes: a short blow on muffled metal.</summary>
    static Wave Strike(double seconds, double pitch, double ratio) =>
        Tone.Fm(seconds, Curve.Drop(pitch * 1.5, pitch, 0.06), ratio, Curve.Hit(0.001, seconds) * 2.6)
            .Times(Curve.Hit(0.003, seconds))
            .LowPass(2800);

    static Wave Enemy(int variant) =>
        Tone.Fm(0.2, Curve.Drop(282 + 6 * variant, 157 + 4 * variant, 0.2), 0.5, Curve.Hit(0.002, 0.4) * 4)
            .Times(Curve.Hit(0.004, 0.2))
            .LowPass(2800);

    /// <summary>Struck and held at once, so that it doesn't ring.</summary>
    static Wave Bell(int variant) =>
        Tone.Struck(0.26, 233 + 5 * variant, (0.5, 0.7, 1), (1, 1, 0.7), (2.4, 0.5, 0.4), (3.8, 0.2, 0.2))
            .Times(Curve.Hit(0.003, 0.26))
            .LowPass(2600);

    /// <summary>A thin plate that breaks.</summary>
    static Wave Splinter(int variant) =>
        Tone.Fm(0.15, Curve.Drop(370 + 9 * variant, 262 + 6 * variant, 0.1), 3.3, Curve.Hit(0.001, 0.12) * 2)
            .With(Tone.Noise(0.06, 40 + variant).BandPass(2100, 1.2).Times(Curve.Hit(0.001, 0.05)), 0, 0.8)
            .Times(Curve.Hit(0.002, 0.15))
            .LowPass(3200);

    /// <summary>Two beats of a wing.</summary>
    static Wave Moth(int variant) => Beat(variant).With(Beat(variant), 0.07, 0.7).LowPass(2400);

    static Wave Beat(int variant) =>
        Tone.Wind(0.11, Curve.Slide(1100 + 40 * variant, 450, 0.1), 44 + variant)
            .With(Tone.Triangle(0.11, Curve.Drop(233 + 7 * variant, 165, 0.08)), 0, 0.7)
            .Times(Curve.Breath(0.015, 0.01, 0.08));

    /// <summary>A wall of shots rises across the whole way, on the open fifth of all warnings: look where it is open.</summary>
    static Wave Wall() =>
        Tone.Wind(0.75, Curve.Slide(450, 1900, 0.6), 48)
            .With(Tone.Fm(0.75, Note.Pitch("D4"), 1, 1.8), 0, 0.5)
            .With(Tone.Fm(0.75, Note.Pitch("A4"), 1, 1.4), 0, 0.35)
            .Times(Curve.Breath(0.12, 0.18, 0.42))
            .With(Push(0.35), 0, 0.9)
            .LowPass(3600);

    /// <summary>A handful of drops, none quite at the time of the others.</summary>
    static Wave Scatter()
    {
        var shot = Push(0.25).Times(0.8);
        for (int i = 0; i < 5; i++)
            shot = shot.With(Drop(0.12, 520 + 60 * i, 300 + 25 * i, 0.8), 0.011 * i, 0.5);
        return shot.LowPass(2800);
    }

    /// <summary>Something heavy leaves its rail and falls away, humming lower and lower.</summary>
    static Wave Bomb() =>
        Push(0.4)
            .With(Strike(0.2, 196, 1.41), 0, 0.5)
            .With(Tone.Triangle(0.9, Curve.Slide(330, 147, 0.8)).Times(Curve.Breath(0.15, 0.1, 0.65)), 0.05, 0.4)
            .With(Tone.Wind(0.9, Curve.Slide(900, 350, 0.8), 14).Times(Curve.Breath(0.15, 0.1, 0.65)), 0.05, 0.7);

    /// <summary>A push, then a flame that leaves.</summary>
    static Wave Missile() =>
        Tone.Wind(1.1, Curve.Slide(350, 1500, 0.6), 12)
            .Times(Curve.Breath(0.06, 0.1, 0.9))
            .With(Tone.Triangle(0.9, Curve.Slide(110, 260, 0.8)).Times(Curve.Breath(0.05, 0.1, 0.7)), 0, 0.35)
            .With(Push(0.35), 0, 0.9)
            .LowPass(4000);

    /// <summary>D and A, the open fifth on which both sides agree, drawn as a line of light.</summary>
    static Wave Beam(double seconds, Curve speed) =>
        Tone.Fm(seconds, new(t => 294 * speed.At(t)), 1, 1.6)
            .With(Tone.Fm(seconds, new(t => 440 * speed.At(t)), 1, 1.2), 0, 0.6)
            .With(Tone.Sine(seconds, new(t => 147 * speed.At(t))), 0, 0.5)
            .With(Tone.Sine(seconds, new(t => 882 * speed.At(t))), 0, 0.2);

    static Wave BeamLoop() =>
        Beam(2, 1)
            .Looped(beam => beam.LowPass(Curve.Sway(1900, 500, 3)))
            .With(Tone.Noise(2, 13).Looped(air => air.BandPass(1300, 0.8)), 0, 0.25)
            .Times(Curve.Sway(1, 0.12, 7.5));

    static Wave Push(double seconds) => Tone.Sine(seconds, Curve.Drop(150, 55, 0.15)).Times(Curve.Hit(0.004, seconds));
}
