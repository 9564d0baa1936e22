using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>A picture of all six directions on the graphics chip.</summary>
internal sealed unsafe class Cubemap : IDisposable
{
    // The distance up to which things are seen in the pictures, in metres.
    const float Far = 6000;

    // The directions of the six pictures, in the order of the chip.
    static readonly (Vector3 Ahead, Vector3 Up)[] faces =
    [
        (Vector3.UnitX, -Vector3.UnitY),
        (-Vector3.UnitX, -Vector3.UnitY),
        (Vector3.UnitY, Vector3.UnitZ),
        (-Vector3.UnitY, -Vector3.UnitZ),
        (Vector3.UnitZ, -Vector3.UnitY),
        (-Vector3.UnitZ, -Vector3.UnitY),
    ];

    /// <summary>The texture on the chip.</summary>
    public uint Id { get; }

    readonly int size;
    readonly int opening = Gpu.Opening;

    /// <param name="size">The width of each picture in pixels. With one pixel it is black, otherwise undefined.</param>
    public Cubemap(int size)
    {
        this.size = size;
        var gl = Gpu.Gl;
        ulong black = 0;
        Id = gl.GenTexture();
        Gpu.Bind(0, TextureTarget.TextureCubeMap, Id);
        Texture.Set(TextureTarget.TextureCubeMap, mipmaps: true, repeats: false);
        for (int i = 0; i < 6; i++)
            gl.TexImage2D(
                TextureTarget.TextureCubeMapPositiveX + i,
                0,
                InternalFormat.Rgba16f,
                (uint)size,
                (uint)size,
                0,
                PixelFormat.Rgba,
                PixelType.HalfFloat,
                size == 1 ? &black : null
            );
        Gpu.Count(GpuResource.Texture, Id, 6 * Texture.BytesOf(size, size, InternalFormat.Rgba16f, mipmaps: true));
    }

    /// <summary>Draws all six directions from a place. The callback gets the matrix and the eye for each of them.</summary>
    public void Draw(Vector3 middle, Action<Matrix4x4, Vector3> draw)
    {
        using var before = Gpu.Remember();
        var gl = Gpu.Gl;
        uint framebuffer = gl.GenFramebuffer(),
            depth = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
        gl.RenderbufferStorage(
            RenderbufferTarget.Renderbuffer,
            InternalFormat.DepthComponent24,
            (uint)size,
            (uint)size
        );
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferRenderbuffer(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.DepthAttachment,
            RenderbufferTarget.Renderbuffer,
            depth
        );
        var lens = new Camera { FieldOfView = 90, Far = Far }.Projection(1);
        for (int i = 0; i < 6; i++)
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
            gl.FramebufferTexture2D(
                FramebufferTarget.Framebuffer,
                FramebufferAttachment.ColorAttachment0,
                TextureTarget.TextureCubeMapPositiveX + i,
                Id,
                0
            );
            gl.Viewport(0, 0, (uint)size, (uint)size);
            gl.DepthMask(true);
            gl.ClearColor(0, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
            var view = Matrix4x4.CreateLookAtLeftHanded(middle, middle + faces[i].Ahead, faces[i].Up);
            // The sides of such a picture are kept as seen from outside.
            draw(view * lens * Matrix4x4.CreateScale(-1, 1, 1), middle);
        }
        gl.DeleteFramebuffer(framebuffer);
        gl.DeleteRenderbuffer(depth);
        Gpu.Bind(0, TextureTarget.TextureCubeMap, Id);
        gl.GenerateMipmap(TextureTarget.TextureCubeMap);
    }

    public void Dispose() => Gpu.Drop(GpuResource.Texture, Id, opening);
}
