using System.Numerics;

namespace Vimra.Engine;

public enum InputKind
{
    Move,
    Down,
    Up,
    Wheel,

    /// <summary>Two fingers that move apart or together, in notches of the wheel. Lists don't scroll by it.</summary>
    Pinch,
    KeyDown,
    KeyUp,
    Text,

    /// <summary>The letters that an input method is still putting together.</summary>
    Editing,
    FocusLost,

    /// <summary>The window is minimised. Wayland tells no more than that nothing of it can be seen.</summary>
    Minimised,
    Restored,
    Quit,
}

/// <summary>Something that the player or the window system did. Places are pixels from the lower left.</summary>
/// <param name="Button">Of the mouse: 0 is the left one, 1 the middle one, 2 the right one.</param>
/// <param name="Amount">Notches of the wheel, away from the player positive.</param>
/// <param name="Text">What was typed, or what an input method is putting together.</param>
/// <param name="Repeats">Whether the key was down already, and is only told again.</param>
public readonly record struct InputEvent(
    InputKind Kind,
    Vector2 Point = default,
    int Button = 0,
    float Amount = 0,
    Key Key = Key.None,
    string? Text = null,
    bool Repeats = false
)
{
    /// <summary>Whether Ctrl was down at that moment.</summary>
    public bool HasCtrl { get; init; }

    /// <summary>Whether Shift was down at that moment.</summary>
    public bool HasShift { get; init; }
}

/// <summary>
/// The player's input. Events are taken at the start of a frame, in order, and stay readable during it. The mouse is touch 0:
/// there is a touch while its left button is down.
/// </summary>
public static class Input
{
    /// <summary>Adds an event for the next frame.</summary>
    public static void Push(InputEvent e) => coming.Add(e);

    /// <summary>Where the pointer is, in pixels from the lower left.</summary>
    public static Vector2 Pointer { get; private set; }

    public static bool IsTouching { get; private set; }

    /// <summary>Whether the touch began in this frame, even if it has ended again.</summary>
    public static bool TouchBegan { get; private set; }

    /// <summary>Where the last touch began.</summary>
    public static Vector2 TouchStart { get; private set; }

    /// <summary>
    /// Notches of the wheel in this frame, away from the player positive. Fingers that move apart count the same.
    /// </summary>
    public static float Wheel { get; private set; }

    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether a key went down in this frame. Repeats of a held one don't count.</summary>
    public static bool WasPressed(Key key) => pressed.Contains(key);

    /// <summary>Whether a key was let go in this frame.</summary>
    public static bool WasReleased(Key key) => released.Contains(key);

    public static bool HasShift => IsHeld(Key.LeftShift) || IsHeld(Key.RightShift);

    /// <summary>Whether Ctrl is held without Alt. On Windows, the key for letters such as ą or @ is told as both together.</summary>
    public static bool HasCtrl =>
        (IsHeld(Key.LeftCtrl) || IsHeld(Key.RightCtrl)) && !IsHeld(Key.LeftAlt) && !IsHeld(Key.RightAlt);

    /// <summary>The events of this frame, in their order.</summary>
    public static IReadOnlyList<InputEvent> Events => events;

    /// <summary>
    /// Told with the place of a text field in pixels when it has taken the focus, and with null when none has it any more.
    /// </summary>
    internal static event Action<Area?>? TextWanted;

    internal static void WantText(Area? field) => TextWanted?.Invoke(field);

    internal static void Reset()
    {
        coming.Clear();
        events.Clear();
        ReleaseAll();
    }

    // Events for the next frames, and those of this one.
    static readonly List<InputEvent> coming = [];
    static readonly List<InputEvent> events = [];

    static readonly HashSet<Key> held = [];
    static readonly HashSet<Key> pressed = [];
    static readonly HashSet<Key> released = [];

    static Input() => World.On(Phase.Input, Step);

    /// <summary>Makes sure that input takes part in the frame: the first call runs the static constructor.</summary>
    internal static void Join() { }

    static void Step()
    {
        // If a picture takes several frames, each gets its share of the events. Otherwise the finger would seem to do all its way in
        // the first of them, and too fast.
        int count = (coming.Count + World.FramesLeft - 1) / World.FramesLeft;
        events.Clear();
        for (int i = 0; i < count; i++)
            events.Add(coming[i]);
        coming.RemoveRange(0, count);
        TouchBegan = false;
        Wheel = 0;
        pressed.Clear();
        released.Clear();
        for (int i = 0; i < events.Count; i++)
        {
            Handle(events[i]);
            events[i] = events[i] with { HasCtrl = HasCtrl, HasShift = HasShift };
        }
    }

    static void Handle(in InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.Move:
                Pointer = e.Point;
                break;
            case InputKind.Down:
                Pointer = e.Point;
                if (e.Button == 0)
                    (IsTouching, TouchBegan, TouchStart) = (true, true, e.Point);
                break;
            case InputKind.Up:
                Pointer = e.Point;
                if (e.Button == 0)
                    IsTouching = false;
                break;
            case InputKind.Wheel or InputKind.Pinch:
                Wheel += e.Amount;
                break;
            case InputKind.KeyDown:
                held.Add(e.Key);
                if (!e.Repeats)
                    pressed.Add(e.Key);
                break;
            case InputKind.KeyUp:
                held.Remove(e.Key);
                released.Add(e.Key);
                break;
            case InputKind.FocusLost:
                ReleaseAll();
                App.TellFocusLost();
                break;
            case InputKind.Minimised:
                App.TellPaused(true);
                break;
            case InputKind.Restored:
                App.TellPaused(false);
                break;
            case InputKind.Quit:
                if (App.MayClose?.Invoke() != false)
                    App.Quit();
                break;
        }
    }

    /// <summary>
    /// Lets go of all keys and the touch, because a window without the focus isn't told when they are released.
    /// </summary>
    static void ReleaseAll()
    {
        held.Clear();
        IsTouching = false;
    }
}
