namespace Vimra.Packer;

/// <summary>An echo that wanders from side to side and grows darker. Returns the echo alone.</summary>
public static class Echo
{
    /// <param name="seconds">The time from one repeat to the next.</param>
    /// <param name="again">The share of its loudness that each repeat keeps.</param>
    /// <param name="dark">The pitch in hertz above which the repeats lose their sound.</param>
    public static Stereo Of(Stereo dry, double seconds, double again, double dark = 2500)
    {
        int delay = Wave.Count(seconds);
        double soften = 1 - Math.Exp(-Math.Tau * dark / Wave.Rate);
        double softLeft = 0,
            softRight = 0;
        var left = new float[dry.Left.Length];
        var right = new float[left.Length];
        for (int i = delay; i < left.Length; i++)
        {
            double input = (dry.Left.Samples[i - delay] + dry.Right.Samples[i - delay]) / 2;
            softLeft += soften * (input + again * right[i - delay] - softLeft);
            softRight += soften * (left[i - delay] - softRight);
            left[i] = (float)softLeft;
            right[i] = (float)(again * softRight);
        }
        return new(new(left), new(right));
    }
}
