namespace Vimra.Packer;

/// <summary>Measures a finished sound, for people who can't hear it, as a row of a table.</summary>
public static class Measures
{
    public const string Head = """
        | file | seconds | LUFS | true peak dB | centre Hz | deep | bass | low middle | middle | presence | air | onset ms | width | seam |
        |---|---|---|---|---|---|---|---|---|---|---|---|---|---|
        """;

    public static string Row(string name, Stereo sound, double loudness, bool loops)
    {
        var middle = sound.Left.With(sound.Right).Times(0.5);
        var spectrum = new Spectrum(middle);
        bool effect = sound.Left == sound.Right;
        string[] cells =
        [
            name,
            $"{middle.Seconds:0.00}",
            $"{loudness:0.0}",
            $"{TruePeak(sound):0.0}",
            $"{spectrum.Centre:0}",
            .. spectrum.Regions.Select(region => $"{Math.Round(region) + 0}"),
            effect && !loops ? $"{Onset(middle):0}" : "",
            effect ? "" : $"{Width(sound):0.00}",
            loops ? $"{Seam(sound.Left):0.00}" : "",
        ];
        return $"| {string.Join(" | ", cells)} |";
    }

    /// <summary>The highest peak, also between the samples: each gap is looked at in four places.</summary>
    public static double TruePeak(Stereo sound)
    {
        const int reach = 8;
        double peak = 0;
        foreach (var samples in new[] { sound.Left.Samples, sound.Right.Samples })
        {
            double loud = samples.Max(Math.Abs) * 0.7;
            for (int i = reach; i < samples.Length - reach; i++)
            for (int quarter = 0; quarter < 4 && Math.Abs(samples[i]) > loud; quarter++)
            {
                double sum = 0;
                for (int k = 1 - reach; k <= reach; k++)
                {
                    double x = quarter / 4.0 - k;
                    double sinc = x == 0 ? 1 : Math.Sin(Math.PI * x) / (Math.PI * x);
                    sum += samples[i + k] * sinc * (0.5 + 0.5 * Math.Cos(Math.PI * x / reach));
                }
                peak = Math.Max(peak, Math.Abs(sum));
            }
        }
        return 20 * Math.Log10(peak);
    }

    /// <summary>The time until a third of the highest peak is reached.</summary>
    static double Onset(Wave wave)
    {
        double third = wave.Samples.Max(Math.Abs) / 3;
        return Array.FindIndex(wave.Samples, x => Math.Abs(x) > third) * 1000.0 / Wave.Rate;
    }

    /// <summary>Power of the sides against the middle: 0 is mono, 1 is as wide as it should ever be.</summary>
    static double Width(Stereo sound)
    {
        double side = sound.Left.With(sound.Right, gain: -1).Samples.Sum(x => (double)x * x);
        double middle = sound.Left.With(sound.Right).Samples.Sum(x => (double)x * x);
        return Math.Sqrt(side / middle);
    }

    /// <summary>
    /// The bend of the wave where a loop closes, against the largest bend inside it. Up to 1 nothing can click.
    /// </summary>
    public static double Seam(Wave wave)
    {
        var samples = wave.Samples;
        int count = samples.Length;
        double Bend(int i) =>
            Math.Abs(samples[(i + 1) % count] - 2 * samples[i % count] + samples[(i + count - 1) % count]);
        return Math.Max(Bend(0), Bend(count - 1)) / Enumerable.Range(1, count - 2).Max(Bend);
    }
}
