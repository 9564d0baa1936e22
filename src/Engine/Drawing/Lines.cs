using System.Numerics;

namespace Vimra.Engine;

/// <summary>A line of light through points.</summary>
public sealed class Lines : Component
{
    public List<Vector3> Points = [];

    /// <summary>
    /// Half the width at the first and at the last point. The light fades towards the edges, so that about half of it is seen.
    /// </summary>
    public Vector2 Width = new(0.1f, 0.1f);

    /// <summary>Linear light at the first point, added to what lies behind.</summary>
    public Vector3 Light = Vector3.One;

    /// <summary>Linear light at the last point; null if it is the same all along.</summary>
    public Vector3? EndLight;

    /// <summary>Whether the points are places in the world, instead of in the node's space.</summary>
    public bool InWorld;

    protected internal override void OnLateUpdate()
    {
        float steps = Points.Count - 1;
        for (int i = 1; i < Points.Count; i++)
        {
            Vector3 a = PointAt(i - 1),
                b = PointAt(i),
                light = LightAt((i - 1) / steps),
                next = LightAt(i / steps);
            // A piece without length would be drawn as a dot.
            if (a == b)
                continue;
            float width = float.Lerp(Width.X, Width.Y, (i - 0.5f) / steps),
                strength = Sum(light);
            Billboards.Add(
                new Billboard
                {
                    Middle = (a + b) / 2,
                    Axis = (b - a) / 2,
                    HalfWidth = width,
                    Light = light,
                    EndStrength = strength > 0 ? Sum(next) / strength : 1,
                    Kind = BillboardKind.Trail,
                },
                Node.Layer
            );
        }
    }

    Vector3 PointAt(int i) => InWorld ? Points[i] : Node.ToWorld(Points[i]);

    Vector3 LightAt(float share) => EndLight is { } end ? Vector3.Lerp(Light, end, share) : Light;

    // The strength of a light.
    static float Sum(Vector3 it) => it.X + it.Y + it.Z;
}
