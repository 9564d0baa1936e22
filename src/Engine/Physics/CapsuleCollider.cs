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

    Vector3 half;
    float thick;

    internal override float Place(Vector3 middle, Vector3 scale)
    {
        var (axis, along, beside) = IsAcross ? (Node.Right, scale.X, scale.Z) : (Node.Forward, scale.Z, scale.X);
        thick = Radius * MathF.Max(beside, scale.Y);
        half = axis * MathF.Max(0, Height * along / 2 - thick);
        return half.Length() + thick;
    }

    internal override bool Hit(in Sweep ray, out float at, out Vector3 normal)
    {
        at = 0;
        normal = default;
        var middle = Middle;
        float around = thick + ray.Thickness;
        if ((OnAxis(ray.From) - ray.From).LengthSquared() <= around * around)
            return false;
        float best = float.MaxValue;
        if (HitBall(ray, middle + half, around, out float end))
            best = end;
        if (HitBall(ray, middle - half, around, out end))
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

    bool HitSide(Vector3 from, Vector3 way, float around, out float at)
    {
        at = 0;
        float lengthSquared = half.LengthSquared();
        if (lengthSquared < 1e-9f)
            return false;
        var axis = half / MathF.Sqrt(lengthSquared);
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

    Vector3 OnAxis(Vector3 to)
    {
        float lengthSquared = half.LengthSquared();
        float share = lengthSquared < 1e-9f ? 0 : Math.Clamp(Vector3.Dot(to - Middle, half) / lengthSquared, -1, 1);
        return Middle + half * share;
    }

    internal override Vector3 Nearest(Vector3 to) => InBall(to, OnAxis(to), thick);
}
