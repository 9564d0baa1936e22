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

    // The unit where new textures are bound. No shader reads as many.
    const int SpareUnit = 13;

    uint id;
    int opening;

    // The picture while it waits to be uploaded: its pixels, or its file.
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
        Gpu.Bind(SpareUnit, TextureTarget.Texture2D, texture);
        Set(TextureTarget.Texture2D, mipmaps, repeats);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, pixels, type, data);
        if (mipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        // Copies of half the width, and so on, take a third more.
        long bytes = (long)width * height * Gpu.SizeOf(format);
        Gpu.Count(GpuResource.Texture, texture, mipmaps ? bytes * 4 / 3 : bytes);
        return texture;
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
