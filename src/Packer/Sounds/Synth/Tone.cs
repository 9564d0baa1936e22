namespace Vimra.Packer;

/// <summary>The sources of all sounds: oscillators, noise, struck and plucked things.</summary>
public static class Tone
{
    public static Wave Sine(double seconds, Curve pitch) =>
        Turn(seconds, pitch, (phase, _) => Math.Sin(Math.Tau * phase));

    public static Wave Triangle(double seconds, Curve pitch) =>
        Turn(seconds, pitch, (phase, _) => 1 - 4 * Math.Abs(phase - 0.5));

    /// <summary>A saw without the harsh mirror tones of a plain one.</summary>
    /// <param name="start">The part of its first swing that is over already, from 0 to 1.</param>
    public static Wave Saw(double seconds, Curve pitch, double start = 0) =>
        Turn(seconds, pitch, (phase, step) => 2 * phase - 1 - Corner(phase, step), start);

    /// <summary>One sine bends the phase of another: bells, metal, glass.</summary>
    public static Wave Fm(double seconds, Curve pitch, double ratio, Curve depth)
    {
        var bend = Sine(seconds, new(t => pitch.At(t) * ratio)).Times(depth);
        int i = 0;
        return Turn(seconds, pitch, (phase, _) => Math.Sin(Math.Tau * phase + bend.Samples[i++]));
    }

    /// <summary>A struck solid: each part has a ratio to the pitch, a gain, and its share of the fall.</summary>
    public static Wave Struck(double fall, double pitch, params (double Ratio, double Gain, double Fall)[] parts)
    {
        var result = Wave.Silence(fall);
        foreach (var part in parts.Where(p => p.Ratio * pitch < 16000))
            result = result.With(
                Sine(fall * part.Fall, part.Ratio * pitch).Times(Curve.Hit(0.002, fall * part.Fall)),
                gain: part.Gain
            );
        return result;
    }

    /// <summary>A plucked string: a burst of noise that runs round and loses its edge.</summary>
    /// <param name="bright">From 0, a soft fingertip, to 1, a nail.</param>
    public static Wave Pluck(double seconds, double pitch, double bright = 0.5, int seed = 1)
    {
        double period = Wave.Rate / pitch;
        var burst = Noise(period / Wave.Rate + 0.001, seed).LowPass(pitch * (2 + 10 * bright));
        var line = new float[(int)period + 2];
        Array.Copy(burst.Samples, line, Math.Min(burst.Length, (int)period));
        double keep = Math.Pow(0.001, 1 / (pitch * seconds));
        var result = new float[Wave.Count(seconds)];
        double last = 0;
        // The average below delays by half a sample; the rest of the period is read between two samples
        double delay = period - 0.5;
        for (int i = 0; i < result.Length; i++)
        {
            double x = i < (int)period ? line[i] : 0;
            if (i >= delay + 1)
            {
                int whole = (int)delay;
                double part = delay - whole;
                double now = result[i - whole] * (1 - part) + result[i - whole - 1] * part;
                x += keep * (now + last) / 2;
                last = now;
            }
            result[i] = (float)x;
        }
        return new Wave(result).HighPass(pitch * 0.5);
    }

    /// <summary>White noise, the same on every machine. Any piece of it loops without a seam.</summary>
    public static Wave Noise(double seconds, int seed = 1)
    {
        var random = new Random(seed);
        return Wave.Silence(seconds).Map((_, _) => random.NextDouble() * 2 - 1);
    }

    /// <summary>Moving air: noise around a pitch, without hiss above it.</summary>
    public static Wave Wind(double seconds, Curve middle, int seed = 1) =>
        Noise(seconds, seed).BandPass(middle, 0.8).LowPass(new(t => 1.6 * middle.At(t))).Times(2);

    /// <summary>An oscillator.</summary>
    /// <param name="shape">Gives a sample by the phase, from 0 to 1, and by its step to the next sample.</param>
    static Wave Turn(double seconds, Curve pitch, Func<double, double, double> shape, double start = 0)
    {
        double phase = start;
        return Wave.Silence(seconds)
            .Map(
                (_, t) =>
                {
                    double step = pitch.At(t) / Wave.Rate;
                    double x = shape(phase, step);
                    phase += step;
                    phase -= Math.Floor(phase);
                    return x;
                }
            );
    }

    /// <summary>Rounds the jump of a saw over two samples.</summary>
    static double Corner(double phase, double step)
    {
        if (phase < step)
            return 2 * phase / step - phase * phase / (step * step) - 1;
        if (phase > 1 - step)
            return (phase - 1) * (phase - 1) / (step * step) + 2 * (phase - 1) / step + 1;
        return 0;
    }
}
