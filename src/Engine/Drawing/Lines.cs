using System.Numerics;

namespace Vimra.Engine;

/// <summary>A line of light through points. They can be read back.</summary>
public sealed class Lines : Component
{
    public List<Vector3> Points = [];

    /// <summary>At its first and its last point.</summary>
    public Vector2 Width = new(0.1f, 0.1f);

    /// <summary>Linear light, added to what lies behind, at its first and its last point.</summary>
    public Vector3 Light = Vector3.One;
    public Vector3? EndLight;

    /// <summary>The points are places in the world, not below the node.</summary>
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
            float width = float.Lerp(Width.X, Width.Y, (i - 0.5f) / steps),
                strength = Sum(light);
            Sparks.Add(
                new Spark
                {
                    Middle = (a + b) / 2,
                    Axis = (b - a) / 2,
                    Width = width,
                    Light = light,
                    EndStrength = strength > 0 ? Sum(next) / strength : 1,
                    Kind = SparkKind.Trail,
                },
                Node.Layer
            );
        }
    }

    Vector3 PointAt(int i) => InWorld ? Points[i] : Node.ToWorld(Points[i]);

    Vector3 LightAt(float share) => EndLight is { } end ? Vector3.Lerp(Light, end, share) : Light;

    static float Sum(Vector3 it) => it.X + it.Y + it.Z;
}

/// <summary>A ribbon of light behind a moving node.</summary>
public sealed class Trail : Component
{
    public float Width = 0.4f;
    public Vector3 Light = Vector3.One;

    /// <summary>How long it stays, in seconds.</summary>
    public float Seconds = 0.4f;

    /// <summary>Begins anew at the node's place, after a jump.</summary>
    public void Clear() => Array.Fill(points, Node.Position);

    const int Count = 14;

    // From the node backwards.
    readonly Vector3[] points = new Vector3[Count];
    float waiting;

    protected internal override void OnEnabled() => Clear();

    protected internal override void OnLateUpdate()
    {
        waiting += World.DeltaFor(Node);
        float step = MathF.Max(0.001f, Seconds / Count);
        for (int i = 0; waiting >= step; i++)
        {
            waiting = i < Count ? waiting - step : 0;
            Array.Copy(points, 0, points, 1, Count - 1);
        }
        points[0] = Node.Position;
        Sparks.Trail(points, Width, Light, Node.Layer);
    }
}
