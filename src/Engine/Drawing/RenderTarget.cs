using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>A picture to draw into, which can then be shown as a texture.</summary>
public sealed unsafe class RenderTarget : IDisposable
{
    public int Width { get; }
    public int Height { get; }

    /// <summary>The picture that has been drawn. Its rows begin at the bottom, unlike those of picture files.</summary>
    public Texture Texture { get; }

    /// <param name="depth">Whether it has a depth and stencil buffer, which scenes need.</param>
    /// <param name="bright">16 bits a colour, for light beyond white.</param>
    /// <param name="samples">
    /// Samples a pixel, to smooth edges; 0 for one. With samples <see cref="Texture"/> is empty until they are joined into
    /// another target.
    /// </param>
    /// <param name="mipmaps">Whether the texture has room for smaller copies of itself.</param>
    public RenderTarget(
        int width,
        int height,
        bool depth = true,
        bool bright = false,
        int samples = 0,
        bool mipmaps = false
    )
    {
        (Width, Height, hasDepth) = (Math.Max(1, width), Math.Max(1, height), depth);
        isPlain = !bright && samples == 0 && !mipmaps;
        opening = Gpu.Opening;
        var gl = Gpu.Gl;
        var format = bright ? InternalFormat.Rgba16f : InternalFormat.Rgba8;
        using var before = Gpu.Remember();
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

    /// <summary>
    /// Borrows a picture for short use, such as a step of an effect. Its pixels are undefined. Give it back with
    /// <see cref="Return"/>.
    /// </summary>
    public static RenderTarget Borrow(int width, int height, bool depth = false)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        for (int i = 0; i < free.Count; i++)
        {
            var it = free[i];
            if (!it.isPlain || (it.Width, it.Height, it.hasDepth) != (width, height, depth))
                continue;
            free.RemoveAt(i);
            return it;
        }
        return new RenderTarget(width, height, depth);
    }

    /// <summary>Gives back a picture that was borrowed. Don't use it any more: somebody else may draw into it.</summary>
    public void Return()
    {
        returnedIn = Time.Frame;
        if (!Texture.IsDisposed && !free.Contains(this))
            free.Add(this);
    }

    /// <summary>Fills the target with a picture, as it is or through a material's shader, which reads it as "source".</summary>
    public void Paint(Texture from, Material? by = null)
    {
        Bind();
        PaintHere(from, by);
    }

    /// <summary>Fills the target by a material's shader alone.</summary>
    public void Paint(Material by)
    {
        Bind();
        Gpu.Prepare(Blend.None);
        var shader = Shaders.Get("full.vert", by.Fragment).Use();
        int unit = MaterialValues.Global.ApplyAsCommon(shader, 0);
        by.Values.ApplyTo(shader, ref unit);
        Gpu.DrawTriangle();
        by.Values.ResetIn(shader);
    }

    public void Dispose()
    {
        Texture.Dispose();
        Drop();
        GC.SuppressFinalize(this);
    }

    ~RenderTarget() => Drop();

    /// <summary>Has all that follows drawn into the whole target.</summary>
    internal void Bind()
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        Gpu.Gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>Takes the place of the screen while the game draws off screen; null if the window shows what is drawn.</summary>
    internal static RenderTarget? Unseen { get; set; }

    /// <summary>Binds the part of the window that the game fills, or what takes its place.</summary>
    internal static void BindScreen()
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Unseen?.framebuffer ?? 0);
        Gpu.Gl.Viewport(Screen.Left, Screen.Bottom, (uint)Screen.Width, (uint)Screen.Height);
    }

    /// <summary>Covers the bound target with a picture, as it is or through a material's shader.</summary>
    internal static void PaintHere(Texture from, Material? by, Blend blend = Blend.None)
    {
        Gpu.Prepare(blend);
        var shader = Shaders.Get("full.vert", by?.Fragment ?? "copy.frag").Use();
        int unit = MaterialValues.Global.ApplyAsCommon(shader, 1);
        shader.Set("source", 0).Set("texel", new Vector2(1f / from.Width, 1f / from.Height));
        Gpu.Bind(0, TextureTarget.Texture2D, from.Id);
        by?.Values.ApplyTo(shader, ref unit);
        Gpu.DrawTriangle();
        by?.Values.ResetIn(shader);
    }

    /// <summary>Joins the samples of each pixel into another target.</summary>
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

    /// <summary>Makes the smaller copies of what has been drawn.</summary>
    internal void MakeMipmaps()
    {
        Gpu.Bind(0, TextureTarget.Texture2D, Texture.Id);
        Gpu.Gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    /// <summary>Frees returned pictures that nobody has borrowed again for a while.</summary>
    internal static void DropUnused()
    {
        // Frames.
        const int Patience = 120;
        for (int i = free.Count - 1; i >= 0; i--)
        {
            if (free[i].opening == Gpu.Opening && Time.Frame - free[i].returnedIn < Patience)
                continue;
            free[i].Dispose();
            free.RemoveAt(i);
        }
    }

    // The pictures that can be borrowed.
    static readonly List<RenderTarget> free = [];

    readonly int opening;
    readonly bool hasDepth;

    // Whether the picture is of the kind that is borrowed.
    readonly bool isPlain;

    readonly uint framebuffer;

    // The depth buffer and, with samples, that of the colours.
    readonly List<uint> buffers = [];

    // The frame in which the picture was given back.
    long returnedIn;

    void Drop()
    {
        Gpu.Drop(GpuResource.Framebuffer, framebuffer, opening);
        foreach (uint buffer in buffers)
            Gpu.Drop(GpuResource.Renderbuffer, buffer, opening);
    }

    /// <summary>Adds a buffer that is only drawn into, and never read as a texture.</summary>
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
        Gpu.Count(GpuResource.Renderbuffer, buffer, (long)Width * Height * Math.Max(1, samples) * Gpu.SizeOf(format));
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
    }
}
