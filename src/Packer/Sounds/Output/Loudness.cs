namespace Vimra.Packer;

/// <summary>Loudness as people hear it (ITU-R BS.1770), in LUFS.</summary>
public static class Loudness
{
    // Windows begin a tenth of a second after each other, and last four times as long.
    const int Hop = Wave.Rate / 10,
        HopsOfWindow = 4;

    // Hops of silence on both sides of a sound, so that short sounds fill windows of their own.
    const int Margin = HopsOfWindow - 1;

    /// <summary>The loudest 0.4 seconds: for effects.</summary>
    public static double Moment(params Wave[] channels) => ToLufs(Windows(channels).Max());

    /// <summary>The whole, without its silences: for music.</summary>
    public static double Whole(params Wave[] channels)
    {
        // The norm leaves out silence, and then all that is 10 LU below the rest.
        var heard = Windows(channels).Where(p => ToLufs(p) > -70).ToArray();
        double gate = ToLufs(heard.Average()) - 10;
        return ToLufs(heard.Where(p => ToLufs(p) > gate).Average());
    }

    static double ToLufs(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    /// <summary>The power in windows of 0.4 seconds that overlap.</summary>
    static List<double> Windows(Wave[] channels)
    {
        var hops = new double[channels[0].Length / Hop + 1 + 2 * Margin];
        foreach (var channel in channels)
        {
            var weighted = Weigh(channel);
            for (int i = 0; i < weighted.Length; i++)
                hops[i / Hop + Margin] += weighted[i] * weighted[i] / Hop;
        }
        return
        [
            .. Enumerable.Range(0, hops.Length - Margin).Select(first => hops[first..(first + HopsOfWindow)].Average()),
        ];
    }

    /// <summary>The two filters of the norm at 48 kHz: a head that lifts the highs, and no deep bass.</summary>
    static double[] Weigh(Wave wave)
    {
        var samples = Array.ConvertAll(wave.Samples, x => (double)x);
        Biquad(samples, 1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
        Biquad(samples, 1, -2, 1, -1.99004745483398, 0.99007225036621);
        return samples;
    }

    static void Biquad(double[] samples, double b0, double b1, double b2, double a1, double a2)
    {
        double first = 0,
            second = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double x = samples[i],
                y = b0 * x + first;
            first = b1 * x - a1 * y + second;
            second = b2 * x - a2 * y;
            samples[i] = y;
        }
    }
}
