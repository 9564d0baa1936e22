using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>
/// A region of the texture atlas: the number of its page and the corners as shares of it, with V0 at the top. With a texture it
/// is a place in that texture.
/// </summary>
internal readonly record struct AtlasRegion(byte Page, float U0, float V0, float U1, float V1, Texture? Texture = null)
{
    /// <summary>A part of the region, in shares from its lower left.</summary>
    public AtlasRegion Part(float left, float bottom, float right, float top) =>
        this with
        {
            U0 = U0 + (U1 - U0) * left,
            U1 = U0 + (U1 - U0) * right,
            V0 = V1 + (V0 - V1) * top,
            V1 = V1 + (V0 - V1) * bottom,
        };
}

/// <summary>
/// An atlas of several pages, in one texture array. It takes pictures and letters when these are first drawn, so that nearly
/// everything on a canvas is drawn at once. Full pages are emptied, as most of their content belongs to screens of long ago. If
/// they became full soon, one page is added. Without a window places are given too, but nothing is drawn there.
/// </summary>
internal static unsafe class TextureAtlas
{
    public const int Size = 2048;
    const int Most = 8;

    // If the pages are full before this many frames have passed, one is added.
    const int Patience = 3600;

    /// <summary>Grows whenever all regions have become void.</summary>
    public static int Generation { get; private set; }

    /// <summary>Whether a picture is too large for any page.</summary>
    public static bool IsTooLarge(int width, int height) => Math.Max(width, height) > Size - 2;

    /// <summary>Puts a picture into a page. Null if the atlas had to begin anew: then everything must be painted again.</summary>
    public static AtlasRegion? Put(int width, int height, byte* pixels, int stride)
    {
        if (count == 0)
            Open(2);
        if (!Find(width + 2, height + 2, out int page, out int x, out int y))
        {
            Open(Time.Frame - openedIn < Patience ? Math.Min(Most, count + 1) : count);
            return null;
        }
        if (Gpu.IsOpen)
            Upload(page, x + 1, y + 1, width, height, pixels, stride);
        const float one = 1f / Size;
        return new((byte)page, (x + 1) * one, (y + 1) * one, (x + 1 + width) * one, (y + 1 + height) * one);
    }

    static void Upload(int page, int x, int y, int width, int height, byte* pixels, int stride)
    {
        var gl = Gpu.Gl;
        Gpu.Bind(0, TextureTarget.Texture2DArray, texture);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, stride / 4);
        gl.TexSubImage3D(
            TextureTarget.Texture2DArray,
            0,
            x,
            y,
            page,
            (uint)width,
            (uint)height,
            1,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            pixels
        );
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }

    public static void Bind() => Gpu.Bind(0, TextureTarget.Texture2DArray, texture);

    /// <summary>A white spot, for plain surfaces.</summary>
    public static AtlasRegion White
    {
        get
        {
            if (whiteGeneration != Generation || count == 0)
            {
                byte* pixels = stackalloc byte[64];
                new Span<byte>(pixels, 64).Fill(255);
                var all = Put(4, 4, pixels, 16) ?? Put(4, 4, pixels, 16)!.Value;
                float u = (all.U0 + all.U1) / 2,
                    v = (all.V0 + all.V1) / 2;
                white = new(all.Page, u, v, u, v);
                whiteGeneration = Generation;
            }
            return white;
        }
    }

    static uint texture;
    static int count;
    static long openedIn;
    static int whiteGeneration = -1;
    static AtlasRegion white;

    // A row of pictures of about the same height, filled from the left.
    sealed record Shelf(int Page, int Y, int Height)
    {
        public int Used;
    }

    static readonly List<Shelf> shelves = [];
    static readonly int[] tops = new int[Most];

    static TextureAtlas() =>
        Gpu.Opened += static () =>
        {
            texture = 0;
            count = 0;
            Generation++;
        };

    static void Open(int pages)
    {
        (count, openedIn) = (pages, Time.Frame);
        Generation++;
        shelves.Clear();
        Array.Clear(tops);
        if (!Gpu.IsOpen)
            return;
        var gl = Gpu.Gl;
        Gpu.Drop(GpuResource.Texture, texture, Gpu.Opening);
        texture = gl.GenTexture();
        Gpu.Bind(0, TextureTarget.Texture2DArray, texture);
        Texture.Set(TextureTarget.Texture2DArray, mipmaps: false, repeats: false);
        gl.TexImage3D(
            TextureTarget.Texture2DArray,
            0,
            InternalFormat.Rgba8,
            Size,
            Size,
            (uint)count,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            null
        );
        Gpu.Count(GpuResource.Texture, texture, 4L * Size * Size * count);
        Clear();
    }

    /// <summary>Clears all pages, because the gaps between pictures must be empty and fresh memory isn't.</summary>
    static void Clear()
    {
        var gl = Gpu.Gl;
        uint framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.ClearColor(0, 0, 0, 0);
        gl.Disable(EnableCap.ScissorTest);
        for (int page = 0; page < count; page++)
        {
            gl.FramebufferTextureLayer(
                FramebufferTarget.Framebuffer,
                FramebufferAttachment.ColorAttachment0,
                texture,
                0,
                page
            );
            gl.Clear(ClearBufferMask.ColorBufferBit);
        }
        gl.DeleteFramebuffer(framebuffer);
        RenderTarget.BindScreen();
    }

    static bool Find(int width, int height, out int page, out int x, out int y)
    {
        Shelf? best = null;
        foreach (var it in shelves)
            if (it.Height >= height && it.Height <= height * 1.3f + 4 && it.Used + width <= Size)
                if (best is null || it.Height < best.Height)
                    best = it;
        for (int i = 0; best is null && i < count; i++)
            if (tops[i] + height <= Size)
            {
                best = new Shelf(i, tops[i], height);
                tops[i] += height;
                shelves.Add(best);
            }
        (page, x, y) = best is null ? default : (best.Page, best.Used, best.Y);
        if (best is not null)
            best.Used += width;
        return best is not null;
    }
}
