namespace Vimra.Packer;

/// <summary>
/// Hits and explosions. A shield rings, a hull thuds, and what bursts is a wave of air. A hull that the player strikes sparkles
/// between 4 and 10 kHz, where neither guns nor music are; it is over before it could hiss.
/// </summary>
public sealed class HitSounds : EffectFamily
{
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("hit-shield", Loudness: -27, HitShield),
            new("hit-hull", -23, HitHull),
            .. Variants("hit-enemy", loudness: -26, count: 3, HitEnemy),
            .. Variants("hit-enemy-shield", -27, 3, HitEnemyShield),
            .. Variants("hit-enemy-bell", -26, 3, HitBell),
            .. Variants("hit-enemy-glass", -26, 3, HitGlass),
            new("hit-crash", -18, HitCrash),
            new("hull-smoke", -21, HullSmoke),
            new("shield-break", -19, ShieldBreak),
            .. Variants(
                "explosion-small",
                -22,
                3,
                i => Explosion(seconds: 0.66 + 0.02 * i, bright: 1520 + 40 * i, deep: 124 + 3 * i, weight: 0.3)
            ),
            new("explosion-medium", -19, () => Explosion(1.3, 1400, 105, 0.6)),
            new("explosion-large", -16, () => Explosion(2.2, 1300, 85, 1)),
            new("explosion-boss", -14, ExplosionBoss),
        ];

    /// <summary>A drop on a tight skin of light.</summary>
    static Wave HitShield() =>
        Tone.Struck(
                fall: 0.32,
                pitch: 659,
                (Ratio: 1, Gain: 1, Fall: 1),
                (1.5, 0.5, 0.8),
                (2.25, 0.3, 0.5),
                (4.1, 0.1, 0.2)
            )
            .With(
                Tone.Noise(seconds: 0.1, seed: 21).BandPass(1500).Times(Curve.Hit(rise: 0.002, fall: 0.08)),
                gain: 0.6
            );

    static Wave HitHull() =>
        Tone.Sine(seconds: 0.3, pitch: Curve.Drop(from: 210, to: 70, seconds: 0.14))
            .Times(Curve.Hit(0.002, 0.3))
            .With(Tone.Noise(0.2, 22).BandPass(middle: 650, resonance: 0.7).Times(Curve.Hit(0.002, 0.18)), gain: 2.2)
            .With(Tone.Struck(0.2, 311, (1, 1, 1), (2.76, 0.6, 0.6), (4.2, 0.3, 0.3)), gain: 0.5)
            .Warm(1.5);

    static Wave HitEnemy(int variant) =>
        Tone.Noise(0.08, 20 + variant)
            .BandPass(790 + 30 * variant, 0.9)
            .Times(Curve.Hit(0.002, 0.08))
            .With(Tone.Sine(0.1, Curve.Drop(330, 160, 0.08)).Times(Curve.Hit(0.002, 0.1)), gain: 0.6)
            .With(Sparks(seconds: 0.09, count: 2, seed: 50 + variant), gain: 0.3);

    /// <summary>The same blow on bronze. It is held at once, as when the bells shoot.</summary>
    static Wave HitBell(int variant) =>
        HitEnemy(variant)
            .With(Tone.Struck(0.2, 440 + 5 * variant, (1, 1, 1), (2.4, 0.5, 0.5), (3.8, 0.25, 0.3)), gain: 0.45);

    /// <summary>The same blow on a thin plate, from which a few splinters more come off.</summary>
    static Wave HitGlass(int variant) => HitEnemy(variant).With(Sparks(0.11, 5, 60 + variant), at: 0.01, gain: 0.45);

    /// <summary>The skin of light again, smaller and further away. It is heard as often as the guns, so it is over at once.</summary>
    static Wave HitEnemyShield(int variant) =>
        Tone.Struck(0.16, variant == 1 ? 988 : 1319, (1, 1, 0.8), (1.5, 0.4, 0.6), (2.25, 0.25, 0.4))
            .With(Tone.Noise(0.05, 30 + variant).BandPass(1800).Times(Curve.Hit(0.002, 0.05)), gain: 0.7)
            .With(Sparks(0.06, 1, 54 + variant), gain: 0.2);

    /// <summary>Splinters of light: a few small bells far above everything else, each gone at once.</summary>
    static Wave Sparks(double seconds, int count, int seed)
    {
        var chance = new Random(seed);
        var sparks = Tone.Noise(0.03, seed).BandPass(6200, 1.2).Times(Curve.Hit(0.001, 0.03));
        for (int i = 0; i < count; i++)
            sparks = sparks.With(
                Tone.Sine(0.09, 4200 + 4200 * chance.NextDouble()).Times(Curve.Hit(0.002, 0.09)),
                at: seconds * i / count,
                gain: 0.7 - 0.4 * i / count
            );
        return sparks.LowPass(10000);
    }

    /// <summary>Two ships touch: the blow first, then the plates.</summary>
    static Wave HitCrash() =>
        Tone.Sine(0.6, Curve.Drop(190, 50, 0.2))
            .Times(Curve.Hit(0.003, 0.6))
            .With(HitHull(), gain: 0.6)
            .With(Tone.Struck(0.7, 233, (1, 1, 1), (2.76, 0.7, 0.6), (5.4, 0.3, 0.3)), at: 0.04, gain: 0.5)
            .With(Tone.Struck(0.5, 311, (1, 1, 1), (2.76, 0.7, 0.6)), at: 0.13, gain: 0.3)
            .Warm(1.6)
            .InRoom(seconds: 0.8, amount: 0.15);

    /// <summary>A pipe bursts somewhere inside.</summary>
    static Wave HullSmoke() =>
        Tone.Struck(0.15, 262, (1, 1, 1), (2.76, 0.6, 0.5))
            .With(
                Tone.Noise(1.3, 28)
                    .BandPass(Curve.Slide(from: 2600, to: 1100, seconds: 1.2), 0.9)
                    .Times(Curve.Hit(0.03, 1.3)),
                at: 0.03,
                gain: 0.7
            )
            .LowPass(4000);

    /// <summary>The skin tears: its notes fall apart downwards over a soft burst.</summary>
    static Wave ShieldBreak()
    {
        var torn = Tone.Wind(seconds: 0.9, middle: Curve.Slide(2400, 300, 0.7), seed: 24).Times(Curve.Hit(0.004, 0.8));
        double[] pitches = [1319, 988, 880, 659, 587, 440, 294];
        for (int i = 0; i < pitches.Length; i++)
            torn = torn.With(
                Tone.Struck(0.5, pitches[i], (1, 1, 1), (1.5, 0.4, 0.6), (2.76, 0.2, 0.3)),
                at: 0.035 * i + 0.006 * i * i,
                gain: 0.35
            );
        return torn.With(Tone.Sine(0.5, Curve.Drop(160, 60, 0.25)).Times(Curve.Hit(0.004, 0.5)), gain: 0.9)
            .InRoom(1.2, 0.25);
    }

    /// <summary>A blow, a cloud of air that closes, and debris that keeps turning in it.</summary>
    static Wave Explosion(double seconds, double bright, double deep, double weight)
    {
        var cloud = Tone.Noise(seconds, 25)
            .LowPass(Curve.Slide(bright * 1.8, 180, seconds * 0.7))
            .HighPass(70)
            .Times(Curve.Hit(0.004, seconds));
        var blow = Tone.Sine(seconds * 0.7, Curve.Drop(deep * 1.8, deep * 0.45, seconds * 0.4))
            .Times(Curve.Hit(0.004, seconds * 0.7));
        var debris = Tone.Noise(seconds, 26)
            .BandPass(bright * 0.6, 1.5)
            .Times(
                new Curve(t => Math.Pow(0.5 + 0.5 * Math.Sin(t * 61 + 3 * Math.Sin(t * 17)), 3))
                    * Curve.Hit(0.05, seconds * 0.9)
            );
        return cloud
            .With(blow, gain: 0.3 + 0.25 * weight)
            .With(debris, at: 0.02, gain: 0.7)
            .Warm(1.6 + weight)
            .With(Sparks(0.3 * seconds, 9, 60 + (int)bright), at: 0.01, gain: 0.3)
            .InRoom(0.8 + weight, 0.15 + 0.15 * weight);
    }

    /// <summary>A held breath, then three bursts, each larger.</summary>
    static Wave ExplosionBoss() =>
        Tone.Wind(0.5, Curve.Slide(200, 1200, 0.5), 27)
            .Times(Curve.Breath(rise: 0.45, hold: 0, fall: 0.05))
            .With(Explosion(1, 1500, 120, 0.4), at: 0.48, gain: 0.55)
            .With(Explosion(1.4, 1400, 100, 0.6), at: 0.8, gain: 0.7)
            .With(Explosion(3.4, 1300, 75, 1), at: 1.25, gain: 1.1);
}
