using System.Globalization;

namespace Vimra.Engine;

/// <summary>A point of a curve, with the slopes before and after it.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn = 0, float SlopeOut = 0);

/// <summary>
/// A value over time, constant before the first key and after the last. Files write its points as time:value, "0:0 0.3:1.2 1:1",
/// joined by straight lines. A slope behind a point, "0.3:1.2/0", or one for each side, "0.3:1.2/4,0", bends them.
/// </summary>
/// <param name="keys">In the order of their times.</param>
public sealed class Curve(params CurveKey[] keys)
{
    /// <summary>The time of the last key.</summary>
    public float End => keys.Length > 0 ? keys[^1].Time : 0;

    public static Curve Line(float fromTime, float from, float toTime, float to)
    {
        float slope = (to - from) / (toTime - fromTime);
        return new Curve(new(fromTime, from, slope, slope), new(toTime, to, slope, slope));
    }

    public static Curve Level(float value) => new(new CurveKey(0, value));

    /// <summary>The value at a time; 0 if the curve has no keys.</summary>
    public float At(float time)
    {
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == 0)
            return keys.Length > 0 ? keys[0].Value : 0;
        if (next == keys.Length)
            return keys[^1].Value;
        // A cubic Hermite spline, which passes both keys with their slopes.
        CurveKey a = keys[next - 1],
            b = keys[next];
        float span = b.Time - a.Time,
            t = (time - a.Time) / span,
            t2 = t * t,
            t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value
            + (t3 - 2 * t2 + t) * span * a.SlopeOut
            + (3 * t2 - 2 * t3) * b.Value
            + (t3 - t2) * span * b.SlopeIn;
    }

    public static Curve Parse(string text)
    {
        var points = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Point.Parse).ToArray();
        var keys = new CurveKey[points.Length];
        for (int i = 0; i < keys.Length; i++)
            keys[i] = new CurveKey(
                points[i].Time,
                points[i].Value,
                points[i].SlopeIn ?? points[i].SlopeTo(points[Math.Max(0, i - 1)]),
                points[i].SlopeOut ?? points[i].SlopeTo(points[Math.Min(keys.Length - 1, i + 1)])
            );
        return new Curve(keys);
    }

    readonly CurveKey[] keys = keys;

    /// <summary>A point as it is written. Where a slope is null, a straight line leads to the neighbour.</summary>
    readonly record struct Point(float Time, float Value, float? SlopeIn, float? SlopeOut)
    {
        public float SlopeTo(Point other) => other.Time == Time ? 0 : (other.Value - Value) / (other.Time - Time);

        public static Point Parse(string text)
        {
            string[] parts = text.Split(':', '/', ',');
            var all = new float[parts.Length];
            for (int i = 0; i < parts.Length; i++)
                if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out all[i]))
                {
                    all = [];
                    break;
                }
            return all switch
            {
                [var time, var value] => new Point(time, value, null, null),
                [var time, var value, var slope] => new Point(time, value, slope, slope),
                [var time, var value, var slopeIn, var slopeOut] => new Point(time, value, slopeIn, slopeOut),
                _ => throw new FormatException($"\"{text}\" is no point of a curve, such as 0.3:1.2."),
            };
        }
    }
}
