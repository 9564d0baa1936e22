/*
 * Builds the sounds of skills, mines and unfolding things by layering a few short helpers: Bend
 * for gliding tones, Air for wind, Thud for weight, Plates for struck metal and Hum for standing
 * tones. Effects pairs each name with a delegate that mixes these, often with notes from Glass,
 * and usually puts the room last so that it covers the whole mix. Opposite events run in opposite
 * directions: the field opens from 147 to 294 and closes from 294 to 110. Noise has fixed seeds,
 * so a change in a sound comes from a change in its numbers.
 */
namespace Vimra.Packer;

/// <summary>
/// Skills that change the field: light that spreads, space that bends. Each is one movement, up or down, on the notes D and A, so
/// that a player knows with closed eyes whether something began or ended.
/// </summary>
public sealed class SkillSounds : EffectFamily
{
    /// <summary>
    /// Loops must come round whole. Hum lasts four seconds, so its pitches and sway should be
    /// multiples of 0.25: a low of 73.5 makes 294 cycles, and a sway of 2.5 makes 10, with 11 for
    /// the upper tone at 2.75. EmpHum lasts two seconds, in which its flicker terms of 11 and 3
    /// make 22 and 6 cycles. Names need a letter after each hyphen, because GameName reads the
    /// first character of every word.
    /// </summary>
    public override IEnumerable<SoundEffect> Effects =>
        [
            new("skill-emp", Loudness: -20, Emp),
            new("skill-emp-hum", -33, EmpHum, Loops: true),
            new(
                "skill-field-open",
                -22,
                () =>
                    Bend(seconds: 0.9, from: 147, to: 294)
                        .With(Glass.Shine(seconds: 1.2, "D4", "A4"), at: 0.1, gain: 0.2)
                        .InRoom(seconds: 1.2, amount: 0.2)
            ),
            new("skill-field-close", -25, () => Bend(0.8, 294, 110).InRoom(1, 0.2)),
            new("skill-field-hum", -33, () => Hum(low: 147, high: 220, sway: 2.5), Loops: true),
            new("skill-pull", -20, Pull),
            new("skill-wave", -18, Ring),
            new(
                "skill-slow-in",
                -21,
                () => Bend(1.3, 440, 73).With(Thud(seconds: 1), at: 0.1, gain: 0.7).InRoom(0.6, 0.3)
            ),
            new("skill-slow-hum", -33, () => Hum(73.5, 110, 0.5), Loops: true),
            new("skill-slow-out", -23, () => Bend(0.9, 73, 440).InRoom(1.2, 0.25)),
            new(
                "skill-repair",
                -25,
                () =>
                    Glass
                        .Run(step: 0.09, fall: 0.5, "D4", "A4", "D5")
                        .With(Bend(0.6, 147, 220), gain: 0.4)
                        .InRoom(0.9, 0.2)
            ),
            new(
                "skill-shield-up",
                -25,
                () => Bend(0.7, 220, 587).With(Glass.Touch("A5", fall: 0.6), at: 0.45, gain: 0.4).InRoom(0.9, 0.2)
            ),
            new("skill-charge", -26, () => Glass.Run(0.06, 0.4, "A4", "D5", "A5").InRoom(0.9, 0.2)),
            new(
                "skill-buff",
                -29,
                () => Glass.Run(0.07, 0.3, "D5", "A5").With(Air(seconds: 0.3, from: 500, to: 1600), gain: 0.4)
            ),
            new("skill-buff-end", -33, () => Glass.Run(0.07, 0.2, "A4", "D4").LowPass(1500)),
            new(
                "skill-clear",
                -23,
                () => Air(0.6, 2200, 500).With(Glass.Run(0.03, 0.3, "A5", "D5", "A4", "D4"), gain: 0.7).InRoom(0.8, 0.2)
            ),
            new("skill-lash", -24, () => Air(0.35, 300, 2400).With(Thud(0.3), at: 0.25, gain: 0.8)),
            new("skill-lash-back", -28, () => Air(0.4, 1800, 300)),
            new("skill-barrage", -22, Barrage, Loops: true),
            new(
                "mine-arm",
                -28,
                () =>
                    Tone.Struck(fall: 0.2, pitch: 294, (Ratio: 1, Gain: 1, Fall: 1), (2.76, 0.5, 0.5))
                        .With(Glass.Touch("D5", 0.12, 0.5), at: 0.12, gain: 0.6)
            ),
            new("mine-alert", -24, MineAlert),
            new("thing-unfolds", -25, () => Plates(220, 294, 440).With(Air(0.3, 400, 1500), at: 0.05, gain: 0.5)),
            new("thing-folds-up", -29, () => Plates(440, 294, 220).LowPass(2000)),
            new("jump-in", -23, () => Air(0.35, 2600, 300).With(Thud(0.7), at: 0.26, gain: 1.2).InRoom(1, 0.2)),
            new("enemy-mended", -26, () => Bend(0.5, 294, 440).With(Air(0.5, 900, 2400), gain: 0.6).LowPass(3000)),
        ];

    /// <summary>A spark, and the light goes out in everything around it.</summary>
    static Wave Emp() =>
        Tone.Noise(seconds: 0.5, seed: 41)
            .BandPass(middle: Curve.Drop(from: 3500, to: 400, seconds: 0.4), resonance: 1.5)
            .Times(Curve.Hit(rise: 0.002, fall: 0.5))
            .With(
                Tone.Fm(seconds: 1.1, pitch: Curve.Drop(587, 73, 0.9), ratio: 1.41, depth: Curve.Hit(0.002, 1) * 4)
                    .Times(Curve.Hit(0.004, 1.1)),
                gain: 0.7
            )
            .With(Thud(0.7), gain: 0.9)
            .LowPass(5000)
            .InRoom(1.2, 0.2);

    /// <summary>Small sparks that run over a hull.</summary>
    static Wave EmpHum() =>
        Tone.Noise(2, 42)
            .Looped(it => it.BandPass(1900, 1.5))
            .Times(new(t => Math.Pow(0.5 + 0.5 * Math.Sin(Math.Tau * (11 * t + 0.4 * Math.Sin(Math.Tau * 3 * t))), 6)))
            .With(Tone.Fm(2, 110, 1.5, 2), gain: 0.2);

    /// <summary>Everything is drawn to one place, and it closes.</summary>
    static Wave Pull() =>
        Air(1, 250, 1500)
            .With(Bend(1, 110, 220), gain: 0.8)
            .With(Thud(0.8), at: 0.92, gain: 1.3)
            .Warm(1.2)
            .InRoom(1.4, 0.25);

    /// <summary>A ring of force that passes.</summary>
    static Wave Ring() =>
        Thud(1.2)
            .With(Tone.Noise(1.2, 43).LowPass(Curve.Drop(2600, 200, 1)).Times(Curve.Hit(0.004, 1.2)), gain: 0.8)
            .With(Bend(0.9, 294, 147), gain: 0.4)
            .Warm(1.3)
            .InRoom(1.6, 0.25);

    /// <summary>Blows far below, never quite at the same distance. Each has died away before the loop closes.</summary>
    static Wave Barrage()
    {
        // The fixed seed repeats the same barrage on each run. Each pass draws a gain first and
        // then the gap to the next blow, so one more draw, or another order, changes all blows
        // after it.
        var chance = new Random(44);
        var field = Wave.Silence(4);
        // Gaps lie between 0.18 and 0.38 seconds, which gives 9 to 18 blows, the first at 0. The
        // last starts before 3.2 and its noise lasts 0.6, so it ends before 3.8, inside the four
        // seconds. Raise the limit or the length of a blow only with that sum in mind. The start
        // time also seeds the noise: a blow at 0.25 gets seed 25, so no two blows share their
        // noise.
        for (double at = 0; at < 3.2; at += 0.18 + 0.2 * chance.NextDouble())
            field = field.With(
                Thud(0.5).With(Tone.Noise(0.6, (int)(at * 100)).LowPass(900).Times(Curve.Hit(0.004, 0.6)), gain: 0.7),
                at,
                gain: 0.4 + 0.6 * chance.NextDouble()
            );
        // Nothing rings past the end, so no rest has to be carried to the start, as Ring in
        // PlaceSounds does.
        return field;
    }

    /// <summary>Three plates that fall into their places.</summary>
    static Wave Plates(params double[] pitches)
    {
        var plates = Wave.Silence(0.4);
        // Plates start at 0, 0.08 and 0.16 seconds in the order given, so the caller's order
        // decides the direction: 220, 294, 440 unfolds, and the reverse folds up. A fourth or
        // fifth pitch would still start within the 0.4 seconds.
        for (int i = 0; i < pitches.Length; i++)
            plates = plates.With(
                Tone.Struck(0.18, pitches[i], (1, 1, 1), (2.76, 0.6, 0.5), (5.4, 0.2, 0.2)),
                at: 0.08 * i
            );
        return plates.LowPass(3500);
    }

    static Wave MineAlert()
    {
        var alert = Wave.Silence(0.5);
        // The square term draws the beeps together: they start at 0, 0.175, 0.3 and 0.375 seconds.
        // The last gap of 0.075 just clears a beep of 0.07. A fifth would start at 0.4, inside the
        // fourth, and a sixth would fall back to 0.375, so more beeps need another formula.
        for (int i = 0; i < 4; i++)
            alert = alert.With(
                Tone.Triangle(seconds: 0.07, pitch: 880).Times(Curve.Breath(rise: 0.005, hold: 0.04, fall: 0.02)),
                at: 0.2 * i - 0.025 * i * i
            );
        // A triangle at 880 has overtones at 2640 and 4400. The filter leaves the first mostly
        // standing and dulls those above.
        return alert.LowPass(3000);
    }

    /// <summary>A hollow tone that is drawn from one pitch to another.</summary>
    static Wave Bend(double seconds, double from, double to) =>
        Tone.Fm(seconds, Curve.Slide(from, to, seconds: seconds * 0.8), 2, 0.8)
            .With(Tone.Sine(seconds, pitch: Curve.Slide(from * 1.5, to * 1.5, seconds * 0.8)), gain: 0.5)
            .Times(Curve.Breath(seconds * 0.25, seconds * 0.15, seconds * 0.6));

    /// <summary>Two tones that stand in the air for four seconds.</summary>
    static Wave Hum(double low, double high, double sway) =>
        Tone.Sine(4, low)
            .With(Tone.Sine(4, high).Times(Curve.Sway(middle: 0.6, depth: 0.4, rate: sway)), gain: 0.7)
            .With(Tone.Sine(4, high * 2).Times(Curve.Sway(0.5, 0.5, sway + 0.25)), gain: 0.25)
            .With(Tone.Noise(4, 45).Looped(it => it.BandPass(high * 3, 1)), gain: 0.3);

    /// <summary>
    /// With no hold, the air is loudest exactly halfway: at 0.175 seconds for the lash, whose thud
    /// follows at 0.25.
    /// </summary>
    static Wave Air(double seconds, double from, double to) =>
        Tone.Wind(seconds, middle: Curve.Slide(from, to, seconds), seed: 46)
            .Times(Curve.Breath(seconds * 0.5, 0, seconds * 0.5));

    /// <summary>
    /// The pitch drops within 0.2 seconds whatever the length, so a longer thud keeps the same blow
    /// and only dies away more slowly.
    /// </summary>
    static Wave Thud(double seconds) => Tone.Sine(seconds, Curve.Drop(150, 49, 0.2)).Times(Curve.Hit(0.004, seconds));
}
