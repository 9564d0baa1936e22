using System.Numerics;
using System.Runtime.Intrinsics;

namespace Vimra.Packer;

/// <summary>
/// Measures for every second texel how much of the sky the rest of the ship hides, and how much of the ship's
/// own light reaches it.
/// </summary>
public sealed class AmbientOcclusion
{
    // The number of rays from each place.
    const int Count = 64;

    // The texels from one measured place to the next.
    const int Step = 2;

    const float GoldenRatio = 0.618034f;
    const float GoldenAngle = 2.399963f;

    static readonly Vector3[] Directions = Hemisphere();

    // Rays that go the same way meet the same things: they are followed together.
    static readonly int[] Together =
    [
        .. Enumerable
            .Range(0, Count)
            .OrderBy(it => MathF.Atan2(Directions[it].Y, Directions[it].X))
            .Chunk(2 * Rays.Count)
            .SelectMany(it => it.Order()),
    ];

    readonly int width;
    readonly int height;
    readonly Vector2[] values; // x: open sky, y: light received

    /// <param name="reach">The metres within which surfaces shade and light each other.</param>
    public AmbientOcclusion(TexelGrid grid, Bvh tree, float reach)
    {
        width = grid.Width / Step + 2;
        height = grid.Height / Step + 2;
        var raw = new Vector2[width * height];
        Parallel.For(
            0,
            height,
            y =>
            {
                for (int x = 0; x < width; x++)
                {
                    var spot = grid.At(Math.Min(x * Step, grid.Width - 1), Math.Min(y * Step, grid.Height - 1));
                    raw[y * width + x] = Measure(tree, spot.Point, reach, x * 7919 + y * 104729);
                }
            }
        );
        values = Soften(Soften(raw, share: Vector2.One, stride: 1), Vector2.One, 1);
        // Few rays meet a lamp, so the light (y) needs more smoothing.
        for (int stride = 1; stride * Step * grid.Texel < 0.06f * reach; stride *= 2)
            values = Soften(Soften(values, Vector2.UnitY, stride), Vector2.UnitY, stride);
    }

    /// <summary>The share of open sky, and the light received at a texel, both from 0 to 1.</summary>
    public (float Open, float Received) At(int x, int y)
    {
        float u = (float)x / Step,
            v = (float)y / Step;
        int left = Math.Min((int)u, width - 2),
            top = Math.Min((int)v, height - 2);
        Vector2 Row(int row) => Vector2.Lerp(values[row * width + left], values[row * width + left + 1], u - left);
        var value = Vector2.Lerp(Row(top), Row(top + 1), v - top);
        return (value.X, value.Y);
    }

    static Vector2 Measure(Bvh tree, SurfacePoint point, float reach, int seed)
    {
        var normal = point.Normal;
        var side = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var other = Vector3.Cross(normal, side);
        // Each place turns the directions by another angle, so that no pattern shows.
        var (sin, cos) = MathF.SinCos((seed * GoldenRatio) % 1 * MathF.Tau);
        Span<Vector3> pack = stackalloc Vector3[Rays.Count];
        Span<float> hits = stackalloc float[Count];
        var lit = Vector256<float>.Zero;
        for (int first = 0; first < Count; first += Rays.Count)
        {
            for (int i = 0; i < Rays.Count; i++)
            {
                var d = Directions[Together[first + i]];
                pack[i] = side * (d.X * cos - d.Y * sin) + other * (d.X * sin + d.Y * cos) + normal * d.Z;
            }
            var nearest = tree.Cast(point.Above(0.004f * reach), Rays.Of(pack), reach, out var shines);
            for (int i = 0; i < Rays.Count; i++)
                hits[Together[first + i]] = nearest[i];
            lit += shines;
        }
        float open = 0;
        foreach (float hit in hits)
            open += hit / reach;
        return new Vector2(open, Vector256.Sum(lit)) / Count;
    }

    // Draws each value towards the mean of the nine places around it, which lie a stride apart. The share from 0 to 1 tells how
    // far: x for the sky, y for the light.
    Vector2[] Soften(Vector2[] from, Vector2 share, int stride)
    {
        var to = new Vector2[from.Length];
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            var sum = Vector2.Zero;
            for (int dy = -stride; dy <= stride; dy += stride)
            for (int dx = -stride; dx <= stride; dx += stride)
                sum += from[Math.Clamp(y + dy, 0, height - 1) * width + Math.Clamp(x + dx, 0, width - 1)];
            to[y * width + x] = Vector2.Lerp(from[y * width + x], sum / 9, share);
        }
        return to;
    }

    // Directions around a normal (z), denser towards it, where light counts for more.
    static Vector3[] Hemisphere()
    {
        var directions = new Vector3[Count];
        for (int i = 0; i < Count; i++)
        {
            float radius = MathF.Sqrt((i + 0.5f) / Count);
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            directions[i] = new(radius * cos, radius * sin, MathF.Sqrt(1 - radius * radius));
        }
        return directions;
    }
}
