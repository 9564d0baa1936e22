namespace Vimra.Engine;

/// <summary>
/// The back key: Escape, when it is let go. The handler with the highest order that takes it keeps it from the others. While
/// someone types, it only ends that.
/// </summary>
public static class BackKey
{
    /// <summary>Adds a handler, which answers whether it took the key. Later ones of the same order are asked first.</summary>
    /// <param name="isSilent">Whether the handler only keeps the key from the others, so that <see cref="Taken"/> isn't
    /// told.</param>
    public static void Add(int order, Func<bool> handler, bool isSilent = false)
    {
        int at = handlers.FindIndex(it => it.Order <= order);
        handlers.Insert(at < 0 ? handlers.Count : at, (order, handler, isSilent));
    }

    /// <summary>Told when the key has done something.</summary>
    public static event Action? Taken;

    public static void Remove(Func<bool> handler) => handlers.RemoveAll(it => it.Handler == handler);

    /// <summary>Asks the handlers as the key would, and returns whether one of them has taken it.</summary>
    public static bool Press()
    {
        foreach (var (_, handler, isSilent) in handlers.ToArray())
            try
            {
                // Until the end of the frame a destroyed object still has its handler.
                if (handler.Target is EngineObject { IsDestroyed: true } || !handler())
                    continue;
                if (!isSilent)
                    Signal.InvokeAll(Taken);
                return true;
            }
            catch (Exception error)
            {
                Log.Error(error, "The back key");
            }
        return false;
    }

    /// <summary>Makes sure that the key takes part in the frame: the first call runs the static constructor.</summary>
    internal static void Join() { }

    // The highest order comes first.
    static readonly List<(int Order, Func<bool> Handler, bool IsSilent)> handlers = [];

    // Whether the key went down while a text field had the focus. Its release then does nothing more.
    static bool endedTyping;

    static BackKey()
    {
        Input.Join();
        World.On(Phase.Input, Step);
    }

    static void Step()
    {
        if (Input.WasPressed(Key.Escape))
        {
            endedTyping = InputField.Focused is not null;
            // An input method takes the key for itself, to drop or finish its letters.
            if (InputField.Focused is { IsComposing: false } field)
                field.Leave();
        }
        if (Input.WasReleased(Key.Escape) && !endedTyping)
            Press();
    }
}
