namespace Vimra.Packer;

/// <summary>Drums of skin, wood and sand. They ignore the pitch of a note.</summary>
public static class Drums
{
    public static Wave Kick(double pitch, double seconds, int take) =>
        Tone.Sine(0.32, Curve.Drop(150, 48, 0.16))
            .Times(Curve.Hit(0.002, 0.31))
            .With(Tone.Noise(0.02, 60).BandPass(1800).Times(Curve.Hit(0.001, 0.015)), 0, 0.35)
            .Times(0.8);

    /// <summary>A soft snare: a drum with a brush on it.</summary>
    public static Wave Brush(double pitch, double seconds, int take) =>
        Tone.Noise(0.26, 61 + take)
            .BandPass(2100, 0.6)
            .Times(Curve.Hit(0.003, 0.24))
            .With(Tone.Sine(0.16, Curve.Drop(260, 175, 0.06)).Times(Curve.Hit(0.002, 0.16)), 0, 0.4)
            .Times(1.3);

    public static Wave Sand(double pitch, double seconds, int take) =>
        Tone.Noise(0.07, 63 + take).HighPass(6500).LowPass(11000).Times(Curve.Hit(0.004, 0.06) * 1.2);

    /// <summary>A large drum with a long skin.</summary>
    public static Wave Tom(double pitch, double seconds, int take) =>
        Tone.Sine(0.7, Curve.Drop(125, 78, 0.2))
            .Times(Curve.Hit(0.003, 0.7))
            .With(Tone.Noise(0.12, 65 + take).LowPass(900).Times(Curve.Hit(0.002, 0.1)), 0, 0.8)
            .Warm(1.3)
            .Times(0.7);

    /// <summary>The largest drum, far away.</summary>
    public static Wave Boom(double pitch, double seconds, int take) =>
        Tone.Sine(1.8, Curve.Drop(95, 46, 0.4))
            .Times(Curve.Hit(0.004, 1.79))
            .With(Tone.Noise(0.5, 67).LowPass(Curve.Drop(700, 120, 0.4)).Times(Curve.Hit(0.004, 0.5)), 0, 1)
            .Warm(1.5)
            .Times(0.8);

    /// <summary>Air that gathers over one bar of 120 beats a minute and breaks on the next.</summary>
    public static Wave Wash(double pitch, double seconds, int take) =>
        Tone.Noise(4, 68 + take)
            .BandPass(new Curve(t => 700 + 2800 * Math.Min(1, t / 2)), 0.6)
            .Times(
                new Curve(t => t < 2 ? Math.Pow(t / 2, 3) : Math.Exp(-2.6 * (t - 2)))
                    * Curve.Breath(0.01, 3, 0.9)
                    * 0.35
            );
}
