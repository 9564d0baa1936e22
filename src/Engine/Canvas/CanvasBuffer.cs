using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>A canvas's corners on the graphics chip.</summary>
internal sealed unsafe class CanvasBuffer : IDisposable
{
    public bool IsStale { get; set; } = true;

    readonly uint array;
    readonly uint corners;
    readonly int opening = Gpu.Opening;

    public CanvasBuffer(uint indices)
    {
        var gl = Gpu.Gl;
        array = gl.GenVertexArray();
        corners = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        for (uint i = 0; i < 5; i++)
            gl.EnableVertexAttribArray(i);
        uint size = (uint)sizeof(CanvasVertex);
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)8);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, false, size, (void*)20);
        gl.VertexAttribPointer(4, 2, VertexAttribPointerType.Float, false, size, (void*)24);
    }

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
