using System.Numerics;

namespace Vimra.Packer;

/// <summary>How the power of a sound spreads over pitch.</summary>
public sealed class Spectrum
{
    const int Size = 8192;

    /// <summary>Upper edges of the regions in hertz: deep, bass, low middle, middle, presence, air.</summary>
    static readonly double[] Edges = [60, 250, 800, 2500, 6000, 24000];

    static readonly Complex[] Turns =
    [
        .. Enumerable.Range(0, Size / 2).Select(i => Complex.FromPolarCoordinates(1, -Math.Tau * i / Size)),
    ];

    readonly double[] power = new double[Size / 2];

    public Spectrum(Wave wave)
    {
        // Frames overlap by half; the first begins early, so that the attack stands in its middle
        for (int start = -Size / 2; start < wave.Length; start += Size / 2)
        {
            var frame = new Complex[Size];
            for (int i = Math.Max(0, -start); i < Size && start + i < wave.Length; i++)
                frame[i] = wave.Samples[start + i] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / Size));
            frame = Transform(frame);
            for (int bin = 0; bin < power.Length; bin++)
                power[bin] += frame[bin].Magnitude * frame[bin].Magnitude;
        }
    }

    /// <summary>The power of each region against the whole, in decibels: 0 or less.</summary>
    public double[] Regions
    {
        get
        {
            var regions = new double[Edges.Length];
            for (int bin = 1; bin < power.Length; bin++)
                regions[Array.FindIndex(Edges, edge => Hertz(bin) <= edge)] += power[bin];
            double whole = power.Sum();
            return [.. regions.Select(region => 10 * Math.Log10(region / whole + 1e-9))];
        }
    }

    /// <summary>The centre of the power in hertz: how bright a sound is.</summary>
    public double Centre => power.Select((p, bin) => p * Hertz(bin)).Sum() / power.Sum();

    static double Hertz(int bin) => (double)bin * Wave.Rate / Size;

    /// <summary>The fast Fourier transform.</summary>
    static Complex[] Transform(Complex[] values)
    {
        if (values.Length == 1)
            return values;
        int half = values.Length / 2,
            stride = Size / values.Length;
        var even = new Complex[half];
        var odd = new Complex[half];
        for (int i = 0; i < half; i++)
            (even[i], odd[i]) = (values[2 * i], values[2 * i + 1]);
        even = Transform(even);
        odd = Transform(odd);
        for (int i = 0; i < half; i++)
        {
            var turned = odd[i] * Turns[i * stride];
            (values[i], values[i + half]) = (even[i] + turned, even[i] - turned);
        }
        return values;
    }
}
