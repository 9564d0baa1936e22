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
    /// <summary>The width and height of a page in pixels.</summary>
    public const int Size = 2048;

    /// <summary>The texture unit of the atlas.</summary>
    public const int Unit = 0;

    const int FirstPages = 2;
    const int MostPages = 8;

    // Empty pixels around each picture, so that its neighbours don't shine into its edges.
    const int Gap = 1;

    // If the pages are full before this many frames have passed, one is added.
    const int Patience = 3600;

    /// <summary>Grows whenever the atlas begins anew. All regions that were given before are void then.</summary>
    public static int Generation { get; private set; }

    /// <summary>Whether a picture is too large for any page.</summary>
    public static bool IsTooLarge(int width, int height) => Math.Max(width, height) > Size - 2 * Gap;

    /// <summary>Puts a picture into a page. Null if the atlas had to begin anew: then everything must be painted again.</summary>
    /// <param name="pixels">Four bytes each, multiplied with their opacity.</param>
    /// <param name="stride">The bytes of a row.</param>
    public static AtlasRegion? Put(int width, int height, byte* pixels, int stride)
    {
        if (count == 0)
            Open(FirstPages);
        if (!TryReserve(width + 2 * Gap, height + 2 * Gap, out int page, out int x, out int y))
        {
            Open(Time.Frame - openedIn < Patience ? Math.Min(MostPages, count + 1) : count);
            return null;
        }
        (x, y) = (x + Gap, y + Gap);
        if (Gpu.IsOpen)
            Upload(page, x, y, width, height, pixels, stride);
        const float Pixel = 1f / Size;
        return new((byte)page, U0: x * Pixel, V0: y * Pixel, U1: (x + width) * Pixel, V1: (y + height) * Pixel);
    }

    static void Upload(int page, int x, int y, int width, int height, byte* pixels, int stride)
    {
        var gl = Gpu.Gl;
        Gpu.Bind(Unit, TextureTarget.Texture2DArray, texture);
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

    /// <summary>Binds the atlas for drawing.</summary>
    public static void Bind() => Gpu.Bind(Unit, TextureTarget.Texture2DArray, texture);

    /// <summary>A white spot, for plain surfaces.</summary>
    public static AtlasRegion White
    {
        get
        {
            if (whiteGeneration != Generation || count == 0)
            {
                const int Width = 4,
                    Stride = Width * 4;
                byte* pixels = stackalloc byte[Width * Stride];
                new Span<byte>(pixels, Width * Stride).Fill(255);
                // If the atlas is full, it begins anew, and then there is room.
                var all = Put(Width, Width, pixels, Stride) ?? Put(Width, Width, pixels, Stride)!.Value;
                // Only the very middle is used, far from the edges.
                float u = (all.U0 + all.U1) / 2,
                    v = (all.V0 + all.V1) / 2;
                white = new(all.Page, u, v, u, v);
                whiteGeneration = Generation;
            }
            return white;
        }
    }

    static uint texture;

    // The number of pages; 0 until the first picture comes.
    static int count;

    // The frame in which the atlas last began anew.
    static long openedIn;

    static AtlasRegion white;

    // The generation in which the white spot is valid.
    static int whiteGeneration = -1;

    /// <summary>A row of pictures of about the same height, filled from the left.</summary>
    sealed record Shelf(int Page, int Y, int Height)
    {
        /// <summary>The pixels of the row that are taken.</summary>
        public int Used;
    }

    static readonly List<Shelf> shelves = [];

    // The height that the shelves of each page take together.
    static readonly int[] tops = new int[MostPages];

    static TextureAtlas() =>
        Gpu.Opened += static () =>
        {
            texture = 0;
            count = 0;
            Generation++;
        };

    /// <summary>Begins anew with this many empty pages.</summary>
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
        Gpu.Bind(Unit, TextureTarget.Texture2DArray, texture);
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

    /// <summary>Takes a free place for a picture; false if all pages are full.</summary>
    static bool TryReserve(int width, int height, out int page, out int x, out int y)
    {
        Shelf? best = null;
        // On a much higher shelf too much room would be lost above the picture.
        float highest = height * 1.3f + 4;
        foreach (var it in shelves)
            if (it.Height >= height && it.Height <= highest && it.Used + width <= Size)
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
        best?.Used += width;
        return best is not null;
    }
}
