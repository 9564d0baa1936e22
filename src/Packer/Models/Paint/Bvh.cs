using System.Numerics;
using System.Runtime.Intrinsics;
using Floats = System.Runtime.Intrinsics.Vector256<float>;

namespace Vimra.Packer;

/// <summary>A hierarchy of boxes around triangles, to ask quickly what a short ray hits first.</summary>
public sealed class Bvh
{
    public readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C, bool Lit)
    {
        public Vector3 Centre => (A + B + C) / 3;
    }

    // A box has either two boxes (their places in `boxes`) or up to four triangles: then the count isn't 0.
    readonly record struct Box(Vector3 Min, Vector3 Max, int Left, int Right, int First, int Count);

    readonly Triangle[] triangles;
    readonly Box[] boxes;

    public Bvh(IEnumerable<Triangle> triangles)
    {
        this.triangles = [.. triangles];
        var all = new List<Box>();
        Build(all, 0, this.triangles.Length);
        boxes = [.. all];
    }

    const int TrianglesOfBox = 4;

    // Adds the boxes around some of the triangles, sorts those, and returns the place of the outermost box.
    int Build(List<Box> all, int first, int count)
    {
        Vector3 min = new(float.MaxValue),
            max = new(float.MinValue);
        foreach (var t in triangles.AsSpan(first, count))
        {
            min = Vector3.Min(min, Vector3.Min(t.A, Vector3.Min(t.B, t.C)));
            max = Vector3.Max(max, Vector3.Max(t.A, Vector3.Max(t.B, t.C)));
        }
        int index = all.Count;
        all.Add(new(min, max, -1, -1, first, count));
        if (count <= TrianglesOfBox)
            return index;

        var size = max - min;
        int axis =
            size.X > size.Y && size.X > size.Z ? 0
            : size.Y > size.Z ? 1
            : 2;
        triangles.AsSpan(first, count).Sort((a, b) => a.Centre[axis].CompareTo(b.Centre[axis]));
        int left = Build(all, first, count / 2),
            right = Build(all, first + count / 2, count - count / 2);
        all[index] = all[index] with { Left = left, Right = right, Count = 0 };
        return index;
    }

    /// <summary>Distance to the first hit within reach, or reach itself.</summary>
    public float Cast(Vector3 from, Vector3 direction, float reach) =>
        Cast(from, Rays.Of([.. Enumerable.Repeat(direction, Rays.Count)]), reach, out _)[0];

    /// <summary>Distances to the first hits of several rays. `lit` is 1 for each ray that hits a lamp, otherwise 0.</summary>
    public Floats Cast(Vector3 from, in Rays rays, float reach, out Floats lit)
    {
        var nearest = Vector256.Create(reach);
        lit = Floats.Zero;
        Rays inverse = new(Floats.One / rays.X, Floats.One / rays.Y, Floats.One / rays.Z);
        // The boxes still to be searched, each with a mask of the rays that reach it. Each level of the tree halves the triangles
        // and leaves one box waiting, so 48 are enough for any model.
        Span<(int Box, Floats Mask)> stack = stackalloc (int, Floats)[48];
        int top = 0;
        stack[top++] = (0, Floats.AllBitsSet);
        while (top > 0)
        {
            var (index, mask) = stack[--top];
            ref readonly var box = ref boxes[index];
            mask &= Meet(box, from, inverse, nearest);
            if (mask == Floats.Zero)
                continue;
            if (box.Count == 0)
            {
                stack[top++] = (box.Left, mask);
                stack[top++] = (box.Right, mask);
                continue;
            }
            foreach (ref readonly var t in triangles.AsSpan(box.First, box.Count))
            {
                var hit = Distance(t, from, rays);
                var isNearer =
                    mask & Vector256.GreaterThan(hit, Vector256.Create(1e-4f)) & Vector256.LessThan(hit, nearest);
                nearest = Vector256.ConditionalSelect(isNearer, hit, nearest);
                lit = Vector256.ConditionalSelect(isNearer, Vector256.Create(t.Lit ? 1f : 0), lit);
            }
        }
        return nearest;
    }

    // A mask of the rays that enter the box before their nearest hit.
    static Floats Meet(in Box box, Vector3 from, in Rays inverse, Floats nearest)
    {
        Vector3 min = box.Min - from,
            max = box.Max - from;
        Floats ax = inverse.X * min.X,
            bx = inverse.X * max.X,
            ay = inverse.Y * min.Y,
            by = inverse.Y * max.Y,
            az = inverse.Z * min.Z,
            bz = inverse.Z * max.Z;
        var enter = Vector256.Max(Vector256.Min(ax, bx), Vector256.Max(Vector256.Min(ay, by), Vector256.Min(az, bz)));
        var leave = Vector256.Min(Vector256.Max(ax, bx), Vector256.Min(Vector256.Max(ay, by), Vector256.Max(az, bz)));
        return Vector256.GreaterThanOrEqual(leave, Vector256.Max(enter, Floats.Zero))
            & Vector256.LessThan(enter, nearest);
    }

    // Distances to the triangle; below 0 for rays that miss it.
    static Floats Distance(in Triangle t, Vector3 from, in Rays rays)
    {
        Vector3 ab = t.B - t.A,
            ac = t.C - t.A,
            to = from - t.A;
        // The cross product of the ray and one edge.
        Floats px = rays.Y * ac.Z - rays.Z * ac.Y,
            py = rays.Z * ac.X - rays.X * ac.Z,
            pz = rays.X * ac.Y - rays.Y * ac.X;
        var scale = px * ab.X + py * ab.Y + pz * ab.Z;
        Floats x = Vector256.Create(to.X) / scale,
            y = Vector256.Create(to.Y) / scale,
            z = Vector256.Create(to.Z) / scale;
        var u = x * px + y * py + z * pz;
        Floats qx = y * ab.Z - z * ab.Y,
            qy = z * ab.X - x * ab.Z,
            qz = x * ab.Y - y * ab.X;
        var v = rays.X * qx + rays.Y * qy + rays.Z * qz;
        var meets =
            Vector256.GreaterThanOrEqual(Vector256.Abs(scale), Vector256.Create(1e-12f))
            & Vector256.GreaterThanOrEqual(u, Floats.Zero)
            & Vector256.GreaterThanOrEqual(v, Floats.Zero)
            & Vector256.LessThanOrEqual(u + v, Floats.One);
        return Vector256.ConditionalSelect(meets, qx * ac.X + qy * ac.Y + qz * ac.Z, -Floats.One);
    }
}

/// <summary>Eight directions that are traced together, in the processor's wide registers.</summary>
public readonly record struct Rays(Floats X, Floats Y, Floats Z)
{
    public const int Count = 8;

    public static Rays Of(ReadOnlySpan<Vector3> d) =>
        new(
            Vector256.Create(d[0].X, d[1].X, d[2].X, d[3].X, d[4].X, d[5].X, d[6].X, d[7].X),
            Vector256.Create(d[0].Y, d[1].Y, d[2].Y, d[3].Y, d[4].Y, d[5].Y, d[6].Y, d[7].Y),
            Vector256.Create(d[0].Z, d[1].Z, d[2].Z, d[3].Z, d[4].Z, d[5].Z, d[6].Z, d[7].Z)
        );
}
