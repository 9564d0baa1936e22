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
