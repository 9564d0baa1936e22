using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>A mesh made by code. A changed one is put on the graphics chip anew with the next frame.</summary>
public sealed unsafe class Mesh
{
    public Vector3[] Vertices
    {
        get => vertices;
        set
        {
            vertices = value;
            isStale = true;
        }
    }

    /// <summary>Three for each triangle, counter-clockwise on the screen.</summary>
    public int[] Triangles
    {
        get => triangles;
        set
        {
            triangles = value;
            isStale = true;
        }
    }

    /// <summary>One for each vertex, or none.</summary>
    public Vector2[] Uv
    {
        get => uv;
        set
        {
            uv = value;
            isStale = true;
        }
    }

    public Color[] Colors
    {
        get => colors;
        set
        {
            colors = value;
            isStale = true;
        }
    }

    Vector3[] vertices = [];
    int[] triangles = [];
    Vector2[] uv = [];
    Color[] colors = [];
    bool isStale = true;
    uint array;
    uint corners;
    uint indices;

    internal void Draw()
    {
        if (triangles.Length == 0)
            return;
        var gl = Gpu.Gl;
        if (array == 0)
            Open();
        gl.BindVertexArray(array);
        if (isStale)
            Upload();
        gl.DrawElements(PrimitiveType.Triangles, (uint)triangles.Length, DrawElementsType.UnsignedInt, null);
        Gpu.DrawCalls++;
    }

    void Open()
    {
        var gl = Gpu.Gl;
        array = gl.GenVertexArray();
        corners = gl.GenBuffer();
        indices = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        (uint Place, int Size, int At)[] parts = [(0, 3, 0), (1, 2, 12), (2, 4, 20)];
        foreach (var (place, size, at) in parts)
        {
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(place, size, VertexAttribPointerType.Float, false, 36, (void*)at);
        }
    }

    void Upload()
    {
        isStale = false;
        var data = new float[vertices.Length * 9];
        for (int i = 0; i < vertices.Length; i++)
        {
            var to = data.AsSpan(i * 9, 9);
            vertices[i].CopyTo(to);
            (i < uv.Length ? uv[i] : Vector2.Zero).CopyTo(to[3..]);
            (i < colors.Length ? colors[i].ToVector() : Vector4.One).CopyTo(to[5..]);
        }
        var gl = Gpu.Gl;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        gl.BufferData<float>(BufferTargetARB.ArrayBuffer, data, BufferUsageARB.DynamicDraw);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, triangles, BufferUsageARB.DynamicDraw);
    }
}

/// <summary>
/// How a mesh is painted: two shader files, and values that several renderers share. On a canvas pictures wear it too; there
/// only the second file counts, and without one it tints them or takes away their colours.
/// </summary>
public sealed class Material
{
    /// <summary>Pictures without colours, for things that are closed or locked.</summary>
    public static Material Grey { get; } = new() { IsGrey = true };

    public string Vertex { get; init; } = "plain.vert";
    public string Fragment { get; init; } = "plain.frag";

    /// <summary>Its light is added to what lies behind.</summary>
    public bool Adds { get; init; }

    /// <summary>It lets through what lies behind, by the opacity of its colours.</summary>
    public bool IsClear { get; init; }

    public bool HasTwoSides { get; init; } = true;

    /// <summary>For pictures on a canvas.</summary>
    public bool IsGrey { get; init; }

    /// <summary>For pictures on a canvas: all their colours are multiplied with it.</summary>
    public Color Tint { get; init; } = Color.White;

    public MaterialValues Values { get; } = new();

    internal bool HasCanvasShader => Fragment != "plain.frag";
}

/// <summary>Draws a mesh that code has made, with any shader.</summary>
public sealed class MeshRenderer : Component
{
    [Fresh]
    public Mesh? Mesh;
    public Material Material = new();

    /// <summary>Values of this renderer alone.</summary>
    public readonly MaterialValues Values = new();

    internal static readonly List<MeshRenderer> Shown = [];

    protected internal override void OnEnabled()
    {
        Shown.Add(this);
        FrameDrawer.Join();
    }

    protected internal override void OnDisabled() => Shown.Remove(this);

    internal void Draw(in View view)
    {
        if (Mesh is null)
            return;
        bool isSolid = !Material.Adds && !Material.IsClear;
        Gpu.Prepare(
            Material.Adds ? Blend.Add
                : Material.IsClear ? Blend.Over
                : Blend.None,
            depth: true,
            writesDepth: isSolid,
            cull: !Material.HasTwoSides
        );
        var shader = Shaders
            .Get(Material.Vertex, Material.Fragment)
            .Use()
            .Set("world", Node.Matrix)
            .Set("viewProjection", view.Matrix)
            .Set("eye", view.Eye)
            .Set("time", (float)(Time.Now % 1000));
        int unit = 0;
        MaterialValues.Global.ApplyTo(shader, ref unit);
        Material.Values.ApplyTo(shader, ref unit);
        Values.ApplyTo(shader, ref unit);
        Mesh.Draw();
    }
}

/// <summary>A line through points, as wide as it is told, facing the camera. Its points can be read back.</summary>
public sealed class Lines : Component
{
    public List<Vector3> Points = [];
    public float Width = 0.1f;

    /// <summary>Linear light, added to what lies behind.</summary>
    public Vector3 Light = Vector3.One;

    /// <summary>The points are places in the world, not below the node.</summary>
    public bool InWorld;

    protected internal override void OnLateUpdate()
    {
        for (int i = 1; i < Points.Count; i++)
        {
            Vector3 a = InWorld ? Points[i - 1] : Node.ToWorld(Points[i - 1]),
                b = InWorld ? Points[i] : Node.ToWorld(Points[i]);
            Sparks.Add(
                new Spark
                {
                    Middle = (a + b) / 2,
                    Axis = (b - a) / 2,
                    Width = Width,
                    Light = Light,
                    EndStrength = 1,
                    Kind = SparkKind.Trail,
                }
            );
        }
    }
}
