using System.Numerics;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Vimra.Engine;

/// <summary>
/// The game's window. Off screen it stays hidden, and the game draws into a picture that can be larger than the display. What
/// happens to the window arrives as <see cref="InputEvent"/>s in <see cref="Input"/>, where tests and driven runs put theirs too.
/// </summary>
public sealed unsafe partial class Window : IDisposable
{
    /// <summary>Whether the game draws off screen, because it was asked to or there is no display.</summary>
    public bool IsOffscreen { get; }

    /// <param name="width">In points: a fine display has more pixels for each, a small one less.</param>
    /// <param name="keepsSize">Whether the window has exactly this many pixels, whatever the display is like and whatever shape
    /// the picture takes.</param>
    /// <exception cref="PlatformNotSupportedException">No OpenGL 3.3 here; the message can be shown to a player.</exception>
    public Window(string title, int width, int height, bool offscreen = false, bool keepsSize = false)
    {
        this.keepsSize = keepsSize;
        Memory.KeepLittle();
        IsOffscreen = offscreen || !HasDisplay;
        SetHints(title);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new PlatformNotSupportedException($"There is no display to draw on ({SDL_GetError()}).");
        ChooseOpenGl();
        if (!IsOffscreen && !keepsSize)
            (width, height) = SizeOn(SDL_GetPrimaryDisplay(), new(width, height));
        window = SDL_CreateWindow(
            title,
            IsOffscreen ? LeastWidth : Math.Max(width, LeastWidth),
            IsOffscreen ? LeastHeight : Math.Max(height, LeastHeight),
            SDL_WindowFlags.SDL_WINDOW_OPENGL
                | (
                    IsOffscreen
                        ? SDL_WindowFlags.SDL_WINDOW_HIDDEN
                        : SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
                )
        );
        context = window == null ? null : SDL_GL_CreateContext(window);
        if (context == null)
        {
            string why = SDL_GetError() ?? "";
            SDL_Quit();
            throw new PlatformNotSupportedException(
                $"This game needs OpenGL 3.3, which is not available here ({why})."
            );
        }
        SDL_GL_SetSwapInterval(IsOffscreen ? 0 : 1);
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        Gpu.Open(GL.GetApi(name => SDL_GL_GetProcAddress(name)));
        if (IsOffscreen)
            RenderTarget.Unseen = new RenderTarget(width, height);
        Measure();
        Input.TextWanted += WantText;
        Screen.Reshaped += TakeShape;
    }

    /// <summary>Tells SDL how the game wants its input and its window. Call it before SDL starts.</summary>
    void SetHints(string title)
    {
        if (IsOffscreen)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        // Text fields show the letters that an input method is putting together. Otherwise it opens a small window for them.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        // Pens are mice. A hand that rests beside one would be a second finger.
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        // The press that brings the window to the front counts too: a battle goes on behind other windows.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // The desktop lists windows by this name; otherwise they belong to "dotnet".
        SDL_SetAppMetadata(title, null, title);
    }

    /// <summary>Asks for OpenGL 3.3, for the windows that are created from now on.</summary>
    static void ChooseOpenGl()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        // Without it macOS gives no core profile.
        SDL_GL_SetAttribute(
            SDL_GLAttr.SDL_GL_CONTEXT_FLAGS,
            (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG
        );
    }

    /// <summary>Sets the picture that the desktop shows for the window.</summary>
    /// <param name="file">A picture file of any common kind.</param>
    public void SetIcon(byte[] file)
    {
        var (width, height, pixels) = ImageCodec.Decode(file);
        using (pixels)
        {
            var picture = SDL_CreateSurfaceFrom(
                width,
                height,
                SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
                (nint)pixels.At,
                width * 4
            );
            SDL_SetWindowIcon(window, picture);
            SDL_DestroySurface(picture);
        }
    }

    /// <summary>
    /// Pictures a second of the screen that the window is on; 60 if it doesn't tell. Remote screens may claim to show only one.
    /// </summary>
    public float ScreenRate =>
        SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window)) is var mode
        && mode != null
        && mode->refresh_rate >= LeastRate
            ? mode->refresh_rate
            : UsualRate;

    /// <summary>Shows what has been drawn.</summary>
    public void Show()
    {
        if (IsOffscreen)
            Gpu.Gl.Flush();
        else
            SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        Input.TextWanted -= WantText;
        Screen.Reshaped -= TakeShape;
        RenderTarget.Unseen = null;
        Gpu.Close();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        if (!SoundDevice.IsStuck)
            SDL_Quit();
    }

    static bool HasDisplay =>
        !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };

    const int LeastWidth = 270;
    const int LeastHeight = 480;

    // Pictures a second.
    const float LeastRate = 20;
    const float UsualRate = 60;

    readonly bool keepsSize;
    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
}
