/*
 * Answers ray and nearest-point queries for a ball with Reach as its exact radius, which is why
 * Physics.Touches needs no call to Nearest here.
 */
using System.Numerics;

namespace Vimra.Engine;

public sealed class SphereCollider : Collider
{
    /// <summary>The radius, which grows with the largest scale of the node.</summary>
    [field: Copied]
    public float Radius
    {
        get;
        set => Set(ref field, value);
    } = 0.5f;

    internal override float Place(Vector3 scale) => Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));

    internal override bool Hit(in Sweep ray, out float at, out Vector3 normal)
    {
        // The ray's thickness widens the ball instead: a reach of 0.5 and a thickness of 0.1 are
        // met as 0.6.
        bool hit = HitBall(ray, Middle, Reach + ray.Thickness, out at);
        normal = hit ? Vector3.Normalize(ray.At(at) - Middle) : default;
        return hit;
    }

    internal override Vector3 Nearest(Vector3 to) => InBall(to, Middle, Reach);
}
