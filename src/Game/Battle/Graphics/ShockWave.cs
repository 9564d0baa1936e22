using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ring of light that runs out over the ground of its node. It begins anew whenever it is shown.</summary>
public sealed class ShockWave : Component
{
    /// <summary>How far the ring runs, in metres.</summary>
    public float radius = 10;

    /// <summary>How broad the ring is, in metres.</summary>
    public float width = 3;

    /// <summary>The colours from the inner to the outer edge.</summary>
    public Gradient ramp = Gradient.Parse("0:black 0.7:#305070 0.95:white 1:black");

    /// <summary>
    /// Whether the ring goes out when the wave has run out. If not, the wave begins again. The node stays as it is, so that the
    /// next use of the effect has a wave, too.
    /// </summary>
    public bool autoDisable;

    /// <summary>The seconds of a wave.</summary>
    public float playTime = 1;

    /// <summary>The size over the time, as a share.</summary>
    public Curve curve = Curve.Line(0, 0, 1, 1);

    /// <summary>The light over the time, as a share.</summary>
    public Curve opacity = Curve.Level(1);

    /// <summary>The breadth over the time, as a share.</summary>
    public Curve widthCurve = Curve.Level(1);

    protected override void OnCreated()
    {
        ring = Node.Add<MeshRenderer>();
        ring.Mesh = MakeRing(radius, width);
        ring.Material = material;
        ring.Values.Set("_Ramp", ramp.ToTexture());
    }

    protected override void OnEnabled()
    {
        time = 0;
        ring.Enabled = true;
        SetValues();
    }

    protected override void OnUpdate()
    {
        if (time < 1)
            time += Node.Clock.Delta / playTime;
        else if (autoDisable)
        {
            ring.Enabled = false;
            Sleep();
        }
        else
            time = 0;
        SetValues();
    }

    const int Segments = 48;

    static readonly Material material = new()
    {
        Vertex = "ring.vert",
        Fragment = "ring.frag",
        Adds = true,
        HasTwoSides = true,
    };

    MeshRenderer ring = null!;

    // The share of playTime that has passed.
    float time;

    void SetValues()
    {
        ring.Values.Set("_Size", curve.At(time));
        ring.Values.Set("_Opacity", opacity.At(time));
        ring.Values.Set("_Width", widthCurve.At(time));
    }

    /// <summary>
    /// Makes the mesh of the ring. Both edges lie on the same circle; the shader moves them to where the wave has come.
    /// </summary>
    static Mesh MakeRing(float radius, float width)
    {
        var vertices = new ModelVertex[2 * (Segments + 1)];
        var ways = new Vector4[vertices.Length];
        var triangles = new List<ushort>();
        for (int i = 0; i <= Segments; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Segments);
            for (int edge = 0; edge < 2; edge++)
            {
                int at = 2 * i + edge;
                vertices[at] = new ModelVertex(
                    new Vector3(cos, 0, sin) * radius,
                    Vector3.UnitY,
                    new Vector2((float)i / Segments, edge)
                );
                ways[at] = new Vector4(cos, sin, radius, width);
            }
            if (i < Segments)
                foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 2, 1, 3])
                    triangles.Add((ushort)(2 * i + corner));
        }
        return new Mesh(vertices, [.. triangles]) { Extras = ways };
    }
}
