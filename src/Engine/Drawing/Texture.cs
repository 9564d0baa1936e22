using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// A picture that can be drawn. It knows its size at once and goes to the graphics chip when it is first drawn; without a
/// window it never does.
/// </summary>
public sealed unsafe class Texture : IDisposable
{
    public int Width { get; }
    public int Height { get; }

    /// <param name="pixels">Four bytes each, the top row first.</param>
    /// <param name="hasCopies">Whether to make smaller copies, so that it doesn't flicker when it is drawn small.</param>
    internal Texture(int width, int height, PixelBuffer pixels, bool hasCopies = true) =>
        (Width, Height, this.pixels, this.hasCopies) = (width, height, pixels, hasCopies);

    /// <summary>Keeps a picture's file, which is unpacked when the texture is first drawn.</summary>
    internal Texture(int width, int height, byte[] file)
        : this(width, height, pixels: null!) => this.file = file;

    /// <summary>Width and height of a picture's file, without unpacking it; null if it is no picture.</summary>
    public static (int Width, int Height)? SizeOf(byte[] file) => ImageCodec.Measure(file);

    /// <summary>Wraps what a render target draws into.</summary>
    internal Texture(int width, int height, uint id) =>
        (Width, Height, this.id, opening) = (width, height, id, Gpu.Opening);

    public bool IsDisposed { get; private set; }

    /// <summary>The texture on the chip, uploaded when it is first asked for; 0 once it is disposed.</summary>
    internal uint Id
    {
        get
        {
            if (id == 0 && (pixels is not null || file is not null) && !IsDisposed)
                Upload();
            return id;
        }
    }

    public void Dispose()
    {
        IsDisposed = true;
        DropPixels();
        Gpu.Drop(GpuResource.Texture, id, opening);
        id = 0;
        GC.SuppressFinalize(this);
    }

    ~Texture() => Gpu.Drop(GpuResource.Texture, id, opening);

    // The number of the texture on the chip; 0 while it isn't there.
    uint id;

    // The window in which it was made.
    int opening;

    // The picture while it waits to be uploaded: either its pixels or its file.
    PixelBuffer? pixels;
    byte[]? file;

    readonly bool hasCopies;

    void Upload()
    {
        pixels ??= ImageCodec.Decode(file!).Pixels;
        opening = Gpu.Opening;
        id = Make(Width, Height, InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, pixels!.At, hasCopies);
        DropPixels();
    }

    void DropPixels()
    {
        pixels?.Dispose();
        (pixels, file) = (null, null);
    }

    /// <summary>Makes a texture on the chip.</summary>
    /// <param name="data">The pixels; null for a texture that is drawn into.</param>
    /// <param name="mipmaps">Whether it has smaller copies of itself, for when it is drawn small.</param>
    /// <param name="repeats">Whether it goes on behind its edges, instead of ending there.</param>
    internal static uint Make(
        int width,
        int height,
        InternalFormat format,
        PixelFormat pixels,
        PixelType type,
        void* data,
        bool mipmaps = false,
        bool repeats = false
    )
    {
        var gl = Gpu.Gl;
        uint texture = gl.GenTexture();
        // A texture may be made while others are being bound for a shader: their units stay as they are.
        Gpu.Bind(TextureUnits.Spare, TextureTarget.Texture2D, texture);
        Set(TextureTarget.Texture2D, mipmaps, repeats);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, pixels, type, data);
        if (mipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        Gpu.Count(GpuResource.Texture, texture, BytesOf(width, height, format, mipmaps));
        return texture;
    }

    /// <summary>The bytes that a picture takes on the chip.</summary>
    internal static long BytesOf(int width, int height, InternalFormat format, bool mipmaps)
    {
        long bytes = (long)width * height * Gpu.SizeOf(format);
        // Copies of half the width, and so on, take a third more.
        return mipmaps ? bytes * 4 / 3 : bytes;
    }

    /// <summary>
    /// Sets how a texture is read. Call it before the pixels are uploaded, so that the driver makes room for smaller copies at
    /// once.
    /// </summary>
    internal static void Set(TextureTarget target, bool mipmaps, bool repeats)
    {
        Set(target, TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(target, TextureParameterName.TextureMinFilter, mipmaps ? GLEnum.LinearMipmapLinear : GLEnum.Linear);
        var edge = repeats ? GLEnum.Repeat : GLEnum.ClampToEdge;
        Set(target, TextureParameterName.TextureWrapS, edge);
        Set(target, TextureParameterName.TextureWrapT, edge);
        Set(target, TextureParameterName.TextureWrapR, edge);
    }

    static void Set(TextureTarget target, TextureParameterName name, GLEnum value)
    {
        int number = (int)value;
        Gpu.Gl.TexParameterI(target, name, in number);
    }
}
