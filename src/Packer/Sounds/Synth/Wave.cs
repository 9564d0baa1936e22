namespace Vimra.Packer;

/// <summary>A mono sound. Every step returns a new wave, so that a recipe reads as a chain.</summary>
public sealed class Wave(float[] samples)
{
    public const int Rate = 48000;

    public float[] Samples => samples;
    public int Length => samples.Length;
    public double Seconds => (double)Length / Rate;

    public static int Count(double seconds) => (int)Math.Round(seconds * Rate);

    public static Wave Silence(double seconds) => new(new float[Count(seconds)]);

    /// <summary>Changes every sample, knowing its time.</summary>
    public Wave Map(Func<double, double, double> change)
    {
        var result = new float[Length];
        for (int i = 0; i < Length; i++)
            result[i] = (float)change(samples[i], (double)i / Rate);
        return new(result);
    }

    public Wave Times(Curve gain) => Map((x, t) => x * gain.At(t));

    /// <summary>Lays another sound over this one; the result is as long as both need.</summary>
    public Wave With(Wave other, double at = 0, double gain = 1)
    {
        int start = Count(at);
        var result = new float[Math.Max(Length, start + other.Length)];
        samples.CopyTo(result, 0);
        for (int i = 0; i < other.Length; i++)
            result[start + i] += (float)(other.Samples[i] * gain);
        return new(result);
    }

    /// <summary>Gentle saturation: rounds peaks and adds warmth. 1 is barely heard, 4 is rough.</summary>
    public Wave Warm(double drive) => Map((x, _) => Math.Tanh(x * drive) / Math.Tanh(drive));

    public Wave LowPass(Curve cutoff, double resonance = 0.7) => Filter.Run(this, cutoff, resonance, Filter.Kind.Low);

    public Wave HighPass(Curve cutoff, double resonance = 0.7) => Filter.Run(this, cutoff, resonance, Filter.Kind.High);

    public Wave BandPass(Curve middle, double resonance = 1) => Filter.Run(this, middle, resonance, Filter.Kind.Band);

    /// <summary>Lowers (or with a negative amount raises) a region around a frequency.</summary>
    public Wave Dip(double middle, double amount, double resonance = 0.7) =>
        With(BandPass(middle, resonance), gain: -amount);

    /// <summary>Adds a room whose sound is gone after these seconds.</summary>
    public Wave InRoom(double seconds, double amount)
    {
        var longer = With(Silence(seconds * 0.7), at: Seconds);
        return longer.With(Reverb.Around(new(longer, longer), seconds).Left, gain: amount);
    }

    /// <summary>
    /// Runs an effect on a sound that loops. The effect hears the end of the loop before its start and the start
    /// again after its end, so filters, rooms and limiters leave no seam.
    /// </summary>
    public Wave Looped(Func<Wave, Wave> effect) => CutLoop(effect(WithNeighbours()));

    /// <summary>This loop with its end once more before it, and with its beginning after it.</summary>
    public Wave WithNeighbours() => new([.. samples[^Lead..], .. samples, .. samples[..Math.Min(Length, Rate / 10)]]);

    /// <summary>Cuts the loop itself out of what an effect has made of <see cref="WithNeighbours"/>.</summary>
    public Wave CutLoop(Wave longer) => new(longer.Samples[Lead..(Lead + Length)]);

    // The samples before the loop: room for ten seconds of an effect that rings on.
    int Lead => Math.Min(Length, 10 * Rate);
}
