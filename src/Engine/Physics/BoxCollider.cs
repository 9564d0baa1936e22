using System.Numerics;

namespace Vimra.Engine;

public sealed class BoxCollider : Collider
{
    [field: Copied]
    public Vector3 Size
    {
        get;
        set => Set(ref field, value);
    } = Vector3.One;

    // The half size and the rotation in the world. They are up to date once the middle has been read.
    internal Vector3 Half { get; private set; }
    internal Quaternion Turned { get; private set; }

    internal override float Place(Vector3 scale)
    {
        Half = Size * scale / 2;
        Turned = Node.Rotation;
        return Half.Length();
    }

    internal override bool Hit(in Sweep ray, out float at, out Vector3 normal)
    {
        var back = Quaternion.Conjugate(Turned);
        var start = Vector3.Transform(ray.From - Middle, back);
        var along = Vector3.Transform(ray.Way, back);
        var half = Half + new Vector3(ray.Thickness);
        float enter = float.MinValue,
            leave = float.MaxValue;
        int side = 0;
        at = 0;
        normal = default;
        // The ray is inside the box where it is between the two sides of all three axes.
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
        // For a ray that starts inside the box, the entry lies behind the start.
        if (enter > leave || enter < 0 || enter > ray.Length)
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
        var inside = Vector3.Clamp(local, -Half, Half);
        // A place in the box is its own nearest one. Turned there and back, it would lie a hair beside itself.
        return inside == local ? to : middle + Vector3.Transform(inside, Turned);
    }
}
