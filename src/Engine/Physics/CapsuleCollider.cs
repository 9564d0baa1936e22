using System.Numerics;

namespace Vimra.Engine;

/// <summary>A cylinder with round ends along the node's z, or along its x.</summary>
public sealed class CapsuleCollider : Collider
{
    [field: Copied]
    public float Radius
    {
        get;
        set => Set(ref field, value);
    } = 0.5f;

    /// <summary>From end to end, round ends included.</summary>
    [field: Copied]
    public float Height
    {
        get;
        set => Set(ref field, value);
    } = 2;

    /// <summary>Whether the cylinder lies along the node's x.</summary>
    [field: Copied]
    public bool IsAcross
    {
        get;
        set => Set(ref field, value);
    }

    // From the middle to the centre of a round end, and the radius, both in the world. They are up to date once the middle has been
    // read.
    internal Vector3 HalfAxis { get; private set; }
    internal float WorldRadius { get; private set; }

    internal override float Place(Vector3 scale)
    {
        var (axis, along, beside) = IsAcross ? (Node.Right, scale.X, scale.Z) : (Node.Forward, scale.Z, scale.X);
        WorldRadius = Radius * MathF.Max(beside, scale.Y);
        HalfAxis = axis * MathF.Max(0, Height * along / 2 - WorldRadius);
        return HalfAxis.Length() + WorldRadius;
    }

    internal override bool Hit(in Sweep ray, out float at, out Vector3 normal)
    {
        at = 0;
        normal = default;
        var middle = Middle;
        float around = WorldRadius + ray.Thickness;
        if ((OnAxis(ray.From) - ray.From).LengthSquared() <= around * around)
            return false;
        float best = float.MaxValue;
        if (HitBall(ray, middle + HalfAxis, around, out float end))
            best = end;
        if (HitBall(ray, middle - HalfAxis, around, out end))
            best = MathF.Min(best, end);
        if (HitSide(ray.From - middle, ray.Way, around, out end) && end <= ray.Length)
            best = MathF.Min(best, end);
        if (best == float.MaxValue)
            return false;
        at = best;
        var point = ray.At(at);
        normal = Vector3.Normalize(point - OnAxis(point));
        return true;
    }

    /// <summary>Finds where a ray enters the side of the cylinder, without its ends.</summary>
    /// <param name="from">The start of the ray, seen from the middle.</param>
    /// <param name="around">The radius with the thickness of the ray.</param>
    bool HitSide(Vector3 from, Vector3 way, float around, out float at)
    {
        at = 0;
        float lengthSquared = HalfAxis.LengthSquared();
        if (lengthSquared < 1e-9f)
            return false;
        var axis = HalfAxis / MathF.Sqrt(lengthSquared);
        // Seen along the axis, the cylinder is a circle, and the ray meets it where a·t² + 2b·t + c is 0.
        Vector3 f = from - axis * Vector3.Dot(from, axis),
            w = way - axis * Vector3.Dot(way, axis);
        float a = w.LengthSquared(),
            b = Vector3.Dot(f, w),
            c = f.LengthSquared() - around * around,
            root = b * b - a * c;
        if (a < 1e-9f || root < 0)
            return false;
        at = (-b - MathF.Sqrt(root)) / a;
        float along = Vector3.Dot(from + way * at, axis);
        return at >= 0 && along * along <= lengthSquared;
    }

    /// <summary>The nearest point between the centres of the round ends.</summary>
    Vector3 OnAxis(Vector3 to)
    {
        var middle = Middle;
        float lengthSquared = HalfAxis.LengthSquared();
        float share = lengthSquared < 1e-9f ? 0 : Math.Clamp(Vector3.Dot(to - middle, HalfAxis) / lengthSquared, -1, 1);
        return middle + HalfAxis * share;
    }

    internal override Vector3 Nearest(Vector3 to) => InBall(to, OnAxis(to), WorldRadius);
}
