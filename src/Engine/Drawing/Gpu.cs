using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>The graphics chip. Everything that draws goes through here, and only while <see cref="IsOpen"/>.</summary>
public static unsafe class Gpu
{
    /// <summary>
    /// Whether there is a window. Without one the game runs, but nothing is drawn. Runs that nobody sees switch it off.
    /// </summary>
    public static bool IsOpen { get; set; }

    /// <summary>Whether frames are drawn. Off for frames that nobody will see.</summary>
    public static bool IsDrawing { get; set; } = true;

    /// <summary>
    /// Whether only single frames are drawn, as in driven runs. Pictures then stay packed until one is drawn, and skies are
    /// painted no finer than the screen shows.
    /// </summary>
    public static bool IsSeldomSeen { get; set; }

    /// <summary>The chip's name as its driver tells it.</summary>
    public static string Name { get; private set; } = "";

    /// <summary>Whether the processor draws for lack of a graphics chip, which is slow.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>The most samples that a pixel can have. Some chips, such as those of virtual machines, have only one.</summary>
    internal static int MostSamples { get; private set; }

    /// <summary>The number of draw calls since the start of the frame.</summary>
    public static int DrawCalls { get; internal set; }

    /// <summary>Waits until all is drawn, for measuring.</summary>
    public static void Finish() => Gl.Finish();

    /// <summary>The files in "shaders/" that the scene has been drawn with since this was last asked.</summary>
    public static string[] TakeShaders() => Shaders.TakeUsed();

    /// <summary>Bytes of all pictures on the chip or on their way there. Without a chip they lie in main memory.</summary>
    public static long PictureBytes => pictures.Values.Sum() + PixelBuffer.Waiting;

    /// <summary>The functions of the chip. Only there while <see cref="IsOpen"/>.</summary>
    internal static GL Gl { get; private set; } = null!;

    /// <summary>The number of the present window, from 1. Things that were made for an earlier one are void.</summary>
    internal static int Opening { get; private set; }

    /// <summary>Told when a window has opened the chip. Everything that was made on an earlier one is void then.</summary>
    internal static event Action? Opened;

    internal static void Open(GL gl)
    {
        Gl = gl;
        IsOpen = true;
        Opening++;
        empty = 0;
        pictures.Clear();
        Name = gl.GetStringS(StringName.Renderer) ?? "";
        IsSoftware = softwareNames.Any(it => Name.Contains(it, StringComparison.OrdinalIgnoreCase));
        MostSamples = gl.GetInteger(GLEnum.MaxSamples);
        gl.Enable(EnableCap.TextureCubeMapSeamless);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        if (gl.IsExtensionPresent("GL_KHR_debug"))
        {
            gl.Enable(EnableCap.DebugOutput);
            gl.Enable(EnableCap.DebugOutputSynchronous);
            gl.DebugMessageCallback(logged, null);
        }
        ShaderProgram.BindPlain();
        Opened?.Invoke();
    }

    internal static void Close()
    {
        IsOpen = false;
        Gl.Dispose();
    }

    /// <summary>Sets all that a pass depends on; nothing is left over from the pass before.</summary>
    /// <param name="depth">Whether things that were drawn before hide what lies behind them.</param>
    /// <param name="writesDepth">Whether what is drawn hides later things behind it.</param>
    /// <param name="cull">Whether the backs of triangles are left out.</param>
    internal static void Prepare(Blend blend, bool depth = false, bool writesDepth = false, bool cull = false)
    {
        Set(EnableCap.DepthTest, depth);
        Set(EnableCap.CullFace, cull);
        Set(EnableCap.Blend, blend != Blend.None);
        Gl.DepthMask(writesDepth);
        if (blend == Blend.Add)
            Gl.BlendFunc(BlendingFactor.One, BlendingFactor.One);
        else if (blend == Blend.Over)
            Gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    /// <summary>Remembers the bound target. Disposing the answer binds it again.</summary>
    internal static BoundTarget Remember() => new(Gl);

    /// <summary>Binds a texture to one of the <see cref="TextureUnits"/>.</summary>
    internal static void Bind(int unit, TextureTarget target, uint texture)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(target, texture);
    }

    /// <summary>One triangle that covers the whole target.</summary>
    internal static void DrawTriangle() => DrawCorners(PrimitiveType.Triangles, 3);

    /// <summary>Draws a strip whose corners the shader computes from their numbers.</summary>
    internal static void DrawStrip(int corners) => DrawCorners(PrimitiveType.TriangleStrip, corners);

    /// <summary>Frees something on the chip at the start of the next frame. Any thread may call it.</summary>
    /// <param name="madeIn">The <see cref="Opening"/> in which the thing was made: in later ones its id belongs to something
    /// else.</param>
    internal static void Drop(GpuResource kind, uint id, int madeIn)
    {
        if (id != 0)
            dropped.Enqueue((madeIn, kind, id));
    }

    /// <summary>Adds to the bytes that a picture takes on the chip.</summary>
    internal static void Count(GpuResource kind, uint id, long bytes) =>
        pictures[(kind, id)] = pictures.GetValueOrDefault((kind, id)) + bytes;

    /// <summary>The bytes of a pixel.</summary>
    internal static int SizeOf(InternalFormat format) =>
        format switch
        {
            InternalFormat.Rgba32f => 16,
            InternalFormat.Rgba16f => 8,
            _ => 4,
        };

    /// <summary>Frees all that was dropped since the last frame.</summary>
    internal static void DropNow()
    {
        while (dropped.TryDequeue(out var it))
        {
            // Things of an earlier window have gone with it.
            if (it.Opening != Opening)
                continue;
            pictures.Remove((it.Kind, it.Id));
            switch (it.Kind)
            {
                case GpuResource.Texture:
                    Gl.DeleteTexture(it.Id);
                    break;
                case GpuResource.Buffer:
                    Gl.DeleteBuffer(it.Id);
                    break;
                case GpuResource.Array:
                    Gl.DeleteVertexArray(it.Id);
                    break;
                case GpuResource.Framebuffer:
                    Gl.DeleteFramebuffer(it.Id);
                    break;
                case GpuResource.Renderbuffer:
                    Gl.DeleteRenderbuffer(it.Id);
                    break;
            }
        }
    }

    static readonly string[] softwareNames = ["llvmpipe", "softpipe", "swiftshader", "software", "gdi generic"];

    // What is to be freed at the start of the next frame.
    static readonly ConcurrentQueue<(int Opening, GpuResource Kind, uint Id)> dropped = new();

    // The bytes that each picture takes.
    static readonly Dictionary<(GpuResource Kind, uint Id), long> pictures = [];

    // A vertex array without corners, for shaders that compute them; 0 until it is made.
    static uint empty;

    // Kept here, because the driver holds on to it.
    static readonly DebugProc logged = (_, type, _, severity, length, text, _) =>
    {
        if (type == GLEnum.DebugTypeError || severity == GLEnum.DebugSeverityHigh)
            Log.Once(LogKind.Error, "OpenGL: " + Marshal.PtrToStringUTF8(text, length));
    };

    static void DrawCorners(PrimitiveType kind, int corners)
    {
        Gl.BindVertexArray(empty == 0 ? empty = Gl.GenVertexArray() : empty);
        Gl.DrawArrays(kind, 0, (uint)corners);
        DrawCalls++;
    }

    static void Set(EnableCap what, bool on)
    {
        if (on)
            Gl.Enable(what);
        else
            Gl.Disable(what);
    }
}

/// <summary>The kinds of things that take memory on the chip.</summary>
internal enum GpuResource
{
    Texture,
    Buffer,
    Array,
    Framebuffer,
    Renderbuffer,
}

/// <summary>How new colours are mixed with those that are there already.</summary>
internal enum Blend
{
    /// <summary>New colours take the place of the old ones.</summary>
    None,

    /// <summary>New colours cover the old ones by their opacity, with which they must have been multiplied already.</summary>
    Over,

    /// <summary>New colours are added to the old ones.</summary>
    Add,
}

/// <summary>Restores the bound target and its viewport when something else has been drawn in between.</summary>
internal readonly struct BoundTarget : IDisposable
{
    readonly int framebuffer;
    readonly int x,
        y,
        width,
        height;

    public unsafe BoundTarget(GL gl)
    {
        framebuffer = gl.GetInteger(GetPName.DrawFramebufferBinding);
        int* area = stackalloc int[4];
        gl.GetInteger(GetPName.Viewport, area);
        (x, y, width, height) = (area[0], area[1], area[2], area[3]);
    }

    public void Dispose()
    {
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, (uint)framebuffer);
        Gpu.Gl.Viewport(x, y, (uint)width, (uint)height);
    }
}
