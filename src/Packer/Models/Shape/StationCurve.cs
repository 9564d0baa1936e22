using System.Numerics;

namespace Vimra.Packer;

/// <summary>A smooth run through stations that never swings past them, and breaks at the sharp ones.</summary>
public sealed class StationCurve
{
    const int Values = 9;
    readonly float[][] knots;
    readonly float[] lengths;
    readonly bool[] sharp;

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

    public float Length(int span) => lengths[span];

    public Station At(int span, float fraction)
    {
        Span<float> v = stackalloc float[Values];
        for (int k = 0; k < Values; k++)
            v[k] = Value(span, fraction, k);
        return new(new(v[0], v[1], v[2]), new(v[3], v[4], v[5]), new(v[6], v[7], v[8]));
    }

    float Value(int span, float t, int k)
    {
        float from = knots[span][k],
            to = knots[span + 1][k],
            slopeFrom = Slope(span, k, span),
            slopeTo = Slope(span + 1, k, span);
        float t2 = t * t,
            t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * from
            + (t3 - 2 * t2 + t) * slopeFrom * lengths[span]
            + (3 * t2 - 2 * t3) * to
            + (t3 - t2) * slopeTo * lengths[span];
    }

    // A weighted harmonic mean keeps the curve between its stations; at a break each side runs straight.
    float Slope(int station, int k, int span)
    {
        if (sharp[station])
            return Rise(span, k);
        float before = Rise(station - 1, k),
            after = Rise(station, k);
        if (before * after <= 0)
            return 0;
        float weightBefore = 2 * lengths[station] + lengths[station - 1],
            weightAfter = lengths[station] + 2 * lengths[station - 1];
        return (weightBefore + weightAfter) / (weightBefore / before + weightAfter / after);
    }

    float Rise(int span, int k) => (knots[span + 1][k] - knots[span][k]) / lengths[span];

    static float[] Flatten(Station s) =>
        [s.Origin.X, s.Origin.Y, s.Origin.Z, s.AxisX.X, s.AxisX.Y, s.AxisX.Z, s.AxisY.X, s.AxisY.Y, s.AxisY.Z];
}
