using System.Numerics;

namespace Vimra.Engine;

/// <summary>The way of a ray, or of a ball that is as thick. Its direction has the length 1.</summary>
internal readonly record struct Sweep(Vector3 From, Vector3 Way, float Length, float Thickness)
{
    public Vector3 At(float distance) => From + Way * distance;
}

/// <summary>
/// A body that queries and volumes can find while it is shown. It never moves by itself, and its place is right at once
/// after any change in the same frame.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>The middle of the body in the node's own space.</summary>
    [field: Copied]
    public Vector3 Center
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether rays pass through the body unless they ask for triggers. Overlaps and volumes find it.</summary>
    public bool IsTrigger;

    // The version of the node's pose for which the shape was worked out; -1 for none.
    int version = -1;
    Vector3 middle;
    float reach;

    /// <summary>The middle of the body in the world.</summary>
    internal Vector3 Middle
    {
        get
        {
            Settle();
            return middle;
        }
    }

    /// <summary>The radius of a ball around the middle that holds the whole body.</summary>
    internal float Reach
    {
        get
        {
            Settle();
            return reach;
        }
    }

    private protected void Set<T>(ref T field, T value)
    {
        field = value;
        version = -1;
    }

    protected internal override void OnEnabled() => Physics.Add(this);

    protected internal override void OnDisabled() => Physics.Remove(this);

    /// <summary>Works out the shape in the world from the node's pose, and gives its radius around the middle.</summary>
    /// <param name="scale">That of the node in the world, never below 0.</param>
    internal abstract float Place(Vector3 scale);

    /// <summary>Finds the distance at which a ray enters; false if it misses or starts inside.</summary>
    internal abstract bool Hit(in Sweep ray, out float at, out Vector3 normal);

    /// <summary>The point of the body that is nearest to another point.</summary>
    internal abstract Vector3 Nearest(Vector3 to);

    void Settle()
    {
        int now = Node.PoseVersion;
        if (now == version)
            return;
        version = now;
        middle = Node.ToWorld(Center);
        reach = Place(Vector3.Abs(Node.Scale));
    }

    /// <summary>The point of a ball that is nearest to another point.</summary>
    private protected static Vector3 InBall(Vector3 to, Vector3 middle, float radius)
    {
        var way = to - middle;
        float far = way.Length();
        return far <= radius ? to : middle + way * (radius / far);
    }

    /// <summary>Finds the distance at which a ray enters a ball; false if it misses or starts inside.</summary>
    /// <param name="radius">With the thickness of the ray.</param>
    private protected static bool HitBall(in Sweep ray, Vector3 middle, float radius, out float at)
    {
        var to = middle - ray.From;
        float along = Vector3.Dot(to, ray.Way),
            beside = to.LengthSquared() - along * along,
            half = radius * radius - beside;
        at = 0;
        if (half < 0 || to.LengthSquared() <= radius * radius)
            return false;
        at = along - MathF.Sqrt(half);
        return at >= 0 && at <= ray.Length;
    }
}
