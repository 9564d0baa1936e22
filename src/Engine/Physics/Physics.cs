using System.Numerics;
using System.Runtime.InteropServices;

namespace Vimra.Engine;

/// <summary>A body that a ray has met.</summary>
public readonly record struct RayHit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal)
{
    public Node Node => Collider.Node;
}

/// <summary>
/// Finds bodies by rays, balls and boxes; nothing here moves anything. Only shown ones are found, at their present places. A ray
/// that starts inside a body does not hit it, unless asked to.
/// </summary>
public static class Physics
{
    /// <summary>The nearest body on the way of a ray, or of a ball of some thickness.</summary>
    /// <param name="touching">Finds bodies too that the ray touches where it starts, at distance 0. Bullets need this: enemies
    /// that come towards them may be there by then.</param>
    public static bool Ray(
        Vector3 from,
        Vector3 direction,
        float length,
        int layers,
        out RayHit hit,
        bool triggers = false,
        float thickness = 0,
        bool touching = false
    )
    {
        hit = default;
        if (!Direction(direction, out var way))
            return false;
        var ray = new Sweep(from, way, length, thickness);
        Collider? found = null;
        Vector3 face = default;
        // Each turn takes the lowest layer that is left out of the mask.
        for (int left = layers; left != 0; left &= left - 1)
            foreach (var it in byLayer[BitOperations.TrailingZeroCount(left)])
                if (
                    (triggers || !it.IsTrigger)
                    && Meets(it, ray, touching, out float at, out var normal)
                    && (found is null || at < ray.Length)
                )
                    // From here on only nearer bodies count.
                    (ray, found, face) = (ray with { Length = at }, it, normal);
        if (found is null)
            return false;
        hit = new RayHit(found, ray.Length, ray.At(ray.Length), face);
        return true;
    }

    /// <summary>Adds all bodies on the way, the nearest first.</summary>
    public static void RayAll(
        Vector3 from,
        Vector3 direction,
        float length,
        int layers,
        List<RayHit> into,
        bool triggers = false,
        float thickness = 0,
        bool touching = false
    )
    {
        if (!Direction(direction, out var way))
            return;
        var ray = new Sweep(from, way, length, thickness);
        int first = into.Count;
        foreach (var it in bodies)
            if (IsWanted(it, layers, triggers) && Meets(it, ray, touching, out float at, out var normal))
                into.Add(new RayHit(it, at, ray.At(at), normal));
        CollectionsMarshal.AsSpan(into)[first..].Sort(nearest);
    }

    /// <summary>Adds all that a ball touches, triggers too, in the order of their creation.</summary>
    public static void InSphere(Vector3 middle, float radius, int layers, List<Collider> into)
    {
        var all = Of(layers);
        for (int i = 0; i < all.Count; i++)
        {
            Prefetch.Fetch(all, i);
            if (IsWanted(all[i], layers, true) && Touches(all[i], middle, radius))
                into.Add(all[i]);
        }
    }

    /// <summary>Adds all that a turned box touches, triggers too, in the order of their creation.</summary>
    /// <param name="half">From the middle to the sides.</param>
    public static void InBox(Vector3 middle, Vector3 half, Quaternion turned, int layers, List<Collider> into)
    {
        var back = Quaternion.Conjugate(turned);
        foreach (var it in Of(layers))
            if (IsWanted(it, layers, true) && TouchesBox(it, middle, half, back))
                into.Add(it);
    }

    internal static bool Touches(Collider it, Vector3 middle, float radius)
    {
        float reach = radius + it.Reach;
        if ((it.Middle - middle).LengthSquared() > reach * reach)
            return false;
        return it is SphereCollider || (it.Nearest(middle) - middle).LengthSquared() <= radius * radius;
    }

    internal static bool Touches(Collider it, BoxCollider box)
    {
        // Reading the middle brings the shape up to date.
        var middle = box.Middle;
        float reach = box.Reach + it.Reach;
        return (it.Middle - middle).LengthSquared() <= reach * reach
            && TouchesBox(it, middle, box.Half, Quaternion.Conjugate(box.Turned));
    }

    internal static List<Collider> OnLayer(int layer) => byLayer[layer];

    /// <summary>All that can be found now, in the order of creation.</summary>
    internal static List<Collider> Bodies => bodies;

    internal static void Add(Collider it)
    {
        Add(it, bodies);
        Add(it, byLayer[it.Node.Layer]);
    }

    internal static void Remove(Collider it)
    {
        Remove(it, bodies);
        Remove(it, byLayer[it.Node.Layer]);
    }

    internal static void ChangeLayer(Collider it, int before)
    {
        if (Remove(it, byLayer[before]))
            Add(it, byLayer[it.Node.Layer]);
    }

    /// <summary>The bodies of a single layer; for several layers all bodies.</summary>
    static List<Collider> Of(int layers) =>
        BitOperations.IsPow2((uint)layers) ? byLayer[BitOperations.TrailingZeroCount(layers)] : bodies;

    static void Add(Collider it, List<Collider> to)
    {
        if (to.Count > 0 && to[^1].Serial > it.Serial)
        {
            int at = to.BinarySearch(it, byCreation);
            to.Insert(at < 0 ? ~at : at, it);
        }
        else
            to.Add(it);
    }

    static bool Remove(Collider it, List<Collider> from)
    {
        int at = from.BinarySearch(it, byCreation);
        if (at >= 0)
            from.RemoveAt(at);
        return at >= 0;
    }

    static readonly List<Collider> bodies = [];

    // The bodies of each layer, because every bullet casts a ray in each frame and looks for enemies alone.
    static readonly List<Collider>[] byLayer =
    [
        .. Enumerable.Range(0, Layers.Most).Select(static _ => new List<Collider>()),
    ];
    static readonly IComparer<Collider> byCreation = Comparer<Collider>.Create(
        static (a, b) => a.Serial.CompareTo(b.Serial)
    );
    static readonly Comparison<RayHit> nearest = static (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Collider.Serial.CompareTo(b.Collider.Serial);

    /// <summary>Brings a direction to the length 1; false if it has none.</summary>
    static bool Direction(Vector3 direction, out Vector3 way)
    {
        float length = direction.Length();
        way = length > 0 ? direction / length : default;
        return length > 0;
    }

    static bool IsWanted(Collider it, int layers, bool triggers) =>
        (layers & 1 << it.Node.Layer) != 0 && (triggers || !it.IsTrigger);

    static bool Meets(Collider it, in Sweep ray, bool touching, out float at, out Vector3 normal)
    {
        (at, normal) = (0, -ray.Way);
        return IsNear(it, ray) && (touching && Touches(it, ray.From, ray.Thickness) || it.Hit(ray, out at, out normal));
    }

    static bool IsNear(Collider it, in Sweep ray)
    {
        var to = it.Middle - ray.From;
        float along = Vector3.Dot(to, ray.Way),
            reach = it.Reach + ray.Thickness;
        return along > -reach && along < ray.Length + reach && to.LengthSquared() - along * along <= reach * reach;
    }

    /// <summary>Whether a body touches a box.</summary>
    /// <param name="half">From the middle to the sides.</param>
    /// <param name="back">The opposite of the box's rotation.</param>
    static bool TouchesBox(Collider it, Vector3 middle, Vector3 half, Quaternion back)
    {
        var local = Vector3.Transform(it.Middle - middle, back);
        var beside = Vector3.Abs(local) - half;
        if (MathF.Max(beside.X, MathF.Max(beside.Y, beside.Z)) > it.Reach)
            return false;
        return it switch
        {
            BoxCollider other => BoxesTouch(local, half, other.Half, back * other.Turned),
            CapsuleCollider other => LineTouches(
                local,
                Vector3.Transform(other.HalfAxis, back),
                other.WorldRadius,
                half
            ),
            _ => LineTouches(local, Vector3.Zero, it.Reach, half),
        };
    }

    /// <summary>Whether a line comes as near to a box as a radius.</summary>
    /// <param name="middle">The middle of the line, seen from the box.</param>
    /// <param name="toEnd">From there to one of its ends.</param>
    /// <param name="half">The half size of the box.</param>
    static bool LineTouches(Vector3 middle, Vector3 toEnd, float radius, Vector3 half)
    {
        // The distance first falls along the line, and then grows. Each turn leaves the half of the line where it is smallest.
        float at = 0;
        for (float step = 0.5f; step > 1e-5f; step /= 2)
        {
            var place = middle + toEnd * at;
            var away = place - Vector3.Clamp(place, -half, half);
            if (away.LengthSquared() <= radius * radius)
                return true;
            float slope = Vector3.Dot(away, toEnd);
            if (slope == 0)
                return false;
            at -= MathF.CopySign(step, slope);
        }
        return false;
    }

    /// <summary>
    /// Whether two boxes touch: there is no axis on which they are apart. Only the axes of both count, and those across each two.
    /// </summary>
    /// <param name="to">The middle of the second box, seen from the first one.</param>
    /// <param name="a">The half size of the first box.</param>
    /// <param name="b">The half size of the second box.</param>
    /// <param name="turned">The rotation of the second box, seen from the first one.</param>
    static bool BoxesTouch(Vector3 to, Vector3 a, Vector3 b, Quaternion turned)
    {
        Span<Vector3> axes =
        [
            Vector3.Transform(Vector3.UnitX, turned),
            Vector3.Transform(Vector3.UnitY, turned),
            Vector3.Transform(Vector3.UnitZ, turned),
        ];
        Span<Vector3> own = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        foreach (var axis in own)
            if (Apart(axis, axes))
                return false;
        foreach (var axis in axes)
            if (Apart(axis, axes))
                return false;
        foreach (var one in own)
        foreach (var two in axes)
            if (Apart(Vector3.Cross(one, two), axes))
                return false;
        return true;

        bool Apart(Vector3 axis, Span<Vector3> other)
        {
            if (axis.LengthSquared() < 1e-6f)
                return false;
            float reach =
                Vector3.Dot(Vector3.Abs(axis), a)
                + MathF.Abs(Vector3.Dot(axis, other[0])) * b.X
                + MathF.Abs(Vector3.Dot(axis, other[1])) * b.Y
                + MathF.Abs(Vector3.Dot(axis, other[2])) * b.Z;
            return MathF.Abs(Vector3.Dot(axis, to)) > reach;
        }
    }
}
