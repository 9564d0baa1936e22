using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// A smooth run through stations that never swings past them, and breaks at the sharp ones: a monotone cubic curve for each of the
/// nine numbers of a station.
/// </summary>
public sealed class StationCurve
{
    // The numbers of a station: three each for its origin and its two axes, in this order.
    const int Values = 9;

    readonly float[][] knots;
    readonly float[] lengths;
    readonly bool[] sharp;

    /// <summary>The number of spans. Each lies between the station of its own number and the next one.</summary>
    public int Spans => lengths.Length;

    public StationCurve(IReadOnlyList<Station> stations)
    {
        knots = [.. stations.Select(Flatten)];
        sharp = [.. stations.Select((s, i) => s.Edge != null || i == 0 || i == stations.Count - 1)];
        lengths = new float[stations.Count - 1];
        for (int i = 0; i < lengths.Length; i++)
        {
            var (a, b) = (stations[i], stations[i + 1]);
            lengths[i] =
                Vector3.Distance(a.Origin, b.Origin)
                + Vector3.Distance(a.AxisX, b.AxisX)
                + Vector3.Distance(a.AxisY, b.AxisY)
                + 1e-6f;
        }
    }

    public bool IsSharp(int station) => sharp[station];

    /// <summary>How far the outline moves and grows in a span, in metres. It is never 0.</summary>
    public float Length(int span) => lengths[span];

    /// <summary>The station at a fraction (0 to 1) of a span.</summary>
    public Station At(int span, float fraction)
    {
        Span<float> v = stackalloc float[Values];
        for (int value = 0; value < Values; value++)
            v[value] = Interpolate(span, fraction, value);
        return new(new(v[0], v[1], v[2]), new(v[3], v[4], v[5]), new(v[6], v[7], v[8]));
    }

    // A cubic Hermite curve, from the values and slopes at both stations.
    float Interpolate(int span, float t, int value)
    {
        float from = knots[span][value],
            to = knots[span + 1][value],
            slopeFrom = Slope(span, value, span),
            slopeTo = Slope(span + 1, value, span);
        float t2 = t * t,
            t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * from
            + (t3 - 2 * t2 + t) * slopeFrom * lengths[span]
            + (3 * t2 - 2 * t3) * to
            + (t3 - t2) * slopeTo * lengths[span];
    }

    // The slope of a value at a station, as seen from the span before or after it: at a break each side runs straight. Elsewhere a
    // weighted harmonic mean of both sides keeps the curve between its stations.
    float Slope(int station, int value, int span)
    {
        if (sharp[station])
            return Rise(span, value);
        float before = Rise(station - 1, value),
            after = Rise(station, value);
        if (before * after <= 0)
            return 0;
        float weightBefore = 2 * lengths[station] + lengths[station - 1],
            weightAfter = lengths[station] + 2 * lengths[station - 1];
        return (weightBefore + weightAfter) / (weightBefore / before + weightAfter / after);
    }

    float Rise(int span, int value) => (knots[span + 1][value] - knots[span][value]) / lengths[span];

    static float[] Flatten(Station s) =>
        [s.Origin.X, s.Origin.Y, s.Origin.Z, s.AxisX.X, s.AxisX.Y, s.AxisX.Z, s.AxisY.X, s.AxisY.Y, s.AxisY.Z];
}
