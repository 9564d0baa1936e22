using System.Numerics;

namespace Vimra.Engine;

/// <summary>A ribbon of light behind a moving node.</summary>
public sealed class Trail : Component
{
    /// <summary>Half the width at the node. The light fades towards the edges, so that about half of it is seen.</summary>
    public float Width = 0.4f;

    /// <summary>Linear light, which can be brighter than white.</summary>
    public Vector3 Light = Vector3.One;

    /// <summary>Seconds after which a part of the trail is gone.</summary>
    public float Seconds = 0.4f;

    /// <summary>Whether the trail stays as it is, wherever the node goes.</summary>
    public bool Stays;

    /// <summary>Begins anew at the node's place, after a jump.</summary>
    public void Clear() => Array.Fill(points, Node.Position);

    // The number of points that the ribbon runs through.
    const int Count = 14;

    // From the node backwards.
    readonly Vector3[] points = new Vector3[Count];

    // Seconds since the last new point.
    float waiting;

    protected internal override void OnEnabled() => Clear();

    protected internal override void OnLateUpdate()
    {
        if (!Stays)
            Follow(Node.Clock.Delta);
        if (Gpu.IsDrawing)
            Billboards.Trail(points, Width, Light, Node.Layer);
    }

    /// <summary>
    /// Moves the points on in even steps of time, as many as have passed. After a long time all lie at the node.
    /// </summary>
    void Follow(float passed)
    {
        waiting += passed;
        float step = MathF.Max(0.001f, Seconds / Count);
        for (int i = 0; waiting >= step; i++)
        {
            waiting = i < Count ? waiting - step : 0;
            Array.Copy(points, 0, points, 1, Count - 1);
        }
        points[0] = Node.Position;
    }
}
