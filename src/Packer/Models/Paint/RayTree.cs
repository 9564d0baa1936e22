/*
 * Answers ray queries against a fixed set of triangles through a binary tree of boxes. The
 * constructor copies the triangles, and Build sorts that copy in place while it fills the box
 * list. Cast walks down from box 0, drops boxes with Meets and tests the triangles of the
 * remaining leaves with Distance. It changes no field, so several threads may cast at once.
 */
using System.Numerics;

namespace Vimra.Packer;

/// <summary>Triangles sorted into boxes, to ask quickly what a short ray hits first.</summary>
public sealed class RayTree
{
    public readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C, bool Lit)
    {
        public Vector3 Centre => (A + B + C) / 3;
    }

    /// <summary>
    /// A Count of 0 marks a box with children, at Left and Right in the list. Otherwise First and
    /// Count give its run of sorted triangles.
    /// </summary>
    record struct Box(Vector3 Min, Vector3 Max, int Left, int Right, int First, int Count);

    readonly Triangle[] triangles;
    readonly List<Box> boxes = [];

    public RayTree(IEnumerable<Triangle> triangles)
    {
        this.triangles = [.. triangles];
        Build(0, this.triangles.Length);
    }

    int Build(int first, int count)
    {
        Vector3 min = new(float.MaxValue),
            max = new(float.MinValue);
        foreach (var t in triangles.AsSpan(first, count))
        {
            min = Vector3.Min(min, Vector3.Min(t.A, Vector3.Min(t.B, t.C)));
            max = Vector3.Max(max, Vector3.Max(t.A, Vector3.Max(t.B, t.C)));
        }
        int index = boxes.Count;
        // Added before its children, so that the root is box 0, where Cast starts.
        boxes.Add(new(min, max, -1, -1, first, count));
        if (count <= 4)
            return index;

        var size = max - min;
        int axis =
            size.X > size.Y && size.X > size.Z ? 0
            : size.Y > size.Z ? 1
            : 2;
        triangles.AsSpan(first, count).Sort((a, b) => a.Centre[axis].CompareTo(b.Centre[axis]));
        int left = Build(first, count / 2),
            right = Build(first + count / 2, count - count / 2);
        boxes[index] = boxes[index] with { Left = left, Right = right, Count = 0 };
        return index;
    }

    /// <summary>Distance to the first hit within reach, or reach itself; tells whether the hit face shines.</summary>
    public float Cast(Vector3 from, Vector3 direction, float reach, out bool lit)
    {
        lit = false;
        var inverse = Vector3.One / direction;
        Span<int> stack = stackalloc int[48];
        int top = 0;
        stack[top++] = 0;
        while (top > 0)
        {
            var box = boxes[stack[--top]];
            if (!Meets(box, from, inverse, reach))
                continue;
            if (box.Count == 0)
            {
                stack[top++] = box.Left;
                stack[top++] = box.Right;
                continue;
            }
            // Each hit shortens reach, so whatever follows must be nearer still. The lower bound
            // also drops the -1 of a miss.
            foreach (ref readonly var t in triangles.AsSpan(box.First, box.Count))
                if (Distance(t, from, direction) is > 1e-4f and var hit && hit < reach)
                    (reach, lit) = (hit, t.Lit);
        }
        return reach;
    }

    /// <summary>
    /// Min and Max put each axis in order, since a negative direction swaps the faces: from 5
    /// towards -1, a box from 2 to 4 gives 3 and 1, so the ray enters at 1 and leaves at 3.
    /// </summary>
    static bool Meets(in Box box, Vector3 from, Vector3 inverse, float reach)
    {
        var a = (box.Min - from) * inverse;
        var b = (box.Max - from) * inverse;
        var near = Vector3.Min(a, b);
        var far = Vector3.Max(a, b);
        float enter = MathF.Max(near.X, MathF.Max(near.Y, near.Z)),
            leave = MathF.Min(far.X, MathF.Min(far.Y, far.Z));
        return leave >= MathF.Max(enter, 0) && enter < reach;
    }

    /// <summary>
    /// Here u and v are the weights of B and C at the meeting point. The result counts in lengths
    /// of the direction, so that must have length 1 to compare with reach. Both sides of a triangle
    /// count.
    /// </summary>
    static float Distance(in Triangle t, Vector3 from, Vector3 direction)
    {
        Vector3 ab = t.B - t.A,
            ac = t.C - t.A,
            p = Vector3.Cross(direction, ac);
        float scale = Vector3.Dot(ab, p);
        if (MathF.Abs(scale) < 1e-12f)
            return -1;
        var offset = (from - t.A) / scale;
        float u = Vector3.Dot(offset, p);
        var q = Vector3.Cross(offset, ab);
        float v = Vector3.Dot(direction, q);
        return u < 0 || v < 0 || u + v > 1 ? -1 : Vector3.Dot(ac, q);
    }
}
