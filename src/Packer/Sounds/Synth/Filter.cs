/*
 * Filters a wave into a new one, sample by sample, with two state values that carry over from each
 * sample to the next.
 */
namespace Vimra.Packer;

/// <summary>A state variable filter, 12 dB an octave, that stays calm while its cutoff moves.</summary>
public static class Filter
{
    public enum Kind
    {
        Low,
        Band,
        High,
    }

    /// <summary>The cutoff is looked up once in so many samples.</summary>
    const int Step = 16;

    public static Wave Run(Wave input, Curve cutoff, double resonance, Kind kind)
    {
        var result = new float[input.Length];
        // The resonance must be above 0; higher values damp less and ring longer.
        double damping = 1 / resonance;
        double first = 0,
            second = 0,
            g = 0,
            scale = 0;
        for (int i = 0; i < result.Length; i++)
        {
            if (i % Step == 0)
            {
                // The tangent below grows without bound towards half the rate, so the cutoff stops
                // at 0.45 of it.
                double hertz = Math.Clamp(cutoff.At((double)i / Wave.Rate), 5, Wave.Rate * 0.45);
                g = Math.Tan(Math.PI * hertz / Wave.Rate);
                scale = 1 / (1 + g * (g + damping));
            }
            double x = input.Samples[i];
            // Dividing by the feedback through scale solves band and low for this very sample,
            // without a delay.
            double band = scale * (first + g * (x - second));
            double low = second + g * band;
            first = 2 * band - first;
            second = 2 * low - second;
            result[i] = (float)(
                kind switch
                {
                    Kind.Low => low,
                    Kind.Band => damping * band,
                    _ => x - damping * band - low,
                }
            );
        }
        return new(result);
    }
}
