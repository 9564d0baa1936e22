using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// A surface drawn through a row of stations that share one outline: hulls, wings, arms, barrels and nozzles
/// are all lofts. Places on it are given as a station's number, with a fraction on the way to the next one, and a share of the way
/// around.
/// </summary>
public sealed class Loft
{
    readonly Outline outline;
    readonly IReadOnlyList<Station> stations;
    readonly StationCurve curve;
    readonly float bevel;
    readonly Vector3 axis;

    /// <summary>Whether the loft stands on both sides of the ship, with everything that is put on it.</summary>
    public bool Mirrored { get; init; }

    /// <param name="bevel">The width of the bevels at sharp edges, in metres.</param>
    /// <param name="axis">The direction of x, y or z in which the loft runs: backwards for hulls, outwards for wings.</param>
    public Loft(Outline outline, IReadOnlyList<Station> stations, float bevel, Vector3 axis)
    {
        this.axis = axis;
        this.outline = outline;
        this.stations = stations;
        this.bevel = bevel;
        curve = new(stations);
    }

    /// <summary>
    /// The whole surface as a patch. At a sharp station two rows, a bevel's width apart, take the place of one.
    /// </summary>
    /// <param name="steps">The rows of faces between two stations. One is enough between two sharp ones.</param>
    public Patch ToPatch(Coat coat, int steps)
    {
        var rows = new List<SurfacePoint[]>();
        var strips = new List<(Coat Coat, bool Bevel)>();
        var face = Coat.Same;
        for (int span = 0; span < curve.Spans; span++)
        {
            // The share of the span that each bevel takes
            float margin = MathF.Min(0.3f, bevel / curve.Length(span)),
                from = span > 0 && curve.IsSharp(span) ? margin : 0,
                to = span < curve.Spans - 1 && curve.IsSharp(span + 1) ? 1 - margin : 1;
            bool straight = curve.IsSharp(span) && curve.IsSharp(span + 1);
            if (stations[span].Edge is { } edge && edge != Coat.Same)
                face = edge;
            int count = straight ? 1 : steps;
            for (int i = 0; i <= count; i++)
            {
                // A smooth station has its row from the span before.
                if (i == 0 && span > 0 && !curve.IsSharp(span))
                    continue;
                if (rows.Count > 0)
                    strips.Add((face, Bevel: i == 0));
                rows.Add(Row(span, float.Lerp(from, to, (float)i / count)));
            }
        }
        return new(rows, strips, Ring.Strips(outline), coat);
    }

    /// <summary>The surface at a station number with fraction, and a share (0 to 1) of the way around.</summary>
    public SurfacePoint At(float along, float around)
    {
        int span = Math.Clamp((int)along, 0, curve.Spans - 1);
        var row = Row(span, along - span);
        float total = 0;
        for (int i = 1; i < row.Length; i++)
            total += Vector3.Distance(row[i - 1].Position, row[i].Position);

        float left = Math.Clamp(around, 0, 1) * total;
        for (int i = 1; i < row.Length; i++)
        {
            float step = Vector3.Distance(row[i - 1].Position, row[i].Position);
            if (left <= step || i == row.Length - 1)
                return SurfacePoint.Between(row[i - 1], row[i], step > 0 ? MathF.Min(1, left / step) : 0);
            left -= step;
        }
        return row[^1];
    }

    /// <summary>The first station number at which the surface reaches a coordinate of its axis, such as z on a hull.</summary>
    public float StationAt(float coordinate)
    {
        // Counted in the direction of the loft: its axis is 1 or -1 in one of its three numbers.
        float place = coordinate * Vector3.Dot(axis, Vector3.One);
        float Reach(Station station) => Vector3.Dot(station.Origin, axis);
        for (int i = 0; i < stations.Count - 1; i++)
        {
            float from = Reach(stations[i]),
                to = Reach(stations[i + 1]);
            if (place < from || place > to || to - from < 1e-4f)
                continue;
            // Halving the span 20 times leaves a millionth of it.
            float low = 0,
                high = 1;
            for (int k = 0; k < 20; k++)
            {
                float middle = (low + high) / 2;
                if (Reach(curve.At(i, middle)) < place)
                    low = middle;
                else
                    high = middle;
            }
            return i + low;
        }
        // Places before the loft or behind it count as its ends.
        return place < Reach(stations[0]) ? 0 : stations.Count - 1.001f;
    }

    SurfacePoint[] Row(int span, float fraction)
    {
        // The slope comes from two rings just before and behind.
        const float Nudge = 0.01f;
        var here = new Ring(outline, curve.At(span, fraction), bevel);
        var before = new Ring(outline, curve.At(span, MathF.Max(0, fraction - Nudge)), bevel);
        var after = new Ring(outline, curve.At(span, MathF.Min(1, fraction + Nudge)), bevel);
        var row = new SurfacePoint[here.Points.Count];
        for (int i = 0; i < row.Length; i++)
        {
            var along = after.Points[i] - before.Points[i];
            var normal = Vector3.Cross(here.Directions[i], along);
            row[i] = new(here.Points[i], normal.LengthSquared() > 1e-14f ? Vector3.Normalize(normal) : Vector3.UnitZ);
        }
        return row;
    }
}
