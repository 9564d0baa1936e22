using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Vimra.Engine;

/// <summary>
/// The game's window. Off screen it stays hidden, and the game draws into a picture that can be larger than the display. What
/// happens to the window arrives as <see cref="InputEvent"/>s in <see cref="Input"/>, where tests and driven runs put theirs too.
/// </summary>
public sealed unsafe class Window : IDisposable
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
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new PlatformNotSupportedException($"There is no display to draw on ({SDL_GetError()}).");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        // Without it macOS gives no core profile.
        SDL_GL_SetAttribute(
            SDL_GLAttr.SDL_GL_CONTEXT_FLAGS,
            (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG
        );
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

    /// <summary>Takes what has happened since the last frame.</summary>
    public void TakeEvents()
    {
        float density = SDL_GetWindowPixelDensity(window);
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Take(e, density);
        if (!IsOffscreen)
            TakeSight(SDL_GetWindowFlags(window));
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
            : 60;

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
    const float LeastRate = 20;

    // The share of a display that a window takes at most: it has a frame, and not every desktop tells of its panels.
    const float MostOfDisplay = 0.9f;

    readonly bool keepsSize;
    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly Fingers fingers = new();
    bool wasUnseen;

    // The window's size for each shape of the picture.
    readonly Dictionary<Vector2, (int Width, int Height)> sizes = [];
    Vector2 shape = Canvas.DesignSize;

    /// <summary>
    /// Resizes the window for a picture of another shape, to a point for each unit if the display has room for that. With the
    /// former shape the former size comes back.
    /// </summary>
    void TakeShape()
    {
        if (keepsSize)
            return;
        int width,
            height;
        SDL_GetWindowSize(window, &width, &height);
        sizes[shape] = RenderTarget.Unseen is { } picture ? (picture.Width, picture.Height) : (width, height);
        shape = Canvas.DesignSize;
        bool isKnown = sizes.TryGetValue(shape, out var size);
        if (IsOffscreen)
        {
            RenderTarget.Unseen?.Dispose();
            RenderTarget.Unseen = isKnown ? new(size.Width, size.Height) : new((int)shape.X, (int)shape.Y);
        }
        else
            Resize(isKnown ? size : SizeOn(SDL_GetDisplayForWindow(window), shape));
        SDL_SyncWindow(window);
        Measure();
    }

    /// <summary>Resizes the window about its middle, but not over the edge of its display.</summary>
    void Resize((int Width, int Height) size)
    {
        int x,
            y,
            width,
            height,
            top,
            left,
            bottom,
            right;
        SDL_Rect room;
        bool isKnown = SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &room);
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        SDL_SetWindowSize(window, size.Width, size.Height);
        if (!isKnown)
            return;
        SDL_SetWindowPosition(
            window,
            Place(x + (width - size.Width) / 2, room.x + left, room.x + room.w - right - size.Width),
            Place(y + (height - size.Height) / 2, room.y + top, room.y + room.h - bottom - size.Height)
        );

        static int Place(int wanted, int least, int most) => Math.Max(least, Math.Min(wanted, most));
    }

    /// <summary>Keeps the whole window in sight when its display has become smaller, or when only a smaller one is left.</summary>
    void KeepInSight()
    {
        int width,
            height;
        SDL_Rect room;
        var display = SDL_GetDisplayForWindow(window);
        // A display that is switched off may still be known, without any room.
        if (keepsSize || !SDL_GetDisplayUsableBounds(display, &room) || room.w <= 0)
            return;
        SDL_GetWindowSize(window, &width, &height);
        Resize(width <= room.w && height <= room.h ? (width, height) : SizeOn(display, shape));
    }

    /// <summary>The size of a window for this many points, as far as the display has room.</summary>
    static (int Width, int Height) SizeOn(SDL_DisplayID display, Vector2 points)
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room))
            return ((int)points.X, (int)points.Y);
        float scale = MathF.Min(
            SDL_GetDisplayContentScale(display),
            MathF.Min(room.w / points.X, room.h / points.Y) * MostOfDisplay
        );
        return ((int)MathF.Round(points.X * scale), (int)MathF.Round(points.Y * scale));
    }

    void Measure()
    {
        if (RenderTarget.Unseen is { } picture)
        {
            Screen.Resize(picture.Width, picture.Height);
            return;
        }
        int width,
            height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Screen.Resize(width, height);
        Screen.Density = 96 * SDL_GetWindowDisplayScale(window);
    }

    /// <summary>
    /// Tells when the window goes out of sight and comes back. The display may only sleep while the game isn't in front.
    /// </summary>
    void TakeSight(SDL_WindowFlags state)
    {
        bool hasFocus = state.HasFlag(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS),
            // Wayland doesn't tell that a window is minimised, only that nothing of it can be seen. macOS says that of covered
            // windows, too: there the game goes on, as on all other systems.
            isUnseen =
                state.HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)
                || state.HasFlag(SDL_WindowFlags.SDL_WINDOW_OCCLUDED) && !hasFocus && !OperatingSystem.IsMacOS();
        if (isUnseen != wasUnseen)
            Input.Push(new(isUnseen ? InputKind.Minimised : InputKind.Restored));
        wasUnseen = isUnseen;
        if (hasFocus && !isUnseen)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }

    void Take(in SDL_Event e, float density)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.Push(new(InputKind.Move, Point(e.motion.x, e.motion.y, density)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                var kind = e.button.down ? InputKind.Down : InputKind.Up;
                Input.Push(new(kind, Point(e.button.x, e.button.y, density), e.button.button - 1));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Push(new(InputKind.Wheel, Point(e.wheel.mouse_x, e.wheel.mouse_y, density), Amount: e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN
            or SDL_EventType.SDL_EVENT_FINGER_MOTION
                when SDL_GetTouchDeviceType(e.tfinger.touchID) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT:
                Pinch(fingers.Move((ulong)e.tfinger.fingerID, PlaceOf(e.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                fingers.Lift((ulong)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_PINCH_UPDATE:
                Pinch(Fingers.Notches(e.pinch.scale));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Input.Push(new(InputKind.KeyDown, Key: KeyOf(e.key), Repeats: e.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Input.Push(new(InputKind.KeyUp, Key: KeyOf(e.key)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Push(new(InputKind.Text, Text: Marshal.PtrToStringUTF8((nint)e.text.text)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Push(new(InputKind.Editing, Text: Marshal.PtrToStringUTF8((nint)e.edit.text)));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Input.Push(new(InputKind.FocusLost));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                Measure();
                break;
            case SDL_EventType.SDL_EVENT_DISPLAY_REMOVED:
            case SDL_EventType.SDL_EVENT_DISPLAY_MOVED:
            case SDL_EventType.SDL_EVENT_DISPLAY_DESKTOP_MODE_CHANGED:
                KeepInSight();
                break;
            case SDL_EventType.SDL_EVENT_QUIT:
                Input.Push(new(InputKind.Quit));
                break;
        }
    }

    static void Pinch(float notches)
    {
        if (notches != 0)
            Input.Push(new(InputKind.Pinch, Amount: notches));
    }

    /// <summary>The place of a finger in the window, which SDL gives as a share of its size.</summary>
    static Vector2 PlaceOf(in SDL_TouchFingerEvent e) => new(e.x * Screen.WindowWidth, e.y * Screen.WindowHeight);

    /// <summary>Letters go by what stands on the key, not by their place on an American keyboard.</summary>
    static Key KeyOf(in SDL_KeyboardEvent e) =>
        e.key is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z
            ? Key.A + (int)(e.key - SDL_Keycode.SDLK_A)
            : (Key)e.scancode;

    /// <summary>From window units with y down to pixels with y up.</summary>
    static Vector2 Point(float x, float y, float density) =>
        new(x * density - Screen.Left, Screen.WindowHeight - y * density - Screen.Bottom);

    /// <summary>Input methods take keys away from the game, so they are on only while a field has the focus.</summary>
    void WantText(Area? area)
    {
        if (area is not { } field)
        {
            SDL_StopTextInput(window);
            return;
        }
        float density = SDL_GetWindowPixelDensity(window);
        var place = new SDL_Rect
        {
            x = (int)((Screen.Left + field.X) / density),
            y = (int)((Screen.WindowHeight - Screen.Bottom - field.Top) / density),
            w = (int)(field.Width / density),
            h = (int)(field.Height / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
        if (!SDL_TextInputActive(window))
            SDL_StartTextInput(window);
    }
}
