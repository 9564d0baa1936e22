namespace Vimra.Packer;

/// <summary>The instruments. All are soft at the edges: attacks take milliseconds, and nothing is bright for long.</summary>
public static class Instruments
{
    /// <summary>A warm bed of three saws that drift against each other under a slow veil.</summary>
    public static Wave Pad(double pitch, double seconds, int take)
    {
        double rise = Math.Min(0.9, seconds * 0.4),
            fall = 1.3,
            whole = seconds + fall;
        var saws = Wave.Silence(0);
        for (int i = -1; i <= 1; i++)
            saws = saws.With(
                Tone.Saw(
                    seconds: whole,
                    pitch: pitch * (1 + i * 0.0035 + take * 0.0006),
                    start: (take * 0.37 + i * 0.29 + 1) % 1
                )
            );
        return saws.LowPass(new(t => 500 + pitch * (2.2 + 0.7 * Math.Sin(t * 0.9 + take * 2))))
            .Times(Held(seconds, rise, fall) * 0.12);
    }

    /// <summary>Cool breath over a hollow tone: the pad of the night.</summary>
    public static Wave Mist(double pitch, double seconds, int take)
    {
        double rise = Math.Min(1.2, seconds * 0.45),
            fall = 1.8,
            whole = seconds + fall;
        var drift = Curve.Sway(middle: pitch, depth: pitch * 0.0018, rate: 0.31 + 0.07 * take, phase: take * 0.4);
        return Tone.Triangle(seconds: whole, pitch: drift)
            .With(Tone.Sine(seconds: whole, pitch: new(t => 2.002 * drift.At(t))), gain: 0.18)
            .With(Tone.Noise(seconds: whole, seed: 40 + take).BandPass(middle: pitch * 2, resonance: 9), gain: 0.9)
            .Times(Held(seconds, rise, fall) * 0.2);
    }

    /// <summary>A soft electric piano: a round tone whose edge is gone after a moment.</summary>
    public static Wave Keys(double pitch, double seconds, int take)
    {
        double whole = seconds + 0.5;
        return Tone.Fm(
                seconds: whole,
                pitch: pitch * (1 + take * 0.0008),
                ratio: 1,
                depth: Curve.Hit(rise: 0.002, fall: 2.2) * 1.3
            )
            .With(Tone.Fm(0.3, pitch * 4, 1.01, 0.5).Times(Curve.Hit(0.002, 0.3)), gain: 0.13)
            .Times(Curve.Hit(0.004, 4.5) * Curve.Breath(0.001, seconds, 0.48) * 0.35);
    }

    public static Wave Harp(double pitch, double seconds, int take) =>
        Tone.Pluck(seconds: 2.6, pitch, bright: 0.8, seed: 50 + take).Times(Curve.Breath(0.002, 1.2, 1.3) * 1.5);

    /// <summary>The harp under fingertips instead of nails: it leaves the middle to shots.</summary>
    public static Wave Lute(double pitch, double seconds, int take) =>
        Tone.Pluck(2, pitch, 0.2, 52 + take).LowPass(pitch * 2 + 300).Times(Curve.Breath(0.003, 0.9, 1) * 3.5);

    /// <summary>The glass of the interface, as an instrument.</summary>
    public static Wave Bell(double pitch, double seconds, int take) =>
        Tone.Struck(
                fall: 2.8,
                pitch,
                (Ratio: 1, Gain: 1, Fall: 1),
                (2, 0.26, 0.6),
                (3.01, 0.16, 0.35),
                (5.38, 0.07, 0.12)
            )
            .Times(0.6);

    /// <summary>The voice of the theme: it slides into a note, opens, and trembles when it is held.</summary>
    public static Wave Singer(double pitch, double seconds, int take)
    {
        double whole = seconds + 0.25;
        var breath = Held(seconds, rise: 0.09, fall: 0.24);
        var tremble = Curve.Sway(0, 0.0035, 4.9);
        var voice = new Curve(t => Slide(pitch, t) * (1 + take * 0.001 + tremble.At(t) * Math.Clamp(t - 0.35, 0, 1)));
        return Tone.Triangle(whole, voice)
            .With(Tone.Saw(whole, voice), gain: 0.3)
            .LowPass(new(t => 700 + pitch * (1.5 + 2.7 * breath.At(t) * Math.Min(1, 0.6 + t))))
            .With(Tone.Wind(seconds: whole, middle: pitch * 3, seed: 70 + take), gain: 0.05)
            .Times(breath * new Curve(t => Math.Min(1, 0.8 + 0.4 * t)) * 0.3);
    }

    /// <summary>Low brass: the louder, the brighter.</summary>
    public static Wave Horn(double pitch, double seconds, int take)
    {
        double whole = seconds + 0.25;
        var breath = Held(seconds, rise: 0.11, fall: 0.24);
        return Tone.Saw(whole, new(t => Slide(pitch, t) * (1 + take * 0.0015)))
            .With(Tone.Saw(whole, new(t => Slide(pitch, t) * (0.997 - take * 0.001)), 0.4))
            .LowPass(new(t => 200 + pitch * 5 * breath.At(t) * (0.75 + 0.25 * Math.Exp(-2 * t))))
            .Times(breath * 0.22);
    }

    /// <summary>The rim of a glass under a wet finger: it takes its time, and then it floats.</summary>
    public static Wave Rim(double pitch, double seconds, int take)
    {
        double rise = Math.Min(0.16, seconds * 0.4),
            fall = 0.7,
            whole = seconds + fall;
        var drift = Curve.Sway(pitch, pitch * 0.0022, 4.1 + 0.3 * take, take * 0.3);
        return Tone.Sine(whole, drift)
            .With(Tone.Sine(whole, new(t => 2.004 * drift.At(t))), gain: 0.22)
            .With(Tone.Sine(whole, new(t => 3.01 * drift.At(t))), gain: 0.07)
            .With(Tone.Noise(whole, 80 + take).BandPass(pitch, 14), gain: 0.5)
            .Times(Held(seconds, rise, fall) * 0.3);
    }

    /// <summary>A bell in a tower: a hum below its note, a dark third above it, and a short stroke.</summary>
    public static Wave Chime(double pitch, double seconds, int take) =>
        Tone.Struck(
                2.2,
                pitch,
                (0.5, 0.34, 1),
                (1, 1, 0.62),
                (1.19, 0.1, 0.5),
                (1.5, 0.12, 0.3),
                (2, 0.42, 0.4),
                (2.67, 0.1, 0.16)
            )
            .Times(0.5);

    /// <summary>A bar of wood over a hollow: short and round.</summary>
    public static Wave Wood(double pitch, double seconds, int take) =>
        Tone.Struck(0.5, pitch, (1, 1, 1), (3.93, 0.16, 0.2), (9.2, 0.04, 0.08))
            .With(Tone.Noise(0.02, 84 + take).BandPass(pitch * 2).Times(Curve.Hit(0.001, 0.018)), gain: 0.4)
            .Times(0.8);

    /// <summary>Low voices on an open vowel, many and far away.</summary>
    public static Wave Choir(double pitch, double seconds, int take)
    {
        double rise = Math.Min(0.3, seconds * 0.4),
            fall = 0.6,
            whole = seconds + fall;
        var voices = Wave.Silence(0);
        for (int i = -1; i <= 1; i++)
            voices = voices.With(
                Tone.Saw(
                    whole,
                    Curve.Sway(pitch * (1 + i * 0.004), pitch * 0.003, 4.6 + 0.4 * i + 0.2 * take, i * 0.3),
                    (take * 0.31 + i * 0.27 + 1) % 1
                )
            );
        return voices
            .LowPass(420)
            .With(voices.BandPass(620, 3), gain: 0.8)
            .With(voices.BandPass(1050, 5), gain: 0.3)
            .Times(Held(seconds, rise, fall) * 0.17);
    }

    /// <summary>One long bow on a low string, dark and alone.</summary>
    public static Wave Bow(double pitch, double seconds, int take)
    {
        double whole = seconds + 0.35;
        var breath = Held(seconds, rise: 0.18, fall: 0.33);
        var tremble = Curve.Sway(0, 0.005, 5.6, take * 0.3);
        var gut = Tone.Saw(whole, new(t => pitch * (1 + take * 0.0012 + tremble.At(t) * Math.Clamp(t - 0.25, 0, 1))))
            .With(Tone.Noise(whole, 90 + take).BandPass(pitch * 2, 2), gain: 0.06);
        return gut.LowPass(new(t => 300 + pitch * 3 * breath.At(t)))
            .With(gut.BandPass(480, 2.5), gain: 0.5)
            .Times(breath * 0.3);
    }

    /// <summary>Short bows for patterns.</summary>
    public static Wave Strings(double pitch, double seconds, int take) =>
        Tone.Saw(0.32, pitch * (1.002 + take * 0.001))
            .With(Tone.Saw(0.32, pitch * 0.997, 0.3 + take * 0.2))
            .LowPass(Curve.Drop(from: pitch * 6 + 1500, to: pitch + 250, seconds: 0.5))
            .Times(Curve.Hit(0.012, 0.3) * 0.85);

    /// <summary>A round bass with enough second and third tone to be heard on small speakers.</summary>
    public static Wave Bass(double pitch, double seconds, int take)
    {
        double whole = seconds + 0.12;
        return Tone.Sine(whole, pitch)
            .With(Tone.Sine(whole, pitch * 2), gain: 0.35)
            .With(Tone.Sine(whole, pitch * 3), gain: 0.14)
            .Warm(1.4)
            .Times(Held(seconds, rise: 0.015, fall: 0.11) * Curve.Hit(0.001, 9) * 0.38);
    }

    /// <summary>A bass with a growl that closes fast, for driving eighths.</summary>
    public static Wave Drive(double pitch, double seconds, int take)
    {
        double whole = seconds + 0.05;
        return Tone.Saw(whole, pitch)
            .LowPass(Curve.Drop(1600, 260, 0.35), 0.9)
            .With(Tone.Sine(whole, pitch), gain: 0.8)
            .Warm(1.3)
            .Times(Curve.Breath(0.006, Math.Max(0, seconds - 0.02), 0.06) * Curve.Hit(0.001, 1.6) * 0.6);
    }

    /// <summary>The loudness of a note that is held: it rises from the beginning, and falls after the end.</summary>
    /// <param name="seconds">From the beginning of the note to its end.</param>
    static Curve Held(double seconds, double rise, double fall) =>
        Curve.Breath(rise, hold: Math.Max(0, seconds - rise), fall);

    /// <summary>Lips and throats begin a little below their note.</summary>
    static double Slide(double pitch, double time) => pitch * (1 - 0.012 * Math.Exp(-time / 0.03));
}
