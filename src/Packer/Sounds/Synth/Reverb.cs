namespace Vimra.Packer;

/// <summary>A reverb of eight delays that feed each other. Returns the room alone, without the dry sound.</summary>
public static class Reverb
{
    /// <summary>Lengths in samples without common divisors, so that no tone stands out.</summary>
    static readonly int[] Lengths = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

    // What goes into each delay, so that the sum of all is about as loud as the dry sound.
    const double InputGain = 0.35;

    /// <param name="seconds">The time until the room is silent.</param>
    /// <param name="dark">The pitch in hertz above which the room swallows sound.</param>
    public static Stereo Around(Stereo dry, double seconds, double dark = 4500)
    {
        int count = Lengths.Length;
        var lines = Lengths.Select(n => new float[n]).ToArray();
        var keep = Lengths.Select(n => Math.Pow(0.001, n / (seconds * Wave.Rate))).ToArray();
        double soften = 1 - Math.Exp(-Math.Tau * dark / Wave.Rate);
        var soft = new double[count];
        var left = new float[dry.Left.Length];
        var right = new float[left.Length];
        for (int i = 0; i < left.Length; i++)
        {
            double sum = 0;
            for (int k = 0; k < count; k++)
            {
                soft[k] += soften * (lines[k][i % Lengths[k]] - soft[k]);
                sum += soft[k];
                // Each side hears every second delay, half of them turned over, so that the sides differ.
                if (k % 2 == 0)
                    left[i] += (float)(k % 4 == 0 ? soft[k] : -soft[k]);
                else
                    right[i] += (float)(k % 4 == 1 ? soft[k] : -soft[k]);
            }
            for (int k = 0; k < count; k++)
            {
                double input = k % 2 == 0 ? dry.Left.Samples[i] : dry.Right.Samples[i];
                lines[k][i % Lengths[k]] = (float)(input * InputGain + keep[k] * (soft[k] - sum * 2 / count));
            }
        }
        return new Stereo(new(left), new(right)).Each(side => side.HighPass(160));
    }
}
