using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>The graphics chip. Everything that draws goes through here, and only while <see cref="IsOpen"/>.</summary>
public static unsafe class Gpu
{
    /// <summary>There is a window: without one the game runs, but nothing is drawn.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>Off for frames that nobody will see.</summary>
    public static bool IsDrawing { get; set; } = true;

    internal static GL Gl { get; private set; } = null!;

    /// <summary>Told when the chip is there, for what waits to be put on it.</summary>
    internal static event Action? Opened;

    internal static void Open(GL gl)
    {
        Gl = gl;
        IsOpen = true;
        gl.Enable(EnableCap.TextureCubeMapSeamless);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        if (gl.IsExtensionPresent("GL_KHR_debug"))
        {
            gl.Enable(EnableCap.DebugOutput);
            gl.Enable(EnableCap.DebugOutputSynchronous);
            gl.DebugMessageCallback(logged, null);
        }
        Opened?.Invoke();
    }

    internal static void Close()
    {
        IsOpen = false;
        Gl.Dispose();
    }

    /// <summary>Sets all that a pass depends on; nothing is left over from the pass before.</summary>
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

    internal static BoundTarget Remember() => new(Gl);

    internal static void Bind(int unit, TextureTarget target, uint texture)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(target, texture);
    }

    internal static void DrawTriangle()
    {
        Gl.BindVertexArray(empty == 0 ? empty = Gl.GenVertexArray() : empty);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        DrawCalls++;
    }

    /// <summary>A strip of corners that the shader makes up by their numbers.</summary>
    internal static void DrawStrip(int corners)
    {
        Gl.BindVertexArray(empty == 0 ? empty = Gl.GenVertexArray() : empty);
        Gl.DrawArrays(PrimitiveType.TriangleStrip, 0, (uint)corners);
        DrawCalls++;
    }

    /// <summary>Waits until all is drawn, for measuring.</summary>
    public static void Finish() => Gl.Finish();

    /// <summary>How often the chip was asked to draw since the start of the frame.</summary>
    public static int DrawCalls { get; internal set; }

    static uint empty;

    // Kept here, because the driver holds on to it.
    static readonly DebugProc logged = (_, type, _, severity, length, text, _) =>
    {
        if (type == GLEnum.DebugTypeError || severity == GLEnum.DebugSeverityHigh)
            Log.Once(LogKind.Error, "OpenGL: " + Marshal.PtrToStringUTF8(text, length));
    };

    static void Set(EnableCap what, bool on)
    {
        if (on)
            Gl.Enable(what);
        else
            Gl.Disable(what);
    }
}

internal enum Blend
{
    None,

    /// <summary>Colours that are multiplied with their opacity already.</summary>
    Over,
    Add,
}

/// <summary>A look at the world: from where, and through what.</summary>
internal readonly record struct View(
    System.Numerics.Matrix4x4 Matrix,
    System.Numerics.Vector3 Eye,
    int Width,
    int Height
);

/// <summary>Brings back the target and its area when a picture of its own has been drawn in between.</summary>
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
