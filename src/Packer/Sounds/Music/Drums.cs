namespace Vimra.Packer;

/// <summary>Drums of skin, wood and sand. They ignore the pitch of a note.</summary>
public static class Drums
{
    public static Wave Kick(double pitch, double seconds, int take) =>
        Tone.Sine(seconds: 0.32, pitch: Curve.Drop(from: 150, to: 48, seconds: 0.16))
            .Times(Curve.Hit(rise: 0.002, fall: 0.31))
            .With(Tone.Noise(seconds: 0.02, seed: 60).BandPass(1800).Times(Curve.Hit(0.001, 0.015)), gain: 0.35)
            .Times(0.8);

    /// <summary>A soft snare: a drum with a brush on it.</summary>
    public static Wave Brush(double pitch, double seconds, int take) =>
        Tone.Noise(0.26, 61 + take)
            .BandPass(middle: 2100, resonance: 0.6)
            .Times(Curve.Hit(0.003, 0.24))
            .With(Tone.Sine(0.16, Curve.Drop(260, 175, 0.06)).Times(Curve.Hit(0.002, 0.16)), gain: 0.4)
            .Times(1.3);

    public static Wave Sand(double pitch, double seconds, int take) =>
        Tone.Noise(0.07, 63 + take).HighPass(6500).LowPass(11000).Times(Curve.Hit(0.004, 0.06) * 1.2);

    /// <summary>A large drum with a long skin.</summary>
    public static Wave Tom(double pitch, double seconds, int take) =>
        Tone.Sine(0.7, Curve.Drop(125, 78, 0.2))
            .Times(Curve.Hit(0.003, 0.7))
            .With(Tone.Noise(0.12, 65 + take).LowPass(900).Times(Curve.Hit(0.002, 0.1)), gain: 0.8)
            .Warm(1.3)
            .Times(0.7);

    /// <summary>The largest drum, far away.</summary>
    public static Wave Boom(double pitch, double seconds, int take) =>
        Tone.Sine(1.8, Curve.Drop(95, 46, 0.4))
            .Times(Curve.Hit(0.004, 1.79))
            .With(Tone.Noise(0.5, 67).LowPass(Curve.Drop(700, 120, 0.4)).Times(Curve.Hit(0.004, 0.5)), gain: 1)
            .Warm(1.5)
            .Times(0.8);

    /// <summary>A hammer on a block of iron, in the next hall.</summary>
    public static Wave Anvil(double pitch, double seconds, int take) =>
        Tone.Struck(
                fall: 0.9,
                pitch: 392,
                (Ratio: 1, Gain: 0.8, Fall: 1),
                (1.51, 0.5, 0.7),
                (2.32, 0.4, 0.5),
                (3.47, 0.14, 0.3)
            )
            .With(Tone.Noise(0.04, 72).BandPass(900).Times(Curve.Hit(0.001, 0.04)), gain: 0.6)
            .Times(0.5);

    /// <summary>Something bumps against an empty hull.</summary>
    public static Wave Hull(double pitch, double seconds, int take) =>
        Tone.Struck(0.8, 98, (1, 1, 1), (1.72, 0.45, 0.6), (2.9, 0.28, 0.4), (4.6, 0.1, 0.2))
            .With(Tone.Noise(0.1, 73 + take).LowPass(500).Times(Curve.Hit(0.002, 0.09)), gain: 0.8)
            .Times(0.7);

    /// <summary>Air that gathers as long as its note lasts and breaks on the next.</summary>
    public static Wave Wash(double pitch, double seconds, int take) =>
        Tone.Noise(seconds + 2, 68 + take)
            .BandPass(new Curve(t => 700 + 2800 * Math.Min(1, t / seconds)), 0.6)
            .Times(
                new Curve(t => t < seconds ? Math.Pow(t / seconds, 3) : Math.Exp(-2.6 * (t - seconds)))
                    * Curve.Breath(rise: 0.01, hold: seconds + 1, fall: 0.9)
                    * 0.35
            );
}
