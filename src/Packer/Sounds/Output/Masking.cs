namespace Vimra.Packer;

/// <summary>
/// Tells how far short sounds stand above a piece of music, in the region of pitch where they do so best. Above 6 dB
/// a sound is heard at once, below 0 it drowns.
/// </summary>
public sealed class Masking(Wave music)
{
    // A twentieth of a second.
    const int Slice = Wave.Rate / 20;

    // The middles of the regions in hertz.
    static readonly double[] Regions = [120, 250, 500, 1000, 2000, 4000, 8000];

    // The median power of the music in each region.
    readonly double[] usual =
    [
        .. Regions
            .AsParallel()
            .AsOrdered()
            .Select(region => Slices(music, region).Order().ElementAt(music.Length / Slice / 2)),
    ];

    /// <summary>The decibels by which a sound stands above the music in its best region.</summary>
    public double Above(Wave sound) =>
        Regions.Select((region, i) => 10 * Math.Log10(Slices(sound, region).Max() / usual[i])).Max();

    /// <summary>Power around a pitch in every twentieth of a second.</summary>
    static IEnumerable<double> Slices(Wave wave, double region) =>
        wave.BandPass(region, 1.4).Samples.Chunk(Slice).Select(slice => slice.Sum(x => (double)x * x) / Slice);
}
