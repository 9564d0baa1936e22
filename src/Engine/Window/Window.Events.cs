using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vimra.Engine;

// What happens to the window, as events of the game's input.
public sealed unsafe partial class Window
{
    /// <summary>Takes what has happened since the last frame.</summary>
    public void TakeEvents()
    {
        float density = SDL_GetWindowPixelDensity(window);
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Handle(e, density);
        if (!IsOffscreen)
            TakeSight(SDL_GetWindowFlags(window));
    }

    readonly Fingers fingers = new();

    // Whether the window was out of sight at the last look.
    bool wasUnseen;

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

    void Handle(in SDL_Event e, float density)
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

    /// <summary>Converts a place from the window's points with y down to the picture's pixels with y up.</summary>
    static Vector2 Point(float x, float y, float density) =>
        new(x * density - Screen.Left, Screen.WindowHeight - y * density - Screen.Bottom);

    /// <summary>
    /// Switches input methods on for a text field, and off without one: they take keys away from the game.
    /// </summary>
    /// <param name="area">The place of the field in pixels; null if none has the focus any more.</param>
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
