namespace Vimra.Packer;

/// <summary>Holds peaks under a ceiling. It looks ahead, so loud moments are turned down before they come.</summary>
public static class Limiter
{
    // Samples that have one gain at their beginning and one at their end.
    const int Block = 64;

    /// <param name="ceiling">The highest sample that is let through.</param>
    /// <param name="attack">The seconds in which the gain may fall from 1 to 0.</param>
    /// <param name="release">The seconds in which it rises again.</param>
    public static Stereo Hold(Stereo sound, double ceiling, double attack = 0.004, double release = 0.15)
    {
        float[] left = sound.Left.Samples,
            right = sound.Right.Samples;
        var gains = new double[left.Length / Block + 2];
        Array.Fill(gains, 1);
        for (int i = 0; i < left.Length; i++)
        {
            double peak = Math.Max(Math.Abs(left[i]), Math.Abs(right[i]));
            if (peak <= ceiling)
                continue;
            // Both ends of the block are lowered, as the gain slides from one to the other
            int block = i / Block;
            gains[block] = Math.Min(gains[block], ceiling / peak);
            gains[block + 1] = Math.Min(gains[block + 1], ceiling / peak);
        }
        double down = Block / (attack * Wave.Rate),
            up = Block / (release * Wave.Rate);
        for (int b = gains.Length - 2; b >= 0; b--)
            gains[b] = Math.Min(gains[b], gains[b + 1] + down);
        for (int b = 1; b < gains.Length; b++)
            gains[b] = Math.Min(gains[b], gains[b - 1] + up);
        var gain = new Curve(t =>
        {
            double place = t * Wave.Rate / Block;
            int block = (int)place;
            return double.Lerp(gains[block], gains[block + 1], place - block);
        });
        return sound.Each(side => side.Times(gain));
    }
}
