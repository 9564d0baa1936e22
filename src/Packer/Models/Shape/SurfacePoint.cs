using System.Numerics;

namespace Vimra.Packer;

/// <summary>A place on a surface and the way out of it.</summary>
public readonly record struct SurfacePoint(Vector3 Position, Vector3 Normal)
{
    public Vector3 Above(float height) => Position + Normal * height;

    public static SurfacePoint Between(SurfacePoint a, SurfacePoint b, float t) =>
        new(Vector3.Lerp(a.Position, b.Position, t), Vector3.Normalize(Vector3.Lerp(a.Normal, b.Normal, t)));
}
