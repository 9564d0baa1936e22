using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// A form made of triangles: a part of a model, or one that code has made. A changed one is uploaded again when it is next drawn.
/// </summary>
public sealed unsafe class Mesh
{
    /// <summary>A ball of radius 1.</summary>
    public static Mesh Ball { get; } = MakeBall(24, 40);

    /// <summary>A square from -0.5 to 0.5 that faces along -z, towards a camera that looks ahead.</summary>
    public static Mesh Square { get; } =
        new(
            [
                new(new(-0.5f, -0.5f, 0), -Vector3.UnitZ, new(0, 1)),
                new(new(0.5f, -0.5f, 0), -Vector3.UnitZ, new(1, 1)),
                new(new(-0.5f, 0.5f, 0), -Vector3.UnitZ, new(0, 0)),
                new(new(0.5f, 0.5f, 0), -Vector3.UnitZ, new(1, 0)),
            ],
            [0, 1, 2, 2, 1, 3]
        );

    public Mesh() { }

    /// <param name="triangles">Three corners for each, counter-clockwise on the screen.</param>
    public Mesh(ModelVertex[] vertices, ushort[] triangles) => (this.vertices, this.triangles) = (vertices, triangles);

    /// <summary>The corners. After changing single ones, set the array once more.</summary>
    public ModelVertex[] Vertices
    {
        get => vertices;
        set
        {
            vertices = value;
            isStale = true;
            isMeasured = false;
            closed = null;
        }
    }

    /// <summary>
    /// Four more numbers for each vertex, for shaders that want colours or directions there. White if there are none.
    /// </summary>
    public Vector4[] Extras
    {
        get => extras;
        set
        {
            extras = value;
            isStale = true;
        }
    }

    /// <summary>
    /// This mesh with one normal for all sides that meet in a corner: their mean. Outlines around it have no gaps at edges.
    /// </summary>
    public Mesh Closed => closed ??= new Mesh(CloseCorners(vertices), triangles);

    /// <summary>The lower corner of the box around the mesh, in its own space.</summary>
    public Vector3 Min => Measured().min;

    /// <summary>The upper corner of the box around the mesh.</summary>
    public Vector3 Max => Measured().max;

    /// <summary>Whether a triangle reaches into a box. It counts as large as the upright box around it.</summary>
    /// <param name="toBox">From the space of the mesh to that of the box.</param>
    public bool ReachesInto(Vector3 lowest, Vector3 highest, in Matrix4x4 toBox)
    {
        for (int i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = Vector3.Transform(vertices[triangles[i]].Position, toBox),
                b = Vector3.Transform(vertices[triangles[i + 1]].Position, toBox),
                c = Vector3.Transform(vertices[triangles[i + 2]].Position, toBox);
            if (
                Vector3.LessThanOrEqualAll(Vector3.Min(a, Vector3.Min(b, c)), highest)
                && Vector3.GreaterThanOrEqualAll(Vector3.Max(a, Vector3.Max(b, c)), lowest)
            )
                return true;
        }
        return false;
    }

    ~Mesh()
    {
        Gpu.Drop(GpuResource.Array, array, opening);
        Gpu.Drop(GpuResource.Buffer, corners, opening);
        Gpu.Drop(GpuResource.Buffer, colors, opening);
        Gpu.Drop(GpuResource.Buffer, indices, opening);
        Gpu.Drop(GpuResource.Buffer, instances, opening);
    }

    /// <summary>The first of the batches that draw the mesh in this pass.</summary>
    internal Batch? Batches;

    /// <summary>Draws the mesh once for each place, with the shader in use.</summary>
    internal void Draw(ReadOnlySpan<Instance> places)
    {
        if (triangles.Length == 0 || places.Length == 0)
            return;
        var gl = Gpu.Gl;
        if (opening != Gpu.Opening)
            Open();
        gl.BindVertexArray(array);
        if (isStale)
            Upload();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances);
        gl.BufferData(BufferTargetARB.ArrayBuffer, places, BufferUsageARB.StreamDraw);
        gl.DrawElementsInstanced(
            PrimitiveType.Triangles,
            (uint)triangles.Length,
            DrawElementsType.UnsignedShort,
            null,
            (uint)places.Length
        );
        Gpu.DrawCalls++;
    }

    // The location of the extra numbers in "mesh.vert".
    const uint Extra = 3;

    // The first location there with a value for each place of the mesh.
    const uint FirstOfInstance = 4;

    ModelVertex[] vertices = [];
    ushort[] triangles = [];
    Vector4[] extras = [];
    Vector3 min;
    Vector3 max;
    Mesh? closed;

    // Whether the arrays have changed since they were uploaded.
    bool isStale = true;

    // Whether the box is that of the present vertices.
    bool isMeasured;

    // The window for which the mesh is on the chip; 0 for none.
    int opening;

    // The vertex array on the chip, and its buffers.
    uint array;
    uint corners;
    uint colors;
    uint indices;
    uint instances;

    /// <summary>This mesh, with its box worked out.</summary>
    Mesh Measured()
    {
        if (isMeasured)
            return this;
        isMeasured = true;
        min = max = vertices.Length > 0 ? vertices[0].Position : Vector3.Zero;
        foreach (ref readonly var it in vertices.AsSpan())
            (min, max) = (Vector3.Min(min, it.Position), Vector3.Max(max, it.Position));
        return this;
    }

    static ModelVertex[] CloseCorners(ModelVertex[] vertices)
    {
        var sides = vertices.ToLookup(static it => it.Position, static it => it.Normal);
        return
        [
            .. vertices.Select(it =>
                it with
                {
                    Normal = sides[it.Position].Aggregate(Vector3.Add) / sides[it.Position].Count(),
                }
            ),
        ];
    }

    /// <param name="rings">The number of strips from pole to pole.</param>
    /// <param name="sides">The number of corners around.</param>
    static Mesh MakeBall(int rings, int sides)
    {
        var vertices = new ModelVertex[(rings + 1) * (sides + 1)];
        var triangles = new List<ushort>();
        for (int ring = 0; ring <= rings; ring++)
        for (int side = 0; side <= sides; side++)
        {
            var (up, wide) = MathF.SinCos(MathF.PI * ring / rings - MathF.PI / 2);
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / sides);
            var at = new Vector3(wide * cos, up, wide * sin);
            int a = ring * (sides + 1) + side,
                b = a + sides + 1;
            vertices[a] = new ModelVertex(at, at, new Vector2((float)side / sides, (float)ring / rings));
            if (ring < rings && side < sides)
                foreach (int corner in (ReadOnlySpan<int>)[a, a + 1, b, a + 1, b + 1, b])
                    triangles.Add((ushort)corner);
        }
        return new Mesh(vertices, [.. triangles]);
    }

    /// <summary>Makes the buffers on the chip.</summary>
    void Open()
    {
        var gl = Gpu.Gl;
        opening = Gpu.Opening;
        isStale = true;
        array = gl.GenVertexArray();
        corners = gl.GenBuffer();
        colors = gl.GenBuffer();
        indices = gl.GenBuffer();
        instances = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        // Position, normal and texture place.
        Attribute(0, 3, (uint)sizeof(ModelVertex), 0);
        Attribute(1, 3, (uint)sizeof(ModelVertex), sizeof(Vector3));
        Attribute(2, 2, (uint)sizeof(ModelVertex), 2 * sizeof(Vector3));
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances);
        // The four rows of the matrix, and the condition.
        for (uint i = 0; i < 5; i++)
        {
            Attribute(FirstOfInstance + i, 4, (uint)sizeof(Instance), (int)i * sizeof(Vector4));
            gl.VertexAttribDivisor(FirstOfInstance + i, 1);
        }
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
    }

    /// <summary>Fills the buffers on the chip.</summary>
    void Upload()
    {
        var gl = Gpu.Gl;
        isStale = false;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        gl.BufferData<ModelVertex>(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StaticDraw);
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, triangles, BufferUsageARB.StaticDraw);
        if (extras.Length < vertices.Length)
        {
            gl.DisableVertexAttribArray(Extra);
            gl.VertexAttrib4(Extra, 1f, 1f, 1f, 1f);
            return;
        }
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, colors);
        gl.BufferData<Vector4>(BufferTargetARB.ArrayBuffer, extras, BufferUsageARB.StaticDraw);
        Attribute(Extra, 4, (uint)sizeof(Vector4), 0);
    }

    /// <summary>Tells the chip where a value of the shader lies in the bound buffer.</summary>
    /// <param name="count">The number of its floats.</param>
    static void Attribute(uint location, int count, uint stride, int offset)
    {
        Gpu.Gl.EnableVertexAttribArray(location);
        Gpu.Gl.VertexAttribPointer(location, count, VertexAttribPointerType.Float, false, stride, (void*)offset);
    }
}

/// <summary>
/// One of several things of the same form, as shaders read it: its place, and its flash, damage, dissolving and light.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct Instance(Matrix4x4 World, Vector4 Condition);
