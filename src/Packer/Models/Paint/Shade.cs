/*
 * Casts a fixed set of rays from a coarse grid of places on a patch and keeps two averages for
 * each place. The constructor does all the work: Measure fills the raw grid through the RayTree,
 * then Soften smooths the noise of so few rays. At only blends the four nearest stored places, so
 * it is cheap to call for each texel.
 */
using System.Numerics;

namespace Vimra.Packer;

/// <summary>
/// Measures for every second texel how much of the sky the rest of the ship hides, and how much of the ship's
/// own light reaches it.
/// </summary>
public sealed class Shade
{
    const int Rays = 64;
    const int Step = 2;
    static readonly Vector3[] Directions = Hemisphere();

    readonly int width;
    readonly int height;
    readonly Vector2[] values; // x: open sky, y: light received

    public Shade(PatchPaper paper, RayTree tree, float reach)
    {
        // The two extra places let At read a right and a lower neighbour: a width of 101 gives 52
        // places, and texel 100 blends places 50 and 51.
        width = paper.Width / Step + 2;
        height = paper.Height / Step + 2;
        var raw = new Vector2[width * height];
        // Rows can run side by side because each writes only its own stretch of raw.
        Parallel.For(
            0,
            height,
            y =>
            {
                for (int x = 0; x < width; x++)
                {
                    var spot = paper.At(Math.Min(x * Step, paper.Width - 1), Math.Min(y * Step, paper.Height - 1));
                    raw[y * width + x] = Measure(tree, spot.Point, reach, x * 7919 + y * 104729);
                }
            }
        );
        // Soften reads width and height, so both must be set by now. The loop below doubles the
        // stride: with texels of 0.01 and a reach of 2 it runs at 1, 2 and 4.
        values = Soften(Soften(raw, Vector2.One, 1), Vector2.One, 1);
        // Few rays meet a lamp, so light needs more smoothing.
        for (int stride = 1; stride * Step * paper.Texel < 0.06f * reach; stride *= 2)
            values = Soften(Soften(values, Vector2.UnitY, stride), Vector2.UnitY, stride);
    }

    /// <summary>Open sky (0 to 1) and light received at a texel.</summary>
    public Vector2 At(int x, int y)
    {
        float u = (float)x / Step,
            v = (float)y / Step;
        int left = Math.Min((int)u, width - 2),
            top = Math.Min((int)v, height - 2);
        Vector2 Row(int row) => Vector2.Lerp(values[row * width + left], values[row * width + left + 1], u - left);
        return Vector2.Lerp(Row(top), Row(top + 1), v - top);
    }

    static Vector2 Measure(RayTree tree, SurfacePoint point, float reach, int seed)
    {
        var normal = point.Normal;
        // The helper axis must not lie along the normal, or the cross product would shrink to zero
        // and have no direction.
        var side = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var other = Vector3.Cross(normal, side);
        var (sin, cos) = MathF.SinCos((seed * 0.618034f) % 1 * MathF.Tau);
        float open = 0,
            light = 0;
        foreach (var d in Directions)
        {
            var ray = side * (d.X * cos - d.Y * sin) + other * (d.X * sin + d.Y * cos) + normal * d.Z;
            float hit = tree.Cast(point.Above(0.004f * reach), ray, reach, out bool lit);
            // A miss adds 1 and a near hit little: if 16 of 64 rays hit at half of reach, open
            // becomes (48 + 8) / 64 = 0.875.
            open += hit / reach;
            light += lit ? 1 : 0;
        }
        return new Vector2(open, light) / Rays;
    }

    Vector2[] Soften(Vector2[] from, Vector2 which, int stride)
    {
        var to = new Vector2[from.Length];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            // Beyond the border the clamped place counts again, so there are nine values to divide
            // by everywhere.
            var sum = Vector2.Zero;
            for (int dy = -stride; dy <= stride; dy += stride)
            for (int dx = -stride; dx <= stride; dx += stride)
                sum += from[Math.Clamp(y + dy, 0, height - 1) * width + Math.Clamp(x + dx, 0, width - 1)];
            to[y * width + x] = Vector2.Lerp(from[y * width + x], sum / 9, which);
        }
        return to;
    }

    // Evenly spread, denser towards the normal, as light counts.
    static Vector3[] Hemisphere()
    {
        var directions = new Vector3[Rays];
        for (int i = 0; i < Rays; i++)
        {
            // The root spreads the points evenly over a disc. Lifted onto the dome they crowd
            // around the normal, so Measure can weigh all rays alike.
            float radius = MathF.Sqrt((i + 0.5f) / Rays);
            var (sin, cos) = MathF.SinCos(i * 2.399963f);
            directions[i] = new(radius * cos, radius * sin, MathF.Sqrt(1 - radius * radius));
        }
        return directions;
    }
}
