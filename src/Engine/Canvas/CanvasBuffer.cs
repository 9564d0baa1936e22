using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>One corner as the canvas shader reads it: 32 bytes.</summary>
/// <param name="Adds">1 if the colour is added to what lies below, else 0.</param>
/// <param name="Grey">1 if the picture is shown in grey, else 0.</param>
/// <param name="Spare">Fills up four bytes.</param>
[StructLayout(LayoutKind.Sequential)]
internal record struct CanvasVertex(
    Vector2 Place,
    Vector2 Uv,
    uint Color,
    byte Page,
    byte Adds,
    byte Grey,
    byte Spare = 0
)
{
    /// <summary>The place in the material's second picture.</summary>
    public Vector2 Second;
}

/// <summary>A canvas's corners on the graphics chip.</summary>
internal sealed unsafe class CanvasBuffer : IDisposable
{
    /// <summary>Whether the canvas has been painted anew since its corners were uploaded.</summary>
    public bool IsStale { get; set; } = true;

    readonly uint array;
    readonly uint corners;
    readonly int opening = Gpu.Opening;

    /// <param name="indices">The buffer that splits quads into triangles, which all canvases share.</param>
    public CanvasBuffer(uint indices)
    {
        var gl = Gpu.Gl;
        array = gl.GenVertexArray();
        corners = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        // The fields of CanvasVertex in their order: Place, Uv, Color, the four bytes from Page to Spare, and Second.
        uint location = 0;
        int offset = 0;
        Add(2, VertexAttribPointerType.Float);
        Add(2, VertexAttribPointerType.Float);
        Add(4, VertexAttribPointerType.UnsignedByte, isShare: true);
        Add(4, VertexAttribPointerType.UnsignedByte);
        Add(2, VertexAttribPointerType.Float);

        // A byte that is a share reaches the shader as 0 to 1.
        void Add(int count, VertexAttribPointerType type, bool isShare = false)
        {
            gl.EnableVertexAttribArray(location);
            gl.VertexAttribPointer(location++, count, type, isShare, (uint)sizeof(CanvasVertex), (void*)offset);
            offset += count * (type == VertexAttribPointerType.Float ? sizeof(float) : sizeof(byte));
        }
    }

    /// <summary>Binds the corners for drawing, and uploads them first if they have changed.</summary>
    public void Bind(ReadOnlySpan<CanvasVertex> vertices)
    {
        var gl = Gpu.Gl;
        gl.BindVertexArray(array);
        if (!IsStale)
            return;
        IsStale = false;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StreamDraw);
    }

    public void Dispose()
    {
        Gpu.Drop(GpuResource.Array, array, opening);
        Gpu.Drop(GpuResource.Buffer, corners, opening);
    }
}
