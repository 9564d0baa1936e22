using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// A body that queries and volumes can find while it is shown. It never moves by itself, and its place is right at once
/// after any change in the same frame.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>In the node's own space.</summary>
    [field: Copied]
    public Vector3 Center
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    /// <summary>Solid ones stop rays; the others are only found by overlaps and volumes, unless a ray asks for them.</summary>
    public bool IsTrigger;

    int version = -1;
    Vector3 middle;
    float reach;

    /// <summary>The ball around it in the world.</summary>
    internal Vector3 Middle
    {
        get
        {
            Settle();
            return middle;
        }
    }

    internal float Reach
    {
        get
        {
            Settle();
            return reach;
        }
    }

    protected void Changed() => version = -1;

    protected internal override void OnEnabled() => Physics.Add(this);

    protected internal override void OnDisabled() => Physics.Remove(this);

    /// <summary>Works out the shape in the world from the node's pose, and gives its radius around the middle.</summary>
    internal abstract float Place(Vector3 middle, Vector3 scale);

    /// <summary>The distance at which a ray enters; none when it misses or starts inside.</summary>
    internal abstract bool Hit(
        Vector3 from,
        Vector3 way,
        float length,
        float thickness,
        out float at,
        out Vector3 normal
    );

    /// <summary>The point of it that is nearest to another.</summary>
    internal abstract Vector3 Nearest(Vector3 to);

    void Settle()
    {
        int now = Node.PoseVersion;
        if (now == version)
            return;
        version = now;
        middle = Node.ToWorld(Center);
        reach = Place(middle, Vector3.Abs(Node.Scale));
    }

    /// <summary>A ray against a ball, entering from outside.</summary>
    private protected static bool HitBall(
        Vector3 from,
        Vector3 way,
        float length,
        Vector3 middle,
        float radius,
        out float at
    )
    {
        var to = middle - from;
        float along = Vector3.Dot(to, way),
            beside = to.LengthSquared() - along * along,
            half = radius * radius - beside;
        at = 0;
        if (half < 0 || to.LengthSquared() <= radius * radius)
            return false;
        at = along - MathF.Sqrt(half);
        return at >= 0 && at <= length;
    }
}

public sealed class SphereCollider : Collider
{
    /// <summary>Grows with the largest scale of the node.</summary>
    [field: Copied]
    public float Radius
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    } = 0.5f;

    internal override float Place(Vector3 middle, Vector3 scale) =>
        Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));

    internal override bool Hit(
        Vector3 from,
        Vector3 way,
        float length,
        float thickness,
        out float at,
        out Vector3 normal
    )
    {
        bool hit = HitBall(from, way, length, Middle, Reach + thickness, out at);
        normal = hit ? Vector3.Normalize(from + way * at - Middle) : default;
        return hit;
    }

    internal override Vector3 Nearest(Vector3 to)
    {
        var way = to - Middle;
        float far = way.Length();
        return far <= Reach ? to : Middle + way * (Reach / far);
    }
}

/// <summary>A cylinder with round ends along the node's z.</summary>
public sealed class CapsuleCollider : Collider
{
    [field: Copied]
    public float Radius
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    } = 0.5f;

    /// <summary>From end to end, round ends included.</summary>
    [field: Copied]
    public float Height
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    } = 2;

    Vector3 half;
    float thick;

    internal override float Place(Vector3 middle, Vector3 scale)
    {
        thick = Radius * MathF.Max(scale.X, scale.Y);
        half = Node.Forward * MathF.Max(0, Height * scale.Z / 2 - thick);
        return half.Length() + thick;
    }

    internal override bool Hit(
        Vector3 from,
        Vector3 way,
        float length,
        float thickness,
        out float at,
        out Vector3 normal
    )
    {
        at = 0;
        normal = default;
        var middle = Middle;
        float around = thick + thickness;
        if ((OnAxis(from) - from).LengthSquared() <= around * around)
            return false;
        float best = float.MaxValue;
        if (HitBall(from, way, length, middle + half, around, out float end))
            best = end;
        if (HitBall(from, way, length, middle - half, around, out end))
            best = MathF.Min(best, end);
        if (HitSide(from - middle, way, around, out end) && end <= length)
            best = MathF.Min(best, end);
        if (best == float.MaxValue)
            return false;
        at = best;
        var point = from + way * at;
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

    internal override Vector3 Nearest(Vector3 to)
    {
        var axis = OnAxis(to);
        var way = to - axis;
        float far = way.Length();
        return far <= thick ? to : axis + way * (thick / far);
    }
}

public sealed class BoxCollider : Collider
{
    [field: Copied]
    public Vector3 Size
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    } = Vector3.One;

    internal Vector3 Half { get; private set; }
    internal Quaternion Turned { get; private set; }

    internal override float Place(Vector3 middle, Vector3 scale)
    {
        Half = Size * scale / 2;
        Turned = Node.Rotation;
        return Half.Length();
    }

    internal override bool Hit(
        Vector3 from,
        Vector3 way,
        float length,
        float thickness,
        out float at,
        out Vector3 normal
    )
    {
        var back = Quaternion.Conjugate(Turned);
        var start = Vector3.Transform(from - Middle, back);
        var along = Vector3.Transform(way, back);
        var half = Half + new Vector3(thickness);
        float enter = float.MinValue,
            leave = float.MaxValue;
        int side = 0;
        at = 0;
        normal = default;
        for (int i = 0; i < 3; i++)
        {
            if (MathF.Abs(along[i]) < 1e-9f)
            {
                if (MathF.Abs(start[i]) > half[i])
                    return false;
                continue;
            }
            float near = (-MathF.Sign(along[i]) * half[i] - start[i]) / along[i],
                far = (MathF.Sign(along[i]) * half[i] - start[i]) / along[i];
            if (near > enter)
                (enter, side) = (near, i);
            leave = MathF.Min(leave, far);
        }
        // A start inside lies behind the entry.
        if (enter > leave || enter < 0 || enter > length)
            return false;
        at = enter;
        var face = Vector3.Zero;
        face[side] = -MathF.Sign(along[side]);
        normal = Vector3.Transform(face, Turned);
        return true;
    }

    internal override Vector3 Nearest(Vector3 to)
    {
        // Reading the middle brings the shape up to date.
        var middle = Middle;
        var local = Vector3.Transform(to - middle, Quaternion.Conjugate(Turned));
        return middle + Vector3.Transform(Vector3.Clamp(local, -Half, Half), Turned);
    }
}
