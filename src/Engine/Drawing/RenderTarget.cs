using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>A picture to draw into, which can then be shown as a texture.</summary>
public sealed unsafe class RenderTarget : IDisposable
{
    public int Width { get; }
    public int Height { get; }

    /// <summary>What has been drawn; upside down compared with a picture file, which whoever draws it knows.</summary>
    public Texture Texture { get; }

    /// <param name="bright">16 bits a colour, for light beyond white.</param>
    public RenderTarget(
        int width,
        int height,
        bool depth = true,
        bool bright = false,
        int samples = 0,
        bool mipmaps = false
    )
    {
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        var gl = Gpu.Gl;
        var format = bright ? InternalFormat.Rgba16f : InternalFormat.Rgba8;
        framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        uint texture = 0;
        if (samples > 0)
            Attach(format, FramebufferAttachment.ColorAttachment0, samples);
        else
        {
            var type = bright ? PixelType.HalfFloat : PixelType.UnsignedByte;
            texture = Texture.Make(Width, Height, format, PixelFormat.Rgba, type, null, mipmaps);
            gl.FramebufferTexture2D(
                FramebufferTarget.Framebuffer,
                FramebufferAttachment.ColorAttachment0,
                TextureTarget.Texture2D,
                texture,
                0
            );
        }
        if (depth)
            Attach(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment, samples);
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new NotSupportedException($"No picture of {width} x {height} can be drawn into here.");
        Texture = new Texture(Width, Height, texture);
    }

    public void Dispose()
    {
        if (!Gpu.IsOpen)
            return;
        Texture.Dispose();
        Gpu.Gl.DeleteFramebuffer(framebuffer);
        foreach (uint buffer in buffers)
            Gpu.Gl.DeleteRenderbuffer(buffer);
    }

    readonly uint framebuffer;
    readonly List<uint> buffers = [];

    internal void Bind()
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        Gpu.Gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    internal static void BindScreen()
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gpu.Gl.Viewport(Screen.Left, Screen.Bottom, (uint)Screen.Width, (uint)Screen.Height);
    }

    /// <summary>Joins the samples of each pixel.</summary>
    internal void ResolveTo(RenderTarget other)
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other.framebuffer);
        Gpu.Gl.BlitFramebuffer(
            0,
            0,
            Width,
            Height,
            0,
            0,
            Width,
            Height,
            ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest
        );
    }

    internal void MakeMipmaps()
    {
        Gpu.Bind(0, TextureTarget.Texture2D, Texture.Id);
        Gpu.Gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    void Attach(InternalFormat format, FramebufferAttachment place, int samples)
    {
        var gl = Gpu.Gl;
        uint buffer = gl.GenRenderbuffer();
        buffers.Add(buffer);
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(
            RenderbufferTarget.Renderbuffer,
            (uint)samples,
            format,
            (uint)Width,
            (uint)Height
        );
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
    }
}
